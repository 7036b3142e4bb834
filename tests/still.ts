import type { Page } from '@playwright/test';

// For pictures that are the same on a quick machine and on a busy one: the app's clock only moves on once everything
// that the app has asked of the browser was answered.

const STEPS = 40;
const STEP_MS = 100;
const MOST_PICTURES = 10;
/** Only for a request that nobody answers. */
const LIMIT_MS = 60_000;

/** Runs in the page before the app: counts what the browser's store has not answered yet. */
function countQuestions() {
  const open = new Set<object>();
  Object.assign(globalThis, { openQuestions: open });
  const until = (target: EventTarget, events: string[]) => {
    open.add(target);
    for (const event of events) target.addEventListener(event, () => open.delete(target));
  };
  const { transaction } = IDBDatabase.prototype;
  IDBDatabase.prototype.transaction = function (...given) {
    const asked = transaction.apply(this, given);
    until(asked, ['complete', 'abort']);
    return asked;
  };
  const { open: openStore } = IDBFactory.prototype;
  IDBFactory.prototype.open = function (...given) {
    const asked = openStore.apply(this, given);
    until(asked, ['success', 'error', 'blocked']);
    return asked;
  };
}

const loading = new WeakMap<Page, Set<unknown>>();

/** Before the app is opened. */
export async function holdClock(page: Page, now: string): Promise<void> {
  const open = new Set<unknown>();
  loading.set(page, open);
  page.on('request', (request) => open.add(request));
  const end = (request: unknown) => void open.delete(request);
  page.on('requestfinished', end).on('requestfailed', end);
  // What runs this file marks functions with their names; the page knows nothing of that.
  await page.addInitScript('globalThis.__name = (made) => made');
  await page.addInitScript(countQuestions);
  // Until it stands still the clock runs, and on a busy machine it would run past the moment it is to stand at.
  await page.clock.install({ time: Date.parse(now) - 60_000 });
  await page.clock.pauseAt(now);
}

/** Answers whether nothing is under way, after everything that waits in line has had its turn. */
const isCalm = (page: Page) =>
  page.evaluate(async () => {
    const { openQuestions } = globalThis as unknown as { openQuestions: Set<object> };
    for (let turn = 0; turn < 5; turn++) {
      await new Promise((done) => {
        const { port1, port2 } = new MessageChannel();
        port1.onmessage = done;
        port2.postMessage(null);
      });
      if (openQuestions.size) return false;
    }
    return true;
  });

/** Lets the app do all it does in its first seconds, however long that takes. */
export async function settle(page: Page): Promise<void> {
  const end = Date.now() + LIMIT_MS;
  for (let step = 0; step < STEPS; step++) {
    while (Date.now() < end && (loading.get(page)?.size || !(await isCalm(page))))
      await new Promise((done) => setTimeout(done, 10));
    await page.clock.runFor(STEP_MS);
  }
}

/** The page as it stands once its typefaces have come. */
export async function pictureOf(page: Page): Promise<Buffer> {
  await page.evaluate(() => document.fonts.ready);
  return page.screenshot();
}

export async function stillPictureOf(page: Page): Promise<Buffer> {
  await settle(page);
  let last = await pictureOf(page);
  for (let tries = 0; tries < MOST_PICTURES; tries++) {
    const now = await pictureOf(page);
    if (now.equals(last)) return now;
    last = now;
  }
  return last;
}
