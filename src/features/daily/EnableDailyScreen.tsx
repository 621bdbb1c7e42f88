import { useIsFocused, useRouter } from 'expo-router';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { remountOnAccountChange } from '@/shell/auth/remount-on-account-change';
import { useAccountAction } from '@/shell/auth/use-account-action';
import { useModalSlot } from '@/shell/popups/ModalQueueProvider';
import { BackButton } from '@/ui/BackButton';
import { Button } from '@/ui/Button';
import { ConfirmDialog } from '@/ui/ConfirmDialog';

import { DAILY_REPORT_SLOT } from './DailyReportNotificationProvider';
import { EnableBackground, EnableDescription, EnableTop } from './enable-pictures';
import { useEnableDaily } from './use-enable-daily';

const BUTTON_SPACE = 96;

/** Explains the daily briefing and enables it. */
export const EnableDailyScreen = remountOnAccountChange(EnableDaily);

function EnableDaily() {
  const router = useRouter();
  const insets = useSafeAreaInsets();
  const [isWaiting, setWaiting] = useState(false);
  const { busy, enable } = useEnableDaily(() => setWaiting(true));
  const runAccountAction = useAccountAction();
  const isReportShown = useModalSlot(DAILY_REPORT_SLOT);
  const isFocused = useIsFocused();
  // Close the dialog when the briefing is ready or the user has left: it would cover what they see.
  if (isWaiting && (isReportShown || !isFocused)) setWaiting(false);

  return (
    <View style={[styles.screen, { paddingTop: insets.top }]}>
      <EnableBackground />
      <View style={styles.bar}>
        <BackButton />
      </View>
      <ScrollView
        contentContainerStyle={[styles.content, { paddingBottom: insets.bottom + BUTTON_SPACE }]}
      >
        <EnableTop />
        <EnableDescription />
      </ScrollView>
      <Button
        size="large"
        color="brand_color_5"
        label="开启日报  →"
        accessibilityLabel="开启日报"
        busy={busy}
        busyLabel="开启中..."
        onPress={() => runAccountAction(enable)}
        style={[styles.button, { bottom: insets.bottom + 24 }]}
      />
      <ConfirmDialog
        visible={isWaiting}
        loading={false}
        title="正在生成专属日报"
        message="首次生成，小芯需要一点时间整理，半分钟后再来看看吧"
        cancelText={null}
        confirmText="知道了"
        onConfirm={() => {
          setWaiting(false);
          router.back();
        }}
        onCancel={() => setWaiting(false)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  bar: { height: 48, justifyContent: 'center', alignItems: 'flex-start', paddingHorizontal: 12 },
  content: { padding: 16, paddingTop: 4, gap: 24 },
  button: { position: 'absolute', left: 24, right: 24 },
});
