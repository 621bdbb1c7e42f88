export interface AlertButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
}

export const CONFIRM_ONLY: AlertButton[] = [{ text: '确定' }];
