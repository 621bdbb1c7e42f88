import { AppState, type AppStateStatus } from 'react-native';

import { onLeaveForeground, onReturnToForeground } from './foreground';

test('reports when the app goes to the background and when it returns', () => {
  const listeners = new Set<(state: AppStateStatus) => void>();
  AppState.currentState = 'active';
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    const change = listener as (state: AppStateStatus) => void;
    listeners.add(change);
    return { remove: () => void listeners.delete(change) };
  });
  const calls: string[] = [];
  const stopListening = [
    onReturnToForeground(() => calls.push('back')),
    onLeaveForeground(() => calls.push('away')),
  ];
  const changeState = (...states: AppStateStatus[]) => {
    calls.length = 0;
    for (const state of states) listeners.forEach((listener) => listener(state));
    return calls.join(' ');
  };

  expect(changeState('active')).toBe('');
  expect(changeState('inactive', 'active')).toBe('back');
  expect(changeState('inactive', 'background', 'active', 'active')).toBe('away back');
  stopListening.forEach((stop) => stop());
  expect(changeState('background', 'active')).toBe('');
});
