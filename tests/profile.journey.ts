import type { Page } from '@playwright/test';
import { expect, journey } from './harness';

const field = (page: Page, name: string | RegExp) => page.getByRole('textbox', { name });

journey(
  'a weight in pounds counts once its field is left, also for the log of weighings',
  async ({ open }) => {
    const page = await open({
      route: '/Profile',
      language: 'en',
      state: { user: { name: 'Ana' }, profile: { heightCm: 162.6, weightKg: 70.4, goalRateKgPerWeek: 0.25 } },
    });
    await page.getByRole('button', { name: 'lb and feet' }).click();
    const weight = field(page, /^Weight, lb/);
    await expect(weight).toHaveValue('155.2');
    await expect(field(page, 'inches')).toHaveValue('4');

    await weight.fill('150,5');
    await expect(weight).toHaveValue('150,5');
    await weight.blur();
    await expect(weight).toHaveValue('150.5');
    await field(page, 'feet').fill('5');
    await field(page, 'inches').fill('11');
    await page.keyboard.press('Tab');
    await page.getByRole('button', { name: 'kg and cm' }).click();
    await expect(field(page, /^Weight, kg/)).toHaveValue('68.3');
    await expect(field(page, /^Height/)).toHaveValue('180.3');
    await expect(field(page, /^Pace/)).toHaveValue('0.25');

    // The screen is left with the finger still in the field.
    await field(page, /^Age/).fill('41');
    await page.getByRole('button', { name: 'Back', exact: true }).click();
    await expect(page.getByRole('tab').first()).toBeVisible();
    await page.goto('/Profile');
    await expect(field(page, /^Age/)).toHaveValue('41');
    await expect(field(page, /^Weight, kg/)).toHaveValue('68.3');
  },
);

journey('the browser’s way back leads through the questions, and out of them', async ({ open }) => {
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
});

journey('deleting everything leaves an app as on its first day', async ({ open }) => {
  const page = await open({
    route: '/Profile',
    years: 1,
    // On a busy machine a sheet may still rise under the finger.
    context: { reducedMotion: 'reduce' },
    keys: { '@gavro:usageOptOut': '1', '@gavro:foodCache': '{"items":[]}' },
  });
  await expect(field(page, 'Tu nombre')).toHaveValue('Lucía');
  await page.getByRole('button', { name: 'Borrar todo' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Borrar todo' }).click();
  await expect(page.getByText('Todo borrado')).toBeVisible();
  await expect(field(page, 'Tu nombre')).toHaveValue('');
  await expect(field(page, /^Peso, kg/)).toHaveValue('');
  // The device's own settings are nobody's records.
  await expect(page.getByRole('switch')).not.toBeChecked();

  await page.goto('/');
  await expect(page).toHaveTitle(/Primeros pasos/);
});
