import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import Svg, { Circle, Path, Rect } from 'react-native-svg';

import { Button } from '@/ui/Button';
import { FontWeights } from '@/ui/colors';
import { DialogWindow } from '@/ui/DialogWindow';
import { useTheme } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { usePopUp } from './use-pop-up';

interface DailyReportNotificationModalProps {
  visible: boolean;
  channelCount: number;
  articleCount: number;
  minutes?: number;
  /** Both callbacks are called after the closing animation. */
  onReadNow: () => void;
  onLater: () => void;
}

/** Can only be closed with its two buttons. */
export function DailyReportNotificationModal({
  visible,
  channelCount,
  articleCount,
  minutes = 5,
  onReadNow,
  onLater,
}: DailyReportNotificationModalProps) {
  const { style, close } = usePopUp(visible);
  return (
    <DialogWindow visible={visible} gutter={32} coversStatusBar onSystemBack={() => {}}>
      <Animated.View style={[styles.card, style]}>
        <Background />
        <ThemedText style={styles.text}>
          潮芯已将你当前订阅的
          <Count value={channelCount} />
          个频道前一天发布的
          <Count value={articleCount} />
          {`篇文章汇总成专属日报，${minutes}分钟即可读完~`}
        </ThemedText>
        <Button
          variant="gradient"
          size="large"
          label="立即阅读"
          onPress={() => close(onReadNow)}
          style={styles.button}
        />
        <Touchable accessibilityRole="button" onPress={() => close(onLater)} style={styles.later}>
          <ThemedText tone="text_second">等会再读</ThemedText>
        </Touchable>
      </Animated.View>
    </DialogWindow>
  );
}

const Count = ({ value }: { value: number }) => (
  <ThemedText tone="brand_color_5" style={[styles.text, FontWeights.semibold]}>
    {value}
  </ThemedText>
);

const PALETTES = {
  light: { colors: ['#BFDCFF', '#FFFFFF'], letter: '#FFFFFF', flap: '#9CC4FF', line: '#C9DCF8' },
  dark: { colors: ['#234272', '#242424'], letter: '#3A465C', flap: '#5C8FD8', line: '#5A6C8C' },
} as const;

/** An envelope on waves. */
function Background() {
  const { colors, letter, flap, line } = PALETTES[useTheme().colorScheme];
  return (
    <View style={styles.background}>
      <LinearGradient colors={colors} locations={[0, 0.62]} style={StyleSheet.absoluteFill} />
      <View style={styles.picture}>
        <Svg width="100%" height="100%" viewBox="0 0 300 180">
          <Circle cx={226} cy={52} r={22} fill="#FFC75A" />
          <Path
            d="M0 132c25-16 50-16 75 0s50 16 75 0 50-16 75 0 50 16 75 0v30H0Z"
            fill={flap}
            opacity={0.4}
          />
          <Path d="M92 76 144 40q6-4 12 0l52 36v60q0 8-8 8H100q-8 0-8-8Z" fill={flap} />
          <Rect x={106} y={44} width={88} height={80} rx={6} fill={letter} />
          <Path
            d="M118 60h64M118 74h64M118 88h40"
            stroke={line}
            strokeWidth={6}
            strokeLinecap="round"
          />
          <Path d="m92 82 50 32q8 5 16 0l50-32v54q0 8-8 8H100q-8 0-8-8Z" fill={letter} />
          <Path d="m92 82 50 32q8 5 16 0l50-32" fill="none" stroke={line} strokeWidth={2} />
        </Svg>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    width: '100%',
    maxWidth: 320,
    alignItems: 'center',
    paddingTop: 190,
    paddingHorizontal: 24,
    paddingBottom: 12,
    borderRadius: 20,
    overflow: 'hidden',
  },
  background: StyleSheet.absoluteFill,
  picture: { aspectRatio: 300 / 180 },
  text: { fontSize: 16, lineHeight: 26, textAlign: 'center' },
  button: { alignSelf: 'stretch', marginTop: 20 },
  later: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 24 },
});
