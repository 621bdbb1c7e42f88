import { StyleSheet, View } from 'react-native';

import type { SubscriptionChannel } from '@/services/api/types/channels';
import { FontWeights } from '@/ui/colors';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

/** Source statuses that are shown to the user: 3 is dormant, 4 is broken. */
const SHOWN_STATUSES = [3, 4];

/** The status of the first source that has one of `SHOWN_STATUSES`, or 0 if none has. */
export function getChannelUpdateStatus({ info_sources }: SubscriptionChannel): number {
  const statuses = info_sources?.map((source) => source.info_source_statics?.article_update_status);
  return statuses?.find((status) => SHOWN_STATUSES.includes(status ?? 0)) ?? 0;
}

export const isOfficialChannel = ({ info_sources }: SubscriptionChannel): boolean =>
  info_sources?.some((source) => source.info_source_statics?.is_official === true) ?? false;

export function OfficialBadge() {
  const colors = useColors();
  return (
    <View style={[styles.badge, { borderColor: colors.color_gray_3 }]}>
      <ThemedText tone="text_second" style={styles.text}>
        官方
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    justifyContent: 'center',
    minHeight: 18,
    marginLeft: 4,
    paddingHorizontal: 4,
    borderWidth: 1,
    borderRadius: 6,
  },
  text: { ...FontWeights.medium, fontSize: 11, lineHeight: 16 },
});
