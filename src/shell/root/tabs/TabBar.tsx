import type { BottomTabBarProps } from 'expo-router/js-tabs';
import { CommonActions, useTheme as useNavigationTheme } from 'expo-router/react-navigation';
import { StyleSheet, Text, View } from 'react-native';

import { useColors, useTheme } from '@/ui/theme';

import { HapticTab } from './HapticTab';
import { TabIcon, type TabIconName } from './TabIcon';

export interface TabEntry {
  route: string;
  title: string;
  icon: TabIconName;
  iconSize: number;
  guideId?: string;
}

interface TabBarProps extends BottomTabBarProps {
  tabs: readonly TabEntry[];
}

/** Without the bottom inset. */
export const TAB_BAR_HEIGHT = 54;
/** Opaque, because the icons' strokes overlap. */
const INACTIVE_COLORS = { light: '#8e8e8f', dark: '#7c7c7d' };

/**
 * Replaces the router's own tab bar, which renders every icon twice and each label in five nested
 * views. That would slow down the app's start.
 */
export function TabBar({ tabs, state, navigation, insets }: TabBarProps) {
  const colors = useColors();
  const { colorScheme } = useTheme();
  const { card, border } = useNavigationTheme().colors;

  return (
    <View
      role="tablist"
      style={[
        styles.bar,
        {
          height: TAB_BAR_HEIGHT + insets.bottom,
          paddingBottom: insets.bottom,
          backgroundColor: card,
          borderColor: border,
        },
      ]}
    >
      {state.routes.map((route, index) => {
        const tab = tabs.find((entry) => entry.route === route.name);
        if (!tab) return null;
        const isFocused = index === state.index;
        const color = isFocused ? colors.brand_color_5 : INACTIVE_COLORS[colorScheme];

        const press = () => {
          const { defaultPrevented } = navigation.emit({
            type: 'tabPress',
            target: route.key,
            canPreventDefault: true,
          });
          if (isFocused || defaultPrevented) return;
          navigation.dispatch({ ...CommonActions.navigate(route), target: state.key });
        };

        return (
          <HapticTab
            key={route.key}
            guideId={tab.guideId}
            role="tab"
            aria-selected={isFocused}
            android_ripple={{ borderless: true }}
            pressOpacity={1}
            onPress={press}
            onLongPress={() => navigation.emit({ type: 'tabLongPress', target: route.key })}
            style={styles.tab}
          >
            <View style={styles.icon}>
              <TabIcon name={tab.icon} focused={isFocused} size={tab.iconSize} color={color} />
            </View>
            <Text numberOfLines={1} style={[styles.label, { color }]}>
              {tab.title}
            </Text>
          </HapticTab>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', borderTopWidth: StyleSheet.hairlineWidth, elevation: 8 },
  tab: { flex: 1, alignItems: 'center', padding: 5 },
  icon: { height: 28, justifyContent: 'center' },
  // The default line height cuts off Chinese characters.
  label: { fontSize: 10, lineHeight: 14, fontWeight: '500' },
});
