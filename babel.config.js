module.exports = (api) => {
  const isWeb = api.caller((caller) => caller?.platform === 'web');
  // Metro handles `import()` itself, but Jest runs without Metro.
  const plugins = api.env('test') ? ['@babel/plugin-transform-dynamic-import'] : [];
  if (!isWeb) return { presets: ['babel-preset-expo'], plugins };

  // Browsers run worklets on the JS thread, so leave out the data that only native platforms need.
  const worklets = { plugins: [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] };
  const expo = ['babel-preset-expo', { worklets: false, reanimated: false }];
  return { presets: [worklets, expo], plugins };
};
