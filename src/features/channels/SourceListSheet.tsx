import type { Ref } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { renderOfficial, UpdateStatusBadge } from '@/components/channel/source-badges';
import { SourceAvatarCard } from '@/components/channel/SourceAvatarCard';
import type { InfoSource } from '@/services/api/types/channels';
import { WECHAT_ARTICLE_HOST } from '@/settings';
import { BottomSheetModal, type BottomSheetModalHandle } from '@/ui/BottomSheetModal';
import { FontWeights } from '@/ui/colors';
import { SheetScrollView } from '@/ui/sheet-parts';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

const WEB_SITE = 1;
const RSS = 4;

interface SourceListSheetProps {
  ref?: Ref<BottomSheetModalHandle>;
  sources: InfoSource[];
}

export function SourceListSheet({ ref, sources }: SourceListSheetProps) {
  const { height } = useWindowDimensions();
  return (
    <BottomSheetModal
      ref={ref}
      label="信源"
      showCloseButton={false}
      contentContainerStyle={styles.content}
    >
      <SheetScrollView style={{ maxHeight: height * 0.7 }}>
        {sources.length === 0 && (
          <ThemedText tone="text_third" style={styles.none}>
            暂无信源
          </ThemedText>
        )}
        {sources.map((source, index) => (
          <SourceRow key={source.info_source_id || index} source={source} isFirst={index === 0} />
        ))}
      </SheetScrollView>
    </BottomSheetModal>
  );
}

function SourceRow({ source, isFirst }: { source: InfoSource; isFirst: boolean }) {
  const accent = useAccent();
  const colors = useColors();
  const {
    info_source_type: type,
    info_source_description: description,
    info_source_root: host,
    info_source_statics: statics,
  } = source;
  return (
    <View style={[styles.row, !isFirst && styles.divided, { borderColor: colors.color_gray_3 }]}>
      <SourceAvatarCard source={source} />
      <View style={styles.texts}>
        <View style={styles.line}>
          <ThemedText numberOfLines={1} style={styles.name}>
            {source.info_source_name}
          </ThemedText>
          <UpdateStatusBadge status={statics?.article_update_status} />
          {statics?.is_official && (type === RSS || type === WEB_SITE) && renderOfficial()}
          {!!description && (
            <ThemedText tone="text_third" numberOfLines={1} style={styles.description}>
              {`|  ${description}`}
            </ThemedText>
          )}
        </View>
        {!!host && host !== WECHAT_ARTICLE_HOST && (
          <ThemedText tone={accent} numberOfLines={1} style={styles.address}>
            {`https://${host}`}
          </ThemedText>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { paddingBottom: 12 },
  none: { paddingVertical: 40, textAlign: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 12 },
  divided: { borderTopWidth: StyleSheet.hairlineWidth },
  texts: { flex: 1, gap: 2 },
  line: { flexDirection: 'row', alignItems: 'center' },
  name: { ...FontWeights.medium, flexShrink: 1, fontSize: 15, lineHeight: 22 },
  description: { flex: 1, minWidth: 60, marginLeft: 8, fontSize: 12, lineHeight: 18 },
  address: { fontSize: 12, lineHeight: 18 },
});
