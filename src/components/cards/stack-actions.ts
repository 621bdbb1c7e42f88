import { createContext, use } from 'react';
import type { AccessibilityProps } from 'react-native';

type StackActions = Pick<AccessibilityProps, 'accessibilityActions' | 'onAccessibilityAction'>;

/** The accessibility actions of the surrounding card stack. */
export const StackActionsContext = createContext<StackActions>({});

/**
 * Props for the part of a card that gets screen reader focus. Screen readers use swipes themselves,
 * so these actions move through the stack instead.
 */
export const useStackActions = () => use(StackActionsContext);

const ACTIONS = [
  { name: 'next', label: '下一张' },
  { name: 'previous', label: '上一张' },
];

export const createStackActions = (moveBy: (by: 1 | -1) => void): StackActions => ({
  accessibilityActions: ACTIONS,
  onAccessibilityAction: ({ nativeEvent }) => moveBy(nativeEvent.actionName === 'next' ? 1 : -1),
});
