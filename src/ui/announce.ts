import { AccessibilityInfo } from 'react-native';

/**
 * Has a phone's screen reader say what appears without the reader's doing. A browser has no such
 * call: there the text also stands in an element with the role "status".
 */
export function announce(text: string): void {
  if (text) AccessibilityInfo.announceForAccessibility(text);
}
