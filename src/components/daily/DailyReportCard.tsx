import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { useEffect } from 'react';
import {
  ActivityIndicator,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

import { LOADING } from '@/components/cards/FeedSkeleton';
import { Colors, FontWeights } from '@/ui/colors';
import { twoDigits } from '@/ui/format/time';
import { useTimeText } from '@/ui/format/use-time-text';
import { IconSymbol } from '@/ui/IconSymbol';
import { FixedScheme, useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import type { DailyCardType } from './card-type';
import { isSameDay } from './days';
import { CardBackground, ClosedEnvelope, OpenedEnvelope, PlayIcon } from './pictures';

interface DailyReportCardProps {
  date: Date;
  cardType: DailyCardType;
  onPress?: () => void;
  onPlayPress?: () => void;
  /** Width of the card without its horizontal margins of 4. */
  width?: number;
  channelCount?: number;
  articleCount?: number;
  voicePlayAddress?: string;
  /** Shows a spinner instead of the play button. */
  isVoiceLoading?: boolean;
  title?: string;
  recReason?: string;
  testID?: string;
}

/** A day's card in the home tab. Only "completed_read" cards follow the dark theme. */
export function DailyReportCard(props: DailyReportCardProps) {
  const size = { width: props.width || undefined, height: useCardHeight() };
  return (
    <View testID={props.testID} style={[styles.place, size]}>
      {renderCard(props)}
    </View>
  );
}

interface DailyCardPlaceholderProps {
  width: number;
  /** Shown after loading, for example a retry button if loading failed. */
  children?: ReactNode;
}

/** Placeholder until the app knows whether there is a briefing. */
export const DailyCardPlaceholder = ({ width, children }: DailyCardPlaceholderProps) => (
  <View
    // Remounts the view after loading: Android keeps an accessibility label whose prop is removed.
    key={children ? 'loaded' : 'loading'}
    {...(!children && LOADING)}
    style={[styles.place, { width, height: useCardHeight() }]}
  >
    <View style={styles.card}>
      <CardBackground />
      <FixedScheme scheme="light">{children}</FixedScheme>
    </View>
  </View>
);

/** The same height in all states, so that the page doesn't jump when a day's state changes. */
const useCardHeight = () => FIXED_HEIGHT + TEXT_HEIGHT * useWindowDimensions().fontScale;

function renderCard(props: DailyReportCardProps) {
  if (props.cardType === 'completed_read') return <CompletedReadCard {...props} />;
  const Card = LIGHT_CARDS[props.cardType] ?? NotTriggeredCard;
  return (
    <FixedScheme scheme="light">
      <Card {...props} />
    </FixedScheme>
  );
}

const shortDate = (date: Date) => `${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;
const isToday = (date: Date) => isSameDay(date, new Date());

function PendingCard({ date }: DailyReportCardProps) {
  return (
    <View style={styles.card}>
      <CardBackground />
      <View style={styles.centre}>
        <ThemedText style={styles.title}>
          {`正在总结「${date.getMonth() + 1}月${date.getDate()}号」的订阅`}
        </ThemedText>
        <ThemedText tone="text_second" style={styles.note}>
          专属日报即将出炉 ...
        </ThemedText>
        <FakeProgressBar />
      </View>
    </View>
  );
}

/** A fake progress bar. The real progress is unknown. */
function FakeProgressBar() {
  const progress = useSharedValue(0);
  useEffect(() => {
    progress.set(withTiming(0.95, { duration: 3000, easing: Easing.out(Easing.cubic) }));
  }, [progress]);
  const barStyle = useAnimatedStyle(() => ({ width: `${progress.get() * 100}%` }));
  return (
    <View style={styles.track}>
      <Animated.View style={[styles.bar, barStyle]}>
        <LinearGradient
          colors={[Colors.light.brand_color_5, '#7BC0FF']}
          start={LEFT}
          end={RIGHT}
          style={StyleSheet.absoluteFill}
        />
      </Animated.View>
    </View>
  );
}

function NotCompletedCard({ date, onPress }: DailyReportCardProps) {
  return (
    <Touchable accessibilityRole="button" onPress={onPress} style={styles.card}>
      <CardBackground />
      <View style={styles.centre}>
        <ThemedText style={styles.title}>
          {`${date.getMonth() + 1}月${date.getDate()}日 专属日报`}
        </ThemedText>
        <MainPill label="点击立即生成" />
      </View>
    </Touchable>
  );
}

function NotTriggeredCard({ onPress }: DailyReportCardProps) {
  return (
    <Touchable accessibilityRole="button" onPress={onPress} style={styles.card}>
      <CardBackground />
      <View style={styles.centre}>
        <ThemedText style={styles.title}>开启我的专属日报</ThemedText>
        <ThemedText tone="text_second" style={styles.note}>
          每天几分钟，读完订阅更新
        </ThemedText>
        <MainPill label="立即开启" />
      </View>
    </Touchable>
  );
}

/** Only looks like a button: the whole card can be pressed. */
function MainPill({ label }: { label: string }) {
  const colors = useColors();
  return (
    <View style={styles.mainPill}>
      <LinearGradient
        colors={[colors.brand_color_6, colors.brand_color_7]}
        start={LEFT}
        end={RIGHT}
        style={StyleSheet.absoluteFill}
      />
      <ThemedText tone="text_white" style={styles.pillLabel}>
        {label}
      </ThemedText>
      <IconSymbol name="chevron.right" size={16} color={colors.text_white} />
    </View>
  );
}

function CompletedUnreadCard(props: DailyReportCardProps) {
  const { date, channelCount = 0, articleCount = 0 } = props;
  const title = useTimeText(() =>
    isToday(date) ? '今日专属日报已送达' : `${shortDate(date)} 专属日报`,
  );
  return (
    <FinishedCard
      {...props}
      background={
        <LinearGradient colors={['#E4F0FF', '#C9E0FF']} style={StyleSheet.absoluteFill} />
      }
      picture={<ClosedEnvelope />}
      title={props.title || title}
      recReason={
        props.recReason ||
        `已为你整理好来自 ${channelCount} 个频道、${articleCount} 篇文章的核心信息，5 分钟可读完`
      }
      pill="点击查看"
      pillColor="#FFFFFF"
    />
  );
}

function CompletedReadCard(props: DailyReportCardProps) {
  const colors = useColors();
  const { date, channelCount = 0, articleCount = 0 } = props;
  const title = useTimeText(() => (isToday(date) ? '今日日报已读' : `${shortDate(date)} 日报已读`));
  return (
    <FinishedCard
      {...props}
      style={[styles.framed, { backgroundColor: colors.bg_modal }]}
      picture={<OpenedEnvelope />}
      title={props.title || title}
      recReason={
        props.recReason || `你已获悉来自 ${channelCount} 个频道、${articleCount} 篇文章的核心信息`
      }
      pill="再去看看"
      pillColor="rgba(123, 192, 255, 0.16)"
    />
  );
}

type FinishedCardProps = Pick<
  DailyReportCardProps,
  'title' | 'recReason' | 'voicePlayAddress' | 'isVoiceLoading' | 'onPress' | 'onPlayPress'
> & {
  background?: ReactNode;
  style?: StyleProp<ViewStyle>;
  picture: ReactNode;
  pill: string;
  pillColor: string;
};

/** A finished briefing. The play button is beside the card, not in it: buttons can't be nested. */
function FinishedCard({
  background,
  style,
  picture,
  title,
  recReason,
  voicePlayAddress,
  isVoiceLoading,
  onPress,
  onPlayPress,
  pill,
  pillColor,
}: FinishedCardProps) {
  const colors = useColors();
  const accent = useAccent();
  const lineHeight = TITLE_LINE * useWindowDimensions().fontScale;
  return (
    <>
      <Touchable
        accessibilityRole="button"
        onPress={onPress}
        style={[styles.card, styles.letter, style]}
      >
        {background}
        <View>{picture}</View>
        <View style={styles.texts}>
          <ThemedText
            numberOfLines={1}
            style={[styles.title, !!voicePlayAddress && styles.besidePlay]}
          >
            {title}
          </ThemedText>
          <ThemedText tone="text_second" numberOfLines={2} style={styles.note}>
            {recReason}
          </ThemedText>
          <View style={[styles.pill, { backgroundColor: pillColor }]}>
            <ThemedText tone={accent} style={styles.pillLabel}>
              {pill}
            </ThemedText>
            <IconSymbol name="chevron.right" size={16} color={colors[accent]} />
          </View>
        </View>
      </Touchable>
      {!!voicePlayAddress && (
        <Touchable
          accessibilityRole="button"
          accessibilityLabel="播放日报"
          hitSlop={8}
          onPress={onPlayPress}
          style={[styles.play, { height: lineHeight }]}
        >
          {isVoiceLoading ? <ActivityIndicator size={24} color={colors[accent]} /> : <PlayIcon />}
        </Touchable>
      )}
    </>
  );
}

const LIGHT_CARDS: Partial<Record<DailyCardType, typeof PendingCard>> = {
  completed_unread: CompletedUnreadCard,
  pending: PendingCard,
  not_completed: NotCompletedCard,
};

const LEFT = { x: 0, y: 0.5 };
const RIGHT = { x: 1, y: 0.5 };

/** A card's height without its texts. */
const FIXED_HEIGHT = 58;
/** Height of a card's texts, which grows with the system's font size. */
const TEXT_HEIGHT = 82;
const TITLE_LINE = 24;
/** Distance from the card's top to its title. Centres the content if the text has two lines. */
const TITLE_TOP = 19;

const styles = StyleSheet.create({
  place: { marginHorizontal: 4 },
  card: { flex: 1, borderRadius: 12, overflow: 'hidden' },
  framed: { borderWidth: 1, borderColor: 'rgba(123, 192, 255, 0.45)' },
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8, padding: 12 },
  letter: { flexDirection: 'row', alignItems: 'center', gap: 14, paddingHorizontal: 14 },
  texts: { flex: 1, alignSelf: 'stretch', gap: 6, paddingVertical: TITLE_TOP },
  title: { ...FontWeights.semibold, fontSize: 17, lineHeight: TITLE_LINE },
  besidePlay: { marginRight: 36 },
  play: { position: 'absolute', top: TITLE_TOP, right: 14, justifyContent: 'center' },
  note: { fontSize: 13, lineHeight: 19 },
  track: {
    width: '70%',
    height: 6,
    marginTop: 6,
    borderRadius: 3,
    overflow: 'hidden',
    backgroundColor: '#FFFFFF',
  },
  bar: { height: '100%', borderRadius: 3, overflow: 'hidden' },
  mainPill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    marginTop: 4,
    paddingVertical: 7,
    paddingLeft: 18,
    paddingRight: 12,
    borderRadius: 18,
    overflow: 'hidden',
  },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-end',
    marginTop: 'auto',
    paddingVertical: 4,
    paddingLeft: 12,
    paddingRight: 6,
    borderRadius: 14,
  },
  pillLabel: { ...FontWeights.medium, fontSize: 13, lineHeight: 20 },
});
