export type ShareType = 'article' | 'topic' | 'daily';

type Template = (title: string, description: string, url: string) => string;

const lines = (...texts: string[]) => texts.filter(Boolean).join('\n');

const daily: Template = (title, description, url) =>
  lines(`【每日推荐】${title}`, description, url);

/** Texts copied by "复制链接" (copy link). */
export const ShareLinkTemplates: Record<ShareType, Template> = {
  topic: (title, _description, url) =>
    `《${title}》\n我正在使用【潮芯】阅读此内容，已聚合全网同主题文章并生成总结，点击链接 ${url} 查看。`,
  article: (title, _description, url) =>
    `《${title}》\n我正在使用【潮芯】阅读这篇文章，点击链接 ${url} 查看全文总结，支持准确定位原文。`,
  daily,
};

/** Texts copied by "复制文本" (copy text). */
export const ShareTextTemplates: Record<ShareType, Template> = {
  topic: (title, _description, url) =>
    `${title}\n我正在使用【潮芯】阅读此内容，已聚合全网同主题文章并生成总结，点击链接${url}查看。`,
  article: (title, _description, url) =>
    `${title}\n我正在使用【潮芯】阅读这篇文章，点击链接${url}查看全文总结，支持准确定位原文。`,
  daily,
};

function findTemplate(templates: Record<ShareType, Template>, type: string): Template | undefined {
  return Object.hasOwn(templates, type) ? templates[type as ShareType] : undefined;
}

export function getShareLinkContent(
  type: string,
  title: string,
  description: string,
  url: string,
): string {
  return findTemplate(ShareLinkTemplates, type)?.(title, description, url) ?? url;
}

export function getShareTextContent(
  type: string,
  title: string,
  description: string,
  url: string,
): string {
  const template = findTemplate(ShareTextTemplates, type);
  return template?.(title, description, url) ?? [title, description, url].join('\n');
}
