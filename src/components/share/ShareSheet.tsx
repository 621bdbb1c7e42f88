import { useRouter } from 'expo-router';
import { type Ref, useImperativeHandle, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { withoutHighlights } from '@/components/cards/highlights';
import { copyText } from '@/platform/clipboard';
import type { ShareEntryType, ShareScene } from '@/services/api/types/share';
import { useAnalytics } from '@/shell/analytics/analytics';
import { useWechat, WeChatScene } from '@/shell/wechat/use-wechat';
import { BottomSheetModal, type BottomSheetModalHandle } from '@/ui/BottomSheetModal';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { toast } from '@/ui/toast';
import { useScreenTask } from '@/ui/use-screen-task';
import { WeChatIcon } from '@/ui/WeChatIcon';

import { getShareLinkContent, getShareTextContent, type ShareType } from './copy-templates';
import { ShareAction } from './ShareAction';

export type ShareSheetHandle = BottomSheetModalHandle;

export interface ShareSheetContent {
  title: string;
  /** May contain `<hl>` tags, which aren't shared. */
  description: string;
  url: string;
  /** Thumbnail of the link in WeChat. */
  imageUrl?: string;
  /** "生成图片" (create image) is only offered if this and the next two are set. */
  entryId?: string;
  entryType?: ShareEntryType;
  shareScene?: ShareScene;
  shareType?: ShareType;
  showWechat?: boolean;
  showMoments?: boolean;
  showGenerateImage?: boolean;
  showCopyLink?: boolean;
  showCopyText?: boolean;
}

interface ShareSheetProps extends ShareSheetContent {
  ref?: Ref<ShareSheetHandle>;
  onDismiss?: () => void;
}

/** The share options for a link. Open it with the ref's `present`. */
export function ShareSheet({
  ref,
  title,
  description: markedDescription,
  url,
  imageUrl,
  entryId = '',
  entryType,
  shareScene,
  shareType = 'article',
  showWechat = true,
  showMoments = true,
  showGenerateImage = true,
  showCopyLink = true,
  showCopyText = true,
  onDismiss,
}: ShareSheetProps) {
  const colors = useColors();
  const router = useRouter();
  const { capture } = useAnalytics();
  const { isWeChatInstalled, shareWebpage } = useWechat();
  const sheet = useRef<BottomSheetModalHandle>(null);
  const task = useScreenTask();
  const description = withoutHighlights(markedDescription);
  const dismiss = () => sheet.current?.dismiss();
  useImperativeHandle(ref, () => ({ present: () => sheet.current?.present(), dismiss }));

  const report = (action: string) =>
    capture('share_interacted', {
      content_entity: { entity_type: shareType, entity_id: entryId, entity_title: title },
      share_type: shareType,
      share_action: action,
    });

  const sendToWeChat = async (scene: WeChatScene, action: string) => {
    const page = { title, description, webpageUrl: url, thumbImageUrl: imageUrl ?? '', scene };
    try {
      await shareWebpage(page);
    } catch (error) {
      toast.text((error instanceof Error && error.message) || '分享失败');
      return;
    }
    report(action);
    void dismiss();
  };

  const copy = (text: string, action: string, message: string) =>
    task.run(async () => {
      try {
        await copyText(text);
      } catch {
        toast.text('复制失败');
        return;
      }
      report(action);
      toast.success(message);
      await dismiss();
    });

  const generateImage = () =>
    task.run(async () => {
      report('imageGenerated');
      await dismiss();
      router.push({
        pathname: '/(share)/image',
        params: { entryId, entryType: String(entryType), shareScene: String(shareScene) },
      });
    });

  const iconColor = colors.text_first;
  return (
    <BottomSheetModal ref={sheet} title="分享至" onDismiss={onDismiss}>
      <View style={styles.actions}>
        {showWechat && isWeChatInstalled && (
          <ShareAction
            label="微信好友"
            icon={<WeChatIcon size={28} />}
            onPress={() => sendToWeChat(WeChatScene.Session, 'wechatShared')}
          />
        )}
        {showMoments && isWeChatInstalled && (
          <ShareAction
            label="朋友圈"
            icon={<IconSymbol name="camera.aperture" size={28} color="#07C160" />}
            onPress={() => sendToWeChat(WeChatScene.Timeline, 'momentsShared')}
          />
        )}
        {showGenerateImage && !!entryId && entryType !== undefined && shareScene !== undefined && (
          <ShareAction
            label="生成图片"
            icon={<IconSymbol name="photo" color={iconColor} />}
            onPress={generateImage}
          />
        )}
        {showCopyLink && (
          <ShareAction
            label="复制链接"
            icon={<IconSymbol name="link" color={iconColor} />}
            onPress={() =>
              copy(
                getShareLinkContent(shareType, title, description, url),
                'copyLink',
                '链接已复制',
              )
            }
          />
        )}
        {showCopyText && (
          <ShareAction
            label="复制文本"
            icon={<IconSymbol name="doc.on.clipboard" color={iconColor} />}
            onPress={() =>
              copy(
                getShareTextContent(shareType, title, description, url),
                'copyText',
                '文本已复制',
              )
            }
          />
        )}
      </View>
    </BottomSheetModal>
  );
}

const styles = StyleSheet.create({
  actions: { flexDirection: 'row' },
});
