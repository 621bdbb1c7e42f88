import { Redirect, Tabs, useFocusEffect, useRouter } from 'expo-router';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useAnalytics } from '@/shell/analytics/analytics';
import { useAuth } from '@/shell/auth/use-auth';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { SCREEN_BACKGROUND } from '@/shell/screen-background';
import { hasCompletedOnboarding, useOnboardingStatus } from '@/shell/onboarding/onboarding-status';
import { ScreenFrame } from '@/shell/ScreenFrame';
import { useColors, useTheme } from '@/ui/theme';

import { SplashScreenView } from '@/shell/SplashScreenView';
import { HapticTab } from './HapticTab';
import { TabIcon, type TabIconName } from './TabIcon';
import { useShellServices } from './use-shell-services';

/** The tabs' names in reports, by route. */
const TAB_ANALYTICS_NAMES = {
  index: 'home',
  subscribe: 'subscription',
  discover: 'discover',
  profile: 'profile',
} as const;

interface TabEntry {
  route: keyof typeof TAB_ANALYTICS_NAMES;
  title: string;
  icon: TabIconName;
  iconSize: number;
  guideId?: string;
}

const TABS: TabEntry[] = [
  { route: 'index', title: '首页', icon: 'news', iconSize: 24, guideId: 'home_tab_item' },
  { route: 'subscribe', title: '订阅', icon: 'feed', iconSize: 24 },
  { route: 'discover', title: '发现', icon: 'binoculars', iconSize: 24 },
  { route: 'profile', title: '我的', icon: 'person', iconSize: 23 },
];

/** The four tabs, for readers who have been through the first run. */
export function TabLayout() {
  const onboarded = useOnboarded();
  useShellServices(onboarded === true);

  if (onboarded === null) return <SplashScreenView />;
  return onboarded ? <MainTabs /> : <Redirect href="/(onboarding)/welcome" />;
}

function useOnboarded(): boolean | null {
  const status = useOnboardingStatus();
  const [answer, setAnswer] = useState<boolean | null>(null);
  useEffect(() => {
    if (status === null) void hasCompletedOnboarding().then(setAnswer);
  }, [status]);
  return status ?? answer;
}

/** Tells of its tab whenever the reader comes to see it, also as the first one of a start. */
function TabScreen({ route, children }: { route: string; children: ReactNode }) {
  const { capture } = useAnalytics();
  useFocusEffect(() => {
    const pageName = TAB_ANALYTICS_NAMES[route as TabEntry['route']];
    // The profile screen reports its own view.
    if (pageName !== 'profile') capture('page_viewed', { page_name: pageName });
  });
  return <ScreenFrame isTab>{children}</ScreenFrame>;
}

function MainTabs() {
  const { colorScheme } = useTheme();
  const colors = useColors();
  const insets = useSafeAreaInsets();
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
      screenLayout={({ route, children }) => <TabScreen route={route.name}>{children}</TabScreen>}
      screenOptions={{
        headerShown: false,
        tabBarActiveTintColor: colors.brand_color_5,
        tabBarStyle: { height: 54 + insets.bottom },
        // Chinese letters are cut on the default line.
        tabBarLabelStyle: { lineHeight: 14 },
        sceneStyle: { backgroundColor: SCREEN_BACKGROUND[colorScheme] },
      }}
    >
      {TABS.map(({ route, title, icon, iconSize, guideId }) => (
        <Tabs.Screen
          key={route}
          name={route}
          options={{
            title,
            tabBarIcon: ({ focused, color }) => (
              <TabIcon name={icon} focused={focused} size={iconSize} color={color} />
            ),
            tabBarButton: (props) => <HapticTab {...props} guideId={guideId} />,
          }}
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
