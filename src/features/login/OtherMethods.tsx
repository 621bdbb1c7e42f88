import type { ReactNode } from 'react';
import { useEffect, useState } from 'react';
import { Keyboard, Pressable, StyleSheet, View } from 'react-native';

import MaterialIcons from '@/platform/material-icons';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { WeChatIcon } from '@/ui/WeChatIcon';

interface OtherMethodsProps {
  onPassword?: () => void;
  /** Omit it if WeChat isn't installed. */
  weChat?: { disabled: boolean; onPress: () => void };
}

/** Buttons for the other login methods. They are hidden while the keyboard is open. */
export function OtherMethods({ onPassword, weChat }: OtherMethodsProps) {
  const colors = useColors();
  const keyboardVisible = useKeyboardVisible();
  if (keyboardVisible) return null;
  return (
    <View style={styles.row}>
      <Method
        label="密码登录"
        icon={<MaterialIcons aria-hidden name="vpn-key" size={22} color={colors.text_second} />}
        onPress={onPassword}
      />
      {weChat && <Method label="微信登录" icon={<WeChatIcon size={26} />} {...weChat} />}
    </View>
  );
}

interface MethodProps {
  label: string;
  icon: ReactNode;
  disabled?: boolean;
  onPress?: () => void;
}

function Method({ label, icon, disabled, onPress }: MethodProps) {
  const colors = useColors();
  return (
    <Pressable
      role="button"
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.method, (pressed || disabled) && styles.faded]}
    >
      <View style={[styles.circle, { borderColor: colors.color_gray_4 }]}>{icon}</View>
      <ThemedText tone="text_second" style={styles.label}>
        {label}
      </ThemedText>
    </Pressable>
  );
}

function useKeyboardVisible(): boolean {
  const [visible, setVisible] = useState(false);
  useEffect(() => {
    const shown = Keyboard.addListener('keyboardDidShow', () => setVisible(true));
    const hidden = Keyboard.addListener('keyboardDidHide', () => setVisible(false));
    return () => {
      shown.remove();
      hidden.remove();
    };
  }, []);
  return visible;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', gap: 48, paddingTop: 32 },
  method: { alignItems: 'center', gap: 8 },
  faded: { opacity: 0.5 },
  circle: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 24,
  },
  label: { fontSize: 12, lineHeight: 18 },
});
