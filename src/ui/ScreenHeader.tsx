import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { BackButton } from './BackButton';
import { useColors } from './theme';
import { ThemedText } from './ThemedText';

type ScreenHeaderProps = {
  title?: string;
  /** Shown right of the title. */
  titleElement?: ReactNode;
  showBackButton?: boolean;
  rightElement?: ReactNode;
  backDisabled?: boolean;
  /** Replaces the default, which is `router.back()`. */
  onBack?: () => void;
};

export function ScreenHeader({
  title,
  titleElement,
  showBackButton = true,
  rightElement,
  backDisabled = false,
  onBack,
}: ScreenHeaderProps) {
  const colors = useColors();
  const insets = useSafeAreaInsets();

  return (
    <View style={{ paddingTop: Math.max(0, insets.top - 10), backgroundColor: colors.bg_default }}>
      <View style={styles.row}>
        <View style={styles.side}>
          {showBackButton && (
            <BackButton disabled={backDisabled} onPress={onBack} style={styles.back} />
          )}
        </View>
        <View style={styles.centre}>
          <ThemedText role={title ? 'heading' : undefined} style={styles.title} numberOfLines={1}>
            {title}
          </ThemedText>
          {titleElement}
        </View>
        <View style={[styles.side, styles.right]}>{rightElement}</View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', height: 44, paddingHorizontal: 16 },
  side: { minWidth: 40, alignItems: 'flex-start' },
  right: { alignItems: 'flex-end' },
  back: { marginLeft: -8, padding: 8 },
  centre: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
  },
  title: { flexShrink: 1, fontWeight: '600' },
});
