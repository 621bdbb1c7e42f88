import { evaluateDailyDigestGate, summarizeBlocks } from './daily-digest';

const ready = {
  isLoggedIn: true,
  inOnboarding: false,
  todayKey: '2026-03-07',
  lastShownDate: null,
  firstInstallPopupArmed: false,
  firstInstallPopupDate: null,
  hasTriggerDaily: true,
  completedDailyId: 'd',
};

test.each([
  [{}, undefined],
  [{ completedDailyId: undefined }, 'daily_not_ready'],
  [{ hasTriggerDaily: false }, 'daily_not_enabled'],
  [
    { hasTriggerDaily: null, firstInstallPopupDate: '2026-03-07' },
    'first_install_popup_shown_today',
  ],
  [{ hasTriggerDaily: null, firstInstallPopupArmed: true }, 'first_install_popup_armed'],
  [{ lastShownDate: '2026-03-07', firstInstallPopupArmed: true }, 'already_shown_today'],
  [{ lastShownDate: '2026-03-07', inOnboarding: true }, 'in_onboarding'],
  [{ inOnboarding: true, isLoggedIn: false }, 'not_logged_in'],
])('%j: %s', (change, reason) => {
  expect(evaluateDailyDigestGate({ ...ready, ...change })).toEqual(
    reason ? { kind: 'reject', reason } : { kind: 'eligible', dailyId: 'd' },
  );
});

test('the gate is pending until the list has loaded', () => {
  expect(evaluateDailyDigestGate({ ...ready, hasTriggerDaily: null })).toEqual({ kind: 'pending' });
});

test('the summary contains the first four sections with content', () => {
  const block = (theme: string, content?: string, ownContent?: string) => ({
    theme,
    contents: [{ content: ownContent, entry_list: [{ entry_id: theme, content }] }],
  });
  const blocks = [
    block('a', '1'),
    block('b'),
    block('c', '', '3'),
    { theme: 'd' },
    block('e', '5'),
  ];
  const summaries = summarizeBlocks([...blocks, block('f', '6'), block('g', '7')]);
  expect(summaries.map(({ theme, content }) => theme + content)).toEqual(['a1', 'c3', 'e5', 'f6']);
  expect(summarizeBlocks()).toEqual([]);
});
