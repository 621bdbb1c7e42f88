import * as Application from 'expo-application';
import Constants from 'expo-constants';
import * as Device from 'expo-device';
import { Platform } from 'react-native';

/** Facts about the device; an empty text where it doesn't tell. */
export interface DeviceInfo {
  model: string;
  brand: string;
  manufacturer: string;
  osName: string;
  osVersion: string;
}

export const deviceInfo: DeviceInfo = {
  model: Device.modelName ?? '',
  brand: Device.brand ?? '',
  manufacturer: Device.manufacturer ?? '',
  osName: Device.osName ?? '',
  osVersion: Device.osVersion ?? '',
};

/** The installed version's name. */
export const appVersion: string =
  Application.nativeApplicationVersion ?? Constants.expoConfig?.version ?? '';

export async function getAndroidId(): Promise<string | null> {
  return Platform.OS === 'android' ? Application.getAndroidId() || null : null;
}
