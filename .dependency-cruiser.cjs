/** The app's layers, and which of them may import which. ARCHITECTURE.md explains them. */
const room = (path) => `^src/${path}/`;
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
      'platform-stands-alone',
      room('platform'),
      '^src/(ui|services|shell|components|features|app)/',
    ),
    layer('ui-uses-only-platform', room('ui'), '^src/(services|shell|components|features|app)/'),
    layer('services-know-no-screen', room('services'), '^src/(ui|shell|components|features|app)/'),
    layer(
      'requests-know-no-endpoint',
      room('services/http'),
      '^src/services/(api/(?!types/)|query/)',
    ),
    layer('endpoints-know-no-query', room('services/api'), room('services/query')),
    layer(
      'shell-knows-what-is-above-only-at-its-root',
      '^src/shell/(?!root/)',
      '^src/(components|features|app)/',
    ),
    layer('components-know-no-feature', room('components'), '^src/(features|app)/'),
    {
      name: 'features-know-no-other-feature',
      severity: 'error',
      from: { path: '^src/features/([^/]+)/', pathNot: '\\.test\\.tsx?$' },
      to: { path: '^src/features/[^/]+/', pathNot: '^src/features/$1/' },
    },
    layer('nobody-imports-routes', '^src/(?!app/)', room('app')),
    layer('app-and-server-share-only-types', '^src/', '^server/'),
  ],
  options: {
    doNotFollow: { path: 'node_modules' },
    tsPreCompilationDeps: true,
    tsConfig: { fileName: 'tsconfig.json' },
    enhancedResolveOptions: { extensions: ['.ts', '.tsx', '.js', '.json'] },
  },
};
