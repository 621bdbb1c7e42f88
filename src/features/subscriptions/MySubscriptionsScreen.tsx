import { useRouter } from 'expo-router';
import { useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { createSubscriptionShareData } from '@/components/share/share-data';
import { SharedDataSheet } from '@/components/share/SharedDataSheet';
import { ShareIcon } from '@/components/share/ShareIcon';
import { useShare } from '@/components/share/use-share';
import { useRouteParams } from '@/platform/navigation/route-params';
import { SUBSCRIPTION_SHARE_IMAGE_URL } from '@/settings';
import { useAccountKey } from '@/shell/auth/use-account-key';
import { useAuth } from '@/shell/auth/use-auth';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { getUserDisplayName } from '@/shell/auth/user-display';
import { BackButton } from '@/ui/BackButton';
import { Button } from '@/ui/Button';
import { useIsHiddenByLogin } from '@/ui/overlays';
import { SegmentedSwitch } from '@/ui/SegmentedSwitch';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';

import { CreatedChannels } from './CreatedChannels';
import { RssPlusIcon } from './RssPlusIcon';
import { SubscribedChannels } from './SubscribedChannels';

type Tab = 'subscribed' | 'created';

const TABS = [
  ['subscribed', '我订阅的频道'],
  ['created', '我创建的频道'],
] as const;

/** The screen "我的订阅": subscribed channels, and channels that the user created. */
export function MySubscriptionsScreen() {
  const params = useRouteParams<'tab' | 'edit'>();
  const { isLoading } = useAuth();
  const isShown = useListVisibility();
  // Not the user's id, which arrives late on a slow connection and would remount the lists.
  const accountKey = useAccountKey();
  const [tab, setTab] = useState<Tab>(params.tab === 'created' ? 'created' : 'subscribed');

  return (
    <ThemedView style={styles.screen}>
      <Header tab={tab} onTabChange={setTab} />
      {isLoading ? null : !isShown ? (
        <LoginHint />
      ) : tab === 'created' ? (
        <CreatedChannels key={accountKey} />
      ) : (
        <SubscribedChannels key={accountKey} initialEditMode={params.edit === '1'} />
      )}
    </ThemedView>
  );
}

/**
 * Only logged-in users see the lists. If the session expires, the lists stay mounted while the
 * login is open, so the selection and typed text are kept.
 */
function useListVisibility() {
  const { isLoggedIn } = useAuth();
  const isHiddenByLogin = useIsHiddenByLogin();
  const [wasLoggedIn, setWasLoggedIn] = useState(isLoggedIn);
  if (!isHiddenByLogin && wasLoggedIn !== isLoggedIn) setWasLoggedIn(isLoggedIn);
  return isLoggedIn || (isHiddenByLogin && wasLoggedIn);
}

function Header({ tab, onTabChange }: { tab: Tab; onTabChange: (tab: Tab) => void }) {
  const router = useRouter();
  const colors = useColors();
  const { top } = useSafeAreaInsets();

  return (
    <View style={[styles.header, { marginTop: top }]}>
      <View style={styles.side}>
        <BackButton style={styles.back} />
      </View>
      <SegmentedSwitch
        role="tab"
        options={TABS}
        value={tab}
        onChange={onTabChange}
        style={styles.tabs}
      />
      <View style={styles.side}>
        {tab === 'subscribed' ? (
          <ShareButton />
        ) : (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="创建频道"
            hitSlop={8}
            onPress={() => router.push('/create-channel')}
            style={styles.create}
          >
            <RssPlusIcon size={16} color={colors.text_second} />
            <ThemedText tone="text_second" style={styles.createLabel}>
              创建频道
            </ThemedText>
          </Pressable>
        )}
      </View>
    </View>
  );
}

function ShareButton() {
  const colors = useColors();
  const { user } = useAuth();
  const sharing = useShare();
  const name = user ? getUserDisplayName(user) : '我';
  const share = () =>
    sharing.share(
      createSubscriptionShareData(
        `${name} 分享了在【潮芯】App 中的订阅，点击链接查看吧~ `,
        '用 AI 总结，更快读完文章',
        SUBSCRIPTION_SHARE_IMAGE_URL,
      ),
    );
  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="分享"
        aria-busy={sharing.isLoading}
        disabled={sharing.isLoading}
        hitSlop={10}
        onPress={() => void share()}
      >
        {sharing.isLoading ? (
          <ActivityIndicator size="small" color={colors.text_first} />
        ) : (
          <ShareIcon size={22} color={colors.text_second} />
        )}
      </Pressable>
      <SharedDataSheet sharing={sharing} />
    </>
  );
}

function LoginHint() {
  const requireLogin = useRequireLogin();
  return (
    <View style={styles.login}>
      <ThemedText tone="text_third">登录后查看你订阅的频道</ThemedText>
      <Button label="去登录" color="brand_color_6" onPress={() => requireLogin(() => {})} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  header: { minHeight: 44, flexDirection: 'row', alignItems: 'center' },
  side: { width: 56, alignItems: 'center' },
  back: { alignSelf: 'flex-start', marginLeft: 12 },
  tabs: {
    flex: 1,
    maxWidth: 260,
    marginHorizontal: 'auto',
  },
  create: { alignItems: 'center', gap: 1 },
  createLabel: { fontSize: 10, lineHeight: 14 },
  login: { alignItems: 'center', gap: 16, marginTop: 100 },
});
