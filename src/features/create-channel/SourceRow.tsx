import { Pressable, StyleSheet, View } from 'react-native';

import { shownKind } from '@/components/channel/source-kind';
import { SourceAvatarCard } from '@/components/channel/SourceAvatarCard';
import type { InfoSource } from '@/services/api/types/channels';
import { FontWeights } from '@/ui/colors';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

const WECHAT_ACCOUNT = 2;

interface SourceRowProps {
  source: InfoSource;
  isTicked: boolean;
  onPress: () => void;
}

/** A source that can be ticked. */
export function SourceRow({ source, isTicked, onPress }: SourceRowProps) {
  const colors = useColors();
  const { info_source_root: host, info_source_statics: statics } = source;
  return (
    <Pressable
      role="checkbox"
      aria-checked={isTicked}
      accessibilityLabel={source.info_source_name}
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        { backgroundColor: colors.bg_container },
        pressed && styles.pressed,
      ]}
    >
      <SourceAvatarCard source={source} />
      <View style={styles.texts}>
        <ThemedText numberOfLines={1} style={styles.name}>
          {source.info_source_name}
        </ThemedText>
        <ThemedText tone="text_second" numberOfLines={1} style={styles.small}>
          {`七日更新${statics?.article_update_cnt ?? 0}篇文章 · ${statics?.read_cnt ?? 0}人在看`}
        </ThemedText>
        {shownKind(source) !== WECHAT_ACCOUNT && !!host && (
          <ThemedText tone="text_third" numberOfLines={1} style={styles.small}>
            {host}
          </ThemedText>
        )}
      </View>
      <View
        style={[
          styles.tick,
          isTicked
            ? { backgroundColor: colors.brand_color_6, borderColor: colors.brand_color_6 }
            : { borderColor: colors.color_gray_5 },
        ]}
      >
        {isTicked && <IconSymbol name="checkmark" size={14} color={colors.text_white} />}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginBottom: 8,
    padding: 12,
    borderRadius: 12,
  },
  pressed: { opacity: 0.7 },
  texts: { flex: 1 },
  name: { ...FontWeights.semibold, fontSize: 15, lineHeight: 22 },
  small: { fontSize: 12, lineHeight: 18 },
  tick: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: 11,
  },
});
