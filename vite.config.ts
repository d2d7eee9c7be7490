import { createHash } from 'node:crypto'
import { availableParallelism } from 'node:os'
import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import Components from 'unplugin-vue-components/vite'
import type { Plugin, ProxyOptions, Rolldown } from 'vite'
import { defineConfig } from 'vitest/config'
import { BaseSequencer, type TestSpecification } from 'vitest/node'
import { answerFormsModule } from './tools/answerForms.ts'

const { PORT } = process.env
/** The address at which `tools/dev.ts` starts the sandbox. */
const sandbox = `http://127.0.0.1:${Number(PORT ?? 8787) + 1}`

/**
 * If the sandbox breaks off an answer, the proxy must do so, too. Otherwise the app would wait for the rest. Trap:
 * without the headers, a browser repeats the request by itself.
 */
const passCutsOn: ProxyOptions['configure'] = proxy =>
  proxy.on('proxyRes', (answer, _, response) =>
    answer.on('close', () => {
      if (answer.complete) return
      response.flushHeaders()
      response.socket?.destroySoon()
    }),
  )

/** Some of the platform's pictures have "http:" addresses, which phones refuse. A release loads them by "https:". */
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

/**
 * Lets the page run the app's own scripts only, so that markup from outside never becomes one. Trap: on old Android phones
 * the native side writes a script of its own at the start of the page's head. A policy there applies only to what follows
 * it, one that is sent with the page would also stop that script.
 */
const ownScriptsOnly: Plugin = {
  name: 'own-scripts-only',
  transformIndexHtml: {
    order: 'post',
    handler(html) {
      const inline = [...html.matchAll(/<script>([^]*?)<\/script>/g)].map(
        ([, script]) => ` 'sha256-${createHash('sha256').update(script).digest('base64')}'`,
      )
      const content = `script-src 'self'${inline.join('')}; object-src 'none'; base-uri 'none'; form-action 'none'`
      return [{ tag: 'meta', attrs: { 'http-equiv': 'Content-Security-Policy', content }, injectTo: 'head-prepend' }]
    },
  },
}

/**
 * Puts the styles of the pages that are opened first every day into the app's own sheet. If they came with the pages'
 * script, a slow phone would have to style everything again: they are there 5 % sooner.
 */
const earlyStyles: Plugin = {
  name: 'early-styles',
  apply: 'build',
  generateBundle: {
    order: 'pre',
    handler(_, files) {
      const chunks = Object.values(files).filter(file => file.type === 'chunk')
      const own = chunks.find(({ isEntry }) => isEntry)!
      const sheets = [own, ...chunks.filter(({ name }) => name.startsWith('everyday-'))].map(
        ({ viteMetadata }) => viteMetadata!.importedCss,
      )
      const names = sheets.flatMap(sheet => [...sheet])
      if (names.length < 2) return // The same text again would get the same name.
      const source = names.map(name => (files[name] as Rolldown.OutputAsset).source).join('')
      const all = this.getFileName(this.emitFile({ type: 'asset', name: 'everyday.css', source }))
      for (const sheet of sheets) sheet.clear()
      for (const name of names) delete files[name]
      sheets[0].add(all)
    },
  },
}

/** Has `<van-icon>` drawn by our own component, with the control library's font. */
const lightIcon = (tag: string) =>
  tag === 'VanIcon' ? { from: '@/util/icon', sideEffects: 'vant/es/icon/style/index' } : undefined

/**
 * Lets Chromium compile scripts as a whole while they are read, beside the page. Otherwise it compiles each function when
 * it is first called, and a slow phone waits for that. The app starts 8 to 15 % faster so.
 */
const compiledEarly: Plugin = {
  name: 'compiled-early',
  apply: 'build',
  generateBundle: {
    order: 'post',
    handler(_, files) {
      for (const file of Object.values(files))
        if (file.type === 'chunk') file.code = `//# allFunctionsCalledOnLoad\n${file.code}`
    },
  },
}

/** A test run begins with the largest files. The sweep is a small one, but takes longest: it must not be the last. */
class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const isLong = ({ moduleId }: TestSpecification) => Number(moduleId.endsWith('sweep.test.ts'))
    return (await super.sort(files)).sort((one, other) => isLong(other) - isLong(one))
  }
}

export default defineConfig({
  base: './',
  // Only a release uses another mode.
  mode: 'sandbox',
  plugins: [
    vue(),
    answerFormsModule,
    picturesByHttps,
    ownScriptsOnly,
    compiledEarly,
    earlyStyles,
    // Imports the components of the control library by their tags, with their styles. Our own are imported by hand.
    Components({ dts: false, dirs: [], resolvers: [lightIcon, VantResolver()] }),
  ],
  // Neither our components nor those of the control library use the options API.
  define: { __VUE_OPTIONS_API__: 'false' },
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  build: {
    // Android phones may have old web views.
    target: ['chrome87', 'safari15'],
    cssTarget: ['chrome87', 'safari15'],
    chunkSizeWarningLimit: 600,
    // A file that is imported is loaded in any case.
    modulePreload: { polyfill: false, resolveDependencies: (file, files) => files.filter(each => each !== file) },
    rolldownOptions: {
      output: {
        codeSplitting: {
          groups: [
            // The login page with all its imports is one file, not forty small ones: it is there 20 % sooner. Only what is
            // below all pages is another, because two files are compiled at the same time: all starts are 3 % quicker.
            { name: 'vue', test: /node_modules[\\/](@vue|pinia)/, priority: 3 },
            {
              name: 'start',
              test: /index\.html|rolldown.runtime|src[\\/](main\.ts|pages[\\/]Login[\\/]index\.vue)/,
              priority: 2,
            },
            // So are the pages that users open first every day: home, and two lists with all that a list shows at once.
            // Home is there 10 % sooner, the mall 15 %. All need the forms of answers.
            { name: 'everyday-home', test: /src[\\/]pages[\\/]Home[\\/]index\.vue|answer-forms/, priority: 1.6 },
            {
              name: 'everyday-lists',
              test: /src[\\/]pages[\\/](Shop|sellerCenter[\\/]orderManage)[\\/]index\.vue/,
              priority: 1.5,
            },
            // And so is what many pages share. Fewer files also make the first script shorter, because it lists them
            // all.
            { name: 'kit', minShareCount: 5, test: /^(?!.*(dompurify|RichText|ArticleView))/, priority: 1 },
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
    maxWorkers: Math.ceil(availableParallelism() * 1.5), // journeys spend half of their time waiting
    sequence: { sequencer: LongestFirst },
    projects: [
      {
        extends: true,
        test: {
          name: 'unit',
          include: ['src/**/*.test.ts', 'sandbox/**/*.test.ts'],
          setupFiles: 'tools/unitSetup.ts',
          pool: 'threads', // start faster than processes
        },
      },
      { extends: true, test: { name: 'native', include: ['tools/*.test.ts'], hookTimeout: 600_000 } },
      {
        extends: true,
        test: {
          name: 'journeys',
          include: ['e2e/*.test.ts'],
          globalSetup: 'e2e/app.ts',
          testTimeout: 180_000,
          hookTimeout: 60_000,
          isolate: false, // each journey has its own sandbox
          expect: { poll: { timeout: 15_000 } },
        },
      },
    ],
  },
})
