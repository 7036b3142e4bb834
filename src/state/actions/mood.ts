import { type DayKey, dayKey } from '#/core/days';
import { moodOn, withMood, withWholeMood } from '#/rules/mood/day';
import type { Live } from '../store';
import { logActivity } from './activity';

/** The mood of a day, from 1 to 5. Another tap corrects it. The history has one line for it a day. */
export function setMood(app: Live, score: number, day: DayKey = dayKey()): void {
  const before = moodOn(app.mood, day)?.score;
  app.setMood((moods) => withMood(moods, day, { score }));
  if (score !== before) logMood(app, score, day);
}

/** The mood of a day with its note and tags, as its writer sees them. */
export function writeMood(
  app: Live,
  { score, ...words }: { score?: number; note: string; tags: readonly string[] },
  day: DayKey = dayKey(),
): void {
  const before = moodOn(app.mood, day)?.score;
  app.setMood((moods) => withWholeMood(moods, day, { score, ...words }));
  if (score && score !== before) logMood(app, score, day);
}

const logMood = (app: Live, score: number, day: DayKey): void =>
  logActivity(app, {
    module: 'mood',
    kind: 'mood.checkin',
    day,
    id: `mood.checkin:${day}`,
    title: { es: 'Ánimo', en: 'Mood' },
    subtitle: `${score}/5`,
    source: 'user',
  });

/** How much energy there was, and what may explain it. */
export const setEnergy = (
  app: Live,
  energy: number,
  tags: readonly string[] = [],
  day: DayKey = dayKey(),
): void => app.setMood((moods) => withMood(moods, day, { energy, tags }));
