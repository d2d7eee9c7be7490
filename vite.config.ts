import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import Components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vitest/config'

export default defineConfig({
  base: './',
  plugins: [
    vue(),
    // Only the control library's tags are resolved by name, each with its own styles; our own blocks are imported.
    Components({ dts: false, dirs: [], resolvers: [VantResolver()] }),
  ],
  resolve: { alias: { '@': new URL('./src', import.meta.url).pathname } },
  build: {
    // Web views of Android phones are seldom renewed.
    target: ['chrome87', 'safari15'],
    cssTarget: ['chrome87', 'safari15'],
    chunkSizeWarningLimit: 600,
  },
  server: {
    proxy: {
      '/platform': { target: 'http://127.0.0.1:8788', ws: true },
      '/app': 'http://127.0.0.1:8788',
      '/sandbox': 'http://127.0.0.1:8788',
    },
  },
  test: { include: ['src/**/*.test.ts', 'sandbox/**/*.test.ts'] },
})
