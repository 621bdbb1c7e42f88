import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';

import type { ResolvedChannelStatus } from '@/components/channel/channel-status';
import { Button } from '@/ui/Button';
import { FontWeights } from '@/ui/colors';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

interface ChannelStatusBarProps {
  status: ResolvedChannelStatus;
  activating?: boolean;
  onActivate?: () => void;
}

/** Explains why a channel has no new articles. If the user can activate it, there is a button. */
export function ChannelStatusBar({
  status,
  activating = false,
  onActivate = () => {},
}: ChannelStatusBarProps) {
  const colors = useColors();
  const isActionable = status.tone === 'actionable';
  return (
    <Animated.View
      entering={FadeIn.duration(200)}
      style={[styles.panel, { backgroundColor: colors.warning_color_1 }]}
    >
      <View style={styles.row}>
        <IconSymbol
          name={isActionable ? 'exclamationmark.triangle' : 'arrow.triangle.2.circlepath'}
          size={14}
          color={colors.warning_color_6}
        />
        <ThemedText tone="warning_color_6" numberOfLines={1} style={styles.title}>
          {status.title}
        </ThemedText>
        {status.canActivate && (
          <Button
            label="激活频道"
            variant="outlined"
            size="small"
            color="warning_color_3"
            labelTone="warning_color_6"
            busy={activating}
            hitSlop={8}
            onPress={onActivate}
            style={styles.button}
            labelStyle={FontWeights.medium}
          />
        )}
      </View>
      <ThemedText tone="warning_color_6" style={styles.message}>
        {status.message}
      </ThemedText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  panel: { gap: 4, marginHorizontal: 16, marginBottom: 12, padding: 12, borderRadius: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 26 },
  title: { ...FontWeights.medium, flex: 1, fontSize: 14, lineHeight: 20 },
  button: { minWidth: 72, minHeight: 26, height: 26 },
  message: { marginLeft: 20, fontSize: 12, lineHeight: 18 },
});
