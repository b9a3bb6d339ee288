/*
 * Checks what an Android release would ask of the phone. Expo generates a fresh manifest in a
 * temporary project, its permissions are put together with those of the library manifests, and the
 * names left after removals must equal a fixed list. A new dependency that brings a permission
 * therefore fails the test until the list is changed.
 */
import { execFileSync } from 'node:child_process'
import { copyFileSync, existsSync, mkdtempSync, readdirSync, readFileSync, rmSync, symlinkSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'

const manifestOf = (android: string) => join(android, 'src/main/AndroidManifest.xml')

/** The Android project as Expo generates it, made beside this one so that a developer's own stays as it is. */
function generateManifest(): string {
  // Everything but the generated folders is linked, not copied, so Expo sees the real sources and
  // modules while its `android` folder lands in the temporary project.
  const project = mkdtempSync(join(tmpdir(), 'android-'))
  try {
    const generated = ['android', 'ios', 'dist', '.expo', '.git', 'package.json']
    for (const name of readdirSync('.')) if (!generated.includes(name)) symlinkSync(resolve(name), join(project, name))
    // Expo may write to it.
    copyFileSync('package.json', join(project, 'package.json'))
    // Throws when Expo exits with an error, so a manifest is read only after a complete run.
    execFileSync(process.execPath, ['node_modules/expo/bin/cli', 'prebuild', '--platform', 'android', '--no-install'], {
      cwd: project,
      env: { ...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', EXPO_NO_DOTENV: '1' },
    })
    return readFileSync(manifestOf(join(project, 'android/app')), 'utf8')
  } finally {
    // Deletes the links themselves and not what they point to.
    rmSync(project, { recursive: true })
  }
}

/** The manifests of the libraries and of the app's own modules, which Android merges into that of the app. */
const libraryManifests = () =>
  ['modules', 'node_modules', ...readdirSync('node_modules').flatMap((name) => (name.startsWith('@') ? join('node_modules', name) : []))]
    .flatMap((folder) => readdirSync(folder).map((name) => manifestOf(join(folder, name, 'android'))))
    .filter(existsSync)
    .map((file) => readFileSync(file, 'utf8'))

/**
 * Expects names that begin with `android.permission.`; a permission with any other prefix has no
 * match and stops the test with an error.
 */
const permissionsIn = (manifests: string[]) =>
  manifests
    .flatMap((manifest) => manifest.match(/<uses-permission[^>]*>/g) ?? [])
    .map((line) => ({
      name: line.match(/android:name="android\.permission\.(\w+)"/)![1]!,
      isRemoved: line.includes('tools:node="remove"'),
    }))

test('a release asks for the permissions that the app uses, sets up nothing else, and speaks HTTPS only', () => {
  const manifest = generateManifest()
  const permissions = permissionsIn([manifest, ...libraryManifests()])
  // One removal strikes the name wherever else it is asked for: if two libraries want `CAMERA` and
  // the app's manifest marks it with `remove`, it is gone from the result.
  const removed = permissions.filter(({ isRemoved }) => isRemoved).map(({ name }) => name)
  expect([...new Set(permissions.map(({ name }) => name))].filter((name) => !removed.includes(name)).sort()).toEqual([
    'ACCESS_COARSE_LOCATION',
    'ACCESS_FINE_LOCATION',
    'ACCESS_NETWORK_STATE',
    'ACCESS_WIFI_STATE',
    'BLUETOOTH',
    'BLUETOOTH_ADMIN',
    'BLUETOOTH_CONNECT',
    'BLUETOOTH_SCAN',
    'CAMERA',
    'CHANGE_WIFI_STATE',
    'INTERNET',
    'READ_EXTERNAL_STORAGE',
    'READ_MEDIA_IMAGES',
    'VIBRATE',
  ])
  expect(manifest).not.toContain('<meta-data')
  expect(manifest).toContain('android:usesCleartextTraffic="false"')
})
