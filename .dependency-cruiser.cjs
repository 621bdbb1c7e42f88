/** The rooms of the house and who may import whom; ARCHITECTURE.md tells the why. */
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
      '^src/(ui|services|shell|components|reader|features|app)/',
    ),
    layer(
      'ui-uses-only-platform',
      room('ui'),
      '^src/(services|shell|components|reader|features|app)/',
    ),
    layer(
      'services-know-no-screen',
      room('services'),
      '^src/(ui|shell|components|reader|features|app)/',
    ),
    layer(
      'shell-knows-what-is-above-only-at-its-root',
      '^src/shell/(?!root/)',
      '^src/(components|reader|features|app)/',
    ),
    layer('components-know-no-feature', room('components'), '^src/(reader|features|app)/'),
    layer('reader-knows-no-feature', room('reader'), room('features')),
    layer('features-know-no-reader', room('features'), room('reader')),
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
    tsPreCompilationDeps: false,
    tsConfig: { fileName: 'tsconfig.json' },
    enhancedResolveOptions: { extensions: ['.ts', '.tsx', '.js', '.json'] },
  },
};
