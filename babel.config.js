module.exports = (api) => {
  const isWeb = api.caller((caller) => caller?.platform === 'web');
  // The bundler splits at `import()` itself; the tests run without one.
  const plugins = api.env('test') ? ['@babel/plugin-transform-dynamic-import'] : [];
  if (!isWeb) return { presets: ['babel-preset-expo'], plugins };

  // A browser animates on its one thread and has no use for what worklets carry to another.
  const worklets = { plugins: [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] };
  const expo = ['babel-preset-expo', { worklets: false, reanimated: false }];
  return { presets: [worklets, expo], plugins };
};
