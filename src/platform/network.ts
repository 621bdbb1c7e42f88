import NetInfo from '@react-native-community/netinfo';

/**
 * Also calls the listener with the current state, either at once or soon after. On phones it can be
 * called again while connected, for example when suspended mobile data continues.
 */
export function onNetworkChange(listener: (connected: boolean) => void): () => void {
  return NetInfo.addEventListener((state) => listener(state.isConnected ?? false));
}
