/*
 * Drives the free-day ideas and plans from prompt to cache while scripted answers play the AI. The
 * fake IndexedDB is imported first so that its globals exist before the tested modules load.
 * Answers are used up in the order given to scriptProxy, so a result also shows how many requests
 * went out, and questions(sent) gives back the prompts.
 */
import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { changeLang } from '#/i18n/language';
import { questions, scriptProxy } from '../proxy.fixture';
import { aiFreeDayIdeas } from './freeDay';
import { aiFreeDayPlan } from './freeDayPlan';

test('ideas are asked for once for the same days, and are at most four', async () => {
  const sent = scriptProxy({ ideas: ['a', ' ', 'b', 'c', 'd', 'e'] }, { ideas: [''] });
  const asked = { days: 20, level: 'negative', weatherHint: null, isEN: true };
  // The forced call shares the request already under way. A request of its own would use up the
  // second answer.
  const both = await Promise.all([aiFreeDayIdeas(asked), aiFreeDayIdeas(asked, { force: true })]);
  expect([...both, await aiFreeDayIdeas(asked)]).toEqual(Array(3).fill(['a', 'b', 'c', 'd']));
  // The 20 days are clamped to 14, and 'negative' is worded as TIGHT.
  expect(questions(sent)[0]).toContain('14 days off in a row coming up; money is TIGHT this month');
  expect(questions(sent)[0]).not.toContain('Forecast');
  expect(await aiFreeDayIdeas({ days: 1 })).toBeNull();
  expect(questions(sent)[1]).toContain('UN día libre');
  await expect(aiFreeDayIdeas({ days: 2 }), 'nobody answers').rejects.toThrow();
});

const answer = {
  titleEs: 'Día de museos',
  steps: [{ time: '10:00', text: 'Prado' }],
  book: { title: 'Walden', author: 'Thoreau', url: 'https://made.up' },
  listen: { kind: 'podcast', title: 'Uno que no existe', by: 'Nadie' },
};

test('a plan recommends only what exists, and is kept', async () => {
  // The app is in English, yet the prompt is Spanish: a plan goes by isEN in its input alone.
  changeLang('en');
  const sent = scriptProxy(answer);
  const input = {
    idea: 'Museos',
    tier: 'tight' as const,
    perDay: null,
    places: [{ name: 'Prado', address: 'Madrid' }],
    bookCandidates: [{ title: 'Walden', year: 1854, url: 'https://books.test/1' }, { by: 'Nadie' }],
    podcastCandidates: Array.from({ length: 9 }, (_, at) => ({ title: `P${at}`, rating: 4.5 })),
  };
  const plan = await aiFreeDayPlan(input);
  changeLang('es');
  expect(plan).toMatchObject({
    titleEs: 'Día de museos',
    book: { url: 'https://books.test/1' },
    listen: null,
  });
  expect(await aiFreeDayPlan(input)).toEqual(plan);
  const question = questions(sent)[0];
  expect(question).toMatch(
    /- Prado\n.*Nivel de gasto: tight\.\n.*6\. "P5" · ★4\.5\n.*1\. "Walden" · 1854 · url/s,
  );
  // Nine podcasts came in and six are listed.
  expect(question).not.toContain('7. ');
});

test('without a usable answer the device makes the plan, which is not cached', async () => {
  const offline = await aiFreeDayPlan({ idea: 'Playa' }, { allowAI: false });
  expect(offline.steps.length).toBeGreaterThan(2);
  // No steps, then a failed request: both end in the device's plan, and the third call still asks.
  scriptProxy({ ...answer, steps: [] }, { status: 500 }, answer);
  expect(await aiFreeDayPlan({ idea: 'Playa' })).toEqual(offline);
  expect(await aiFreeDayPlan({ idea: 'Playa' })).toEqual(offline);
  expect((await aiFreeDayPlan({ idea: 'Playa' })).titleEs).toBe('Día de museos');
});
