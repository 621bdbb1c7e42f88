import { buildInjection, dispatchFromWebView, type BodyCommand } from './protocol';
import { createSendQueue } from './send-queue';

const piece = (delta: string): BodyCommand => ({ type: 'patch_keypoints', delta, complete: false });

test('passes commands to the page unchanged, and does nothing if its script is missing', () => {
  const command = piece('"`\\n</script>\u2028\u2029${1}');
  const run = (page: object) =>
    new Function('window', `return eval(${JSON.stringify(buildInjection(command))})`)(page);
  const handle = jest.fn();
  expect(run({ __twBody: { handle } })).toBe(true);
  expect(handle).toHaveBeenCalledWith(command);
  expect(run({})).toBe(true);
  expect(buildInjection(command)).not.toMatch(/[\u2028\u2029]/);
});

test('calls the handlers of posted events with the right types', () => {
  const calls: unknown[][] = [];
  const note =
    (name: string) =>
    (...values: unknown[]) =>
      void calls.push([name, ...values]);
  const handlers = {
    onReady: note('ready'),
    onHeight: note('height'),
    onSelectionChange: note('selection'),
    onTabChange: note('tab'),
    onLocate: note('locate'),
    onImageTap: note('image'),
    onExpandChange: note('expand'),
    onPlaceholderTap: note('placeholder'),
    onDiag: note('diag'),
  };
  const posted = [
    'no json',
    'null',
    '3',
    '{"type":"toString"}',
    '{"type":"gallery_drag","active":true}',
    '{"type":"height","height":"12.5"}',
    '{"type":"selection_change"}',
    '{"type":"locate","nodeId":7,"outlineContent":"文"}',
    '{"type":"image_tap","groupId":7,"index":"1"}',
    '{"type":"diag","label":"x","detail":null}',
  ];
  posted.forEach((text) => dispatchFromWebView(text, handlers));
  expect(calls).toEqual([
    ['height', 12.5],
    ['selection', false],
    ['locate', '7', '文'],
    ['image', '7', 1],
    ['diag', 'x', {}],
  ]);
});

test.each([
  ['the page is ready and loaded', ['markRuntimeReady', 'markLoadEnd'], true],
  ['the page loaded before it was ready', ['markLoadEnd', 'markRuntimeReady'], true],
  ['the end of loading never came', ['markRuntimeReady', 'forceOpen'], true],
  ['only the page is ready', ['markRuntimeReady'], false],
  ['the page was never ready', ['markLoadEnd', 'forceOpen'], false],
] as const)('delivers queued commands only after the page is ready: %s', (_, steps, delivers) => {
  const deliver = jest.fn();
  const queue = createSendQueue(deliver);
  queue.send(piece('1'));
  queue.send(piece('2'));
  for (const step of steps) {
    expect(deliver).not.toHaveBeenCalled();
    queue[step]();
  }
  queue.send(piece('3'));
  expect(deliver.mock.calls.map(([command]) => command.delta).join('')).toBe(delivers ? '123' : '');
  expect(queue.pendingCount()).toBe(delivers ? 0 : 3);
});
