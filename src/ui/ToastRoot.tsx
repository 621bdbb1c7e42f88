import { useEffect, useState } from 'react';
import { create } from 'zustand';

import { LoadingHud } from './LoadingHud';
import { useToastStore } from './toast';

/**
 * Ids of the mounted `ToastRoot`s, the topmost last. A `Modal` covers the one at the app's root, so
 * a `Modal` in which toasts can appear renders its own.
 */
const useMountedRoots = create<{ ids: readonly symbol[] }>(() => ({ ids: [] }));

/** Shows the app's toasts. If several are mounted, only the topmost one shows them. */
export function ToastRoot() {
  const [id] = useState(() => Symbol());
  useEffect(() => {
    useMountedRoots.setState(({ ids }) => ({ ids: [...ids, id] }));
    return () =>
      useMountedRoots.setState(({ ids }) => ({ ids: ids.filter((other) => other !== id) }));
  }, [id]);
  const isTopmost = useMountedRoots(({ ids }) => ids.at(-1) === id);
  const { visible, type, text, autoHideDelay, messageId } = useToastStore();

  const hideThisMessage = () => {
    const current = useToastStore.getState();
    if (current.messageId === messageId) current.hide();
  };

  return (
    <LoadingHud
      messageId={messageId}
      visible={visible && isTopmost}
      type={type}
      text={text}
      autoHideDelay={autoHideDelay}
      onAutoHide={hideThisMessage}
    />
  );
}
