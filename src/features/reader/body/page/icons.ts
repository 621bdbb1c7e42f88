const createIcon = (className: string, size: number, shapes: string) =>
  `<svg class="${className}" viewBox="0 0 ${size} ${size}" aria-hidden="true">${shapes}</svg>`;

const strokePath = (path: string, width = 1.5) =>
  `<path d="${path}" fill="none" stroke="currentColor" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

export const HEADING_ICON = createIcon(
  'kp-heading-icon',
  18,
  '<path fill="currentColor" d="M9 1.5c.5 4.3 3.2 7 7.5 7.5-4.3.5-7 3.2-7.5 7.5-.5-4.3-3.2-7-7.5-7.5 4.3-.5 7-3.2 7.5-7.5z"/>',
);
export const ARROW_ICON = createIcon('ct-arrow-icon', 16, strokePath('M4 6l4 4 4-4'));
export const SWIPE_ICON = createIcon(
  'ct-swipe-icon',
  16,
  strokePath('M5 5 2 8l3 3M11 5l3 3-3 3M2 8h12', 1.2),
);
export const LOCK_ICON = createIcon(
  'ph-icon',
  24,
  strokePath(
    'M8 10V7.5a4 4 0 0 1 8 0V10M6.5 10h11a1 1 0 0 1 1 1v7.5a1 1 0 0 1-1 1h-11a1 1 0 0 1-1-1V11a1 1 0 0 1 1-1zM12 14v2',
  ),
);
export const EMPTY_ICON = createIcon(
  'ph-icon',
  24,
  strokePath('M6 4.5h9l3.5 3.5v11.5H6zM9 11h6M9 14.5h4'),
);
