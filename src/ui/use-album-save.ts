import { useRef, useState } from 'react';

import { hasPhotoPermission } from '@/platform/files/photo-library';

/**
 * Runs saves to the album, one at a time, each after the reader knows what the permission is for.
 * `save` tells its own failures.
 */
export function useAlbumSave(
  save: (address: string) => Promise<void>,
  hasPermission = hasPhotoPermission,
) {
  const [saving, setSaving] = useState(false);
  const [asking, setAsking] = useState(false);
  // Closed at the tap, before anybody is asked for anything.
  const busy = useRef(false);
  /** The picture that waits for the reader's consent. */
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
    // The dialog can be tapped again until it has gone.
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
