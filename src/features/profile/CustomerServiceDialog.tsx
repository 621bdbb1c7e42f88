import { Pressable, StyleSheet, View } from 'react-native';

import { useSaveImage } from '@/components/use-save-image';
import { CUSTOMER_SERVICE_NAME } from '@/settings';
import { FontWeights } from '@/ui/colors';
import { DialogCard } from '@/ui/DialogCard';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { CustomerServiceQrCode } from './CustomerServiceQrCode';

interface CustomerServiceDialogProps {
  visible: boolean;
  onDismiss: () => void;
}

export function CustomerServiceDialog({ visible, onDismiss }: CustomerServiceDialogProps) {
  const colors = useColors();
  const { isSaving, save, PermissionHolder } = useSaveImage({
    name: '二维码',
    purpose: '保存二维码图片到相册',
    filePrefix: 'qrcode_',
    onSaved: onDismiss,
  });

  return (
    <>
      <DialogCard visible={visible} gutter={20} onClose={onDismiss} style={styles.card}>
        <ThemedText role="heading" numberOfLines={1} style={styles.title}>
          添加潮芯专属客服
        </ThemedText>
        <View style={[styles.panel, { backgroundColor: colors.bg_float }]}>
          <CustomerServiceQrCode size={180} onSave={save} />
          <ThemedText numberOfLines={1} style={styles.name}>
            {CUSTOMER_SERVICE_NAME}
          </ThemedText>
        </View>
        <ThemedText tone="text_third" style={styles.hint}>
          {isSaving ? '保存中...' : '长按二维码保存'}
        </ThemedText>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="关闭"
          hitSlop={12}
          onPress={onDismiss}
          style={styles.close}
        >
          <IconSymbol name="xmark" size={16} color={colors.text_second} />
        </Pressable>
      </DialogCard>
      {PermissionHolder}
    </>
  );
}

const styles = StyleSheet.create({
  card: { width: 280, alignItems: 'center', borderRadius: 16 },
  title: { ...FontWeights.semibold, fontSize: 18, lineHeight: 26, textAlign: 'center' },
  panel: { alignItems: 'center', gap: 8, marginTop: 16, padding: 16, borderRadius: 12 },
  name: { maxWidth: 180, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  hint: { marginTop: 12, fontSize: 12, lineHeight: 18 },
  close: { position: 'absolute', top: 14, right: 14 },
});
