// Fakes the native side of a phone. The JavaScript of the app and of most libraries is the real
// one.
import 'react-native-gesture-handler/jestSetup';

import { SCREEN } from './screen';

const LIBRARIES = 'react-native/Libraries';

/** Required on first use: it imports React Native, parts of which are mocked below. */
const loadViews = () => jest.requireActual<typeof import('./native-views')>('./native-views');
const view = (name: string) => loadViews().nativeView(name);
const granted = async () => ({ granted: true, status: 'granted' });

// React Native's Jest preset mocks these. The tests for phones use the real ones.
for (const name of [
  'AppState/AppState',
  'Components/ActivityIndicator/ActivityIndicator',
  'Components/RefreshControl/RefreshControl',
  'Components/ScrollView/ScrollView',
  'Components/TextInput/TextInput',
  'Components/View/View',
  'Components/View/ViewNativeComponent',
  'Image/Image',
  'Modal/Modal',
  'Text/Text',
  'Utilities/useColorScheme',
]) {
  jest.dontMock(`${LIBRARIES}/${name}`);
}
jest.dontMock('react-native-webview');

jest.doMock(`${LIBRARIES}/NativeComponent/NativeComponentRegistry`, () => ({
  get: view,
  getWithFallback_DEPRECATED: view,
}));
for (const name of [
  'Renderer/shims/createReactNativeComponentClass',
  'ReactNative/requireNativeComponent',
]) {
  jest.doMock(`${LIBRARIES}/${name}`, () => ({ __esModule: true, default: view }));
}
jest.doMock(`${LIBRARIES}/ReactNative/RendererProxy`, () => ({
  findNodeHandle: (handle: number | object | null) =>
    typeof handle === 'number' ? handle : (loadViews().findNativeView(handle)?._nativeTag ?? null),
  findHostInstance_DEPRECATED: (handle: object) => loadViews().findNativeView(handle),
  dispatchCommand() {},
  sendAccessibilityEvent() {},
}));

jest.doMock('react-native-reanimated', () =>
  jest.requireActual<typeof import('./ui-thread')>('./ui-thread').animationLibrary(),
);
// Uses the package's source, as Metro does.
jest.doMock('@gorhom/bottom-sheet', () => jest.requireActual('@gorhom/bottom-sheet/src'));

const display = { ...SCREEN, scale: 2.75, fontScale: 1 };
const emptyEmitter = { addListener() {}, removeListeners() {} };
const MODULES = {
  DeviceInfo: { getConstants: () => ({ Dimensions: { window: display, screen: display } }) },
  PlatformConstants: {
    getConstants: () => ({ Version: 35, reactNativeVersion: { major: 0, minor: 86, patch: 3 } }),
  },
  AppState: {
    ...emptyEmitter,
    getConstants: () => ({ initialAppState: 'active' }),
    getCurrentAppState() {},
  },
  Appearance: { ...emptyEmitter, getColorScheme: () => 'light', setColorScheme() {} },
  DeviceEventManager: { invokeDefaultBackPressHandler() {} },
  SoundManager: { playTouchSound() {} },
  RNCWebViewModule: {},
  RNViewShot: {},
};
const { NativeModules, Linking } =
  jest.requireActual<typeof import('react-native')>('react-native');
for (const [name, value] of Object.entries(MODULES)) {
  Object.defineProperty(NativeModules, name, { value, configurable: true, enumerable: true });
}
jest.mocked(Linking.getInitialURL).mockResolvedValue(null);
jest.mocked(Linking.addEventListener).mockReturnValue({ remove() {} } as never);

jest.doMock('react-native-audio-api', () =>
  jest.requireActual('@/platform/audio/test-audio-library'),
);
jest.doMock('expo-video', () => {
  const player = { currentTime: 0, play() {}, addListener: () => ({ remove() {} }) };
  return { useVideoPlayer: () => player, VideoView: view('VideoView') };
});
jest.doMock('expo-application', () => ({
  nativeApplicationVersion: '1.0.0',
  getAndroidId: () => 'a1b2c3d4e5f60718',
}));
jest.doMock('expo-notifications', () => ({ requestPermissionsAsync: granted }));
jest.doMock('expo-media-library', () => ({ getPermissionsAsync: granted }));
