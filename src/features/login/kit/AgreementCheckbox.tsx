import { Pressable, StyleSheet, View } from 'react-native';

import { spaceKeyProps } from '@/platform/text/space-key';
import { AGREEMENT_TITLES } from '@/shell/web/agreement-urls';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

interface AgreementCheckboxProps {
  agreed: boolean;
  onToggle: () => void;
  onServicePress: () => void;
  onPrivacyPress: () => void;
}

export function AgreementCheckbox({
  agreed,
  onToggle,
  onServicePress,
  onPrivacyPress,
}: AgreementCheckboxProps) {
  const colors = useColors();

  const renderText = (text: string) => (
    <ThemedText tone="text_second" style={styles.text}>
      {text}
    </ThemedText>
  );
  const renderLink = (text: string, onPress: () => void) => (
    <Pressable role="button" hitSlop={LINK_SLOP} onPress={onPress}>
      <ThemedText tone="brand_color_5" style={styles.text}>
        {text}
      </ThemedText>
    </Pressable>
  );

  return (
    <View style={styles.row}>
      <Touchable
        role="checkbox"
        aria-checked={agreed}
        aria-label="同意用户协议和隐私政策"
        hitSlop={4}
        onPress={onToggle}
        {...spaceKeyProps(onToggle)}
        style={[
          styles.circle,
          { borderColor: colors.text_third },
          agreed && { borderColor: colors.brand_color_6, backgroundColor: colors.brand_color_6 },
        ]}
      >
        {agreed && <IconSymbol name="checkmark" size={10} color="#fff" />}
      </Touchable>
      <View style={styles.line}>
        {renderText('已阅读并同意 ')}
        {renderLink(AGREEMENT_TITLES.service, onServicePress)}
        {renderText(' 和 ')}
        {renderLink(AGREEMENT_TITLES.privacy, onPrivacyPress)}
      </View>
    </View>
  );
}

const LINK_SLOP = { top: 10, bottom: 10, left: 5, right: 5 };

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 6 },
  circle: {
    width: 14,
    height: 14,
    marginTop: 3,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 7,
  },
  line: { flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap' },
  text: { fontSize: 12, lineHeight: 20 },
});
