/*
 * Changes the profile and the settings as a user would and reads the result from the labels of the
 * rows, which contain the current value. The helpers serve these round trips: open a row, change
 * something in its sheet, close it, and look the row up by its new name. Reloads and fresh page
 * loads show that a value was stored and not just displayed. The later journeys cover the history
 * of the browser, a change of language and deleting everything.
 */
import type { Page } from '@playwright/test';
import { expect, journey } from './harness';

/** A row of the profile, found by its text. */
const row = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
/**
 * Accepts both languages because some journeys here run in English and others in Spanish. The
 * anchors keep out buttons whose names merely contain the word.
 */
const done = (page: Page) => page.getByRole('button', { name: /^(Listo|Done)$/ }).click();

journey(
  'a weight in pounds is saved when its field loses the focus, also in the weight log',
  async ({ open, picture }) => {
    const page = await open({
      route: '/Profile',
      language: 'en',
      state: { user: { name: 'Ana' }, profile: { heightCm: 162.6, weightKg: 70.4, goalRateKgPerWeek: 0.25 } },
    });
    await row(page, /^Units/).click();
    await page.getByRole('radio', { name: 'lb and feet' }).click();
    await done(page);
    // 162.6 cm / 2.54 = 64.0 inches, which is 5 × 12 + 4. In the same way 70.4 kg × 2.2046 = 155.2
    // lb.
    await expect(row(page, 'Height, 5 ft 4 in')).toBeVisible();

    await row(page, 'Weight, 155.2 lb').click();
    // The comma counts as a decimal separator in English too. 150.5 lb / 2.2046 = 68.3 kg, the
    // value expected below.
    await page.getByRole('textbox').fill('150,5');
    await done(page);
    await row(page, 'Height, 5 ft 4 in').click();
    // Only the inches are replaced, the 5 feet stay: 5 × 12 + 11 = 71 inches, and 71 × 2.54 =
    // 180.3, shown as 180 cm.
    await page.getByRole('textbox', { name: 'inches' }).fill('11');
    await done(page);
    await picture(page, 'profile');
    await row(page, /^Units/).click();
    await page.getByRole('radio', { name: 'kg and cm' }).click();
    await done(page);
    await expect(row(page, 'Weight, 68.3 kg')).toBeVisible();
    await expect(row(page, 'Height, 180 cm')).toBeVisible();

    // Going back closes the sheet while the field still has the focus. The typed value must be saved.
    await row(page, /^Age/).click();
    await page.getByRole('textbox').fill('41');
    await page.goBack();
    await expect(row(page, 'Age, 41 years')).toBeVisible();
    await page.reload();
    await expect(row(page, 'Age, 41 years')).toBeVisible();
    await expect(row(page, 'Weight, 68.3 kg')).toBeVisible();
  },
);

journey('the chosen pace changes the energy target, within safe limits', async ({ open }) => {
  // No pace is given, so the half kilo per week expected at first is what the app assumes by
  // itself.
  const body = { sex: 'm', age: 40, heightCm: 180, weightKg: 90, units: 'metric' } as const;
  const profile = { ...body, onboarded: true, jobActivity: 'active', primaryGoal: 'loseFat' } as const;
  const page = await open({ route: '/MasTab', state: { user: { name: 'Leo' }, profile } });
  await expect(page.getByText('Así bajas medio kilo por semana.')).toBeVisible();
  await page.getByRole('button', { name: 'Cambiar ritmo' }).click();
  await expect(page.getByText('550 kcal menos cada día')).toBeVisible();
  await page.getByRole('radio', { name: '1 kg' }).click();
  // The daily cut grows with the pace: 0.5 kg per week gives 550 kcal and 1 kg twice as much,
  // which in both cases is 7700 kcal per kilo spread over 7 days.
  await expect(page.getByText('1100 kcal menos cada día')).toBeVisible();
  await done(page);
  await expect(page.getByText('Así bajas un kilo por semana.')).toBeVisible();
});

journey('the browser’s back button moves through the questions and then leaves them', async ({ open }) => {
  const page = await open({ route: '/Profile', state: { user: { name: 'Ana' } } });
  const question = (name: string) => page.getByRole('heading', { name });
  await page.getByText('Volver a las preguntas').click();
  await expect(question('¿Cómo te llamas?')).toBeVisible();
  await page.getByRole('button', { name: 'Siguiente' }).click();
  await expect(question('¿Qué quieres que TOLVEX')).toBeVisible();
  await page.goBack();
  await expect(question('¿Cómo te llamas?')).toBeVisible();
  await page.goBack();
  await expect(question('Tu perfil')).toBeVisible();
  // Otherwise a reload would open the questions again.
  await expect(page).toHaveURL(/\/Profile$/);
});

journey('the user stays on the same screen when the language changes', async ({ open }) => {
  const page = await open({ route: '/MasTab', state: { user: { name: 'Ana' } } });
  await page.getByRole('button', { name: /^Idioma/ }).click();
  await page.getByRole('radio', { name: 'English' }).click();
  // Finding this row by its English name already shows that the language changed, without the
  // screen being opened again.
  await page.getByRole('button', { name: /^Notifications/ }).click();
  await expect(page).toHaveTitle(/Notifications/);
  await page.goBack();
  await expect(page.getByRole('button', { name: /^Language, English/ })).toBeVisible();
});

journey('after deleting everything the app starts like a new one', async ({ open }) => {
  const page = await open({
    route: '/Profile',
    years: 1,
    // Without animations, because on a slow machine a tap can miss a sheet that is still moving.
    context: { reducedMotion: 'reduce' },
    keys: { '@gavro:usageOptOut': '1', '@gavro:aiConsent': '1', '@gavro:foodCache': '{"items":[]}' },
  });
  // Shows that there was something to delete. Without it, the empty rows below would prove
  // nothing.
  await expect(row(page, 'Tu nombre, Lucía')).toBeVisible();
  await page.getByRole('button', { name: 'Borrar todo' }).click();
  // The button that asks and the one that confirms have the same name, so the search is limited to
  // the dialog.
  await page.getByRole('dialog').getByRole('button', { name: 'Borrar todo' }).click();
  await expect(page.getByText('Todo borrado')).toBeVisible();
  // The app starts with the first questions, and it isn't possible to go back to the profile.
  await expect(page).toHaveTitle(/Primeros pasos/);
  await page.goto('/Profile');
  await expect(row(page, 'Tu nombre, Elegir')).toBeVisible();
  await expect(row(page, 'Peso, Elegir')).toBeVisible();
  // The first was somebody's yes, and goes with them. The second belongs to the device, and stays off.
  for (const name of ['La IA puede leer mis días', 'Contar qué secciones se usan'])
    await expect(page.getByRole('switch', { name })).not.toBeChecked();

  // Having opened the profile in between must not count as having answered the questions.
  await page.goto('/');
  await expect(page).toHaveTitle(/Primeros pasos/);
});
