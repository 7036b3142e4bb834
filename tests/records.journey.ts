/*
 * Follows money records from entry to the screens that sum them up. In each language, one journey
 * takes paid days from a note through pricing, an invoice and payment to the ledger, and another
 * fills a cash book, exports it and finds its balance on the home. A last one moves the clock to
 * see which month is shown. The steps build on each other: totals, counts of days and invoice
 * numbers follow from what was entered before, so a changed step shifts the later figures.
 */
import { readFile } from 'node:fs/promises';
import type { Locator, Page } from '@playwright/test';
import { button, expect, journey, seen } from './harness';

const NOON = '2026-05-12T12:00:00+02:00';

const EUROS = { income: 0, setup: false, currency: '€', categories: [], expenses: [], monthlyLimit: 0 };

/**
 * Closes a sheet. This may need several attempts, because a sheet ignores taps and keys for a short time after it
 * opens.
 */
const leave = (page: Page, inSheet: Locator) =>
  expect(async () => {
    // The short wait lets an ignored key be followed soon by another. With the default from the
    // configuration, each failed attempt would take a minute.
    await page.keyboard.press('Escape');
    await expect(inSheet).toBeHidden({ timeout: 2000 });
  }).toPass();

for (const language of ['es', 'en'] as const) {
  const say = (es: string, en: string) => (language === 'es' ? es : en);
  const tap = (page: Page, es: string, en: string) => button(page, say(es, en)).click();

  journey(
    `days are read from a note, marked, priced and billed once (${language})`,
    async ({ open, picture }) => {
      const page = await open({
        route: '/RideBilling',
        now: NOON,
        language,
        dark: language === 'en',
        state: { budget: EUROS },
      });
      // The settings open by themselves the first time. They can be closed without an answer.
      const perDay = page.getByRole('textbox', {
        name: say('¿Cuánto cuesta un día?', 'What does a day cost?'),
      });
      await expect(perDay).toBeVisible();
      await leave(page, perDay);
      // Nothing is billed at 0 € because nobody has asked for the price.
      await tap(page, 'Marcar hoy', 'Mark today');
      await tap(page, 'Cerrar ciclo y facturar', 'Close cycle & invoice');
      await tap(page, 'Generar PDF', 'Generate PDF');
      await expect(perDay).toBeVisible();
      await leave(page, perDay);
      await page.goBack();
      // Today must be unmarked again, otherwise it would be counted among the 8 days expected
      // below.
      await tap(page, 'Desmarcar hoy', 'Unmark today');
      await page.getByText(say('Importar de una nota', 'Import from a note')).click();
      const note = page.getByRole('textbox', { name: say('Importar de una nota', 'Import from a note') });
      await note.fill(say('Junio: 3, 4 y 5 a 25', 'June: 3, 4 and 5 at 25'));
      await tap(page, 'Analizar nota', 'Analyze note');
      await expect(page.getByText(say('3 días detectados', '3 days detected'))).toBeVisible();
      await leave(page, note);

      await tap(page, 'Ajustes', 'Settings');
      await perDay.fill('20');
      await tap(page, 'Guardar', 'Save');
      await page.getByText(say('Importar de una nota', 'Import from a note')).click();
      // A price holds for its own line, the others use the 20 from the settings: 3 × 25 + 3 × 20 +
      // 2 × 20 = 175 for 3 + 3 + 2 = 8 days. The dollar sign doesn't change the currency, as the
      // English total is in euros.
      await note.fill(
        say(
          'Junio 2026\n3, 4 y 5 a $25\ndel 9 al 11\nJulio: 1, 2',
          'June 2026\n3, 4 and 5 at $25\n9 to 11\nJuly: 1, 2',
        ),
      );
      await tap(page, 'Analizar nota', 'Analyze note');
      await tap(page, 'Añadir a pendientes', 'Add to pending');
      await expect(page.getByText(say('8 días', '8 days'), { exact: true })).toBeVisible();
      await expect(page.getByText(say('175', '€175'), { exact: true })).toBeVisible();
      await tap(page, 'Marcar hoy', 'Mark today');
      // Today is charged at the default price: 175 + 20.
      await expect(page.getByText(say('195', '€195'), { exact: true })).toBeVisible();

      await tap(page, 'Cerrar ciclo y facturar', 'Close cycle & invoice');
      const price = page.getByRole('textbox', { name: say('Precio del martes 12', 'Price of Tuesday 12') });
      // Replaces the 20 for today alone: 195 − 20 + 12.50 = 187.50. Each language types its own
      // decimal sign.
      await price.fill(say('12,50', '12.50'));
      await expect(page.getByText(say('187,50 €', '€187.50'))).toBeVisible();
      // Year and month follow the current date, not the billed days, eight of which are in June
      // and July.
      await expect(page.getByText('GR-202605-001')).toBeVisible();
      await picture(page, `invoice-${language}`);
      await tap(page, 'Generar PDF', 'Generate PDF');
      await tap(page, 'Sí, marcar pagado', 'Yes, mark as paid');

      await expect(page).toHaveURL(/RideBilling/);
      // The first pass looks at the screen right after the payment, the second at what was stored:
      // 8 days from the note plus today are paid, and none is pending.
      for (const isAfterReload of [false, true]) {
        if (isAfterReload) await page.reload();
        await expect(page.getByText(/^(9 días|9 days)/)).toBeVisible();
        await expect(
          page.getByText(say('Toca un día abajo para empezar', 'Tap a day below to start')),
        ).toBeVisible();
      }
      await page.getByRole('checkbox', { name: say('miércoles, 13 de mayo', 'Wednesday, May 13') }).click();
      await tap(page, 'Cerrar ciclo y facturar', 'Close cycle & invoice');
      await expect(page.getByText('GR-202605-002')).toBeVisible();

      await page.goto('/Ledger');
      await expect(page.getByText(say('187,50 €', '€187.50')).first()).toBeVisible();
    },
  );

  journey(
    `a cash book is created, filled and exported, and the home shows its balance (${language})`,
    async ({ open, picture }) => {
      const page = await open({
        route: '/Registros',
        now: NOON,
        language,
        dark: language === 'en',
        state: { user: { name: 'Ana' }, profile: { onboarded: true }, budget: EUROS },
      });
      await tap(page, 'Libro nuevo: Caja', 'New book: Cash');
      await page
        .getByRole('textbox', { name: say('¿Cómo se llama el libro?', 'What is the book called?') })
        .fill('Aula 3');
      await tap(page, 'Empezar el libro', 'Start the book');
      const amount = page.getByRole('textbox', { name: say('Importe', 'Amount') });
      const adding = say('Añadir apunte', 'Add entry');
      // The button that opens the sheet and the one that saves in it have the same name, so the
      // first is used to open and the last to save. Waiting for the field to disappear keeps the
      // next entry from starting in a sheet that is still closing.
      const add = async (typed: string, flow: string) => {
        await button(page, adding).first().click();
        await amount.fill(typed);
        await page.getByRole('radio', { name: flow, exact: true }).click();
        await button(page, adding).last().click();
        await expect(amount).toBeHidden();
      };
      await add('100', say('Entra', 'In'));
      await add(say('12,50', '12.50'), say('Sale', 'Out'));
      await expect(seen(page, say('87,50', '€87.50'), { exact: true })).toBeVisible();
      await picture(page, `cash-book-${language}`);

      await tap(page, 'Más', 'More');
      await tap(page, 'Exportar libro', 'Export book');
      // The wait starts before the tap, otherwise a quick download could begin before anything
      // listens for it.
      const saving = page.waitForEvent('download');
      await tap(page, 'Hoja de cálculo (CSV)', 'Spreadsheet (CSV)');
      const file = await saving;
      expect(file.suggestedFilename()).toBe('Aula_3-2026-05-12.csv');
      const lines = (await readFile(await file.path(), 'utf8')).split('\r\n');
      // The first line is skipped. An expense is negative, and its decimals follow a point in
      // Spanish too, since a comma separates the columns. A line break at the end of the file
      // would add an empty string and fail the comparison.
      expect(lines.slice(1)).toEqual([
        `2026-05-12,—,${say('Ingreso', 'Income')},100,`,
        `2026-05-12,—,${say('Gasto', 'Expense')},-12.50,`,
      ]);

      await page.goto('/Inicio');
      await expect(page.getByText(say('87,50 €', '€87.50'), { exact: true })).toBeVisible();
    },
  );
}

journey(
  'a card of paid days that is left open shows the next month, unless another one was chosen',
  async ({ open }) => {
    const page = await open({
      route: '/RideBilling',
      now: '2026-05-31T22:00:00+02:00',
      state: { rideBilling: { defaultPrice: 20 } as never },
    });
    const shows = (month: string) => expect(page.getByText(month, { exact: true })).toBeVisible();
    await shows('Mayo 2026');
    // 22:00 on 31 May plus 10 hours is 8:00 on 1 June.
    await page.clock.fastForward('10:00:00');
    await shows('Junio 2026');
    await button(page, 'Mes anterior').click();
    await shows('Mayo 2026');
    // 30 days later it is July, yet May stays, because it was chosen by hand.
    await page.clock.fastForward(30 * 86_400_000);
    await shows('Mayo 2026');
  },
);
