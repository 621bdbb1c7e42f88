import { getCustomTabsSupportingBrowsersAsync, openBrowserAsync } from 'expo-web-browser';
import { Linking } from 'react-native';

/**
 * Opens a page in a Custom Tab on top of the app, or in a separate browser app if no browser
 * supports Custom Tabs.
 */
export async function openInBrowser(url: string | Promise<string>): Promise<void> {
  const address = await url;
  const browsers = await getCustomTabsSupportingBrowsersAsync();
  const browserPackage = browsers.preferredBrowserPackage || browsers.servicePackages[0];
  if (browserPackage) {
    // Stay in the app's task, so that Back returns from the page to the app.
    await openBrowserAsync(address, { createTask: false, browserPackage });
    return;
  }
  console.warn(
    '[original-link] 设备无实现 CustomTabsService 的浏览器，将退化为跳出 app',
    JSON.stringify(browsers),
  );
  // Android hides browsers without Custom Tabs from the app, but can still open URLs in them.
  await openBrowserAsync(address, { createTask: false }).catch(() => Linking.openURL(address));
}
