import { useRouter } from 'expo-router';
import { useEffect } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import MaterialIcons from '@/platform/material-icons';
import { requestNotificationPermission } from '@/platform/notifications';
import { useAnalytics } from '@/shell/analytics/analytics';
import { Button } from '@/ui/Button';
import { useColors } from '@/ui/theme';

import { PermissionAlertPicture } from './PermissionAlertPicture';
import { StepScreen } from './StepScreen';

/** Explains why the app wants to send notifications, before the system asks. */
export function NotificationPermissionScreen() {
  const { capture } = useAnalytics();
  const colors = useColors();
  const router = useRouter();
  const { width } = useWindowDimensions();
  const { top } = useSafeAreaInsets();

  useEffect(() => capture('onboarding_push_viewed'), [capture]);

  const next = () => {
    capture('onboarding_push_next_clicked');
    requestNotificationPermission().catch((error) =>
      console.warn(
        '[NotificationPermissionScreen] Failed to request notification permission:',
        error,
      ),
    );
    router.replace('/(tabs)/subscribe');
  };

  return (
    <View style={styles.screen}>
      <StepScreen
        title="获取你的 *每日摘要*"
        subtitle="开启通知，重要内容不错过"
        footerGap={16}
        footer={<Button variant="gradient" size="large" label="下一步" onPress={next} />}
      />
      <View style={[styles.picture, { top: top + 228 }]}>
        <PermissionAlertPicture />
      </View>
      <MaterialIcons
        name="arrow-upward"
        size={32}
        color={colors.brand_color_5}
        style={[styles.arrow, { top: top + 370, right: width / 4 + 8 }]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  picture: { position: 'absolute', left: 52.5, right: 52.5, pointerEvents: 'none' },
  arrow: { position: 'absolute', pointerEvents: 'none' },
});
