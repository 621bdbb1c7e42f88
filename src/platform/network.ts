import NetInfo from '@react-native-community/netinfo';

/** Calls the listener with the current state soon after the call, and then on every change. */
export function onNetworkChange(listener: (connected: boolean) => void): () => void {
  return NetInfo.addEventListener((state) => listener(state.isConnected ?? false));
}
