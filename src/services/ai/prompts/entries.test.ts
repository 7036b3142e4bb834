/*
 * Checks how dictated sentences become expenses or a medication record, and what happens when the
 * reply is useless or the connection fails. The species lookup is here for contrast: it answers a
 * server error with an empty record where the medication parser throws.
 */
import { expect, test } from 'vitest';
import { scriptProxy } from '../proxy.fixture';
import { aiParseExpense, aiParseMed } from './entries';
import { aiSpeciesDetail } from './species';

test('a dictated sentence becomes the expenses, or the medication, that it tells of', async () => {
  const expenses = [{ amount: 12, category: 'comida', note: 'menú' }];
  const sent = scriptProxy({ expenses });
  expect(await aiParseExpense('Doce euros del menú')).toEqual(expenses);
  // The sentence travels inside data tags, apart from the instructions.
  expect(sent[0]?.body.messages).toEqual([
    { role: 'user', content: '<datos>\nDoce euros del menú\n</datos>' },
  ]);
  // Numbers may arrive as text, so "2" becomes 2, and an interval of 0 hours becomes null.
  scriptProxy({ name: 'Magnesio', category: 'supplement', withFood: true, timesPerDay: '2', everyHours: 0 });
  expect(await aiParseMed('Magnesio dos veces al día con la comida')).toEqual({
    name: 'Magnesio',
    dose: null,
    category: 'supplement',
    withFood: true,
    everyHours: null,
    timesPerDay: 2,
    times: [],
    weekday: null,
    durationDays: null,
    notes: null,
  });
  // 168 hours are 7 times 24, a weekly dose.
  scriptProxy({ name: 'Alendronato', everyHours: 168, times: ['7:00'], weekday: 'dom' });
  expect(await aiParseMed('Alendronato los domingos a las 7')).toMatchObject({
    times: [{ hour: 7, minute: 0 }],
    weekday: 'dom',
  });
});

test('a sentence without an expense gives none; a failed connection is thrown', async () => {
  scriptProxy('No entiendo.', '{}');
  expect(await aiParseExpense('…')).toEqual([]);
  scriptProxy({ dose: '500 mg' });
  expect(await aiParseMed('500 mg')).toBeNull();
  // The server's own message has to reach the caller.
  scriptProxy({ status: 429, body: { error: 'Espera un poco' } });
  await expect(aiParseMed('Ibuprofeno')).rejects.toThrow('Espera un poco');
  scriptProxy({ status: 500 });
  expect(await aiSpeciesDetail({ name: 'Adelfa', kind: 'plant' })).toMatchObject({
    description: null,
    care: [],
  });
});
