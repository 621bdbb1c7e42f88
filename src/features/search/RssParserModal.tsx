import { useIsFocused } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/ui/Button';
import { FontWeights } from '@/ui/colors';
import { DialogWindow } from '@/ui/DialogWindow';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { CircleSpinner } from './CircleSpinner';
import { ADDING } from './link-detection';

const KINDS: Record<number, string> = { 1: 'RSS', 2: '公众号' };

const REASONS: Record<number, string> = {
  3: '确保您输入的是 RSS 链接，格式正确。如无误，可能是源网站出现问题，换个链接试试吧～',
  4: '由于网络限制或服务器区域性访问策略，该链接暂时无法添加，换个链接试试吧～',
};

interface RssParserModalProps {
  visible: boolean;
  /** The server's status code for the link. */
  status: number;
  type: number;
  onCancel: () => void;
}

/** Shows the progress of adding a channel from a link, or why it failed. */
export function RssParserModal({ visible, status, type, onCancel }: RssParserModalProps) {
  const colors = useColors();
  // The server may recognise the link after the user has opened another page.
  const isOnTop = useIsFocused();
  const isAdding = ADDING.includes(status);
  const reason = REASONS[status];
  const text = isAdding ? KINDS[type] && `检测到是${KINDS[type]}链接` : reason;
  return (
    <DialogWindow visible={visible && isOnTop} gutter={16} coversStatusBar onSystemBack={onCancel}>
      <View style={[styles.card, { backgroundColor: colors.bg_modal }]}>
        <ThemedText style={[styles.title, !!reason && styles.failed]}>
          {isAdding ? '正在添加中...' : '频道添加失败'}
        </ThemedText>
        {!!text && (
          <ThemedText tone="text_second" style={styles.text}>
            {text}
          </ThemedText>
        )}
        {isAdding && (
          <View style={styles.spinner}>
            <CircleSpinner color={colors.brand_color_5} />
          </View>
        )}
        <Button
          label={isAdding ? '取消添加' : '取消'}
          variant="outlined"
          color="color_gray_5"
          onPress={onCancel}
          style={styles.button}
        />
      </View>
    </DialogWindow>
  );
}

const styles = StyleSheet.create({
  card: { width: 300, maxWidth: '100%', padding: 24, borderRadius: 12 },
  title: { ...FontWeights.medium, fontSize: 18, lineHeight: 26, textAlign: 'center' },
  failed: { color: '#ff4d4f' },
  text: { marginTop: 8, fontSize: 14, lineHeight: 21, textAlign: 'center' },
  spinner: { alignItems: 'center', marginTop: 20 },
  button: { marginTop: 24 },
});
