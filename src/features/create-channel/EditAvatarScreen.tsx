import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import {
  AVATAR_EMOJIS,
  type AvatarConfig,
  useCreateChannelStore,
} from '@/components/channel/channel-draft';
import { LoadState } from '@/components/loading/LoadState';
import { useRunWhenFocused } from '@/platform/navigation/use-redirect-when-focused';
import type { ThemeColor } from '@/services/api/types/common';
import { useChannelColors } from '@/services/query/channels';
import { useTrackPageName } from '@/shell/analytics/use-track-page-name';
import { remountOnAccountChange } from '@/shell/auth/remount-on-account-change';
import { useFailureAlert } from '@/shell/use-screen-alert';
import { FontWeights } from '@/ui/colors';
import { FormScroll } from '@/ui/FormScroll';
import { HeaderAction } from '@/ui/HeaderAction';
import { LimitedTextInput } from '@/ui/LimitedTextInput';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';
import { useScreenTask } from '@/ui/use-screen-task';

import { GlyphAvatar } from './GlyphAvatar';
import { uploadAvatar } from './upload-avatar';
import { useBackToForm } from './use-back-to-form';

const EMOJI_ROWS = [AVATAR_EMOJIS.slice(0, 8), AVATAR_EMOJIS.slice(8)];
const SELECTION_COLOR = '#3B82F6';

/** Creates a channel's avatar from a short text or an emoji, on a colour from the server. */
export const EditAvatarScreen = remountOnAccountChange(EditAvatar);

