import { findNativeModule } from '@/platform/native-module';

import type { WidgetPayloads } from './widget-payloads';

interface WidgetBridgeModule {
  syncWidgetData(kind: string, json: string): Promise<void>;
  reloadWidgets(): Promise<void>;
  consumePendingURL(): Promise<string | null>;
  getInstalledWidgetKinds(): Promise<string[] | null>;
  downloadImageForWidget(url: string, target: string): Promise<string | null>;
}

const bridge = findBridge();

function findBridge(): WidgetBridgeModule | null {
  try {
    const found = findNativeModule<WidgetBridgeModule>('WidgetBridge');
    console.log('[WidgetBridge] native module loaded:', found !== null);
    return found;
  } catch (error) {
    console.log('[WidgetBridge] native module load FAILED:', error);
    return null;
  }
}

/** Null if the native module is missing or fails. */
async function callBridge<T>(call: (module: WidgetBridgeModule) => Promise<T>): Promise<T | null> {
  try {
    return bridge && (await call(bridge));
  } catch {
    return null;
  }
}

/** False where the app has no home-screen widgets, as in a browser. */
export const hasWidgetBridge = bridge !== null;

/** Stores the data that the widgets of a kind show. */
export async function syncWidgetData(kind: keyof WidgetPayloads, json: string): Promise<void> {
  console.log(
    '[WidgetBridge] syncWidgetData called:',
    kind,
    `module=${hasWidgetBridge}`,
    `jsonLen=${json.length}`,
  );
  if (!bridge) return;
  try {
    await bridge.syncWidgetData(kind, json);
    console.log('[WidgetBridge] syncWidgetData SUCCESS:', kind);
  } catch (error) {
    console.warn('[WidgetBridge] syncWidgetData FAILED:', kind, error);
  }
}

/** Makes all widgets render again. */
export async function reloadWidgets(): Promise<void> {
  await callBridge((module) => module.reloadWidgets());
}

/** The link of the last tapped widget. Each link is returned only once. */
export function consumePendingURL(): Promise<string | null> {
  return callBridge((module) => module.consumePendingURL());
}

export function getInstalledWidgetKinds(): Promise<string[] | null> {
  return callBridge((module) => module.getInstalledWidgetKinds());
}

/** Null if the installed kinds aren't known. */
export async function isWidgetInstalled(kind: string): Promise<boolean | null> {
  return (await getInstalledWidgetKinds())?.includes(kind) ?? null;
}

export async function downloadImageForWidget(url: string, target: string): Promise<string | null> {
  return url ? callBridge((module) => module.downloadImageForWidget(url, target)) : null;
}
