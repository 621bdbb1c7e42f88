declare global {
  interface Window {
    __twSounds?: Set<HTMLMediaElement>;
  }
}

/** Remembers what is playing: audio made by `new Audio()` is nowhere in the document. */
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

/** Pauses all audio and video of the page and of the frames in it. */
export function silence(): void {
  window.__twSounds?.forEach((sound) => sound.pause());
  pauseIn(document);
}

function pauseIn(page: Document): void {
  page.querySelectorAll<HTMLMediaElement>('audio, video').forEach((sound) => sound.pause());
  page.querySelectorAll('iframe').forEach((frame) => {
    if (frame.contentDocument) pauseIn(frame.contentDocument);
    // Another site's player can't be reached, so its frame loads again. None plays before a tap.
    else if (navigator.userActivation.hasBeenActive) frame.replaceWith(frame);
  });
}
