import js from '@eslint/js'
import shape from 'eslint-config-prettier/flat'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'

/** The folders of `src/`, the lowest first. Each can import only from those before it. */
const ROOMS = ['config', 'util', 'device', 'shell', 'api', 'store', 'composables', 'components', 'features', 'pages']

/** How deep files are inside these folders. */
const DEPTHS = [0, 1, 2, 3, 4]

/** "Today" is the platform's. The phone's clock measures only how long something takes. */
const PHONES_CLOCK = {
  selector: ':matches(NewExpression[callee.name=Date], CallExpression[callee.name=dayjs])[arguments.length=0]',
  message: "The phone's clock may be wrong: take platformNow().",
}

/** The platform's ids may be texts of more digits than a number holds. Rounded, they would be those of other records. */
const ROUNDED_ID = {
  selector:
    'CallExpression[callee.name=Number] > :matches([name=/^id$|Id$/], [computed=false][property.name=/^id$|Id$/])',
  message: 'An id may lose its last digits: take page.number() or numberIn().',
}

/** The rules that keep this order. Other folders are imported by "@/". Pages don't import from other areas of pages. */
const layers = ROOMS.flatMap((room, floor) =>
  DEPTHS.map(depth => {
    const above = room === 'pages' ? [room] : ROOMS.slice(floor + 1)
    const wrong = [
      { regex: `^@/(${above.join('|')})/`, message: `src/${room} stands below that: move what is shared down.` },
      {
        regex: `^(\\.\\./){${Math.max(1, room === 'pages' ? depth : depth + 1)}}(?!.*package\\.json)`,
        message:
          room === 'pages' ? 'What two areas share belongs in a feature.' : 'Import from another room with "@/".',
      },
    ]
    return {
      files: [`src/${room}/${'*/'.repeat(depth)}*.{ts,vue}`],
      rules: {
        '@typescript-eslint/no-restricted-imports': ['error', { patterns: wrong }],
        // the same for `import()`
        'no-restricted-syntax': [
          'error',
          ...wrong.map(({ regex, message }) => ({
            selector: `ImportExpression[source.value=/${regex.replaceAll('/', '\\u002F')}/]`,
            message,
          })),
          PHONES_CLOCK,
          ROUNDED_ID,
        ],
      },
    }
  }),
)

const NO_CUTTING = { element: 'van-field', message: 'It would cut what a stored record holds: take "v-maxlength".' }

export default ts.config(
  { ignores: ['dist', 'node_modules', 'android', 'ios', '.cache'] },
  js.configs.recommended,
  ts.configs.recommended,
  vue.configs['flat/recommended'],
  shape, // no rules about the format, which is Prettier's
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
  { files: ['src/**/*.test.ts'], rules: { 'no-restricted-syntax': 'off' } }, // tests set the clock, or trust it
  {
    files: ['sandbox/**/*.ts'],
    rules: {
      '@typescript-eslint/no-restricted-imports': [
        'error',
        {
          patterns: [
            {
              group: ['**/src/**', '@/*'],
              allowTypeImports: true,
              message: 'The sandbox knows the app by its types only.',
            },
          ],
        },
      ],
    },
  },
)
