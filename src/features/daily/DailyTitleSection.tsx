import { StyleSheet, View } from 'react-native';
import Svg, { Path, Text } from 'react-native-svg';

import { BRAND_NAME } from '@/brand';
import { Fonts } from '@/ui/colors';
import { FallbackImage } from '@/ui/FallbackImage';
import { CACHE_POLICIES } from '@/ui/image-settings';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { briefingUserName } from './briefing-user-name';

interface DailyTitleSectionProps {
  userNickname?: string;
  userId?: string;
  userAvatar?: string;
}

/** Title of the briefing, and the user for whom it was generated. */
export function DailyTitleSection({ userNickname, userId, userAvatar }: DailyTitleSectionProps) {
  const colors = useColors();
  const line = { borderColor: colors.text_first };
  return (
    <View style={styles.title}>
      <Masthead />
      <View style={styles.user}>
        <ThemedText numberOfLines={1} style={styles.name}>
          {`@${briefingUserName({ user_nickname: userNickname, user_id: userId })}`}
        </ThemedText>
        {!!userAvatar && (
          <FallbackImage
            uri={userAvatar}
            cachePolicy={CACHE_POLICIES.avatar}
            style={styles.avatar}
          />
        )}
      </View>
      <View style={[styles.rules, line]} />
    </View>
  );
}

/** The title as an SVG, with waves on both sides. */
function Masthead() {
  const ink = useColors().text_first;
  return (
    <Svg width="100%" viewBox="0 0 360 84" style={styles.masthead}>
      <Text
        x={180}
        y={62}
        fill={ink}
        fontSize={56}
        fontWeight="700"
        fontFamily={Fonts.serif}
        textAnchor="middle"
      >
        {`${BRAND_NAME}日报`}
      </Text>
      {[0, 310].map((x) => (
        <Path
          key={x}
          d={`M${x} 36q6.25-7 12.5 0t12.5 0 12.5 0 12.5 0M${x} 46q6.25-7 12.5 0t12.5 0 12.5 0 12.5 0`}
          stroke={ink}
          strokeWidth={2}
          fill="none"
        />
      ))}
    </Svg>
  );
}

const styles = StyleSheet.create({
  title: { alignItems: 'center', gap: 8 },
  masthead: { width: '100%', aspectRatio: 360 / 84 },
  user: { flexDirection: 'row', alignItems: 'center', gap: 6, maxWidth: '100%' },
  name: { flexShrink: 1, fontSize: 15, lineHeight: 22 },
  avatar: { width: 20, height: 20, borderRadius: 10 },
  rules: { width: '100%', height: 5, marginTop: 4, borderTopWidth: 2, borderBottomWidth: 1 },
});
