import { readFileSync } from 'node:fs';
import { dirname } from 'node:path';

jest.mock('expo/metro-config', () => ({
  getDefaultConfig: () => ({ transformer: {}, resolver: {} }),
}));
jest.mock('../../scripts/build-page', () => () => {});

test('animated views import both modules that the bundler replaces', () => {
  const { resolver } = jest.requireActual('../../metro.config');
  const library = 'node_modules/react-native-reanimated';
  const { 'react-native': entry } = JSON.parse(readFileSync(`${library}/package.json`, 'utf8'));
  const file = `${library}/${dirname(entry)}/createAnimatedComponent/AnimatedComponent.tsx`;
  const imports = readFileSync(file, 'utf8').matchAll(/^(?:import|\}).* '(.+)';$/gm);
  const context = { resolveRequest: () => null };
  const replaced = [...imports].filter(([, name]) =>
    resolver.resolveRequest(context, name, 'android'),
  );
  expect(replaced).toHaveLength(2);
});
