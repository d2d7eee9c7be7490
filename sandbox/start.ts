/*
 * Starts the sandbox, then prints its address and a table of the accounts that have a password,
 * built once from `people`.
 */
import { existsSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { startSandbox } from './server.ts'
import { SMS_CODE } from './world/codes.ts'
import { people, proveTypeOf } from './world/people.ts'

const ROLES = { 1: 'natural person', 2: 'manager', 3: 'employee' }
/**
 * Indexed by what `proveTypeOf` returns, so the order counts: 2 prints 'company certified'.
 */
const CERTIFIED = ['not certified', 'person certified', 'company certified']

/** `--without-app` is for development: Vite serves the app then. */
const dist = fileURLToPath(new URL('../dist', import.meta.url))
/**
 * Without a built `dist` the sandbox starts alone, as if the switch had been given.
 */
const hasApp = existsSync(dist) && !process.argv.includes('--without-app')
const { url } = await startSandbox({ port: Number(process.env.PORT ?? 8787), dist: hasApp ? dist : undefined })

// `filter(Boolean)` drops a missing role or company, which would otherwise leave an empty place
// between commas.
console.log(`
${hasApp ? 'The app and its sandbox run' : 'The sandbox alone runs'} at ${url}

Phone        Password   Who
${people
  .filter(({ password }) => password)
  .map(person => {
    const { mobile, password, userName, registerProveType, company } = person
    const role = [
      ROLES[registerProveType],
      company && `${company.name} (${company.roleType})`,
      CERTIFIED[proveTypeOf(person)],
    ]
    return `${mobile}  ${password}  ${[userName || 'new user', ...role].filter(Boolean).join(', ')}`
  })
  .join('\n')}

Every SMS code is ${SMS_CODE}, once it has been asked for.
Pictures of certificates to upload are in sandbox/certificates.
`)
