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

const layers = Object.entries(ABOVE).map(([room, above]) => ({
  files: [`src/${room}/**/*.{ts,vue}`],
  rules: {
    'no-restricted-imports': ['error', {
      patterns: [{
        group: above.map(name => `@/${name}/*`),
        message: `src/${room} stands below that: move what is shared down.`,
      }],
    }],
  },
}))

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
