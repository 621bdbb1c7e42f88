import { StarChanges } from './star-changes';

const flush = () => new Promise((resolve) => setTimeout(resolve, 0));

/** Responds when the test calls a function in `waiting`, and stores accepted changes. */
function createServer(isSaved: boolean) {
  const waiting: ((accepted: boolean) => void)[] = [];
  return {
    isSaved,
    waiting,
    send(isFavorited: boolean) {
      return new Promise<void>((resolve, reject) =>
        waiting.push((accepted) => {
          if (!accepted) return reject(new Error('refused'));
          this.isSaved = isFavorited;
          resolve();
        }),
      );
    },
  };
}

test.each([
  // Initial state, the server's responses (true: accepted), final state, number of errors.
  [false, [true], true, 0],
  [false, [false], false, 1],
  [false, [true, true], false, 0],
  [false, [false, true], false, 0],
  [false, [true, false], true, 1],
  [true, [false, false], true, 1],
  [true, [true, false, false], false, 1],
])('favourite: %s, responses %j, ends as %s', async (initial, responses, final, errorCount) => {
  const server = createServer(initial);
  const star = new StarChanges();
  star.isFavorited = initial;
  const failed = jest.fn();
  responses.forEach(() => {
    const next = !star.isFavorited;
    star.change(next, () => server.send(next)).catch(failed);
  });
  expect(star.isFavorited).toBe(initial !== (responses.length % 2 === 1));
  for (const accepted of responses) {
    await flush();
    expect(server.waiting).toHaveLength(1);
    server.waiting.pop()?.(accepted);
  }
  await flush();
  expect([star.isFavorited, server.isSaved]).toEqual([final, final]);
  expect(failed).toHaveBeenCalledTimes(errorCount);
});

test('sends tags after pending changes of the star, which makes the entry a favourite again', async () => {
  const server = createServer(true);
  const star = new StarChanges();
  void star.change(false, () => server.send(false));
  void star.save(() => server.send(true));
  for (const isSaved of [false, true]) {
    await flush();
    expect(server.waiting).toHaveLength(1);
    server.waiting.pop()?.(true);
    await flush();
    expect([star.isFavorited, server.isSaved]).toEqual([isSaved, isSaved]);
  }
});
