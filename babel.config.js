module.exports = (api) => ({
  presets: ['babel-preset-expo'],
  // Jest runs CommonJS, where `import()` needs a translation.
  plugins: api.env('test') ? ['dynamic-import-node'] : [],
})
