import type { ReactNode } from 'react';
import { KeyboardAvoidingView, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { LoadingHud } from '@/ui/LoadingHud';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import type { LoadingHudState } from '@/ui/use-loading-hud';

interface LoginFrameProps {
  header: ReactNode;
  title: string;
  hud: LoadingHudState;
  /** Shown at the bottom of the screen. */
  footer?: ReactNode;
  children: ReactNode;
}

/** The common layout of the login screens. A tap beside the controls closes the keyboard. */
export function LoginFrame({ header, title, hud, footer, children }: LoginFrameProps) {
  const colors = useColors();
  const { top, bottom } = useSafeAreaInsets();
  return (
    <KeyboardAvoidingView
      behavior="padding"
      style={[styles.screen, { paddingTop: top, backgroundColor: colors.color_gray_0 }]}
    >
      <ScrollView
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.page, { paddingBottom: bottom + 24 }]}
      >
        {header}
        <ThemedText role="heading" style={styles.title}>
          {title}
        </ThemedText>
        {children}
        <View style={styles.footer}>{footer}</View>
      </ScrollView>
      <LoadingHud {...hud.hud} onAutoHide={hud.hideHud} />
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  page: { flexGrow: 1, width: '100%', maxWidth: 480, alignSelf: 'center', paddingHorizontal: 24 },
  title: { marginTop: 24, marginBottom: 32, fontSize: 24, lineHeight: 34, fontWeight: '600' },
  footer: { marginTop: 'auto' },
});
