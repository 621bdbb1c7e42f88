import { useEffect, useImperativeHandle, useRef, useState, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomSheetModal, type BottomSheetModalHandle } from '@/ui/BottomSheetModal';
import { Button } from '@/ui/Button';
import { IconSymbol } from '@/ui/IconSymbol';
import { Spinning } from '@/ui/Spinning';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import type { ResolvedChannelStatus } from './channel-status';

type ChannelStatusSheetProps = {
  ref?: Ref<BottomSheetModalHandle>;
  status?: ResolvedChannelStatus;
  activating: boolean;
  onActivate: () => void;
};

/** Explains why a channel has no new articles, and lets the user reactivate a dormant one. */
export function ChannelStatusSheet({
  ref,
  status,
  activating,
  onActivate,
}: ChannelStatusSheetProps) {
  const colors = useColors();
  const sheet = useRef<BottomSheetModalHandle>(null);
  const [isOpen, setOpen] = useState(false);
  /** The last status: the open sheet keeps its content when the channel has no status any more. */
  const [lastStatus, setLastStatus] = useState(status);
  if (isOpen && status && status !== lastStatus) setLastStatus(status);
  const shown = status ?? (isOpen ? lastStatus : undefined);
  const shouldPresent = isOpen && shown !== undefined;

  useImperativeHandle(ref, () => ({
    present: () => setOpen(true),
    dismiss: () => {
      // Without a status the sheet has not been presented yet, so `onDismiss` won't reset `isOpen`.
      if (!shouldPresent) setOpen(false);
      return sheet.current?.dismiss();
    },
  }));
  useEffect(() => {
    if (shouldPresent) sheet.current?.present();
  }, [shouldPresent]);

  const isWaiting = shown?.tone === 'waiting';
  const icon = (
    <IconSymbol
      name={isWaiting ? 'arrow.triangle.2.circlepath' : 'exclamationmark.triangle'}
      size={20}
      color={colors.warning_color_6}
    />
  );
  return (
    <BottomSheetModal
      ref={sheet}
      label={shown?.title}
      showCloseButton={false}
      contentContainerStyle={styles.content}
      onDismiss={() => {
        setOpen(false);
        setLastStatus(undefined);
      }}
    >
      {shown && (
        <>
          <View style={styles.heading}>
            <View style={[styles.icon, { backgroundColor: colors.warning_color_1 }]}>
              {isWaiting ? <Spinning period={2000}>{icon}</Spinning> : icon}
            </View>
            <ThemedText type="defaultSemiBold" style={styles.title}>
              {shown.title}
            </ThemedText>
          </View>
          <ThemedText tone="text_second" style={styles.message}>
            {shown.message}
          </ThemedText>
          {shown.canActivate && (
            <Button
              label="激活频道"
              color="brand_color_6"
              busy={activating}
              onPress={onActivate}
              style={styles.button}
            />
          )}
        </>
      )}
    </BottomSheetModal>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 20, paddingTop: 4, paddingBottom: 24 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  icon: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
  },
  title: { flex: 1 },
  message: { marginTop: 14, fontSize: 15, lineHeight: 24 },
  button: { minHeight: 44, marginTop: 24, borderRadius: 12 },
});
