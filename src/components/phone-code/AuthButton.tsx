import { StyleSheet } from 'react-native';

import { Button } from '@/ui/Button';
import type { ColorToken } from '@/ui/colors';

interface AuthButtonProps {
  title: string;
  onPress: () => void;
  disabled?: boolean;
  loading?: boolean;
  loadingText?: string;
  color?: ColorToken;
}

export function AuthButton({
  title,
  loading = false,
  loadingText = '加载中...',
  color = 'brand_color_5',
  ...props
}: AuthButtonProps) {
  return (
    <Button
      {...props}
      label={title}
      size="large"
      color={color}
      disabledColor="brand_color_3"
      busy={loading}
      busyLabel={loadingText}
      style={styles.button}
      labelStyle={styles.label}
    />
  );
}

const styles = StyleSheet.create({
  button: { minHeight: 50 },
  label: { fontWeight: '700' },
});
