import { StyleSheet } from 'react-native';

import { FontWeights } from '@/ui/colors';
import { useAccent } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

/** The heading shares one line with the section's links, on narrow phones too. */
const LARGEST_TEXT = 1.4;

/** Names a section of the home page; what it gathers stands out. */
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
