import { execSync, spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

function findOnPath(...names: string[]): string | undefined {
  const folders = (process.env.PATH ?? '').split(delimiter)
  return names.flatMap(name => folders.map(folder => join(folder, name))).find(existsSync)
}

/** Chromium without a window. With it the journeys take a third less time. */
const WITHOUT_SCREEN = 'chromium-headless-shell'

const findChromium = () =>
  process.env.CHROMIUM || findOnPath(WITHOUT_SCREEN, 'chromium', 'chromium-browser', 'google-chrome')

/** The browser for journeys and measurements: the one that the variable CHROMIUM names, else the one on PATH. */
export function chromiumPath(): string {
  const path = findChromium()
  if (!path) throw new Error('There is no Chromium on PATH. Install it, or name another one in the variable CHROMIUM.')
  return path
}

/**
 * Installs a browser and a Chinese font if they are missing. Only root on Debian can: others are told what to install.
 */
export function installChromium(): void {
  const missing: string[] = []
  if (!findChromium()) missing.push(WITHOUT_SCREEN)
  if (process.platform === 'linux' && !spawnSync('fc-list', [':lang=zh-cn']).stdout?.length)
    missing.push('fonts-noto-cjk')
  if (missing.length && !install(missing))
    console.log(`The journeys need ${missing.join(' and ')}. On Debian: sudo ${command(missing)}`)
}

const hasWebKit = () => !!findOnPath('WPEWebDriver') && !!findOnPath('cog')

/** Installs WebKit, the browser engine of iPhones, from Debian's packages. Returns whether it is there. */
export function installWebKit(): boolean {
  const packages = ['cog', 'wpewebkit-driver']
  try {
    if (!hasWebKit()) install(packages)
  } catch {
    // Other systems don't have these packages.
  }
  if (!hasWebKit()) console.log(`The engine of iPhones comes with Debian's ${packages.join(' and ')}.`)
  return hasWebKit()
}

const command = (packages: string[]) => `apt-get install -y --no-install-recommends ${packages.join(' ')}`

/** Installs Debian packages. Returns false if this isn't Debian or the user isn't root. */
function install(packages: string[]): boolean {
  if (process.getuid?.() !== 0 || !findOnPath('apt-get')) return false
  execSync(`apt-get update && ${command(packages)}`, {
    stdio: 'inherit',
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
  })
  return true
}
