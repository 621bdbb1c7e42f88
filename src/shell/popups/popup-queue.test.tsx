import { act, renderHook } from '@testing-library/react-native';

import { ModalQueueProvider, useModalQueue, useModalSlot } from './ModalQueueProvider';

const setUp = (wrapper?: typeof ModalQueueProvider) =>
  renderHook(() => ({ ...useModalQueue(), slotOfA: useModalSlot('a') }), { wrapper }).result;

/** Closes one popup after another, and returns the order in which they were shown. */
function drain(queue: ReturnType<typeof setUp>) {
  const shown: string[] = [];
  while (queue.current.activeId) {
    const id = queue.current.activeId;
    shown.push(id);
    act(() => queue.current.release(id));
  }
  return shown.join('');
}

test.each([
  ['equal priorities in the order of their requests', 'a0 b0 c0', 'abc'],
  ['a higher priority first, but never before the visible popup', 'a0 b0 c5 d5 e1', 'acdeb'],
  ['a repeated request keeps its position', 'a0 b0 c0 a9 c9', 'abc'],
  ['a released popup does not affect the others', 'a0 b0 c0 -b -x', 'ac'],
])('%s', (_, steps, order) => {
  const queue = setUp(ModalQueueProvider);
  act(() => {
    for (const [first, second] of steps.split(' ')) {
      if (first === '-') queue.current.release(second!);
      else queue.current.requestShow(first!, { priority: Number(second) });
    }
  });
  expect(queue.current.slotOfA).toBe(true);
  expect(drain(queue)).toBe(order);
  expect(queue.current.slotOfA).toBe(false);
});

test('outside the provider no popup is shown', () => {
  const queue = setUp();
  act(() => queue.current.requestShow('a'));
  expect(queue.current.slotOfA).toBe(false);
});
