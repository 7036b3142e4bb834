import type { Page } from '@playwright/test';
import type { UserProfile } from '../src/rules/profile/record';
import { expect, journey } from './harness';

const PROFILE: UserProfile = {
  sex: 'f',
  age: 40,
  heightCm: 168,
  weightKg: 72,
  jobActivity: 'light',
  units: 'metric',
};

const DAYS = ['lun', 'mar', 'mie', 'jue', 'vie', 'sab', 'dom'];
const dish = (name: string, ingredients: string, calories: number) => ({ name, ingredients, calories });

/**
 * Answers as the AI. The first plan for the week contains nuts, although the user can't eat them, so the app has to ask
 * again.
 */
function answers(week: string) {
  let isCareless = true;
  return ({ body }: { body: unknown }) => {
    const asked = JSON.stringify(body);
    const reply = (answer: unknown) => ({ text: JSON.stringify(answer) });
    if (asked.includes('calorieTargetPerDay')) {
      const breakfast = isCareless ? 'Yogur con nueces' : `Avena ${week}`;
      isCareless = false;
      return reply(
        Object.fromEntries(
          DAYS.map((day) => [
            day,
            {
              breakfast: dish(
                breakfast,
                breakfast.includes('nueces') ? 'yogur, nueces' : 'avena, leche',
                380,
              ),
              lunch: dish(`Lentejas ${week}`, '200 g lentejas, 1 zanahoria, aceite', 560),
              dinner: dish(`Merluza ${week}`, '180 g merluza, calabacín', 450),
            },
          ]),
        ),
      );
    }
    if (asked.includes('durationMin')) {
      return reply({
        split: 'full body',
        daysPerWeek: 3,
        days: ['Lunes', 'Miércoles', 'Viernes'].map((day) => ({
          day,
          focus: `Cuerpo completo ${week}`,
          durationMin: 30,
          exercises: [
            { name: 'Sentadillas', sets: 3, reps: '12' },
            { name: 'Flexiones', sets: 3, reps: '8' },
          ],
        })),
      });
    }
    return reply({});
  };
}

type Picks = Record<string, readonly string[]>;

/**
 * Answers all questions of a round with the given answers. For other required questions it selects the first answer.
 */
async function answerRound(page: Page, picks: Picks, ends: string): Promise<void> {
  const heading = page.getByRole('heading', { level: 1 }).filter({ visible: true }).last();
  const option = page.getByRole('radio').or(page.getByRole('checkbox')).filter({ visible: true });
  const next = page
    .getByRole('button', {
      name: /^(Siguiente|Listo|Nada de esto|Seguir sin responder|Next|Done|None of these|Go on without answering)$/,
    })
    .last();
  for (;;) {
    const question = await heading.innerText();
    if (question === ends) return;
    const wanted = Object.entries(picks).find(([about]) => question.includes(about))?.[1];
    for (const name of wanted ?? []) await option.and(page.getByLabel(name)).first().click();
    if (await next.isDisabled()) await option.first().click();
    await next.click();
    await expect(heading).not.toHaveText(question);
  }
}

const LOOKS = [
  { language: 'es', dark: false, units: 'metric' },
  { language: 'en', dark: true, units: 'imperial' },
] as const;

