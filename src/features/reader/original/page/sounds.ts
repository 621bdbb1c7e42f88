declare global {
  interface Window {
    __twSounds?: Set<HTMLMediaElement>;
  }
}

/**
 * Collects the playing audio and video elements, because those made by `new Audio()` aren't in the
 * document.
 */
export function trackSounds(): void {
  if (window.__twSounds) return;
  const sounds = new Set<HTMLMediaElement>();
  window.__twSounds = sounds;
  const { play } = HTMLMediaElement.prototype;
  HTMLMediaElement.prototype.play = function () {
    sounds.add(this);
    this.addEventListener('pause', () => sounds.delete(this), { once: true });
    return play.call(this);
  };
}

/** Pauses all audio and video on the page and in its frames. */
export function silence(): void {
  window.__twSounds?.forEach((sound) => sound.pause());
  pauseIn(document);
}

function pauseIn(page: Document): void {
  page.querySelectorAll<HTMLMediaElement>('audio, video').forEach((sound) => sound.pause());
  page.querySelectorAll('iframe').forEach((frame) => {
    if (frame.contentDocument) pauseIn(frame.contentDocument);
    // Frames of other sites can't be accessed, so reload them. Before the user's first tap on the
    // page, browsers don't let them play sound.
    else if (navigator.userActivation.hasBeenActive) frame.replaceWith(frame);
  });
}
