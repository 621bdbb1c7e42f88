import { AppState } from 'react-native';

/** Calls the listener each time the reader comes back to the app. */
export function onReturnToForeground(listener: () => void): () => void {
  let previous: string = AppState.currentState;
  const subscription = AppState.addEventListener('change', (next) => {
    const wasAway = previous === 'background' || previous === 'inactive';
    previous = next;
    if (wasAway && next === 'active') listener();
  });
  return () => subscription.remove();
}
