/** The app's layers, and which of them may import which. ARCHITECTURE.md explains them. */
const inFolder = (path) => `^src/${path}/`;
const forbidImport = (name, from, to) => ({
  name,
  severity: 'error',
  from: { path: from, pathNot: '\\.test\\.tsx?$' },
  to: { path: to },
});

/** @type {import('dependency-cruiser').IConfiguration} */
module.exports = {
  forbidden: [
    { name: 'no-cycles', severity: 'error', from: {}, to: { circular: true } },
    forbidImport(
      'platform-imports-no-other-layer',
      inFolder('platform'),
      '^src/(ui|services|shell|components|features|app)/',
    ),
    forbidImport(
      'ui-imports-only-platform',
      inFolder('ui'),
      '^src/(services|shell|components|features|app)/',
    ),
    forbidImport(
      'services-import-no-ui',
      inFolder('services'),
      '^src/(ui|shell|components|features|app)/',
    ),
    forbidImport(
      'http-imports-no-endpoints',
      inFolder('services/http'),
      '^src/services/(api/(?!types/)|query/)',
    ),
    forbidImport('api-imports-no-queries', inFolder('services/api'), inFolder('services/query')),
    forbidImport(
      'only-shell-root-imports-higher-layers',
      '^src/shell/(?!root/)',
      '^src/(components|features|app)/',
    ),
    forbidImport('components-import-no-features', inFolder('components'), '^src/(features|app)/'),
    {
      name: 'features-import-no-other-features',
      severity: 'error',
      from: { path: '^src/features/([^/]+)/', pathNot: '\\.test\\.tsx?$' },
      to: { path: '^src/features/[^/]+/', pathNot: '^src/features/$1/' },
    },
    forbidImport('no-imports-of-routes', '^src/(?!app/)', inFolder('app')),
    forbidImport('app-imports-no-server-code', '^src/', '^server/'),
    forbidImport(
      'server-imports-only-wire-types',
      '^server/',
      '^src/(?!brand|settings|services/api/types/|platform/web-pages/web-page-bridge)',
    ),
  ],
  options: {
    doNotFollow: { path: 'node_modules' },
    tsPreCompilationDeps: true,
    tsConfig: { fileName: 'tsconfig.json' },
    enhancedResolveOptions: { extensions: ['.ts', '.tsx', '.js', '.json'] },
  },
};
