import { mkdirSync, writeFileSync } from 'node:fs';
import { type Browser, chromium } from '@playwright/test';
import { ROOT } from '../scripts/export.mjs';
import { withCamera } from './barcodeVideo';
import { photoOf } from './figurePhoto';
import { expect, journey } from './harness';
import config from './playwright.config';

const FILM = `${ROOT}dist/figure.mjpeg`;

/** Starts a browser whose camera shows a person standing still. */
const filmed = journey.extend<object, { browser: Browser }>({
  browser: [
    // biome-ignore lint/correctness/noEmptyPattern: a fixture names what it uses
    async ({}, use) => {
      const { launchOptions } = config.use!;
      const studio = await chromium.launch(launchOptions);
      const page = await studio.newPage({ viewport: { width: 720, height: 1080 } });
      await page.setContent(`<body style="margin:0">${photoOf(1)}`);
      const frame = await page.screenshot({ type: 'jpeg', quality: 90 });
      await studio.close();
      mkdirSync(`${ROOT}dist`, { recursive: true });
      writeFileSync(FILM, Buffer.concat([frame, frame]));
      const browser = await chromium.launch(withCamera(FILM));
      await use(browser);
      await browser.close();
    },
    { scope: 'worker' },
  ],
});

filmed(
  'a person who stands still before the camera is photographed and measured without a tap',
  async ({ open, picture }) => {
    const page = await open({
      route: '/BodyScan',
      state: { profile: { sex: 'm', heightCm: 180 } },
      keys: { '@velmora:bodyscan_sound_check': '{"v":1,"state":"heard","atMs":1}' },
      context: { permissions: ['camera'] },
    });
    // The simulated camera shows the person from the start, so the app may ask to leave the picture before it
    // photographs the empty room. This continues anyway.
    const anyway = page.getByRole('button', { name: 'Seguir así' });
    await page.addLocatorHandler(anyway, () => anyway.click());
    await page.getByRole('button', { name: 'Empezar', exact: true }).click();
    await expect(page.getByText('Apunta a donde te vas a poner')).toBeVisible();
    await picture(page, 'scan-place');
    await expect(page.getByText('Perfecto', { exact: true })).toBeVisible();
    await picture(page, 'scan-front');
    await expect(page.getByText('de grasa corporal')).toBeVisible();
  },
);
