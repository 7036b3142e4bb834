/*
 * Runs the timers and the photo tools in Spanish and English, and the QR scanner once. Recognition
 * in photos is replaced by prepared answers: each is set with answer before the photo is chosen,
 * and takes the place of the one before. Later steps open results that earlier steps saved, so
 * their order matters.
 */
import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import { ROOT } from '../scripts/export.mjs';
import { filmQrCode, withCamera } from './barcodeVideo';
import { button, expect, journey, seen } from './harness';

const NOON = '2026-05-12T12:00:00+02:00';

// Launch options belong to the whole browser, so they are set for all journeys here and not inside
// one. The film is made while the module loads.
journey.use({ launchOptions: withCamera(filmQrCode('menu', 'https://lostilos.es/menu')) });

/**
 * Picks the app icon whatever the tool expects, since the recognition comes from the prepared
 * answer. Listening for the chooser starts with the click so that its event isn't missed.
 */
async function photograph(page: Page, name: string) {
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), button(page, name).click()]);
  const buffer = readFileSync(`${ROOT}assets/icon.png`);
  await chooser.setFiles({ name: 'photo.png', mimeType: 'image/png', buffer });
}

/**
 * The answer is JSON inside a text field, so it has to be parsed separately from the response
 * around it.
 */
const told = (answer: unknown) => ({ text: JSON.stringify(answer) });

for (const language of ['es', 'en'] as const) {
  const say = (es: string, en: string) => (language === 'es' ? es : en);
  // English is also the dark look, so two rounds cover both languages and both themes.
  const look = { language, dark: language === 'en', now: NOON };
  const gallery = say('Elegir de la galería', 'Choose from the gallery');

  journey(
    `a timer of one minute ends in time, even if the app is reloaded (${language})`,
    async ({ open, picture }) => {
      const page = await open({
        ...look,
        route: '/Timers',
        state: { user: { name: 'Ana' }, profile: { onboarded: true } },
        context: { permissions: ['notifications'] },
      });
      await button(page, say('Añadir', 'Add')).click();
      await page.getByRole('radio', { name: say('Plancha, 1 min', 'Plank, 1 min') }).click();
      await button(page, say('Encender 1 min', 'Light 1 min')).click();
      const remaining = page.getByRole('timer', { name: say('Quedan', 'left') });
      await expect(remaining).toBeVisible();
      await picture(page, `timer-${language}`);
      await page.reload();
      await expect(remaining).toBeVisible();
      await page.goto('/Inicio');
      // Replaces the browser's notifications with a class that only records titles. It has to come
      // after the last page load, which would discard it, and before the clock is moved to the end
      // of the timer.
      await page.evaluate(() => {
        const shown: string[] = [];
        const notice = class {
          static permission = 'granted';
          constructor(title: string) {
            shown.push(title);
          }
          close() {}
        };
        Object.assign(window, { shown, Notification: notice });
      });
      await expect(seen(page, 'Ana')).toBeVisible();
      // Moves the clock in small steps, because after a reload the notification must first be scheduled again.
      const shown = async () => {
        // Moves five seconds per try, so at most twelve tries cover the minute. A second
        // notification would make the list too long and fail the comparison.
        await page.clock.runFor('00:05');
        return page.evaluate(() => (window as unknown as { shown: string[] }).shown);
      };
      await expect.poll(shown).toEqual([say('Plancha: tiempo', 'Plank: time’s up')]);
    },
  );

  journey(
    `a plant, a number of screws and a medication are recognised in photos (${language})`,
    async ({ open, answer, picture }) => {
      const danger = say('Toda la planta es venenosa.', 'The whole plant is poisonous.');
      answer(
        '/gemini',
        told({ kind: 'plant', commonName: say('Adelfa', 'Oleander'), confidence: 'alta', safety: [danger] }),
      );
      const page = await open({ ...look, route: '/Tools' });
      await button(page, say('Planta, te dice cuál es', 'Plant, tells you which')).click();
      await photograph(page, gallery);
      // The final full stop is cut off, so the warning is found with or without it.
      await expect(page.getByText(danger.slice(0, -1)).first()).toBeVisible();
      await picture(page, `plant-${language}`);

      answer('/gemini', told({ total: 23, label: say('tornillos', 'screws'), items: [], note: null }));
      await page.goto('/Tools');
      await button(page, say('Un montón, los cuenta', 'A heap, counts it')).click();
      await photograph(page, gallery);
      await expect(page.getByText('23', { exact: true })).toBeVisible();

      answer('/gemini', told({ drug: 'Ibuprofeno', dose: '600 mg', schedule: '8 h', everyHours: 8 }));
      await page.goto('/Tools');
      await button(page, say('Medicina, cómo tomarla', 'Medicine, how to take it')).click();
      await photograph(page, gallery);
      await button(page, say('Añadir a mis medicinas', 'Add to my medicines')).click();
      const drug = page.getByRole('textbox', {
        name: say('Medicina o suplemento', 'Medicine or supplement'),
      });
      await expect(drug).toHaveValue('Ibuprofeno');
      await picture(page, `medicine-${language}`);
      await button(page, say('Añadir medicina', 'Add medicine')).click();
      // Waits until the form is gone before the next page is loaded.
      await expect(page.getByText('600 mg')).toBeHidden();
      await page.goto('/Meds');
      await expect(seen(page, 'Ibuprofeno')).toBeVisible();

      // Without a connection, earlier results can still be opened.
      answer('/gemini', undefined);
      await page.goto('/Species');
      await seen(page, say('Adelfa', 'Oleander')).click();
      await expect(page.getByText(danger.slice(0, -1)).first()).toBeVisible();
      await page.goto('/Tools');
      await button(page, say('Medicina, cómo tomarla', 'Medicine, how to take it')).click();
      await page.getByRole('button', { name: /^Ibuprofeno/ }).click();
      await expect(button(page, say('Añadir a mis medicinas', 'Add to my medicines'))).toBeVisible();
    },
  );
}

journey('the page of a QR code only opens after a confirmation', async ({ open, picture }) => {
  const page = await open({ route: '/QrTools?mode=scan', context: { permissions: ['camera'] } });
  // The camera shows the filmed code, so nothing has to be tapped to scan it. The host must stand
  // alone as a text, and the journey stops at the question, before anything is opened.
  await expect(page.getByText('lostilos.es', { exact: true })).toBeVisible();
  await picture(page, 'qr-read');
  await button(page, 'Abrir enlace').click();
  await expect(page.getByText('¿Abrir este enlace?')).toBeVisible();
});
