import { useRouter } from 'expo-router';
import { memo, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { Button } from '@/ui/Button';
import { IconSymbol } from '@/ui/IconSymbol';
import { PopoverWindow } from '@/ui/PopoverWindow';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { popoverTop } from './popover-top';

const MARGIN = 20;
const CJK = /[\u4e00-\u9fff\u3400-\u4dbf\uf900-\ufaff]/;

type TranslatePopoverProps = {
  visible: boolean;
  originalTitle: string;
  originalAbstract?: string;
  /** Top and bottom of the translated title in the window. Both default to the window's middle. */
  anchorTop?: number;
  anchorBottom?: number;
  onClose: () => void;
};

/** Shows the original of a translated title, and the original abstract if that isn't Chinese. */
export const TranslatePopover = memo(function TranslatePopover({
  visible,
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
    <PopoverWindow
      visible={visible}
      dimming={0.15}
      onPanelLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={[styles.panel, height > 0 ? { top } : styles.unmeasured]}
      onClose={onClose}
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
    </PopoverWindow>
  );
});

const Original = ({ label, text }: { label: string; text: string }) => (
  <View>
    <ThemedText tone="text_third" style={styles.label}>
      {label}
    </ThemedText>
    <ThemedText style={styles.text}>{text}</ThemedText>
  </View>
);

const styles = StyleSheet.create({
  panel: { left: MARGIN, right: MARGIN },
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
