/** Texts shared by all dialogs that offer push notifications for a channel. */
export const PUSH_OFFER = {
  title: '开启推送通知',
  message: '订阅频道的内容更新时第一时间通知你',
  cancelText: '取消',
};