for (const { units, ...look } of LOOKS) {
  const say = (es: string, en: string) => (look.language === 'en' ? en : es);

  journey(
    `four groups of questions make a plan, which can be renewed (${look.language})`,
    async ({ open, answer, picture }) => {
      answer('/gemini', answers('uno'));
      const page = await open({ ...look, route: '/MiPlanIntake', state: { profile: { ...PROFILE, units } } });
      const button = (name: string | RegExp) => page.getByRole('button', { name }).filter({ visible: true });
      // The other tabs stay in the page, so only visible texts count.
      const seen = (text: string | RegExp) => page.getByText(text).filter({ visible: true }).last();
      const healthy = Object.fromEntries(
        [
          ['embarazada', 'pregnant'],
          ['lactancia', 'breastfeeding'],
          ['insulina', 'insulin'],
          ['sulfonilureas', 'sulfonylureas'],
          ['trastorno', 'eating disorder'],
        ].map(([es, en]) => [say(es!, en!), ['No']]),
      );
      const rounds = [
        {
          [say('conseguir', 'achieve')]: [say('Bajar de peso', 'Lose weight')],
          [say('no puedas comer', 'can’t eat')]: [say('Frutos secos', 'Nuts')],
          ...healthy,
        },
        { [say('equipo', 'equipment')]: [say('Sin equipo', 'Bodyweight only')] },
        healthy,
        {},
      ];
      const titles = [
        say('Ya has empezado', 'You’re on your way'),
        say('Ya tienes la mitad', 'You’re halfway there'),
        say('Solo queda uno', 'Only one left'),
        say('Mi Plan', 'My Plan'),
      ];
      for (const [at, picks] of rounds.entries()) {
        await button(/^(Empezar|Seguir) con|^(Start|Go on) with/).click();
        // The questions take the place of the page with that button, and the keyboard goes on at the first one.
        await expect(page.getByRole('heading', { level: 1 }).filter({ visible: true }).last()).toBeFocused();
        await answerRound(page, picks, titles[at]!);
        if (at === 2) await picture(page, `plan-rounds-${look.language}`);
      }

      // Seven days of meals without nuts, and an explanation of the energy target.
      await expect(seen('Lentejas uno')).toBeVisible();
      await expect(button(`${say('Por qué', 'Why')} 1`)).toContainText(/kcal/);
      await picture(page, `plan-${look.language}`);
      await button(say('Comidas de la semana', 'This week’s meals')).click();
      await expect(page.getByRole('dialog').getByText('Avena uno')).toHaveCount(7);
      await expect(page.getByText(/nueces/)).toHaveCount(0);
      await button(say('Cerrar', 'Close')).last().click();

      // Today's ring fills up when a meal is ticked.
      const today = button(/^(martes|Tuesday), /);
      const share = async () => Number(/(\d+)\s?%/.exec((await today.getAttribute('aria-label')) ?? '')?.[1]);
      const before = await share();
      for (const name of ['Avena uno', 'Lentejas uno']) await page.getByRole('checkbox', { name }).click();
      await expect.poll(share).toBeGreaterThan(before);

      await button(say('Cierra tu día', 'Close your day')).click();
      await button(say('Guardar y cerrar el día', 'Save & close the day')).click();
      await expect(seen(say('Racha de 1 día', '1-day streak'))).toBeVisible();
      await page.reload();
      await expect(button(say('Día cerrado', 'Day closed'))).toBeVisible();
      const grown = await share();
      expect(grown).toBeGreaterThan(before);
      await picture(page, `plan-closed-${look.language}`);

      // Three workouts without equipment, and a shopping list.
      await expect(button(new RegExp(`^${say('Compra', 'Groceries')}`))).toContainText(/[4-9]/);
      await button(say('Planes guardados', 'Saved plans')).click();
      await button(say('Tu entrenamiento', 'Your training')).click();
      await expect(page.getByText(/^Sentadillas/)).toHaveCount(3);

      // On the next day the plan can't be renewed without a connection, and the old one stays.
      for (const _ of ['plan', 'shelf']) await button(say('Atrás', 'Back')).last().click();
      await page.clock.setSystemTime('2026-05-13T10:00:00+02:00');
      await page.reload();
      answer('/gemini', undefined);
      const redo = async () => {
        await button(say('Rehacer mi plan', 'Redo my plan')).click();
        await button(say('Una semana nueva', 'A new week')).click();
      };
      await redo();
      await expect(seen(say('No pude terminar tu plan', 'I couldn’t finish your plan'))).toBeVisible();
      await expect(seen('Avena uno')).toBeVisible();

      // With a connection there is a new plan, and yesterday's meals don't change.
      answer('/gemini', answers('dos'));
      await button(say('Reintentar', 'Try again')).last().click();
      await expect(seen('Avena dos')).toBeVisible();
      await button(/^(martes|Tuesday), /).click();
      await expect(page.getByRole('dialog').getByText('2/3')).toBeVisible();
      await page.goto('/FoodDiary');
      await button(say('Histórico de macros', 'Macros history')).click();
      await button(say('Ayer', 'Yesterday')).click();
      await expect(seen(/Lentejas uno/)).toBeVisible();
    },
  );
}
