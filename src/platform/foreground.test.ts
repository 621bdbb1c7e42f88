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
  const heard: string[] = [];
  const stopListening = [
    onReturnToForeground(() => heard.push('back')),
    onLeaveForeground(() => heard.push('away')),
  ];
  const become = (...states: AppStateStatus[]) => {
    heard.length = 0;
    for (const state of states) listeners.forEach((listener) => listener(state));
    return heard.join(' ');
  };

  expect(become('active')).toBe('');
  expect(become('inactive', 'active')).toBe('back');
  expect(become('inactive', 'background', 'active', 'active')).toBe('away back');
  stopListening.forEach((stop) => stop());
  expect(become('background', 'active')).toBe('');
});
