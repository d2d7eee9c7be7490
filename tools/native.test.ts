/*
 * Runs the release tool once in a process of its own, then checks the Android and Xcode projects
 * it leaves on disk. The tests read the generated files as text and look for settings,
 * permissions, names and ids, so they need neither Android Studio nor Xcode. They share that one
 * output and only read it, so their order doesn't matter. The expected version comes from
 * `package.json`, as in the tool itself.
 */
import { execFileSync } from 'node:child_process'
import { globSync, readFileSync } from 'node:fs'
import { beforeAll, expect, test } from 'vitest'
import { version } from '../package.json'
import { versionCode } from './native.ts'

/**
 * Passed on as NATIVE_FOLDER, which keeps these projects apart from those made in the root folder.
 */
const folder = '.cache/native'
const read = (file: string) => readFileSync(`${folder}/${file}`, 'utf8')

// If the tool exits with an error, `execFileSync` throws and no test here runs against half-made
// projects.
beforeAll(() => {
  execFileSync(process.execPath, ['tools/native.ts'], {
    env: {
      ...process.env,
      NATIVE_FOLDER: folder,
      VITE_HOST: 'platform.example.com',
      VITE_DES_KEY: 'example-key-14',
      IOS_TEAM: 'AB12CD34EF',
    },
  })
})

// 1.0.11 gives 1 * 1000 + 0 * 100 + 11 = 1011. 1.10.0 would give 2000, the number of 2.0.0, so it
// has to throw.
test('every version has a number of its own', () => {
  expect(['1.0.11', '1.2.0', '2.0.0'].map(versionCode)).toEqual([1011, 1200, 2000])
  expect(() => versionCode('1.10.0')).toThrow()
})

