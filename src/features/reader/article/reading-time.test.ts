import { estimateReading } from './reading-time';

test('compares the reading times of the AI forms with the original', () => {
  const { originalMinutes, rows, maxSavedTime } = estimateReading({
    resource_content_length: 5000,
    description_length: 300,
    smart_outline_length: 600,
    novel_form_content_length: 1500,
  });
  expect(originalMinutes).toBe(10);
  expect(rows.map(({ estimatedTime, savedTime }) => [estimatedTime, savedTime])).toEqual([
    [1, 9],
    [2, 8],
    [3, 7],
  ]);
  expect(maxSavedTime).toBe(9);
});

test('a longer AI form saves no time, and one without text is left out', () => {
  const { rows, maxSavedTime } = estimateReading({
    resource_content_length: 501,
    smart_outline_length: 2000,
  });
  expect(rows).toMatchObject([{ name: '要点透视', estimatedTime: 4, savedTime: 0 }]);
  expect(maxSavedTime).toBe(0);
  expect(estimateReading()).toEqual({ originalMinutes: 0, rows: [], maxSavedTime: 0 });
});
