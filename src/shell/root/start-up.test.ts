const mockSteps: unknown[] = [];
const mockOutcomes: Record<string, () => unknown> = {};

/** A startup step that records its call and then does what the test has set. */
function mockStep(name: string) {
  return async (...details: unknown[]) => {
    mockSteps.push(details.length > 0 ? [name, ...details] : name);
    return mockOutcomes[name]?.();
  };
}

jest.mock('@/services/http/token-store', () => ({
  initTokenCache: mockStep('tokens'),
  onTokensChange: () => {},
}));
jest.mock('@/services/http/device-id', () => ({ getDeviceId: async () => 'IMEI-1' }));
jest.mock('@/services/http/track-info', () => ({ getTrackInfoRaw: async () => '{}' }));
jest.mock('@/services/http/analytics-client', () => {
  const client = { register: mockStep('register'), capture: mockStep('capture') };
  return { getPostHogClient: () => client };
});
jest.mock('@/services/query/online-manager', () => ({ setupOnlineManager: mockStep('network') }));
jest.mock('@/shell/analytics/start-analytics', () => ({
  initAndIdentifyPostHogClient: mockStep('analytics'),
}));
jest.mock('@/shell/consent/agreement-storage', () => ({
  hasAgreedToTerms: mockStep('agreed?'),
  setAgreementAccepted: mockStep('accept'),
}));
jest.mock('@/shell/carrier-login/jiguang-auth', () => ({
  setJiguangAuthEnabled: mockStep('carrier login'),
}));
jest.mock('@/shell/device-track/device-track', () => ({ initDeviceTrack: mockStep('device') }));
jest.mock('@/shell/flags/feature-flags', () => ({
  hydrateFeatureFlags: mockStep('saved flags'),
  initFeatureFlags: mockStep('flags'),
}));
jest.mock('@/shell/onboarding/onboarding-status', () => ({
  hasCompletedOnboarding: mockStep('onboarding'),
}));

const SERVICES = [
  ['carrier login', true],
  'network',
  'device',
  'analytics',
  ['register', { imei: 'IMEI-1' }],
];
const FLAGS = ['saved flags', 'flags', 'onboarding'];

/** The module keeps its state for the whole run of the app, so each test loads it again. */
function startApp() {
  jest.resetModules();
  return import('./start-up');
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'warn').mockImplementation();
  mockSteps.length = 0;
  for (const name of Object.keys(mockOutcomes)) delete mockOutcomes[name];
});
afterEach(() => jest.useRealTimers());

test('before the agreements are accepted only the stored login and consent are read', async () => {
  const { startUp } = await startApp();
  expect(await startUp()).toBeFalsy();
  expect(mockSteps).toEqual(['tokens', 'agreed?']);
});

test('with consent the services start in their order', async () => {
  mockOutcomes['agreed?'] = () => true;
  const { startUp } = await startApp();
  expect(await startUp()).toBe(true);
  expect(mockSteps).toEqual(['tokens', 'agreed?', ...SERVICES, ...FLAGS]);
});

test('accepting stores the consent first and reports the installation once', async () => {
  const { acceptAgreements } = await startApp();
  await Promise.all([acceptAgreements(), acceptAgreements()]);
  const install = ['capture', 'app_install', { trackInfo: '{}' }];
  expect(mockSteps).toEqual(['accept', ...SERVICES, install, ...FLAGS]);
});

test.each([
  ['fails', () => Promise.reject(new Error('broken'))],
  ['never ends', () => new Promise(() => {})],
])('a step that %s does not block the startup', async (_, outcome) => {
  for (const name of ['tokens', 'accept', 'analytics', 'saved flags', 'onboarding']) {
    mockOutcomes[name] = outcome;
  }
  mockOutcomes['agreed?'] = () => true;
  const { startUp, acceptAgreements } = await startApp();
  const ends = Promise.all([startUp(), acceptAgreements()]);
  await jest.advanceTimersByTimeAsync(60_000);
  expect((await ends)[0]).toBe(true);
});
