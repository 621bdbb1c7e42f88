import { AppState } from 'react-native';

import { setGuideOverlayVisible } from '@/shell/guides/guide-visibility';

import { whenNothingIsOpen } from './when-nothing-is-open';

let tellAppState = (_state: string) => {};
const act = jest.fn();
const pass = (milliseconds: number) => jest.advanceTimersByTime(milliseconds);
const showGuide = (visible: boolean) => setGuideOverlayVisible('guide', visible);

beforeEach(() => {
  jest.useFakeTimers();
  AppState.currentState = 'active';
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    tellAppState = (state) => {
      AppState.currentState = state as 'active';
      listener(state as 'active');
    };
    return { remove: () => (tellAppState = () => {}) } as never;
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
  tellAppState('inactive');
  tellAppState('active');
  tellAppState('active');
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

test.each(['alone', 'away', 'guided'])(
  'never acts if it is cancelled while the user is %s',
  (how) => {
    if (how === 'away') AppState.currentState = 'background';
    showGuide(how === 'guided');
    const callOff = whenNothingIsOpen(act);
    showGuide(false);
    callOff();
    tellAppState('active');
    pass(10_000);
    expect(act).not.toHaveBeenCalled();
  },
);
