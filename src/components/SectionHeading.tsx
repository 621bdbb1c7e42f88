import { StyleSheet } from 'react-native';

import { FontWeights } from '@/ui/colors';
import { useAccent } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

/** Maximum font scale: on narrow phones, the heading and the links must fit on one line. */
const LARGEST_TEXT = 1.4;

/** Heading of a section in the home tab. `subject` is highlighted. */
export function SectionHeading({ lead, subject }: { lead: string; subject: string }) {
  const accent = useAccent();
  return (
    <ThemedText
      accessibilityRole="header"
      maxFontSizeMultiplier={LARGEST_TEXT}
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
