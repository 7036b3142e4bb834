/*
 * Searches for functions by what they do and checks where a hit, a miss and an emergency lead. The
 * helpers accept both languages, and most results are looked up inside the dialog, because the
 * home below it may show the same words. Text typed in one search must be gone in the next, while
 * text handed to the assistant has to arrive there.
 */
import type { Page } from '@playwright/test';
import { button, expect, holdBack, journey } from './harness';

const ANA = { user: { name: 'Ana' }, profile: { onboarded: true } };

const field = (page: Page) => page.getByRole('textbox', { name: /Buscar funciones|Search functions/ });
const sheet = (page: Page) => page.getByRole('dialog', { name: /Buscar funciones|Search functions/ });

journey(
  'a function is found without knowing its name, and going back leads to the home',
  async ({ open, picture }) => {
    const page = await open({ state: ANA });
    await button(page, 'Buscar funciones').click();
    // The field has the focus without a tap, so the keys typed below reach it.
    await expect(field(page)).toBeFocused();
    await picture(page, 'search');
    await page.keyboard.type('tocar la guitarra');
    await expect(sheet(page).getByText('No se encontraron funciones')).toBeVisible();
    await picture(page, 'search-none');
    await button(page, 'Explora por sección').click();
    await expect(field(page)).toHaveValue('');

    // Capitals and an accent in the query must not prevent the match.
    await field(page).fill('CÓDIGOS de barra');
    await expect(sheet(page).getByText('1 función')).toBeVisible();
    await picture(page, 'search-found');
    await page.getByRole('button', { name: /^Escáner de comida/ }).click();
    await expect(sheet(page)).toBeHidden();
    await expect(page).toHaveURL(/FoodScanner/);
    // One step back is enough, because the search sheet doesn't stay in the history behind the
    // opened screen.
    await page.goBack();
    // The heading has no name in it, because the card above it already greets the user.
    await expect(page.getByRole('heading', { name: 'La mañana es tuya' })).toBeVisible();

    await button(page, 'Buscar funciones').click();
    await expect(field(page)).toHaveValue('');
    // If no function matches, the text can be sent to the assistant.
    await field(page).fill('tocar la guitarra');
    await button(page, 'Pedírselo al asistente').click();
    await expect(page.getByRole('textbox', { name: 'Escribe o dicta…' })).toHaveValue('tocar la guitarra');
  },
);

journey('an area in the search shows what can be done there today', async ({ open, picture }) => {
  const page = await open({ state: ANA, language: 'en', dark: true });
  await button(page, 'Search features').click();
  // The number in the name is left open, so the journey doesn't depend on how many functions the
  // area has.
  const home = sheet(page).getByRole('button', { name: /^Home · \d+/ });
  await home.click();
  await expect(home).toHaveAttribute('aria-pressed', 'true');
  await expect(sheet(page).getByRole('heading', { name: 'New in TOLVEX' })).toBeHidden();
  await picture(page, 'search-area');
  await sheet(page)
    .getByRole('button', { name: /^Change the language/ })
    .click();
  await expect(page.getByRole('button', { name: /^Language/ })).toBeVisible();
});

journey(
  'an emergency pasted into the search is answered as soon as it can be heard',
  async ({ open, picture }) => {
    const page = await open({ state: ANA });
    const arrive = await holdBack(page, /emergencyWeights/);
    await button(page, 'Buscar funciones').click();
    await field(page).fill('no siento el brazo ni la pierna, ha sido de repente');
    await expect(sheet(page).getByText(/^\d+ funciones$/)).toBeVisible();
    // The order is the point: the ordinary results are there while something is still held back,
    // and the answer with 112 is expected once it is released. The search must not wait for it.
    arrive();
    await expect(sheet(page).getByText(/112/)).toBeVisible();
    await picture(page, 'search-emergency');
  },
);
