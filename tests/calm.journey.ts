import { expect, journey } from './harness';

journey('a moment of panic: one tap, 72 seconds, one session in the history', async ({ open, picture }) => {
  const page = await open({ route: '/Breathing' });
  const sos = page.getByRole('button', { name: 'Calma ahora · SOS' });
  const session = page.getByText('Sesión · 1:12');

  await sos.click();
  await expect(page.getByText('Ciclo 1 de 6')).toBeVisible();
  await page.clock.runFor(30_000);
  await expect(page.getByText('Ciclo 3 de 6')).toBeVisible();
  await picture(page, 'breathing');
  await page.getByRole('button', { name: 'Detener' }).click();
  await expect(sos).toBeVisible();
  await expect(page.getByText('Elige tu intención')).toBeVisible();
  await expect(session).toBeHidden();

  await sos.click();
  await page.clock.runFor(73_000);
  await expect(page.getByText('Bien hecho')).toBeVisible();
  await expect(session).toHaveCount(1);
  await page.reload();
  await expect(session).toHaveCount(1);
});

journey('a breath on the wellness tab begins with a tap, in English and in the dark', async ({ open }) => {
  const page = await open({
    route: '/HabitsTab',
    years: 1,
    language: 'en',
    dark: true,
  });
  await page.getByRole('button', { name: 'Not now' }).click();
  await page.getByRole('button', { name: 'Crisis / SOS, Calm now 4-8' }).click();
  await expect(page.getByText('Round 1 of 6')).toBeVisible();
  await page.getByRole('button', { name: 'Would you rather talk to someone?' }).click();
  await expect(page.getByText('You are not alone. Help is available right now.')).toBeVisible();
});