test('Android: name, version, portrait, permissions', () => {
  expect(read('android/app/src/main/res/values/strings.xml')).toContain(
    '<string name="app_name">翠岚汇(客户版)</string>',
  )
  const gradle = read('android/app/build.gradle')
  expect(gradle).toContain(`versionName "${version}"`)
  expect(gradle).toContain(`versionCode ${versionCode(version)}`)
  const manifest = read('android/app/src/main/AndroidManifest.xml')
  expect(manifest).toContain('android:screenOrientation="portrait"')
  // The lookbehind leaves only what follows `android.permission.` or `android.hardware.`. Further
  // entries in the manifest don't fail this, but a lost one does.
  expect(manifest.match(/(?<=android\.(permission|hardware)\.)[\w.]+/g)).toEqual(
    expect.arrayContaining([
      'CAMERA',
      'camera',
      'camera.autofocus',
      'WRITE_EXTERNAL_STORAGE',
      'ACCESS_FINE_LOCATION',
      'REQUEST_INSTALL_PACKAGES',
    ]),
  )
  expect(manifest).toContain('android:usesCleartextTraffic="false"')
  // `[^<]*` can't cross into the next element, so the removal mark must stand in the same tag as
  // the name.
  for (const refused of ['SCHEDULE_EXACT_ALARM', 'RECEIVE_BOOT_COMPLETED', 'LocalNotificationRestoreReceiver'])
    expect(manifest).toMatch(RegExp(`${refused}"[^<]*tools:node="remove"`))
  expect(manifest).not.toMatch(/CALL_PHONE|MOUNT_/)
  expect(manifest).toMatch(/<application[^]*<property android:name="android.window.PROPERTY_COMPAT[^]*<\/application>/)
})

test('Android: no plugin that asks the phone something before the user has agreed', () => {
  const plugins = read('android/app/src/main/assets/capacitor.plugins.json')
  expect(plugins).toContain('@capacitor/camera')
  expect(plugins).not.toMatch(/badge|browser|network|geolocation/)
})

test('iOS: name, version, iPhone and iPad, portrait, what the system says when it asks for a permission', () => {
  const project = read('ios/App/App.xcodeproj/project.pbxproj')
  expect(project).toContain(`MARKETING_VERSION = ${version};`)
  expect(project).toContain(`CURRENT_PROJECT_VERSION = ${versionCode(version)};`)
  expect(project).toContain('TARGETED_DEVICE_FAMILY = "1,2";')
  const info = read('ios/App/App/Info.plist')
  expect(info).not.toContain('Landscape')
  // Collects only keys followed by a one-line string; lists and booleans are passed over, hence
  // the separate check of the encryption key below.
  expect(
    Object.fromEntries(
      [...info.matchAll(/<key>(\w+)<\/key>\s*<string>(.*)<\/string>/g)].map(([, key, text]) => [key, text]),
    ),
  ).toMatchObject({
    CFBundleDisplayName: '翠岚汇(客户版)',
    NSCameraUsageDescription: '实名认证拍照上传凭证，拍摄头像和附件',
    NSPhotoLibraryAddUsageDescription: '实名认证拍照上传凭证，保存拍摄的头像和附件',
    NSPhotoLibraryUsageDescription: '实名认证上传凭证读取相册，选择头像和附件',
  })
  expect(info).toMatch(/ITSAppUsesNonExemptEncryption<\/key>\s*<false\/>/)
})

test('Android: no backup, always light, signed from the environment, and nothing named that is not there', () => {
  expect(read('android/app/src/main/AndroidManifest.xml')).toContain('android:allowBackup="false"')
  expect(read('android/app/src/main/res/values/styles.xml')).not.toMatch(/DayNight|AppCompat\.NoActionBar/)
  expect(read('android/app/build.gradle')).toContain("apply from: 'signing.gradle'")

  const files = globSync(`${folder}/android/app/src/main/{AndroidManifest.xml,res/**/*}`, { withFileTypes: true })
  const resources = files.filter(file => file.isFile()).map(({ parentPath, name }) => `${parentPath}/${name}`)
  const texts = resources.filter(file => file.endsWith('.xml')).map(file => readFileSync(file, 'utf8'))
  const there = [
    ...resources.map(file => file.replace(/.*\/(\w+)[^/]*\/(\w+)\.\w+$/, '@$1/$2')),
    ...texts.flatMap(text => [...text.matchAll(/<(\w+) name="([\w.]+)"/g)].map(([, kind, name]) => `@${kind}/${name}`)),
  ]
  const named = texts.flatMap(text => text.match(/@(drawable|mipmap|color|style|xml|string)\/[\w.]+/g) ?? [])
  expect(named.filter(name => !there.includes(name))).toEqual([])
  // Without this, an empty list of names would pass the check above.
  expect(named).toContain('@mipmap/ic_launcher')
})

test('iOS: the store finds the privacy manifest among the resources, Xcode the team', () => {
  expect(read('ios/App/App/PrivacyInfo.xcprivacy').match(/\w{4}\.1/g)).toEqual(['CA92.1', 'C617.1', 'E174.1'])
  const project = read('ios/App/App.xcodeproj/project.pbxproj')
  // The trailing ` = ` picks the entry's definition. Its id must then appear in the resources
  // phase too, or Xcode wouldn't copy the manifest into the app.
  const [, id] = /(\w{24}) \/\* PrivacyInfo.xcprivacy in Resources \*\/ = /.exec(project)!
  expect(project.match(/PBXResourcesBuildPhase section[^]*?End/)![0]).toContain(id)
  // The tool adds a team line after each automatic signing line, and two are expected.
  expect(project.match(/DEVELOPMENT_TEAM = AB12CD34EF;/g)).toHaveLength(2)
})

test('the app in both talks to the platform that the settings name, loads pictures by https, and no foreign scripts', () => {
  for (const app of ['android/app/src/main/assets/public', 'ios/App/App/public']) {
    // The build splits the code into several scripts, so one naming the host is enough.
    const scripts = globSync(`${folder}/${app}/assets/*.js`).map(file => readFileSync(file, 'utf8'))
    expect(scripts.some(script => script.includes('platform.example.com'))).toBe(true)
    const start = read(`${app}/index.html`)
    expect(start).toContain('upgrade-insecure-requests')
    expect(start).toContain('script-src ')
  }
})
