import { availableParallelism } from 'node:os'
import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import Components from 'unplugin-vue-components/vite'
import type { Plugin, ProxyOptions } from 'vite'
import { defineConfig } from 'vitest/config'

const { PORT } = process.env
/** Where `tools/dev.ts` has the sandbox. */
const sandbox = `http://127.0.0.1:${Number(PORT ?? 8787) + 1}`

/**
 * An answer that the sandbox cuts off is cut off for the app too, which would wait for the rest of it. Trap: without
 * the answer's head a browser sends the question again by itself.
 */
const passCutsOn: ProxyOptions['configure'] = proxy =>
  proxy.on('proxyRes', (answer, _, response) =>
    answer.on('close', () => {
      if (answer.complete) return
      response.flushHeaders()
      response.socket?.destroySoon()
    }),
  )

/** The platform names some pictures by "http:", which phones don't load: a release asks for them by "https:". */
const picturesByHttps: Plugin = {
  name: 'pictures-by-https',
  apply: (_, { mode }) => mode === 'production',
  transformIndexHtml: () => [
    {
      tag: 'meta',
      attrs: { 'http-equiv': 'Content-Security-Policy', content: 'upgrade-insecure-requests' },
      injectTo: 'head-prepend',
    },
  ],
}

export default defineConfig({
  base: './',
  // Only a release is built in another one.
  mode: 'sandbox',
  plugins: [
    vue(),
    picturesByHttps,
    // Only the control library's tags are resolved by name, each with its own styles; our own blocks are imported.
    Components({ dts: false, dirs: [], resolvers: [VantResolver()] }),
  ],
  // Neither our components nor those of the control library are written with options.
  define: { __VUE_OPTIONS_API__: 'false' },
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  build: {
    // Web views of Android phones are seldom renewed.
    target: ['chrome87', 'safari15'],
    cssTarget: ['chrome87', 'safari15'],
    chunkSizeWarningLimit: 600,
    rolldownOptions: {
      output: {
        codeSplitting: {
          groups: [
            // What the first page needs comes in one piece with what it rests on, not in forty small ones after the
            // start.
            { name: 'start', test: /src[\\/](main\.ts|pages[\\/]Login[\\/]index\.vue)/, priority: 2 },
            // The next that everybody sees is the home tab, with what it rests on and no more.
            {
              name: 'home',
              test: /src[\\/]pages[\\/]Home[\\/]index\.vue|src[\\/]shell[\\/]TabBar\.vue/,
              priority: 1.5,
            },
            // So does what many pages share: the first script names the pieces of them all.
            { name: 'kit', minShareCount: 5, priority: 1 },
          ],
        },
      },
    },
  },
  server: {
    port: Number(PORT ?? 5173),
    strictPort: !!PORT,
    watch: { ignored: ['**/.cache/**'] },
    proxy: {
      '/platform': { target: sandbox, ws: true, configure: passCutsOn },
      '/app': sandbox,
      '/sandbox': sandbox,
      '/img': sandbox,
    },
  },
  test: {
    maxWorkers: Math.ceil(availableParallelism() * 1.5), // A journey waits half of its time.
    projects: [
      {
        extends: true,
        test: { name: 'unit', include: ['src/**/*.test.ts', 'sandbox/**/*.test.ts'], setupFiles: 'tools/unitSetup.ts' },
      },
      { extends: true, test: { name: 'native', include: ['tools/*.test.ts'], hookTimeout: 120_000 } },
      {
        extends: true,
        test: {
          name: 'journeys',
          include: ['e2e/*.test.ts'],
          globalSetup: 'e2e/app.ts',
          testTimeout: 180_000,
          hookTimeout: 60_000,
          isolate: false, // Each journey makes a world of its own.
          expect: { poll: { timeout: 15_000 } },
        },
      },
    ],
  },
})
