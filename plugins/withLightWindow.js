const { withMainApplication } = require('expo/config-plugins')

/** Android chooses the colours of its bars with the first window, before Expo switches the app to light. */
module.exports = function withLightWindow(config) {
  return withMainApplication(config, (mod) => {
    const generated = 'super.onCreate()\n'
    if (!mod.modResults.contents.includes(generated)) {
      throw new Error('MainApplication no longer starts as expected')
    }
    const delegate = 'androidx.appcompat.app.AppCompatDelegate'
    const light = `    ${delegate}.setDefaultNightMode(${delegate}.MODE_NIGHT_NO)\n`
    mod.modResults.contents = mod.modResults.contents.replace(generated, generated + light)
    return mod
  })
}
