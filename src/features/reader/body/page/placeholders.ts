import { EMPTY_ICON, LOCK_ICON } from './icons';

/** What a tab shows instead of its content. */
export type Placeholder = 'login' | 'loading' | 'failed' | 'empty';

export interface PlaceholderTexts {
  login: string;
  loading: string;
  empty: string;
  /** Whether an empty tab shows a retry button. */
  retryWhenEmpty: boolean;
}

function renderMessage(icon: string, title: string, action?: { kind: string; label: string }) {
  const link = action
    ? `<button type="button" class="ph-login-link" data-placeholder="${action.kind}">${action.label}</button>`
    : '';
  return `<div class="ph-login"><div class="ph-login-icon">${icon}</div><div class="ph-login-title">${title}</div>${link}</div>`;
}

const retryAction = { kind: 'retry', label: '重新生成' };

/** Shown below incomplete content. */
export const renderInterruptedNotice = () =>
  `<div class="ph-part" role="status">内容没有生成完<button type="button" class="ph-login-link" data-placeholder="${retryAction.kind}">${retryAction.label}</button></div>`;

const LINES_PER_GROUP = [3, 4, 3];

function renderSkeleton(notice: string) {
  const groups = LINES_PER_GROUP.map(
    (lines) =>
      `<div class="ph-skeleton-group"><div class="ph-skeleton-title ph-skeleton-pulse"></div>${'<div class="ph-skeleton-line ph-skeleton-pulse"></div>'.repeat(lines)}</div>`,
  );
  return `<div class="ph-skeleton" role="status"><div class="ph-skeleton-notice"><span class="ph-skeleton-notice-dot"></span><span class="ph-skeleton-notice-text">${notice}</span></div><div class="ph-skeleton-groups">${groups.join('')}</div></div>`;
}

export function renderPlaceholder(kind: Placeholder, texts: PlaceholderTexts): string {
  switch (kind) {
    case 'login':
      return renderMessage(LOCK_ICON, texts.login, { kind: 'login', label: '立即登录' });
    case 'loading':
      return renderSkeleton(texts.loading);
    case 'failed':
      return renderMessage(EMPTY_ICON, '生成时遇到问题，请稍后再试', retryAction);
    case 'empty':
      return renderMessage(EMPTY_ICON, texts.empty, texts.retryWhenEmpty ? retryAction : undefined);
  }
}
