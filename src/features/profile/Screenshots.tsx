import { Image } from 'expo-image';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { pickPicture, requestMediaLibraryAccess } from '@/platform/files/picture-picker';
import { blockingSecondTap } from '@/ui/DoubleTapGuard';
import { IconSymbol } from '@/ui/IconSymbol';
import { PermissionDialog } from '@/ui/PermissionDialog';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { toast } from '@/ui/toast';
import { Touchable } from '@/ui/Touchable';
import { useScreenTask } from '@/ui/use-screen-task';

const MAX_SCREENSHOTS = 4;

interface ScreenshotsProps {
  /** URIs of files on the device, in the order in which the user added them. */
  uris: string[];
  onChange: (change: (before: string[]) => string[]) => void;
}

export function Screenshots({ uris, onChange }: ScreenshotsProps) {
  const colors = useColors();
  const { run } = useScreenTask();
  const [isExplaining, setExplaining] = useState(false);

  const pick = () => {
    setExplaining(false);
    run(async () => {
      try {
        if (!(await requestMediaLibraryAccess())) {
          toast.text('请先允许访问相册');
          return;
        }
        const uri = await pickPicture();
        if (uri) onChange((before) => [...before, uri].slice(0, MAX_SCREENSHOTS));
      } catch (error) {
        console.warn('Picking a screenshot failed:', error);
        toast.text('选择图片失败，请重试');
      }
    });
  };

  return (
    <>
      <ThemedText style={styles.label}>
        上传截图 ({uris.length}/{MAX_SCREENSHOTS})
      </ThemedText>
      <View style={styles.row}>
        {uris.map((uri, index) => (
          // The index makes the key unique: the user may add the same image twice.
          <View key={`${index} ${uri}`}>
            <Image source={{ uri }} contentFit="cover" style={styles.tile} />
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={`移除截图 ${index + 1}`}
              hitSlop={8}
              onPress={blockingSecondTap(() =>
                onChange((before) => before.filter((_, position) => position !== index)),
              )}
              style={styles.removeButton}
            >
              <IconSymbol name="xmark" size={12} color="#fff" />
            </Pressable>
          </View>
        ))}
        {uris.length < MAX_SCREENSHOTS && (
          <Touchable
            accessibilityRole="button"
            accessibilityLabel="添加截图"
            onPress={() => setExplaining(true)}
            style={[styles.tile, styles.addButton, { backgroundColor: colors.bg_container }]}
          >
            <IconSymbol name="camera.badge.plus" size={28} color={colors.text_third} />
          </Touchable>
        )}
      </View>
      <PermissionDialog
        visible={isExplaining}
        title="申请相册权限"
        message="潮芯需要访问您的相册权限，用于选择图片上传反馈截图。我们承诺不会在未经您同意的情况下使用此权限。"
        onConfirm={pick}
        onCancel={() => setExplaining(false)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  label: { fontSize: 15, lineHeight: 22, fontWeight: '600' },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  tile: { width: 72, height: 72, borderRadius: 8 },
  addButton: { alignItems: 'center', justifyContent: 'center' },
  removeButton: {
    position: 'absolute',
    top: -6,
    right: -6,
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: 'rgba(0, 0, 0, 0.65)',
  },
});