function EditAvatar() {
  useTrackPageName('channel_management');
  const colors = useColors();
  const backToForm = useBackToForm();
  const runWhenFocused = useRunWhenFocused();
  const alertFailure = useFailureAlert();
  const preview = useRef<View>(null);
  const [initialAvatar] = useState(() => useCreateChannelStore.getState().avatarConfig);
  const [glyph, setGlyph] = useState({ text: initialAvatar.text, emoji: initialAvatar.emoji });
  const [pickedColor, setPickedColor] = useState<ThemeColor>();
  const { busy, run } = useScreenTask();
  const uploadingAvatar = useRef<AvatarConfig>(null);
  // If the user goes back during the upload, the draft still gets the avatar, without its image.
  // Saving the channel then uploads the image.
  useEffect(
    () => () => {
      const avatar = uploadingAvatar.current;
      if (avatar) useCreateChannelStore.getState().setAvatarConfig(avatar);
    },
    [],
  );

  const palette = useChannelColors();
  const alertLoadFailure = useEffectEvent(() => alertFailure(palette.error, '获取主题数据失败'));
  useEffect(() => {
    if (palette.isError) alertLoadFailure();
  }, [palette.isError]);

  // The avatar keeps its current colours until the selectable ones have loaded.
  const currentColors = {
    high_lightness_rgb: initialAvatar.color,
    low_lightness_rgb: initialAvatar.colorSecondary,
  };
  const isCurrentColor = ({ high_lightness_rgb: color }: ThemeColor) =>
    initialAvatar.color !== '' && color?.toLowerCase() === initialAvatar.color.toLowerCase();
  const selectedColor =
    pickedColor ?? (palette.data ? palette.data.find(isCurrentColor) : currentColors);
  const isEmpty = !glyph.text && !glyph.emoji;
  const tint = (!isEmpty && selectedColor?.low_lightness_rgb) || colors.text_disable;

  const save = () =>
    run(async (isUnmounted) => {
      const { setAvatarConfig } = useCreateChannelStore.getState();
      const avatar = {
        ...glyph,
        color: selectedColor?.high_lightness_rgb ?? '',
        colorSecondary: selectedColor?.low_lightness_rgb ?? '',
      };
      try {
        // Without text and emoji the channel keeps its current image.
        if (isEmpty) setAvatarConfig(avatar);
        else {
          uploadingAvatar.current = { ...avatar, imageUrl: undefined };
          const imageUrl = await uploadAvatar(preview).finally(
            () => (uploadingAvatar.current = null),
          );
          if (isUnmounted()) return;
          setAvatarConfig({ ...avatar, imageUrl });
        }
        runWhenFocused(backToForm);
      } catch (error) {
        console.warn('Failed to upload avatar:', error);
        if (!isUnmounted()) alertFailure(error, '头像上传失败，请重试', '上传失败');
      }
    });

  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader
        title="修改头像"
        onBack={backToForm}
        rightElement={<HeaderAction label="保存" busy={busy} onPress={save} />}
      />
      <FormScroll contentStyle={styles.content}>
        <View style={styles.preview}>
          <GlyphAvatar
            ref={preview}
            avatar={glyph}
            size="editor"
            background={(!isEmpty && selectedColor?.high_lightness_rgb) || colors.bg_float}
            borderColor={tint}
            color={tint}
          />
        </View>
        <Section title="头像文字">
          <LimitedTextInput
            aria-label="头像文字"
            value={glyph.text}
            onChangeText={(text) => setGlyph({ text, emoji: '' })}
            maxLength={6}
            countBy="units"
            editable={!busy}
            placeholder="使用文字头像，最多支持6个字符"
            placeholderTextColor={colors.text_disable}
            style={[styles.input, { color: colors.text_first, backgroundColor: colors.bg_input }]}
          />
        </Section>
        <Section title="Emoji">
          {EMOJI_ROWS.map((emojis, row) => (
            <View key={row} style={styles.row}>
              {emojis.map((emoji) => (
                <Pressable
                  key={emoji}
                  role="radio"
                  aria-checked={emoji === glyph.emoji}
                  accessibilityLabel={emoji}
                  disabled={busy}
                  hitSlop={4}
                  onPress={() => setGlyph({ text: '', emoji })}
                  style={[
                    styles.choice,
                    { backgroundColor: colors.bg_input },
                    emoji === glyph.emoji && { borderColor: SELECTION_COLOR },
                  ]}
                >
                  <ThemedText allowFontScaling={false} style={styles.emoji}>
                    {emoji}
                  </ThemedText>
                </Pressable>
              ))}
            </View>
          ))}
        </Section>
        <Section title="颜色">
          {!palette.data ? (
            <LoadState query={palette} />
          ) : (
            <View style={styles.row}>
              {palette.data.map((color, index) => (
                <Pressable
                  key={index}
                  role="radio"
                  aria-checked={color === selectedColor}
                  accessibilityLabel={`颜色${index + 1}`}
                  disabled={busy}
                  hitSlop={4}
                  onPress={() => setPickedColor(color)}
                  style={[
                    styles.choice,
                    { backgroundColor: color.high_lightness_rgb },
                    color === selectedColor && { borderColor: color.low_lightness_rgb },
                  ]}
                >
                  <View style={[styles.dot, { backgroundColor: color.low_lightness_rgb }]} />
                </Pressable>
              ))}
            </View>
          )}
        </Section>
      </FormScroll>
    </ThemedView>
  );
}

function Section({ title, children }: { title: string; children: ReactNode }) {
  const colors = useColors();
  return (
    <View style={[styles.section, { backgroundColor: colors.bg_container }]}>
      <ThemedText style={styles.title}>{title}</ThemedText>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { paddingTop: 16 },
  preview: { alignItems: 'center', paddingVertical: 16 },
  section: { gap: 12, padding: 16, borderRadius: 12 },
  title: { ...FontWeights.semibold, fontSize: 15, lineHeight: 22 },
  input: {
    height: 44,
    paddingHorizontal: 12,
    paddingVertical: 0,
    borderRadius: 10,
    fontSize: 14,
  },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 6 },
  choice: {
    flex: 1,
    maxWidth: 32,
    aspectRatio: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: 'transparent',
    borderRadius: 16,
  },
  emoji: { fontSize: 16, lineHeight: 22 },
  dot: { width: 10, height: 10, borderRadius: 5 },
});
