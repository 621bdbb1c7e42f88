import { AppState } from 'react-native';

import { setGuideOverlayVisible } from '@/shell/guides/guide-visibility';

import { whenNothingIsOpen } from './when-nothing-is-open';

let setAppState = (_state: string) => {};
const act = jest.fn();
const pass = (milliseconds: number) => jest.advanceTimersByTime(milliseconds);
const showGuide = (visible: boolean) => setGuideOverlayVisible('guide', visible);

beforeEach(() => {
  jest.useFakeTimers();
  AppState.currentState = 'active';
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    setAppState = (state) => {
      AppState.currentState = state as 'active';
      listener(state as 'active');
    };
    return { remove: () => (setAppState = () => {}) } as never;
  });
});
afterEach(() => showGuide(false));

test('acts after half a second if nothing is open', () => {
  whenNothingIsOpen(act);
  pass(499);
  expect(act).not.toHaveBeenCalled();
  pass(1);
  expect(act).toHaveBeenCalledTimes(1);
});

test('waits until the app is in the foreground, and acts once', () => {
  AppState.currentState = 'background';
  whenNothingIsOpen(act);
  pass(10_000);
  setAppState('inactive');
  setAppState('active');
  setAppState('active');
  pass(500);
  expect(act).toHaveBeenCalledTimes(1);
});

test('waits until a guide has finished, even if it pauses between steps', () => {
  showGuide(true);
  whenNothingIsOpen(act);
  showGuide(false);
  pass(900);
  showGuide(true);
  pass(10_000);
  showGuide(false);
  pass(1499);
  expect(act).not.toHaveBeenCalled();
  pass(1);
  expect(act).toHaveBeenCalledTimes(1);
});

test.each(['nothing is open', 'the app is in the background', 'a guide is open'])(
  'never acts if it is cancelled while %s',
  (situation) => {
    if (situation === 'the app is in the background') AppState.currentState = 'background';
    showGuide(situation === 'a guide is open');
    const cancel = whenNothingIsOpen(act);
    showGuide(false);
    cancel();
    setAppState('active');
    pass(10_000);
    expect(act).not.toHaveBeenCalled();
  },
);
