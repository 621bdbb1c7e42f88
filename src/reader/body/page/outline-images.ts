/*
 * Renders an outline's pictures as HTML in one lasting container, as a gallery when there are
 * several. The listeners sit on the container and are added once, so they outlive each new set of
 * pictures that show() fills in. Sideways drags are posted to the app as a start and an end.
 */
import { escapeHtml } from '../html';
import type { BodyImage } from '../protocol';
import { createElement, fill } from './elements';
import { post } from './post';

/** A finger that has moved this far sideways drags the gallery. */
const DRAG_START_PX = 6;

function drawImage(image: BodyImage, inGallery: boolean) {
  const address = escapeHtml(image.croppedUrl || image.url);
  const caption = escapeHtml(image.caption);
  // Only a gallery picture without a crop reason gets this class; a picture standing alone never
  // does.
  const conditional = inGallery && !image.cropReason ? ' ct-image-view-original--conditional' : '';
  // Address and caption go in escaped. An empty caption leaves out the caption block and its
  // class, and the label falls back to a fixed text.
  return `<div class="ct-image-item${caption && ' ct-image-item--caption'}" data-image="${image.index}" role="button" tabindex="0" aria-label="${caption || '查看图片'}">
<img class="ct-image-blur-bg" src="${address}" alt=""><div class="ct-image-overlay"></div>
<div class="ct-image-content ct-image-content--centered"><img class="ct-image-content-img" src="${address}" alt="${caption}" draggable="false"></div>
<div class="ct-image-view-original${conditional}"><span class="ct-image-view-original-text">查看原图</span></div>
${caption && `<div class="ct-image-caption"><span class="ct-image-caption-text">${caption}</span></div>`}
</div>`;
}

/** Tells the app when a finger drags a gallery, so that the article does not scroll meanwhile. */
function reportDrags(gallery: HTMLElement) {
  let start: Touch | undefined;
  let dragging = false;
  const setDragging = (active: boolean) => {
    // A drag fires many touchmove events, but only a change of state is posted.
    if (active === dragging) return;
    dragging = active;
    post({ type: 'gallery_drag', active });
  };
  const end = () => {
    start = undefined;
    setDragging(false);
  };
  // Passive listeners can't cancel the touch, so the browser needn't wait for them before
  // scrolling.
  const passive = { passive: true };
  gallery.addEventListener('touchstart', ({ touches }) => (start = touches[0]), passive);
  gallery.addEventListener(
    'touchmove',
    ({ touches: [touch] }) => {
      // Checked at each move, because show() may switch the class after the listeners were added.
      if (!start || !touch || !gallery.classList.contains('ct-images--gallery')) return;
      const across = Math.abs(touch.clientX - start.clientX);
      const along = Math.abs(touch.clientY - start.clientY);
      // 10 px across and 4 along starts a drag; 10 across and 12 along doesn't, nor does exactly 6
      // across. Once begun, it lasts until the touch ends, whatever its direction.
      if (across > DRAG_START_PX && across > along) setDragging(true);
    },
    passive,
  );
  gallery.addEventListener('touchend', end, passive);
  gallery.addEventListener('touchcancel', end, passive);
}

export class OutlineImages {
  readonly element = createElement('ct-images');

  constructor() {
    reportDrags(this.element);
    // Errors of pictures don't bubble.
    this.element.addEventListener(
      'error',
      ({ target }) =>
        (target as Element).closest('.ct-image-item')?.classList.add('ct-image-item--broken'),
      true,
    );
  }

  show(images: BodyImage[]) {
    // Sorts a copy, since sort() would reorder the caller's array.
    const sorted = [...images].sort((a, b) => a.index - b.index);
    const inGallery = sorted.length > 1;
    this.element.classList.toggle('ct-images--gallery', inGallery);
    fill(this.element, sorted.map((image) => drawImage(image, inGallery)).join(''));
  }
}
