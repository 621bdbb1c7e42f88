/** The app's layers, and which of them may import which. ARCHITECTURE.md explains them. */
const folder = (path) => `^src/${path}/`;
const layer = (name, from, to) => ({
  name,
  severity: 'error',
  from: { path: from, pathNot: '\\.test\\.tsx?$' },
  to: { path: to },
});

/** @type {import('dependency-cruiser').IConfiguration} */
module.exports = {
  forbidden: [
    { name: 'no-cycles', severity: 'error', from: {}, to: { circular: true } },
    layer(
      'platform-imports-no-other-layer',
      folder('platform'),
      '^src/(ui|services|shell|components|features|app)/',
    ),
    layer(
      'ui-imports-only-platform',
      folder('ui'),
      '^src/(services|shell|components|features|app)/',
    ),
    layer('services-import-no-ui', folder('services'), '^src/(ui|shell|components|features|app)/'),
    layer(
      'http-imports-no-endpoints',
      folder('services/http'),
      '^src/services/(api/(?!types/)|query/)',
    ),
    layer('api-imports-no-queries', folder('services/api'), folder('services/query')),
    layer(
      'only-shell-root-imports-higher-layers',
      '^src/shell/(?!root/)',
      '^src/(components|features|app)/',
    ),
    layer('components-import-no-features', folder('components'), '^src/(features|app)/'),
    {
      name: 'features-import-no-other-features',
      severity: 'error',
      from: { path: '^src/features/([^/]+)/', pathNot: '\\.test\\.tsx?$' },
      to: { path: '^src/features/[^/]+/', pathNot: '^src/features/$1/' },
    },
    layer('no-imports-of-routes', '^src/(?!app/)', folder('app')),
    layer('app-imports-no-server-code', '^src/', '^server/'),
  ],
  options: {
    doNotFollow: { path: 'node_modules' },
    tsPreCompilationDeps: true,
    tsConfig: { fileName: 'tsconfig.json' },
    enhancedResolveOptions: { extensions: ['.ts', '.tsx', '.js', '.json'] },
  },
};
