/**
 * Returns a function that runs async tasks one after another. A failed task
 * doesn't stop the next one.
 */
export function createTaskQueue() {
  let last: Promise<unknown> = Promise.resolve();
  return <T>(work: () => Promise<T>): Promise<T> => {
    const result = last.then(work);
    last = result.catch(() => {});
    return result;
  };
}
