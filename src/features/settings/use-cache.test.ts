import { formatCacheSize } from './use-cache';

test.each([
  [null, '0 B'],
  [0, '0 B'],
  [1023, '1023 B'],
  [1536, '1.5 KB'],
  [1024 ** 2 - 1, '1024 KB'],
  [1024 ** 2, '1 MB'],
  [3 * 1024 ** 4, '3072 GB'],
])('formats %s bytes as %s', (bytes, text) => expect(formatCacheSize(bytes)).toBe(text));
