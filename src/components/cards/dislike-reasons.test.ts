import { reasonSections } from './dislike-reasons';

test('offers only the reasons that apply to the card', () => {
  const counts = (showChannelOption: boolean, isExcerpt: boolean) =>
    reasonSections({ showChannelOption, isExcerpt }).map(({ reasons }) => reasons.length);
  expect(counts(true, false)).toEqual([2, 6]);
  expect(counts(false, true)).toEqual([1, 4]);
});
