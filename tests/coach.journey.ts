import { button, expect, journey } from './harness';

/** A sound of this length, in the format of the speech service. */
function hum(seconds: number): string {
  const rate = 8000;
  const sound = Buffer.alloc(44 + seconds * rate, 128);
  sound.write('RIFF\0\0\0\0WAVEfmt ', 0, 'latin1');
  sound.writeUInt32LE(sound.length - 8, 4);
  sound.writeUInt32LE(16, 16);
  sound.writeUInt16LE(1, 20);
  sound.writeUInt16LE(1, 22);
  sound.writeUInt32LE(rate, 24);
  sound.writeUInt32LE(rate, 28);
  sound.writeUInt16LE(1, 32);
  sound.writeUInt16LE(8, 34);
  sound.write('data', 36, 'latin1');
  sound.writeUInt32LE(seconds * rate, 40);
  return sound.toString('base64');
}

/** An answer that fails when `fail` is called. */
function lateFailure() {
  let fail = () => {};
  const failure = new Promise<void>((resolve) => {
    fail = resolve;
  });
  return { reply: () => failure.then(() => ({})), fail };
}

const NIGHT = '2026-05-12T20:15:00+02:00';
const ANSWER =
  'Normal que hoy te pese todo. Dormiste cinco horas y, aun así, Hugo y Vega llegaron al cole a tiempo. Eso también cuenta. ¿Qué te vendría bien soltar esta noche?';

journey(
  'the coach takes the mood into account, moves an appointment, and the move can be undone',
  async ({ open, answer, asked, picture }) => {
    answer('/chat', { text: ANSWER });
    const page = await open({
      route: '/DailyCoach',
      now: NIGHT,
      state: {
        user: { name: 'Ana' },
        agenda: [
          {
            id: 'd',
            title: 'Dentista',
            date: '2026-05-12T21:00',
            category: 'medical',
            location: '',
            notes: '',
          },
        ],
      },
    });
    const field = page.getByRole('textbox', { name: 'Cuéntale más…' });
    await page.getByRole('radio', { name: 'Mal', exact: true }).click();
    await field.fill('cansada');
    await button(page, 'Seguir').click();
    await button(page, 'De acuerdo').click();
    await expect(page.getByText('Normal que hoy te pese todo.', { exact: true })).toBeVisible();
    // The message for the home may be asked for just then.
    expect(JSON.stringify(asked.map(({ body }) => body))).toMatch(/Mal \(2\/5\).*cansada/);
    await button(page, 'Siguiente frase').click();
    await picture(page, 'coach');

    answer('/chat', { text: 'A veces no hace falta saberlo.' });
    await field.fill('No sé qué me pasa');
    await button(page, 'Enviar').click();
    await expect(page.getByText('A veces no hace falta saberlo.', { exact: true })).toBeVisible();
    await field.fill('Mueve el dentista a mañana a las 10');
    await button(page, 'Enviar').click();
    await expect(page.getByText('Hecho: Dentista, mañana a las 10:00.')).toBeVisible();
    await picture(page, 'coach-move');
    // It can still be taken back in the journal, also after the talk was left.
    await button(page, 'Diario').click();
    await button(page, 'Deshacer').click();
    await expect(page.getByText('Lo devolví a su hora original.')).toBeVisible();
    await expect(button(page, 'Deshacer').filter({ visible: true })).toHaveCount(0);

    await page.reload();
    for (const said of ['cansada', 'No sé qué me pasa', 'Moví «Dentista» a mié, 13 may, 10:00.'])
      await expect(page.getByText(said, { exact: true })).toBeVisible();
  },
);

const REFLECTION =
  'Ayer llegasteis tarde los tres, y nadie se enfadó. Hugo iba cantando y Vega, con un zapato en cada mano. Tú te reíste. Eso también es llegar.';

journey(
  'a reflection started on the home plays above the tabs, and is there after a reload',
  async ({ open, answer, picture }) => {
    answer('/gemini', { text: REFLECTION });
    answer('/tts', { audio: hum(24) });
    const page = await open({ state: { user: { name: 'Ana' } } });
    await button(page, 'Reflexión de la mañana').click();
    await button(page, 'Para mí').click();
    await button(page, 'Reproducir').click();
    await picture(page, 'reflection-home');
    await page.getByRole('tab', { name: 'Bienestar' }).click();
    await expect(page.getByText(/^Sonando ahora/)).toBeVisible();
    await expect(page.getByText('0:24').last()).toBeVisible();
    await picture(page, 'reflection-bar');

    await page.goto('/CoachHistory');
    await expect(page.getByText('Ayer llegasteis tarde los tres, y nadie se enfadó.')).toBeVisible();
    await picture(page, 'coach-history');
    await button(page, 'Reproducir').click();
    await expect(page.getByText('0:24').last()).toBeVisible();
  },
);

