/** How the notifications of a channel are offered, wherever that is. */
export const PUSH_OFFER = {
  title: '开启推送通知',
  message: '订阅频道的内容更新时第一时间通知你',
  cancelText: '取消',
};
