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

/** Calls the listener each time the reader comes back to the app. */
export function onReturnToForeground(listener: () => void): () => void {
  return onAppStateChange((previous, next) => {
    if (isForegroundTransition(previous, next)) listener();
  });
}

/** Calls the listener each time the reader leaves the app. */
export function onLeaveForeground(listener: () => void): () => void {
  return onAppStateChange((_, next) => {
    if (next === 'background') listener();
  });
}
