import js from '@eslint/js'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'

/** What each room may not import: imports go downwards only. */
const ABOVE = {
  'config': ['shell', 'device', 'util', 'api', 'store', 'composables', 'components', 'features', 'pages'],
  'device': ['api', 'store', 'composables', 'components', 'features', 'pages'],
  'shell': ['api', 'store', 'composables', 'components', 'features', 'pages'],
  'util': ['api', 'store', 'composables', 'components', 'features', 'pages'],
  'api': ['store', 'composables', 'components', 'features', 'pages'],
  'store': ['composables', 'components', 'features', 'pages'],
  'composables': ['components', 'features', 'pages'],
  'components': ['features', 'pages'],
  'features': ['pages'],
  'pages': ['pages'],
}

/** Folders below a room, down to which files stand. */
const DEPTHS = [0, 1, 2, 3, 4]

/** Another room is imported by "@/", so that the rules for it see it. Pages don't even reach into the next area. */
const layers = Object.entries(ABOVE).flatMap(([room, above]) => DEPTHS.map(depth => ({
  files: [`src/${room}/${'*/'.repeat(depth)}*.{ts,vue}`],
  rules: {
    '@typescript-eslint/no-restricted-imports': ['error', {
      patterns: [
        {
          group: above.map(name => `@/${name}/*`),
          message: `src/${room} stands below that: move what is shared down.`,
          // What pages hand each other are records.
          allowTypeImports: room === 'config',
        },
        {
          regex: `^(\\.\\./){${Math.max(1, room === 'pages' ? depth : depth + 1)}}(?!.*package\\.json)`,
          message: room === 'pages' ? 'What two areas share belongs in a feature.' : 'Import from another room with "@/".',
        },
      ],
    }],
  },
})))

const NO_CUTTING = { element: 'van-field', message: 'It would cut what a stored record holds: take "v-maxlength".' }

export default ts.config(
  { ignores: ['dist', 'node_modules', 'android', 'ios', '.cache'] },
  js.configs.recommended,
  ts.configs.recommended,
  vue.configs['flat/recommended'],
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: ts.parser } },
  },
  {
    rules: {
      '@typescript-eslint/no-empty-object-type': ['error', { allowInterfaces: 'always' }],
      'no-undef': 'off', // the type check knows better
      'no-empty': ['error', { allowEmptyCatch: true }],
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_' }],
      'vue/multi-word-component-names': 'off',
      'vue/max-attributes-per-line': 'off',
      'vue/singleline-html-element-content-newline': 'off',
      'vue/component-name-in-template-casing': ['error', 'PascalCase'], // the control library's tags keep theirs
      'vue/html-self-closing': ['error', { html: { void: 'always', normal: 'always', component: 'always' } }],
      'vue/require-default-prop': 'off',
      'vue/no-v-html': 'error',
    },
  },
  {
    files: ['src/**/*.vue'],
    rules: {
      'vue/no-restricted-static-attribute': ['error', { key: 'maxlength', ...NO_CUTTING }],
      'vue/no-restricted-v-bind': ['error', { argument: 'maxlength', ...NO_CUTTING }],
    },
  },
  ...layers,
  {
    files: ['sandbox/**/*.ts'],
    rules: {
      '@typescript-eslint/no-restricted-imports': ['error', {
        patterns: [{ group: ['**/src/**', '@/*'], allowTypeImports: true, message: 'The sandbox knows the app by its types only.' }],
      }],
    },
  },
)
