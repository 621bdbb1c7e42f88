import { Redirect, Tabs, useFocusEffect, useRouter } from 'expo-router';
import { type ReactNode, useCallback, useEffect, useRef, useState } from 'react';

import { useAnalytics } from '@/shell/analytics/analytics';
import { useAuth } from '@/shell/auth/use-auth';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { hasCompletedOnboarding, useOnboardingStatus } from '@/shell/onboarding/onboarding-status';
import { SCREEN_BACKGROUND } from '@/shell/screen-background';
import { ScreenFrame } from '@/shell/ScreenFrame';
import { SplashScreenView } from '@/shell/SplashScreenView';
import { useTheme } from '@/ui/theme';

import { TabBar, type TabEntry } from './TabBar';
import { useShellServices } from './use-shell-services';

/** The tabs' names in analytics events, by route. */
const TAB_ANALYTICS_NAMES = {
  index: 'home',
  subscribe: 'subscription',
  discover: 'discover',
  profile: 'profile',
} as const;

const TABS: (TabEntry & { route: keyof typeof TAB_ANALYTICS_NAMES })[] = [
  { route: 'index', title: '首页', icon: 'news', iconSize: 24, guideId: 'home_tab_item' },
  { route: 'subscribe', title: '订阅', icon: 'feed', iconSize: 24 },
  { route: 'discover', title: '发现', icon: 'binoculars', iconSize: 24 },
  { route: 'profile', title: '我的', icon: 'person', iconSize: 23 },
];

/** The four tabs. Users who haven't finished the onboarding are redirected to it. */
export function TabLayout() {
  const onboarded = useOnboarded();
  useShellServices(onboarded === true);

  if (onboarded === null) return <SplashScreenView />;
  return onboarded ? <MainTabs /> : <Redirect href="/(onboarding)/welcome" />;
}

function useOnboarded(): boolean | null {
  const status = useOnboardingStatus();
  const [fetchedStatus, setFetchedStatus] = useState<boolean | null>(null);
  useEffect(() => {
    if (status === null) void hasCompletedOnboarding().then(setFetchedStatus);
  }, [status]);
  return status ?? fetchedStatus;
}

/** Reports a page view whenever the tab gains focus, also at startup. */
function TabScreen({ route, children }: { route: string; children: ReactNode }) {
  const { capture } = useAnalytics();
  useFocusEffect(
    useCallback(() => {
      const pageName = TAB_ANALYTICS_NAMES[route as keyof typeof TAB_ANALYTICS_NAMES];
      // The profile screen reports its own view.
      if (pageName !== 'profile') capture('page_viewed', { page_name: pageName });
    }, [route, capture]),
  );
  return (
    <ScreenFrame isTab showsStoredData={route === 'index'}>
      {children}
    </ScreenFrame>
  );
}

function MainTabs() {
  const { colorScheme } = useTheme();
  const { capture } = useAnalytics();
  const router = useRouter();
  const { isLoggedIn } = useAuth();
  const requireLogin = useRequireLogin();
  const lastTab = useRef<string>(TAB_ANALYTICS_NAMES.index);

  const reportPress = (name: string) => {
    capture('tabbar_clicked', { tab_name: name, referrer: lastTab.current });
    lastTab.current = name;
  };

  return (
    <Tabs
      tabBar={(props) => <TabBar {...props} tabs={TABS} />}
      screenLayout={({ route, children }) => <TabScreen route={route.name}>{children}</TabScreen>}
      screenOptions={{
        headerShown: false,
        sceneStyle: { backgroundColor: SCREEN_BACKGROUND[colorScheme] },
      }}
    >
      {TABS.map(({ route, title }) => (
        <Tabs.Screen
          key={route}
          name={route}
          options={{ title }}
          listeners={{
            tabPress: (event) => {
              reportPress(TAB_ANALYTICS_NAMES[route]);
              if (route !== 'profile' || isLoggedIn) return;
              event.preventDefault();
              requireLogin(() => router.navigate('/(tabs)/profile'));
            },
          }}
        />
      ))}
    </Tabs>
  );
}
