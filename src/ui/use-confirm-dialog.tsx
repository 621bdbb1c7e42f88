import { useRef, useState } from 'react';

import { ConfirmDialog, type ConfirmDialogAppearance } from './ConfirmDialog';
import { useOverlay } from './overlays';

export type ConfirmOptions = ConfirmDialogAppearance & {
  /**
   * The dialog shows a spinner until the returned promise settles, and stays open if it rejects.
   */
  onConfirm?: () => unknown;
  onCancel?: () => void;
};

/**
 * One opening of the dialog. A promise that settles late affects the dialog only if its opening is
 * still the current one.
 */
type Opening = Pick<ConfirmOptions, 'onConfirm' | 'onCancel'> & { running?: boolean };

/** A screen's confirm dialog. Render the returned element `ConfirmDialogHolder` once. */
export function useConfirmDialog() {
  const [appearance, setAppearance] = useState<ConfirmDialogAppearance>({});
  const [visible, setVisible] = useState(false);
  const [loading, setLoading] = useState(false);
  const openingRef = useRef<Opening | null>(null);

  const confirm = ({ onConfirm, onCancel, ...newAppearance }: ConfirmOptions) => {
    openingRef.current = { onConfirm, onCancel };
    setAppearance(newAppearance);
    setLoading(false);
    setVisible(true);
  };

  const alert = (title: string, message: string, confirmText?: string) =>
    confirm({ title, message, cancelText: null, confirmText: confirmText || '知道了' });

  const hide = () => {
    openingRef.current = null;
    setVisible(false);
  };
  // Closes the dialog without `onCancel` when the app itself opens another page. `DialogWindow`
  // would call `onCancel`, but its handler runs later and then does nothing.
  useOverlay(visible, hide);

  const pressCancel = () => {
    const opening = openingRef.current;
    if (!opening) return;
    opening.onCancel?.();
    if (openingRef.current === opening) hide();
  };

  const pressConfirm = async () => {
    const opening = openingRef.current;
    if (!opening || opening.running) return;
    if (!opening.onConfirm) return hide();

    opening.running = true;
    setLoading(true);
    try {
      await opening.onConfirm();
      if (openingRef.current === opening) hide();
    } catch {
      if (openingRef.current !== opening) return;
      opening.running = false;
      setLoading(false);
    }
  };

  const ConfirmDialogHolder = (
    <ConfirmDialog
      {...appearance}
      visible={visible}
      loading={loading}
      onConfirm={pressConfirm}
      onCancel={pressCancel}
    />
  );

  return { confirm, alert, hide, ConfirmDialogHolder };
}
