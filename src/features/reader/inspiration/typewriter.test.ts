import { createTypewriter, type Typed } from './typewriter';

let typed: Typed;
const typewriter = createTypewriter((next) => (typed = next));
const wait = (units: number) => jest.advanceTimersByTime(units * 30);

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  typewriter.stop();
  expect(jest.getTimerCount()).toBe(0);
  jest.useRealTimers();
});

test('types the main text, pauses for one unit, then types the second', () => {
  typewriter.restart('潮水', '一滴');
  expect(typed).toEqual({ main: '', second: '' });
  wait(2);
  expect(typed).toEqual({ main: '潮水', second: '' });
  wait(1);
  expect(typed.second).toBe('');
  wait(2);
  expect(typed.second).toBe('一滴');
  wait(1);
  expect(jest.getTimerCount()).toBe(0);
});

test('keeps its speed while chunks arrive fast, and types new main text first', () => {
  typewriter.restart('', '');
  for (let piece = 0; piece < 30; piece++) {
    typewriter.append('字', piece === 0 ? '二二' : '');
    jest.advanceTimersByTime(10);
  }
  expect(typed.main).toHaveLength(10);
  wait(22);
  expect(typed).toEqual({ main: '字'.repeat(30), second: '二' });
  typewriter.append('尾', '');
  wait(1);
  expect(typed).toEqual({ main: `${'字'.repeat(30)}尾`, second: '二' });
  wait(1);
  expect(typed.second).toBe('二二');
});

test('never shows half a surrogate pair, and types nothing without a main text', () => {
  typewriter.restart('🌊', '二');
  wait(1);
  expect(typed.main).toBe('');
  wait(1);
  expect(typed.main).toBe('🌊');
  typewriter.restart('', '二');
  wait(9);
  expect(typed).toEqual({ main: '', second: '' });
});
