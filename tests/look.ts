/** Makes a picture of one screen: npm run look -- Habits --dark --en (see README.md beside this file). */
import { mkdir, writeFile } from 'node:fs/promises';
import { parseArgs } from 'node:util';
import { chromium, type Page } from '@playwright/test';
import { CHROMIUM_ARGS, needChromium } from '../scripts/chromium.mjs';
import { exportApp } from '../scripts/export.mjs';
import { serveFolder } from '../scripts/serve.mjs';
import { enlargeText } from './largeText';
import { openPhone, PICTURES } from './phone';
import { settle, stillPictureOf } from './still';

/**
 * `parseArgs` throws on an option that isn't listed here. Numbers arrive as text, so defaults are
 * compared as '0' and '1' further down and converted where they are used.
 */
const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    dark: { type: 'boolean', default: false },
    en: { type: 'boolean', default: false },
    all: { type: 'boolean' },
    years: { type: 'string', default: '0' },
    port: { type: 'string' },
    now: { type: 'string' },
    tap: { type: 'string', multiple: true, default: [] },
    width: { type: 'string', default: '412' },
    height: { type: 'string', default: '915' },
    text: { type: 'string', default: '1' },
    out: { type: 'string' },
  },
});

type Look = { dark: boolean; en: boolean };
/**
 * The order is Spanish light, Spanish dark, English light, English dark, which is also the order
 * from left to right on the sheet.
 */
const LOOKS: Look[] = [false, true].flatMap((en) => [false, true].map((dark) => ({ en, dark })));

/**
 * "Habits" and "/Habits" mean the same screen, and no name at all means the start screen.
 */
const route = (positionals[0] ?? '').replace(/^\/+/, '');
const size = { width: Number(values.width), height: Number(values.height) };
/**
 * With `--port`, an app that is already running is used: nothing is exported, and there is no
 * server to close at the end.
 */
const served = values.port ? null : await serveFolder(await exportApp());
const browser = await chromium.launch({ executablePath: needChromium(), args: CHROMIUM_ARGS });

/** What the browser says of itself, not the app: no service can be reached here, and no service worker may start. */
const isNoise = (text: string) => /^(Failed to load|Service Worker registration blocked)/.test(text);

/** The messages that were already printed. Each is printed only once, even if there are several pictures. */
const told = new Set<string>();
function tell(text: string) {
  if (isNoise(text) || told.has(text)) return;
  told.add(text);
  console.error(text);
}

async function picture({ en, dark }: Look, scale: number): Promise<Buffer> {
  const opening = {
    route: `/${route}`,
    language: en ? 'en' : 'es',
    dark,
    now: values.now,
    years: Number(values.years),
    holdClock: true,
    // Without animations, so that everything is in its final place.
    context: { viewport: size, deviceScaleFactor: scale, reducedMotion: 'reduce' },
  } as const;
  const url = served?.url ?? `http://localhost:${values.port}`;
  // The preparation is passed as a function because `enlargeText` changes scripts on their way to
  // the page and can't reach those already loaded.
  const page = await openPhone(browser, url, opening, async (page) => {
    if (values.text !== '1') await enlargeText(page, Number(values.text));
    page.on('pageerror', (error) => tell(error.stack ?? error.message));
    page.on('console', (message) => {
      if (/error|warning/.test(message.type())) tell(message.text());
    });
  });
  // The taps go in the order given, each after the screen has settled, because one may bring up
  // what the next one needs.
  for (const text of values.tap) {
    await settle(page);
    await tap(page, text);
  }
  return stillPictureOf(page);
}

/**
 * `or` gives no priority to roles: `first` takes the earliest visible match in the document. If
 * there is none within five seconds, the run fails.
 */
const tap = (page: Page, text: string) =>
  page
    .getByRole('button', { name: text })
    .or(page.getByRole('radio', { name: text }))
    .or(page.getByRole('checkbox', { name: text }))
    .or(page.getByText(text))
    .filter({ visible: true })
    .first()
    .click({ timeout: 5000 });

/** A page with several pictures side by side. */
async function sheetOf(pictures: readonly Buffer[]): Promise<Page> {
  // There is a gap of 12 after each picture but the last: four pictures of 412 make 4 × 424 − 12 =
  // 1684.
  const page = await browser.newPage({
    viewport: { width: pictures.length * (size.width + 12) - 12, height: size.height },
  });
  const images = pictures.map((png) => `<img src="data:image/png;base64,${png.toString('base64')}">`);
  await page.setContent(`<body style="margin:0;display:flex;gap:12px;background:#888">${images.join('')}`);
  return page;
}

const { en, dark, all } = values;
const marks = [
  all && 'all',
  en && 'en',
  dark && 'dark',
  values.years !== '0' && `${values.years}y`,
  values.text !== '1' && `text${values.text}`,
];
/**
 * `Habits --dark --en` becomes "Habits-en-dark", and a route such as "Budget?openInbox=true"
 * becomes "Budget-openInbox-true".
 */
const name = [route.replace(/\W+/g, '-') || 'start', ...marks.filter(Boolean)].join('-');
const path = values.out ?? `${PICTURES}${name}.png`;
// With `--all`, the four looks are taken whatever `--en` and `--dark` say, at scale 1 to fit the
// sheet. A single picture has twice the pixels each way.
if (all) {
  const pictures = await Promise.all(LOOKS.map((look) => picture(look, 1)));
  await (await sheetOf(pictures)).screenshot({ path });
} else {
  // `writeFile` doesn't create folders. A folder given in `--out` has to exist already.
  await mkdir(PICTURES, { recursive: true });
  await writeFile(path, await picture({ en, dark }, 2));
}
console.log(path);
await browser.close();
// An open server would keep the process from ending.
served?.server.close();
