import * as Application from 'expo-application';
import Constants from 'expo-constants';
import * as Device from 'expo-device';
import { Platform } from 'react-native';

/** Fields are empty strings where the device doesn't report them. */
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

/** The version name, such as "1.0.0". */
export const appVersion: string =
  Application.nativeApplicationVersion ?? Constants.expoConfig?.version ?? '';

export async function getAndroidId(): Promise<string | null> {
  return Platform.OS === 'android' ? Application.getAndroidId() || null : null;
}
