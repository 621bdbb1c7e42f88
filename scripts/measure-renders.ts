// Counts how often the rows and cards of articles and topics render while an article is read out,
// and when the next page of a list arrives. Needs the browser build that `npm test` makes:
// `npx tsx scripts/measure-renders.ts`.
import type { Page } from '@playwright/test';

import { measureApp } from './measured-app';

declare global {
  interface Window {
    /** Render counts by the id of the article or topic that a row shows. */
    renderCounts: Record<string, number>;
  }
}

/** The fields of React's internal fibers that are used here. */
interface Fiber {
  flags: number;
  child: Fiber | null;
  sibling: Fiber | null;
  alternate: Fiber | null;
  type: unknown;
  memoizedProps: { item?: { entry_id?: string; topic_id?: string }; layout?: unknown } | null;
}

/** Counts renders by installing a fake React DevTools hook, which React calls after each commit. */
function countRenders() {
  window.renderCounts = {};
  /** React's internal flag `PerformedWork`. */
  const HAS_RUN = 1;
  const visit = (fiber: Fiber) => {
    const { item, layout } = fiber.memoizedProps ?? {};
    const id = item?.entry_id ?? item?.topic_id;
    // FlashList's wrapper of a row has a `layout`, and renders again when the row is measured.
    const isRow = id !== undefined && !layout && typeof fiber.type !== 'string';
    if (isRow && (fiber.flags & HAS_RUN || !fiber.alternate)) {
      window.renderCounts[id] = (window.renderCounts[id] ?? 0) + 1;
    }
    // If the first child is the same as before, nothing below has rendered.
    if (isRow || (fiber.alternate && fiber.child === fiber.alternate.child)) return;
    for (let child = fiber.child; child; child = child.sibling) visit(child);
  };
  Object.assign(window, {
    __REACT_DEVTOOLS_GLOBAL_HOOK__: {
      supportsFiber: true,
      inject: () => 1,
      onCommitFiberRoot: (_renderer: number, root: { current: Fiber }) => visit(root.current),
      onCommitFiberUnmount() {},
    },
  });
}

/** Logs what has rendered since the last call. */
async function logRenders(page: Page, what: string) {
  const counts = await page.evaluate(() => {
    const values = Object.values(window.renderCounts);
    window.renderCounts = {};
    return values;
  });
  const highest = Math.max(0, ...counts);
  console.log(`${what.padEnd(36)}${counts.length} rows or cards, at most ${highest} times each`);
}

const scroll = async (page: Page, distance: number) => {
  await page.mouse.move(200, 600);
  for (let turn = 0; turn < 10; turn++) {
    await page.mouse.wheel(0, distance / 10);
    await page.waitForTimeout(100);
  }
  await page.waitForTimeout(1000);
};

measureApp(async ({ page }) => {
  // tsx wraps named functions in a helper `__name`, which the page doesn't have.
  await page.addInitScript('globalThis.__name = (value) => value;');
  await page.addInitScript(countRenders);
  await page.goto('/subscribe');
  await page.getByText('全部已读').first().waitFor();
  await page.waitForTimeout(2000);
  await logRenders(page, 'the first articles');
  await scroll(page, 3000);
  await logRenders(page, 'the next page of them');

  await page.getByRole('button', { name: '播放' }).last().click();
  await page.getByRole('button', { name: '收起' }).last().click();
  await page.waitForTimeout(3000);
  await logRenders(page, 'as the player opens and closes');
  await page.waitForTimeout(10_000);
  await logRenders(page, 'in ten seconds of its playing');

  await page.getByRole('tab', { name: '首页' }).click();
  await page.waitForTimeout(3000);
  await logRenders(page, 'the home tab');
  await page.waitForTimeout(10_000);
  await logRenders(page, 'in ten seconds of playing there');
});
