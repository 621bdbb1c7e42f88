import type { ChannelCard } from '@/services/api/types/channels';

export const collectionRoute = ({ card_id, card_name, card_icon, theme_color }: ChannelCard) =>
  ({ pathname: '/card', params: { card_id, card_name, card_icon, theme_color } }) as const;

type Report = (card: ChannelCard) => void;

/** Reports each collection of a row once, when it becomes visible. */
export class CollectionViewTracker {
  readonly viewabilityConfig = { itemVisiblePercentThreshold: 50 };
  private readonly reported = new Set<string | undefined>();
  private visible: ChannelCard[] = [];
  /** `FlatList` also reports visible items while its pane is hidden. */
  private isShown = false;

  constructor(private readonly report: Report) {}

  setShown(isShown: boolean): void {
    this.isShown = isShown;
    this.reportVisible();
  }

  onViewableItemsChanged = ({ viewableItems }: { viewableItems: { item: ChannelCard }[] }) => {
    this.visible = viewableItems.map(({ item }) => item);
    this.reportVisible();
  };

  private reportVisible(): void {
    if (!this.isShown) return;
    for (const card of this.visible) {
      if (this.reported.has(card.card_id)) continue;
      this.reported.add(card.card_id);
      this.report(card);
    }
  }
}
