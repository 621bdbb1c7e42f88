import { Linking } from 'react-native';

import { consumePendingURL } from './widget-bridge';

const MAX_TRIES = 7;
const TRY_INTERVAL = 80;

/**
 * Opens the link of a tapped widget. The widget may store its link only after the app has started,
 * so this function tries several times.
 */
export async function openPendingLink(): Promise<void> {
  for (let tries = 1; tries <= MAX_TRIES; tries += 1) {
    const link = await consumePendingURL();
    if (link) {
      await Linking.openURL(link).catch(() => {});
      return;
    }
    if (tries < MAX_TRIES) await new Promise((resolve) => setTimeout(resolve, TRY_INTERVAL));
  }
}
