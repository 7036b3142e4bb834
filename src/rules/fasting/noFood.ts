import { addDays, DAY_MINUTES, type DayKey, dayKey, lastDays, MINUTE, minuteOfDay } from '#/core/days';
import { remember, rememberFor, rememberNamed } from '#/core/remember';
import { anyWord, fold } from '#/core/text';
import { EMPTYING, LIQUIDS_NEXT, PREPARING, TOMORROW } from '#/data/agenda/hardDays';
import { BROKEN, type Meaning } from '#/data/health/conditions';
import { shownOn, spanOf } from '#/rules/agenda/day';
import { type EmptyStomach, emptyStomachAt } from '#/rules/agenda/emptyStomach';
import { drains, empties, tellsWound, weakens, wounds } from '#/rules/agenda/treatments';
import { textsOf, type Written, writtenOn } from '#/rules/mood/journal';
import { meaningsOf } from '#/rules/profile/conditionWords';
import { ownBodyOn } from '#/rules/profile/ownBody';
import type { UserProfile } from '#/rules/profile/record';
import { whoseIs } from '#/rules/profile/whose';
import { emptyForTest } from './bloodTest';
import { drinksNothingAt, type FastRecords, strictUntil } from './fastDay';

// When nothing is eaten, whatever the reason: before an appointment or an operation, while a colonoscopy is prepared, or for a
// faith. All that speaks of meals, and of the hours of a fasting plan, asks here.

export type NoFoodRecords = FastRecords & { profile?: Pick<UserProfile, 'sex' | 'country'> | null };

/** The day on which nobody eats for a colonoscopy, or the day of the colonoscopy itself. */
type Emptying = 'eve' | 'day';

const IS_TODAY = anyWord(
  'hoy|esta manana|hecha|terminad[oa]|pasad[oa]|resultados?',
  'today|this morning|done|over|results?',
);

/** On which day a note tells of it: "colonoscopy tomorrow" on its eve, "liquids only tomorrow" a day before. */
const emptyingTold = rememberFor((written: Written): Emptying | 'before' | null => {
  const texts = textsOf(written).map(fold);
  if (!texts.some((text) => EMPTYING.test(text) && PREPARING.test(text))) return null;
  const has = (words: RegExp) => texts.some((text) => words.test(text));
  return has(LIQUIDS_NEXT) ? 'before' : has(IS_TODAY) && !has(TOMORROW) ? 'day' : 'eve';
});

/** Whether somebody eats nothing for a colonoscopy: the agenda knows its day, otherwise notes tell it. */
export function emptyingOn(records: NoFoodRecords, day: DayKey): Emptying | null {
  const { agenda = [], journal = [], mood = [] } = records;
  const isOn = (on: DayKey) => shownOn(agenda, on).some((event) => empties(event, records));
  if (isOn(day)) return 'day';
  if (isOn(addDays(day, 1))) return 'eve';
  const toldOn = (on: DayKey) =>
    writtenOn(journal, mood, on).flatMap((note) => {
      const told = emptyingTold(note);
      return told && textsOf(note).every((text) => whoseIs(text, records) === 'mine') ? told : [];
    });
  const yesterday = addDays(day, -1);
  const [now, lately, before] = [day, yesterday, addDays(day, -2)].map(toldOn);
  if (now!.includes('eve') || lately!.includes('before')) return 'eve';
  const isDay = now!.includes('day') || lately!.includes('eve') || before!.includes('before');
  return isDay && !isOn(yesterday) ? 'day' : null;
}

/** By then a colonoscopy is over whose hour nobody knows. */
const NOON = 12 * 60;

function emptiedUntil(records: NoFoodRecords, day: DayKey): number {
  const emptying = emptyingOn(records, day);
  if (emptying !== 'day') return emptying ? DAY_MINUTES : 0;
  const ends = shownOn(records.agenda ?? [], day).flatMap((event) =>
    empties(event, records) ? (spanOf(event)?.[1] ?? NOON) : [],
  );
  return ends.length ? Math.max(...ends) : NOON;
}

/** Looked at under an anaesthetic. */
const SEDATED = /endoscop|gastroscop|sedaci|sedat|anaesth|anesth|anestes/;
const OPERATIONS = ['operation', 'birth'] as const;

