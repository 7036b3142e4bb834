/** Makes a picture of one screen: npm run look -- Habits --dark --en (see README.md beside this file). */
import { parseArgs } from 'node:util';
import { chromium } from '@playwright/test';
import { needChromium } from '../scripts/chromium.mjs';
import { exportApp } from '../scripts/export.mjs';
import { type Opening, openPhone, PICTURES } from './phone';
import { serveFolder } from './serve';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    dark: { type: 'boolean' },
    en: { type: 'boolean' },
    years: { type: 'string' },
    port: { type: 'string' },
    now: { type: 'string' },
    tap: { type: 'string', multiple: true, default: [] },
    width: { type: 'string', default: '412' },
    height: { type: 'string', default: '915' },
    out: { type: 'string' },
  },
});

const route = (positionals[0] ?? '').replace(/^\/+/, '');
const served = values.port ? null : await serveFolder(await exportApp('web'));
const browser = await chromium.launch({ executablePath: needChromium() });
const opening: Opening = {
  route: `/${route}`,
  language: values.en ? 'en' : 'es',
  dark: values.dark,
  now: values.now,
  years: Number(values.years ?? 0),
  context: { viewport: { width: Number(values.width), height: Number(values.height) } },
};
const page = await openPhone(
  browser,
  served?.url ?? `http://localhost:${values.port}`,
  opening,
  async (page) => {
    page.on('pageerror', (error) => console.error(error.stack ?? error.message));
    page.on('console', (message) => {
      if (/error|warning/.test(message.type()) && !message.text().startsWith('Failed to load')) {
        console.error(message.text());
      }
    });
  },
);
await page.waitForLoadState('networkidle');
for (const text of values.tap) {
  const named = page.getByRole('button', { name: text }).or(page.getByText(text)).first();
  await named.click({ timeout: 5000 });
}
// What moves on entering has arrived by then.
await page.waitForTimeout(900);

const marks = [values.en && 'en', values.dark && 'dark', values.years && `${values.years}y`].filter(Boolean);
const name = [route.replace(/\W+/g, '-') || 'start', ...marks].join('-');
const path = values.out ?? `${PICTURES}${name}.png`;
await page.screenshot({ path });
console.log(path);
await browser.close();
served?.server.close();
