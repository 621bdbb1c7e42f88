import { useNavigation } from 'expo-router';
import { useEffect, useState } from 'react';

import { useIsMounted } from '@/platform/use-is-mounted';

import { Banner } from './Banner';
import { toast } from './toast';

const VISIBLE_MS = 3000;

interface SuccessBannerOptions {
  /**
   * Restarts the banner's animation and timer if its text is shown again while it is still visible.
   * By default that changes nothing.
   */
  restartsForSameText?: boolean;
}

/**
 * Shows a screen's success messages in a banner that hides by itself. If the user has left the
 * screen or this part of it, or opened another screen on top, a toast is shown instead.
 */
export function useSuccessBanner({ restartsForSameText = false }: SuccessBannerOptions = {}) {
  const navigation = useNavigation();
  const isMounted = useIsMounted();
  const [shown, setShown] = useState({ text: '', messageId: 0 });
  return {
    showBanner: (text: string) => {
      if (!isMounted() || !navigation.isFocused()) return toast.text(text);
      setShown((before) =>
        before.text === text && !restartsForSameText
          ? before
          : { text, messageId: before.messageId + 1 },
      );
    },
    BannerHolder: shown.text !== '' && (
      <TemporaryBanner
        key={shown.messageId}
        text={shown.text}
        onHidden={() => setShown({ ...shown, text: '' })}
      />
    ),
  };
}

function TemporaryBanner({ text, onHidden }: { text: string; onHidden: () => void }) {
  const [visible, setVisible] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setVisible(false), VISIBLE_MS);
    return () => clearTimeout(timer);
  }, []);
  return <Banner visible={visible} text={text} bottomOffset={20} onHidden={onHidden} />;
}
