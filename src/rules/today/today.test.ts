/*
 * Checks the stored data behind the day: the activity log, the list of active days and the history
 * of what was proposed. Raw values go through a normalizing function first, and the functions that
 * add or record return the next state, which the tests pass on to the following call. Times are
 * built around one fixed local moment, so results don't depend on when the tests run.
 */
import { expect, test } from 'vitest';
import { addDays, HOUR } from '#/core/days';
import { changeLang } from '#/i18n/language';
import { ACTIVE_DAYS_MAX, normalizeActiveDays, noteActiveDay, seedActiveDays } from './activeDays';
import { ACTIVITY_LOG_MAX, activityShareText, addActivity } from './activity';
import { recordActionDismissed, recordActionDone, recordActionShown, recordDelightShown } from './history';
import { type ActivityLogEntry, normalizeActivity, normalizeHistory } from './record';

/**
 * Local time, half an hour before midnight on 10 March (months count from 0), so a few hours more
 * reach the next day.
 */
const now = new Date(2026, 2, 10, 23, 30);

test.each([
  [{ kind: 'water.glass.add' }, { module: 'system', title: 'water.glass.add', source: 'coach' }],
  [
    { title: { es: 'Vaso' }, module: ' water ' },
    { title: { es: 'Vaso', en: 'Vaso' }, source: 'module' },
  ],
  [
    { title: 'x'.repeat(300), source: 'ai' },
    { title: 'x'.repeat(160), source: 'coach', kind: 'action' },
  ],
  [
    { title: {}, kind: 'a', source: 'home' },
    { title: 'a', source: 'user' },
  ],
  [{ kind: 'k'.repeat(300) }, { title: 'k'.repeat(160) }],
  [{ kind: 'a', createdAt: 86_400_000 }, { createdAt: '1970-01-02T00:00:00.000Z' }],
  [{ title: '[object Object]' }, null],
  ['text', null],
])('an activity reported as %j', (raw, entry) => {
  const read = normalizeActivity(raw, now);
  if (!entry) expect(read).toBeNull();
  else expect(read).toMatchObject(entry);
  // Reading is stable: an entry read once comes out the same when read again, even without a
  // fallback time, and null stays null.
  expect(normalizeActivity(read)).toEqual(read);
});

test('the log keeps the newest first, also when something is reported late', () => {
  const at = (id: string, hour: number) => ({
    id,
    kind: 'x',
    createdAt: new Date(2026, 2, 10, hour).toISOString(),
  });
  let log: ActivityLogEntry[] = [];
  const add = (entry: object) => {
    log = addActivity(log, normalizeActivity(entry, now)!);
  };
  [at('noon', 12), at('night', 22), at('morning', 8)].forEach(add);
  expect(log.map((entry) => entry.id)).toEqual(['night', 'noon', 'morning']);
  // Three entries are already in, so this adds three more than fit and the length must stop at the
  // limit.
  for (let more = 0; more < ACTIVITY_LOG_MAX; more++) add({ kind: 'more' });
  expect(log).toHaveLength(ACTIVITY_LOG_MAX);
});

test('an entry is shared in the language of the reader', () => {
  const entry = {
    title: { es: 'Documento', en: 'Document' },
    detail: { Archivo: 'a.pdf', temas: ['x'], Nota: { es: 'Sí', en: 'Yes' }, nada: null },
    createdAt: now.toISOString(),
  };
  // Spanish is expected before any language is set. The list under "temas" and the null under
  // "nada" must leave no line: without the s flag, a dot can't skip one.
  expect(activityShareText(entry)).toMatch(
    /^Documento\n\nArchivo: a\.pdf\nNota: Sí\n\n10 de marzo de 2026.*\n\n— TOLVEX$/,
  );
  // The language stays changed for the tests below, which compare no translated text.
  changeLang('en');
  expect(activityShareText(entry, { brand: 'X' })).toMatch(/^Document\n.*\nNota: Yes\n\nMarch 10.*\n\n— X$/s);
});

test('active days are local days, each once, the newest of ten years', () => {
  // Already full and newest first, so noting 10 March must push out the oldest day, leaving the
  // last but one at the end.
  const full = Array.from({ length: ACTIVE_DAYS_MAX }, (_, back) => addDays('2026-03-09', -back));
  const noted = noteActiveDay(full, '2026-03-10');
  expect([noted.days[0], noted.days.at(-1), noted.days.length]).toEqual([
    '2026-03-10',
    full.at(-2),
    ACTIVE_DAYS_MAX,
  ]);
  expect(noteActiveDay(noted.days, '2026-03-10').changed).toBe(false);
  expect(normalizeActiveDays(['2026-03-01', 'x', '2026-03-02', '2026-03-01'])).toEqual([
    '2026-03-02',
    '2026-03-01',
  ]);
  // 23:30 UTC is already 11 March where clocks are at least half an hour ahead of UTC; the
  // expected day relies on such a time zone.
  const late = normalizeActivity({ kind: 'x', createdAt: '2026-03-10T23:30:00Z' })!;
  expect(seedActiveDays([], [late])).toEqual({ days: ['2026-03-11'], changed: true });
});

test('what was proposed is remembered for as long as it matters', () => {
  const later = (hours: number) => new Date(now.getTime() + hours * HOUR);
  let history = recordActionDone(normalizeHistory(null, now), 'walk', now);
  history = recordActionDone(history, 'walk', now);
  history = recordActionDismissed(history, 'read', now);
  history = recordActionDismissed(history, 'read', later(1 / 4));
  history = recordActionShown(history, ['a', 'b'], now);
  history = recordDelightShown(history, { key: 'goal', kind: 'celebrate' }, now);
  // Done twice is kept once, while two dismissals a quarter of an hour apart both count.
  expect(history.nba.doneToday).toEqual(['walk']);
  expect(history.nba.dismissed).toHaveLength(2);
  expect(history.delight.celebrated).toEqual(history.delight.shownDelights);

  // Seven hours on it is 06:30 the next day: what was done or shown is gone, dismissals and
  // celebrations remain.
  const tomorrow = normalizeHistory(history, later(7));
  expect(tomorrow.nba).toEqual({ doneToday: [], dismissed: history.nba.dismissed, shownRecently: [] });
  expect(tomorrow.delight.celebrated).toHaveLength(1);

  const many = Array.from({ length: 45 }, (_, at) => `id ${at}`);
  // The newest 40 stay, oldest first: "a", "b" and the first five of the 45 drop out.
  expect(recordActionShown(history, many, now).nba.shownRecently.map((shown) => shown.id)).toEqual(
    many.slice(5),
  );
  expect(normalizeHistory({ nba: { dismissed: [{ id: 'a', ms: 'x' }, null] } }, now).nba.dismissed).toEqual(
    [],
  );
});
