/*
 * Takes a weekly plan through a workout, a change by the AI, a replacement made from the home
 * screen and a suggested walk. The journeys start from the same Tuesday workout, which the second
 * one varies. They check that the plan shown is also the one trained, and that logging something
 * doesn't alter more of it than intended.
 */
import { button, expect, journey, seen } from './harness';

/**
 * With no blocks given, the exercises have to come from the text, here three sets of eight.
 */
const WEEK = {
  mar: { type: 'gym', focus: 'Fuerza', duration: 45, exercises: 'Press de banca 3x8', blocks: [] },
};

journey(
  'a workout in pounds survives closing the app, and is stored as one entry with a record',
  async ({ open }) => {
    const page = await open({
      route: '/Exercise',
      state: {
        exercise: WEEK,
        profile: { units: 'imperial', weightKg: 70, onboarded: true },
        user: { name: 'Ana' },
      },
    });
    await button(page, 'Empezar, 45 min').click();
    // The locator is looked up anew at each use, so it also works after the reload.
    const weight = page.getByRole('textbox', { name: 'Press de banca, lb' });
    await weight.first().fill('135');
    await page.getByRole('textbox', { name: 'Press de banca, Reps' }).first().fill('8');
    // A total of 135 lb is a bar of 45 and 2 x 45 in plates, so 45 go on each side.
    await expect(page.getByText('Discos por lado: 45')).toBeVisible();
    await page.getByRole('checkbox', { name: 'Serie 1 de Press de banca' }).click();
    await page.getByRole('checkbox', { name: 'Serie 2 de Press de banca' }).click();
    await page.reload();
    await button(page, 'Seguir el entreno').click();
    // Only the first set was given a weight. The second took it over and has kept it through the
    // reload.
    await expect(weight.nth(1)).toHaveValue('135');
    await button(page, 'Saltar').click();
    await button(page, 'Terminar, 2 series hechas').click();
    await expect(page.getByText('Tu primera marca')).toBeVisible();
    await page.reload();
    await expect(page.getByText('Hoy ya está hecho')).toBeVisible();
    await expect(page.getByText('Entreno: Fuerza')).toHaveCount(1);
  },
);

journey('exercises changed because of knee pain are those of the next workout', async ({ open, answer }) => {
  answer('/gemini', { text: '{"type":"gym","focus":"Torso","duration":30,"exercises":"Remo 3x10"}' });
  // The squats are stored both as text and as a block, while the answer brings only text. A block
  // left behind could bring them back into the workout.
  const block = { name: 'Sentadilla', sets: '3', reps: '8', rpe: '', restSec: 60, source: 'plan' as const };
  const page = await open({
    route: '/Exercise',
    state: {
      exercise: { mar: { ...WEEK.mar, exercises: 'Sentadilla 3x8', blocks: [block], warmup: ['Saltos'] } },
    },
  });
  await button(page, 'Editar martes').click();
  await page.getByRole('textbox', { name: 'Me duele la rodilla' }).fill('sin sentadillas');
  await page.keyboard.press('Enter');
  await button(page, 'Solo hoy').click();
  await expect(seen(page, 'Remo 3x10')).toBeVisible();
  await button(page, 'Empezar, 30 min').last().click();
  await expect(page.getByRole('heading', { name: 'Torso' })).toBeVisible();
  await expect(page.getByRole('checkbox', { name: 'Serie 1 de Remo' })).toBeVisible();
  await expect(page.getByRole('checkbox', { name: /Sentadilla/ })).toHaveCount(0);
});

journey('a weekly plan made for selected muscles is the one used for training', async ({ open }) => {
  const page = await open({
    keys: { 'gavro.homeWidgets.v1': '["exercise"]' },
    state: { user: { name: 'Ana' }, profile: { onboarded: true }, exercise: WEEK },
  });
  await expect(seen(page, 'Fuerza · 45 min')).toBeVisible();
  await button(page, 'Expandir Entreno').click();
  await button(page, 'Ajustar músculos y equipo').click();
  await page.getByRole('checkbox', { name: 'Pecho' }).first().click();
  await button(page, 'Aplicar (1)').click();
  await button(page, 'Cambiarla').click();
  // The new plan puts today at rest and trains on Monday, so the old Tuesday workout must be gone
  // here.
  await expect(seen(page, 'Hoy descansas')).toBeVisible();
  await page.goto('/Exercise');
  await expect(page.getByRole('button', { name: /^lunes, Cuerpo completo/i })).toBeVisible();
});

journey('a suggested walk is logged, and today’s workout stays to be done', async ({ open }) => {
  const page = await open({ route: '/Exercise?type=walk', state: { exercise: WEEK } });
  await page.getByRole('checkbox', { name: 'Caminar' }).click();
  await button(page, 'Terminar').click();
  await expect(page.getByText('Entreno: Caminar')).toBeVisible();
  // The walk is an extra entry and doesn't count as the planned workout.
  await expect(button(page, 'Empezar, 45 min')).toBeVisible();
});
