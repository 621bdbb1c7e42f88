import { useQueryClient } from '@tanstack/react-query';
import { useRef, useState } from 'react';

import {
  AddTagBottomSheet,
  type AddTagBottomSheetHandle,
} from '@/components/favorite/AddTagBottomSheet';
import { useStarChange, useTagging } from '@/components/favorite/use-star-change';
import { createArticleShareData } from '@/components/share/share-data';
import { SharedDataSheet } from '@/components/share/SharedDataSheet';
import { useShare } from '@/components/share/use-share';
import { systemAlert } from '@/platform/alert';
import { impact } from '@/platform/haptics';
import type { CollectionItem, TagId } from '@/services/api/types/collections';
import { EntryType } from '@/services/api/types/enums';
import { queryKeys } from '@/services/query/keys';
import { toastFailure } from '@/shell/toast-failure';
import type { BottomSheetModalHandle } from '@/ui/BottomSheetModal';
import { toast } from '@/ui/toast';

import { ArticleActionSheet } from './ArticleActionSheet';
import { exportArticle } from './export-article';

const entryOf = ({ entry_id, entry_type, channel_id }: CollectionItem) => ({
  entryId: entry_id,
  entryType: entry_type || EntryType.Web,
  channelId: channel_id,
});

/** Actions for a long press on a saved article. The screen must render `ActionsHolder` once. */
export function useArticleActions() {
  const actionSheet = useRef<BottomSheetModalHandle>(null);
  const tagSheet = useRef<AddTagBottomSheetHandle>(null);
  const [article, setArticle] = useState<CollectionItem | null>(null);
  const sharing = useShare();
  const cache = useQueryClient();
  const changeStar = useStarChange();
  const tagArticle = useTagging();

  const openActions = (pressed: CollectionItem) => {
    impact('light');
    setArticle(pressed);
    actionSheet.current?.present();
  };

  const toastResult = async (work: Promise<unknown>, success: string, failure: string) => {
    try {
      await work;
    } catch (error) {
      toastFailure(error, failure);
      return;
    }
    toast.text(success);
  };

  const addTags = async (tagIds: TagId[]) => {
    if (!article || tagIds.length === 0) return;
    await toastResult(tagArticle(entryOf(article), tagIds), '标签添加成功', '添加标签失败，请重试');
  };

  const confirmDeletion = () => {
    if (!article) return;
    const remove = async () => {
      const { error } = await changeStar(entryOf(article), false);
      if (error) throw error;
      void cache.invalidateQueries({ queryKey: queryKeys.favorites.all });
    };
    systemAlert('删除文章', '确定要删除这篇收藏文章吗？', [
      { text: '取消', style: 'cancel' },
      {
        text: '删除',
        style: 'destructive',
        onPress: () => void toastResult(remove(), '已删除', '删除失败，请重试'),
      },
    ]);
  };

  const shareArticle = () => {
    if (!article) return;
    const { entry_id, channel_id, title = '', content = '' } = article;
    void sharing.share(createArticleShareData(entry_id, channel_id, title, content));
  };

  const ActionsHolder = (
    <>
      <ArticleActionSheet
        ref={actionSheet}
        article={article}
        onAddTag={() => tagSheet.current?.present()}
        onShare={shareArticle}
        onExport={() => {
          if (!article) return;
          exportArticle(article).catch((error) => toastFailure(error, '导出失败，请重试'));
        }}
        onDelete={confirmDeletion}
      />
      <AddTagBottomSheet ref={tagSheet} onDone={addTags} />
      <SharedDataSheet sharing={sharing} />
    </>
  );
  return { openActions, ActionsHolder };
}
