import { act, renderHook } from '@testing-library/react-native';

import { deleteFile, downloadToCache } from '@/platform/files/files';
import {
  hasFullPhotoPermission,
  requestPhotoAddPermission,
  saveToPhotoLibrary,
} from '@/platform/files/photo-library';
import { useToastStore } from '@/ui/toast';

import { useSaveImage } from './use-save-image';

jest.mock('@/platform/files/files', () => ({
  deleteFile: jest.fn(async () => {}),
  downloadToCache: jest.fn(),
}));
jest.mock('@/platform/files/photo-library', () => ({
  hasFullPhotoPermission: jest.fn(),
  requestPhotoAddPermission: jest.fn(),
  saveToPhotoLibrary: jest.fn(),
}));

const ADDRESS = 'https://a.test/code.png';
const onSaved = jest.fn();

function renderSaving() {
  const options = { name: '二维码', purpose: '保存', filePrefix: 'qrcode_', onSaved } as const;
  const { result } = renderHook(() => useSaveImage(options));
  return {
    result,
    dialog: () => result.current.PermissionHolder.props,
    save: () => act(() => result.current.save(ADDRESS)),
  };
}

beforeEach(() => {
  jest.clearAllMocks();
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.mocked(hasFullPhotoPermission).mockResolvedValue(true);
  jest.mocked(requestPhotoAddPermission).mockResolvedValue(true);
  jest.mocked(downloadToCache).mockResolvedValue({ status: 200, uri: 'file:///a.png' });
});

test('saves once for two quick taps, also while the permission is being checked', async () => {
  const { result } = renderSaving();
  await act(async () => {
    await Promise.all([result.current.save(ADDRESS), result.current.save(ADDRESS)]);
  });
  expect(saveToPhotoLibrary).toHaveBeenCalledTimes(1);
  expect(onSaved).toHaveBeenCalledTimes(1);
  expect(useToastStore.getState()).toMatchObject({ type: 'success', text: '二维码已保存到相册' });
});

test('explains why it needs the permission, and asks again on the next try', async () => {
  jest.mocked(hasFullPhotoPermission).mockResolvedValue(false);
  jest.mocked(requestPhotoAddPermission).mockResolvedValue(false);
  const { dialog, save } = renderSaving();
  await save();
  act(() => void dialog().onCancel());
  expect(dialog().visible).toBe(false);
  expect(requestPhotoAddPermission).not.toHaveBeenCalled();

  await save();
  await act(async () => {
    dialog().onConfirm();
    dialog().onConfirm();
  });
  expect(requestPhotoAddPermission).toHaveBeenCalledTimes(1);
  expect(dialog().visible).toBe(false);
  expect(useToastStore.getState().text).toBe('需要相册权限才能保存图片');
  expect(downloadToCache).not.toHaveBeenCalled();
});

test('shows an error if the download fails, and lets the user retry', async () => {
  jest.mocked(downloadToCache).mockResolvedValueOnce({ status: 404, uri: '' });
  const { save } = renderSaving();
  await save();
  expect(useToastStore.getState().text).toBe('保存失败，请稍后重试');
  expect(onSaved).not.toHaveBeenCalled();
  await save();
  expect(onSaved).toHaveBeenCalledTimes(1);
});

test('leaves no copy in the cache folder, also if the album refuses the image', async () => {
  const { save } = renderSaving();
  await save();
  expect(deleteFile).toHaveBeenCalledWith('file:///a.png');
  jest.mocked(saveToPhotoLibrary).mockRejectedValueOnce(new Error('full'));
  await save();
  expect(deleteFile).toHaveBeenCalledTimes(2);
  expect(useToastStore.getState().text).toBe('保存失败，请稍后重试');
});
