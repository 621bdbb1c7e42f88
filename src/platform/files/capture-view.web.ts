import type { RefObject } from 'react';
import type { View } from 'react-native';

const MIN_SCALE = 2;

/**
 * Renders a view to a PNG data URL. Browsers can't take a screenshot of a page, so this draws the
 * view's boxes (fill and border) and texts on a canvas, and nothing else. A text with several lines
 * would be drawn as one line.
 */
export async function captureView(view: RefObject<View | null>): Promise<string> {
  const element = view.current as unknown as HTMLElement | null;
  if (!element) throw new Error('There is no view to draw');
  const { x, y, width, height } = element.getBoundingClientRect();
  const scale = Math.max(window.devicePixelRatio, MIN_SCALE);
  const canvas = document.createElement('canvas');
  canvas.width = width * scale;
  canvas.height = height * scale;
  const context = canvas.getContext('2d');
  if (!context) throw new Error('The browser draws no pictures');
  context.scale(scale, scale);
  context.translate(-x, -y);
  drawBox(context, element);
  return canvas.toDataURL('image/png');
}

function drawBox(context: CanvasRenderingContext2D, element: Element): void {
  const style = getComputedStyle(element);
  const { x, y, width, height } = element.getBoundingClientRect();
  const border = parseFloat(style.borderTopWidth) || 0;
  const radius = Math.min(parseFloat(style.borderTopLeftRadius) || 0, width / 2, height / 2);
  context.beginPath();
  context.roundRect(
    x + border / 2,
    y + border / 2,
    width - border,
    height - border,
    Math.max(0, radius - border / 2),
  );
  context.fillStyle = style.backgroundColor;
  context.fill();
  if (border > 0) {
    context.lineWidth = border;
    context.strokeStyle = style.borderTopColor;
    context.stroke();
  }
  for (const child of element.childNodes) {
    if (child instanceof Text) drawText(context, child, style);
    else if (child instanceof Element) drawBox(context, child);
  }
}

function drawText(context: CanvasRenderingContext2D, text: Text, style: CSSStyleDeclaration) {
  const range = document.createRange();
  range.selectNodeContents(text);
  const { x, y, height } = range.getBoundingClientRect();
  context.font = style.font;
  context.fillStyle = style.color;
  const { fontBoundingBoxAscent: above, fontBoundingBoxDescent: below } = context.measureText(
    text.data,
  );
  context.fillText(text.data, x, y + (height + above - below) / 2);
}
