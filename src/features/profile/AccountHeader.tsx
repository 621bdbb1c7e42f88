import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import type { UserInfo } from '@/services/api/types/account';
import { getUserAvatar, getUserDisplayName } from '@/shell/auth/user-display';
import { FontWeights } from '@/ui/colors';
import { FallbackImage } from '@/ui/FallbackImage';
import { IconSymbol } from '@/ui/IconSymbol';
import { CACHE_POLICIES } from '@/ui/image-settings';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

/** Shows the user's avatar and name. A tap opens the account settings. */
export function AccountHeader({ user }: { user: UserInfo | null }) {
  const router = useRouter();
  const colors = useColors();
  const name = user ? getUserDisplayName(user) : '未登录';
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel={`${name}，个人设置`}
      onPress={() => router.push('/profile-settings')}
      style={styles.header}
    >
      {user ? (
        <FallbackImage
          uri={getUserAvatar(user)}
          cachePolicy={CACHE_POLICIES.avatar}
          style={styles.avatar}
        />
      ) : (
        <View style={[styles.placeholder, { backgroundColor: colors.color_gray_0 }]}>
          <IconSymbol name="person.fill" size={40} color={colors.text_third} />
        </View>
      )}
      <View style={styles.line}>
        <ThemedText numberOfLines={1} style={styles.name}>
          {name}
        </ThemedText>
        <IconSymbol name="chevron.right" size={18} color={colors.text_third} />
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  header: { alignSelf: 'center', maxWidth: '100%', alignItems: 'center', gap: 10, padding: 16 },
  avatar: { width: 70, height: 70, borderRadius: 35 },
  placeholder: {
    width: 80,
    height: 80,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 40,
  },
  line: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', paddingLeft: 18 },
  name: { ...FontWeights.semibold, flexShrink: 1, fontSize: 18, lineHeight: 26 },
});
