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
  /** The picture that waits for the reader's consent. */
  const [askingFor, setAskingFor] = useState<string | null>(null);
  // Closed at the tap, before anybody is asked for anything.
  const busyRef = useRef(false);

  const run = async (address: string) => {
    setAskingFor(null);
    setSaving(true);
    await save(address);
    setSaving(false);
    busyRef.current = false;
  };

  const start = async (address: string) => {
    if (busyRef.current) return;
    busyRef.current = true;
    if (await hasPermission().catch(() => false)) await run(address);
    else setAskingFor(address);
  };

  const refuse = () => {
    setAskingFor(null);
    busyRef.current = false;
  };

  return {
    saving,
    asking: askingFor !== null,
    start,
    consent: () => (askingFor ? run(askingFor) : undefined),
    refuse,
  };
}
