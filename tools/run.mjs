// `node tools/run.mjs start` runs tools/start.ts. What is missing is installed first. The machine's own Node may be
// too old for TypeScript, so this file is plain JavaScript and hands over to the Node among the dependencies.
import { spawn, spawnSync } from 'node:child_process'
import { existsSync, statSync } from 'node:fs'
import { delimiter, resolve } from 'node:path'
import { fileURLToPath } from 'node:url'

process.chdir(fileURLToPath(new URL('..', import.meta.url)))

const installed = 'node_modules/.package-lock.json'
const node = resolve('node_modules/node/bin', process.platform === 'win32' ? 'node.exe' : 'node')
const path = (process.env.PATH ?? '').split(delimiter)
const tools = resolve('node_modules/.bin')

function npm(task) {
  console.log(`npm ${task} ...`)
  // npm must not run on the Node that it is about to replace.
  const env = { ...process.env, PATH: path.filter(folder => folder !== tools).join(delimiter) }
  if (spawnSync(`npm ${task}`, { shell: true, stdio: 'inherit', env }).status !== 0) process.exit(1)
}

// The lock file names exact versions, so what npm has kept from another installation needs no look at the registry.
if (!existsSync(installed) || statSync(installed).mtimeMs < statSync('package-lock.json').mtimeMs)
  npm('ci --prefer-offline --loglevel=error')
// Where npm is set to run no install scripts, this one is still needed: it brings the program itself.
if (!existsSync(node)) npm('rebuild node --ignore-scripts=false')

const [command, ...args] = process.argv.slice(2)
const env = { ...process.env, PATH: [tools, ...path].join(delimiter) }
const child = spawn(node, [`tools/${command}.ts`, ...args], { stdio: 'inherit', env })
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => child.kill(signal))
child.on('exit', (code, signal) => process.exit(signal ? 1 : code))
