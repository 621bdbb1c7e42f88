import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useIsFocused } from 'expo-router';
import { type Ref, useImperativeHandle } from 'react';
import { Dimensions, type View } from 'react-native';

import { keyValueStore } from '@/platform/storage/key-value-store';
import { AnalyticsContext } from '@/shell/analytics/analytics';
import { ModalQueueProvider, useModalQueue } from '@/shell/popups/ModalQueueProvider';
import { ThemeContextProvider } from '@/ui/theme';

import { FeatureGuideOverlay } from './FeatureGuideOverlay';
import { FeatureGuideProvider, useGuideTarget } from './FeatureGuideProvider';
import { calculateTooltipPosition, getHighlightRect, type GuideRect } from './guide-geometry';
import { SUBSCRIPTION_GUIDE_STEPS } from './guide-steps';
import { clearAllGuideSteps, hasShownAllGuideSteps, markGuideStepShown } from './guide-storage';
import { GuideTargets } from './guide-targets';
import { subscribeGuideOverlayVisibility } from './guide-visibility';
import { ScreenGuide } from './ScreenGuide';

// React Native's StatusBar updates in a `setImmediate`, which would run after the test's fake
// timers have been removed.
jest.mock('expo-status-bar', () => ({ StatusBar: () => null }));
jest.mock('expo-router', () => ({ useIsFocused: jest.fn(() => true) }));

const [FIRST, SECOND] = SUBSCRIPTION_GUIDE_STEPS.map(({ text }) => text) as [string, string];
const RECT: GuideRect = { x: 100, y: 100, width: 80, height: 40 };

describe('geometry', () => {
  beforeEach(() => {
    jest.spyOn(Dimensions, 'get').mockReturnValue({ width: 400, height: 860 } as never);
  });
  afterEach(() => jest.restoreAllMocks());

  test('a narrower highlight stays centred on its target', () => {
    const tab = { x: 0, y: 800, width: 100, height: 50 };
    expect(getHighlightRect(tab, SUBSCRIPTION_GUIDE_STEPS[1]!)).toEqual({
      x: 21,
      y: 801,
      width: 58,
      height: 48,
    });
  });

  test.each([
    ['auto', RECT, { left: 40, top: 160, arrowOffset: 0 }],
    ['auto', { ...RECT, y: 700 }, { left: 40, top: 633.5, arrowOffset: 0 }],
    ['up', { ...RECT, x: 0 }, { left: 15, top: 33.5, arrowOffset: -75 }],
    ['down', { ...RECT, x: 320 }, { left: 185, top: 160, arrowOffset: 75 }],
    ['right', RECT, { left: 185, top: 100, arrowOffset: -145 }],
    ['left', { ...RECT, x: 300 }, { left: 73.5, top: 100, arrowOffset: 166.5 }],
  ] as const)('a tooltip %s of %j', (direction, highlight, position) => {
    expect(calculateTooltipPosition(highlight, direction)).toEqual(position);
  });
});

test('a target is measured while it is mounted, and removed when it unmounts', () => {
  const targets = new GuideTargets();
  let respond: (x: number, y: number, width: number, height: number) => void = () => {};
  const view = { current: { measureInWindow: (callback: typeof respond) => (respond = callback) } };
  const measured = jest.fn();
  targets.measureTarget('tab', measured);
  expect(measured).toHaveBeenLastCalledWith(null);

  targets.registerTarget('tab', view as never);
  targets.measureTarget('tab', measured);
  respond(1, 2, 30, 40);
  const rect = { x: 1, y: 2, width: 30, height: 40 };
  expect(measured).toHaveBeenLastCalledWith(rect);
  respond(1, 2, 0, 0);
  expect(measured).toHaveBeenLastCalledWith(null);
  expect(targets.getTargetRect('tab')).toEqual(rect);

  targets.unregisterTarget('tab');
  respond(1, 2, 30, 40);
  expect(targets.getTargetRect('tab')).toBeNull();
});

