import { findNativeModule } from '@/platform/native-module';
import { setOAID } from '@/services/http/track-info';

interface DeviceTrackModule {
  getOAID(): Promise<string>;
}

let started = false;

/** Adds the advertising id (OAID) to the tracking info, once per process. Never rejects. */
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

/** Empty if the device has no OAID or refuses to share it. */
export async function getOAID(): Promise<string> {
  try {
    return (await findNativeModule<DeviceTrackModule>('DeviceTrack')?.getOAID()) ?? '';
  } catch {
    return '';
  }
}
