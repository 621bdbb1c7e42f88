const { defineConfig } = require('eslint/config');
const expo = require('eslint-config-expo/flat');

module.exports = defineConfig([
  { ignores: ['dist/', '.expo/', 'android/', 'ios/', 'test-results/', '**/generated.js'] },
  expo,
  {
    files: ['**/*.{ts,tsx}'],
    languageOptions: { parserOptions: { projectService: true } },
    rules: {
      '@typescript-eslint/no-explicit-any': 'error',
      '@typescript-eslint/no-floating-promises': 'error',
      // Slow, and the type check finds the same.
      'import/namespace': 'off',
      // `eslint --fix` sorts them.
      'import/order': [
        'error',
        {
          groups: [['builtin', 'external'], 'internal', 'parent', ['sibling', 'index']],
          pathGroups: [{ pattern: '@/**', group: 'internal' }],
          'newlines-between': 'always',
          alphabetize: { order: 'asc', caseInsensitive: true },
        },
      ],
    },
  },
  {
    files: ['src/**'],
    rules: {
      'no-restricted-syntax': [
        'error',
        {
          selector: 'ImportDeclaration[source.value=/^\\.\\./]',
          message: "Start imports from another folder with '@/'.",
        },
        {
          selector:
            "CallExpression[callee.name='useFocusEffect'] > .arguments:not([callee.name='useCallback'])",
          message: 'Use useCallback: the React Compiler silently skips some components.',
        },
      ],
    },
  },
  {
    files: ['src/**'],
    ignores: ['src/platform/**', '**/*.test.tsx'],
    rules: {
      'no-restricted-imports': [
        'error',
        {
          name: 'expo-router',
          importNames: ['useLocalSearchParams', 'useGlobalSearchParams'],
          message: 'Use useRouteParams: a parameter can be an array.',
        },
        {
          name: '@shopify/flash-list',
          message: 'Use platform/scrolling/flash-list: the original throws when rows are deleted.',
        },
      ],
    },
  },
  {
    // Playwright's fixtures call a function named `use`, which looks like a hook, and must
    // destructure their first argument even if they need none of it.
    files: ['e2e/*.ts'],
    rules: { 'react-hooks/rules-of-hooks': 'off', 'no-empty-pattern': 'off' },
  },
]);
