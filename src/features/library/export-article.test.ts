import { writeCacheFile } from '@/platform/files/files';

import { markdownFileName } from './export-article';

jest.mock('expo-file-system', () => ({
  Paths: { cache: { uri: 'file:///cache/' } },
  File: jest.fn((uri: string) => ({ uri, write: () => {} })),
}));

test.each([
  ['周报: A/B测试', '周报_ A_B测试.md'],
  ['潮'.repeat(84), `${'潮'.repeat(84)}.md`],
  ['潮'.repeat(85), `${'潮'.repeat(84)}.md`],
  ['a'.repeat(250) + '😀', `${'a'.repeat(250)}.md`],
])('%.20s… gets a valid file name', (title, name) => {
  expect(markdownFileName(title)).toBe(name);
});

test('encodes the complete file name in the URL', async () => {
  const uri = await writeCacheFile(markdownFileName('[转] 100%#1\ud83d'), '');
  expect(new URL(uri).pathname).toBe('/cache/%5B%E8%BD%AC%5D%20100%25%231%EF%BF%BD.md');
});
