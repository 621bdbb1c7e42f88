import { TopicExposures } from './topic-exposures';

const rows = (...ids: string[]) =>
  new Map(ids.map((id, index) => [id, { top: index * 100, height: 100 }]));

test('reports topics in batches and each topic once, even if the list changes', () => {
  const exposures = new TopicExposures();
  expect(exposures.update(rows('a', 'b', 'c', 'd', 'e', 'f'), 0, 350, 1000)).toEqual([]);
  // The list has been reloaded, with other topics and in a different order.
  const seen = exposures.update(rows('b', 'a', 'g', 'h'), 0, 400, 3000);
  expect(seen.map(({ id }) => id)).toEqual(['a', 'b', 'c', 'd', 'g', 'h']);
  expect(seen[0]).toEqual({ id: 'a', duration: 2000 });
  expect(exposures.flush(4000)).toEqual([]);
});

test('only reports visible topics', () => {
  const exposures = new TopicExposures();
  exposures.update(rows('a', 'b', 'c', 'd'), 101, 300, 0);
  expect(exposures.flush(0).map(({ id }) => id)).toEqual(['b', 'c']);
});
