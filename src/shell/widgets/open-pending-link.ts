import { Linking } from 'react-native';

import { consumePendingURL } from './widget-bridge';

const TRIES = 7;
const TRY_INTERVAL = 80;

/** Opens what a tap on a widget asked for. The widget may leave its link a moment after the app is up. */
export async function openPendingLink(): Promise<void> {
  for (let tries = 1; tries <= TRIES; tries += 1) {
    const link = await consumePendingURL();
    if (link) {
      await Linking.openURL(link).catch(() => {});
      return;
    }
    if (tries < TRIES) await new Promise((resolve) => setTimeout(resolve, TRY_INTERVAL));
  }
}
