import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { useAnalytics } from '@/shell/analytics/analytics';
import { Button } from '@/ui/Button';
import { FontWeights } from '@/ui/colors';
import { popoverPosition } from '@/ui/popover-position';
import { PopoverWindow } from '@/ui/PopoverWindow';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { toast } from '@/ui/toast';
import { Touchable } from '@/ui/Touchable';

import type { CardInfo, ContentEntity } from './card-analytics';
import { type DislikeReason, reasonSections } from './dislike-reasons';

interface FeedbackPopoverProps {
  visible: boolean;
  /** Position in the window. */
  anchorPosition: { x: number; y: number };
  showChannelOption?: boolean;
  /** Hides the reasons about title and image, which an excerpt doesn't have. */
  isExcerpt?: boolean;
  cardInfo?: CardInfo;
  contentEntity?: ContentEntity;
  onClose: () => void;
  /** Receives the reasons in the order in which the user selected them. */
  onConfirm: (reasons: DislikeReason[]) => void;
}

/** Asks the user why they don't want to see a card. */
export function FeedbackPopover({
  visible,
  anchorPosition,
  showChannelOption = true,
  isExcerpt = false,
  onClose,
  ...rest
}: FeedbackPopoverProps) {
  const window = useWindowDimensions();
  const size = { width: 280, height: isExcerpt ? 274 : 308 };
  return (
    <PopoverWindow
      visible={visible}
      dimming={0.3}
      style={[styles.panel, popoverPosition(anchorPosition, size, window)]}
      onClose={onClose}
    >
      {/* Unmounts with the popover, which resets the selection. */}
      <Reasons
        {...rest}
        onClose={onClose}
        sections={reasonSections({ showChannelOption, isExcerpt })}
      />
    </PopoverWindow>
  );
}

interface ReasonsProps extends Pick<
  FeedbackPopoverProps,
  'cardInfo' | 'contentEntity' | 'onClose' | 'onConfirm'
> {
  sections: ReturnType<typeof reasonSections>;
}

function Reasons({ sections, cardInfo, contentEntity, onClose, onConfirm }: ReasonsProps) {
  const colors = useColors();
  const { capture } = useAnalytics();
  const [chosen, setChosen] = useState<DislikeReason[]>([]);

  const toggle = (code: DislikeReason) =>
    setChosen((before) =>
      before.includes(code) ? before.filter((other) => other !== code) : [...before, code],
    );
  const confirm = () => {
    if (cardInfo && contentEntity) {
      capture('card_feedback_submitted', {
        feedback_content: sections
          .flatMap(({ reasons }) => reasons)
          .filter(({ code }) => chosen.includes(code))
          .map(({ text }) => text)
          .join(),
        card_info: cardInfo,
        content_entity: contentEntity,
      });
    }
    onConfirm(chosen);
    onClose();
    toast.text('我们已收到您的反馈');
  };

  return (
    <>
      <View style={styles.header}>
        <ThemedText style={styles.title}>选择不看的原因</ThemedText>
        <Button
          label="确定"
          size="small"
          color="brand_color_5"
          disabledColor="text_disable"
          disabled={chosen.length === 0}
          onPress={confirm}
          style={chosen.length === 0 && { backgroundColor: colors.text_disable }}
        />
      </View>
      {sections.map(({ title, reasons }) => (
        <View key={title} style={styles.section}>
          <ThemedText tone="text_second" style={styles.sectionTitle}>
            {title}
          </ThemedText>
          <View style={styles.cells}>
            {reasons.map(({ code, text }) => (
              <FeedbackCell
                key={code}
                text={text}
                isSelected={chosen.includes(code)}
                onPress={() => toggle(code)}
              />
            ))}
          </View>
        </View>
      ))}
    </>
  );
}

interface FeedbackCellProps {
  text: string;
  isSelected: boolean;
  onPress: () => void;
}

function FeedbackCell({ text, isSelected, onPress }: FeedbackCellProps) {
  const colors = useColors();
  return (
    <Touchable
      accessibilityRole="checkbox"
      aria-checked={isSelected}
      onPress={onPress}
      style={[
        styles.cell,
        { backgroundColor: isSelected ? colors.brand_color_1 : colors.bg_float },
      ]}
    >
      <ThemedText
        numberOfLines={1}
        tone={isSelected ? 'brand_color_5' : 'text_first'}
        style={[styles.cellText, isSelected && FontWeights.semibold]}
      >
        {text}
      </ThemedText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  panel: { justifyContent: 'space-between', padding: 12 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { ...FontWeights.semibold, fontSize: 15, lineHeight: 22 },
  section: { gap: 6 },
  sectionTitle: { fontSize: 12, lineHeight: 18 },
  cells: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 8 },
  cell: {
    width: '48%',
    height: 34,
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: 8,
  },
  cellText: { fontSize: 13, lineHeight: 18 },
});
