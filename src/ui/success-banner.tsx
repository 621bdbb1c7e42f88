import { useNavigation } from 'expo-router';
import { useEffect, useState } from 'react';

import { Banner } from './Banner';
import { toast } from './toast';

const SHOWN_FOR = 3000;

interface SuccessBannerOptions {
  /** The same text again, while the banner shows it, starts its animation and time anew. */
  restartsForSameText?: boolean;
}

/**
 * Confirms the changes of one screen by a banner that leaves by itself. If the reader has left the
 * screen or opened another one on top, a toast says it instead.
 */
export function useSuccessBanner({ restartsForSameText = false }: SuccessBannerOptions = {}) {
  const navigation = useNavigation();
  const [shown, setShown] = useState({ text: '', call: 0 });
  return {
    showBanner: (text: string) => {
      if (!navigation.isFocused()) return toast.text(text);
      setShown((before) =>
        before.text === text && !restartsForSameText ? before : { text, call: before.call + 1 },
      );
    },
    BannerHolder: shown.text !== '' && (
      <PassingBanner
        key={shown.call}
        text={shown.text}
        onGone={() => setShown({ ...shown, text: '' })}
      />
    ),
  };
}

function PassingBanner({ text, onGone }: { text: string; onGone: () => void }) {
  const [visible, setVisible] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setVisible(false), SHOWN_FOR);
    return () => clearTimeout(timer);
  }, []);
  return <Banner visible={visible} text={text} bottomOffset={20} onGone={onGone} />;
}
