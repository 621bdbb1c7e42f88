import { useRef, useState } from 'react';

import { hasPhotoPermission } from '@/platform/files/photo-library';

/**
 * Saves an image to the phone's album. Further calls of `start` are ignored until that is done.
 * Without permission it first asks for the user's consent: show a `PermissionDialog` while
 * `asking`. `save` must handle its own errors and not reject.
 */
export function useAlbumSave(
  save: (url: string) => Promise<void>,
  hasPermission = hasPhotoPermission,
) {
  const [saving, setSaving] = useState(false);
  const [asking, setAsking] = useState(false);
  // Set synchronously on the tap, so that a double tap starts one save.
  const busy = useRef(false);
  /** URL of the image that waits for the user's consent. */
  const pendingUrl = useRef<string | null>(null);

  const run = async (url: string) => {
    setSaving(true);
    await save(url);
    setSaving(false);
    busy.current = false;
  };

  const start = async (url: string) => {
    if (busy.current) return;
    busy.current = true;
    if (await hasPermission().catch(() => false)) return run(url);
    pendingUrl.current = url;
    setAsking(true);
  };

  const handleConsent = (isAllowed: boolean) => {
    const url = pendingUrl.current;
    // The second tap of a double tap can arrive before the dialog has closed.
    if (url === null) return;
    pendingUrl.current = null;
    setAsking(false);
    if (isAllowed) return run(url);
    busy.current = false;
  };

  return {
    saving,
    asking,
    start,
    consent: async () => handleConsent(true),
    refuse: () => void handleConsent(false),
  };
}
