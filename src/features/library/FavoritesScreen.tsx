import { useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { LoadState } from '@/components/loading/LoadState';
import { useRefetchOnReturn } from '@/components/loading/use-refetch-on-return';
import { useRouteParams } from '@/platform/navigation/route-params';
import type { CollectionTag } from '@/services/api/types/collections';
import { useDeleteTag, useTagList } from '@/services/query/tags';
import { useAuth } from '@/shell/auth/use-auth';
import { toastFailure } from '@/shell/toast-failure';
import { BottomSheetModal, type BottomSheetModalHandle } from '@/ui/BottomSheetModal';
import { FontWeights } from '@/ui/colors';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';
import { Touchable } from '@/ui/Touchable';
import { useConfirmDialog } from '@/ui/use-confirm-dialog';

import { LibraryHeader } from './LibraryHeader';
import { LibraryRow } from './LibraryRow';

export function FavoritesScreen() {
  const { count } = useRouteParams<'count'>();
  const router = useRouter();
  const colors = useColors();
  const { bottom } = useSafeAreaInsets();
  const { isLoggedIn } = useAuth();
  const tagList = useTagList();
  const { openDeletion, DeletionHolder } = useTagDeletion();
  const { refetch } = tagList;
  useRefetchOnReturn((options) => isLoggedIn && refetch(options), { atFirst: true });

  const tags = tagList.data ?? [];
  const card = [styles.card, { backgroundColor: colors.bg_container }];
  return (
    <ThemedView style={styles.screen}>
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ paddingBottom: bottom + 24 }}
      >
        <LibraryHeader title="我的收藏" />
        <Touchable
          accessibilityRole="button"
          onPress={() => router.push({ pathname: '/library-search', params: { tab: 'article' } })}
          style={[styles.search, { backgroundColor: colors.bg_container }]}
        >
          <IconSymbol name="magnifyingglass" size={24} color={colors.text_disable} />
          <ThemedText tone="text_third" style={styles.searchText}>
            搜索我的收藏
          </ThemedText>
        </Touchable>

        <View style={card}>
          <LibraryRow
            icon="doc.text"
            iconColor={colors.icon_article_color}
            name="文章"
            count={count === undefined ? undefined : Number.parseInt(count, 10) || 0}
            onPress={() => router.push('/saved-articles')}
          />
        </View>

        <View style={styles.section}>
          <ThemedText tone="text_third" style={styles.sectionTitle}>
            按标签分类
          </ThemedText>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="创建新标签"
            hitSlop={12}
            onPress={() => router.push('/create-tag')}
          >
            <IconSymbol name="plus.circle" size={20} color={colors.text_third} />
          </Pressable>
        </View>
        {isLoggedIn && !tagList.data ? (
          <LoadState query={tagList} />
        ) : tags.length === 0 ? (
          <ThemedText tone="text_third" style={styles.empty}>
            暂无标签，点击 + 创建
          </ThemedText>
        ) : (
          <View style={card}>
            {tags.map((tag, index) => (
              <LibraryRow
                key={tag.id}
                icon="tag"
                iconColor={colors.text_second}
                name={tag.name}
                count={tag.collection_count ?? 0}
                hasLine={index > 0}
                onPress={() =>
                  router.push({
                    pathname: '/tag-detail',
                    params: { tagId: String(tag.id), tagName: tag.name },
                  })
                }
                onLongPress={() => openDeletion(tag)}
              />
            ))}
          </View>
        )}
      </ScrollView>
      {DeletionHolder}
    </ThemedView>
  );
}

/** A sheet with a delete button for a tag, and the confirmation dialog. */
function useTagDeletion() {
  const colors = useColors();
  const sheet = useRef<BottomSheetModalHandle>(null);
  const [tag, setTag] = useState<CollectionTag | null>(null);
  const { mutateAsync: deleteTags, isPending } = useDeleteTag();
  const { confirm, ConfirmDialogHolder } = useConfirmDialog();

  const openDeletion = (picked: CollectionTag) => {
    setTag(picked);
    sheet.current?.present();
  };
  const confirmDeletion = async () => {
    if (!tag || isPending) return;
    await sheet.current?.dismiss();
    confirm({
      title: '删除标签',
      message: '删除标签后，对应的文章将不再展示该标签',
      confirmText: '确认删除',
      cancelText: '取消',
      danger: true,
      onConfirm: () =>
        deleteTags([tag.id]).catch((error) => toastFailure(error, '删除标签失败，请重试')),
    });
  };

  const DeletionHolder = (
    <>
      <BottomSheetModal ref={sheet} label={tag?.name} showCloseButton={false}>
        <Touchable
          accessibilityRole="button"
          onPress={confirmDeletion}
          style={[styles.deletion, { backgroundColor: colors.bg_container }]}
        >
          <ThemedText style={styles.deletionText}>删除标签</ThemedText>
        </Touchable>
      </BottomSheetModal>
      {ConfirmDialogHolder}
    </>
  );
  return { openDeletion, DeletionHolder };
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  search: {
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginHorizontal: 16,
    marginBottom: 16,
    paddingHorizontal: 12,
    borderRadius: 10,
  },
  searchText: { fontSize: 15 },
  card: { marginHorizontal: 16, borderRadius: 10, overflow: 'hidden' },
  section: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: 24,
    marginBottom: 10,
    marginHorizontal: 16,
  },
  sectionTitle: { fontSize: 14, lineHeight: 20 },
  empty: { marginTop: 24, fontSize: 14, textAlign: 'center' },
  deletion: { alignItems: 'center', padding: 14, borderRadius: 12 },
  deletionText: { ...FontWeights.medium, color: '#FF4D4F' },
});
