import { ImpactFeedbackStyle, impactAsync, selectionAsync } from 'expo-haptics';

const STYLES = {
  light: ImpactFeedbackStyle.Light,
  medium: ImpactFeedbackStyle.Medium,
  heavy: ImpactFeedbackStyle.Heavy,
};

// A device that can't vibrate is no failure: nobody waits for these.
const ignore = () => {};

export function impact(style: keyof typeof STYLES = 'light'): void {
  impactAsync(STYLES[style]).catch(ignore);
}

export function selection(): void {
  selectionAsync().catch(ignore);
}
