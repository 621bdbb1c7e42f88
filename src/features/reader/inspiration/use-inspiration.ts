import { useEffect, useRef, useState } from 'react';

import { type StopStream, streamInspiration } from '@/services/api/ai-streams';
import type { InspirationContent } from '@/services/api/types/articles';
import type { EntryType } from '@/services/api/types/enums';
import { toastFailure } from '@/shell/toast-failure';

import { createTextDecoder, decodeText } from './inspiration-text';
import { createTypewriter, type Typed } from './typewriter';

interface InspirationSource {
  entryId: string;
  entryType: EntryType;
  /** The inspiration that the article's response already contains. */
  stored?: InspirationContent;
}

/**
 * `typed` is the part of the inspiration that the typewriter animation has revealed. `generate`
 * requests a new inspiration from the server.
 */
export function useInspiration({ entryId, entryType, stored }: InspirationSource) {
  const [typed, setTyped] = useState<Typed>({ main: '', second: '' });
  const [typewriter] = useState(() => createTypewriter(setTyped));
  const [state, setState] = useState<'idle' | 'waiting' | 'generated'>('idle');
  const stopRef = useRef<StopStream>(null);

  const storedMain = stored?.enlightenment;
  const storedSecond = stored?.connection_point;
  useEffect(() => {
    typewriter.restart(decodeText(storedMain), decodeText(storedSecond));
    return () => {
      typewriter.stop();
      stopRef.current?.();
      stopRef.current = null;
      setState('idle');
    };
  }, [typewriter, storedMain, storedSecond]);

  function generate() {
    if (stopRef.current) return;
    setState('waiting');
    const decodeMain = createTextDecoder();
    const decodeSecond = createTextDecoder();
    let failure: Error | undefined;
    const request = { entry_id: entryId, entry_type: entryType, media_type: 0 } as const;
    stopRef.current = streamInspiration(request, {
      onError(error) {
        failure = error;
      },
      onChunk(main, second, done) {
        typewriter.append(decodeMain(main, done), decodeSecond(second, done));
        if (!done) return;
        stopRef.current = null;
        if (!failure && !typewriter.isEmpty()) return setState('generated');
        // Discards an incomplete text, so that the user can generate it again.
        typewriter.restart('', '');
        toastFailure(failure, '灵感生成失败，请稍后重试');
        setState('idle');
      },
    });
  }

  return {
    typed,
    isOpen: Boolean(storedMain) || state !== 'idle',
    isWaiting: state === 'waiting',
    generate,
  };
}
