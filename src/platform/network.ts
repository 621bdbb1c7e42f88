import NetInfo from '@react-native-community/netinfo';

/** Tells whether the device is connected, soon after the call and then at every change. */
export function onNetworkChange(listener: (connected: boolean) => void): () => void {
  return NetInfo.addEventListener((state) => listener(state.isConnected ?? false));
}
