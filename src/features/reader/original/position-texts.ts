import { getPositionList } from '@/services/api/articles';
import type { ArticlePosition } from '@/services/api/types/articles';
import type { EntryType } from '@/services/api/types/enums';

type Texts = ReadonlyMap<number, string>;

/** The texts of original passages by position id, fetched once per article. */
export class PositionTexts {
  private readonly cache = new Map<string, Texts | Promise<Texts>>();

  /** Returns an empty map if the request fails. The next call then retries. */
  get(entryId: string, entryType: EntryType): Texts | Promise<Texts> {
    const texts = this.cache.get(entryId) ?? this.fetch(entryId, entryType);
    this.cache.set(entryId, texts);
    return texts;
  }

  private async fetch(entryId: string, entryType: EntryType): Promise<Texts> {
    try {
      const positions = await getPositionList({ entry_id: entryId, entry_type: entryType });
      const texts = toTexts(positions ?? []);
      this.cache.set(entryId, texts);
      return texts;
    } catch (error) {
      console.warn('[web-locate] position/list 拉取失败，本次定位将无锚打开', error);
      this.cache.delete(entryId);
      return new Map();
    }
  }
}

const toTexts = (positions: ArticlePosition[]): Texts =>
  new Map(
    positions.flatMap(({ position_id = 0, content }) =>
      content?.trim() ? [[position_id, content]] : [],
    ),
  );
