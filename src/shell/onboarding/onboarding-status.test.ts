import { keyValueStore } from '@/platform/storage/key-value-store';
import { getOpStatus, reportOpStatus } from '@/services/api/status';

type Status = typeof import('./onboarding-status');

jest.mock('@/services/api/status', () => ({ getOpStatus: jest.fn(), reportOpStatus: jest.fn() }));

const fetchStatus = jest.mocked(getOpStatus);
const reportStatus = jest.mocked(reportOpStatus);

/** Loads the module again, as a restart of the app does. */
function restart(): Status {
  let onboarding: Status | undefined;
  jest.isolateModules(() => {
    jest.doMock('@/services/api/status', () => ({
      getOpStatus: fetchStatus,
      reportOpStatus: reportStatus,
    }));
    jest.doMock('@/platform/storage/key-value-store', () => ({ keyValueStore }));
    onboarding = jest.requireActual<Status>('./onboarding-status');
  });
  return onboarding!;
}

beforeEach(async () => {
  jest.useFakeTimers();
  await keyValueStore.clear();
  reportStatus.mockResolvedValue({});
});
afterEach(() => jest.useRealTimers());

describe('the onboarding status', () => {
  test('comes from the server, and stays unknown until it responds', async () => {
    const onboarding = restart();
    fetchStatus.mockRejectedValueOnce(new Error('offline'));
    expect(await onboarding.hasCompletedOnboarding()).toBe(false);
    expect(onboarding.getOnboardingStatusSync()).toBeNull();

    fetchStatus.mockResolvedValueOnce({ value: '' });
    expect(await onboarding.hasCompletedOnboarding()).toBe(false);
    expect(onboarding.getOnboardingStatusSync()).toBe(false);

    fetchStatus.mockResolvedValueOnce({ value: '1' });
    expect(await onboarding.hasCompletedOnboarding()).toBe(true);
  });

  test('a user who has finished keeps access if the report fails, and the report is retried', async () => {
    const onboarding = restart();
    reportStatus.mockRejectedValueOnce(new Error('busy')).mockRejectedValueOnce(new Error('busy'));
    const warn = jest.spyOn(console, 'warn').mockImplementation();

    let respond: (value: object) => void = () => {};
    fetchStatus.mockReturnValueOnce(new Promise((resolve) => (respond = resolve)));
    const earlierRequest = onboarding.hasCompletedOnboarding();
    await onboarding.completeOnboarding();
    respond({ value: '' });
    expect(await earlierRequest).toBe(true);
    expect(onboarding.getOnboardingStatusSync()).toBe(true);

    const nextRun = restart();
    expect(await nextRun.hasCompletedOnboarding()).toBe(true);
    expect(reportStatus).toHaveBeenCalledTimes(2);

    await jest.advanceTimersByTimeAsync(60_000);
    expect(await keyValueStore.getAllKeys()).toEqual([]);
    warn.mockRestore();
  });

  test('listeners are notified once, and not after they unsubscribe', () => {
    const onboarding = restart();
    const listener = jest.fn();
    onboarding.onOnboardingCompleted(listener);
    const unsubscribe = onboarding.onOnboardingCompleted(listener);
    onboarding.notifyOnboardingCompleted();
    unsubscribe();
    onboarding.notifyOnboardingCompleted();
    expect(listener).toHaveBeenCalledTimes(1);
  });
});

describe('the mark of a pending first briefing', () => {
  const KEY = 'tidewick_daily_report_notification_pending';
  const WEEK = 604_800_000;
  const { isDailyReportPending, markDailyReportPending } =
    jest.requireActual<typeof import('./daily-report-pending')>('./daily-report-pending');

  test.each([
    ['a week old', () => String(Date.now() - WEEK), true],
    ['older', () => String(Date.now() - WEEK - 1), false],
    ['from the future', () => String(Date.now() + WEEK * 2), true],
    ['no number', () => 'soon', false],
    ['endless', () => 'Infinity', false],
  ])('%s', async (_name, stored, pending) => {
    await keyValueStore.setItem(KEY, stored());
    expect(await isDailyReportPending()).toBe(pending);
    expect((await keyValueStore.getItem(KEY)) !== null).toBe(pending);
  });

  test('is set by markDailyReportPending', async () => {
    expect(await isDailyReportPending()).toBe(false);
    await markDailyReportPending();
    expect(await isDailyReportPending()).toBe(true);
  });
});
