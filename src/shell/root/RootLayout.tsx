// Imported for what they do when they load: the first one restores the stored article settings, the
// others handle the back button and the Enter key in browsers.
import '@/features/reader/article/article-summary-store';
import '@/platform/navigation/back-button';
import '@/platform/navigation/link-keys';

import { QueryClientProvider } from '@tanstack/react-query';
import * as SplashScreen from 'expo-splash-screen';
import { useEffect, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { useSystemColorScheme } from '@/platform/color-scheme';
import { useStableRootRoute } from '@/platform/navigation/stable-root-route';
import { EnvProvider } from '@/services/http/EnvProvider';
import { queryClient } from '@/services/query/query-client';
import { ErrorBoundary } from '@/shell/analytics/ErrorBoundary';
import { PostHogContextProvider } from '@/shell/analytics/PostHogContextProvider';
import { AuthProvider } from '@/shell/auth/AuthProvider';
import { AgreementModal } from '@/shell/consent/AgreementModal';
import { FeatureGuideProvider } from '@/shell/guides/FeatureGuideProvider';
import { PushProvider } from '@/shell/push/PushProvider';
import { ReadingPreferencesProvider } from '@/shell/reading-preferences/ReadingPreferencesProvider';
import { SCREEN_BACKGROUND } from '@/shell/screen-background';
import { SplashScreenView } from '@/shell/SplashScreenView';
import { ThemeContextProvider } from '@/ui/theme';

import { RootLayoutNav } from './RootLayoutNav';
import { acceptAgreements, startUp } from './start-up';

/** Puts the tabs below a screen that a link opens directly, so that Back leads to them. */
export const unstable_settings = { anchor: '(tabs)' };

void SplashScreen.preventAutoHideAsync();

type Stage = 'starting' | 'consent' | 'running';

/** The startup begins when this module loads, before the first render. */
let stageAfterStartUp = startUp().then((agreed): Stage => (agreed ? 'running' : 'consent'));

/** Android can remount the app without restarting its JS, and the user must not be asked again. */
async function agree() {
  await acceptAgreements();
  stageAfterStartUp = Promise.resolve('running');
}

export function RootLayout() {
  const [stage, setStage] = useState<Stage>('starting');
  useStableRootRoute();

  // The app must not mount in the first render, even if the startup has already finished. Browsers
  // time-slice that render, and the router creates its first history entry only after it. Back
  // navigation would then lead to a screen that doesn't exist.
  useLayoutEffect(() => {
    void stageAfterStartUp.then(setStage);
  }, []);

  useEffect(() => {
    if (stage === 'consent') void SplashScreen.hideAsync();
  }, [stage]);

  switch (stage) {
    case 'starting':
      return <SplashScreenView />;
    case 'consent':
      return <ConsentGate onAgreed={() => setStage('running')} />;
    case 'running':
      return <App />;
  }
}

function ConsentGate({ onAgreed }: { onAgreed: () => void }) {
  return (
    <ErrorBoundary>
      <SafeAreaProvider>
        <ThemeContextProvider>
          <SplashScreenView isRaised />
          <AgreementModal visible onAgree={() => agree().then(onAgreed)} onCancel={() => {}} />
        </ThemeContextProvider>
      </SafeAreaProvider>
    </ErrorBoundary>
  );
}

function App() {
  const systemScheme = useSystemColorScheme() ?? 'light';
  return (
    <QueryClientProvider client={queryClient}>
      <PostHogContextProvider>
        {/* Keep the native splash screen until something has rendered, even if that is an error
            page. */}
        <View style={styles.fill} onLayout={() => void SplashScreen.hideAsync()}>
          <ErrorBoundary>
            <GestureHandlerRootView
              style={[styles.fill, { backgroundColor: SCREEN_BACKGROUND[systemScheme] }]}
            >
              <EnvProvider>
                <AuthProvider>
                  <ThemeContextProvider>
                    <ReadingPreferencesProvider>
                      <FeatureGuideProvider>
                        <PushProvider>
                          <RootLayoutNav />
                        </PushProvider>
                      </FeatureGuideProvider>
                    </ReadingPreferencesProvider>
                  </ThemeContextProvider>
                </AuthProvider>
              </EnvProvider>
            </GestureHandlerRootView>
          </ErrorBoundary>
        </View>
      </PostHogContextProvider>
    </QueryClientProvider>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
