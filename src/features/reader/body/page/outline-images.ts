import { escapeHtml } from '@/features/reader/body/html';
import type { BodyImage } from '@/features/reader/body/protocol';

import { createElement, fill } from './elements';

function renderImage(image: BodyImage, inGallery: boolean) {
  const src = escapeHtml(image.croppedUrl || image.url);
  const caption = escapeHtml(image.caption);
  const conditionalClass =
    inGallery && !image.cropReason ? ' ct-image-view-original--conditional' : '';
  return `<div class="ct-image-item${caption && ' ct-image-item--caption'}" data-image="${image.index}" role="button" tabindex="0" aria-label="${caption || '查看图片'}">
<img class="ct-image-blur-bg" src="${src}" alt=""><div class="ct-image-overlay"></div>
<div class="ct-image-content ct-image-content--centered"><img class="ct-image-content-img" src="${src}" alt="${caption}" draggable="false"></div>
<div class="ct-image-view-original${conditionalClass}"><span class="ct-image-view-original-text">查看原图</span></div>
${caption && `<div class="ct-image-caption"><span class="ct-image-caption-text">${caption}</span></div>`}
</div>`;
}

export class OutlineImages {
  readonly element = createElement('ct-images');

  constructor() {
    // `error` events of images don't bubble, so listen in the capture phase.
    this.element.addEventListener(
      'error',
      ({ target }) =>
        (target as Element).closest('.ct-image-item')?.classList.add('ct-image-item--broken'),
      true,
    );
    // Wait a moment: images interrupted by the lost connection may report their error only now.
    window.addEventListener('online', () => setTimeout(() => this.loadBroken(), 1000));
  }

  private loadBroken() {
    for (const item of this.element.querySelectorAll('.ct-image-item--broken')) {
      item.classList.remove('ct-image-item--broken');
      for (const img of item.querySelectorAll('img')) img.src = img.getAttribute('src')!;
    }
  }

  show(images: BodyImage[]) {
    const sorted = [...images].sort((a, b) => a.index - b.index);
    const inGallery = sorted.length > 1;
    this.element.classList.toggle('ct-images--gallery', inGallery);
    fill(this.element, sorted.map((image) => renderImage(image, inGallery)).join(''));
  }
}
