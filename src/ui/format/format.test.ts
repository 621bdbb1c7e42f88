import { colorToRgba, hexToRgba, replaceHtmlColor, withAlpha } from './color';
import { formatNumber } from './number';
import {
  formatChineseDate,
  formatDateToYearMonthDay,
  formatElapsed,
  formatRelativeTime,
  formatTimeAgo,
  formatTimeByTimestampToYearMonthDay,
} from './time';

test.each([
  [' #FFF ', 1, 'rgba(255, 255, 255, 1)'],
  ['679BFE', 0.3, 'rgba(103, 155, 254, 0.3)'],
  ['#ffffff80', 1, undefined],
  ['red', 1, undefined],
  [null, 1, undefined],
])('hexToRgba(%j, %d)', (color, alpha, expected) => {
  expect(hexToRgba(color, alpha)).toBe(expected);
});

test.each([
  ['#679BFE', 0.3, 'rgba(103, 155, 254, 0.3)'],
  ['rgb(10, 20, 30)', 0.5, 'rgba(10, 20, 30, 0.5)'],
  ['RGBA(10,20,30,0.5)', 0.5, 'rgba(10, 20, 30, 0.25)'],
  ['hsl(-20, 50%, 40%)', 1, 'hsla(-20, 50%, 40%, 1)'],
  ['hsla(0, 0%, 0%, 0.9)', 0.7, 'hsla(0, 0%, 0%, 0.63)'],
  ['transparent', 1, undefined],
])('withAlpha(%j, %d)', (color, factor, expected) => {
  expect(withAlpha(color, factor)).toBe(expected);
});

test('colorToRgba parses hex with alpha, and rgb only in its plain form', () => {
  expect(colorToRgba('#FF000080')).toEqual({ r: 255, g: 0, b: 0, a: 128 / 255 });
  expect(colorToRgba('rgba(1,2, 3, .5)')).toEqual({ r: 1, g: 2, b: 3, a: 0.5 });
  expect(colorToRgba('rgb( 1, 2, 3)')).toBeUndefined();
  expect(colorToRgba('constructor')).toBeUndefined();
});

test.each([
  ['color: red', 'color: rgba(255, 102, 102, 1)'],
  ['color:#000000', 'color:rgba(179, 179, 179, 1)'],
  ['background-color: Blue;', 'background-color: rgba(102, 102, 255, 1);'],
  ['color: rgba(0, 128, 0, 0.5)', 'color: rgba(102, 255, 102, 0.5)'],
  ['color: inherit', 'color: inherit'],
  ['color: #abcde', 'color: #abcde'],
  ['<p>colors: red</p>', '<p>colors: red</p>'],
])('replaceHtmlColor(%j)', (html, expected) => {
  expect(replaceHtmlColor(html)).toBe(expected);
});

test.each([
  [0, '0'],
  [9999, '9999'],
  [10_000, '1.0万'],
  [12_345, '1.2万'],
  [12_500, '1.3万'],
  [99_950, '10.0万'],
  [100_000, '10万'],
  [129_999, '12万'],
])('formatNumber(%d)', (count, expected) => {
  expect(formatNumber(count)).toBe(expected);
});

describe('times', () => {
  const now = new Date(2024, 0, 8, 12, 0, 0);
  const day = 86_400;
  beforeEach(() => jest.useFakeTimers({ now }));
  afterEach(() => jest.useRealTimers());

  test.each([
    [-100, '刚刚'],
    [59, '刚刚'],
    [60, '1 分钟前'],
    [59 * day, '59 天前'],
    [60 * day, '2 个月前'],
    [364 * day, '12 个月前'],
    [729 * day, '24 个月前'],
    [730 * day, '2 年前'],
  ])('formatTimeAgo, %d seconds ago', (seconds, expected) => {
    expect(formatTimeAgo(now.getTime() / 1000 - seconds)).toBe(expected);
  });

  test.each([undefined, 0])('formatTimeAgo of %s is now', (seconds) => {
    expect(formatTimeAgo(seconds)).toBe('刚刚');
  });

  test.each([
    [-100, '刚刚'],
    [59, '刚刚'],
    [3599, '59 分钟前'],
    [3600, '1 小时前'],
    [400 * day, '400 天前'],
  ])('formatElapsed, %d seconds ago', (seconds, expected) => {
    expect(formatElapsed(now.getTime() / 1000 - seconds)).toBe(expected);
    expect(formatElapsed(0)).toBe('');
  });

  test.each([
    [new Date(2024, 0, 8, 11, 59, 1), '刚刚'],
    [new Date(2024, 0, 8, 10, 30), '1小时前'],
    [new Date(2024, 0, 1, 13, 0), '6天前'],
    [new Date(2024, 0, 1, 12, 0), '1月1日'],
    [new Date(2023, 11, 31, 12, 0), '2023年12月31日'],
  ])('formatRelativeTime of %s', (date, expected) => {
    expect(formatRelativeTime(date.getTime())).toBe(expected);
  });

  test('calendar dates', () => {
    const march = new Date(2024, 2, 5, 9, 0);
    expect(formatTimeByTimestampToYearMonthDay(march.getTime() / 1000)).toBe('2024/03/05');
    expect(formatChineseDate(march.getTime() / 1000)).toBe('3月5日');
    expect(formatChineseDate(march)).toBe('3月5日');
  });

  test('formatDateToYearMonthDay shows Shanghai time', () => {
    expect(formatDateToYearMonthDay(Date.UTC(2024, 2, 4, 16, 5) / 1000)).toBe('2024-03-05 00:05');
    expect(formatDateToYearMonthDay('1709568300.9')).toBe('2024-03-05 00:05');
    expect(formatDateToYearMonthDay('')).toBe('');
  });
});
