import { ImpactFeedbackStyle, impactAsync, selectionAsync } from 'expo-haptics';

const STYLES = {
  light: ImpactFeedbackStyle.Light,
  medium: ImpactFeedbackStyle.Medium,
  heavy: ImpactFeedbackStyle.Heavy,
};

// Haptics are optional, so errors are ignored, for example on devices that can't vibrate.
const ignore = () => {};

export function impact(style: keyof typeof STYLES = 'light'): void {
  impactAsync(STYLES[style]).catch(ignore);
}

export function vibrateForSelection(): void {
  selectionAsync().catch(ignore);
}
