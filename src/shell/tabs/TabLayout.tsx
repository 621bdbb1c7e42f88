import { Tabs } from 'expo-router';

import { SCREEN_BACKGROUND } from '@/shell/GroupStack';
import { useColors, useTheme } from '@/ui/theme';

import { TabIcon, type TabIconName } from './TabIcon';

const TABS: { route: string; title: string; icon: TabIconName; iconSize: number }[] = [
  { route: 'index', title: '首页', icon: 'news', iconSize: 24 },
  { route: 'subscribe', title: '订阅', icon: 'feed', iconSize: 24 },
  { route: 'discover', title: '发现', icon: 'binoculars', iconSize: 24 },
  { route: 'profile', title: '我的', icon: 'person', iconSize: 23 },
];

export function TabLayout() {
  const { colorScheme } = useTheme();
  const colors = useColors();
  return (
    <Tabs
      screenOptions={{
        headerShown: false,
        tabBarActiveTintColor: colors.brand_color_5,
        sceneStyle: { backgroundColor: SCREEN_BACKGROUND[colorScheme] },
      }}
    >
      {TABS.map(({ route, title, icon, iconSize }) => (
        <Tabs.Screen
          key={route}
          name={route}
          options={{
            title,
            tabBarIcon: ({ focused, color }) => (
              <TabIcon name={icon} focused={focused} size={iconSize} color={color} />
            ),
          }}
        />
      ))}
    </Tabs>
  );
}
