import {
  ActivityIndicator,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import { IconSymbol, type IconSymbolName } from '@/ui/IconSymbol';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

interface SubscribeButtonProps {
  onClick: () => void;
  /** Whether a request to subscribe or unsubscribe is pending. */
  busy?: boolean;
  styleSheet?: StyleProp<ViewStyle>;
  textColor?: string;
  fontWeight?: TextStyle['fontWeight'];
}

export function SubscribeButton({
  styleSheet,
  textColor = '#2b2b2b',
  fontWeight = '700',
  ...props
}: SubscribeButtonProps) {
  return (
    <Pill
      {...props}
      label="订阅"
      icon="plus"
      color={textColor}
      fontWeight={fontWeight}
      style={[styles.subscribe, styleSheet]}
    />
  );
}

export function SubscribedButton({
  styleSheet,
  textColor = 'rgba(255, 255, 255, 0.7)',
  ...props
}: Omit<SubscribeButtonProps, 'fontWeight'>) {
  return (
    <Pill
      {...props}
      label="已订阅"
      icon="checkmark"
      color={textColor}
      fontWeight="700"
      style={[styles.subscribed, styleSheet]}
    />
  );
}

interface PillProps {
  label: string;
  icon: IconSymbolName;
  color: string;
  fontWeight: TextStyle['fontWeight'];
  busy?: boolean;
  onClick: () => void;
  style: StyleProp<ViewStyle>;
}

function Pill({ label, icon, color, fontWeight, busy = false, onClick, style }: PillProps) {
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-busy={busy}
      hitSlop={8}
      onPress={onClick}
      style={[styles.pill, style]}
    >
      {busy ? (
        <ActivityIndicator size={14} color={color} />
      ) : (
        <IconSymbol name={icon} size={14} color={color} />
      )}
      <ThemedText style={[styles.label, { color, fontWeight }]}>{label}</ThemedText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
    height: 30,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 15,
  },
  subscribe: { backgroundColor: 'rgba(255, 255, 255, 0.95)', borderColor: '#ffffff' },
  subscribed: { borderColor: 'rgba(255, 255, 255, 0.25)' },
  label: { fontSize: 13, lineHeight: 18 },
});
