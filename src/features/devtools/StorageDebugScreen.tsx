import { StyleSheet, View } from 'react-native';

import { systemAlert } from '@/platform/alert';
import { clearAgreement } from '@/shell/consent/agreement-storage';
import { Button } from '@/ui/Button';
import { FontWeights } from '@/ui/colors';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { DevScreen } from './DevScreen';

const HINTS = [
  '• iOS：数据存放在应用的键值存储中（类似 UserDefaults）',
  '• Android：数据存放在同样的键值存储中',
  '• 删除 app 后数据会被清除',
  '• 使用此工具可以快速测试协议弹窗功能',
];

async function forgetAgreement() {
  await clearAgreement();
  systemAlert('成功', '协议同意状态已清除。重启应用后将再次显示协议弹窗。', [{ text: '确定' }]);
}

/** Lets testers reset the accepted agreements, so that the consent dialog appears again. */
export function StorageDebugScreen() {
  const colors = useColors();
  const card = [styles.card, { backgroundColor: colors.bg_container }];
  return (
    <DevScreen title="存储调试">
      <ThemedText style={styles.heading}>存储调试工具</ThemedText>
      <ThemedText tone="text_second" style={styles.text}>
        这些工具仅用于开发测试，可以清除本地存储的数据。
      </ThemedText>
      <View style={card}>
        <ThemedText style={styles.title}>用户协议状态</ThemedText>
        <ThemedText tone="text_third" style={styles.text}>
          {
            '清除后，重启应用将再次显示用户协议弹窗。\n\n该状态保存在应用的键值存储中（类似 iOS 的 UserDefaults），删除应用时会一并清除。'
          }
        </ThemedText>
        <Button
          label="清除协议同意状态"
          color="error_color_6"
          onPress={() => void forgetAgreement()}
          style={styles.button}
        />
      </View>
      <View style={card}>
        <ThemedText tone="text_second" style={styles.title}>
          💡 提示
        </ThemedText>
        {HINTS.map((hint) => (
          <ThemedText key={hint} tone="text_third" style={styles.text}>
            {hint}
          </ThemedText>
        ))}
      </View>
    </DevScreen>
  );
}

const styles = StyleSheet.create({
  heading: { fontWeight: '700', marginBottom: 8, fontSize: 24, lineHeight: 32 },
  text: { fontSize: 14, lineHeight: 20 },
  card: { gap: 8, marginTop: 16, padding: 16, borderRadius: 12 },
  title: { ...FontWeights.semibold },
  button: { marginTop: 8 },
});
