/*
 * Tests the consent dialog's two buttons. The document panel is replaced by nothing, as no test
 * opens a document.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { exitApp } from '@/platform/navigation/app-exit';
import { ThemeContextProvider } from '@/ui/theme';

import { AgreementModal } from './AgreementModal';

// False stands for a system that doesn't let the app close itself, which leads to the `refused`
// state.
jest.mock('@/platform/navigation/app-exit', () => ({ exitApp: jest.fn(() => false) }));
jest.mock('./DocumentPanel', () => ({ DocumentPanel: () => null }));

test('a second tap on the agree button does nothing', async () => {
  let finish = () => {};
  // The promise stays pending until `finish` is called, so the second tap falls into the running
  // transition.
  const onAgree = jest.fn(() => new Promise<void>((resolve) => (finish = resolve)));
  render(<AgreementModal visible onAgree={onAgree} onCancel={() => {}} />, {
    wrapper: ThemeContextProvider,
  });
  fireEvent.press(screen.getByRole('button', { name: '同意并继续' }));
  fireEvent.press(screen.getByRole('button', { name: '同意并继续' }));
  expect(onAgree).toHaveBeenCalledTimes(1);
  await act(async () => finish());
});

test('the dialog stays open if the app cannot exit', () => {
  const [onAgree, onCancel] = [jest.fn(async () => {}), jest.fn()];
  render(<AgreementModal visible onAgree={onAgree} onCancel={onCancel} />, {
    wrapper: ThemeContextProvider,
  });
  fireEvent.press(screen.getByText('取消'));
  expect(onCancel).toHaveBeenCalled();
  expect(exitApp).toHaveBeenCalled();
  expect(onAgree).not.toHaveBeenCalled();
  // `getByText` throws if the title is gone, so this line is an assertion too.
  screen.getByText('用户协议与隐私政策');
});
