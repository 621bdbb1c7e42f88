/** Values of the source search's `category` parameter. 0 searches all categories. */
export const INFO_SOURCE_CATEGORY = { WECHAT: 2, WEBSITE: 1, RSS: 4 } as const;

/** Messages for the source search's error codes. */
export const INFO_SOURCE_SEARCH_ERROR: Readonly<Record<number, string>> = {
  300001: '小芯无法解析该链接，换个链接试试吧',
  300002: '小芯没有搜索到对应的公众号，换一篇文章的链接试试吧',
  300009: '该链接存在安全风险，无法添加',
  300013: '小芯无法解析该链接，换个链接试试吧',
  300014: '这不是有效的 RSS 链接，换一个试试吧',
};

export const getInfoSourceSearchErrorMsg = (code?: number) =>
  INFO_SOURCE_SEARCH_ERROR[code ?? 0] ?? '🌊 潮芯正在忙碌，稍后再试吧~';
