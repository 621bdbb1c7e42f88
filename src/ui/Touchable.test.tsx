import { fireEvent, render, screen } from '@testing-library/react-native';

import { Touchable } from './Touchable';

test('TalkBack triggers a long press by an accessibility action, next to the other actions', () => {
  const onLongPress = jest.fn();
  const onAccessibilityAction = jest.fn();
  const props = {
    accessibilityRole: 'button',
    accessibilityActions: [{ name: 'next', label: '下一张' }],
    onAccessibilityAction,
    longPressLabel: '删除标签',
    onLongPress,
  } as const;
  render(<Touchable {...props} />);
  const button = screen.getByRole('button');
  expect(button.props.accessibilityActions).toEqual([
    { name: 'next', label: '下一张' },
    { name: 'longpress', label: '删除标签' },
  ]);
  const currentTarget = {
    measureInWindow: (callback: (...rect: number[]) => void) => callback(0, 100, 400, 60),
  };
  const act = (actionName: string) =>
    fireEvent(button, 'accessibilityAction', { nativeEvent: { actionName }, currentTarget });

  act('next');
  expect(onAccessibilityAction).toHaveBeenCalledTimes(1);
  expect(onLongPress).not.toHaveBeenCalled();
  act('longpress');
  expect(onLongPress).toHaveBeenCalledWith({ nativeEvent: { pageX: 200, pageY: 130 } });
  expect(onAccessibilityAction).toHaveBeenCalledTimes(1);

  // The phone keeps the action of a button that has been disabled since.
  screen.rerender(<Touchable {...props} disabled />);
  act('longpress');
  expect(onLongPress).toHaveBeenCalledTimes(1);
});
