/*
 * Logs one glass of water and follows it through the timeline and the yearly review, each loaded
 * afresh, so the glass has to outlast the page.
 */
import { expect, journey } from './harness';

journey(
  'a logged glass of water appears in the timeline, and in the review of the year',
  async ({ open }) => {
    const page = await open({ route: '/Water' });
    const go = (route: string) => page.goto(new URL(route, page.url()).href);
    await page.getByRole('button', { name: 'Añadir un vaso' }).first().click();
    // The goal is eight glasses, so one logged leaves 8 - 1 = 7.
    await expect(page.getByText('Te faltan 7 vasos')).toBeVisible();
    await go('/Timeline');
    await expect(page.getByRole('button', { name: 'Agua 1/8 vasos' })).toBeVisible();
    await go('/Recap');
    await expect(page.getByText(/Bebiste 1\s?vaso/)).toBeVisible();
    await page.getByRole('tab', { name: 'Año' }).click();
    await expect(page.getByText('cosa hecha', { exact: true })).toBeVisible();
  },
);
