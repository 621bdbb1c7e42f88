import { createContext, use } from 'react';
import type { AccessibilityProps } from 'react-native';

type Turns = Pick<AccessibilityProps, 'accessibilityActions' | 'onAccessibilityAction'>;

/** Of the stack that a card lies in. */
export const CardTurnsContext = createContext<Turns>({});

/** For what a screen reader focuses on a card: it takes swipes for itself, so these turn the stack. */
export const useCardTurns = () => use(CardTurnsContext);

const ACTIONS = [
  { name: 'next', label: '下一张' },
  { name: 'previous', label: '上一张' },
];

export const turnedByActions = (turn: (by: 1 | -1) => void): Turns => ({
  accessibilityActions: ACTIONS,
  onAccessibilityAction: ({ nativeEvent }) => turn(nativeEvent.actionName === 'next' ? 1 : -1),
});
