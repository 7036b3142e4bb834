import type { Page } from '@playwright/test';

// Makes pictures that don't depend on the speed of the machine. The app's clock is stopped, and only moves on when the
// browser has answered all requests of the app.

const STEPS = 40;
const STEP_MS = 100;
const MOST_PICTURES = 10;
/** Only reached if a request is never answered. */
const LIMIT_MS = 60_000;

/** Runs in the page before the app. It keeps track of the database requests that the browser hasn't answered yet. */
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

/** Call this before the app is opened. */
export async function holdClock(page: Page, now: string): Promise<void> {
  const open = new Set<unknown>();
  loading.set(page, open);
  page.on('request', (request) => open.add(request));
  const end = (request: unknown) => void open.delete(request);
  page.on('requestfinished', end).on('requestfailed', end);
  // tsx adds calls of `__name` to functions, which don't exist in the page.
  await page.addInitScript('globalThis.__name = (made) => made');
  await page.addInitScript(countQuestions);
  // The clock runs until it is paused. It starts a minute earlier, so that it isn't past `now` by then, even on a slow
  // machine.
  await page.clock.install({ time: Date.parse(now) - 60_000 });
  await page.clock.pauseAt(now);
}

/** Whether no database request is open, after all waiting tasks of the page have run. */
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

/** Runs the first seconds of the app, however long that takes. */
export async function settle(page: Page): Promise<void> {
  const end = Date.now() + LIMIT_MS;
  for (let step = 0; step < STEPS; step++) {
    while (Date.now() < end && (loading.get(page)?.size || !(await isCalm(page))))
      await new Promise((done) => setTimeout(done, 10));
    await page.clock.runFor(STEP_MS);
  }
}

/** Takes a picture after all fonts are loaded. */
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
