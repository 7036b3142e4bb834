/*
 * Checks the reading of money notes and emails, and the advice on budgets, purchases and finances,
 * against a scripted model. scriptProxy takes the replies in the order in which they are used up,
 * and `questions` gives the prompts that were sent, so a test can look at both directions. A reply
 * of { status: 500 } plays a failed call. The order of calls within a test matters, since one more
 * or one fewer question shifts the replies of those after it.
 */
import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { questions, scriptProxy } from '../proxy.fixture';
import {
  _financeAssessment,
  aiAffordabilityTip,
  aiBudgetAnalysis,
  aiFinanceAdvice,
  aiFinancialAdvice,
  sanitizeBudgetForAI,
} from './moneyAdvice';
import { aiExtractEmails, aiFinanceExtract, aiParseMoney, aiParseRideNote } from './moneyReading';

test('an answer that was cut off still gives its complete movements', async () => {
  // The reply breaks off inside the second income, so only that one is lost. Fields that a
  // complete entry lacks come back as null.
  scriptProxy(
    '{"expenses":[{"amount":12,"category":"comida","currency":"CHF","date":"2026-04-29"}],"incomes":[{"amount":900,"source":"salary"},{"amo',
  );
  expect(await aiParseMoney('Doce del menú y me han pagado 900')).toMatchObject({
    expenses: [{ amount: 12, currency: 'CHF', date: '2026-04-29' }],
    incomes: [{ amount: 900, currency: null, date: null }],
  });
});

test('a note about rides gives each real day once, with its price', async () => {
  // Of five entries two remain: the second 3 June is a repeat and loses to the first, "2025-6-5"
  // lacks its zeros, and June has no 31st. A price of -5 costs the entry its price but not its
  // day.
  const entries = [
    { dateISO: '2025-06-03', price: 25 },
    { dateISO: '2025-06-03', price: 30 },
    { dateISO: '2025-06-04', price: -5 },
    { dateISO: '2025-6-5', price: 25 },
    { dateISO: '2025-06-31', price: 25 },
  ];
  // The second reply has a word where the list belongs, which makes the last call of this test
  // give null.
  const sent = scriptProxy({ entries }, { entries: 'ninguno' });
  expect(await aiParseRideNote('3 y 4 a 25', { month: 6 }, new Date(2025, 8, 1))).toEqual({
    entries: [
      { dateISO: '2025-06-03', price: 25 },
      { dateISO: '2025-06-04', price: null },
    ],
    source: 'ai',
  });
  // The year comes from the date passed in, the month from the hint.
  expect(questions(sent)[0]).toContain(
    'Año de referencia: 2025. Mes de referencia si la nota no dice ninguno: 6.',
  );
  expect(await aiParseRideNote('nada')).toBeNull();
});

test('twenty emails are read, each cut short but none left out; and a failure is told', async () => {
  const emails = Array.from({ length: 25 }, (_, at) => ({ id: `m${at}`, body: 'x'.repeat(5000) }));
  const sent = scriptProxy(
    { movements: [{ messageId: 'm1', amount: 9 }], read: ['m1', 'm2'] },
    { status: 500 },
  );
  expect(await aiExtractEmails(emails)).toEqual({
    movements: [{ messageId: 'm1', amount: 9 }],
    read: ['m1', 'm2'],
  });
  const prompt = questions(sent)[0]!;
  // Of the 25 emails 20 go into the question, and each body of 5000 characters is cut to 1500. The
  // pattern below has no upper bound, so a body cut too late would show up as a longer match.
  expect(prompt.match(/"id":"m\d+"/g)).toHaveLength(20);
  expect(prompt.match(/x{1500,}/g)).toEqual(Array(20).fill('x'.repeat(1500)));
  await expect(aiExtractEmails(emails)).rejects.toThrow();
  // Both replies are used up by now, so an email without a text must give its empty result without
  // a question. The call after it finds nobody to answer and throws.
  expect(await aiExtractEmails([{ id: 'empty' }])).toEqual({ movements: [], read: [] });
  await expect(aiFinanceExtract('Gano 1500')).rejects.toThrow();
});

test('only sums leave the device, and the same month is analysed once', async () => {
  const budget = {
    income: 2000,
    currency: ' € ',
    categories: [{ key: 'comida', label: 'Comida', limit: 300.4, spent: '120' }, { limit: 50 }],
    expenses: [{ amount: 120, note: 'regalo secreto' }],
  };
  expect(sanitizeBudgetForAI(null)).toEqual({ categories: [], totalSpent: 0, totalLimit: 0 });
  const sent = scriptProxy(' Casi todo va a comida. ', 'Otra lectura.', { status: 500 });
  // Two calls at once share one question, and the third is answered from what was kept. A second
  // question would have brought "Otra lectura." instead.
  const both = await Promise.all([aiBudgetAnalysis(budget), aiBudgetAnalysis(budget)]);
  expect([...both, await aiBudgetAnalysis(budget)]).toEqual(Array(3).fill('Casi todo va a comida.'));
  // 300.4 is rounded to 300 and added to the 50 of the category without a name.
  expect(questions(sent)[0]).toContain('"totalLimit":350');
  expect(questions(sent)[0]).not.toContain('secreto');
  expect(await aiBudgetAnalysis(budget, { force: true })).toBe('Otra lectura.');
  // Another income makes other facts, so the kept analysis doesn't apply and the failing reply is
  // reached.
  await expect(aiBudgetAnalysis({ ...budget, income: 1 })).rejects.toThrow();
});

test('a tip is given again as long as the figures are the same', async () => {
  // "maybe" is no known verdict and is treated as "careful", hence the "ten cuidado" expected
  // below.
  const asked = { verdict: 'maybe', amount: 80, pocketAfter: -20, currency: '€' };
  const sent = scriptProxy('Recorta 20 € en ocio.', 'Espera al lunes.');
  expect(await aiAffordabilityTip({ ...asked, verdict: 'yes' })).toBe('');
  expect([await aiAffordabilityTip(asked), await aiAffordabilityTip(asked)]).toEqual(
    Array(2).fill('Recorta 20 € en ocio.'),
  );
  expect(questions(sent)[0]).toContain('Quiero gastar €80 pero el análisis dice "ten cuidado"');
  expect(await aiAffordabilityTip({ ...asked, pocketAfter: 5 })).toBe('Espera al lunes.');
  await expect(aiAffordabilityTip(asked, { force: true }), 'nobody answers').rejects.toThrow();
});

test('the next step is the one worked out on the device, whatever the model says', async () => {
  // The rate "x" counts as 0. Without monthly expenses the 100 saved cover no months, yet are
  // enough for a starter buffer.
  const finance = { incomeMonthly: 2000, emergencySaved: 100, debts: [{ aprPct: 22 }, { aprPct: 'x' }] };
  expect(_financeAssessment(finance)).toMatchObject({
    hasStarterBuffer: true,
    emergencyMonths: 0,
    highestAprPct: 22,
    rung: 'killDebt',
  });
  scriptProxy({ rung: 'goals', action: 'Invierte' }, '## Primero\nPaga la **tarjeta**.');
  expect(await aiFinancialAdvice({ finance })).toEqual({
    rung: 'killDebt',
    why: 'highInterestBeatsReturns',
    action: 'Invierte',
  });
  expect(await aiFinanceAdvice({})).toBe('Primero\nPaga la tarjeta.');
});
