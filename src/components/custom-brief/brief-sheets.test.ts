import { CustomBriefDepth, CustomBriefScope } from '@/services/api/types/custom-brief';

import { BriefSheets, type CloseEvent } from './brief-sheets';

const CONFIG = { scope: CustomBriefScope.AllChannel, time_range: 1, depth: CustomBriefDepth.Deep };
const SLIDE = 250;

/** The fake sheets take as long to close as the real ones. */
function setUp() {
  const sheets = new BriefSheets();
  const open: string[] = [];
  const events: CloseEvent[] = [];
  const handles = (['form', 'panel'] as const).map((name) => {
    const waiting: (() => void)[] = [];
    let closing: NodeJS.Timeout | undefined;
    const close = () => {
      closing = undefined;
      open.splice(open.indexOf(name), 1);
      sheets.handleDismissed(name);
      waiting.splice(0).forEach((resolve) => resolve());
    };
    const handle = {
      present: () => void open.push(name),
      dismiss: () => {
        if (!open.includes(name)) return;
        closing ??= setTimeout(close, SLIDE);
        return new Promise<void>((resolve) => void waiting.push(resolve));
      },
    };
    sheets.switcher.attach(name, handle);
    return handle;
  });
  sheets.onClose((event) => events.push(event));
  return { sheets, open, events, panel: handles[1]! };
}

const pass = (time = 0) => jest.advanceTimersByTimeAsync(time);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('opens the form, the progress and the finished brief one after another', async () => {
  const { sheets, open, events } = setUp();
  sheets.beginEdit('config');
  await pass();
  expect(open).toEqual(['form']);
  sheets.markSent();
  sheets.follow('1', true);
  sheets.showProgress();
  await pass(SLIDE - 1);
  expect(open).toEqual(['form']);
  await pass(1);
  expect(open).toEqual(['panel']);

  const finished = sheets.complete();
  expect(sheets.store.getState().followed?.briefId).toBe('1');
  await pass(SLIDE);
  await expect(finished).resolves.toMatchObject({ briefId: '1', isRequestedHere: true });
  expect(open).toEqual([]);
  expect(sheets.store.getState().followed).toBeNull();
  expect(events).toEqual([]);
});

test.each([
  ['dragged away', true],
  ['closed by its button', false],
])('if the progress was %s, the finished brief opens automatically: %s', async (how, opens) => {
  const { sheets, panel, events } = setUp();
  sheets.follow('1', true);
  sheets.showProgress();
  await pass(1000);
  if (how === 'dragged away') void panel.dismiss();
  else void sheets.dismiss();
  await pass(SLIDE);
  expect(events).toMatchObject([{ type: 'progress', briefId: '1', duration: expect.any(Number) }]);
  const finished = sheets.complete();
  await pass(SLIDE);
  expect(Boolean(await finished)).toBe(opens);
});

test('a failed brief closes its progress, but not a form that is being edited', async () => {
  const { sheets, open } = setUp();
  sheets.follow('1');
  sheets.showProgress();
  await pass();
  sheets.fail();
  await pass(SLIDE);
  expect(open).toEqual([]);

  sheets.follow('2');
  sheets.beginEdit();
  await pass();
  sheets.fail();
  await pass(1000);
  expect(open).toEqual(['form']);
});

test('while sheets are changing, the last call wins', async () => {
  const { sheets, open } = setUp();
  sheets.beginEdit();
  await pass();
  sheets.showEmpty(CONFIG);
  await pass(100);
  sheets.beginEdit();
  await pass(1000);
  expect(open).toEqual(['form']);
  sheets.showReuse();
  await pass(100);
  void sheets.dismiss();
  await pass(1000);
  expect(open).toEqual([]);
});

test('a response counts only while the user is still in the same sheet', async () => {
  const { sheets, events } = setUp();
  sheets.beginEdit();
  let isSameVisit = sheets.markSent();
  sheets.showFormPage('channels');
  expect(isSameVisit()).toBe(true);
  void sheets.dismiss();
  expect(isSameVisit()).toBe(false);
  expect(events).toEqual([]);

  isSameVisit = sheets.markSent();
  sheets.beginEdit();
  expect(isSameVisit()).toBe(false);
  void sheets.dismiss();
  expect(events).toMatchObject([{ type: 'edit' }]);
});
