import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { exitApp } from '@/platform/app-exit';

import { AgreementModal } from './AgreementModal';

jest.mock('@/platform/app-exit', () => ({ exitApp: jest.fn(() => false) }));
jest.mock('./DocumentPanel', () => ({ DocumentPanel: () => null }));

test('a second tap does nothing, unless accepting has failed', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  let fail: (error: Error) => void = () => {};
  const onAgree = jest.fn(() => new Promise<void>((_, reject) => (fail = reject)));
  render(<AgreementModal visible onAgree={onAgree} onCancel={() => {}} />);
  const agree = () => fireEvent.press(screen.getByText('同意并继续'));
  agree();
  agree();
  expect(onAgree).toHaveBeenCalledTimes(1);
  await act(async () => fail(new Error('full')));
  agree();
  expect(onAgree).toHaveBeenCalledTimes(2);
});

test('where the app cannot be left the dialog stays', () => {
  const [onAgree, onCancel] = [jest.fn(), jest.fn()];
  render(<AgreementModal visible onAgree={onAgree} onCancel={onCancel} />);
  fireEvent.press(screen.getByText('取消'));
  expect(onCancel).toHaveBeenCalled();
  expect(exitApp).toHaveBeenCalled();
  expect(onAgree).not.toHaveBeenCalled();
  screen.getByText('用户协议与隐私政策');
});