/** Until when nobody is told to eat before an operation of today, whether or not its title says so. */
const operatedUntil = (records: NoFoodRecords, day: DayKey): number =>
  Math.max(
    0,
    ...shownOn(records.agenda ?? [], day)
      .filter(
        (event) =>
          (weakens(event, records) && OPERATIONS.some((one) => meaningsOf(event.title ?? '').has(one))) ||
          (drains(event, records) && SEDATED.test(fold(event.title))),
      )
      .map((event) => spanOf(event)?.[1] ?? NOON),
  );

const OPERATED: readonly Meaning[] = ['operation', 'toothOut'];
const BY_SURGEON =
  /\b(oper|cirug|cirujan|quirofan|interven|surg|theatre|anest|anaesth|anesth|plates?\b|pins\b|screws|clavos|placas?\b|tornillos)/;

/** Whether a note tells of an operation of their own. A broken wrist in a cast is none, whatever else it keeps them from. */
const isOperationTold = (records: NoFoodRecords, day: DayKey): boolean => {
  const told = ownBodyOn(records, day, OPERATED);
  if (!told.size || told.has('toothOut')) return told.size > 0;
  const texts = writtenOn(records.journal ?? [], records.mood ?? [], day)
    .flatMap(textsOf)
    .map(fold);
  return !texts.some((text) => BROKEN.some((words) => words.test(text)) && !BY_SURGEON.test(text));
};

/** "Mañana me sacan la muela" */
const isWoundTold = (records: NoFoodRecords, day: DayKey): boolean =>
  writtenOn(records.journal ?? [], records.mood ?? [], day)
    .flatMap(textsOf)
    .flatMap((text) => text.split(/[.!?;\n]+/))
    .some((sentence) => tellsWound(sentence) && whoseIs(sentence, records) === 'mine');

/**
 * Whether an operation of their own, or a look inside, is on this day or the next, by the agenda or by a note: "mañana me
 * operan". After it, too, whoever did it says when blood may be thin again.
 */
export const isNearOperation = (records: NoFoodRecords, day: DayKey): boolean =>
  emptyingOn(records, day) !== null ||
  [day, addDays(day, 1)].some((on) => operatedUntil(records, on) > 0) ||
  [day, addDays(day, 1)].some((on) =>
    shownOn(records.agenda ?? [], on).some((event) => wounds(event, records)),
  ) ||
  lastDays(day, 2).some((on) => isOperationTold(records, on) || isWoundTold(records, on));

/** The same object for the same hours: whoever has read it isn't drawn again. */
const hours = remember(
  (why: EmptyStomach['why'], from: number, at: number, until: number, isDry: boolean): EmptyStomach => ({
    why,
    from,
    at,
    until,
    isDry,
  }),
);

const reckon = rememberNamed(
  ({ minute, ...records }: NoFoodRecords & { minute: number }): EmptyStomach | null => {
    const now = new Date(minute * MINUTE);
    const appointment = emptyStomachAt(records.agenda ?? [], now, records);
    if (appointment) return appointment;
    const today = dayKey(now);
    const test = emptyForTest(records, today);
    if (test && minuteOfDay(now) < test.until) return hours(test.why, test.from, test.at, test.until, false);
    const emptied = Math.max(emptiedUntil(records, today), operatedUntil(records, today));
    if (minuteOfDay(now) < emptied) return hours('emptying', 0, emptied, emptied, false);
    const fasted = strictUntil(records, now);
    return fasted === null ? null : hours('fast', 0, fasted, fasted, drinksNothingAt(records, now));
  },
);

/** Why and how long nothing is eaten now. Reckoned once a minute for all who ask: screens read `app.emptyStomach`. */
export const noFoodAt = (
  { agenda, journal, mood, toldNews, fasting, profile, children, pets, user }: NoFoodRecords,
  now: Date,
): EmptyStomach | null =>
  reckon({
    agenda,
    journal,
    mood,
    toldNews,
    fasting,
    profile,
    children,
    pets,
    user,
    minute: Math.floor(now.getTime() / MINUTE),
  });

/** Whether nobody is told to eat at this hour. */
export function waitsToEatAt(records: NoFoodRecords, now: Date): boolean {
  const empty = noFoodAt(records, now);
  return empty !== null && minuteOfDay(now) >= empty.from;
}

/** Whether it is for a test or an operation: a fast for a faith is kept by who has arranged their medicines with it. */
export const waitsForVisitAt = (records: NoFoodRecords, now: Date): boolean =>
  waitsToEatAt(records, now) && noFoodAt(records, now)?.why !== 'fast';
