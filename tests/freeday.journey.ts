/*
 * Tells the app which days are free and follows one idea for them until it is an entry in the
 * agenda. The journey runs once per look and starts on a Friday, so the free days asked for are
 * the next two. The plan's times on the idea are compared with those in the agenda.
 */
import { expect, journey, LOOKS } from './harness';

for (const look of LOOKS) {
  const say = (es: string, en: string) => (look.language === 'en' ? en : es);

  journey(
    `days off are asked once, and an idea for them becomes a plan in the agenda (${look.language})`,
    async ({ open, picture }) => {
      // Work hours are minutes after midnight: 540 is 9:00 and 1020 is 17:00.
      const page = await open({
        ...look,
        now: '2026-05-15T09:41:00+02:00',
        route: '/Inicio',
        state: {
          profile: { name: 'Lucía' },
          // The app was used on another day before, because the question isn't asked on the first day.
          activeDays: ['2026-05-14'],
          personalization: { workHours: { enabled: true, startMin: 540, endMin: 1020 } },
        },
      });
      const tap = (name: string | RegExp) =>
        page.getByRole('button', { name }).filter({ visible: true }).last().click();

      for (const day of [say('sábado', 'Saturday'), say('domingo', 'Sunday')]) {
        const box = page.getByRole('checkbox', { name: day });
        // While the home is loading, the button may still move, so this tries again.
        await expect(async () => {
          // A repeated attempt must not tap a box that is already checked, because that would
          // clear it.
          if (!(await box.isChecked())) await box.click();
          await expect(box).toBeChecked({ timeout: 1000 });
        }).toPass();
      }
      await tap(say('Así cada semana', 'Same every week'));
      // The question about interests comes next and can be skipped.
      await tap(say('Listo', 'Done'));
      await expect(
        page.getByText(say('Estás libre sábado–domingo', 'You’re free Saturday–Sunday')),
      ).toBeVisible();

      await tap(new RegExp(say('Plan con los tuyos', 'Time with your people')));
      const [start, end] = [say('10:30', '10:30 AM'), say('18:00', '6:00 PM')];
      await expect(page.getByText(start, { exact: true })).toBeVisible();
      await picture(page, `free-day-${look.language}`);
      await tap(say('Añadir a la agenda', 'Add to the agenda'));
      await expect(page.getByRole('button', { name: say('En tu agenda', 'In your agenda') })).toBeVisible();

      await page.goto('/Agenda');
      await page.getByRole('tab', { name: say('sábado, 16 de mayo', 'Saturday, May 16') }).click();
      await expect(page.getByRole('button', { name: new RegExp(`^${start} – ${end}`) })).toBeVisible();
      // Work from 9:00 to 17:00 would overlap the plan if Saturday weren't free. This comes after
      // the plan is visible, since an agenda that is still empty would pass too.
      await expect(page.getByText(say('En el trabajo', 'At work'))).toHaveCount(0);
    },
  );
}
