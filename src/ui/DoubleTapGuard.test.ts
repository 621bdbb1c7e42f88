import type { GestureResponderEvent } from 'react-native';

import { stripTap } from './DoubleTapGuard';

/** A touch on a slow phone, which handles the second one much later than it happens. */
const touch = (pageX: number, timestamp: number) => ({
  nativeEvent: { pageX, timestamp },
  timeStamp: 3 * timestamp,
});

const KEY_PRESS = { timeStamp: 0 };
const SCREEN_READER_CLICK = { nativeEvent: { pageX: 0 }, timeStamp: 0 };

test.each([
  [
    'ignores a double tap’s second tap on the neighbour',
    touch(268, 1000),
    'b',
    touch(260, 1300),
    'a',
  ],
  ['accepts a second tap on the same entry', touch(268, 1000), 'a', touch(268, 1200), 'aa'],
  ['accepts a quick tap elsewhere', touch(268, 1000), 'b', touch(200, 1200), 'ab'],
  ['accepts a later tap at the same place', touch(268, 1000), 'b', touch(268, 1500), 'ab'],
  ['accepts quick key presses in a browser', KEY_PRESS, 'b', KEY_PRESS, 'ab'],
  ['accepts a screen reader’s clicks', SCREEN_READER_CLICK, 'b', SCREEN_READER_CLICK, 'ab'],
])('a strip %s', (_, first, secondId, second, expected) => {
  let pressed = '';
  const press = (id: string, event: object) =>
    stripTap(id, () => (pressed += id))(event as GestureResponderEvent);
  // Has no position, so the tap of an earlier case doesn't count.
  press('', KEY_PRESS);
  press('a', first);
  press(secondId, second);
  expect(pressed).toBe(expected);
});
