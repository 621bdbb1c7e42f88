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
      '^src/(ui|services|shell|reader|features|app)/',
    ),
    layer('ui-uses-only-platform', room('ui'), '^src/(services|shell|reader|features|app)/'),
    layer(
      'services-know-no-screen',
      room('services'),
      '^src/(ui/.*\\.tsx|shell|reader|features|app)',
    ),
    layer(
      'shell-knows-features-only-at-its-root',
      '^src/shell/(?!root/)',
      '^src/(reader|features|app)/',
    ),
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
