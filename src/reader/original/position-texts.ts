import { getPositionList } from '@/services/api/articles';
import type { ArticlePosition } from '@/services/api/types/articles';
import type { EntryType } from '@/services/api/types/enums';

type Texts = ReadonlyMap<number, string>;

/** The passages of original pages by their numbers, fetched once for each article. */
export class PositionTexts {
  private readonly known = new Map<string, Promise<Texts>>();

  /** Empty when they could not be fetched; the next call then tries again. */
  get(entryId: string, entryType: EntryType): Promise<Texts> {
    const known = this.known.get(entryId);
    if (known) return known;
    const fetched = getPositionList({ entry_id: entryId, entry_type: entryType }).then(
      (positions) => toTexts(positions ?? []),
      (error) => {
        console.warn('[web-locate] position/list 拉取失败，本次定位将无锚打开', error);
        this.known.delete(entryId);
        return new Map<number, string>();
      },
    );
    this.known.set(entryId, fetched);
    return fetched;
  }
}

const toTexts = (positions: ArticlePosition[]): Texts =>
  new Map(
    positions.flatMap(({ position_id, content }) =>
      content?.trim() ? [[position_id, content]] : [],
    ),
  );
