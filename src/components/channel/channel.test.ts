/*
 * Checks the channel helpers that turn server data into filter groups, sentences, a status or a
 * target group, without rendering anything. Filters go in as JSON text, as a channel stores them,
 * so the sentence tests run the parser as well. `title` builds a condition in the new format, and
 * its ids repeat unless a test passes its own.
 */
import { ChannelLevel } from '@/services/api/types/channels';

import { resolveChannelStatus, resolveDiagnosisPrompt } from './channel-status';
import { convertLegacyFilterGroups, countConditions, parseFilterGroups } from './filter-groups';
import { filterSentence, updateSentence } from './filter-sentence';
import { targetGroup } from './group-choice';

const title = (value: unknown, id = 'c') => ({ id, field: 'title', operator: 'include', value });
const stored = (...groups: unknown[]) => JSON.stringify(groups);

describe('a stored filter', () => {
  test('is shown as empty if it is invalid or has no keywords', () => {
    // Converting 'no json' logs a warning, which this mock keeps out of the test output.
    // `parseFilterGroups` returns an empty list without logging.
    jest.spyOn(console, 'warn').mockImplementation(() => {});
    for (const text of [undefined, '', 'no json', 'null', '{}', '[]', '[null, 3, {"id": "a"}]']) {
      expect(parseFilterGroups(text)).toEqual([]);
    }
    // Blank and non-string keywords both go: 7 is read as an empty string, and a group left
    // without conditions is dropped.
    expect(parseFilterGroups(stored({ id: 'a', conditions: [title('  '), title(7)] }))).toEqual([]);
    expect(convertLegacyFilterGroups('no json')).toBeUndefined();
  });

  test('can be read in the old format', () => {
    // The first group has no id, so the whole list is read as old. Only the number 1 means title
    // or include; the string '1' and the operator 2 fall through to content and exclude.
    const old = stored(
      { conditions: [title('x'), { field: 1, operator: 1, value: ' AI ' }] },
      { conditions: [{ field: '1', operator: 2, value: '手机' }] },
    );
    const conditions = [{ id: 'cond-1-0', field: 'content', operator: 'exclude', value: '手机' }];
    const converted = convertLegacyFilterGroups(old);
    // Comparing JSON text also catches extra fields and a changed key order, which `toEqual` would
    // partly let through.
    expect(JSON.stringify(converted?.[1])).toBe(JSON.stringify({ id: 'group-1', conditions }));
    expect(parseFilterGroups(old)[0]?.conditions[1]).toMatchObject({
      field: 'title',
      operator: 'include',
      value: ' AI ',
    });
  });

  test('keeps fields of newer app versions for the next save', () => {
    const group = { match: 'any', id: 'a', conditions: [{ ...title('潮'), fuzzy: true }] };
    expect(JSON.stringify(convertLegacyFilterGroups(stored(group)))).toBe(stored(group));
  });

  test('gets unique ids for all groups and conditions, and a string for every keyword', () => {
    // The second group uses up the id 'g' before it is dropped for having no conditions, so both
    // later groups get random ids. Three groups and four conditions remain, hence seven ids.
    const groups = convertLegacyFilterGroups(
      stored(
        { id: null, conditions: [title('a'), title(null)] },
        { id: 'g' },
        { id: 'g', conditions: [title('b')] },
        { id: 'g', conditions: [title('c')] },
      ),
    );
    const ids = groups?.flatMap(({ id, conditions }) => [
      id,
      ...conditions.map((condition) => condition.id),
    ]);
    expect(new Set(ids?.filter(Boolean)).size).toBe(7);
    expect(groups?.[0]?.conditions[1]?.value).toBe('');
  });
});

test('the sentence about a filter describes its results', () => {
  const sentenceOf = (groups: unknown[], before?: number, after?: number) =>
    filterSentence(parseFilterGroups(JSON.stringify(groups)), {
      pre_filter_last_7_count: before,
      last_7_article_count: after,
    })
      .map(({ text }) => text)
      .join('');
  const oneCondition = [{ id: 'a', conditions: [title('AI')] }];
  const threeConditions = [{ id: 'a', conditions: [title('AI'), title('b'), title('c')] }];
  expect(countConditions(parseFilterGroups(JSON.stringify(threeConditions)))).toBe(3);
  expect(sentenceOf(oneCondition, 120, 30)).toBe(
    '根据「标题含 AI」，近 7 天从 120 条更新中筛出 30 篇',
  );
  expect(sentenceOf(threeConditions, 12345, 0)).toBe(
    '根据「标题含 AI」等 3 个筛选条件，近 7 天 1.2万 条更新筛出 0 篇',
  );
  expect(sentenceOf(oneCondition, 50, 50)).toBe('根据「标题含 AI」，近 7 天 50 条更新全部符合');
  expect(sentenceOf(oneCondition, 0, 0)).toBe('近 7 天信源没有更新');
  // More matches than updates can't both be right, so the sentence leaves out the results, as it
  // does when counts are missing.
  expect(sentenceOf(oneCondition, 10, 12)).toBe('已设置筛选条件「标题含 AI」');
  expect(sentenceOf(threeConditions)).toBe('已设置「标题含 AI」等 3 个筛选条件');
  // The 12th UTF-16 code unit is the first half of the emoji.
  expect(sentenceOf([{ id: 'a', conditions: [title('12345678901😀后')] }])).toBe(
    '已设置筛选条件「标题含 12345678901…」',
  );
  expect(updateSentence({ last_7_article_count: 0 })[0]?.text).toBe('近 7 天暂无更新');
  expect(updateSentence({})).toEqual([]);
});

test('a channel’s status is dormant, reactivating or the server’s explanation', () => {
  const { LevelB, LevelC } = ChannelLevel;
  const diagnosis = { should_prompt: true, reason_code: 2, prompt_title: 't', prompt_message: 'm' };
  // Level C takes precedence: the diagnosis with reason 2 could be shown, yet the result has
  // reason 1.
  expect(resolveChannelStatus({ channelLevel: LevelC, diagnosis })).toMatchObject({
    reasonCode: 1,
    canActivate: true,
  });
  expect(resolveChannelStatus({ channelLevel: LevelC, activated: true })).toMatchObject({
    reasonCode: 8,
    tone: 'waiting',
  });
  expect(resolveChannelStatus({ channelLevel: LevelB, diagnosis })?.title).toBe('t');
  const other = { ...diagnosis, reason_code: 5 };
  // Reason 5 isn't among those shown on the channel's page, but `resolveDiagnosisPrompt` accepts
  // any reason that has both texts.
  expect(resolveChannelStatus({ diagnosis: other })).toBeUndefined();
  expect(resolveDiagnosisPrompt(other, true)).toEqual({ title: 't', message: 'm' });
  expect(resolveDiagnosisPrompt({ ...diagnosis, prompt_message: '' }, true)).toBeUndefined();
});

test('preselects a single channel’s own group until the user makes a choice', () => {
  const groups = [
    { group_id: 'a' },
    { group_id: 'b', channels: [{ channel_id: '1' }, { channel_id: '2' }] },
  ];
  expect(targetGroup(groups, ['1'], undefined)).toBe('b');
  // Null is a choice of no group, so it overrides the channel's current group 'b'. Only undefined
  // means that nothing was chosen.
  expect(targetGroup(groups, ['1'], null)).toBeNull();
  expect(targetGroup(groups, ['1', '2'], undefined)).toBeNull();
  expect(targetGroup(groups, ['1', '2'], 'a')).toBe('a');
});
