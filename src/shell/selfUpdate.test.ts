/*
 * Checks which updates are offered, in which order the steps run, and that questions wait while a
 * form is open. `world` holds both the conditions of a case and its result: the replaced modules
 * read their answers from it and write each download, start, question and toast into the one
 * `world.log`. A test sets the conditions, runs `update` and compares that log, so the order
 * between modules is checked, too. `pages.open` takes the place of the page stack.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { update, versioncheck } from './selfUpdate'

const world = vi.hoisted(() => ({
  platform: 'android',
  installed: '1.0.11',
  offer: {} as object,
  onSale: [] as { version: string }[],
  stored: {} as Record<string, string>,
  /** what fails, by the first word of its entry in the log */
  failing: '',
  agrees: true,
  /** what couldn't be started before */
  failed: '',
  log: [] as string[],
}))
/** The open pages, the top one last. */
const { home, form, pages } = vi.hoisted(() => ({
  home: { options: { isQuit: true } },
  form: { options: {} },
  pages: {} as { open: { value: object[] } },
}))

/**
 * A step that fails leaves no entry in the log. With `failing` set to 'open', the download still
 * succeeds and is logged, and only `open ...` rejects.
 */
function act<T>(entry: string, result: T): Promise<T> {
  // Every text starts with an empty one, so without the '-' all steps would fail when none is
  // meant to. No entry starts with '-'.
  if (entry.startsWith(world.failing || '-')) return Promise.reject(new Error(entry))
  // A time in the address would differ from run to run, so it is cut off before the comparison.
  world.log.push(entry.replace(/\?t=\d+/, ''))
  return Promise.resolve(result)
}

vi.mock('@/config/settings', () => ({ appId: '7', Domain: 'http://own:1', Version_Url: 'http://own:1/version.json' }))
vi.mock('@/util/log', () => ({ debugLog: () => {} }))
vi.mock('@/device/platform', () => ({
  isNative: true,
  get platform() {
    return world.platform
  },
}))
vi.mock('@/device/http', () => ({
  getJson: async (url: string) => (url.includes('itunes') ? { results: world.onSale } : world.offer),
}))
vi.mock('@/device/storage', () => ({
  storage: {
    getRecord: () => world.stored,
    setRecord: (_: string, record: never) => {
      world.stored = record
    },
  },
}))
vi.mock('@/device/updates', () => {
  class UnusablePackage extends Error {}
  // 'use' is not the first word of an entry, so `act` lets the start through and logs it. The
  // package is rejected only after that, with an error of its own class.
  const use = async () => {
    if (world.failing === 'use') throw new UnusablePackage()
  }
  return {
    UnusablePackage,
    installedVersion: async () => world.installed,
    hasFailed: async (version: string) => version === world.failed,
    // The result 'id' comes back as the argument of `startPackage`, hence 'start id' in the
    // expected logs.
    downloadPackage: (url: string) => act(`package ${url}`, 'id'),
    startPackage: (id: string) => act(`start ${id}`, undefined).then(use),
  }
})
vi.mock('./documents', () => ({
  // The path is built from the folder and the name that the caller chose, so comparing it with
  // `path` checks both.
  download: (url: string, folder: string, name: string) => act(`download ${url}`, `/cache/${folder}/${name}`),
  openInstaller: (path: string) => act(`open ${path}`, undefined),
}))
vi.mock('./stack', async () => {
  // Imported in here because `vi.mock` is moved above the file's imports.
  const { computed, shallowRef } = await import('vue')
  // A shallow ref notices only a new array, so tests replace `pages.open.value` and don't push to
  // it.
  pages.open = shallowRef([home])
  return { openPages: pages.open, topPage: computed(() => pages.open.value[pages.open.value.length - 1]) }
})
vi.mock('@/device/browser', () => ({ openOutside: (url: string) => act(`browse ${url}`, undefined) }))
vi.mock('./feedback', () => {
  // Serves for `ask` and `tell` alike, so one `agrees` answers all questions of a case.
  const question = async (text: string) => {
    world.log.push(text)
    return world.agrees
  }
  const toast = (text: string) => world.log.push(text)
  return { ask: question, tell: question, toast, toastAfter: toast }
})

// `offer` and `pages.open` are not reset. Each test that calls `update` sets its own offer, and
// the waiting test ends with only `home` open.
beforeEach(() => {
  Object.assign(world, {
    platform: 'android',
    installed: '1.0.11',
    onSale: [],
    stored: {},
    failing: '',
    agrees: true,
    failed: '',
    log: [],
  })
})

