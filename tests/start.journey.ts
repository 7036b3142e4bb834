import { expect, journey } from './harness';

journey('a new phone starts with the first questions, one with data with the home', async ({ open }) => {
  const home = { name: 'Inicio' };
  const known = await open({ years: 1 });
  await expect(known.getByRole('tab', home).or(known.getByRole('button', home)).first()).toBeVisible();
  const fresh = await open();
  await expect(fresh.locator('#root')).toHaveText(/\w/);
  await expect(fresh.getByText(home.name, { exact: true })).toHaveCount(0);
});
