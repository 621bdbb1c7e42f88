import { useState } from 'react';

import { searchCollectionTags } from '@/services/api/collections';
import type { CollectionTag } from '@/services/api/types/collections';
import { useLatestRequest } from '@/ui/use-latest-request';

/** Call `search` whenever the text changes. Responses for earlier texts are ignored. */
export function useTagSearch() {
  const [text, setText] = useState('');
  const [results, setResults] = useState<CollectionTag[]>([]);
  const [isSearching, setSearching] = useState(false);
  const searches = useLatestRequest();

  const search = async (typed: string) => {
    const isNewest = searches.begin();
    const name = typed.trim();
    setText(typed);
    setSearching(name !== '');
    if (!name) return setResults([]);
    try {
      const response = await searchCollectionTags({ name });
      if (!isNewest()) return;
      const tags = response?.tags ?? [];
      setResults(tags.map(({ tag_id, tag_name }) => ({ id: tag_id, name: tag_name })));
    } catch {
      // Keep the previous results. The next change of the text searches again.
    }
    if (isNewest()) setSearching(false);
  };

  return { text, name: text.trim(), results, isSearching, search };
}
