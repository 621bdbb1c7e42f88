/*
 * After each state change, an effect asks `nextTypingState` for the following state and applies it
 * once the delay has passed, which runs the effect again, so the animation loops until unmount.
 */
import { useEffect, useState } from 'react';

import { ThemedText } from '@/ui/ThemedText';

import { nextTypingState, TYPEWRITER_SAMPLE } from './introduction';

/** Sample text that types and erases itself in a loop. */
export function SampleIntroduction() {
  const [{ length, isErasing }, setState] = useState({ length: 0, isErasing: false });

  useEffect(() => {
    const { delay, ...next } = nextTypingState(length, isErasing);
    const timer = setTimeout(() => setState(next), delay);
    return () => clearTimeout(timer);
  }, [length, isErasing]);

  return <ThemedText tone="text_third">{TYPEWRITER_SAMPLE.slice(0, length)}</ThemedText>;
}
