import { StyleSheet, View } from 'react-native';

import { IconSymbol, type IconSymbolName } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { Touchable } from '@/ui/Touchable';

interface AuthHeaderProps {
  showBack?: boolean;
  onBack?: () => void;
  showClose?: boolean;
  onClose?: () => void;
  disabled?: boolean;
}

export function AuthHeader({
  showBack = false,
  onBack,
  showClose = false,
  onClose,
  disabled = false,
}: AuthHeaderProps) {
  const colors = useColors();

  const renderButton = (label: string, icon: IconSymbolName, size: number, onPress: () => void) => (
    <Touchable
      role="button"
      aria-label={label}
      disabled={disabled}
      onPress={onPress}
      style={styles.button}
      pressedOpacity={0.5}
    >
      <IconSymbol name={icon} size={size} color={colors.text_first} />
    </Touchable>
  );

  return (
    <View style={styles.row}>
      {showBack && onBack && renderButton('返回', 'chevron.left', 24, onBack)}
      {showClose && onClose && renderButton('关闭', 'xmark', 20, onClose)}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 48, marginLeft: -12 },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
