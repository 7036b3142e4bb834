import type { Page } from '@playwright/test';
import { button, expect, hold, journey, seen, toEnd } from './harness';

/** A habit that was done from Friday to Sunday and missed on Monday. Today is Tuesday. */
const habit = (more: object = {}) => ({
  id: 'read',
  name: 'Leer',
  icon: 'book',
  recurrence: 'daily',
  days: [],
  dates: ['2026-05-08', '2026-05-09', '2026-05-10'],
  createdAt: '2026-05-01T08:00:00.000Z',
  ...more,
});

const tick = (page: Page, name: string) => page.getByRole('checkbox', { name, exact: true }).first();

const WORDS = {
  es: {
    saved: /Un comodín salvó tu racha/,
    five: 'racha de 5 días',
    plan: 'Racha de 5 días con algún hábito',
    left: 'Te quedan 2.',
  },
  en: {
    saved: /A freeze saved your streak/,
    five: 'streak of 5 days',
    plan: '5-day streak with a habit done',
    left: '2 left.',
  },
};

for (const language of ['es', 'en'] as const) {
  const words = WORDS[language];
  journey(`one missed day doesn’t break a streak, but only once (${language})`, async ({ open, picture }) => {
    const page = await open({
      language,
      dark: language === 'en',
      route: '/Habits',
      state: { habits: [habit()] as never },
    });
    await tick(page, 'Leer').click();
    await expect(page.getByText(words.saved)).toContainText(words.left);
    const row = page.getByRole('button', { name: new RegExp(`^Leer.*${words.five}`) });
    await expect(row).toBeVisible();

    // Unticking and ticking again doesn't use a second freeze.
    await tick(page, 'Leer').click();
    await expect(tick(page, 'Leer')).not.toBeChecked();
    await tick(page, 'Leer').click();
    await expect(tick(page, 'Leer')).toBeChecked();
    await expect(row).toBeVisible();
    await picture(page, `habits-${language}`);

    await page.reload();
    await expect(row).toBeVisible();
    await page.goto('/MyPlan');
    await expect(page.getByText(words.plan)).toBeVisible();
    await page.goto('/');
    await toEnd(page);
    await expect(tick(page, 'Leer')).toBeChecked();
    await page.goto('/Timeline');
    await expect(seen(page, language === 'es' ? 'Racha de 5' : /5.*streak|streak.*5/i)).toBeVisible();
  });
}

journey('a habit needs a new name, and editing it keeps today’s tick', async ({ open }) => {
  const page = await open({ route: '/Habits', state: { habits: [habit()] as never } });
  await button(page, 'Nuevo hábito').first().click();
  await page.getByRole('textbox', { name: 'Nuevo hábito' }).fill('leer');
  await button(page, 'Añadir hábito').click();
  await expect(page.getByText('Ya tienes un hábito con ese nombre.')).toBeVisible();
  await page.getByRole('textbox', { name: 'Nuevo hábito' }).fill('Pasear');
  await button(page, 'Añadir hábito').dblclick();
  await expect(tick(page, 'Pasear')).toBeVisible();
  await expect(page.getByRole('checkbox', { name: 'Pasear', exact: true })).toHaveCount(1);
  await tick(page, 'Pasear').click();
  const name = page.getByRole('textbox', { name: 'Tu hábito' });
  await hold(page.getByRole('button', { name: /^Pasear, Todos/ }), name);
  await name.fill('Pasear al sol');
  await button(page, 'Guardar').click();
  await expect(tick(page, 'Pasear al sol')).toBeChecked();
});

journey('a goal counted in books is reached with the last one', async ({ open }) => {
  const goal = {
    id: 'g',
    title: 'Leer 3 libros',
    target: 3,
    baseline: 0,
    current: 1,
    unit: 'libros',
    progress: 33,
  };
  const page = await open({
    route: '/Goals',
    state: {
      goals: [
        { ...goal, createdAt: '2026-05-01T08:00:00.000Z', deadline: '2026-05-12', done: false },
      ] as never,
    },
  });
  const row = page.getByRole('button', { name: /^Leer 3 libros/ });
  await expect(row).toHaveAccessibleName(/Vence hoy/);
  await row.click();
  await page.getByRole('radio', { name: 'Poner en el 75 %' }).click();
  await expect(page.getByText('2 / 3 libros')).toBeVisible();
  await page.getByRole('radio', { name: 'Poner en el 100 %' }).click();
  await expect(page.getByText('Llegaste arriba')).toBeVisible();
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Conseguidas' })).toBeVisible();
});

journey('the AI divides a late goal into weekly steps and suggests a habit', async ({ open, answer }) => {
  const page = await open({
    route: '/Goals',
    state: {
      goals: [
        { id: 'g', title: 'Correr 10 km', createdAt: '2026-01-01', deadline: '2026-06-01', progress: 10 },
      ] as never,
    },
  });
  await expect(page.getByText('Correr 10 km pide un empujón')).toBeVisible();
  // If the AI returns no weeks, the plan doesn't change.
  answer('/gemini', { text: '{"weeks":[]}' });
  await button(page, 'Dividirlo en semanas').click();
  await expect(page.getByText(/No encontré un camino/)).toBeVisible();
  const weeks = [{ week: 1, focus: 'Base', actions: ['Trotar 20 minutos', 'Trotar 40 minutos'] }];
  answer('/gemini', { text: JSON.stringify({ summary: 'Poco a poco', weeks, linkedHabits: ['Estirar'] }) });
  await button(page, 'Dividirlo en semanas').click();
  await tick(page, 'Trotar 20 minutos').click();
  await button(page, 'Crear hábito').click();
  await button(page, 'Abrir').click();
  await expect(tick(page, 'Estirar')).toBeVisible();
  await page.goto('/Goals');
  await button(page, 'Ver el plan').click();
  await expect(tick(page, 'Trotar 20 minutos')).toBeChecked();
  await expect(page.getByText('Llevas un 50 % y ya tocaba un 87 %')).toBeVisible();
});

journey('a completed evening routine is open again the next day', async ({ open }) => {
  const page = await open({ route: '/SelfCare', now: '2026-05-12T22:05:00+02:00' });
  await seen(page, 'Poner los pasos de siempre').click();
  await expect(page.getByText('Cinco pasos y a dormir')).toBeVisible();
  await page.getByRole('button', { name: /^Paso 1, / }).click();
  await expect(page.getByText('Cuatro pasos y a dormir')).toBeVisible();
  await page.clock.setFixedTime('2026-05-13T22:05:00+02:00');
  await page.reload();
  await expect(page.getByText('Cinco pasos y a dormir')).toBeVisible();
});
