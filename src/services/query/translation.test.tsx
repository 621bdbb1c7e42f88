import { act, waitFor } from '@testing-library/react-native';

import { AccountChangedError } from '@/services/http/errors';

import { mockResponse, renderWithCache, resetTransport } from './test-transport';
import {
  useClearTranslationSettings,
  useRestoreTranslationSettings,
  useTranslateTypeSwitch,
  useTranslationInfo,
} from './translation';
import { translationStorage, useTranslationStore } from './translation-settings';

jest.mock('@/services/http/clients', () => jest.requireActual('./test-transport'));
beforeEach(() => {
  jest.spyOn(console, 'log').mockImplementation(() => {});
  jest.spyOn(console, 'error').mockImplementation(() => {});
});
afterEach(resetTransport);

test('the translation settings of the last article are stored, restored after a restart and can be cleared', async () => {
  mockResponse('/novel_form/get', ({ entry_id }) => {
    if (entry_id === 'lost') throw new Error('offline');
    return entry_id === 'a'
      ? { translatable: true, translate_type: 2, source_language: 'en', target_language: 'zh' }
      : { translatable: true, target_language: 'ja' };
  });
  const { result } = renderWithCache(() => ({
    first: useTranslationInfo('a', 7),
    failed: useTranslationInfo('lost', 7),
    restore: useRestoreTranslationSettings(),
    clear: useClearTranslationSettings(),
    type: useTranslateTypeSwitch(),
  }));
  await waitFor(() => expect(result.current.first.data?.sourceLanguage).toBe('en'));
  await waitFor(() => expect(result.current.failed.data?.translatable).toBe(false));

  const { result: next } = renderWithCache(() => useTranslationInfo('b', 7));
  await waitFor(() => expect(next.current.isSuccess).toBe(true));
  expect(useTranslationStore.getState().sourceLanguage).toBeUndefined();
  // Article b has no source language, so the stored one of article a remains.
  expect(await translationStorage.getLanguages()).toEqual({ source: 'en', target: 'ja' });

  await act(result.current.restore);
  expect(useTranslationStore.getState()).toMatchObject({
    translatable: true,
    sourceLanguage: 'en',
  });
  act(() => result.current.type.switchTranslateType(2));
  act(() => result.current.type.nextTranslateType());
  expect(result.current.type.translateType).toBe(0);

  await act(result.current.clear);
  await act(result.current.restore);
  expect(useTranslationStore.getState()).toMatchObject({ translatable: false, translateType: 0 });
  expect(await translationStorage.getLanguages()).toEqual({});
});

test('a logout during the request changes no settings, and is no error', async () => {
  mockResponse('/novel_form/get', () => Promise.reject(new AccountChangedError()));
  useTranslationStore.setState({ translatable: true });
  const { result } = renderWithCache(() => useTranslationInfo('a', 7));
  await waitFor(() => expect(result.current.isError).toBe(true));
  expect(useTranslationStore.getState().translatable).toBe(true);
  expect(console.error).not.toHaveBeenCalled();
});

test('requests nothing without an article id', () => {
  const { result } = renderWithCache(() => useTranslationInfo('', 7));
  expect(result.current.fetchStatus).toBe('idle');
});

test('uses a loaded translation even if it cannot be stored', async () => {
  jest.spyOn(translationStorage, 'saveTranslatable').mockRejectedValueOnce(new Error('full'));
  mockResponse('/novel_form/get', () => ({ translatable: true, translated_title: '潮汐' }));
  const { result } = renderWithCache(() => useTranslationInfo('c', 7));
  await waitFor(() => expect(result.current.data?.translatedTitle).toBe('潮汐'));
  expect(useTranslationStore.getState().translatable).toBe(true);
});
