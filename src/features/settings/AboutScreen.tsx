import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { getAgreementUrls } from '@/shell/web/agreement-urls';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors } from '@/ui/theme';
import { ThemedView } from '@/ui/ThemedView';

import { SettingsValueItem } from './SettingsValueItem';

export function AboutScreen() {
  const router = useRouter();
  const colors = useColors();
  const createAgreementOpener = (name: 'service' | 'privacy', title: string) => () =>
    router.push({ pathname: '/webview', params: { url: getAgreementUrls()[name], title } });
  const rows = [
    ['用户服务协议', createAgreementOpener('service', '用户服务协议')],
    ['隐私协议', createAgreementOpener('privacy', '隐私协议')],
    ['备案信息', () => router.push('/(settings)/filing')],
  ] as const;

  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader title="关于潮芯" />
      <View style={styles.rows}>
        {rows.map(([label, open]) => (
          <SettingsValueItem
            key={label}
            label={label}
            arrowColor={colors.text_third}
            onPress={open}
            style={[styles.row, { backgroundColor: colors.bg_container }]}
          />
        ))}
      </View>
    </ThemedView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  rows: { gap: 12, marginTop: 12, marginHorizontal: 16 },
  row: { minHeight: 48, borderRadius: 12 },
});
