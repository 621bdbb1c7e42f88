import { Image } from 'expo-image';
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { LoadFailed } from '@/components/loading/LoadFailed';
import { tryAgain } from '@/components/loading/try-again';
import { ShareAction } from '@/components/share/ShareAction';
import { downloadPicture, usePictureSaving } from '@/components/use-picture-saving';
import { useRouteParams } from '@/platform/navigation/route-params';
import { messageForReader } from '@/services/http/errors';
import { useShareImage } from '@/services/query/share';
import { useWechat, WeChatScene } from '@/shell/wechat/use-wechat';
import { Button } from '@/ui/Button';
import { useColumn } from '@/ui/column';
import { IconSymbol } from '@/ui/IconSymbol';
import { DEFAULT_TRANSITION } from '@/ui/image-settings';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';
import { toast } from '@/ui/toast';
import { useScreenTask } from '@/ui/use-screen-task';
import { WeChatIcon } from '@/ui/WeChatIcon';

const SWATCHES = [
  { theme: 0, name: '浅绿', color: '#E8F5E9', border: '#C8E6C9' },
  { theme: 1, name: '浅蓝', color: '#E3F2FD', border: '#90CAF9' },
  { theme: 2, name: '靛蓝', color: '#5C6BC0', border: '#3F51B5' },
  { theme: 3, name: '深蓝', color: '#1A237E', border: '#0D1642' },
];

/** Shows the picture that the server makes of something shared, to be sent or kept. */
export function ShareImageScreen() {
  const { entryId, entryType, shareScene } = useRouteParams<
    'entryId' | 'entryType' | 'shareScene'
  >();
  const query = useShareImage(Number(shareScene), entryId, Number(entryType));
  const [theme, setTheme] = useState(0);
  const [ratio, setRatio] = useState(667 / 375);
  const images = query.data?.images ?? [];
  const url = images.find((image) => image.theme === theme)?.url || images[0]?.url;

  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader title="生成分享图" />
      <ScrollView contentContainerStyle={styles.page}>
        {url ? (
          <Preview key={url} url={url} ratio={ratio} onRatio={setRatio} />
        ) : (
          <Waiting query={query} />
        )}
      </ScrollView>
      <View role="radiogroup" aria-label="配色" style={styles.swatches}>
        {SWATCHES.filter((swatch) => images.some((image) => image.theme === swatch.theme)).map(
          (swatch) => (
            <Pressable
              key={swatch.theme}
              role="radio"
              aria-checked={swatch.theme === theme}
              accessibilityLabel={swatch.name}
              hitSlop={6}
              onPress={() => setTheme(swatch.theme)}
              style={[
                styles.swatch,
                { backgroundColor: swatch.color },
                swatch.theme === theme && { borderWidth: 3, borderColor: swatch.border },
              ]}
            />
          ),
        )}
      </View>
      <Actions url={url} />
    </ThemedView>
  );
}

function Waiting({ query }: { query: ReturnType<typeof useShareImage> }) {
  const router = useRouter();
  const colors = useColors();
  const { isFetching, isFetched, isPaused, error, refetch } = query;
  if (isFetching) {
    return (
      <View style={styles.notice}>
        <ActivityIndicator size="large" color={colors.brand_color_6} />
        <ThemedText tone="text_second">正在生成分享图片...</ThemedText>
      </View>
    );
  }
  // An address that names nothing is never asked for.
  if (!isFetched && !isPaused) return null;
  return (
    <View style={styles.notice}>
      <ThemedText tone="text_second" style={styles.message}>
        {messageForReader(error) ?? '加载失败，请稍后重试'}
      </ThemedText>
      <View style={styles.buttons}>
        <Button label="返回" variant="outlined" onPress={() => router.back()} />
        <Button label="重试" onPress={() => tryAgain(refetch)} />
      </View>
    </View>
  );
}

interface PreviewProps {
  url: string;
  /** Height over width: that of the picture shown last, until this one's is known. */
  ratio: number;
  onRatio: (ratio: number) => void;
}

function Preview({ url, ratio, onRatio }: PreviewProps) {
  const colors = useColors();
  const column = useColumn();
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>('loading');
  const width = column.width - 32;
  const size = { width, height: width * ratio };

  if (state === 'failed') {
    return <LoadFailed onRetry={() => setState('loading')} style={size} />;
  }
  return (
    <View style={[styles.preview, size, { backgroundColor: colors.color_gray_3 }]}>
      {state === 'loading' && (
        <ActivityIndicator
          size="large"
          color={colors.brand_color_6}
          style={StyleSheet.absoluteFill}
        />
      )}
      <Image
        source={{ uri: url }}
        accessibilityLabel="分享图片"
        contentFit="cover"
        transition={DEFAULT_TRANSITION}
        onLoad={({ source }) => {
          if (source.width > 0) onRatio(source.height / source.width);
          setState('shown');
        }}
        onError={() => setState('failed')}
        style={styles.picture}
      />
    </View>
  );
}

function Actions({ url }: { url?: string }) {
  const colors = useColors();
  const { bottom } = useSafeAreaInsets();
  const { isWeChatInstalled, shareImage } = useWechat();
  const sharing = useScreenTask();
  const album = usePictureSaving({
    name: '图片',
    purpose: '保存分享图片到相册',
    filePrefix: 'share_',
  });

  const send = (scene: WeChatScene) => {
    if (!isWeChatInstalled) return toast.text('请先安装微信');
    if (!url) return;
    sharing.run(async () => {
      try {
        await shareImage({ imageUrl: await downloadPicture(url, 'share_wechat_'), scene });
      } catch (error) {
        toast.text((error instanceof Error && error.message) || '分享失败');
      }
    });
  };

  const cannotSend = sharing.busy || !url;
  return (
    <View
      style={[styles.actions, { paddingBottom: bottom + 16, borderColor: colors.border_primary }]}
    >
      <ShareAction
        label="微信好友"
        icon={<WeChatIcon size={28} />}
        disabled={cannotSend}
        onPress={() => send(WeChatScene.Session)}
      />
      <ShareAction
        label="朋友圈"
        icon={<IconSymbol name="camera.aperture" size={28} color="#07C160" />}
        disabled={cannotSend}
        onPress={() => send(WeChatScene.Timeline)}
      />
      <ShareAction
        label={album.isSaving ? '保存中...' : '保存图片'}
        icon={<IconSymbol name="photo" color={colors.text_first} />}
        disabled={album.isSaving || !url}
        onPress={() => {
          if (url) void album.save(url);
        }}
      />
      {album.PermissionHolder}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  page: { flexGrow: 1, padding: 16 },
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16 },
  message: { textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 12 },
  preview: { borderRadius: 16, overflow: 'hidden' },
  picture: { flex: 1, borderRadius: 16 },
  swatches: { flexDirection: 'row', justifyContent: 'center', gap: 16, paddingVertical: 12 },
  swatch: {
    width: 40,
    height: 40,
    borderWidth: 2,
    borderColor: 'transparent',
    borderRadius: 20,
  },
  actions: {
    flexDirection: 'row',
    paddingTop: 16,
    paddingHorizontal: 16,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
});
