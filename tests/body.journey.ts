import { expect, journey } from './harness';

journey(
  'a weight that lost its comma is asked about, and a wrong one can be taken back',
  async ({ open }) => {
    const page = await open({
      route: '/Body',
      state: {
        body: { weightLog: [{ dateISO: '2026-05-10T06:00:00.000Z', kg: 80.2 }], measurements: [] },
        profile: { units: 'metric', weightKg: 80.2 },
      },
    });
    const button = (name: string) => page.getByRole('button', { name, exact: true });
    await button('Apuntar peso').click();
    const field = page.getByRole('textbox', { name: 'Peso' });
    await field.fill('805');
    await button('Guardar').click();
    await expect(page.getByText('¿Pesas 805 kg?')).toBeVisible();
    await button('Corregir').click();
    await field.fill('80,5');
    await button('Guardar').click();
    const today = page.getByRole('button', { name: 'Hoy, 80,5 kg' });
    await expect(today).toBeVisible();

    await page.reload();
    await today.click();
    await button('Quitar').click();
    await expect(today).toBeHidden();
    await button('Deshacer').click();
    await expect(today).toBeVisible();
  },
);

journey('other muscles make another strength plan, which is there at once', async ({ open }) => {
  const page = await open({
    ...{ route: '/', language: 'en', dark: true, years: 1 },
    keys: { 'gavro.homeWidgets.v1': '["exercise"]' },
  });
  await page
    .getByRole('button', { name: /^Expand Training/ })
    .first()
    .click();
  await page.getByRole('button', { name: /Adjust muscles|Choose muscles/ }).click();
  await page.getByRole('checkbox', { name: 'Chest' }).click();
  await page.getByRole('button', { name: /^Apply/ }).click();
  await expect(page.getByRole('heading', { name: 'Today’s session' })).toBeVisible();
  await page.getByRole('button', { name: /Monday · 1 group/ }).click();
  await expect(page.getByText('Chest', { exact: true }).last()).toBeVisible();
});
