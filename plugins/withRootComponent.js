const { withMainActivity } = require('expo/config-plugins')

/** The generated Android project starts the component "main"; this app registers itself as "zerapan_app". */
module.exports = function withRootComponent(config) {
  return withMainActivity(config, (mod) => {
    const generated = 'getMainComponentName(): String = "main"'
    if (!mod.modResults.contents.includes(generated)) {
      throw new Error('MainActivity no longer names its root component as expected')
    }
    mod.modResults.contents = mod.modResults.contents.replace(generated, 'getMainComponentName(): String = "zerapan_app"')
    return mod
  })
}
