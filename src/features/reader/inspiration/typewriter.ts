const UNIT_MS = 30;

interface TypedText {
  full: string;
  /** Number of visible UTF-16 units. */
  count: number;
}

export interface Typed {
  main: string;
  second: string;
}

/** Leaves out half of a surrogate pair, which would be shown as a box. */
const visibleText = ({ full, count }: TypedText) =>
  full.slice(0, count).replace(/[\ud800-\udbff]$/, '');

/**
 * Creates a typewriter animation that reveals two texts one character after another, first `main`,
 * then `second`. Its speed is constant, even if the text arrives in irregular chunks.
 */
export function createTypewriter(onTyped: (typed: Typed) => void) {
  let main: TypedText = { full: '', count: 0 };
  let second: TypedText = { full: '', count: 0 };
  let mainDone = false;
  let timer: ReturnType<typeof setInterval> | undefined;

  const isComplete = ({ full, count }: TypedText) => count >= full.length;

  function tick() {
    if (!isComplete(main)) main.count += 1;
    else if (!mainDone && main.full) mainDone = true;
    else if (mainDone && !isComplete(second)) second.count += 1;
    else return stop();
    onTyped({ main: visibleText(main), second: visibleText(second) });
  }

  function stop() {
    clearInterval(timer);
    timer = undefined;
  }

  return {
    /** Starts typing these texts from the beginning. */
    restart(mainText: string, secondText: string) {
      stop();
      main = { full: mainText, count: 0 };
      second = { full: secondText, count: 0 };
      mainDone = false;
      onTyped({ main: '', second: '' });
      timer = setInterval(tick, UNIT_MS);
    },
    append(mainPiece: string, secondPiece: string) {
      main.full += mainPiece;
      second.full += secondPiece;
      timer ??= setInterval(tick, UNIT_MS);
    },
    isEmpty: () => !main.full && !second.full,
    stop,
  };
}
