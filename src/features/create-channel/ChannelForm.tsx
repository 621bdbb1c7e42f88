import { Image } from 'expo-image';
import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import {
  type AvatarConfig,
  hasAvatar,
  useCreateChannelStore,
} from '@/components/channel/channel-draft';
import { FilterPreview } from '@/components/channel/FilterPreview';
import { SourceAvatarCard } from '@/components/channel/SourceAvatarCard';
import { Button } from '@/ui/Button';
import { FontWeights } from '@/ui/colors';
import { blockingSecondTap } from '@/ui/DoubleTapGuard';
import { FormScroll } from '@/ui/FormScroll';
import { IconSymbol, type IconSymbolName } from '@/ui/IconSymbol';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedSwitch } from '@/ui/ThemedSwitch';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { CountedInput } from './CountedInput';
import { GlyphAvatar } from './GlyphAvatar';

interface ChannelFormProps {
  mode: 'create' | 'edit';
  isSubmitting: boolean;
  onSubmit: () => void;
  /** Called instead of `onSubmit` for a new channel whose filter is off. */
  onSubmitWithoutFilter?: () => void;
  showTip?: boolean;
  onDismissTip?: () => void;
}

/** Edits the channel draft, which is shared with the screens that this form opens. */
export function ChannelForm({
  mode,
  isSubmitting,
  onSubmit,
  onSubmitWithoutFilter,
  showTip = false,
  onDismissTip,
}: ChannelFormProps) {
  const colors = useColors();
  const router = useRouter();
  const draft = useCreateChannelStore();
  const { selectedSources, avatarConfig, filterConditions, contentFilter } = draft;
  const isComplete =
    draft.channelName.trim() !== '' && selectedSources.length > 0 && hasAvatar(avatarConfig);

  const changeName = (name: string) => {
    draft.setChannelName(name);
    draft.setHasManuallyEditedName(true);
  };
  const submit =
    mode === 'create' && !contentFilter ? (onSubmitWithoutFilter ?? onSubmit) : onSubmit;

  return (
    <FormScroll bottomPadding={40}>
      {showTip && (
        <Card>
          <View style={styles.row}>
            <ThemedText style={styles.title}>🌊 创建你的专属频道</ThemedText>
            <Pressable
              accessibilityRole="button"
              accessibilityLabel="关闭提示"
              hitSlop={10}
              onPress={onDismissTip}
            >
              <IconSymbol name="xmark" size={18} color={colors.text_third} />
            </Pressable>
          </View>
          <Hint>使用潮芯预置的信源或者添加自定义信源来创建你自己的专属订阅频道。</Hint>
        </Card>
      )}

      <Card>
        <View>
          <ThemedText style={styles.title}>添加信源</ThemedText>
          <Hint>可添加单个或多个信源，添加多个时会自动聚合</Hint>
        </View>
        {selectedSources.map((source, index) => (
          <View key={`${source.info_source_id}_${index}`} style={styles.row}>
            <SourceAvatarCard source={source} />
            <ThemedText numberOfLines={1} style={styles.source}>
              {source.info_source_name}
            </ThemedText>
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={`移除${source.info_source_name}`}
              hitSlop={10}
              onPress={blockingSecondTap(() => draft.removeSource(source.info_source_id))}
            >
              <IconSymbol name="minus.circle" size={20} color={colors.error_color_6} />
            </Pressable>
          </View>
        ))}
        <LinkRow icon="plus.circle" label="添加信源" onPress={() => router.push('/add-source')} />
      </Card>

      <Card>
        <Touchable
          accessibilityRole="button"
          accessibilityLabel="频道头像"
          onPress={() => router.push('/edit-channel-avatar')}
          style={styles.row}
        >
          <View style={styles.grow}>
            <ThemedText style={styles.title}>频道头像</ThemedText>
            <Hint>添加信源后将自动生成</Hint>
          </View>
          <AvatarThumbnail avatar={avatarConfig} />
          <IconSymbol name="chevron.right" size={20} color={colors.text_third} />
        </Touchable>
        <ThemedText style={styles.title}>频道名称</ThemedText>
        <CountedInput
          accessibilityLabel="频道名称"
          placeholder="输入频道名称 （必填）"
          value={draft.channelName}
          limit={15}
          onChangeText={changeName}
        />
        <OptionalTitle>频道描述</OptionalTitle>
        <CountedInput
          accessibilityLabel="频道描述"
          placeholder="输入频道描述"
          multiline
          value={draft.channelDesc}
          limit={30}
          onChangeText={draft.setChannelDesc}
        />
      </Card>

      <Card>
        <OptionalTitle>频道内容筛选</OptionalTitle>
        <View style={styles.row}>
          <ThemedText tone="text_second" style={styles.label}>
            开启频道内容筛选
          </ThemedText>
          <ThemedSwitch
            accessibilityLabel="开启频道内容筛选"
            value={contentFilter}
            onValueChange={draft.setContentFilter}
          />
        </View>
        {contentFilter && (
          <>
            {filterConditions.length > 0 ? (
              <FilterPreview compact data={filterConditions} />
            ) : (
              <View style={[styles.divider, { backgroundColor: colors.color_gray_3 }]} />
            )}
            <LinkRow
              icon={filterConditions.length > 0 ? undefined : 'plus'}
              label={filterConditions.length > 0 ? '编辑筛选条件' : '添加筛选条件'}
              onPress={() => router.push('/add-filter-condition')}
            />
          </>
        )}
      </Card>

      <Button
        label="下一步，预览效果"
        size="large"
        color={isSubmitting ? 'color_gray_5' : undefined}
        disabledColor="color_gray_5"
        busy={isSubmitting}
        disabled={!isComplete}
        onPress={submit}
        style={styles.next}
      />
    </FormScroll>
  );
}

