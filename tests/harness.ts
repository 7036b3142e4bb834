import { mkdir, writeFile } from 'node:fs/promises';
import { test as base, expect, type Locator, type Page, type Route } from '@playwright/test';
import { TEST_SETTINGS } from '../scripts/export.mjs';
import { type Opening, openPhone, PICTURES } from './phone';
import { pictureOf } from './still';

export { expect };

/** The button that a screen reader finds by exactly these words. */
export const button = (page: Page | Locator, name: string) => page.getByRole('button', { name, exact: true });

/** The first place where a text can be seen. */
export const seen = (page: Page, ...text: Parameters<Page['getByText']>) => page.getByText(...text).first();

/** The screens below the open one keep their texts, which come sooner or later: nobody sees those. */
function findOnlyWhatShows(page: Page) {
  const find = page.getByText.bind(page);
  page.getByText = (...text) => find(...text).filter({ visible: true });
}

/** Keeps the finger on something until what this opens is there: a busy machine may take a while to notice. */
export async function hold(thing: Locator, opened: Locator) {
  await thing.hover();
  await thing.page().mouse.down();
  await expect(opened).toBeVisible();
  await thing.page().mouse.up();
}

/** What the device keeps under a key, as a reload would find it. */
export const kept = (page: Page, key: string): Promise<unknown> =>
  page.evaluate(
    (key) =>
      new Promise<unknown>((resolve, reject) => {
        const opening = indexedDB.open('tolvex');
        opening.onerror = () => reject(opening.error);
        opening.onsuccess = () => {
          const db = opening.result;
          const asked = db.transaction('entries').objectStore('entries').get(key);
          asked.onerror = () => reject(asked.error);
          asked.onsuccess = () => resolve(JSON.parse(asked.result ?? 'null'));
          db.close();
        };
      }),
    key,
  );

export type Asked = { url: string; method: string; body: unknown };

type Journey = {
  /** The app on a new phone, with a storage of its own. Opened twice, there are two phones. */
  open: (opening?: Opening) => Promise<Page>;
  /**
   * What an outside service answers from now on. An address that begins with "/" is one of the AI proxy, any
   * other is said in full; what follows it doesn't matter. Without an answer a service is out of reach, and with
   * `undefined` it is so again.
   */
  answer: (address: string, reply: unknown | ((asked: Asked) => unknown), status?: number) => void;
  /** Everything asked of outside services so far, in order. */
  asked: Asked[];
  /** A picture in dist/pictures/, to be looked at. */
  picture: (page: Page, name: string) => Promise<void>;
  /** A journey fails when the app logs an error, unless the journey is about that error. */
  expectError: (text: RegExp) => void;
};

/**
 * Chromium logs every request that fails by itself, and the backend's library those that take too long, as when the clock
 * is moved on; whether the app copes is what a journey looks at.
 */
const isNoise = (text: string) => /^(Failed to load resource|AbortError: signal is aborted)/.test(text);

const isOwn = (url: URL) =>
  [process.env.TOLVEX_TEST_APP, TEST_SETTINGS.TOLVEX_SUPABASE_URL].includes(url.origin);

function readBody(text: string | null): unknown {
  try {
    return JSON.parse(text ?? 'null');
  } catch {
    return text;
  }
}

export const journey = base.extend<Journey & { replies: Map<string, { reply: unknown; status: number }> }>({
  replies: async ({ browserName: _ }, use) => use(new Map()),
  asked: async ({ browserName: _ }, use) => use([]),

  answer: async ({ replies }, use) => {
    await use((address, reply, status = 200) => {
      const url = address.startsWith('/') ? TEST_SETTINGS.TOLVEX_PROXY_URL + address : address;
      if (reply === undefined) replies.delete(url);
      else replies.set(url, { reply, status });
    });
  },

  expectError: async ({ browserName: _ }, use, info) => {
    await use((text) => info.annotations.push({ type: 'expected error', description: text.source }));
  },

  picture: async ({ browserName: _ }, use) => {
    await use(async (page, name) => {
      await mkdir(PICTURES, { recursive: true });
      await writeFile(`${PICTURES}${name}.png`, await pictureOf(page));
    });
  },

  open: async ({ browser, replies, asked }, use, info) => {
    const errors: string[] = [];
    const appUrl = process.env.TOLVEX_TEST_APP ?? '';

    async function answerRoute(route: Route) {
      const request = route.request();
      const question = { url: request.url(), method: request.method(), body: readBody(request.postData()) };
      asked.push(question);
      const known = [...replies].filter(([url]) => question.url.startsWith(url));
      const [, found] = known.sort(([a], [b]) => b.length - a.length)[0] ?? [];
      if (!found) return route.abort('internetdisconnected');
      const reply = typeof found.reply === 'function' ? await found.reply(question) : found.reply;
      const isRaw = typeof reply === 'string' || Buffer.isBuffer(reply);
      return route.fulfill({
        status: found.status,
        headers: { 'access-control-allow-origin': '*' },
        contentType: isRaw ? undefined : 'application/json',
        body: isRaw ? reply : JSON.stringify(reply),
      });
    }

    // On a busy machine a button that still rises is missed.
    const still = (opening: Opening): Opening => ({
      ...opening,
      context: { reducedMotion: 'reduce', ...opening.context },
    });
    const opened: Page[] = [];
    await use((opening = {}) =>
      openPhone(browser, appUrl, still(opening), async (page, context) => {
        opened.push(page);
        findOnlyWhatShows(page);
        await context.route((url) => /^https?:$/.test(url.protocol) && !isOwn(url), answerRoute);
        page.on('pageerror', (error) => errors.push(error.stack ?? error.message));
        page.on('console', (message) => {
          if (message.type() === 'error' && !isNoise(message.text())) errors.push(message.text());
        });
      }),
    );

    const expected = info.annotations
      .filter(({ type }) => type === 'expected error')
      .map(({ description }) => new RegExp(description ?? ''));
    const unexpected = errors.filter((error) => !expected.some((text) => text.test(error)));
    expect(unexpected, 'errors that the app logged').toEqual([]);

    // Otherwise the app runs on in every window until the worker ends. After a failure the windows stay for the
    // picture of it. Without its pages a context closes without taking pictures.
    if (info.errors.length) return;
    await Promise.all(opened.flatMap((page) => page.context().pages()).map((page) => page.close()));
    await Promise.all(opened.map((page) => page.context().close()));
  },
});
