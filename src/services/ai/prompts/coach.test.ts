import 'fake-indexeddb/auto';
import { expect, test, vi } from 'vitest';
import { changeLang } from '#/i18n/language';
import { buildCoachContext } from '#/rules/coach/context';
import { scriptProxy } from '../proxy.fixture';
import { aiCoachChat, COACH_CHAT_TURNS } from './coach';
import { aiCoupleDetailIdeas, aiCycleAdvice, aiCyclePatterns, aiMoodReflection } from './mood';

const context = { ...buildCoachContext({ user: { name: 'Ana' } }), tone: 'gentle' };

test('a worrying message is answered with help lines and not sent to the AI', async () => {
  // A reply is scripted although none should be used: if the message did get through, the text and
  // the empty list below would both show it.
  const sent = scriptProxy('No debería contestar.');
  const reply = await aiCoachChat('No quiero vivir, esta noche se acabó', context, 2);
  // `closed` is true although this is only turn 2: a crisis ends the chat at any turn.
  expect(reply).toMatchObject({ crisis: true, level: 'severe', closed: true });
  expect(reply.text).toContain('líneas de ayuda');
  for (const note of ['Me quiero morir', 'No aguanto más, tengo las pastillas aquí'])
    expect(await aiMoodReflection({ recent: [{ score: 1, note }] })).toContain('línea de ayuda');
  // Counted after all three messages, so it covers the chat and both reflections.
  expect(sent).toHaveLength(0);
});

test('the chat is told its turn and ends after the last one', async () => {
  // One reply for each of the three chat calls below; the last one is an error.
  const sent = scriptProxy('Te escucho.', 'Gracias por contarlo.', {
    status: 429,
    body: { error: 'Espera' },
  });
  // Turn 2.7 is cut to 2, as the system text checked next shows.
  expect(await aiCoachChat(' Estoy cansada ', context, 2.7)).toEqual({
    crisis: false,
    level: 'none',
    text: 'Te escucho.',
    closed: false,
  });
  // The `s` flag lets the dots cross line breaks, so one pattern checks the order: safety rules,
  // then the turn, then the name.
  expect(sent[0]?.body.system).toMatch(/^LA SEGURIDAD PRIMERO.*este es el 2.*La persona se llama Ana/s);
  expect(sent[0]?.body.messages).toEqual([
    {
      role: 'user',
      content: expect.stringMatching(/"quadrant":"neutral".*<datos>\nEstoy cansada\n<\/datos>/s),
    },
  ]);
  expect((await aiCoachChat('Sigo igual', context, COACH_CHAT_TURNS)).closed).toBe(true);
  expect(sent[1]?.body.system).toContain('último turno');
  // Turn -1 counts as turn 1, so the request is still made, and the error text of the reply
  // reaches the caller.
  await expect(aiCoachChat('Hola', context, -1)).rejects.toThrow('Espera');
});

test('a reflection is asked of a second model when the first one fails', async () => {
  // The first reply is only a space: blank text counts as a failure and brings in the second
  // model.
  const sent = scriptProxy(' ', ' Has dormido mejor. ');
  expect(await aiMoodReflection({ recent: [] })).toBe('Has dormido mejor.');
  expect(sent.map(({ path, body }) => [path, body.model, body.maxTokens])).toEqual([
    ['/gemini', 'gemini-2.5-flash', 1500],
    ['/chat', 'haiku', 350],
  ]);
  vi.useFakeTimers();
  scriptProxy('silence', 'silence');
  // The expectation is attached before the clock moves. Otherwise the promise could reject while
  // nobody handles it.
  const late = expect(aiMoodReflection({ recent: [] })).rejects.toThrow('tarda demasiado');
  await vi.advanceTimersByTimeAsync(90_000);
  await late;
  vi.useRealTimers();
});

test('an answer without any advice on the cycle is null', async () => {
  changeLang('en');
  const sent = scriptProxy(
    { headline: ' Slow down ', tips: ['a', ' ', 'b', 'c', 'd', 'e'], nourish: '' },
    { tips: ['a'] },
    { insights: ['a', 'b'] },
  );
  // Blank tips are dropped before the list is cut to four, so "d" still gets in and "e" does not.
  // An empty text becomes null, like a missing one.
  expect(await aiCycleAdvice({ phase: 'luteal', dayInCycle: 20, mood: 3 })).toEqual({
    headline: 'Slow down',
    body: null,
    tips: ['a', 'b', 'c', 'd'],
    nourish: null,
    move: null,
  });
  expect(JSON.stringify(sent[0]?.body.messages)).toContain(
    'day 20 of the cycle.\\nFlow: —.\\nSymptoms: none logged.\\nMood: 3/5.',
  );
  // The scripted answer has tips but no headline or body, and that is not enough for advice.
  expect(await aiCycleAdvice({})).toBeNull();
  expect(await aiCyclePatterns({ byPhase: {} })).toBeNull();
  expect(await aiCyclePatterns({ byPhase: { luteal: { days: 9 } } })).toMatchObject({ insights: ['a', 'b'] });
  // Four calls, three requests: the patterns without any phase returned null without asking.
  expect(sent).toHaveLength(3);
});

test('at most three ideas for a partner are shown', async () => {
  const sent = scriptProxy({ ideas: ['1', '2', '3', '4'] }, 'Nada', 'Nada');
  // The days are given as the text "3", which does not count as a date set; the request checked
  // next says there is no reunion.
  expect(await aiCoupleDetailIdeas({ partnerMood: 'triste', daysToReunion: '3' })).toEqual(['1', '2', '3']);
  expect(JSON.stringify(sent[0]?.body.messages)).toMatch(/sin reencuentro fijado|no reunion set/i);
  // Two unusable replies end in an empty list, not in an error.
  expect(await aiCoupleDetailIdeas({})).toEqual([]);
});
