/*
 * Starts from a bad night, a low mood and a one-hour workout on the same day, accepts the easier
 * plan, and checks that it has replaced the workout on another screen.
 */
import { expect, journey, seen } from './harness';

journey(
  'after a short night and a low mood the home suggests an easier workout, which needs a confirmation',
  async ({ open }) => {
    const workout = { type: 'gym', focus: 'Pierna', duration: 60, exercises: 'Sentadilla 4x8' };
    const page = await open({
      route: '/Inicio',
      state: {
        sleep: [{ dateISO: '2026-05-12', hours: 5, quality: 2 }],
        mood: [
          { id: 'm', dateISO: '2026-05-12', score: 2, note: '', createdAt: '2026-05-12T07:30:00' } as never,
        ],
        exercise: { mar: workout },
      },
    });
    await page.getByRole('button', { name: 'Aligerar mi día' }).first().click();
    await expect(page.getByText(/Movilidad suave, 20\smin/)).toBeVisible();
    await page.getByRole('button', { name: /^Confirmar/ }).click();
    // Waiting until the button is gone keeps the page load below from coming before the plan is
    // accepted.
    await expect(page.getByRole('button', { name: /^Confirmar/ })).toHaveCount(0);
    await page.goto('/ExerciseTab');
    await expect(page.getByText('Sentadilla')).toHaveCount(0);
    await expect(seen(page, /20\smin/)).toBeVisible();
  },
);
