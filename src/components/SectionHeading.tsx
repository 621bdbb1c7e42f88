import { StyleSheet } from 'react-native';

import { FontWeights } from '@/ui/colors';
import { useAccent } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

/** On narrow phones, the heading must fit on one line with the controls beside it. */
const MAX_FONT_SCALE = 1.4;

/** Heading of a section in the home tab. `subject` is highlighted. */
export function SectionHeading({ lead, subject }: { lead: string; subject: string }) {
  const accent = useAccent();
  return (
    <ThemedText
      accessibilityRole="header"
      maxFontSizeMultiplier={MAX_FONT_SCALE}
      style={styles.heading}
    >
      {lead}
      <ThemedText tone={accent} style={styles.heading}>
        {subject}
      </ThemedText>
    </ThemedText>
  );
}

const styles = StyleSheet.create({
  heading: { ...FontWeights.semibold, fontSize: 19, lineHeight: 27 },
});
