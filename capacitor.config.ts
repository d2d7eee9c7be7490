import type { CapacitorConfig } from '@capacitor/cli'

/** `npm run native` builds the app and makes the projects; a check has them made in a folder of its own. */
const { NATIVE_FOLDER = '.', VITE_UPDATE_KEY } = process.env

export default {
  appId: 'com.cuilanhui.customer',
  appName: '翠岚汇(客户版)',
  webDir: `${NATIVE_FOLDER}/.cache/release`,
  // What a phone shows whose web view can't run the app, and when a page fails to load.
  server: { errorPath: 'unsupported.html' },
  android: {
    path: `${NATIVE_FOLDER}/android`,
    minWebViewVersion: 87,
    minHuaweiWebViewVersion: 12, // counts in its own way: 12 is Chromium 92, 11 too old
  },
  ios: { path: `${NATIVE_FOLDER}/ios` },
  plugins: {
    // The login takes it away when it knows where to go.
    SplashScreen: { launchAutoHide: false },
    // Dark signs on light bars, on phones in dark mode too.
    SystemBars: { style: 'LIGHT', initialViewportFitValueHint: 'cover' },
    // Updates come from the platform, when the app asks for them, and have as long as all requests; the plugin's maker
    // is told nothing.
    CapacitorUpdater: { autoUpdate: 'off', statsUrl: '', publicKey: VITE_UPDATE_KEY || undefined, responseTimeout: 60 },
  },
} satisfies CapacitorConfig
