import { AccessibilityInfo } from 'react-native';

/**
 * Makes the phone's screen reader announce text that appears without a user action. Browsers have
 * no such API, so show the text in an element with `role="status"` as well.
 */
export function announce(text: string): void {
  if (text) AccessibilityInfo.announceForAccessibility(text);
}
