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

type KnownPreferences = Partial<ReadingPreferences>;

const stored = storedValue<KnownPreferences>(
  'reading_preferences',
  asJson((value) => (typeof value === 'object' && value ? value : undefined)),
  {},
);

/** Stores the preferences on the device, and syncs two of them with the account. */
export function ReadingPreferencesProvider({ children }: { children: ReactNode }) {
  const { isLoggedIn, isLoading } = useAuth();
  const [known, setKnown] = useState<KnownPreferences>({});
  const [loaded, setLoaded] = useState(false);

  useEffect(() => {
    void stored.get().then((found) => {
      // Changes made while the storage was being read are newer.
      setKnown((changed) => ({ ...found, ...changed }));
      setLoaded(true);
    });
  }, []);

  useEffect(() => {
    if (loaded) void stored.set({ ...DEFAULT_READING_PREFERENCES, ...known });
  }, [loaded, known]);

  const [account] = useState(() => new AccountSettings());
  useEffect(() => onAccountLeft(account.discard), [account]);
  const shouldFetchSettings = loaded && isLoggedIn && !isLoading;
  useEffect(() => {
    if (!shouldFetchSettings) return;
    let current = true;
    account.read().then(
      (settings) => {
        if (current) setKnown((before) => ({ ...before, ...fromAccount(settings) }));
      },
      () => {},
    );
    return () => {
      current = false;
    };
  }, [shouldFetchSettings, account]);

  const updatePreferences = (changes: KnownPreferences) => {
    setKnown((before) => ({ ...before, ...changes }));
    account.change(toAccount(changes));
  };

  const value = {
    preferences: { ...DEFAULT_READING_PREFERENCES, ...known },
    updatePreferences,
    resetPreferences: () => setKnown(DEFAULT_READING_PREFERENCES),
  };
  return <ReadingPreferencesContext value={value}>{children}</ReadingPreferencesContext>;
}

function fromAccount({ is_slide_reader, is_translated }: UserSettings): KnownPreferences {
  return {
    ...(is_slide_reader !== undefined && { autoMarkReadOnScroll: is_slide_reader }),
    ...(is_translated !== undefined && { preferTranslatedTitle: is_translated }),
  };
}

function toAccount({
  autoMarkReadOnScroll,
  preferTranslatedTitle,
}: KnownPreferences): UserSettings {
  return {
    ...(autoMarkReadOnScroll !== undefined && { is_slide_reader: autoMarkReadOnScroll }),
    ...(preferTranslatedTitle !== undefined && { is_translated: preferTranslatedTitle }),
  };
}
