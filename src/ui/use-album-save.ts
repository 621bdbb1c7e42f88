import { useRef, useState } from 'react';

import { hasPhotoPermission } from '@/platform/files/photo-library';

/**
 * Saves images to the phone's album, one at a time. Without permission it first asks for the user's
 * consent: show a `PermissionDialog` while `asking`. `save` must report its own errors.
 */
export function useAlbumSave(
  save: (address: string) => Promise<void>,
  hasPermission = hasPhotoPermission,
) {
  const [saving, setSaving] = useState(false);
  const [asking, setAsking] = useState(false);
  // Set synchronously on the tap, so that a double tap starts one save.
  const busy = useRef(false);
  /** URL of the image that waits for the user's consent. */
  const waiting = useRef<string | null>(null);

  const run = async (address: string) => {
    setSaving(true);
    await save(address);
    setSaving(false);
    busy.current = false;
  };

  const start = async (address: string) => {
    if (busy.current) return;
    busy.current = true;
    if (await hasPermission().catch(() => false)) return run(address);
    waiting.current = address;
    setAsking(true);
  };

  const answer = (isAllowed: boolean) => {
    const address = waiting.current;
    // The dialog can still be tapped while it fades out.
    if (address === null) return;
    waiting.current = null;
    setAsking(false);
    if (isAllowed) return run(address);
    busy.current = false;
  };

  return {
    saving,
    asking,
    start,
    consent: async () => answer(true),
    refuse: () => void answer(false),
  };
}
