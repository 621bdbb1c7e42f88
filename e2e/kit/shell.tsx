// The overlays of the shell: a guide, and popups that are shown one after another.
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { FeatureGuideProvider, useGuideTarget } from '@/shell/guides/FeatureGuideProvider';
import type { GuideStep } from '@/shell/guides/guide-steps';
import { ScreenGuide } from '@/shell/guides/ScreenGuide';
import { ModalQueueProvider, useModalQueue, useModalSlot } from '@/shell/popups/ModalQueueProvider';
import { Button } from '@/ui/Button';
import { DialogWindow } from '@/ui/DialogWindow';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';

import { Section } from './ui';

const STEPS: GuideStep[] = [
  { id: 'kit_top', text: '三种视图，随你挑选', direction: 'down' },
  { id: 'kit_bottom', text: '跳转查看日报与专题', direction: 'up' },
];

export default function ShellPage() {
  return (
    <FeatureGuideProvider>
      <ModalQueueProvider>
        <ThemedView style={styles.screen}>
          <Target id="kit_top" />
          <Popups />
          <Target id="kit_bottom" />
          <ScreenGuide name="kit" steps={STEPS} />
        </ThemedView>
      </ModalQueueProvider>
    </FeatureGuideProvider>
  );
}

function Target({ id }: { id: string }) {
  const view = useGuideTarget(id);
  return (
    <View ref={view} collapsable={false} style={styles.target}>
      <ThemedText>{id}</ThemedText>
    </View>
  );
}

function Popups() {
  const { requestShow } = useModalQueue();
  return (
    <Section title="弹窗排队">
      <Button
        label="三个弹窗"
        onPress={() => {
          requestShow('first');
          requestShow('later', { priority: 1 });
          requestShow('urgent', { priority: 10 });
        }}
      />
      <Popup id="first" />
      <Popup id="later" />
      <Popup id="urgent" />
    </Section>
  );
}

function Popup({ id }: { id: string }) {
  const { release } = useModalQueue();
  const hasTurn = useModalSlot(id);
  const [closed, setClosed] = useState(false);
  const close = () => {
    setClosed(true);
    release(id);
  };
  return (
    <DialogWindow visible={hasTurn && !closed} gutter={40} onSystemBack={close}>
      <ThemedView style={styles.popup}>
        <ThemedText>{`弹窗 ${id}`}</ThemedText>
        <Button label="知道了" onPress={close} />
      </ThemedView>
    </DialogWindow>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'space-between', padding: 24 },
  target: { alignSelf: 'center', padding: 12 },
  popup: { alignItems: 'center', gap: 16, padding: 24, borderRadius: 12 },
});
