import { globSync } from 'node:fs'
import { resolve } from 'node:path'
import ts from 'typescript'
import type { Plugin } from 'vite'
import type { Form, Forms, RecordForm } from '../src/api/inForm.ts'

const { Null, Undefined, Void, BooleanLike, NumberLike, StringLike, Object: Record, Intersection } = ts.TypeFlags

/** Reads from the types in `src/api/` which form the data of each answer has. */
export function answerForms(): Forms {
  const file = 'src/api/inForm.ts'
  const program = ts.createProgram([file], {
    module: ts.ModuleKind.ESNext,
    moduleResolution: ts.ModuleResolutionKind.Bundler,
    target: ts.ScriptTarget.ES2021,
    lib: ['lib.es2021.d.ts'],
    types: [],
    strict: true,
    paths: { '@/*': [resolve('src/*')] },
  })
  const checker = program.getTypeChecker()
  const records: RecordForm[] = []
  const known = new Map<ts.Type, number>()

  const isBlank = (type: ts.Type) => type.isStringLiteral() && !type.value
  /** A field that says so keeps null or ''. */
  const isNullOrBlank = (type: ts.Type) => !!(type.flags & Null) || isBlank(type)

  function formOf(type: ts.Type): Form | undefined {
    const filled = (type.isUnion() ? type.types : [type]).filter(
      // `number | ''` is a number that may be missing.
      kind => !(kind.flags & (Null | Undefined | Void)) && !isBlank(kind),
    )
    if (!filled.length) return undefined
    const kinds = filled.filter(({ flags }) => !(flags & BooleanLike))
    if (!kinds.length) return 'flag'
    if (kinds.every(({ flags }) => flags & StringLike)) return 'text'
    // A record that forms write to may hold the text that was typed instead of the number.
    if (kinds.every(({ flags }) => flags & (StringLike | NumberLike))) return 'number'
    if (!kinds.every(({ flags }) => flags & (Record | Intersection))) return undefined
    const list = kinds.find(kind => checker.isArrayLikeType(kind))
    if (!list) return recordOf(kinds.length > 1 ? type : kinds[0], kinds)
    const entry = checker.getIndexTypeOfType(list, ts.IndexKind.Number)
    return [(entry && formOf(entry)) ?? 'any']
  }

  /** A list may have rows of several kinds: their fields are taken together. */
  function recordOf(type: ts.Type, kinds: ts.Type[]): number {
    const found = known.get(type)
    if (found !== undefined) return found
    const form: RecordForm = {}
    const at = records.push(form) - 1
    known.set(type, at)
    for (const field of kinds.flatMap(kind => checker.getPropertiesOfType(kind))) {
      const declared = checker.getTypeOfSymbol(field)
      const fieldForm = formOf(declared)
      const isNullable = declared.isUnion() && declared.types.some(isNullOrBlank)
      const isFilled = fieldForm === 'text' || typeof fieldForm === 'object'
      const mark = isNullable ? '' : field.flags & ts.SymbolFlags.Optional ? '?' : isFilled ? '!' : ''
      if (fieldForm !== undefined) form[field.name + mark] = fieldForm
    }
    for (const { type: each } of checker.getIndexInfosOfType(type)) form['*'] = formOf(each) ?? 'any'
    return at
  }

  const module = checker.getSymbolAtLocation(program.getSourceFile(file)!)!
  const all = checker.getExportsOfModule(module).find(({ name }) => name === 'Answers')!
  const answers = checker.getPropertiesOfType(checker.getDeclaredTypeOfSymbol(all)).map(answered => {
    const answer = checker.getTypeOfSymbol(answered).getProperty('answer')!
    return [answered.name, formOf(checker.getTypeOfSymbol(answer))]
  })
  return {
    answers: Object.fromEntries(answers),
    records: records.map(form => JSON.stringify(form)),
  }
}

/** Gives the app these forms as the module "virtual:answer-forms", so that they always follow the types. */
export const answerFormsModule: Plugin = {
  name: 'answer-forms',
  resolveId: id => (id === 'virtual:answer-forms' ? `\0${id}` : undefined),
  load(id) {
    if (id !== '\0virtual:answer-forms') return
    for (const file of globSync('src/api/**/*.ts')) this.addWatchFile(resolve(file))
    return `export default ${JSON.stringify(answerForms())}`
  },
}
