import { expect, journey } from './harness';

for (const language of ['es', 'en'] as const) {
  journey(
    `ticking a habit on Vazu’s screen makes it grow, and unticking undoes that (${language})`,
    async ({ open }) => {
      const isSpanish = language === 'es';
      const habit = { id: 'h', name: 'Leer', dates: [], frequency: 'daily' as const };
      const page = await open({
        route: '/Companion',
        language,
        dark: !isSpanish,
        state: { habits: [habit as never], activityLog: [], activeDays: [] },
      });
      const left = page.getByText(isSpanish ? /^Con \d+ XP más/ : /^\d+ more XP/);
      const before = await left.textContent();
      await page.getByRole('button', { name: isSpanish ? /^Marca un hábito/ : /^Check off a habit/ }).click();
      const tick = page.getByRole('checkbox', { name: 'Leer' });
      await tick.click();
      await expect(tick).toBeChecked();
      await expect(left).not.toHaveText(before!);
      await page.clock.runFor(1000);
      await tick.click();
      await expect(tick).not.toBeChecked();
      await expect(left).toHaveText(before!);
    },
  );
}

journey('Vazu says good night in the evening, and no more in the morning', async ({ open }) => {
  const page = await open({ route: '/Companion', now: '2026-05-12T23:30:00+02:00' });
  const night = page.getByText('La noche es para descansar', { exact: false });
  await expect(night).toBeVisible();
  // Past midnight, and then into the morning, when no new day begins.
  await page.clock.fastForward('02:00:00');
  await expect(night).toBeVisible();
  await page.clock.fastForward('08:00:00');
  await expect(night).toBeHidden();
});
