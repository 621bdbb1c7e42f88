import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { useRequireLogin } from '@/shell/auth/use-require-login';
import { useGuideTarget } from '@/shell/guides/FeatureGuideProvider';
import { IconSymbol, type IconSymbolName } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { useViewSettings } from './view-settings';

export const SEARCH_ROW_HEIGHT = 56;

/** The row of buttons at the top of the subscribe tab. */
export function SearchRow({ report }: { report: (action: string) => void }) {
  const router = useRouter();
  const requireLogin = useRequireLogin();
  const { viewStyle = 'list', nextViewStyle } = useViewSettings();
  const styleButton = useGuideTarget('subscription_feed_style_switch');
  return (
    <View style={styles.searchRow}>
      <PillButton
        label="搜索"
        icon="magnifyingglass"
        onPress={() => {
          report('search_clicked');
          router.push({ pathname: '/search', params: { source: 'subscription' } });
        }}
      />
      <View style={styles.gap} />
      <View ref={styleButton} collapsable={false}>
        <PillButton
          label="视图"
          icon={STYLE_ICONS[viewStyle]}
          onPress={() => {
            report('view_mode_click');
            nextViewStyle();
          }}
        />
      </View>
      <PillButton
        label="我的订阅"
        icon="books.vertical"
        onPress={() =>
          requireLogin(() => {
            report('channel_management_clicked');
            router.push('/my-subscriptions');
          })
        }
      />
    </View>
  );
}

const STYLE_ICONS = {
  list: 'list.bullet.rectangle',
  medium: 'rectangle.grid.1x2',
  large: 'rectangle.stack',
} as const;

interface PillButtonProps {
  label: string;
  icon: IconSymbolName;
  onPress: () => void;
}

function PillButton({ label, icon, onPress }: PillButtonProps) {
  const colors = useColors();
  return (
    <Touchable
      accessibilityRole="button"
      hitSlop={{ top: 6, bottom: 6 }}
      onPress={onPress}
      style={[styles.pill, { backgroundColor: colors.bg_container }]}
    >
      <IconSymbol name={icon} size={16} color={colors.text_second} />
      <ThemedText tone="text_second" style={styles.pillText}>
        {label}
      </ThemedText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  searchRow: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: SEARCH_ROW_HEIGHT,
    paddingHorizontal: 16,
  },
  gap: { flex: 1 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    height: 32,
    paddingHorizontal: 12,
    borderRadius: 16,
  },
  pillText: { fontSize: 13, lineHeight: 20 },
});
