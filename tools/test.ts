import { spawn } from 'node:child_process'
import { readFileSync, rmSync } from 'node:fs'
import { constants, setPriority } from 'node:os'
import { installChromium } from './browsers.ts'

/**
 * `npm test` runs all checks, `npm test -- unit lint` only these two. The checks of a stage run at the same time. The
 * last line of the output adds up all tests; a check without tests counts as one.
 */
const STAGES = [
  { build: 'node tools/build.ts' },
  {
    types: 'vue-tsc --noEmit',
    lint: 'prettier --check --log-level warn . && eslint .',
    unit: 'vitest run --project unit',
    native: 'vitest run --project native',
    journeys: 'vitest run --project journeys',
    webkit: 'node tools/webkit.ts',
  },
]
const COUNTED = ['unit', 'journeys']
/** The exit code of a check that can't run on this machine. */
const LEFT_OUT = 77

interface Outcome {
  passed: number
  failed: number
}

async function run(name: string, command: string, alone: boolean): Promise<Outcome> {
  const started = Date.now()
  const report = `.cache/${name}.json`
  rmSync(report, { force: true })
  const isCounted = COUNTED.includes(name)
  const check = spawn(
    isCounted ? `${command} --reporter=default --reporter=json --outputFile.json=${report}` : command,
    {
      shell: true,
      stdio: ['ignore', alone ? 'inherit' : 'pipe', alone ? 'inherit' : 'pipe'],
    },
  )
  // The journeys take longest. These two can wait: nothing in them has a time limit.
  if (!alone && ['types', 'lint'].includes(name)) setPriority(check.pid!, constants.priority.PRIORITY_LOW)
  let output = ''
  for (const stream of [check.stdout, check.stderr])
    stream?.setEncoding('utf8').on('data', (text: string) => {
      output += text
    })
  const code = await new Promise<number | null>(done => check.on('close', done))
  if (code === LEFT_OUT) {
    console.log(`- ${name} is left out. ${output}`)
    return { passed: 0, failed: 0 }
  }
  const succeeded = code === 0

  const outcome = isCounted ? count(report) : { passed: Number(succeeded), failed: Number(!succeeded) }
  if (!succeeded) outcome.failed ||= 1
  const figures = isCounted ? `, ${outcome.passed} passed, ${outcome.failed} failed` : ''
  if (!succeeded && output) console.log(output)
  console.log(`${succeeded ? '✓' : '✗'} ${name} (${Math.round((Date.now() - started) / 1000)} s${figures})`)
  return outcome
}

function count(report: string): Outcome {
  try {
    const { numPassedTests, numFailedTests, testResults } = JSON.parse(readFileSync(report, 'utf8'))
    // A file that could not even be read has no tests to count.
    const broken = testResults.filter(
      (file: { status: string; assertionResults: unknown[] }) =>
        file.status === 'failed' && !file.assertionResults.length,
    )
    return { passed: numPassedTests, failed: numFailedTests + broken.length }
  } catch {
    return { passed: 0, failed: 1 }
  }
}

const wanted = process.argv.slice(2)
const known = STAGES.flatMap(stage => Object.keys(stage))
const unknown = wanted.filter(name => !known.includes(name))
if (unknown.length) throw new Error(`There is no check named ${unknown.join(', ')}, only ${known.join(', ')}.`)

const outcomes: Outcome[] = []
for (const stage of STAGES) {
  const checks = Object.entries(stage).filter(([name]) => !wanted.length || wanted.includes(name))
  if (checks.some(([name]) => name === 'journeys')) installChromium()
  outcomes.push(...(await Promise.all(checks.map(([name, command]) => run(name, command, checks.length === 1)))))
}

const sum = (key: keyof Outcome) => outcomes.reduce((total, outcome) => total + outcome[key], 0)
console.log(`\n${sum('passed')} passed, ${sum('failed')} failed`)
process.exitCode = sum('failed') ? 1 : 0
