import { StyleSheet, View } from 'react-native';

import { getDisplayedSourceType } from '@/components/channel/source-kind';
import { SourceAvatarCard } from '@/components/channel/SourceAvatarCard';
import type { InfoSource } from '@/services/api/types/channels';
import { CheckboxRow } from '@/ui/CheckboxRow';
import { FontWeights } from '@/ui/colors';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

const WECHAT_ACCOUNT = 2;

interface SourceRowProps {
  source: InfoSource;
  isTicked: boolean;
  onPress: () => void;
}

export function SourceRow({ source, isTicked, onPress }: SourceRowProps) {
  const colors = useColors();
  const { info_source_root: host, info_source_statics: statics } = source;
  return (
    <CheckboxRow
      accessibilityLabel={source.info_source_name}
      isTicked={isTicked}
      onPress={onPress}
      style={[styles.row, { backgroundColor: colors.bg_container }]}
    >
      <SourceAvatarCard source={source} />
      <View style={styles.texts}>
        <ThemedText numberOfLines={1} style={styles.name}>
          {source.info_source_name}
        </ThemedText>
        <ThemedText tone="text_second" numberOfLines={1} style={styles.small}>
          {`七日更新${statics?.article_update_cnt ?? 0}篇文章 · ${statics?.read_cnt ?? 0}人在看`}
        </ThemedText>
        {getDisplayedSourceType(source) !== WECHAT_ACCOUNT && !!host && (
          <ThemedText tone="text_third" numberOfLines={1} style={styles.small}>
            {host}
          </ThemedText>
        )}
      </View>
    </CheckboxRow>
  );
}

const styles = StyleSheet.create({
  row: { marginBottom: 8, padding: 12 },
  texts: { flex: 1 },
  name: { ...FontWeights.semibold, fontSize: 15, lineHeight: 22 },
  small: { fontSize: 12, lineHeight: 18 },
});
