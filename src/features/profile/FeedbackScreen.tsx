import { useNavigation, useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, TextInput, type TextInputProps, View } from 'react-native';

import { useSaveImage } from '@/components/use-save-image';
import { useRunWhenFocused } from '@/platform/navigation/use-redirect-when-focused';
import { uploadImage } from '@/services/api/files';
import { saveFeedback } from '@/services/api/user';
import { remountOnAccountChange } from '@/shell/auth/remount-on-account-change';
import { toastFailure } from '@/shell/toast-failure';
import { useScreenAlert } from '@/shell/use-screen-alert';
import { FormScroll } from '@/ui/FormScroll';
import { HeaderAction } from '@/ui/HeaderAction';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';
import { useScreenTask } from '@/ui/use-screen-task';

import { CustomerServiceQrCode } from './CustomerServiceQrCode';
import { Screenshots } from './Screenshots';

const THANKS = '感谢您的反馈！';

export const FeedbackScreen = remountOnAccountChange(Feedback);

function Feedback() {
  const router = useRouter();
  const navigation = useNavigation();
  const runWhenFocused = useRunWhenFocused();
  const alert = useScreenAlert();
  const [content, setContent] = useState('');
  const [contact, setContact] = useState('');
  const [screenshots, setScreenshots] = useState<string[]>([]);
  const { busy, run } = useScreenTask();

  const submit = () =>
    run(async () => {
      try {
        await sendFeedback(content.trim(), contact.trim(), screenshots);
      } catch (error) {
        console.error('提交失败:', error);
        toastFailure(error, '提交失败，请稍后重试');
        return;
      }
      // The browser's back button works during the dialog, so this screen may be gone already.
      const leave = () => runWhenFocused(() => router.back());
      alert('提示', THANKS, [{ text: '确定', onPress: leave }]);
      // If another screen is on top, `alert` shows a toast, which has no button.
      if (!navigation.isFocused()) leave();
    });

  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader
        title="反馈或举报"
        rightElement={
          <HeaderAction
            label="提交"
            tone="brand_color_5"
            busy={busy}
            disabled={!content.trim() || !contact.trim()}
            onPress={submit}
          />
        }
      />
      <FormScroll>
        <Label isRequired>问题和意见</Label>
        <Field
          label="问题和意见"
          value={content}
          onChangeText={setContent}
          placeholder="请填写你的问题，感谢你的支持～（必填）"
          multiline
          textAlignVertical="top"
          style={styles.content}
        />
        <Screenshots uris={screenshots} onChange={setScreenshots} />
        <Label isRequired>联系方式</Label>
        <Field
          label="联系方式"
          value={contact}
          onChangeText={setContact}
          placeholder="留下联系方式，更可能解决问题 ~"
        />
        <CustomerService />
      </FormScroll>
    </ThemedView>
  );
}

/** If an upload fails, no feedback is saved, so that the user can submit everything again. */
async function sendFeedback(content: string, contact: string, screenshots: string[]) {
  const uploads = await Promise.all(
    screenshots.map((uri, index) => uploadImage(uri, `feedback_${Date.now()}_${index}.png`)),
  );
  const multimedia_urls = uploads.length > 0 ? uploads.map(({ oss_url }) => oss_url) : undefined;
  await saveFeedback({ content, contact, multimedia_urls });
}

function Label({ children, isRequired }: { children: string; isRequired?: boolean }) {
  return (
    <ThemedText style={styles.label}>
      {children}
      {isRequired && (
        <ThemedText tone="error_color_6" style={styles.label}>
          {' *'}
        </ThemedText>
      )}
    </ThemedText>
  );
}

function Field({ label, style, ...rest }: TextInputProps & { label: string }) {
  const colors = useColors();
  return (
    <TextInput
      {...rest}
      aria-label={label}
      placeholderTextColor={colors.text_third}
      style={[
        styles.field,
        { color: colors.text_first, backgroundColor: colors.bg_container },
        style,
      ]}
    />
  );
}

function CustomerService() {
  const colors = useColors();
  const { save, PermissionHolder } = useSaveImage({
    name: '二维码',
    purpose: '保存二维码图片到相册',
    filePrefix: 'qrcode_',
  });
  return (
    <View style={[styles.service, { backgroundColor: colors.bg_container }]}>
      <CustomerServiceQrCode size={100} onSave={save} />
      <View style={styles.serviceTexts}>
        <ThemedText style={styles.label}>长按图片保存二维码</ThemedText>
        <ThemedText tone="text_second" style={styles.small}>
          直接对话产品团队
        </ThemedText>
        <ThemedText tone="text_second" style={styles.small}>
          问题解答快人一步
        </ThemedText>
      </View>
      {PermissionHolder}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  label: { fontSize: 15, lineHeight: 22, fontWeight: '600' },
  field: {
    minHeight: 48,
    paddingHorizontal: 14,
    paddingVertical: 12,
    borderRadius: 12,
    fontSize: 15,
    lineHeight: 22,
  },
  content: { minHeight: 134 },
  service: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    marginTop: 12,
    padding: 16,
    borderRadius: 12,
  },
  serviceTexts: { flex: 1, gap: 4 },
  small: { fontSize: 14, lineHeight: 20 },
});
