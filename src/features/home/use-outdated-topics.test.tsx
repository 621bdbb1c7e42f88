import { act } from '@testing-library/react-native';

import {
  mockResponse,
  pending,
  renderWithCache,
  requestsTo,
  resetTransport,
  settle,
} from '@/services/query/test-transport';
import { markTodayTopicsOutdated, useTodayTopicsInfinite } from '@/services/query/topics';

import { useOutdatedTopics } from './use-outdated-topics';

const mockListeners = new Set<() => void>();
let mockIsFocused = true;
const mockNavigation = {
  isFocused: () => mockIsFocused,
  addListener: (_name: string, listener: () => void) => {
    mockListeners.add(listener);
    return () => mockListeners.delete(listener);
  },
};
jest.mock('expo-router', () => ({ useNavigation: () => mockNavigation }));
jest.mock('@/services/http/clients', () => jest.requireActual('@/services/query/test-transport'));
afterEach(resetTransport);

const PATH = '/topic/list';

test('several changes cause one request, once the home tab is visible', async () => {
  const { cache } = renderWithCache(() => {
    useTodayTopicsInfinite();
    useOutdatedTopics(true);
  });
  const setFocused = (isFocused: boolean) => {
    mockIsFocused = isFocused;
    mockListeners.forEach((listener) => listener());
  };
  const countAfter = async (change: () => void) => {
    act(change);
    await settle();
    return requestsTo(PATH).length;
  };
  const mark = () => markTodayTopicsOutdated(cache);
  expect(await countAfter(() => {})).toBe(1);
  setFocused(false);
  expect(await countAfter(mark)).toBe(1);
  expect(await countAfter(mark)).toBe(1);
  expect(await countAfter(() => setFocused(true))).toBe(2);
  expect(await countAfter(mark)).toBe(3);

  // The response to a running request may lack the change.
  const response = pending();
  mockResponse(PATH, () => response.promise);
  expect(await countAfter(mark)).toBe(4);
  expect(await countAfter(mark)).toBe(4);
  mockResponse(PATH, () => Promise.reject(new Error()));
  // A failed request isn't repeated.
  expect(await countAfter(() => response.resolve({}))).toBe(5);
  await settle();
  expect(requestsTo(PATH)).toHaveLength(5);
  expect(await countAfter(mark)).toBe(6);
});
