import { findNativeModule } from '@/platform/native-module';
import { setOAID } from '@/services/http/track-info';

interface DeviceTrackModule {
  getOAID(): Promise<string>;
}

let started = false;

/** Hands the advertising identifier to the track information, once per process. Never fails. */
export async function initDeviceTrack(): Promise<void> {
  if (started) return;
  started = true;
  try {
    console.log('[DeviceTrack] initOAID: loading native module...');
    console.log('[DeviceTrack] initOAID: calling getOAID...');
    const oaid = await getOAID();
    console.log('[DeviceTrack] initOAID: result:', oaid || '(empty)');
    if (!oaid) return;
    setOAID(oaid);
    console.log('[DeviceTrack] initOAID: OAID set successfully');
  } catch (error) {
    console.warn('[DeviceTrack] Failed to init OAID:', error);
  }
}

/** Empty where the device has none or doesn't tell. */
export async function getOAID(): Promise<string> {
  try {
    return (await findNativeModule<DeviceTrackModule>('DeviceTrack')?.getOAID()) ?? '';
  } catch {
    return '';
  }
}