// The parts count as numbers: 1.0.9 is older than 1.0.11, though as text '9' would come after
// '11'. A fourth part makes nothing newer, and neither does a part that isn't a number.
test.each([
  ['1.0.12', '1.0.11', true],
  ['1.1.0', '1.0.11', true],
  ['2', '1.9.9', true],
  ['1.0.11', '1.0.11', false],
  ['1.0.9', '1.0.11', false],
  ['1.0', '1.0.11', false],
  ['1.0.11.5', '1.0.11', false],
  ['1.x.0', '1.0.0', false],
])('%s offered to %s: newer is %s', async (offered, installed, newer) => {
  world.installed = installed
  expect(await versioncheck(offered)).toBe(newer)
})

const wgt = { updateType: 'wgt', version: '1.0.12', wgtUrl: 'https://files/p.zip' }
const app = { updateType: 'app', version: '1.0.12', appUrl: 'https://files/a.apk' }
const [DOWNLOAD, DOWNLOADED] = ['检测到新版本，是否下载？', '检测到已经下载的新版本，是否安装？']
const path = '/cache/updates/1.0.12.apk'

test.each<[string, object, Partial<typeof world>, string[], Record<string, string>?]>([
  [
    'a package, on an iPhone too',
    wgt,
    { platform: 'ios' },
    ['package https://files/p.zip', '热更新成功，点击重新启动', 'start id'],
  ],
  [
    "a package that can't be used",
    wgt,
    { failing: 'use' },
    ['package https://files/p.zip', '热更新成功，点击重新启动', 'start id', '热更新失败'],
  ],
  ["a package that didn't start before", wgt, { failed: '1.0.12' }, []],
  ['a package that does not arrive', wgt, { failing: 'package' }, []],
  ['a package over an open connection', { ...wgt, wgtUrl: 'http://files/p.zip' }, {}, []],
  [
    'a package from our own server',
    { ...wgt, wgtUrl: 'http://own:1/p.zip' },
    { agrees: false },
    ['package http://own:1/p.zip', '热更新成功，点击重新启动'],
  ],
  ['an older package', { ...wgt, version: '1.0.10' }, {}, []],
  ['an installer', app, {}, [DOWNLOAD, 'download https://files/a.apk', `open ${path}`], { '1.0.12': path }],
  ['an installer that the user refuses', app, { agrees: false }, [DOWNLOAD]],
  ['an installer that does not arrive whole', app, { failing: 'download' }, [DOWNLOAD, '下载任务已暂停! ']],
  ['an installer that is there', app, { stored: { '1.0.12': path } }, [DOWNLOADED, `open ${path}`], { '1.0.12': path }],
  [
    'an installer that lies where attachments did',
    app,
    { stored: { '1.0.12': '/cache/1.0.12.apk' }, agrees: false },
    [DOWNLOAD],
    { '1.0.12': '/cache/1.0.12.apk' },
  ],
  [
    'an installer that is gone',
    app,
    { stored: { '1.0.12': path, '1.0.9': 'old' }, failing: 'open' },
    [DOWNLOADED, '安装失败! '],
    { '1.0.9': 'old' },
  ],
  [
    'the App Store',
    app,
    { platform: 'ios', onSale: [{ version: '1.2.0' }] },
    ['检测到新版本，是否更新？', 'browse itms-apps://itunes.apple.com/cn/app/id7?l=zh&mt=8'],
  ],
  ['an App Store without the app', app, { platform: 'ios' }, []],
])('offers %s', async (_, offer, state, log, stored = {}) => {
  Object.assign(world, state, { offer })
  await update()
  // The whole list is compared, so an additional question or toast fails the case, and an empty
  // list means that the user notices nothing.
  expect(world.log).toEqual(log)
  expect(world.stored).toEqual(stored)
})

// A package may be downloaded while a form is open, but the question has to wait. An installer
// that is already there leaves no entry until then. In the last row `home` is on top, yet the form
// beneath it still holds the question back.
test.each([
  ['a package', wgt, {}, 'package https://files/p.zip', '热更新成功，点击重新启动', [home, form]],
  ['an installer that is there', app, { stored: { '1.0.12': path } }, undefined, DOWNLOADED, [home, form]],
  ['a package', wgt, {}, 'package https://files/p.zip', '热更新成功，点击重新启动', [form, home]], // The session has ended.
])('%s waits until no form is open', async (_, offer, state, first, question, open) => {
  Object.assign(world, state, { offer })
  pages.open.value = open
  const done = update()
  // The replaced downloads settle at once, so 20 ms are enough for a question that comes too early
  // to reach the log.
  await new Promise(resolve => setTimeout(resolve, 20))
  expect(world.log).toEqual(first ? [first] : [])
  // Only now can `update` go on; if it missed this change, the next line would wait until the test
  // times out.
  pages.open.value = [home]
  await done
  // The user agrees here, so further steps may follow the question; only its presence is checked.
  expect(world.log).toContain(question)
})

test('checks once at a time', async () => {
  world.offer = app
  await Promise.all([update(), update()])
  // Both calls have to settle, but together they may ask only once.
  expect(world.log.filter(entry => entry === DOWNLOAD)).toHaveLength(1)
})
