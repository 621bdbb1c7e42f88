import { getCustomTabsSupportingBrowsersAsync, openBrowserAsync } from 'expo-web-browser';
import { Linking } from 'react-native';

/** Opens a page in a tab of the system's browser that lies over the app. */
export async function openInBrowser(url: string | Promise<string>): Promise<void> {
  const address = await url;
  const browsers = await getCustomTabsSupportingBrowsersAsync();
  const browserPackage = browsers.preferredBrowserPackage || browsers.servicePackages[0];
  // In the app's own task, so that Back leads from the page to the app.
  if (browserPackage) {
    await openBrowserAsync(address, { createTask: false, browserPackage });
    return;
  }
  console.warn(
    '[original-link] 设备无实现 CustomTabsService 的浏览器，将退化为跳出 app',
    JSON.stringify(browsers),
  );
  // The system hides browsers without such tabs from the app, but still opens them.
  await openBrowserAsync(address, { createTask: false }).catch(() => Linking.openURL(address));
}
