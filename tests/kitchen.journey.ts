import { button, expect, journey } from './harness';

journey(
  'milk that has run out goes on the list once, though last week’s still lies in the cart',
  async ({ open }) => {
    const page = await open({
      route: '/Pantry',
      state: {
        shopping: [{ id: 'a', name: 'leche', done: true, qty: null, unit: null, category: 'lacteos' }],
        pantry: [
          {
            id: 'm',
            name: 'Leche',
            qty: 0,
            unit: 'L',
            category: 'lacteos',
            lowAt: 1,
            expiresISO: '2026-05-13',
          },
        ],
      },
    });
    await expect(page.getByText('agotado').or(page.getByText('queda poco')).first()).toBeVisible();
    await button(page, 'A la compra').click();
    await button(page, 'Abrir').click();
    await expect(page.getByRole('checkbox', { name: 'Leche', exact: true })).toBeVisible();
    await page.getByRole('textbox', { name: 'Añade algo más' }).fill('2 kg de arroz, pan');
    await page.keyboard.press('Enter');
    await expect(button(page, 'arroz, 2 kg')).toBeVisible();
    await page.getByRole('checkbox', { name: 'arroz' }).click();
    await page.goBack();
    await button(page, 'A la compra').click();
    await expect(page.getByText('Ya está en tu lista')).toBeVisible();
    await page.goto(new URL('/Shopping', page.url()).href);
    await expect(page.getByText('por coger')).toBeVisible();
    await expect(page.getByText('1 en el carrito').first()).toBeVisible();
  },
);
