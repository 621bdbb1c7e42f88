import { Image } from 'expo-image';
import type { ReactNode } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { UserInfo } from '@/services/api/types/account';
import { useAssistantQrCode } from '@/services/query/user';
import { ASSISTANT_CODE_URL, ASSISTANT_GUIDE_URL, ASSISTANT_LOCKED_URL } from '@/settings';
import { FontWeights } from '@/ui/colors';
import { IconSymbol } from '@/ui/IconSymbol';
import { useImageDownload } from '@/ui/image-viewer/use-image-download';
import { PermissionDialog } from '@/ui/PermissionDialog';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';
import { Touchable } from '@/ui/Touchable';
import { WeChatIcon } from '@/ui/WeChatIcon';

import { AccountGate } from './AccountGate';
import { useWechatBinding } from './use-wechat-binding';

const TITLE = '在微信中使用潮芯';

export function HelperScreen() {
  return <AccountGate title={TITLE}>{(user) => <Helper user={user} />}</AccountGate>;
}

/** Two steps: link WeChat to the account, then add the assistant in WeChat by its QR code. */
function Helper({ user }: { user: UserInfo }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader title={TITLE} />
      <ScrollView contentContainerStyle={[styles.page, { paddingBottom: bottom + 24 }]}>
        <Steps user={user} />
        <ThemedText role="heading" style={styles.heading}>
          使用方式
        </ThemedText>
        <Image source={ASSISTANT_GUIDE_URL} contentFit="contain" style={styles.guide} />
      </ScrollView>
    </ThemedView>
  );
}

function Steps({ user }: { user: UserInfo }) {
  const colors = useColors();
  const { isBound, isBinding, handleBindWechat } = useWechatBinding(user);
  const qrCode = useAssistantQrCode();
  const qrCodeUrl = qrCode.data ?? ASSISTANT_CODE_URL;
  const imageDownload = useImageDownload({
    fileName: () => `tidewick_qrcode_${Date.now()}.png`,
    texts: {
      saved: '二维码已保存到相册',
      notDownloaded: '下载失败，请重试',
      notSaved: '保存失败，请重试',
    },
  });

  return (
    <>
      <Step text="1.前往微信绑定潮芯账户 同步内容至阅读历史">
        {isBound ? (
          <View style={styles.chip}>
            <IconSymbol name="checkmark.circle.fill" size={18} color={colors.success_color_6} />
            <ThemedText tone="success_color_6" style={styles.done}>
              已完成绑定
            </ThemedText>
          </View>
        ) : (
          <Touchable
            accessibilityRole="button"
            accessibilityLabel="前往微信绑定"
            aria-busy={isBinding}
            disabled={isBinding}
            onPress={handleBindWechat}
            style={[styles.bind, { backgroundColor: colors.brand_color_6 }]}
          >
            {isBinding ? (
              <ActivityIndicator size="small" color={colors.text_white} />
            ) : (
              <>
                <WeChatIcon size={18} color={colors.text_white} />
                <ThemedText tone="text_white" style={styles.bindLabel}>
                  前往微信绑定
                </ThemedText>
              </>
            )}
          </Touchable>
        )}
      </Step>
      <Step text="2.扫描下方二维码添加潮芯阅读小助手转发文章快速阅读">
        <Touchable
          accessibilityRole="button"
          accessibilityLabel="小助手二维码"
          accessibilityHint="长按保存"
          disabled={!isBound || imageDownload.downloading}
          pressedOpacity={1}
          delayLongPress={500}
          longPressLabel="保存"
          onLongPress={() => void imageDownload.download(qrCodeUrl)}
          style={styles.code}
        >
          {qrCode.isLoading ? (
            <ActivityIndicator size="small" color={colors.brand_color_6} style={styles.picture} />
          ) : (
            <Image
              source={isBound ? qrCodeUrl : ASSISTANT_LOCKED_URL}
              contentFit="contain"
              style={styles.picture}
            />
          )}
          <ThemedText tone="text_third" style={styles.hint}>
            {!isBound ? '请先绑定微信' : imageDownload.downloading ? '保存中...' : '长按保存'}
          </ThemedText>
        </Touchable>
      </Step>
      <PermissionDialog
        visible={imageDownload.asking}
        title="申请相册权限"
        message="潮芯需要访问您的相册权限，用于保存二维码图片到相册。我们承诺不会在未经您同意的情况下使用此权限。"
        onConfirm={() => void imageDownload.consent()}
        onCancel={imageDownload.refuse}
      />
    </>
  );
}

function Step({ text, children }: { text: string; children: ReactNode }) {
  const colors = useColors();
  return (
    <View style={[styles.step, { backgroundColor: colors.bg_container }]}>
      <ThemedText style={styles.text}>{text}</ThemedText>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  page: { gap: 12, padding: 16, alignItems: 'stretch' },
  step: { alignItems: 'center', gap: 16, padding: 20, borderRadius: 16 },
  text: { fontSize: 15, lineHeight: 24, textAlign: 'center' },
  chip: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 40 },
  done: { ...FontWeights.semibold, fontSize: 14, lineHeight: 20 },
  bind: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minWidth: 156,
    minHeight: 40,
    paddingHorizontal: 20,
    borderRadius: 1000,
  },
  bindLabel: { ...FontWeights.medium, fontSize: 14, lineHeight: 20 },
  code: { alignItems: 'center', gap: 8 },
  picture: { width: 127, height: 134 },
  hint: { fontSize: 14, lineHeight: 20 },
  heading: { ...FontWeights.semibold, marginTop: 12, textAlign: 'center' },
  guide: {
    width: '100%',
    maxWidth: 335,
    aspectRatio: 335 / 704,
    alignSelf: 'center',
    borderRadius: 16,
  },
});
