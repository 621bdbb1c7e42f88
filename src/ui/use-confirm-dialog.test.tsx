import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef, useImperativeHandle, type Ref } from 'react';

import { closeOverlays } from './overlays';
import { ThemeContextProvider } from './theme';
import { useConfirmDialog, type ConfirmOptions } from './use-confirm-dialog';

type Dialog = ReturnType<typeof useConfirmDialog>;

let dialog: Dialog;

function Screen({ ref }: { ref: Ref<Dialog> }) {
  const shown = useConfirmDialog();
  useImperativeHandle(ref, () => shown);
  return shown.ConfirmDialogHolder;
}

/** An async action that the test completes or fails when it wants. */
function pendingWork() {
  let succeed = () => {};
  let fail = () => {};
  const done = new Promise<void>((resolve, reject) => {
    succeed = resolve;
    fail = () => reject(new Error('failed'));
  });
  return { run: jest.fn(() => done), succeed, fail };
}

const press = (label: string) => fireEvent.press(screen.getByRole('button', { name: label }));
const open = (options: ConfirmOptions) => act(() => dialog.confirm(options));

beforeEach(async () => {
  const ref = createRef<Dialog>();
  render(
    <ThemeContextProvider>
      <Screen ref={ref} />
    </ThemeContextProvider>,
  );
  await act(async () => {});
  dialog = ref.current!;
});

test('an alert has one button, which closes it', () => {
  act(() => dialog.alert('标题', '内容', ''));
  expect(screen.getAllByRole('button')).toHaveLength(1);
  press('知道了');
  expect(screen.queryByText('标题')).toBeNull();
});

test('a newer dialog replaces the shown one, and only its own handler is called', () => {
  const [first, second] = [jest.fn(), jest.fn()];
  open({ title: '一', onCancel: first });
  open({ title: '二', onCancel: second });
  fireEvent.press(screen.getByTestId('dialog-backdrop'));
  expect(first).not.toHaveBeenCalled();
  expect(second).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('二')).toBeNull();
});

test('a pending action disables the buttons, and success closes the dialog', async () => {
  const [failing, working] = [pendingWork(), pendingWork()];
  const onConfirm = jest.fn().mockImplementationOnce(failing.run).mockImplementation(working.run);
  const onCancel = jest.fn();
  open({ title: '删除', onConfirm, onCancel });

  press('确认');
  press('确认');
  press('取消');
  expect(onConfirm).toHaveBeenCalledTimes(1);
  expect(onCancel).not.toHaveBeenCalled();
  expect(screen.queryByText('确认')).toBeNull();

  await act(async () => failing.fail());
  expect(screen.getByText('确认')).toBeTruthy();

  press('确认');
  await act(async () => working.succeed());
  expect(screen.queryByText('删除')).toBeNull();
});

test.each(['succeed', 'fail'] as const)(
  'an action of a dismissed dialog does not affect a newer dialog (%s)',
  async (end) => {
    const [old, newer] = [pendingWork(), pendingWork()];
    open({ title: '旧', onConfirm: old.run });
    press('确认');
    fireEvent.press(screen.getByTestId('dialog-backdrop'));
    open({ title: '新', onConfirm: newer.run });
    press('确认');

    await act(async () => old[end]());

    expect(screen.getByText('新')).toBeTruthy();
    expect(screen.queryByText('确认')).toBeNull();
  },
);

test('a handler may open the next dialog', async () => {
  open({ title: '一', onConfirm: () => dialog.alert('二', '') });
  press('确认');
  await act(async () => {});
  expect(screen.getByText('二')).toBeTruthy();
});

test('a page that opens by itself closes the dialog without calling onCancel', () => {
  const onCancel = jest.fn();
  open({ title: '播放', onCancel });
  act(closeOverlays);
  expect(screen.queryByText('播放')).toBeNull();
  expect(onCancel).not.toHaveBeenCalled();
});
