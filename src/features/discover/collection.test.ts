import { CollectionViewTracker } from './collection';

test('reports a collection once, and only while its pane is visible', () => {
  const seen: (string | undefined)[] = [];
  const views = new CollectionViewTracker(({ card_id }) => seen.push(card_id));
  const look = (...ids: string[]) =>
    views.onViewableItemsChanged({ viewableItems: ids.map((card_id) => ({ item: { card_id } })) });
  look('a', 'b');
  expect(seen).toEqual([]);
  views.setShown(true);
  look('b', 'c');
  look('a');
  views.setShown(false);
  look('d');
  expect(seen).toEqual(['a', 'b', 'c']);
});
