/*
 * Walks from a described pain to a therapy session, a daily program and the training plan, and
 * checks that the answers decide which exercises remain open. Both journeys answer the questions
 * through assess, which expects the assessment to be at its first question, and vary the severity
 * and the warning sign. The first journey runs for each look, the second skips Spanish. Results
 * are read from the screens and from the stored training plan.
 */
import type { Page } from '@playwright/test';
import type { MoodEntry } from '#/rules/mood/record';
import { readMiPlanIntake } from '#/rules/plan/record';
import type { WorkoutPlan } from '#/rules/training/record';
import { button, expect, journey, kept, LOOKS, seen } from './harness';

/**
 * The training plan is later compared with these muscles in this order. Back and shoulders are the
 * two that drop out when the neck is severe.
 */
const CHOSEN = { targetMuscles: ['chest', 'back', 'shoulders', 'quads'], days: 4, experience: 'beginner' };

for (const look of LOOKS) {
  const say = (es: string, en: string) => (look.language === 'en' ? en : es);
  const next = say('Siguiente', 'Next');

  /** Describes tension in the neck since yesterday, without warning signs or with the given one. */
  async function assess(page: Page, severity: number, sign?: string) {
    // After a warning it is ticked already.
    await page.getByRole('checkbox', { name: say('Cuello', 'Neck'), exact: true }).check();
    await button(page, next).click();
    await page.getByRole('radio', { name: say('Tensión muscular', 'Muscle tension') }).click();
    await button(page, next).click();
    await page.getByRole('radio', { name: say('Hoy o ayer', 'Today or yesterday') }).click();
    await button(page, next).click();
    await page.getByRole('radio', { name: `${severity}/10`, exact: true }).click();
    await button(page, next).click();
    // Only the systemic question takes the sign, so a sign passed in has to be one of its options.
    // The other two get None.
    for (const question of ['neuro', 'systemic', 'history']) {
      // Warning signs can't be passed over without an answer.
      await expect(button(page, next)).toBeDisabled();
      const none = say('Ninguno', 'None');
      await page.getByRole('checkbox', { name: question === 'systemic' && sign ? sign : none }).click();
      await button(page, next).click();
    }
    // all() takes the checkboxes that are there at that moment and doesn't wait for more. Each is
    // clicked once, so one that was already ticked would be unticked.
    for (const tick of await page.getByRole('checkbox').all()) await tick.click();
    await button(page, say('Crear mi terapia', 'Build my therapy')).click();
  }

  /** The muscles in the current training plan. */
  const trained = async (page: Page) =>
    Object.keys(((await kept(page, '@velmora:training_plan')) as WorkoutPlan | null)?.weeklyVolume ?? {});

  journey(
    `neck pain leads to a session and a program, but not if it is severe (${look.language})`,
    async ({ open, picture }) => {
      const page = await open({
        ...look,
        route: '/HabitsTab',
        state: {
          miplanIntake: readMiPlanIntake(CHOSEN)!,
          mood: [{ id: 'm', date: '2026-05-11', score: 4 } as MoodEntry],
        },
      });
      await button(page, say('Empezar evaluación', 'Start assessment')).click();
      await assess(page, 4);
      await button(page, say('Iniciar sesión terapéutica', 'Start therapy session')).click();
      await picture(page, `therapy-exercise-${look.language}`);
      const [set, on, last] = [
        button(page, say('Serie hecha', 'Set done')),
        button(page, say('Siguiente ejercicio', 'Next exercise')),
        button(page, say('Terminar sesión', 'Finish session')),
      ];
      // The number of sets and exercises isn't fixed here. isVisible answers at once without
      // waiting, so if neither other button is there yet, the loop turns to the set button, whose
      // click does wait.
      while (!(await last.isVisible())) {
        if (await on.isVisible()) await on.click();
        else await set.click();
      }
      await last.click();
      await expect(page.getByText(say('Sesión completa', 'Session complete'))).toBeVisible();
      await button(page, say('Volver', 'Back')).last().click();

      await button(page, say('Crear mi programa', 'Create my program')).click();
      await button(page, say('Empezar programa', 'Start program')).click();
      await expect(page.getByText(say('Día 1', 'Day 1'), { exact: true })).toBeVisible();
      // Completed exercises move to the end, so the first open one is ticked each time.
      for (let left = 4; left; left--) await page.getByRole('checkbox', { checked: false }).first().click();
      await expect(page.getByText(say('4 de 4', '4 of 4'))).toBeVisible();
      await button(page, say('Cuello: Mejor', 'Neck: Better')).click();
      await picture(page, `therapy-program-${look.language}`);

      // The wellness tab was already drawn before, and must show the new values.
      for (let screen = 0; screen < 2; screen++) await button(page, say('Atrás', 'Back')).click();
      await expect(seen(page, '2/10', { exact: true })).toBeVisible();
      await expect(page.getByText(say('4/4 hoy', '4/4 today'))).toBeVisible();
      await expect.poll(() => trained(page)).toEqual(['chest', 'back', 'shoulders', 'quads']);

      await page.goto('/Therapy?jumpTo=assess');
      await assess(page, 8);
      await expect(
        page.getByText(say('Esto necesita un profesional', 'This needs a professional')),
      ).toBeVisible();
      await expect(page.getByText(say('Tu programa queda en pausa', 'Your program is paused'))).toBeVisible();
      await picture(page, `therapy-stop-${look.language}`);
      // Severity 8 takes back and shoulders out of the plan, while 4 left all four muscles in.
      await expect.poll(() => trained(page)).toEqual(['chest', 'quads']);

      await page.goto('/Therapy');
      await expect(seen(page, '8/10')).toBeVisible();
      await button(page, say('Entendido', 'Understood')).click();
      await page.getByText(say('Programa de tu cuello', 'Program for your neck')).click();
      await expect(page.getByText(say('En pausa por tu seguridad', 'Paused for your safety'))).toBeVisible();
    },
  );

  // This journey doesn't depend on the language, so it runs only once.
  if (look.language === 'es') continue;
  journey('chest pain stops all exercises, also in other windows, until it is gone', async ({ open }) => {
    const legs = { type: 'gym', focus: 'Legs', duration: 60, exercises: 'Squat 4x8' };
    const page = await open({
      ...look,
      route: '/Therapy?jumpTo=assess',
      state: { exercise: { mar: legs } },
    });
    await assess(page, 2);
    await button(page, say('Iniciar sesión terapéutica', 'Start therapy session')).click();
    // A second page in the same browser context shares storage with the first, as two windows of
    // one browser do. The first isn't reloaded, so the warning has to arrive there by itself.
    const other = await page.context().newPage();
    await other.goto('/Therapy?jumpTo=assess');
    await assess(other, 2, say('Dolor de pecho', 'Chest pain'));
    const stop = say('Busca atención médica AHORA', 'Seek medical attention NOW');
    await expect(other.getByText(stop)).toBeVisible();
    await expect(page.getByText(stop)).toBeVisible();
    await other.close();

    await page.goto('/Exercise');
    await expect(
      page.getByText(say('Esto necesita un profesional', 'This needs a professional')),
    ).toBeVisible();
    // Counted only after the warning is visible, because a page that isn't drawn yet would also
    // have no Legs.
    await expect(page.getByText('Legs')).toHaveCount(0);

    await page.goto('/Therapy?jumpTo=assess');
    // The same answers without the sign lift the stop, and the workout is back.
    await assess(page, 2);
    await expect(button(page, say('Iniciar sesión terapéutica', 'Start therapy session'))).toBeVisible();
    await page.goto('/Exercise');
    await expect(seen(page, 'Legs')).toBeVisible();
  });
}
