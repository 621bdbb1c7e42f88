import { EntryType } from '@/services/api/types/enums';

import {
  canOpenOriginal,
  extractHostname,
  isMainDocumentHttpError,
  readOriginalLabel,
} from './original-rules';
import {
  pickAllWebLocateSources,
  pickWebLocateSources,
  resolveSourceName,
} from './web-locate-sources';

test('only http(s) pages can be opened as originals', () => {
  expect(canOpenOriginal(EntryType.Web, ' https://a.cn ')).toBe(true);
  expect(canOpenOriginal(EntryType.Pdf, 'https://a.cn')).toBe(false);
  expect(canOpenOriginal(EntryType.Web, 'HTTPS://a.cn')).toBe(false);
  expect(canOpenOriginal(EntryType.Web, 'javascript:alert(1)')).toBe(false);
  expect(canOpenOriginal(EntryType.Web)).toBe(false);
  expect(readOriginalLabel(EntryType.Multi, 2)).toBe('查看来源文章');
  expect(readOriginalLabel(EntryType.Multi, 1)).toBe('阅读原文');
  expect(readOriginalLabel(EntryType.Web, 5)).toBe('阅读原文');
});

test.each([
  ['https://me:pass@News.example.cn:8080/a?b#c', 'News.example.cn'],
  ['example.cn/path', 'example.cn'],
  ['https://localhost/a', ''],
  ['https://a b.cn', ''],
])('the host name of %j is %j', (url, host) => {
  expect(extractHostname(url)).toBe(host);
});

test('ignores failed requests for images in the page', () => {
  expect(isMainDocumentHttpError('https://a.cn/', 'https://a.cn/', 404)).toBe(true);
  expect(isMainDocumentHttpError('https://a.cn/x.png', 'https://a.cn/', 404)).toBe(false);
  expect(isMainDocumentHttpError('https://a.cn/', 'https://a.cn/', 302)).toBe(false);
  expect(isMainDocumentHttpError('', '', 404)).toBe(false);
});

test('lists only those sources of an outline point that can be opened', () => {
  const resources = [
    { entry_id: 'r1', resource_entry_id: 'x', orig_url: 'https://a.cn/1', title: '一' },
    { entry_id: 'x', url: 'https://a.cn/2' },
    { entry_id: 'pdf', entry_type: EntryType.Pdf, orig_url: 'https://a.cn/3' },
  ];
  const [one, two, three] = [
    { position_id: 1, content: 'one', translated_content: '甲' },
    { position_id: 2, content: '乙' },
    { position_id: 3, content: '丙' },
  ];
  const map = { x: [[one, two], [three]], r1: [one, two], pdf: [[one]], none: [[one]], empty: [] };
  const sources = pickWebLocateSources(map, resources, {});
  expect(sources).toMatchObject([
    { entryId: 'r1', title: '一', groupCount: 2, preview: '甲乙', positions: [one, two, three] },
    { entryId: 'r1', groupCount: 2, preview: '甲乙', positions: [one, two] },
  ]);
  expect(pickWebLocateSources([map], resources, {})).toEqual([]);
  expect(pickAllWebLocateSources(resources, {}).map(({ url }) => url)).toEqual([
    'https://a.cn/1',
    'https://a.cn/2',
  ]);
});

test('names a source after its channel, information source, site or author', () => {
  const context = {
    entryInfoChannelIdMap: { a: 'channel', b: 'source' },
    channels: [{ channel_id: 'channel', name: '' }],
    infoSources: [{ info_source_id: 'source', info_source_name: '海洋报' }],
  };
  const site = { site: { name: '站点' }, author: { name: '作者' } };
  expect(resolveSourceName({ entry_id: 'a', ...site }, 'b', context)).toBe('海洋报');
  expect(resolveSourceName({ entry_id: 'a', ...site }, '', context)).toBe('站点');
  expect(resolveSourceName({ author: { name: '作者' } }, '', {})).toBe('作者');
});
