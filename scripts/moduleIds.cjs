/** What a page loads at the start although its first screens don't run it. A wrong entry costs some time, nothing else. */
const idleAtStart = [
  /\/expo-modules-core\/src\/(uuid|hooks)\//,
  /\/expo\/src\/async-require\//,
  /\/@react-navigation\/native\//,
  /\/@react-navigation\/.*\/(StaticNavigation|\w+FromState|getStateFromPath|getPatternParts|validatePathConfig|DrawerRouter)\.js/,
  /\/react-native-web\/.*\/(ActivityIndicator|Image|ImageLoader|Linking|ScrollView|TextInput|modality)\//,
  /\/src\/components\/(ActionSheet|Confirm|CustomHeader|Dialog|Header|LoadingDots|Modal|Popover|PopupSheet|PullSpinner|Tip|Toast)/,
  /\/src\/app\/(ErrorPage|StackHeader|startup\/ConsentDialog|update\/AppUpdate)/,
]
const firstIdleId = 100_000

/** Numbers the modules of a bundle so that those of the list above can be told from the others once their paths are gone. */
function createModuleIdFactory() {
  const ids = new Map()
  return (path) => {
    if (!ids.has(path)) ids.set(path, ids.size + (idleAtStart.some((idle) => idle.test(path.replaceAll('\\', '/'))) ? firstIdleId : 0))
    return ids.get(path)
  }
}

module.exports = { createModuleIdFactory, firstIdleId }
