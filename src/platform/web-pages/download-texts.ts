/** What a phone's web view tells when a page downloads a file. */
export const DOWNLOAD_TEXTS = {
  downloadingMessage: '正在下载文件',
  lackPermissionToDownloadMessage: '没有存储权限，无法下载文件',
};
