/** Asked by the settings of a subscription and by an article. */
export const ASK_TO_END_UPDATES = {
  title: '取消订阅',
  message: '取消订阅后，将不再收到该频道的内容更新',
  cancelText: '取消',
  confirmText: '确认取消',
  danger: true,
};

/** Asked where channels are found. */
export const ASK_TO_UNSUBSCRIBE = {
  title: '取消订阅',
  message: '是否确认取消',
  cancelText: '再想想',
  confirmText: '取消订阅',
  reverseStyle: true,
};

/** Asked in lists of the reader's own, where the channel isn't in view any more. */
export const askToUnsubscribeFrom = (name?: string) => ({
  title: '取消订阅',
  message: `确定要取消订阅「${name}」吗？`,
  confirmText: '确定',
  reverseStyle: true,
});
