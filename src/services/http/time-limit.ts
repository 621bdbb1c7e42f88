export class TimeLimitError extends Error {}

/** Aborts the signal after so many milliseconds; what then fails, fails with a TimeLimitError. */
export async function withTimeLimit<T>(
  milliseconds: number,
  run: (signal: AbortSignal) => Promise<T>,
): Promise<T> {
  const controller = new AbortController();
  const timer = setTimeout(() => controller.abort(), milliseconds);
  try {
    return await run(controller.signal);
  } catch (error) {
    throw controller.signal.aborted ? new TimeLimitError() : error;
  } finally {
    clearTimeout(timer);
  }
}
