import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { spaceKeyProps } from '@/platform/text/space-key';
import { BottomSheetModal, type BottomSheetModalHandle } from '@/ui/BottomSheetModal';
import { Button } from '@/ui/Button';
import { FontWeights } from '@/ui/colors';
import { SheetScrollView } from '@/ui/sheet-parts';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import {
  CONTENT_TYPE_OPTIONS,
  LENGTH_TYPE_OPTIONS,
  NO_FILTER,
  SOURCE_CHANNEL_OPTIONS,
  toggleContentType,
  type TopicFeedFilter,
} from './feed-filter';

export interface TopicFilterSheetHandle {
  /** Opens the sheet with this filter selected, or with the last selection. */
  present: (filter?: TopicFeedFilter) => void;
  dismiss: () => void;
}

interface TopicFilterSheetProps {
  ref?: Ref<TopicFilterSheetHandle>;
  onConfirm: (filter: TopicFeedFilter) => void;
}

/** Filters for a topic's articles. A selection applies only after "确定". */
export function TopicFilterSheet({ ref, onConfirm }: TopicFilterSheetProps) {
  const accent = useAccent();
  const sheet = useRef<BottomSheetModalHandle>(null);
  const [chosen, setChosen] = useState(NO_FILTER);
  const { contentTypes, sourceChannel, lengthType } = chosen;

  useImperativeHandle(ref, () => ({
    present: (filter) => {
      if (filter) setChosen(filter);
      sheet.current?.present();
    },
    dismiss: () => void sheet.current?.dismiss(),
  }));

  const confirm = () => {
    onConfirm(chosen);
    void sheet.current?.dismiss();
  };

  return (
    <BottomSheetModal ref={sheet} title="筛选">
      <SheetScrollView contentContainerStyle={styles.sections}>
        <Section title="内容类型">
          {CONTENT_TYPE_OPTIONS.map(({ label, value }) => (
            <Option
              key={label}
              role="checkbox"
              label={label}
              isChosen={value ? contentTypes.includes(value) : contentTypes.length === 0}
              onPress={() =>
                setChosen({ ...chosen, contentTypes: toggleContentType(contentTypes, value) })
              }
            />
          ))}
        </Section>
        <Section title="来源频道">
          {SOURCE_CHANNEL_OPTIONS.map(({ label, value }) => (
            <Option
              key={label}
              label={label}
              isChosen={value === sourceChannel}
              onPress={() => setChosen({ ...chosen, sourceChannel: value })}
            />
          ))}
        </Section>
        <Section title="原文字数">
          {LENGTH_TYPE_OPTIONS.map(({ label, value }) => (
            <Option
              key={label}
              label={label}
              isChosen={value === lengthType}
              onPress={() => setChosen({ ...chosen, lengthType: value })}
            />
          ))}
        </Section>
      </SheetScrollView>
      <View style={styles.buttons}>
        <Button
          label="重置"
          variant="outlined"
          color={accent}
          labelTone={accent}
          onPress={() => setChosen(NO_FILTER)}
          style={styles.button}
        />
        <Button label="确定" color="brand_color_6" onPress={confirm} style={styles.button} />
      </View>
    </BottomSheetModal>
  );
}

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.section}>
    <ThemedText style={styles.heading}>{title}</ThemedText>
    <View style={styles.options}>{children}</View>
  </View>
);

interface OptionProps {
  role?: 'radio' | 'checkbox';
  label: string;
  isChosen: boolean;
  onPress: () => void;
}

function Option({ role = 'radio', label, isChosen, onPress }: OptionProps) {
  const colors = useColors();
  const accent = useAccent();
  return (
    <Touchable
      role={role}
      aria-checked={isChosen}
      onPress={onPress}
      {...spaceKeyProps(onPress)}
      style={[
        styles.option,
        isChosen
          ? { borderColor: colors[accent], backgroundColor: colors.brand_color_1 }
          : { borderColor: colors.color_gray_4 },
      ]}
    >
      <ThemedText tone={isChosen ? accent : 'text_second'} style={styles.label}>
        {label}
      </ThemedText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  sections: { gap: 20 },
  section: { gap: 10 },
  heading: { ...FontWeights.semibold, fontSize: 15, lineHeight: 22 },
  options: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 8 },
  option: {
    width: '48.5%',
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 10,
  },
  label: { fontSize: 14, lineHeight: 20 },
  buttons: { flexDirection: 'row', gap: 12, paddingTop: 20 },
  button: { flex: 1, minHeight: 44 },
});
