/*
 * Checks that the enums work at run time in both directions and that gaps in their numbering give
 * undefined.
 */
import {
  CategoryListPageType,
  EntryType,
  ReadingMaterial,
  SubscriptionChannelCategory,
} from './enums';

test('enums map names to numbers and back, without the unused numbers', () => {
  expect(EntryType.Web).toBe(7);
  expect(EntryType[1003]).toBe('Image');
  expect(EntryType[9]).toBeUndefined();
  // `ReadingMaterial` is `EntryType` under a second name.
  expect(ReadingMaterial.Multi).toBe(12);
  expect(CategoryListPageType.Default).toBe(0);
  expect(SubscriptionChannelCategory[50]).toBe('AIIndustry');
  expect(SubscriptionChannelCategory[30]).toBeUndefined();
});
