import type { CapacitorConfig } from '@capacitor/cli'
import { dependencies } from './package.json'

/** `npm run native` makes the projects in this folder, its test in another one. */
const { NATIVE_FOLDER = '.', VITE_UPDATE_KEY } = process.env

/**
 * Android's stores refuse apps that ask the phone anything before the user has agreed to the privacy notice. These do so
 * as the app loads. `device/` has other ways there.
 */
const NOT_ON_ANDROID = ['@capacitor/browser', '@capacitor/geolocation', '@capawesome/capacitor-badge']

export default {
  appId: 'com.cuilanhui.customer',
  appName: '翠岚汇(客户版)',
  webDir: `${NATIVE_FOLDER}/.cache/release`,
  // shown if the phone's web view is too old for the app, or if it can't be loaded
  server: { errorPath: 'unsupported.html' },
  android: {
    path: `${NATIVE_FOLDER}/android`,
    includePlugins: Object.keys(dependencies).filter(name => !NOT_ON_ANDROID.includes(name)),
    minWebViewVersion: 87,
    minHuaweiWebViewVersion: 12, // has its own versions: 12 is Chromium 92, 11 is too old
  },
  ios: { path: `${NATIVE_FOLDER}/ios` },
  plugins: {
    // `closeLaunchScreen` removes it.
    SplashScreen: { launchAutoHide: false },
    // The corners beside the keyboard have the page's colour on iOS 26.
    Keyboard: { autoBackdropColor: 'dom' },
    LocalNotifications: { smallIcon: 'notification', iconColor: '#1C5FD0' },
    // Dark icons on light bars, also in dark mode.
    SystemBars: { style: 'LIGHT', initialViewportFitValueHint: 'cover' },
    // Updates come only from the platform, when the app asks for them. No statistics are sent to the plugin's maker.
    CapacitorUpdater: { autoUpdate: 'off', statsUrl: '', publicKey: VITE_UPDATE_KEY || undefined, responseTimeout: 60 },
  },
} satisfies CapacitorConfig
