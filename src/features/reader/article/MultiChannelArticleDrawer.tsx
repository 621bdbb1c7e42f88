import { useRouter } from 'expo-router';
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { useOpenArticle } from '@/components/cards/open-article';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import type { ThemeColor } from '@/services/api/types/common';
import { useAuth } from '@/shell/auth/use-auth';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { BottomSheetModal, type BottomSheetModalHandle } from '@/ui/BottomSheetModal';
import { FontWeights } from '@/ui/colors';
import { FallbackImage } from '@/ui/FallbackImage';
import { CACHE_POLICIES } from '@/ui/image-settings';
import { SheetScrollView } from '@/ui/sheet-parts';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { type MultiSourceData, sourcesByChannel } from './sources-by-channel';
import { SubscribeButton, SubscribedButton } from './SubscribeButtons';
import { useChangeSubscription } from './use-change-subscription';

const SNAP_POINTS = ['60%'];

export interface MultiChannelArticleDrawerProps {
  isOpen: boolean;
  onClose: () => void;
  dataInfo: MultiSourceData & { themeColor?: ThemeColor };
}

/** The channels of a multi-source article, each with its source articles. */
export function MultiChannelArticleDrawer({
  isOpen,
  onClose,
  dataInfo,
}: MultiChannelArticleDrawerProps) {
  const colors = useColors();
  const router = useRouter();
  const openArticle = useOpenArticle();
  const { isLoggedIn } = useAuth();
  const requireLogin = useRequireLogin();
  const { changeSubscription, busyIds } = useChangeSubscription();
  const sheet = useRef<BottomSheetModalHandle>(null);
  useEffect(() => {
    if (isOpen) sheet.current?.present();
    else void sheet.current?.dismiss();
  }, [isOpen]);

  /**
   * Closes the sheet, which is on top of all screens, before calling `next`. Ignores a second tap.
   */
  const closeThen = (next: () => void) => {
    if (!isOpen) return;
    onClose();
    next();
  };
  const toggle = ({ channel_id, has_subscribed = false }: SubscriptionChannel) => {
    const start = () => requireLogin(() => void changeSubscription(channel_id, has_subscribed));
    if (isLoggedIn) start();
    else closeThen(start);
  };

  const themeFill = dataInfo.themeColor?.low_lightness_rgb || colors.brand_color_6;
  return (
    <BottomSheetModal
      ref={sheet}
      label="来源"
      enableDynamicSizing={false}
      snapPoints={SNAP_POINTS}
      showCloseButton={false}
      backgroundWhite
      contentContainerStyle={styles.sheet}
      onDismiss={onClose}
    >
      <SheetScrollView contentContainerStyle={styles.list}>
        {sourcesByChannel(dataInfo).map(({ channel, articles }, index) => (
          <View
            key={index}
            style={[
              styles.group,
              index > 0 && [styles.divided, { borderTopColor: colors.border_secondary }],
            ]}
          >
            <View style={styles.row}>
              <Touchable
                accessibilityRole="link"
                onPress={() =>
                  closeThen(() =>
                    router.push({
                      pathname: '/channel-detail',
                      params: { channel_id: channel.channel_id },
                    }),
                  )
                }
                style={styles.channel}
              >
                {Boolean(channel.surface_url) && (
                  <FallbackImage
                    uri={channel.surface_url}
                    cachePolicy={CACHE_POLICIES.avatar}
                    style={styles.avatar}
                  />
                )}
                <ThemedText numberOfLines={1} style={styles.name}>
                  {channel.name || `频道 ${index + 1}`}
                </ThemedText>
              </Touchable>
              {channel.has_subscribed ? (
                <SubscribedButton
                  busy={busyIds.has(channel.channel_id)}
                  onClick={() => toggle(channel)}
                  textColor={colors.text_second}
                  styleSheet={{
                    backgroundColor: colors.color_gray_3,
                    borderColor: colors.color_gray_3,
                  }}
                />
              ) : (
                <SubscribeButton
                  busy={busyIds.has(channel.channel_id)}
                  onClick={() => toggle(channel)}
                  textColor="#FFFFFF"
                  styleSheet={{ backgroundColor: themeFill, borderColor: themeFill }}
                />
              )}
            </View>
            {articles.map(({ entry_id, entry_type, title }, number) => (
              <Touchable
                key={entry_id}
                accessibilityRole="link"
                onPress={() =>
                  closeThen(() =>
                    openArticle({ entry_id, entry_type, channel_id: channel.channel_id }),
                  )
                }
                style={styles.article}
              >
                <ThemedText numberOfLines={2} style={styles.title}>
                  {title || `文章 ${number + 1}`}
                </ThemedText>
              </Touchable>
            ))}
          </View>
        ))}
      </SheetScrollView>
    </BottomSheetModal>
  );
}

const styles = StyleSheet.create({
  sheet: { paddingHorizontal: 0, paddingBottom: 0 },
  list: { paddingHorizontal: 16, paddingBottom: 24 },
  group: { paddingVertical: 8 },
  divided: { borderTopWidth: StyleSheet.hairlineWidth },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48 },
  channel: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 8 },
  avatar: { width: 32, height: 32, borderRadius: 16 },
  name: { ...FontWeights.semibold, flexShrink: 1, fontSize: 16, lineHeight: 24 },
  article: { paddingVertical: 8, paddingLeft: 42 },
  title: { fontSize: 15, lineHeight: 22 },
});
