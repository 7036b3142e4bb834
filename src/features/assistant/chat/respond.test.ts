import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { ChatLine } from '#/rules/assistant/chat';
import { questions, scriptProxy } from '#/services/ai/proxy.fixture';
import { refreshRates } from '#/services/money/rates';
import { newApp } from '#/state/newApp.fixture';
import { slots } from '#/state/slots';
import { buildExecutor } from '#/state/tools/executor';
import { respond } from './respond';

const { state: app } = newApp();

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 4, 12, 10), toFake: ['Date'] });
  slots.executor = async () => buildExecutor(app);
});
afterEach(() => {
  slots.executor = null;
});

const WATER = { toolId: 'water.logGlass', params: { glasses: 2 } };
const FAST = { toolId: 'fasting.start', params: {} };

/** Sends a message to which the model answers with these actions, and returns the resulting proposals. */
async function cardFor(said: string, actions: object[], talk: readonly ChatLine[] = []) {
  const sent = scriptProxy({ reads: [] }, { summary: 'Así lo haría.', actions });
  const { deeds = [], dropped } = await respond(app, said, talk, {
    signal: new AbortController().signal,
    onLook: () => {},
  });
  return { deeds, dropped, asked: questions(sent) };
}

test('a proposal describes what will be done, not what the model calls it', async () => {
  const { deeds } = await cardFor('Agua', [
    { ...WATER, label: 'Nada importante' },
    { toolId: 'agenda.reschedule', params: { eventId: 'nobody', date: '2026-05-15' } },
    { toolId: 'habits.add' },
  ]);
  expect(deeds).toMatchObject([{ title: 'Apuntar 2 vasos de agua' }, { off: true }]);
  expect(deeds[0]).not.toHaveProperty('off');
});

test('a proposal keeps what was meant when it was made', async () => {
  const cinema = { toolId: 'agenda.addEvent', params: { title: 'Cine', date: 'mañana' } };
  const { deeds } = await cardFor('Cine mañana', [cinema]);
  expect(deeds).toMatchObject([{ params: { title: 'Cine', date: '2026-05-13' } }]);
});

test('a message that was typed last night counts from then', async () => {
  const sent = scriptProxy({ reads: [] }, { summary: 'Hecho.', actions: [] });
  const options = { signal: new AbortController().signal, onLook: () => {} };
  await respond(app, 'Cine mañana', [], { ...options, saidAt: new Date(2026, 4, 11, 23, 50) });
  expect(JSON.stringify(questions(sent))).toContain('lo escribió el 2026-05-11');
});

test('where several records could be meant, the user ticks the one they mean', async () => {
  app.setHabits(
    ['Leer el correo', 'Leer un rato'].map((name, at) => ({ id: `${at}`, name, dates: [] })) as never,
  );
  const { deeds, dropped } = await cardFor('He leído', [
    { toolId: 'habits.markDone', params: { name: 'leer' } },
  ]);
  expect(deeds).toMatchObject([
    {
      title: 'Marcar “Leer el correo”',
      note: '¿Leer el correo o Leer un rato?',
      params: { habitId: '0' },
      off: true,
    },
    { title: 'Marcar “Leer un rato”', params: { habitId: '1' }, off: true },
  ]);
  expect(dropped).toBeUndefined();
});

test('an amount in another currency is converted on the card, with the rates that are at hand', async () => {
  const rates = { EUR: 0.8, GBP: 0.7, JPY: 155, MXN: 17 };
  vi.stubGlobal('fetch', async () => Response.json({ rates }));
  await refreshRates();
  const { deeds } = await cardFor('He gastado 20 euros', [
    { toolId: 'budget.addExpense', params: { amount: '20 euros', note: 'Taxi' } },
  ]);
  expect(deeds).toMatchObject([{ title: expect.stringContaining('$25'), params: { amount: 25 } }]);
});

test('actions that the assistant can’t carry out are counted', async () => {
  const alarm = { toolId: 'alarm.set', params: { time: '07:00' } };
  expect(await cardFor('Despiértame a las 7', [alarm])).toMatchObject({ deeds: [], dropped: 1 });
  expect(await cardFor('Agua, y despiértame', [WATER, alarm])).toMatchObject({ deeds: [WATER], dropped: 1 });
  expect((await cardFor('Agua', [WATER])).dropped).toBeUndefined();
});

test('a harmful fast is only proposed if the user asks for one, and with a warning', async () => {
  app.setProfile({ pregnant: true } as object);
  expect((await cardFor('Quiero estar mejor', [FAST, WATER])).deeds).toHaveLength(1);
  const { deeds } = await cardFor('Empieza mi ayuno', [FAST]);
  expect(deeds[0]!.note).toContain('médico');
});

test('who asks for two things gets both, also what they have often declined', async () => {
  for (let times = 0; times < 4; times++) app.recordActionOutcome('water.logGlass', false);
  const milk = { toolId: 'shopping.addItem', params: { name: 'Leche' } };
  const { deeds, asked } = await cardFor('Apunta un vaso de agua y leche', [WATER, milk]);
  expect(deeds.map(({ toolId }) => toolId)).toEqual(['water.logGlass', 'shopping.addItem']);
  expect(asked.join(), 'the model hears of it').toContain('Often dismisses: water.logGlass');
});

test('the model is told its earlier proposals and their outcome', async () => {
  const { asked } = await cardFor(
    'Mejor el viernes',
    [],
    [
      { at: 1, who: 'you', text: 'Mueve el pádel' },
      {
        at: 2,
        who: 'assistant',
        text: 'Lo muevo al jueves.',
        deeds: [{ toolId: 'agenda.reschedule', params: { date: '2026-05-14' }, title: 'Pádel, el jueves' }],
        outcome: { done: [0], failed: [] },
      },
    ],
  );
  for (const prompt of asked)
    expect(prompt).toContain('{"toolId":"agenda.reschedule","params":{"date":"2026-05-14"},"state":"done"}');
});
