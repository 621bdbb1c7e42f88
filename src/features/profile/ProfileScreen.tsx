import { useIsFocused, useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useRefetchOnReturn } from '@/components/loading/use-refetch-on-return';
import { appVersion } from '@/platform/device';
import { getHost } from '@/services/http/environment';
import { useUserExtraData } from '@/services/query/user';
import { useAnalytics } from '@/shell/analytics/analytics';
import { usePageDuration } from '@/shell/analytics/use-page-duration';
import { useTrackPageName } from '@/shell/analytics/use-track-page-name';
import { useAuth } from '@/shell/auth/use-auth';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors, useTheme } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';
import { Touchable } from '@/ui/Touchable';

import { AccountHeader } from './AccountHeader';
import { CustomerServiceDialog } from './CustomerServiceDialog';
import { hasVisitedHelper, setHelperVisited } from './helper-visited';
import { MenuCard } from './MenuCard';
import { RequireAuth } from './RequireAuth';

const PAGE_NAME = 'profile';

export function ProfileScreen() {
  const router = useRouter();
  return (
    <RequireAuth returnRoute="/(tabs)/profile" onClose={() => router.replace('/')}>
      <Profile />
    </RequireAuth>
  );
}

function Profile() {
  const router = useRouter();
  const colors = useColors();
  const { top } = useSafeAreaInsets();
  const { colorScheme } = useTheme();
  const { user } = useAuth();
  const { capture } = useAnalytics();
  const counts = useCounts();
  const helper = useHelperDot();
  const [isServiceOpen, setServiceOpen] = useState(false);
  useVisitTracking();

  const report = (action: string) => capture('profile_action', { profile_action: action });
  const openSubscriptions = (tab: 'subscribed' | 'created') =>
    router.push({ pathname: '/my-subscriptions', params: { tab } });

  return (
    <ThemedView style={[styles.screen, { paddingTop: top }]}>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.page}>
        <AccountHeader user={user} />
        <MenuCard
          rows={[
            {
              title: '我的介绍',
              icon: 'person.fill',
              color: colors.auxiliary_o1,
              onPress: () => {
                report('my_intro_clicked');
                router.push('/(settings)/my-intro');
              },
            },
          ]}
        />
        <MenuCard
          rows={[
            {
              title: '订阅的频道',
              icon: 'square.3.layers.3d',
              color: colors.auxiliary_g1,
              value: counts?.subscription_cnt,
              onPress: () => {
                report('subscribed_channels_clicked');
                openSubscriptions('subscribed');
              },
            },
            {
              title: '创建的频道',
              icon: 'square.and.pencil',
              color: colors.auxiliary_p1,
              value: counts?.create_cnt,
              onPress: () => {
                report('created_channels_clicked');
                openSubscriptions('created');
              },
            },
            {
              title: '收藏',
              icon: 'archivebox',
              color: '#1890FF',
              value: counts?.collection_cnt,
              onPress: () => {
                report('bookmarks_clicked');
                const count = counts?.collection_cnt?.toString();
                router.push({ pathname: '/favorites', params: { count } });
              },
            },
            {
              title: '最近阅读',
              icon: 'clock.arrow.circlepath',
              color: colors.auxiliary_y1,
              value: counts?.read_cnt,
              onPress: () => {
                report('recent_reading_clicked');
                router.push('/reading-history');
              },
            },
          ]}
        />
        <MenuCard
          rows={[
            {
              title: '设置',
              icon: 'gearshape.fill',
              color: colors.auxiliary_p1,
              onPress: () => {
                report('settings_clicked');
                router.push('/settings');
              },
            },
          ]}
        />
        <MenuCard
          rows={[
            {
              title: '小组件',
              icon: 'puzzlepiece.fill',
              color: '#30A863',
              onPress: () => {
                const url = `${getHost('web')}/widget-guide/?theme=${colorScheme}`;
                router.push({ pathname: '/webview', params: { url, title: '小组件' } });
              },
            },
            {
              title: '关于潮芯',
              icon: 'info.circle',
              color: colors.auxiliary_info,
              value: `V ${appVersion || '1.0.0'}`,
              onPress: () => router.push('/about'),
            },
          ]}
        />
        <MenuCard
          rows={[
            {
              title: '添加在线客服',
              icon: 'headphones',
              color: colors.auxiliary_b1,
              onPress: () => {
                report('customer_service_clicked');
                setServiceOpen(true);
              },
            },
            {
              title: '添加微信阅读助手',
              icon: 'bubble.left.and.bubble.right.fill',
              color: '#30A863',
              hasDot: !helper.isVisited,
              onPress: () => {
                report('wechat_assistant_clicked');
                helper.visit();
                router.push('/(settings)/helper');
              },
            },
          ]}
        />
      </ScrollView>
      <FeedbackButton />
      <CustomerServiceDialog visible={isServiceOpen} onDismiss={() => setServiceOpen(false)} />
    </ThemedView>
  );
}

/** The numbers in the menu, refetched at each visit. */
function useCounts() {
  const { data, refetch } = useUserExtraData();
  // After a login on another tab of the app, this screen may mount in the background and load the
  // numbers long before the user returns to it.
  useRefetchOnReturn(refetch, { atFirst: true });
  return data;
}

function useHelperDot() {
  // True until the stored value has been read, so that the dot doesn't flash.
  const [isVisited, setVisited] = useState(true);
  useEffect(() => void hasVisitedHelper().then(setVisited), []);
  const visit = () => {
    void setHelperVisited();
    setVisited(true);
  };
  return { isVisited, visit };
}

function useVisitTracking() {
  const { capture } = useAnalytics();
  const { user, refreshUser } = useAuth();
  useTrackPageName(PAGE_NAME);
  usePageDuration(PAGE_NAME);
  const trackVisit = useEffectEvent(() => {
    capture('page_viewed', { page_name: PAGE_NAME });
    if (!user) void refreshUser();
  });
  const isFocused = useIsFocused();
  useEffect(() => {
    if (isFocused) trackVisit();
  }, [isFocused]);
}

function FeedbackButton() {
  const router = useRouter();
  const colors = useColors();
  return (
    <Touchable
      accessibilityRole="button"
      onPress={() => router.push('/(settings)/feedback')}
      style={[styles.feedback, { backgroundColor: colors.brand_color_5 }]}
    >
      <IconSymbol name="envelope.open" size={18} color={colors.text_white} />
      <ThemedText tone="text_white" style={styles.feedbackText}>
        发送产品反馈
      </ThemedText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  page: { gap: 12, paddingHorizontal: 16, paddingBottom: 80 },
  feedback: {
    position: 'absolute',
    bottom: 22,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    height: 44,
    paddingHorizontal: 20,
    borderRadius: 22,
    boxShadow: '0 4px 12px rgba(0, 0, 0, 0.2)',
  },
  feedbackText: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
});
