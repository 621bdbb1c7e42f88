import { useState } from 'react';

import type { CollectionTag, TagId } from '@/services/api/types/collections';
import { useCreateTag, useTagList } from '@/services/query/tags';
import { useScreenTask } from '@/ui/use-screen-task';

import { useTagSearch } from './use-tag-search';

/** A tag that the server adds itself. Users can't select it. */
const SYSTEM_TAG = '未命名';

export function filterSystemTags(tags: CollectionTag[]): CollectionTag[] {
  return tags.filter(({ name }) => name !== SYSTEM_TAG);
}

export function useTagChoice(initialIds: TagId[]) {
  const tagList = useTagList();
  const { text, name, results, isSearching, search } = useTagSearch();
  const { mutateAsync: createTag } = useCreateTag();
  const creation = useScreenTask();
  const [created, setCreated] = useState<CollectionTag[]>([]);
  const [selectedIds, setSelectedIds] = useState(initialIds);

  const listed = (tagList.data ?? []).filter(({ id }) => id);
  // Show a new tag first until the server's list contains it.
  const allTags = [...created.filter(({ id }) => !listed.some((tag) => tag.id === id)), ...listed];
  const isSearch = name !== '';
  const isLoading = isSearch ? isSearching : !tagList.data && tagList.isFetching;

  const deselect = (id: TagId) => setSelectedIds((ids) => ids.filter((each) => each !== id));

  return {
    text,
    name,
    search,
    isSearch,
    isLoading,
    /** The user's tags could not be loaded. `reload` retries. */
    isMissing: !isSearch && !tagList.data && !isLoading,
    reload: tagList.refetch,
    shown: filterSystemTags(isSearch ? results : allTags),
    canCreate: isSearch && !isLoading && results.length === 0,
    isCreating: creation.busy,
    selectedIds,
    selected: selectedIds.flatMap((id) => allTags.find((tag) => tag.id === id) ?? []),

    toggle(id: TagId) {
      if (selectedIds.includes(id)) deselect(id);
      else setSelectedIds([...selectedIds, id]);
      void search('');
    },

    deselectLast() {
      setSelectedIds((ids) => ids.slice(0, -1));
    },

    create() {
      if (!name) return;
      creation.run(async () => {
        try {
          const { tag_id: id } = await createTag(name);
          if (!id) return;
          setCreated((tags) => [{ id, name }, ...tags]);
          setSelectedIds((ids) => [...ids, id]);
          void search('');
        } catch {
          // The typed name stays, so the user can try again.
        }
      });
    },
  };
}
