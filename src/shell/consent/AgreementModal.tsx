/*
 * Renders the consent dialog and, above its card, the agreement that the user taps. `onAgree` runs
 * in a transition, which keeps the agree button busy until the promise settles; hiding the dialog
 * is left to the caller. A document closes in two steps: `closing` starts the panel's slide, and
 * the panel's `onClosed` then removes it.
 */
import { useState, useTransition } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { exitApp } from '@/platform/navigation/app-exit';
import { AGREEMENT_TITLES, getAgreementUrls } from '@/shell/web/agreement-urls';
import { Button } from '@/ui/Button';
import { DialogWindow } from '@/ui/DialogWindow';
import { FixedScheme } from '@/ui/theme';

import { DocumentPanel } from './DocumentPanel';

interface AgreementModalProps {
  visible: boolean;
  /** The dialog stays open until the caller sets `visible` to false. */
  onAgree: () => Promise<void>;
  /**
   * Called on every tap on the cancel button, so more than once if the app can't exit.
   */
  onCancel: () => void;
}

/**
 * Spread into `DocumentPanel`, so the field names must match its props.
 */
interface AgreementDocument {
  url: string;
  title: string;
}

/**
 * Asks the user to accept the agreements. Until then, the services that collect or send data aren't
 * started.
 */
export function AgreementModal({ visible, onAgree, onCancel }: AgreementModalProps) {
  // If `onAgree` rejects, React passes the error to the nearest error boundary.
  const [agreeing, startAgreeing] = useTransition();
  const [shownDocument, setShownDocument] = useState<AgreementDocument | null>(null);
  /** The user has declined, but the system doesn't let the app close itself. */
  const [refused, setRefused] = useState(false);
  // Kept apart from `shownDocument`, because clearing that at once would unmount the panel before
  // it has slid out.
  const [closing, setClosing] = useState(false);

  const cancel = () => {
    // The caller is told first, since the app may be gone after `exitApp`.
    onCancel();
    setRefused(!exitApp());
  };

  // Both states are reset together. If `closing` stayed true, the next document would never slide
  // in and would be dropped again.
  const dropDocument = () => {
    setShownDocument(null);
    setClosing(false);
  };

  // `getDocument` is a function so that the URLs are looked up at the tap, not at each render.
  const renderLink = (label: string, getDocument: () => AgreementDocument) => (
    <Pressable role="link" hitSlop={8} onPress={() => setShownDocument(getDocument())}>
      <Text style={styles.link}>{label}</Text>
    </Pressable>
  );

  // The system's back action closes the shown document first. Without a document `closing` stays
  // false, so that the next one doesn't open in the closing state.
  return (
    <DialogWindow
      visible={visible}
      gutter={40}
      coversStatusBar
      onSystemBack={() => setClosing(shownDocument !== null)}
    >
      <FixedScheme scheme="light">
        <View style={styles.card}>
          <Text style={styles.title}>用户协议与隐私政策</Text>
          <Text style={styles.text}>为保障你的合法权益，请阅读并同意</Text>
          <View style={styles.links}>
            {renderLink('《用户协议》', () => ({
              url: getAgreementUrls().service,
              title: AGREEMENT_TITLES.service,
            }))}
            <Text style={styles.text}>和</Text>
            {renderLink('《隐私政策》', () => ({
              url: getAgreementUrls().privacy,
              title: AGREEMENT_TITLES.privacy,
            }))}
          </View>
          {refused && (
            <Text style={[styles.text, styles.refused]}>同意后才能使用，你也可以关闭此页面</Text>
          )}
          <View style={styles.buttons}>
            <Button
              label="取消"
              variant="outlined"
              labelTone="text_second"
              onPress={cancel}
              style={styles.button}
              labelStyle={styles.buttonLabel}
            />
            <Button
              label="同意并继续"
              busy={agreeing}
              onPress={() => startAgreeing(onAgree)}
              style={[styles.button, styles.agree]}
              labelStyle={styles.buttonLabel}
            />
          </View>
        </View>
      </FixedScheme>
      {shownDocument && (
        <DocumentPanel
          {...shownDocument}
          closing={closing}
          onBack={() => setClosing(true)}
          onClosed={dropDocument}
        />
      )}
    </DialogWindow>
  );
}

const BRAND_BLUE = '#339DFF';

// The card is white in both colour schemes, so its colours are fixed.
const styles = StyleSheet.create({
  card: {
    width: '100%',
    maxWidth: 320,
    paddingTop: 24,
    paddingHorizontal: 20,
    paddingBottom: 20,
    borderRadius: 16,
    backgroundColor: '#fff',
  },
  title: {
    marginBottom: 12,
    fontSize: 18,
    lineHeight: 26,
    fontWeight: '600',
    color: '#1a1a1a',
    textAlign: 'center',
  },
  text: { fontSize: 14, lineHeight: 22, color: '#666', textAlign: 'center' },
  refused: { marginTop: 12 },
  links: { flexDirection: 'row', justifyContent: 'center' },
  link: { fontSize: 14, lineHeight: 22, color: BRAND_BLUE },
  buttons: { flexDirection: 'row', gap: 12, marginTop: 20 },
  button: { flex: 1, height: 44, paddingHorizontal: 4 },
  agree: { backgroundColor: BRAND_BLUE },
  buttonLabel: { fontSize: 15 },
});
