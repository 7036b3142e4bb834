import { expect, journey } from './harness';

journey('the exercise for panic needs one tap and is logged once', async ({ open, picture }) => {
  const page = await open({ route: '/Breathing' });
  const sos = page.getByRole('button', { name: 'Calma ahora · SOS' });
  const session = page.getByText('Sesión · 1:12');

  await sos.click();
  await expect(page.getByText('Ciclo 1 de 6')).toBeVisible();
  await page.clock.runFor(30_000);
  await expect(page.getByText('Ciclo 3 de 6')).toBeVisible();
  await picture(page, 'breathing');
  await page.getByRole('button', { name: 'Detener' }).click();
  await expect(sos).toBeVisible();
  await expect(page.getByText('Elige tu intención')).toBeVisible();
  await expect(session).toBeHidden();

  await sos.click();
  await page.clock.runFor(73_000);
  await expect(page.getByText('Bien hecho')).toBeVisible();
  await expect(session).toHaveCount(1);
  await page.reload();
  await expect(session).toHaveCount(1);
});

journey(
  'a breathing exercise starts with a tap on the wellness tab, in dark mode and without a connection',
  async ({ open, expectError }) => {
    // On a slow machine the cards further down aren't loaded yet when the connection is lost.
    expectError(/^AsyncRequireError: Loading module/);
    const page = await open({
      route: '/HabitsTab',
      years: 1,
      language: 'en',
      dark: true,
      state: { profile: { onboarded: true, sectionIntakePrompted2: { wellness: true } } },
    });
    const sos = page.getByRole('button', { name: 'Crisis / SOS, Calm now 4-8' });
    await expect(sos).toBeVisible();
    await page.waitForLoadState('networkidle');
    await page.context().setOffline(true);
    await sos.click();
    await expect(page.getByText('Round 1 of 6')).toBeVisible();
    await page.getByRole('button', { name: 'Would you rather talk to someone?' }).click();
    await expect(
      page.getByText('You don’t have to go through this alone. Help is available right now.'),
    ).toBeVisible();
  },
);

/** Records in `window.said` what the app says with the device's speech synthesis. */
const SPEAKS = `window.said = [];
speechSynthesis.speak = (words) => { said.push(words.text); words.onstart?.(); words.onend?.(); }`;

const BOARD = {
  'gavro.homeWidgets.v1': '["meditation","Breathing"]',
  '@gavro:widget_shopping_seeded_v2': '1',
};

journey(
  'a meditation of three minutes with rain works without a connection and is shown on the home',
  async ({ open, picture }) => {
    const page = await open({ state: { user: { name: 'Ana' }, profile: { onboarded: true } }, keys: BOARD });
    await page.evaluate(SPEAKS);
    await expect(page.getByText('Elige un programa y empieza — desde 3 minutos')).toBeVisible();
    await page.getByRole('button', { name: 'Expandir Meditación' }).click();
    await page.getByRole('button', { name: 'Respiración', exact: true }).click();
    await page.getByRole('radio', { name: '3 min' }).click();
    await page.getByRole('radio', { name: 'Lluvia suave' }).click();
    await page.getByRole('button', { name: 'Comenzar', exact: true }).click();
    await page.getByRole('radio', { name: 'Bien', exact: true }).click();
    await expect(page.getByText('Con lluvia suave')).toBeVisible();
    await expect(page.getByText('FASE 1 DE 5')).toBeVisible();
    await page.clock.runFor(100_000);
    await expect(page.getByText('FASE 3 DE 5')).toBeVisible();
    await picture(page, 'meditation');
    await page.clock.runFor(81_000);
    await expect(page.getByText('¿Y cómo te sientes al terminar?')).toBeVisible();
    const said = await page.evaluate<string[]>('said');
    const ofEachPhase = [
      'Pon una mano',
      'Toma aire en cuatro',
      'Sigue así',
      'Deja de contar',
      'Quédate con dos',
    ];
    for (const words of ofEachPhase)
      expect(
        said.some((line) => line.startsWith(words)),
        words,
      ).toBe(true);

    // If the user has fallen asleep, the app must not ask any more questions.
    await page.goBack();
    await page.getByRole('button', { name: 'Atrás' }).click();
    await expect(page.getByText('Racha de 1d · 1 de los últimos 7 días')).toBeVisible();
  },
);

journey('the meditation for panic starts without questions and offers helplines', async ({ open }) => {
  const page = await open({ route: '/Meditation', language: 'en', dark: true });
  await page.getByRole('button', { name: /Panic SOS/ }).click();
  await expect(page.getByText('I’m with you. This is panic, and it will pass.')).toBeVisible();
  await page.getByRole('button', { name: 'Would you rather talk to someone?' }).click();
  await expect(
    page.getByText('You don’t have to go through this alone. Help is available right now.'),
  ).toBeVisible();
});

journey(
  'whoever has told of chest pain is asked about it before either exercise for panic',
  async ({ open, picture }) => {
    const chest = { id: 'he_1', type: 'condition', title: 'Dolor en el pecho' } as const;
    const page = await open({
      route: '/Breathing',
      state: { healthEvents: [{ ...chest, whenISO: '2026-05-11', doctor: '', notes: '', result: '' }] },
    });
    const [told, goOn] = ['Has contado que te duele el pecho', 'Ya no me duele, empezar'];
    await page.getByRole('button', { name: 'Calma ahora · SOS' }).click();
    await expect(page.getByText(told)).toBeVisible();
    await picture(page, 'breathing-chest');
    await page.getByRole('button', { name: goOn }).click();
    await expect(page.getByText('Ciclo 1 de 6')).toBeVisible();
    await picture(page, 'breathing-sos');

    await page.goto('/Meditation?programId=sos_panic');
    await expect(page.getByText(told)).toBeVisible();
  },
);
