import { initialSnapPosition, snapPositionAt, topLeftOf } from './mini-player-position';

const safeWindow = { width: 400, height: 800, top: 30, bottom: 20 };

test('the mini player snaps to the side of its left edge, and stays above the tab bar', () => {
  expect(initialSnapPosition({ x: -1, y: -1 }, safeWindow)).toEqual({ side: 'right', top: 600 });
  expect(initialSnapPosition({ x: 12, y: 90 }, safeWindow)).toEqual({ side: 'left', top: 90 });
  expect(topLeftOf(snapPositionAt(200, 300, safeWindow), safeWindow)).toEqual({ x: 270, y: 300 });
  expect(topLeftOf(snapPositionAt(199, -50, safeWindow), safeWindow)).toEqual({ x: 12, y: 42 });
  expect(topLeftOf(snapPositionAt(500, 900, safeWindow), safeWindow)).toEqual({ x: 270, y: 674 });
});

test('in a smaller window the mini player stays visible, on the same side', () => {
  const snapPosition = snapPositionAt(270, 650, safeWindow);
  expect(topLeftOf(snapPosition, { ...safeWindow, width: 320, height: 500 })).toEqual({
    x: 190,
    y: 374,
  });
  expect(topLeftOf(snapPosition, { ...safeWindow, width: 900 })).toEqual({ x: 770, y: 650 });
});