describe('the overlay', () => {
  const capture = jest.fn();
  const onClose = jest.fn();
  const onVisibilityChange = jest.fn();
  const events = () =>
    capture.mock.calls.map(([event, { step_index }]) =>
      [event.replace('feature_guide_', ''), step_index].filter(Boolean).join(' '),
    );
  const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  const tap = async (text: string) => {
    const overlay = screen.getByRole('button', { name: text });
    fireEvent.press(overlay);
    fireEvent.press(overlay);
    await wait(0);
  };
  let stopListening: () => void;

  function open(getTargetRect: (id: string) => GuideRect | null = () => RECT) {
    const guide = (visible: boolean) => (
      <AnalyticsContext value={{ capture } as never}>
        <ThemeContextProvider>
          <FeatureGuideOverlay
            visible={visible}
            guideName="subscription"
            steps={SUBSCRIPTION_GUIDE_STEPS}
            getTargetRect={getTargetRect}
            onClose={onClose}
          />
        </ThemeContextProvider>
      </AnalyticsContext>
    );
    const { rerender } = render(guide(true));
    return () => rerender(guide(false));
  }

  beforeEach(() => {
    jest.useFakeTimers();
    stopListening = subscribeGuideOverlayVisibility(onVisibilityChange);
  });
  afterEach(async () => {
    stopListening();
    await clearAllGuideSteps();
    jest.useRealTimers();
  });

  test('shows its steps in order, and counts each one once, even after several taps', async () => {
    const hide = open();
    await wait(100);
    await tap(FIRST);
    expect(screen.queryByText(FIRST)).toBeNull();
    await wait(100);
    await tap(SECOND);
    expect(onClose).toHaveBeenCalledTimes(1);
    expect(events()).toEqual([
      'step_viewed 1',
      'step_completed 1',
      'step_viewed 2',
      'step_completed 2',
      'group_completed',
    ]);
    hide();
    expect(onVisibilityChange.mock.calls.flat()).toEqual([true, false, true, false]);
    expect(await hasShownAllGuideSteps(SUBSCRIPTION_GUIDE_STEPS.map(({ id }) => id))).toBe(true);
  });

  test('shows only steps that the user has not seen', async () => {
    await markGuideStepShown(SUBSCRIPTION_GUIDE_STEPS[0]!.id);
    open();
    await wait(100);
    await tap(SECOND);
    expect(events()[0]).toBe('step_viewed 2');
    expect(capture).toHaveBeenLastCalledWith('feature_guide_group_completed', {
      guide_name: 'subscription',
      step_total: 2,
      steps_shown: 1,
    });
  });

  test('retries a target that is not laid out yet, but not while the guide is hidden', async () => {
    let rect: GuideRect | null = null;
    const getTargetRect = jest.fn(() => rect);
    const hide = open(getTargetRect);
    await wait(250);
    expect(screen.queryByText(FIRST)).toBeNull();
    rect = RECT;
    await wait(100);
    expect(screen.getByText(FIRST)).toBeTruthy();
    expect(getTargetRect).toHaveBeenCalledTimes(3);
    hide();
    await wait(1000);
    expect(getTargetRect).toHaveBeenCalledTimes(3);
    expect(screen.queryByText(FIRST)).toBeNull();
  });

  test('the guide continues if a step cannot be stored as seen', async () => {
    jest.mocked(keyValueStore.setItem).mockRejectedValueOnce(new Error('full'));
    open();
    await wait(100);
    await tap(FIRST);
    await wait(100);
    expect(screen.getByText(SECOND)).toBeTruthy();
  });

  test("a screen's guide waits for popups and a delay, and closes when the screen loses focus", async () => {
    function Button({ ref }: { ref: Ref<View> }) {
      const fakeView = {
        measureInWindow: (callback: (...at: number[]) => void) => callback(100, 100, 80, 40),
      };
      useImperativeHandle(ref, () => fakeView as View);
      return null;
    }
    let popups!: ReturnType<typeof useModalQueue>;
    function Screen() {
      popups = useModalQueue();
      const button = useGuideTarget(SUBSCRIPTION_GUIDE_STEPS[0]!.id);
      return (
        <>
          <Button ref={button} />
          <ScreenGuide name="subscription" steps={SUBSCRIPTION_GUIDE_STEPS} />
        </>
      );
    }
    const page = () => (
      <ThemeContextProvider>
        <FeatureGuideProvider>
          <ModalQueueProvider>
            <Screen />
          </ModalQueueProvider>
        </FeatureGuideProvider>
      </ThemeContextProvider>
    );
    const { rerender } = render(page());
    const focus = (now: boolean) => {
      jest.mocked(useIsFocused).mockReturnValue(now);
      rerender(page());
    };
    await wait(400);
    focus(false);
    await wait(1000);
    expect(screen.queryByText(FIRST)).toBeNull();
    act(() => popups.requestShow('news'));
    focus(true);
    await wait(500);
    await wait(100);
    expect(screen.queryByText(FIRST)).toBeNull();
    act(() => popups.release('news'));
    await wait(500);
    await wait(100);
    expect(screen.getByText(FIRST)).toBeTruthy();
    focus(false);
    expect(screen.queryByText(FIRST)).toBeNull();
  });
});
