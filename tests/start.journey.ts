import { expect, journey } from './harness';

journey('the app opens on a new phone', async ({ open, picture }) => {
  const page = await open();
  await expect(page.getByText('Primeros pasos')).toBeVisible();
  await picture(page, 'start');
});
