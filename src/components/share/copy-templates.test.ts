import { getShareLinkContent, getShareTextContent } from './copy-templates';

test.each([
  [
    'article',
    '《潮》\n我正在使用【潮芯】阅读这篇文章，点击链接 U 查看全文总结，支持准确定位原文。',
    '潮\n我正在使用【潮芯】阅读这篇文章，点击链接U查看全文总结，支持准确定位原文。',
  ],
  [
    'topic',
    '《潮》\n我正在使用【潮芯】阅读此内容，已聚合全网同主题文章并生成总结，点击链接 U 查看。',
    '潮\n我正在使用【潮芯】阅读此内容，已聚合全网同主题文章并生成总结，点击链接U查看。',
  ],
  ['daily', '【每日推荐】潮\nU', '【每日推荐】潮\nU'],
  ['toString', 'U', '潮\n\nU'],
])('copies the right texts for "%s" without a description', (type, link, text) => {
  expect(getShareLinkContent(type, '潮', '', 'U')).toBe(link);
  expect(getShareTextContent(type, '潮', '', 'U')).toBe(text);
});
