/*
 * Checks the prompts about a day: reading events from a sentence, the briefing and advice, and the
 * suggested order of blocks. Replies are scripted, and the recorded requests show what was asked
 * and how often. The clock is fixed for every test, since dates in words and kept answers both
 * depend on it.
 */
import 'fake-indexeddb/auto';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { scriptProxy } from '../proxy.fixture';
import { aiDayBriefing, aiDayPlanAdvice, aiParseEvent } from './day';
import { aiPlanMyDay, normalizePlanMyDay } from './dayOrder';

// Months count from 0, so this is 9 June. Only `Date` is replaced, so real timers still run and
// awaited work can finish. At 23:30 a zone behind UTC already has the 10th in UTC, so a date taken
// from UTC would show up there.
beforeEach(() => vi.useFakeTimers({ now: new Date(2026, 5, 9, 23, 30), toFake: ['Date'] }));
afterEach(() => vi.useRealTimers());

/**
 * Searches the whole request body as text, wherever in it the prompt stands.
 */
const told = (sent: { body: Record<string, unknown> } | undefined) => JSON.stringify(sent?.body);

test('a typed sentence becomes events with the usual length and priority of their kind', async () => {
  // Each entry bends a rule: a zero length, a day without an hour, an unreadable date with an
  // unknown category, and a blank title.
  const sent = scriptProxy({
    events: [
      { title: 'Dentista ', date: '2026-06-12T17:00:00Z', category: 'medical', durationMin: 0 },
      { title: 'Tutoría', date: '2026-06-15', category: 'tutor', durationMin: 90.4, priority: 'low' },
      { title: 'Recado', date: 'pronto', category: 'dentist', childName: ' ', location: 'Centro' },
      { title: ' ' },
    ],
  });
  const said = { childName: null, location: null };
  // Three of four remain, as the blank title is dropped. The "Z" does not shift the hour: 17:00
  // stays 17:00. A length of 0 gives the medical 45, and 90.4 is rounded to 90. The bare day gets
  // 09:00 and is marked as placed by the app.
  expect(await aiParseEvent('Dentista el viernes a las 5, tutoría el 15 y un recado')).toEqual([
    {
      ...said,
      title: 'Dentista',
      date: '2026-06-12T17:00',
      category: 'medical',
      durationMin: 45,
      priority: 'high',
    },
    {
      ...said,
      title: 'Tutoría',
      date: '2026-06-15T09:00',
      placedBy: 'app',
      category: 'tutor',
      durationMin: 90,
      priority: 'low',
    },
    {
      title: 'Recado',
      date: null,
      category: 'other',
      durationMin: 30,
      priority: 'medium',
      childName: null,
      location: 'Centro',
    },
  ]);
  expect(sent[0]?.body.system).toContain('Hoy es 2026-06-09 (martes)');
  // Neither reply can be read, and the result is an empty list rather than an error.
  scriptProxy('No sé.', 'Tampoco.');
  expect(await aiParseEvent('…')).toEqual([]);
});

test('the AI is not asked about a day without events, and a long day is cut', async () => {
  const sent = scriptProxy('Un día **tranquilo**.');
  expect([await aiDayBriefing([]), await aiDayPlanAdvice(null)]).toEqual(['', '']);
  expect(sent).toHaveLength(0);
  // Numbered from 0, so a cut at twelve keeps 0 to 11, which is what the last two checks look for.
  const events = Array.from({ length: 20 }, (_, at) => ({
    title: `Cita ${at}.`,
    time: '',
    category: 'other',
  }));
  expect(await aiDayBriefing(events)).toBe('Un día tranquilo.');
  expect(told(sent[0])).toContain('Cita 11.');
  expect(told(sent[0])).not.toContain('Cita 12.');
});

const plan = { summaryEs: 'Tranquilo', summaryEn: 'Calm', tips: ['a', ' ', 'b', 'c', 'd'] };

test('an order for the day keeps only known blocks, each once and within the day', () => {
  // 1500 lies past the last minute of a day, 1439, and is pulled back to it. "x" is unknown, and
  // the second "b" is a repeat. The unreadable start of "a" is skipped without using up the id, so
  // the next "a" counts and its -5 becomes 0.
  const order = [
    { id: 'b', startMin: 1500 },
    { id: 'x', startMin: 600 },
    { id: 'b', startMin: 600 },
    { id: 'a', startMin: 'pronto' },
    { id: 'a', startMin: -5 },
  ];
  const known = new Set(['a', 'b']);
  expect(normalizePlanMyDay({ ...plan, order }, known)).toEqual({
    ...plan,
    order: [
      { id: 'b', startMin: 1439 },
      { id: 'a', startMin: 0 },
    ],
    tips: ['a', 'b', 'c'],
  });
  // One blank summary rejects the whole plan, as both languages are needed.
  expect(normalizePlanMyDay({ ...plan, order, summaryEn: ' ' }, known)).toBeNull();
});

test('the same day is asked about once a language, and keeps its own order when nobody answers', async () => {
  const blocks = [
    { id: 'a', title: 'Reunión', fixed: true, startMin: 600, endMin: 660 },
    { id: 'b', title: 'Leer "Momo"', durationMin: 20, startMin: 720 },
  ];
  const day = { blocks, dateISO: '2026-06-09', energyBand: 'low' };
  const answer = {
    ...plan,
    order: [
      { id: 'b', startMin: 500 },
      { id: 'a', startMin: 630 },
    ],
  };
  // Two answers and a failure, for the three requests that the calls below should make.
  const sent = scriptProxy(answer, answer, { status: 500 });
  expect(await aiPlanMyDay(day)).toMatchObject({ summaryEn: 'Calm' });
  // Served from the kept answer. Block "a" is fixed at 600, so the 630 that the model proposed for
  // it is not taken; "b" is free and moves to 500.
  expect(await aiPlanMyDay(day)).toMatchObject({
    order: [
      { id: 'b', startMin: 500 },
      { id: 'a', startMin: 600 },
    ],
  });
  expect(sent).toHaveLength(1);
  expect(sent[0]?.body.prompt).toContain('- id "a" · "Reunión" · a las 10:00-11:00');
  // The title is quoted as JSON, so its own quotation marks are escaped and cannot end it early.
  expect(sent[0]?.body.prompt).toContain('- id "b" · "Leer \\"Momo\\"" · 20 min · ahora 12:00');
  // The same day in English is a new question, hence the second request.
  await aiPlanMyDay({ ...day, isEN: true });
  expect(sent[1]?.body.prompt).toContain('LOW — keep the day light.');
  // `force` passes over the kept answer and meets the scripted failure, which gives null.
  expect(await aiPlanMyDay(day, { force: true })).toBeNull();
  // A day not asked about before, with the AI switched off: null, and the count below stays at
  // three.
  expect(await aiPlanMyDay({ ...day, dateISO: '2026-06-10' }, { allowAI: false })).toBeNull();
  expect(sent).toHaveLength(3);
});
