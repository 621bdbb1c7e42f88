import type { RecommendFeedItem } from '@/services/api/types/recommend';

import { extractFromSecondPageCard } from './playlist';
import { buildCards, formatTime, transformRecommendData } from './recommend-cards';
import { cardAfterRelease } from './stack-landing';

const channel = { channel_id: 'c', name: '频道' };
const article = (entry_id: string) => ({ article: { entry_id, channel, abstract: '摘要' } });
const topic = { topic_id: 't', name: '专题' };
const sentence = {
  type: 'quotes' as const,
  stunt: '金句',
  entry_id: 'e',
  entry_type: 7,
  channel,
};
const page = (...feed_list: RecommendFeedItem[]) => ({ feed_list, cursor: '', has_more: true });
const idsOf = (...args: Parameters<typeof buildCards>) => buildCards(...args).map(({ id }) => id);
const NONE = new Set<string>();

test('a card without an id gets one from its position in all pages', () => {
  const pages = [
    page(article('1'), { topic_card: [] }),
    page({ sentence }, { topic_card: [topic] }),
  ];
  expect(idsOf(pages, NONE)).toEqual(['1', 'excerpt_2', 'hot_topics_3']);
  expect(transformRecommendData({ ...article(''), topic }, 4)).toMatchObject({
    type: 'article',
    id: 'article_4',
  });
});

test('a hidden card stays hidden at another position, and hides no other card', () => {
  const [hidden] = buildCards([page({ sentence })], NONE);
  const other = { sentence: { ...sentence, stunt: '另一句' } };
  const reloaded = [page(other, article('1'), { sentence })];
  expect(idsOf(reloaded, new Set([hidden!.contentKey]))).toEqual(['excerpt_0', '1']);
});

test('an article that is recommended twice has two cards', () => {
  expect(idsOf([page(article('1'), article('1'))], NONE)).toEqual(['1', '1_1']);
});

test('shows the age of a hot topic for a week', () => {
  const HOUR = 3600;
  const ago = (hours: number) => formatTime(Date.now() / 1000 - hours * HOUR);
  expect([-1, 0.5, 5.1, 47.1, 167, 168.1].map(ago)).toEqual([
    '刚刚',
    '刚刚',
    '5 小时前',
    '1 天前',
    '6 天前',
    '',
  ]);
});

test.each([
  ['an article', article('1'), { entry_id: '1', has_abstract: true }],
  ['an article without a channel', { article: { entry_id: '1' } }, null],
  ['a topic', { topic: { ...topic, related_article: [{ entry_id: '2' }] } }, { channel_id: '' }],
  ['a topic without articles', { topic }, null],
  ['an excerpt without a title', { sentence }, { entry_id: 'e', title: '金句' }],
  ['an excerpt with an empty title', { sentence: { ...sentence, title: '' } }, { title: '' }],
  ['several topics', { topic_card: [topic] }, null],
])('the article that is read aloud for %s', (_, item, expected) => {
  const played = extractFromSecondPageCard(transformRecommendData(item, 0)!);
  if (expected) expect(played).toMatchObject(expected);
  else expect(played).toBeNull();
});

test.each([
  ['a slow drag that is long enough', 2.25, 0, 3],
  ['a slow drag that is too short', 2.15, 0, 2],
  ['a slow drag back', 1.75, 0, 1],
  ['a slow drag over several cards', 4.5, 0, 5],
  ['a flick after a long drag', 4.5, -301, 3],
  ['a flick back', 2.1, 301, 1],
  ['a flick past the last card', 9, -900, 3],
])('%s', (_, position, speed, target) => {
  expect(cardAfterRelease({ from: 2, position: position * 600, speed, step: 600, last: 9 })).toBe(
    target,
  );
});
