import { useRouter } from 'expo-router';
import { memo, useState } from 'react';
import { Modal, Pressable, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { Button } from '@/ui/Button';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { popoverTop } from './popover-top';

const SIDE = 20;
const CJK = /[\u4e00-\u9fff\u3400-\u4dbf\uf900-\ufaff]/;

type TranslatePopoverProps = {
  visible: boolean;
  originalTitle: string;
  originalAbstract?: string;
  /** Where the translated title stands in the window; the window's middle if nobody knows. */
  anchorTop?: number;
  anchorBottom?: number;
  onClose: () => void;
};

/** Shows what a translated title, and a foreign abstract, say in the original. */
export const TranslatePopover = memo(function TranslatePopover(props: TranslatePopoverProps) {
  const { visible, onClose } = props;
  return (
    <Modal
      transparent
      animationType="fade"
      visible={visible}
      statusBarTranslucent
      onRequestClose={onClose}
    >
      <Panel {...props} />
    </Modal>
  );
});

function Panel({
  originalTitle,
  originalAbstract,
  anchorTop,
  anchorBottom,
  onClose,
}: TranslatePopoverProps) {
  const colors = useColors();
  const router = useRouter();
  const window = useWindowDimensions();
  const [height, setHeight] = useState(0);
  const top = popoverTop(window.height, height, anchorTop, anchorBottom);

  return (
    <View style={styles.window}>
      <Pressable accessibilityLabel="关闭" style={styles.scrim} onPress={onClose} />
      <View
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
        style={[
          styles.panel,
          { backgroundColor: colors.bg_modal, borderColor: colors.border_secondary },
          height > 0 ? { top } : styles.unmeasured,
        ]}
      >
        <ScrollView style={styles.texts} contentContainerStyle={styles.textsContent}>
          <Original label="标题原文" text={originalTitle} />
          {!!originalAbstract && !CJK.test(originalAbstract) && (
            <Original label="描述原文" text={originalAbstract.replace(/<\/?hl>/g, '')} />
          )}
        </ScrollView>
        <View style={[styles.bar, { borderColor: colors.border_secondary }]}>
          <IconSymbol name="translate" size={14} color={colors.text_second} />
          <ThemedText tone="text_second" style={styles.note}>
            自动翻译启用中，可前往设置关闭
          </ThemedText>
          <Button
            label="设置"
            variant="outlined"
            size="small"
            labelTone="text_second"
            onPress={() => {
              onClose();
              router.push('/settings');
            }}
          />
        </View>
      </View>
    </View>
  );
}

const Original = ({ label, text }: { label: string; text: string }) => (
  <View>
    <ThemedText tone="text_third" style={styles.label}>
      {label}
    </ThemedText>
    <ThemedText style={styles.text}>{text}</ThemedText>
  </View>
);

const styles = StyleSheet.create({
  window: { flex: 1 },
  // A browser gives it the focus when the window opens.
  scrim: {
    ...StyleSheet.absoluteFill,
    outlineStyle: 'solid',
    outlineWidth: 0,
    backgroundColor: 'rgba(0, 0, 0, 0.15)',
  },
  panel: {
    position: 'absolute',
    left: SIDE,
    right: SIDE,
    borderWidth: 1,
    borderRadius: 12,
    boxShadow: '0 4px 16px rgba(0, 0, 0, 0.12)',
  },
  unmeasured: { top: 0, opacity: 0 },
  texts: { maxHeight: 241 },
  textsContent: { gap: 12, padding: 16 },
  label: { fontSize: 12, lineHeight: 18 },
  text: { fontSize: 15, lineHeight: 22 },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    marginHorizontal: 16,
    paddingVertical: 10,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  note: { flex: 1, fontSize: 12, lineHeight: 18 },
});
