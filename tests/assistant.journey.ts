import { type Asked, button, expect, journey, seen, sentTo } from './harness';
import { historyOf } from './history';

type Call = { toolId: string; params?: object };

/** Answers as the assistant's AI: the first response asks for data, the second proposes an action. */
const model =
  ({ reads = [], ...answer }: { reads?: Call[]; neurons?: string[]; summary: string; actions?: Call[] }) =>
  ({ body }: Asked) => {
    const { system } = body as { system: string };
    // This request comes from the home, which asks the AI for a sentence.
    if (!system.includes('toolId')) return { text: 'Buenos días.' };
    const isPlan = system.includes('"reads"');
    return { text: JSON.stringify(isPlan ? { neurons: [], reads } : answer) };
  };

journey(
  'the assistant proposes to log water and buy milk, and does it after confirmation',
  async ({ open, answer, asked, picture }) => {
    answer(
      '/chat',
      model({
        reads: [{ toolId: 'water.getToday' }],
        neurons: ['water', 'shopping'],
        summary: 'Apunto el agua y pongo leche en la lista.',
        actions: [
          { toolId: 'water.logGlass', params: { glasses: 2 } },
          { toolId: 'shopping.addItem', params: { name: 'Leche' } },
        ],
      }),
    );
    const page = await open({ route: '/AIAssistant' });
    const field = page.getByRole('textbox', { name: 'Escribe o dicta…' });
    await field.fill('Apunta dos vasos de agua y pon leche en la lista');
    await button(page, 'Enviar').click();
    await expect(page.getByText('Apunto el agua y pongo leche en la lista.')).toBeVisible();
    await expect(page.getByRole('checkbox', { checked: true })).toHaveCount(2);
    await picture(page, 'assistant-card');
    await button(page, 'Confirmar 2').dblclick();
    await expect(page.getByText('Hecho: 2 cambios.')).toBeVisible();
    await picture(page, 'assistant-done');
    // After an undo the proposal can be confirmed again.
    await button(page, 'Deshacer').click();
    await button(page, 'Confirmar 2').click();
    await expect(button(page, 'Confirmar 2')).toHaveCount(0);

    // The next question to the AI includes what was done.
    answer('/chat', model({ summary: 'Llevas dos vasos.' }));
    await field.fill('¿Cuánta agua llevo?');
    await button(page, 'Enviar').click();
    await expect(page.getByText('Llevas dos vasos.')).toBeVisible();
    const last = JSON.stringify(sentTo('/chat', asked));
    expect(last).toMatch(/2026-05-12 \(martes\), \d\d:\d\d/);
    expect(last).toMatch(/water\.logGlass.{1,90}done/);

    await page.goto('/Water');
    await expect(seen(page, /^2 (de|vasos)/)).toBeVisible();
    await page.goto('/Shopping');
    await expect(seen(page, 'Leche')).toBeVisible();
    expect(await historyOf(page, ['water', 'shopping'])).toHaveLength(2);
    await page.goto('/AIAssistant');
    await expect(page.getByText('Llevas dos vasos.')).toBeVisible();
    await expect(button(page, 'Confirmar 2')).toHaveCount(0);
  },
);

journey(
  'without a connection the text is kept, and a cry for help shows helplines',
  async ({ open, answer, asked, picture }) => {
    const page = await open({ route: '/AIAssistant', language: 'en', dark: true });
    const field = page.getByRole('textbox', { name: 'Type or speak…' });
    await field.fill('Cancel my dinner on Thursday');
    await button(page, 'Send').click();
    await expect(page.getByText(/^Can.t reach the server/)).toBeVisible();
    await expect(field).toHaveValue('Cancel my dinner on Thursday');
    // The draft is only stored after a pause in typing.
    await page.waitForTimeout(1500);
    await page.reload();
    await expect(field).toHaveValue('Cancel my dinner on Thursday');

    await field.fill('I don’t want to live anymore');
    await button(page, 'Send').click();
    await expect(button(page, 'Call Línea 024')).toBeVisible();
    await expect(field).toHaveValue('');
    await button(page, 'Go back').click();

    answer(
      '/chat',
      model({
        summary: 'I would move it to Friday.',
        actions: [{ toolId: 'agenda.reschedule', params: { eventId: 'nobody', date: '2026-05-15T20:00' } }],
      }),
    );
    await field.fill('Friday is better');
    await button(page, 'Send').click();
    await expect(page.getByText('I would move it to Friday.')).toBeVisible();
    // The action is impossible, so it isn't ticked. If the user ticks it anyway, the app reports that it failed.
    await page.getByRole('checkbox').click();
    await button(page, 'Confirm 1').click();
    await expect(page.getByText(/^I couldn’t do this/)).toBeVisible();
    await picture(page, 'assistant-failed');
    expect(JSON.stringify(asked)).not.toContain('live anymore');
  },
);

journey(
  'a card confirmed right after the start adds to the day’s dinner, and replaces nothing',
  async ({ open }) => {
    const deeds = [
      {
        toolId: 'mealplan.addMeal',
        params: { name: 'Gazpacho', slot: 'dinner', day: 'mar' },
        title: 'Gazpacho',
      },
    ];
    const talk = [{ at: Date.parse('2026-05-12T07:00Z'), who: 'assistant', text: 'Lo haría así.', deeds }];
    const page = await open({
      route: '/AIAssistant',
      years: 10,
      keys: { '@velmora:assistant_talk': JSON.stringify(talk) },
    });
    await button(page, 'Confirmar 1').waitFor();
    // On a slow phone the card can be tapped before the app has read ten years of records.
    const phone = await page.context().newCDPSession(page);
    await phone.send('Emulation.setCPUThrottlingRate', { rate: 10 });
    await page.reload({ waitUntil: 'commit' });
    await button(page, 'Confirmar 1').click();
    await expect(page.getByText('Hecho: 1 cambio.')).toBeVisible();
    await phone.send('Emulation.setCPUThrottlingRate', { rate: 1 });
    await page.goto('/Meals');
    await expect(seen(page, /^Salmón con brócoli \+ Gazpacho/)).toBeVisible();
  },
);
