import { deleteFile, downloadToFile } from '@/platform/files/files';
import { requestPhotoAddPermission, saveToPhotoLibrary } from '@/platform/files/photo-library';

import { getImageFileName, saveImageToAlbum } from './save-image';

jest.mock('@/platform/files/files', () => ({ deleteFile: jest.fn(), downloadToFile: jest.fn() }));
jest.mock('@/platform/files/photo-library', () => ({
  requestPhotoAddPermission: jest.fn(),
  saveToPhotoLibrary: jest.fn(),
}));

const GENERATED = /^image_\d+\.jpg$/;

test.each([
  ['https://a.test/photos/cat.png?x=1/2', /^cat\.png$/],
  ['https://a.test/%E5%9B%BE.JPG', /^%E5%9B%BE\.JPG$/],
  ['https://a.test/mmbiz_png/AbC/640?wx_fmt=png', GENERATED],
  ['https://a.test/cat~tplv-a:640.image', GENERATED],
  ['https://a.test/photos/', GENERATED],
  ['https://a.test/photos/..', GENERATED],
  ['https://a.test/photos/%2e%2e', GENERATED],
  ['https://a.test/..%2Fcat.png', GENERATED],
  ['https://a.test/..%5Ccat.png', GENERATED],
])('the file name of %s', (url, expected) => {
  expect(getImageFileName(url)).toMatch(expected);
});

describe('the message for the user', () => {
  beforeEach(() => {
    jest.spyOn(console, 'error').mockImplementation(() => {});
    jest.mocked(downloadToFile).mockResolvedValue({ status: 200, uri: 'file:///cat.png' });
    jest.mocked(requestPhotoAddPermission).mockResolvedValue(true);
    jest.mocked(saveToPhotoLibrary).mockResolvedValue();
    jest.mocked(deleteFile).mockResolvedValue();
  });

  const save = () => saveImageToAlbum('https://a.test/cat.png');

  test('reports a saved image, even if the temporary file cannot be deleted', async () => {
    jest.mocked(deleteFile).mockRejectedValue(new Error('busy'));
    expect(await save()).toBe('图片已保存到相册');
    expect(saveToPhotoLibrary).toHaveBeenCalledWith('file:///cat.png');
    expect(deleteFile).toHaveBeenCalledWith('file:///cat.png');
  });

  test('reports an error of the album, and deletes the temporary file', async () => {
    jest.mocked(saveToPhotoLibrary).mockRejectedValue(new Error('full'));
    expect(await save()).toBe('下载失败');
    expect(deleteFile).toHaveBeenCalled();
  });

  test('reports a refused permission', async () => {
    jest.mocked(requestPhotoAddPermission).mockResolvedValue(false);
    expect(await save()).toBe('无法保存到相册，请在设置中授予权限');
    expect(saveToPhotoLibrary).not.toHaveBeenCalled();
  });

  test('reports a failed download', async () => {
    jest.mocked(downloadToFile).mockResolvedValue({ status: 404, uri: 'file:///cat.png' });
    expect(await save()).toBe('无法下载图片，请重试');
    jest.mocked(downloadToFile).mockRejectedValue(new Error('网络已断开'));
    expect(await save()).toBe('网络已断开');
    jest.mocked(downloadToFile).mockRejectedValue('odd');
    expect(await save()).toBe('下载失败');
  });

  test('uses the texts of the caller', async () => {
    const texts = { saved: '好', notDownloaded: '没下载', notSaved: '没保存' };
    const saveCode = () =>
      saveImageToAlbum('https://a.test/code', { fileName: () => 'code.png', texts });
    expect(await saveCode()).toBe('好');
    jest.mocked(saveToPhotoLibrary).mockRejectedValue(new Error('full'));
    expect(await saveCode()).toBe('没保存');
    expect(deleteFile).toHaveBeenCalledTimes(2);
    jest.mocked(downloadToFile).mockRejectedValue(new Error('offline'));
    expect(await saveCode()).toBe('没下载');
    expect(downloadToFile).toHaveBeenCalledWith('https://a.test/code', 'code.png');
  });
});
