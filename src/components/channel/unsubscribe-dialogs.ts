/** Confirmation dialog in a subscription's settings and in articles. */
export const UNSUBSCRIBE_DIALOG_IN_SETTINGS = {
  title: '取消订阅',
  message: '取消订阅后，将不再收到该频道的内容更新',
  cancelText: '取消',
  confirmText: '确认取消',
  danger: true,
};

/** Confirmation dialog in search results, rankings and other places where users find channels. */
export const UNSUBSCRIBE_DIALOG = {
  title: '取消订阅',
  message: '是否确认取消',
  cancelText: '再想想',
  confirmText: '取消订阅',
  reverseStyle: true,
};

/** Confirmation dialog in the lists of the channels that the user has subscribed to or created. */
export const getUnsubscribeDialog = (name?: string) => ({
  title: '取消订阅',
  message: `确定要取消订阅「${name}」吗？`,
  confirmText: '确定',
  reverseStyle: true,
});
