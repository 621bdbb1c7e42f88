import { useRef, useState } from 'react';

import { ConfirmDialog, type ConfirmDialogTexts } from './ConfirmDialog';
import { useLayer } from './layers';

export type ConfirmOptions = ConfirmDialogTexts & {
  /** While it runs the dialog waits; a failure leaves the dialog open. */
  onConfirm?: () => unknown;
  onCancel?: () => void;
};

/** One opening of the dialog. What ends late acts only if its own opening is still the current one. */
type Opening = Pick<ConfirmOptions, 'onConfirm' | 'onCancel'> & { running?: boolean };

/** A screen's own dialog. The screen draws `ConfirmDialogHolder`, an element, once in its tree. */
export function useConfirmDialog() {
  const [texts, setTexts] = useState<ConfirmDialogTexts>({});
  const [visible, setVisible] = useState(false);
  const [loading, setLoading] = useState(false);
  const openingRef = useRef<Opening | null>(null);

  const confirm = ({ onConfirm, onCancel, ...newTexts }: ConfirmOptions) => {
    openingRef.current = { onConfirm, onCancel };
    setTexts(newTexts);
    setLoading(false);
    setVisible(true);
  };

  const alert = (title: string, message: string, confirmText?: string) =>
    confirm({ title, message, cancelText: null, confirmText: confirmText || '知道了' });

  const hide = () => {
    openingRef.current = null;
    setVisible(false);
  };
  // Before the window inside it, which would cancel: that is an answer, and may start something.
  useLayer(visible, hide);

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
      {...texts}
      visible={visible}
      loading={loading}
      onConfirm={pressConfirm}
      onCancel={pressCancel}
    />
  );

  return { confirm, alert, hide, ConfirmDialogHolder };
}
