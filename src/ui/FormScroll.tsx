import type { ReactNode } from 'react';
import {
  KeyboardAvoidingView,
  ScrollView,
  StyleSheet,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

interface FormScrollProps {
  /** Padding below the last field, in addition to the safe-area inset. */
  bottomPadding?: number;
  contentStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A scrolling form. It ends above the keyboard and scrolls to the focused field. */
export function FormScroll({ bottomPadding = 20, contentStyle, children }: FormScrollProps) {
  const { bottom } = useSafeAreaInsets();
  return (
    <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={20} style={styles.page}>
      <ScrollView
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        contentContainerStyle={[
          styles.content,
          { paddingBottom: bottom + bottomPadding },
          contentStyle,
        ]}
      >
        {children}
      </ScrollView>
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { gap: 12, paddingHorizontal: 16, paddingTop: 8 },
});
