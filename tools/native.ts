import { execFileSync } from 'node:child_process'
import { appendFileSync, cpSync, globSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { loadEnv } from 'vite'
import packageJson from '../package.json' with { type: 'json' }
import { runVite } from './build.ts'

/** Builds a release and makes the projects for Android Studio and Xcode around it, anew each time. */
function makeProjects(folder = '.'): void {
  const settings = loadEnv('production', '.', ['VITE_', 'IOS_'])
  const missing = ['VITE_HOST', 'VITE_DES_KEY'].filter(name => !settings[name])
  if (missing.length) {
    console.error(`A release needs the settings ${missing.join(' and ')}: see the file .env.`)
    process.exit(1)
  }

  const { version } = packageJson
  const env = { ...process.env, ...settings, VERSION_NAME: version, VERSION_CODE: String(versionCode(version)) }
  const run = (program: string, ...args: string[]) =>
    execFileSync(process.execPath, [`node_modules/${program}`, ...args], {
      stdio: ['ignore', 'inherit', 'inherit'],
      env,
    })

  runVite('production', `${folder}/.cache/release`, env)
  for (const platform of ['android', 'ios']) {
    rmSync(`${folder}/${platform}`, { recursive: true, force: true })
    run('@capacitor/cli/bin/capacitor', 'add', platform)
  }
  addOurFiles(folder)
  run(
    '@trapezedev/configure/bin/trapeze',
    'run',
    'trapeze.yaml',
    '-y',
    '--quiet',
    '--android-project',
    `${folder}/android`,
    '--ios-project',
    `${folder}/ios/App`,
  )
  completeXcodeProject(`${folder}/ios/App/App.xcodeproj/project.pbxproj`, settings.IOS_TEAM)
}

/** Replaces the tool's icon and launch picture by ours, and adds our other files. */
function addOurFiles(folder: string): void {
  for (const place of ['android/app/src/main/res', 'ios/App/App/Assets.xcassets'])
    for (const file of globSync(`${folder}/${place}/**/{ic_launcher,splash}*`)) rmSync(file)
  for (const platform of ['android', 'ios'])
    cpSync(`tools/native/${platform}`, `${folder}/${platform}`, { recursive: true })
  appendFileSync(`${folder}/android/app/build.gradle`, "\napply from: 'signing.gradle'\n")
}

/**
 * Adds the privacy manifest to the Xcode project, in the four places that also name `config.xml`, with ids of its own.
 * Trap: Trapeze would add it as source code.
 */
function completeXcodeProject(file: string, team?: string): void {
  const project = readFileSync(file, 'utf8')
    .replace(
      /^.* config\.xml .*\n/gm,
      line => line + line.replaceAll('config.xml', 'PrivacyInfo.xcprivacy').replaceAll('2FAD976', '2FAD977'),
    )
    .replace(
      /^(\s*)CODE_SIGN_STYLE = Automatic;\n/gm,
      (line, indent) => line + (team ? `${indent}DEVELOPMENT_TEAM = ${team};\n` : ''),
    )
  writeFileSync(file, project)
}

/** Stores and phones take a new version only with a greater number. */
export function versionCode(version: string): number {
  const [major, minor, patch] = version.split('.').map(Number)
  if (minor > 9 || patch > 99)
    throw new Error(`The number of ${version} would be that of another version: minor ends at 9, patch at 99.`)
  return major * 1000 + minor * 100 + patch
}

if (import.meta.main) makeProjects(process.env.NATIVE_FOLDER)
