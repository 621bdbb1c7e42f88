import { shownTitle } from '@/components/translation/shown-title';
import type { FeedEntry } from '@/services/api/types/feed';

import { articleEntity } from './card-analytics';
import { CardViewSession } from './card-view-session';
import { accentColorOf, backgroundColorOf, channelNameOf, coverOf, topicOf } from './feed-entry';
import { onCardArrive, onCardDepart } from './read-on-scroll';

const entry = (fields: Partial<FeedEntry> = {}): FeedEntry => ({ entry_id: 'a', ...fields });

test('shows a translated title only if its original language is known', () => {
  const both = { title: 'Tides', translated_title: '潮汐', source_language: 'ENGLISH' };
  expect(shownTitle(entry(both), true)).toEqual({ title: '潮汐', translatedFrom: 'English' });
  expect(shownTitle(entry(both), false)).toEqual({ title: 'Tides' });
  expect(shownTitle(entry({ ...both, source_language: '' }), true)).toEqual({ title: 'Tides' });
});

test('provides defaults for rows and analytics if an entry lacks fields', () => {
  const bare = entry({
    info_source: { info_source_name: '晨报' },
    novel_form_surface_url: 'form.png',
    recommend_article: [{ entry_id: 't' }],
    theme_color: {},
  });
  expect(channelNameOf(bare)).toBe('晨报');
  expect(coverOf(bare)).toBe('form.png');
  expect(topicOf(bare)).toBeUndefined();
  expect(backgroundColorOf(bare)).toBe('#000000');
  expect(accentColorOf(bare, 'dark')).toBeUndefined();
  expect(accentColorOf(entry({ theme_color: '#123456' }), 'dark')).toBe('#123456');
  expect(articleEntity(bare)).not.toHaveProperty('channel_id');
});

test('pauses the card timing in the background and counts each card once', () => {
  const session = new CardViewSession();
  expect(session.pause(5)).toBeNull();
  session.resume(6);
  expect(session.switchTo(3, 10)).toBeNull();
  expect(session.pause(30)).toEqual({ index: 3, duration: 20 });
  expect(session.pause(40)).toBeNull();
  session.resume(100);
  expect(session.switchTo(4, 150)).toEqual({ index: 3, duration: 50 });
  expect(session.switchTo(5, 150)).toBeNull();
  expect(session.flush(160)).toEqual({ index: 5, duration: 10 });
  session.resume(170);
  expect(session.flush(200)).toBeNull();
});

test('reports a card once when it appears, and marks it as read when the user leaves it', () => {
  const seen = new Set<string>();
  expect(onCardArrive(entry(), seen)).toBe(true);
  expect(onCardArrive(entry(), seen)).toBe(false);
  expect(onCardDepart(entry(), seen)).toEqual({ report: false, markCache: true });
  expect(onCardDepart(entry(), seen)).toEqual({ report: true, markCache: true });
  expect(onCardArrive(entry({ has_read: true }), seen)).toBe(false);
  expect(onCardDepart(entry({ has_read: true }), seen)).toEqual({
    report: false,
    markCache: false,
  });
});
