import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path, Rect } from 'react-native-svg';

import { FontWeights } from '@/ui/colors';
import { IconSymbol, type IconSymbolName } from '@/ui/IconSymbol';
import { useColors, useTheme } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

const BACKGROUNDS = {
  light: ['#CFE4FF', '#EEF5FF', '#F5F9FF'],
  dark: ['#1B2A44', '#171D29', '#171717'],
} as const;

/** Background of `EnableDailyScreen`. */
export function EnableBackground() {
  const { colorScheme } = useTheme();
  return <LinearGradient colors={BACKGROUNDS[colorScheme]} style={StyleSheet.absoluteFill} />;
}

const PAPER = {
  light: { sheet: '#FFFFFF', under: '#BCD3F7', line: '#C9DCF8', wave: '#8FBCFB', front: '#7AAEF8' },
  dark: { sheet: '#2A3447', under: '#3A4A69', line: '#465878', wave: '#3D6FC4', front: '#3462B0' },
} as const;

/** Title and illustration: a newspaper on the waves. */
export function EnableTop() {
  const { colorScheme } = useTheme();
  const { sheet, under, line, wave, front } = PAPER[colorScheme];
  return (
    <View style={styles.top}>
      <ThemedText accessibilityRole="header" style={styles.title}>
        我的专属日报
      </ThemedText>
      <ThemedText tone="text_second">昨天订阅里的重要更新，今早五分钟读完</ThemedText>
      <Svg width="100%" viewBox="0 0 340 210" style={styles.picture}>
        <Circle cx={258} cy={62} r={34} fill="#FFC75A" opacity={0.9} />
        <Path d="M0 152c28-20 57-20 85 0s57 20 85 0 57-20 85 0 57 20 85 0v58H0Z" fill={wave} />
        <Rect
          x={104}
          y={26}
          width={128}
          height={156}
          rx={10}
          fill={under}
          transform="rotate(7 168 104)"
        />
        <Rect x={100} y={22} width={128} height={156} rx={10} fill={sheet} />
        <Rect x={116} y={38} width={96} height={14} rx={7} fill="#3D7BF0" />
        <Rect x={116} y={66} width={42} height={42} rx={6} fill={line} />
        <Path
          d="M171 72h38M171 86h38M171 100h24M119 122h90M119 136h90M119 150h58"
          stroke={line}
          strokeWidth={6}
          strokeLinecap="round"
        />
        <Path d="M0 168c28-12 57-12 85 0s57 12 85 0 57-12 85 0 57 12 85 0v42H0Z" fill={front} />
      </Svg>
    </View>
  );
}

const ADVANTAGES: { icon: IconSymbolName; title: string; text: string }[] = [
  {
    icon: 'newspaper',
    title: '只写你订阅的',
    text: '小芯读完你所有频道前一天的更新，按主题整理成几个版块',
  },
  { icon: 'headphones', title: '能读也能听', text: '通勤、早餐时听一遍，字幕跟着声音走' },
  { icon: 'link', title: '每一条都有出处', text: '感兴趣就点开，直达文章或专题' },
];

/** The advantages of a daily briefing. */
export function EnableDescription() {
  const colors = useColors();
  const { colorScheme } = useTheme();
  const background = { backgroundColor: colorScheme === 'dark' ? colors.bg_container : '#FFFFFF' };
  return (
    <View style={[styles.advantages, background]}>
      {ADVANTAGES.map(({ icon, title, text }) => (
        <View key={icon} style={styles.advantage}>
          <View style={[styles.icon, { backgroundColor: colors.brand_color_1 }]}>
            <IconSymbol name={icon} size={22} color={colors.brand_color_5} />
          </View>
          <View style={styles.texts}>
            <ThemedText style={FontWeights.semibold}>{title}</ThemedText>
            <ThemedText tone="text_second" style={styles.text}>
              {text}
            </ThemedText>
          </View>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  top: { alignItems: 'center', gap: 8 },
  title: { fontSize: 28, lineHeight: 38, fontWeight: '700' },
  picture: {
    width: '100%',
    aspectRatio: 340 / 210,
    marginTop: 12,
    borderRadius: 16,
    overflow: 'hidden',
  },
  advantages: { gap: 20, padding: 20, borderRadius: 16 },
  advantage: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  icon: { width: 44, height: 44, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, gap: 2 },
  text: { fontSize: 13, lineHeight: 20 },
});
