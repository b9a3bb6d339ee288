module.exports = (api) => {
  const presets = ['babel-preset-expo']
  if (api.env('test')) {
    return {
      presets,
      // Jest runs CommonJS, where `import()` needs a translation.
      plugins: ['dynamic-import-node'],
      // In a build Metro switches the compiler on.
      overrides: [{ test: './src', exclude: /\.test\.tsx?$/, plugins: ['react-compiler'] }],
    }
  }
  return { presets, plugins: api.caller((caller) => caller?.platform === 'web') ? ['./scripts/sharpPictures.cjs'] : [] }
}
