import { useRouter } from 'expo-router';
import { useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { getInfoSourceSearchErrorMsg } from '@/components/channel/source-search-error';
import { SearchBox } from '@/components/search/SearchBox';
import { ApiError } from '@/services/http/errors';
import { useLinkedChannel, useLinkSearch } from '@/services/query/search';
import { remountOnAccountChange } from '@/shell/auth/remount-on-account-change';
import { needsNoMessage } from '@/shell/toast-failure';
import { useFailureAlert } from '@/shell/use-screen-alert';
import { FontWeights } from '@/ui/colors';
import { FormScroll } from '@/ui/FormScroll';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';
import { useScreenTask } from '@/ui/use-screen-task';

import { FoundChannel } from './FoundChannel';
import { LinkTip } from './LinkTip';
import { SourceNotFound } from './SourceNotFound';

/**
 * Result of the last search: the link that was searched for, or an error message. Empty if the text
 * wasn't a link.
 */
type Outcome = { link?: string; error?: string };

const LINK_PATTERN = /^https?:\/\//i;

const TIPS = [
  {
    color: '#34C759',
    title: '微信公众号链接获取方式',
    steps: [
      '选择一个想要添加进潮芯的公众号',
      '选择该公众号下任意一篇文章',
      '复制链接并粘贴在此搜索框中',
    ],
  },
  {
    color: '#D54941',
    title: 'RSS 链接获取方式',
    steps: [
      '选择一个想要添加进潮芯的网站',
      '划到网页底部寻找是否有官方RSS链接，若没有可以尝试在 RSSHub等第三方收录库中寻找，需要确认获取的链接是否可用',
      '复制链接并粘贴在此搜索框中',
    ],
  },
];

/** Finds the channel for a pasted link. */
export const QuickCreateTab = remountOnAccountChange(QuickCreate);

function QuickCreate() {
  const colors = useColors();
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const [text, setText] = useState('');
  const [outcome, setOutcome] = useState<Outcome>();
  const { busy: isSearching, run } = useScreenTask();
  const findChannel = useLinkSearch();
  const alertFailure = useFailureAlert();
  const query = text.trim();

  const submit = () => {
    if (!query) return;
    // Only links can be searched for. An empty result shows a hint that says so.
    if (!LINK_PATTERN.test(query)) return setOutcome({});
    run(async (isUnmounted) => {
      setOutcome(undefined);
      try {
        await findChannel(query);
        if (!isUnmounted()) setOutcome({ link: query });
      } catch (error) {
        console.warn('Quick search failed:', error);
        if (isUnmounted() || needsNoMessage(error)) return;
        if (error instanceof ApiError) {
          setOutcome({ error: getInfoSourceSearchErrorMsg(error.code) });
        } else {
          alertFailure(error, '请检查网络连接后重试', '搜索失败');
        }
      }
    });
  };

  const clear = () => {
    setText('');
    setOutcome(undefined);
  };

  return (
    <View style={styles.screen}>
      <FormScroll bottomPadding={110} contentStyle={styles.content}>
        <View style={styles.intro}>
          <View style={[styles.mark, { backgroundColor: colors.brand_color_5 }]}>
            <IconSymbol name="bolt.fill" size={22} color={colors.text_white} />
          </View>
          <ThemedText style={styles.title}>快捷创建频道</ThemedText>
          <ThemedText tone="text_third" style={styles.text}>
            粘贴一个链接，即刻创建你的订阅频道
          </ThemedText>
        </View>
        <SearchBox
          placeholder="在此粘贴链接"
          value={text}
          onChangeText={setText}
          onSubmit={submit}
          editable={!isSearching}
          inputMode="url"
          style={[
            styles.box,
            {
              borderColor: colors.brand_color_5,
              boxShadow: `0px 0px 10px ${colors.brand_color_3}`,
            },
          ]}
        >
          {text !== '' && !isSearching && (
            <Pressable
              accessibilityRole="button"
              accessibilityLabel="清空"
              hitSlop={10}
              onPress={clear}
            >
              <IconSymbol name="xmark" size={18} color={colors.text_third} />
            </Pressable>
          )}
        </SearchBox>
        {query === '' && TIPS.map((tip) => <LinkTip key={tip.title} {...tip} />)}
        {query !== '' && isSearching && (
          <ActivityIndicator size="large" color={colors.brand_color_6} style={styles.result} />
        )}
        {query !== '' && !isSearching && outcome && <Result {...outcome} />}
      </FormScroll>
      {query === '' && (
        <Touchable
          accessibilityRole="button"
          onPress={() => router.push('/feedback')}
          style={[styles.feedback, { bottom: bottom + 50, backgroundColor: colors.brand_color_5 }]}
        >
          <IconSymbol name="envelope.open" size={18} color={colors.text_white} />
          <ThemedText tone="text_white" style={[styles.text, styles.shrinking]}>
            未成功添加？点此反馈
          </ThemedText>
        </Touchable>
      )}
    </View>
  );
}

function Result({ link = '', error }: Outcome) {
  const channel = useLinkedChannel(link);
  if (channel) return <FoundChannel channel={channel} />;
  if (!error) return <SourceNotFound />;
  return (
    <ThemedText tone="error_color_5" style={[styles.text, styles.result]}>
      {error}
    </ThemedText>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { gap: 16, paddingTop: 24 },
  intro: { alignItems: 'center', gap: 6 },
  mark: {
    width: 35,
    height: 35,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
  },
  title: { ...FontWeights.semibold, fontSize: 18, lineHeight: 26 },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
  shrinking: { flexShrink: 1 },
  box: { height: 50, borderWidth: 1 },
  result: { marginTop: 24 },
  feedback: {
    position: 'absolute',
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    // Not a fixed width: the label grows with the system's font size.
    minWidth: 188,
    maxWidth: '92%',
    minHeight: 38,
    paddingHorizontal: 12,
    borderRadius: 19,
  },
});
