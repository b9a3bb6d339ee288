const { withAndroidManifest } = require('expo/config-plugins')

/** The generated manifest sets up updates over the air, which this app doesn't have. */
module.exports = function withoutUpdates(config) {
  return withAndroidManifest(config, (mod) => {
    const [application] = mod.modResults.manifest.application
    application['meta-data'] = application['meta-data']?.filter(({ $ }) => !$['android:name'].startsWith('expo.modules.updates.'))
    return mod
  })
}
