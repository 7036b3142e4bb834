import type { Page } from '@playwright/test';
import { button, expect, journey } from './harness';

const ANA = { user: { name: 'Ana' }, profile: { onboarded: true } };

/** The widgets on the board, from top to bottom. */
const widgets = (page: Page) => page.getByRole('heading', { level: 3 });

journey(
  'what is ticked on the home counts in the day, and is there after a reload',
  async ({ open, picture }) => {
    const page = await open({ years: 10 });
    await expect(page.getByRole('heading', { name: /^Buenos días, Lucía/ })).toBeVisible();
    await expect(page.getByText('Lo próximo: 10:00, Reunión de equipo.')).toBeVisible();
    await expect(page.getByText('3 de 16 cosas hechas')).toBeVisible();
    await page.getByRole('checkbox', { name: 'Leer 10 páginas' }).click();
    await page.getByRole('checkbox', { name: 'Reunión de equipo' }).click();
    await expect(page.getByText('5 de 16 cosas hechas')).toBeVisible();
    await expect(page.getByText(/^Lo próximo: 1[1-9]:\d\d, .+/)).toBeVisible();
    await picture(page, 'home');

    await page.reload();
    await expect(page.getByRole('checkbox', { name: 'Leer 10 páginas' })).toBeChecked();
    await expect(page.getByText('5 de 16 cosas hechas')).toBeVisible();
    await page.getByRole('checkbox', { name: 'Leer 10 páginas' }).click();
    await expect(page.getByText('4 de 16 cosas hechas')).toBeVisible();
  },
);

journey('a new home begins with a glass of water', async ({ open, picture }) => {
  const page = await open({ state: ANA, language: 'en', dark: true });
  await expect(page.getByText('Start with a single thing. A glass of water counts.')).toBeVisible();
  await picture(page, 'home-new');
  await page.getByRole('button', { name: 'Add a glass' }).click();
  await page.getByRole('button', { name: 'Add a glass' }).click();
  await expect(page.getByText('Still to do: one thing.')).toBeVisible();
  await page.reload();
  await expect(page.getByText('2/8')).toBeVisible();
});

journey('the board holds what its user wants on it, in their order', async ({ open, picture }) => {
  const board = {
    'gavro.homeWidgets.v1': '["water","Agenda","Habits","ComidasTab"]',
    '@gavro:widget_shopping_seeded_v2': '1',
  };
  const page = await open({ state: ANA, keys: board });
  await expect(widgets(page)).toHaveText(['Agua', 'Tu día', 'Hábitos de hoy', 'Tus macros de hoy']);

  await button(page, 'Personalizar').click();
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('checkbox', { name: 'Medicinas' }).click();
  await sheet.getByRole('checkbox', { name: 'Hábitos' }).click();
  await picture(page, 'home-widgets');
  await sheet.getByRole('button', { name: 'Listo' }).click();
  await expect(widgets(page)).toHaveText(['Agua', 'Tu día', 'Tus macros de hoy', 'Medicinas de hoy']);

  await button(page, 'Reordenar').click();
  await picture(page, 'home-order');
  const water = page.getByRole('listitem').filter({ hasText: 'Agua' });
  const { x, y } = (await water.boundingBox())!;
  await page.mouse.move(x + 150, y + 28);
  await page.mouse.down();
  await page.mouse.move(x + 150, y + 28 + 2 * 64, { steps: 8 });
  await page.mouse.up();
  await expect(water).toHaveAccessibleName(/3 de 4/);
  const meds = page.getByRole('listitem').filter({ hasText: 'Medicinas' });
  for (let step = 0; step < 3; step++) await meds.press('ArrowUp');
  await button(page, 'Quitar Agenda').click();
  await button(page, 'Quitar Comidas').click();
  await button(page, 'Listo').click();
  await expect(widgets(page)).toHaveText(['Medicinas de hoy', 'Agua']);
  await page.reload();
  await expect(widgets(page)).toHaveText(['Medicinas de hoy', 'Agua']);

  await button(page, 'Expandir Agua').click();
  await picture(page, 'home-unfolded');
  await button(page, 'Colapsar Agua').click();
  await expect(button(page, 'Expandir Agua')).toBeVisible();
});

journey('a board from before the shopping list gets it once', async ({ open }) => {
  const page = await open({ state: ANA, keys: { 'gavro.homeWidgets.v1': '["water","water","Foo"]' } });
  await expect(widgets(page).first()).toHaveText('Agua');
  const stored = () => page.evaluate(() => localStorage.getItem('gavro.homeWidgets.v1'));
  await expect.poll(stored).toBe('["water","Shopping"]');
});
