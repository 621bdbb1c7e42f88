import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';

import { openInBrowser } from '@/platform/system-browser';
import type { InfoSource } from '@/services/api/types/channels';
import { FontWeights } from '@/ui/colors';
import { getOssImageUrl } from '@/ui/oss-image';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { toast } from '@/ui/toast';
import { Touchable } from '@/ui/Touchable';

import { getInfoSourceTypeName, isWeChatAccount } from './source-kind';

const WECHAT_ACCOUNT = 2;

/** A source with its type, description and website. */
export function InfoSourceItem({ item }: { item: InfoSource }) {
  const accent = useAccent();
  const colors = useColors();
  const { info_source_description: description, info_source_root: host } = item;
  const website = `https://${host}`;
  return (
    <View style={styles.row}>
      <SourceInfoItem
        url={item.info_source_profile}
        type={item.info_source_statics?.inner_source_type || WECHAT_ACCOUNT}
      />
      <View style={styles.texts}>
        <View style={styles.line}>
          <ThemedText numberOfLines={1} style={styles.name}>
            {item.info_source_name}
          </ThemedText>
          {!!description && (
            <View style={styles.about}>
              <View style={[styles.divider, { backgroundColor: colors.color_gray_3 }]} />
              <ThemedText tone="text_disable" numberOfLines={1} style={styles.description}>
                {description}
              </ThemedText>
            </View>
          )}
        </View>
        {!isWeChatAccount(item) && !item.is_ban && !!host && (
          <Touchable
            accessibilityRole="link"
            hitSlop={6}
            onPress={() => void openInBrowser(website).catch(() => toast.text('无法打开链接'))}
          >
            <ThemedText tone={accent} numberOfLines={1} style={styles.website}>
              {website}
            </ThemedText>
          </Touchable>
        )}
      </View>
    </View>
  );
}

/** A source's small avatar with a label for its type. */
export function SourceInfoItem({ url, type = 0 }: { url?: string; type?: number }) {
  const colors = useColors();
  return (
    <View style={styles.avatar}>
      <View
        style={[
          styles.frame,
          { backgroundColor: colors.bg_float, borderColor: colors.color_gray_5 },
        ]}
      >
        {url ? (
          <Image source={{ uri: getOssImageUrl(url, 48, 48) }} style={styles.picture} />
        ) : (
          <View style={[styles.picture, { backgroundColor: colors.color_gray_3 }]} />
        )}
      </View>
      {type !== 0 && (
        <ThemedText
          tone="text_second"
          style={[
            styles.tag,
            { left: type === WECHAT_ACCOUNT ? 3 : 7, backgroundColor: colors.bg_float },
          ]}
        >
          {getInfoSourceTypeName(type)}
        </ThemedText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  texts: { flex: 1, gap: 2 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  name: { ...FontWeights.semibold, flexShrink: 1 },
  about: { flex: 1, minWidth: 80, flexDirection: 'row', alignItems: 'center', gap: 8 },
  divider: { width: 1, height: 10 },
  description: { flex: 1, fontSize: 12, lineHeight: 18 },
  website: { fontSize: 12, lineHeight: 18 },
  avatar: { minWidth: 32, alignItems: 'flex-start' },
  frame: { padding: 4, borderWidth: 1, borderRadius: 17 },
  picture: { width: 24, height: 24, borderRadius: 12 },
  tag: {
    ...FontWeights.semibold,
    position: 'absolute',
    bottom: -4,
    paddingHorizontal: 2,
    borderRadius: 4,
    overflow: 'hidden',
    fontSize: 8,
    lineHeight: 12,
  },
});
