/** Where there is nothing to go back to, no event tells of it. */
const LIMIT = 500;

/** A browser goes back in its own time, and would undo any step that is taken before it has. */
export function goneBack(): Promise<void> {
  return new Promise((resolve) => {
    const finish = () => {
      clearTimeout(timer);
      window.removeEventListener('popstate', finish);
      // The router hears of the step too, and goes first.
      setTimeout(resolve, 0);
    };
    const timer = setTimeout(finish, LIMIT);
    window.addEventListener('popstate', finish);
  });
}
