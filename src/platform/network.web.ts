export function onNetworkChange(listener: (connected: boolean) => void): () => void {
  const notify = () => listener(navigator.onLine);
  window.addEventListener('online', notify);
  window.addEventListener('offline', notify);
  notify();
  return () => {
    window.removeEventListener('online', notify);
    window.removeEventListener('offline', notify);
  };
}
