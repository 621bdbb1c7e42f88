import { Dimensions, type ViewStyle } from 'react-native';

import type { GuideDirection, GuideStep } from './guide-steps';

/** A rectangle in the window, in points. */
export interface GuideRect {
  x: number;
  y: number;
  width: number;
  height: number;
}

export const GUIDE_STYLES = {
  overlayOpacity: 0.7,
  highlightBorderRadius: 10,
  dashedBorderRadius: 14,
  dashLength: 4,
  dashGap: 2,
  dashWidth: 1,
  tooltipOffset: 20,
  tooltipBorderRadius: 12,
  arrowSize: { width: 11, height: 6.5 },
} as const;

/** Minimum distance between a tooltip and the sides of the window. */
export const TOOLTIP_MARGIN = 15;

/** How far the arrow overlaps its tooltip, so that no gap is visible between them. */
const ARROW_OVERLAP = 1;

export function growRect(rect: GuideRect, x: number, y = x): GuideRect {
  return {
    x: rect.x - x,
    y: rect.y - y,
    width: rect.width + 2 * x,
    height: rect.height + 2 * y,
  };
}

/** A closed rectangle with rounded corners, as part of an SVG path. */
export function roundedRectPath({ x, y, width, height }: GuideRect, radius: number): string {
  const r = Math.max(0, Math.min(radius, width / 2, height / 2));
  const corner = (dx: number, dy: number) => `a${r} ${r} 0 0 1 ${dx} ${dy}`;
  const [across, down] = [width - 2 * r, height - 2 * r];
  return [
    `M${x + r} ${y}h${across}${corner(r, r)}`,
    `v${down}${corner(-r, r)}`,
    `h${-across}${corner(-r, -r)}`,
    `v${-down}${corner(r, -r)}Z`,
  ].join('');
}

export function getHighlightRect(target: GuideRect, step: GuideStep): GuideRect {
  const { highlightPadding = 4, highlightWidthOffset = 0, highlightHeightOffset = 0 } = step;
  return growRect(
    target,
    highlightPadding + highlightWidthOffset / 2,
    highlightPadding + highlightHeightOffset / 2,
  );
}

/** "auto" puts the tooltip above or below the target, wherever there is more space. */
export function resolveDirection(
  highlight: GuideRect,
  direction: GuideDirection | 'auto' = 'auto',
): GuideDirection {
  if (direction !== 'auto') return direction;
  const middle = highlight.y + highlight.height / 2;
  return middle < Dimensions.get('window').height / 2 ? 'down' : 'up';
}

/**
 * The tooltip's position, kept between the left and right sides of the window. `arrowOffset` is the
 * horizontal distance from the tooltip's centre to the target's, for an arrow that points at the
 * target.
 */
export function calculateTooltipPosition(
  highlight: GuideRect,
  direction: GuideDirection | 'auto',
  tooltipWidth = 200,
  tooltipHeight = 40,
): { left: number; top: number; arrowOffset: number } {
  const { tooltipOffset, arrowSize } = GUIDE_STYLES;
  const centerX = highlight.x + highlight.width / 2;
  const centerY = highlight.y + highlight.height / 2;
  const position = {
    up: {
      left: centerX - tooltipWidth / 2,
      top: highlight.y - tooltipOffset - tooltipHeight - arrowSize.height,
    },
    down: {
      left: centerX - tooltipWidth / 2,
      top: highlight.y + highlight.height + tooltipOffset,
    },
    left: {
      left: highlight.x - tooltipOffset - tooltipWidth - arrowSize.height,
      top: centerY - tooltipHeight / 2,
    },
    right: {
      left: highlight.x + highlight.width + tooltipOffset,
      top: centerY - tooltipHeight / 2,
    },
  }[resolveDirection(highlight, direction)];
  const lastLeft = Dimensions.get('window').width - tooltipWidth - TOOLTIP_MARGIN;
  const left = Math.max(TOOLTIP_MARGIN, Math.min(position.left, lastLeft));
  return { left, top: position.top, arrowOffset: centerX - (left + tooltipWidth / 2) };
}

/**
 * A triangle on the tooltip's edge that faces the target. `offset` moves it horizontally, only for
 * "up" and "down".
 */
export function getArrowStyle(direction: GuideDirection, color: string, offset = 0): ViewStyle {
  const { width, height } = GUIDE_STYLES.arrowSize;
  const edge = ARROW_OVERLAP - height;
  const triangle: ViewStyle = {
    position: 'absolute',
    width: 0,
    height: 0,
    borderColor: 'transparent',
  };
  const upright: ViewStyle = {
    ...triangle,
    left: '50%',
    marginLeft: offset - width / 2,
    borderLeftWidth: width / 2,
    borderRightWidth: width / 2,
  };
  const lying: ViewStyle = {
    ...triangle,
    top: '50%',
    marginTop: -width / 2,
    borderTopWidth: width / 2,
    borderBottomWidth: width / 2,
  };
  switch (direction) {
    case 'down':
      return { ...upright, top: edge, borderBottomWidth: height, borderBottomColor: color };
    case 'up':
      return { ...upright, bottom: edge, borderTopWidth: height, borderTopColor: color };
    case 'left':
      return { ...lying, right: edge, borderLeftWidth: height, borderLeftColor: color };
    case 'right':
      return { ...lying, left: edge, borderRightWidth: height, borderRightColor: color };
  }
}
