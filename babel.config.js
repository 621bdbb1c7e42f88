module.exports = (api) => {
  // The bundler splits at `import()` itself; the tests run without one.
  const plugins = api.env('test') ? ['@babel/plugin-transform-dynamic-import'] : [];
  return { presets: ['babel-preset-expo'], plugins };
};