journey(
  'a cry for help shows helplines and isn’t sent to the AI, and a message without an answer is kept',
  async ({ open, answer, asked, picture }) => {
    const page = await open({ route: '/DailyCoach', language: 'en', dark: true });
    const field = page.getByRole('textbox', { name: 'Tell them more…' });
    await field.fill('I don’t want to live anymore');
    await button(page, 'Send').click();
    await expect(button(page, 'Call Línea 024')).toBeVisible();
    await expect(field).toHaveValue('');
    await picture(page, 'coach-crisis');
    await button(page, 'Go back').click();

    await field.fill('I am tired');
    await button(page, 'Send').click();
    await button(page, 'All right').click();
    await expect(page.getByText(/^Can.t reach the server/)).toBeVisible();
    await expect(field).toHaveValue('I am tired');
    await picture(page, 'coach-offline');
    // What is typed while the answer is awaited stays below the message that gets none.
    const { reply, fail } = lateFailure();
    answer('/chat', reply, 400);
    await button(page, 'Send').click();
    await expect(field).toHaveValue('');
    await field.fill('And it rains');
    fail();
    await expect(field).toHaveValue('I am tired\nAnd it rains');
    answer('/chat', {
      text: Array(12).fill('The old boat rested on the sand and listened to the tide.').join(' '),
    });
    await button(page, 'Send').click();
    await expect(page.getByText(/^The old boat/).last()).toBeVisible();
    await picture(page, 'coach-page');
    expect(JSON.stringify(asked)).not.toContain('live anymore');
    // What only sounds like a cry for help brings up the card, and is answered all the same.
    await field.fill('I left a note for my kids in the drawer for after');
    await button(page, 'Send').click();
    await expect(page.getByText('Help is here if you need it')).toBeVisible();
    await button(page, 'Go back').click();
    await expect.poll(() => JSON.stringify(asked)).toContain('in the drawer');
  },
);

journey('a question to one of the plan’s coaches is kept until it is answered', async ({ open, answer }) => {
  const page = await open({ route: '/MiPlanTab', years: 1 });
  const field = page.getByRole('textbox', { name: 'Escríbele a tu coach…' });
  const ask = async (question: string) => {
    await field.fill(question);
    await button(page, 'Enviar').last().click();
  };
  const { reply, fail } = lateFailure();
  answer('/chat', reply, 400);
  await button(page, 'Zod · Nutrición').click();
  await ask('¿Puedo cenar tarde?');
  await field.fill('¿Y el domingo?');
  fail();
  await expect(field).toHaveValue('¿Puedo cenar tarde?\n¿Y el domingo?');

  answer('/chat', () => new Promise(() => {}));
  await ask('¿Puedo cenar pasta?');
  await expect(field).toHaveValue('');
  await page.keyboard.press('Escape');
  await expect(field).toHaveCount(0);
  await button(page, 'Zod · Nutrición').click();
  await expect(field).toHaveValue('¿Puedo cenar pasta?');
});

journey(
  'no screen asks the AI by itself before the user has said yes, nor after they have taken it back',
  async ({ open, answer, asked, picture }) => {
    answer('/chat', { text: 'Un martes tranquilo.' });
    answer('/gemini', { text: '{}' });
    const page = await open({ route: '/Agenda', years: 1 });
    const questions = () => asked.filter(({ url }) => /\/(chat|gemini)$/.test(url)).length;
    for (const route of ['/MyPlan', '/FoodDiary', '/', '/Profile']) {
      await page.waitForLoadState('networkidle');
      await page.goto(route);
    }
    const allowed = page.getByRole('switch', { name: 'La IA puede leer mis días' });
    await allowed.click();
    expect(questions()).toBe(0);
    await picture(page, 'ai-consent');
    await button(page, 'De acuerdo').click();
    await expect(allowed).toBeChecked();

    await page.goto('/Agenda');
    await expect(page.getByText('Un martes tranquilo.')).toBeVisible();
    await page.goto('/Profile');
    await allowed.click();
    await expect(allowed).not.toBeChecked();
    await page.goto('/Agenda');
    await expect(page.getByText('Un martes tranquilo.')).toBeHidden();
  },
);

journey(
  'where a life is in danger the emergency number comes before any question, and stays',
  async ({ open, answer, picture }) => {
    answer('/chat', { text: 'No le hagas vomitar.' });
    const page = await open({ route: '/DailyCoach' });
    const field = page.getByRole('textbox', { name: 'Cuéntale más…' });
    const number = page.getByText(/emergencias: 112/);
    await field.fill('mi hija ha bebido lejía');
    await button(page, 'Enviar').click();
    await expect(page.getByText('Eso no puede esperar: pide ayuda ahora mismo.')).toBeVisible();
    await expect(number).toBeVisible();
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await picture(page, 'coach-emergency');
    await field.fill('Ya está bien, gracias');
    await button(page, 'Enviar').click();
    await button(page, 'De acuerdo').click();
    await expect(page.getByText('No le hagas vomitar.', { exact: true })).toBeVisible();
    await expect(number).toHaveCount(0);
  },
);
