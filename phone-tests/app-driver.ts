// Starts the app as on a phone, and simulates a user who reads the screen and taps.

import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, render, screen } from '@testing-library/react-native/pure';
import { ExpoRoot, type Href, router } from 'expo-router';
import { store } from 'expo-router/build/global-state/router-store';
import { getMockContext } from 'expo-router/build/testing-library/mock-config';
import * as SecureStore from 'expo-secure-store';
import { setImmediate as realTick } from 'node:timers/promises';
import { format } from 'node:util';
import { createElement } from 'react';
import { DeviceEventEmitter, StyleSheet } from 'react-native';
import type { ReactTestRendererJSON as View } from 'react-test-renderer';

import { SECURE_PREFIX } from '@/platform/storage/browser-storage';

import { recordFault } from './faults';
import { waitForServer, connectNetwork, hasOpenRequests, server } from './network';

/** In milliseconds of the fake clock. */
const FRAME = 50;
const IDLE_TIME = 1000;
const TIMEOUT = 30_000;

const TEXT_VIEWS = /^(RCT(Virtual|Selectable)?Text|AndroidTextInput)$/;
const BROKEN_SCREEN = '小芯加载页面失败';

/** Starts the app with these stored values. The keys are the same as in a browser's storage. */
export async function start(stored: Record<string, string> = {}) {
  connectNetwork();
  server.control.setModelPace(0);
  for (const [key, value] of Object.entries(stored)) {
    if (!key.startsWith(SECURE_PREFIX)) await AsyncStorage.setItem(key, value);
    else await SecureStore.setItemAsync(key.slice(SECURE_PREFIX.length), value);
  }
  // React captures a stack trace for each element that it creates. Short ones are faster.
  Error.stackTraceLimit = 8;
  console.log = () => {};
  console.warn = console.error = (...parts) => recordFault(`On the console: ${format(...parts)}`);
  // In Jest, react-native-worklets runs animation frames without any delay between them.
  globalThis.requestAnimationFrame = (callback) =>
    Number(setTimeout(() => callback(performance.now()), FRAME));
  globalThis.cancelAnimationFrame = (frame) => clearTimeout(frame ?? undefined);

  render(createElement(ExpoRoot, { context: getMockContext('src/app'), location: '/' }));
  await waitForIdle();
}

/** Runs `event`, waits for the server's responses, and checks the rendered views. */
async function actAndInspect(event: () => void) {
  try {
    await act(async () => {
      event();
      await realTick();
      await waitForServer();
      await realTick();
    });
  } catch (error) {
    recordFault(`Thrown: ${format(error)}`);
  }
  rootViews().forEach(inspect);
}

/** Advances the fake clock until no request has been running for a while. */
async function waitForIdle() {
  for (let time = 0, idleTime = 0; idleTime < IDLE_TIME; time += FRAME) {
    if (time > TIMEOUT) throw new Error(`The app keeps sending requests. It shows: ${shownText()}`);
    await actAndInspect(() => jest.advanceTimersByTime(FRAME));
    idleTime = hasOpenRequests() ? 0 : idleTime + FRAME;
  }
}

const rootViews = (): View[] => [screen.toJSON() ?? []].flat();

const textOf = (view: View | string): string =>
  typeof view === 'string' ? view : (view.children ?? []).map(textOf).join('');

function inspect(view: View) {
  for (const child of view.children ?? []) {
    if (typeof child !== 'string') inspect(child);
    else if (child === BROKEN_SCREEN) recordFault('The page of a broken screen shows');
    else if (!TEXT_VIEWS.test(view.type)) {
      recordFault(`"${child}" stands outside Text, in "${textOf(view).slice(0, 60)}"`);
    }
  }
}

function isHidden({ props }: View): boolean {
  return (
    props.importantForAccessibility === 'no-hide-descendants' ||
    props.activityState === 0 ||
    StyleSheet.flatten(props.style)?.display === 'none'
  );
}

/** The visible views: only the top screen of a stack, and only the selected tab. */
function shownViews(views: (View | string)[] = rootViews()): View[] {
  return views.flatMap((view) => {
    if (typeof view === 'string' || isHidden(view)) return [];
    const children = view.children ?? [];
    return [view, ...shownViews(view.type === 'RNSScreenStack' ? children.slice(-1) : children)];
  });
}

export const shownText = () =>
  shownViews()
    .flatMap(({ children }) => children?.filter((child) => typeof child === 'string') ?? [])
    .join(' ');

/** Whether a skeleton or a spinner is visible. */
export const isLoading = () =>
  shownViews().some(
    ({ type, props }) => type === 'AndroidProgressBar' || props.accessibilityLabel === '加载中',
  );

/** The path of the visible route's file in `src/app`, without `/index` and the extension. */
export const shownRoute = () => store.getRouteInfo().segments.join('/');

async function sendEvent(label: string, listener: string, nativeEvent: object = {}) {
  const view = shownViews().findLast(
    (view) =>
      view.props[listener] && (view.props.accessibilityLabel ?? textOf(view)).includes(label),
  );
  if (!view) throw new Error(`There is no "${label}". The app shows: ${shownText()}`);
  await actAndInspect(() =>
    view.props[listener]({ nativeEvent, persist() {}, stopPropagation() {} }),
  );
  await waitForIdle();
}

export const press = (label: string) => sendEvent(label, 'onClick');

export const fill = (label: string, text: string) =>
  sendEvent(label, 'onChange', { text, eventCount: 1 });

export async function open(address: string) {
  await actAndInspect(() => router.navigate(address as Href));
  await waitForIdle();
}

/** Presses the phone's back button until the tabs are visible. */
export async function backToTabs() {
  for (let step = 0; step < 5 && router.canDismiss(); step++) {
    await actAndInspect(() => DeviceEventEmitter.emit('hardwareBackPress'));
    await waitForIdle();
  }
}
