import { type Ref, useImperativeHandle, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import type { CollectionItem } from '@/services/api/types/collections';
import { BottomSheetModal, type BottomSheetModalHandle } from '@/ui/BottomSheetModal';
import { IconSymbol, type IconSymbolName } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';
import { useScreenTask } from '@/ui/use-screen-task';

interface ArticleActionSheetProps {
  ref?: Ref<BottomSheetModalHandle>;
  article: CollectionItem | null;
  onAddTag: () => void;
  onShare: () => void;
  onExport: () => void;
  onDelete: () => void;
}

export function ArticleActionSheet({
  ref,
  article,
  onAddTag,
  onShare,
  onExport,
  onDelete,
}: ArticleActionSheetProps) {
  const colors = useColors();
  const sheet = useRef<BottomSheetModalHandle>(null);
  const task = useScreenTask();
  const dismiss = () => sheet.current?.dismiss();
  useImperativeHandle(ref, () => ({ present: () => sheet.current?.present(), dismiss }));

  // Wait until the sheet has closed, so that it doesn't cover what opens next.
  const closeThen = (act: () => void) => () =>
    task.run(async (isUnmounted) => {
      await dismiss();
      if (!isUnmounted()) act();
    });
  const rows: [string, IconSymbolName, () => void][] = [
    ['添加标签', 'tag', onAddTag],
    ['分享文章', 'square.and.arrow.up', onShare],
    ['导出为 Markdown 文件', 'arrow.down.to.line', onExport],
  ];
  const group = [styles.group, { backgroundColor: colors.bg_container }];
  const line = { borderTopWidth: StyleSheet.hairlineWidth, borderColor: colors.border_primary };

  return (
    <BottomSheetModal
      ref={sheet}
      label="更多操作"
      showCloseButton={false}
      backgroundColor={colors.bg_default}
    >
      {article && (
        <>
          <View style={[styles.header, { borderColor: colors.border_primary }]}>
            <View style={[styles.badge, { backgroundColor: colors.brand_color_6 }]}>
              <IconSymbol name="globe" size={20} color={colors.text_white} />
            </View>
            <View style={styles.texts}>
              <ThemedText numberOfLines={1} style={styles.title}>
                {article.title}
              </ThemedText>
              {!!article.content && (
                <ThemedText tone="text_third" numberOfLines={1} style={styles.content}>
                  {article.content}
                </ThemedText>
              )}
            </View>
            <Pressable
              accessibilityRole="button"
              accessibilityLabel="关闭"
              hitSlop={8}
              onPress={() => void dismiss()}
            >
              <IconSymbol name="xmark" size={20} color={colors.text_third} />
            </Pressable>
          </View>
          <View style={group}>
            {rows.map(([label, icon, act], index) => (
              <Touchable
                key={label}
                accessibilityRole="button"
                onPress={closeThen(act)}
                style={[styles.row, index > 0 && line]}
              >
                <ThemedText>{label}</ThemedText>
                <IconSymbol name={icon} size={20} color={colors.text_second} />
              </Touchable>
            ))}
          </View>
          <Touchable
            accessibilityRole="button"
            onPress={closeThen(onDelete)}
            style={[group, styles.deletion]}
          >
            <ThemedText tone="error_color_5">删除文章</ThemedText>
          </Touchable>
        </>
      )}
    </BottomSheetModal>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingBottom: 14,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  badge: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
  },
  texts: { flex: 1 },
  title: { fontWeight: '600' },
  content: { fontSize: 13, lineHeight: 18 },
  group: { marginTop: 14, borderRadius: 12, overflow: 'hidden' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: 14,
  },
  deletion: { alignItems: 'center', padding: 14 },
});