function Card({ children }: { children: ReactNode }) {
  const colors = useColors();
  return <View style={[styles.card, { backgroundColor: colors.bg_container }]}>{children}</View>;
}

function Hint({ children }: { children: string }) {
  return (
    <ThemedText tone="text_third" style={styles.hint}>
      {children}
    </ThemedText>
  );
}

function OptionalTitle({ children }: { children: string }) {
  return (
    <ThemedText style={styles.title}>
      {children}
      <ThemedText tone="text_third" style={styles.optional}>
        （可选）
      </ThemedText>
    </ThemedText>
  );
}

interface LinkRowProps {
  icon?: IconSymbolName;
  label: string;
  onPress: () => void;
}

function LinkRow({ icon, label, onPress }: LinkRowProps) {
  const accent = useAccent();
  const colors = useColors();
  return (
    <Touchable accessibilityRole="button" hitSlop={6} onPress={onPress} style={styles.link}>
      {icon && <IconSymbol name={icon} size={20} color={colors[accent]} />}
      <ThemedText tone={accent} style={styles.label}>
        {label}
      </ThemedText>
    </Touchable>
  );
}

function AvatarThumbnail({ avatar }: { avatar: AvatarConfig }) {
  const colors = useColors();
  const { imageUrl, color, colorSecondary } = avatar;
  if (imageUrl) return <Image source={{ uri: imageUrl }} style={styles.thumbnail} />;
  const avatarColors = hasAvatar(avatar)
    ? {
        background: color,
        borderColor: (color && colorSecondary) || undefined,
        color: colorSecondary || colors.text_white,
      }
    : {
        background: colors.bg_default,
        borderColor: colors.text_disable,
        color: colors.text_disable,
      };
  return <GlyphAvatar avatar={avatar} size="thumbnail" {...avatarColors} />;
}

const styles = StyleSheet.create({
  card: { gap: 12, padding: 16, borderRadius: 12 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  grow: { flex: 1 },
  title: { ...FontWeights.semibold, fontSize: 15, lineHeight: 22 },
  optional: { ...FontWeights.regular, fontSize: 13, lineHeight: 22 },
  hint: { fontSize: 12, lineHeight: 18 },
  label: { fontSize: 14, lineHeight: 20 },
  source: { flex: 1, fontSize: 15, lineHeight: 22 },
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 32,
  },
  divider: { height: StyleSheet.hairlineWidth },
  thumbnail: { width: 32, height: 32, borderRadius: 8 },
  next: { minHeight: 46, marginTop: 8 },
});
