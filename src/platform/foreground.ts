import { AppState } from 'react-native';

function onAppStateChange(listener: (previous: string, next: string) => void): () => void {
  let previous: string = AppState.currentState;
  const subscription = AppState.addEventListener('change', (next) => {
    const before = previous;
    previous = next;
    listener(before, next);
  });
  return () => subscription.remove();
}

export function isForegroundTransition(previous: string, next: string): boolean {
  return (previous === 'background' || previous === 'inactive') && next === 'active';
}

/** Calls `listener` when the app becomes active again, also if it was only "inactive" (iOS). */
export function onReturnToForeground(listener: () => void): () => void {
  return onAppStateChange((previous, next) => {
    if (isForegroundTransition(previous, next)) listener();
  });
}

/**
 * Calls `listener` when the app goes to the background, but not when it is only "inactive" (iOS).
 */
export function onLeaveForeground(listener: () => void): () => void {
  return onAppStateChange((_, next) => {
    if (next === 'background') listener();
  });
}
