// Measures what each piece of a stream costs the article page: `npx tsx scripts/measure-page.ts`.
// Work is the CPU time that the page's thread needs for a piece and the frame that renders it,
// multiplied by four for a slow phone. Below 16.7 ms, the piece is visible within one frame. The
// time until a piece is visible is measured on this machine, from its arrival to the end of its
// frame.
import { chromium } from '@playwright/test';

import type { BodyCommand } from '../src/features/reader/body/protocol';

import buildPage from './build-page';
import { findChromium } from './chromium.mjs';

const PIECE_COUNT = 500;
const SLOWDOWN = 4;
const PIECES_PER_COLUMN = 100;

/** About as much text as a model sends at a time. */
const PIECE = '逻辑**错误**率';
const FORMULA = '，其中 $p_{th} = 10^{-3}$。';

const keyPoints = (piece: (index: number) => string) => (index: number) =>
  [{ type: 'patch_keypoints', delta: piece(index), complete: false }] satisfies BodyCommand[];

const STREAMS: Record<string, (index: number) => BodyCommand[]> = {
  'headings, lists, formulas': keyPoints((index) => {
    const starts: Record<number, string> = {
      0: '\n\n## ',
      1: '\n\n',
      8: '\n1. ',
      16: '\n2. ',
      24: '\n   - ',
    };
    return (starts[index % 32] ?? '') + (index % 16 === 15 ? FORMULA : PIECE);
  }),
  'one long list': keyPoints((index) => (index % 8 === 0 ? '\n- ' : '') + PIECE),
  'one long paragraph': keyPoints(() => PIECE),
  'one long table': keyPoints((index) =>
    index === 0
      ? '| 甲 | 乙 | 丙 |\n|---|---|---|\n'
      : `| ${PIECE} ${index % 3 === 2 ? '|\n' : ''}`,
  ),
  'outline with pictures': (index) => [
    {
      type: 'patch_outline',
      complete: false,
      ops: [
        {
          op: 'upsert',
          id: index,
          parentId: index - (index % 10 === 1 ? 1 : index % 10) + (index % 10 > 1 ? 1 : 0),
          level: Math.min(index % 10, 2) + 1,
          rank: index,
          subject: '',
          theme: `第 ${index} 点`,
          content: PIECE.repeat(6),
          hasPosition: true,
        },
      ],
    },
    {
      type: 'set_images',
      images: Array.from({ length: Math.floor(index / 10) }, (_, group) => ({
        groupId: String(group * 10 + 1),
        index: 0,
        url: 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg"/>',
        croppedUrl: '',
        caption: '图',
        cropReason: 0,
      })),
    },
  ],
};

const median = (times: number[]) => times.sort((a, b) => a - b)[times.length >> 1]!;

async function main() {
  buildPage();
  const { buildDocument } = await import('../src/features/reader/body/page/document');
  const browser = await chromium.launch({ executablePath: findChromium() });
  const rows = [];
  for (const [name, commandsOf] of Object.entries(STREAMS)) {
    const page = await browser.newPage({ viewport: { width: 368, height: 4000 } });
    await page.setContent(buildDocument());
    // tsx wraps named functions in a helper `__name`, which the page doesn't have.
    await page.evaluate('globalThis.__name = (named) => named');
    const devtools = await page.context().newCDPSession(page);
    await devtools.send('Performance.enable', { timeDomain: 'threadTicks' });
    const cpuTime = async () => {
      const { metrics } = await devtools.send('Performance.getMetrics');
      return metrics.find(({ name }) => name === 'TaskDuration')!.value * 1000;
    };
    const tab = name.startsWith('outline') ? 1 : 0;
    const colors = { bg_default: '#fff', text_first: '#000' };
    const send = (stream: BodyCommand[][]) =>
      page.evaluate(async (stream) => {
        const shown: number[] = [];
        for (const commands of stream) {
          await new Promise((resolve) => setTimeout(resolve, 20));
          const start = performance.now();
          commands.forEach(window.__twBody!.handle);
          // A message that is posted in an animation frame arrives after that frame has been
          // rendered.
          await new Promise((resolve) =>
            requestAnimationFrame(() => {
              const { port1, port2 } = new MessageChannel();
              port1.onmessage = resolve;
              port2.postMessage(null);
            }),
          );
          shown.push(performance.now() - start);
        }
        return shown;
      }, stream);
    await send([
      [
        {
          type: 'init',
          theme: 'light',
          colors,
          descriptionHtml: '',
          initialTab: tab,
          fontScale: 1,
        },
      ],
    ]);

    const row: Record<string, string> = { stream: name };
    for (let from = 0; from < PIECE_COUNT; from += PIECES_PER_COLUMN) {
      const before = await cpuTime();
      const shown = await send(
        Array.from({ length: PIECES_PER_COLUMN }, (_, index) => commandsOf(from + index)),
      );
      const work = (((await cpuTime()) - before) / PIECES_PER_COLUMN) * SLOWDOWN;
      row[`${from + 1} to ${from + PIECES_PER_COLUMN}`] =
        `${work.toFixed(1)} (${median(shown).toFixed(0)})`;
    }
    rows.push(row);
    await page.close();
  }
  console.log('Milliseconds of work a piece, slowed down (and until it is shown here)');
  console.table(rows);
  await browser.close();
}

void main();
