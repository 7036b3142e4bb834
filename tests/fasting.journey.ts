import type { Locator } from '@playwright/test';
import { expect, journey } from './harness';

const NO_FAST = { log: [], startedAt: null };

const turn = async (wheel: Locator, to: string) => {
  await wheel.getByText(to, { exact: true }).click();
  await expect(wheel).toHaveAttribute('aria-valuetext', to);
};

const WORDS = {
  es: {
    start: 'Empezar a ayunar',
    move: 'Corregir inicio',
    yesterday: 'Ayer',
    save: 'Guardar inicio',
    end: 'Terminar',
    goOn: 'Seguir',
    undo: 'Deshacer',
    reached: '16 horas de ayuno',
    next: /^El siguiente, a las /,
    anyway: 'Empezar de todos modos',
    unsafe: 'Ayunar no te conviene',
  },
  en: {
    start: 'Start fasting',
    move: 'Correct start',
    yesterday: 'Yesterday',
    save: 'Save start time',
    end: 'End fast',
    goOn: 'Keep going',
    undo: 'Undo',
    reached: '16 hours fasted',
    next: /^Next, at /,
    anyway: 'Start anyway',
    unsafe: 'Fasting isn’t advised for you',
  },
};

for (const language of ['es', 'en'] as const) {
  const words = WORDS[language];
  journey(`a fast whose start was corrected counts with its full length (${language})`, async ({ open }) => {
    const page = await open({
      route: '/Fasting',
      language,
      dark: language === 'en',
      state: { fasting: NO_FAST },
      context: { permissions: ['notifications'] },
    });
    const tap = (name: string) => page.getByRole('button', { name, exact: true }).click();
    await tap(words.start);
    await expect(page.getByRole('button', { name: words.end, exact: true })).toBeVisible();
    await page.goto('/NotificationSettings');
    await expect(page.getByText(words.next)).toBeVisible();

    await page.goto('/Fasting');
    await tap(words.move);
    await page.getByRole('radio', { name: words.yesterday }).click();
    const wheels = page.getByRole('spinbutton');
    if (language === 'es') await turn(wheels.first(), '17');
    else {
      await turn(wheels.first(), '5');
      await turn(wheels.last(), 'PM');
    }
    await tap(words.save);
    await tap(words.end);
    await expect(page.getByText(words.reached)).toBeVisible();
    // Undoes a tap that was a mistake. The page ignores taps for a short time after it opens, so this tries again.
    await expect(async () => {
      const goOn = page.getByRole('button', { name: words.goOn });
      if (await goOn.isVisible()) await goOn.click({ timeout: 500 });
      await expect(page.getByText(words.reached)).toBeHidden({ timeout: 500 });
    }).toPass();
    await tap(words.undo);
    await tap(words.end);
    await expect(page.getByText(words.reached)).toBeVisible();

    await page.goto('/NotificationSettings');
    await expect(page.getByRole('switch').first()).toBeVisible();
    await expect(page.getByText(words.next)).toBeHidden();
  });
}

journey('a breakfast that was noted later has ended the fast when it was eaten', async ({ open }) => {
  const start = { atISO: '2026-05-11T18:00:00Z', dateISO: '2026-05-11' };
  const fasting = {
    log: [{ id: 'f', type: 'fast' as const, ...start }],
    startedAt: start.atISO,
    ateISO: '2026-05-12T07:40:00Z',
  };
  const page = await open({ route: '/Fasting', state: { fasting } });
  const tap = (name: string) => page.getByRole('button', { name, exact: true }).click();
  // Nobody notes what they will eat.
  for (const [hour, told] of [
    ['11', '09:40'],
    ['08', '08:40'],
  ] as const) {
    await tap('A otra hora');
    await turn(page.getByRole('spinbutton').first(), hour);
    await tap('Listo');
    await expect(page.getByText(`¿Terminó tu ayuno hoy a las ${told}?`)).toBeVisible();
  }
  await tap('Sí, terminó');
  await expect(page.getByText('hoy 08:40')).toBeVisible();
});

journey('somebody for whom fasting is unsafe is told why and has to confirm', async ({ open }) => {
  const page = await open({ route: '/Fasting', state: { fasting: NO_FAST, profile: { age: 16 } } });
  await page.getByRole('button', { name: WORDS.es.start, exact: true }).click();
  await expect(page.getByRole('heading', { name: WORDS.es.unsafe })).toBeVisible();
  await page.getByRole('button', { name: WORDS.es.anyway }).click();
  await expect(page.getByRole('button', { name: WORDS.es.end, exact: true })).toBeVisible();
  await expect(page.getByText('Come en cuanto lo necesites')).toBeVisible();
});
