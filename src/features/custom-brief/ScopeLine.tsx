import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTextLines } from '@/platform/text/text-lines';
import type { CustomBriefRecord } from '@/services/api/types/custom-brief';
import type { ColorToken } from '@/ui/colors';
import { ThemedText } from '@/ui/ThemedText';

import { historyScopeLine, historyScopeLineCompact } from './brief-history';

/** More characters than fit into one line on any screen. A brief can name hundreds of channels. */
const MAX_LENGTH = 200;

interface ScopeLineProps {
  brief: CustomBriefRecord;
  tone: ColorToken;
}

/**
 * The sources, time range and depth of a brief in one line. If the names of all sources don't fit,
 * only the first name and the number of sources are shown.
 */
export function ScopeLine({ brief, tone }: ScopeLineProps) {
  const [isTooLong, setTooLong] = useState(false);
  const full = historyScopeLine(brief).slice(0, MAX_LENGTH);
  const compact = historyScopeLineCompact(brief);
  return (
    <View>
      <ThemedText numberOfLines={1} tone={tone} style={styles.line}>
        {isTooLong && compact ? compact : full}
      </ThemedText>
      {compact && !isTooLong && <WrapDetector text={full} onWrap={() => setTooLong(true)} />}
    </View>
  );
}

/** Invisible copy of the text. Calls `onWrap` if the text is too long for one line. */
function WrapDetector({ text, onWrap }: { text: string; onWrap: () => void }) {
  const measured = useTextLines((lines) => lines.length > 1 && onWrap());
  return (
    <ThemedText {...measured} aria-hidden style={[styles.line, styles.unseen]}>
      {text}
    </ThemedText>
  );
}

const styles = StyleSheet.create({
  line: { fontSize: 13, lineHeight: 20 },
  unseen: { position: 'absolute', top: 0, left: 0, right: 0, opacity: 0 },
});
