import { type ReactNode, useEffect, useState } from 'react';

import { asJson, storedValue } from '@/platform/storage/stored-value';
import type { UserSettings } from '@/services/api/types/user';
import { onAccountLeft } from '@/shell/auth/last-account';
import { useAuth } from '@/shell/auth/use-auth';

import { AccountSettings } from './account-settings';
import {
  DEFAULT_READING_PREFERENCES,
  type ReadingPreferences,
  ReadingPreferencesContext,
} from './use-reading-preferences';

type PartialPreferences = Partial<ReadingPreferences>;

const storedPreferences = storedValue<PartialPreferences>(
  'reading_preferences',
  asJson((value) => (typeof value === 'object' && value ? value : undefined)),
  {},
);

/** Stores the preferences on the device, and syncs two of them with the account. */
export function ReadingPreferencesProvider({ children }: { children: ReactNode }) {
  const { isLoggedIn, isLoading } = useAuth();
  const [overrides, setOverrides] = useState<PartialPreferences>({});
  const [loaded, setLoaded] = useState(false);

  useEffect(() => {
    void storedPreferences.get().then((found) => {
      // Changes made while the storage was being read are newer.
      setOverrides((changed) => ({ ...found, ...changed }));
      setLoaded(true);
    });
  }, []);

  useEffect(() => {
    if (loaded) void storedPreferences.set({ ...DEFAULT_READING_PREFERENCES, ...overrides });
  }, [loaded, overrides]);

  const [accountSettings] = useState(() => new AccountSettings());
  useEffect(() => onAccountLeft(accountSettings.discard), [accountSettings]);
  const shouldFetchSettings = loaded && isLoggedIn && !isLoading;
  useEffect(() => {
    if (!shouldFetchSettings) return;
    let isCurrent = true;
    accountSettings.read().then(
      (settings) => {
        if (isCurrent) setOverrides((before) => ({ ...before, ...fromAccount(settings) }));
      },
      () => {},
    );
    return () => {
      isCurrent = false;
    };
  }, [shouldFetchSettings, accountSettings]);

  const updatePreferences = (changes: PartialPreferences) => {
    setOverrides((before) => ({ ...before, ...changes }));
    accountSettings.change(toAccount(changes));
  };

  const value = {
    preferences: { ...DEFAULT_READING_PREFERENCES, ...overrides },
    updatePreferences,
    resetPreferences: () => setOverrides(DEFAULT_READING_PREFERENCES),
  };
  return <ReadingPreferencesContext value={value}>{children}</ReadingPreferencesContext>;
}

function fromAccount({ is_slide_reader, is_translated }: UserSettings): PartialPreferences {
  return {
    ...(is_slide_reader !== undefined && { autoMarkReadOnScroll: is_slide_reader }),
    ...(is_translated !== undefined && { preferTranslatedTitle: is_translated }),
  };
}

function toAccount({
  autoMarkReadOnScroll,
  preferTranslatedTitle,
}: PartialPreferences): UserSettings {
  return {
    ...(autoMarkReadOnScroll !== undefined && { is_slide_reader: autoMarkReadOnScroll }),
    ...(preferTranslatedTitle !== undefined && { is_translated: preferTranslatedTitle }),
  };
}
