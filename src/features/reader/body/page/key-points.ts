import { createElement } from './elements';
import { renderBlocks } from './markdown';
import { morph } from './morph';
import { closeOpenMarkup } from './open-markup';

/**
 * Renders Markdown that arrives in pieces: at most once a frame, and only the nodes that have
 * changed.
 */
export class KeyPointsText {
  readonly element = createElement('kp-container');
  private text = '';
  private blocks: string[] = [];
  private frame = 0;

  clear() {
    this.text = '';
    this.blocks = [];
    this.element.textContent = '';
    cancelAnimationFrame(this.frame);
    this.frame = 0;
  }

  append(piece: string, complete: boolean) {
    this.text += piece;
    if (complete) this.render(this.text);
    // The pane shows the text as soon as there is some.
    else if (this.blocks.length === 0) this.render();
    else this.frame ||= requestAnimationFrame(() => this.render());
  }

  private render(text = closeOpenMarkup(this.text)) {
    cancelAnimationFrame(this.frame);
    this.frame = 0;
    const blocks = renderBlocks(text);
    const firstChange = blocks.findIndex((block, index) => block !== this.blocks[index]);
    const same = firstChange === -1 ? blocks.length : firstChange;
    morph(this.element, createElement('kp-container', blocks.slice(same).join('')), same);
    this.blocks = blocks;
  }
}
