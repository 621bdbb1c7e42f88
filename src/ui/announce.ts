import { AccessibilityInfo } from 'react-native';

/**
 * Makes the phone's screen reader read a text that has just appeared, such as a toast. In browsers
 * this does nothing, so show the text in an element with `role="status"` as well.
 */
export function announce(text: string): void {
  if (text) AccessibilityInfo.announceForAccessibility(text);
}
