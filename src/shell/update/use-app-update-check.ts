import Constants from 'expo-constants';
import { useEffect, useEffectEvent, useState } from 'react';
import { Linking } from 'react-native';

import { onReturnToForeground } from '@/platform/foreground';
import { asText, storedValue } from '@/platform/storage/stored-value';
import { type AppVersionInfo, UpdateType } from '@/services/api/types/version';
import { useLatestAppVersion } from '@/services/query/app-update';
import { useLatestRequest } from '@/ui/use-latest-request';

import { isDownloadUrl, shouldShowUpdate } from './update-rules';

const skippedVersion = storedValue('app_update_skipped_version', asText, null);
const INSTALLED_VERSION = Constants.expoConfig?.version ?? '1.0.0';

/** Checks for a newer version at startup and on each return to the foreground. */
export function useAppUpdateCheck() {
  const { refetch } = useLatestAppVersion();
  const [updateInfo, setUpdateInfo] = useState<AppVersionInfo | null>(null);
  const checks = useLatestRequest();

  const findUpdate = useEffectEvent(async (): Promise<AppVersionInfo | null> => {
    const latest = (await refetch()).data?.app_version;
    if (!latest) return null;
    const isDue = shouldShowUpdate(latest, await skippedVersion.get(), INSTALLED_VERSION);
    return isDue ? latest : null;
  });

  useEffect(() => {
    const check = () => {
      const isNewest = checks.begin();
      findUpdate().then(
        (update) => {
          if (update && isNewest()) setUpdateInfo(update);
        },
        // The next return to the foreground checks again.
        () => {},
      );
    };
    check();
    return onReturnToForeground(check);
  }, [checks]);

  const handleUpdate = () => {
    const url = updateInfo?.download_url ?? '';
    if (!isDownloadUrl(url)) return;
    Linking.openURL(url).catch((error) => {
      console.warn('[AppUpdate] the download page did not open:', error);
    });
  };

  const handleSkip = async () => {
    if (!updateInfo) return;
    await skippedVersion.set(updateInfo.version);
    // A check that is still running must not reopen the dialog that the user has just closed.
    checks.drop();
    setUpdateInfo(null);
  };

  return {
    updateInfo,
    visible: updateInfo !== null,
    isForceUpdate: updateInfo?.update_type === UpdateType.Force,
    handleUpdate,
    handleSkip,
  };
}
