import { dayOf } from '#/core/days';
import { rememberFor } from '#/core/remember';
import { fold } from '#/core/text';
import type { Meaning } from '#/data/health/conditions';
import type { HealthEvent } from '#/rules/health/record';
import type { JournalEntry } from '#/rules/mood/record';
import { meansOneOf } from './conditionWords';
import { type KnownByName, whoseIs } from './whose';

// Salud has more than conditions: a colonoscopy with "Cancer" as its result, a visit to A&E with "Two cracked ribs". What was
// found there counts like a condition of that day.

/** "Sin fractura", "benign", "all clear" */
const NOTHING_FOUND =
  /^(no|not|sin|without|ningun\w*|nada)\b|normal|negativ|\bclear\b|benign|descart|ruled out|\b(bien|fine|good|ok|healthy)$/;

const NO_HEART = /latido|heart ?beat/;

/** What a test or a visit has shown. Of a test some note it in the title: "Biopsy: malignant". */
const resultOf = ({ type, title, result }: HealthEvent): string => {
  const said = result.trim() || (type === 'lab' ? title.replace(/^[^:,]*[:,]?/, '').trim() : '');
  // "No heartbeat"
  return NOTHING_FOUND.test(fold(said)) && !NO_HEART.test(fold(said)) ? '' : said;
};

/** Other words, such as "riñones" below a blood test, only name what was looked at. */
const FOUND: readonly Meaning[] = ['cancerNow', 'operation', 'brokenLeg', 'injury', 'lostPregnancy'];

/** "Miscarriage clinic", "Charla sobre el aborto" */
const ONLY_ABOUT =
  /\b(clinic|unit|support|group|talk|debate|class|lecture|clinica|unidad|grupo|charla|curso|clase|seminario|ponencia)\b/;
/** "Legrado": such a visit tells by its name what has happened, also without a result. */
const tellsByName = ({ type, title }: HealthEvent): boolean =>
  type === 'condition' ||
  (type === 'appt' && meansOneOf(title, ['lostPregnancy']) && !ONLY_ABOUT.test(fold(title)));

const asCondition = rememberFor((event: HealthEvent): HealthEvent | null => {
  if (event.type === 'condition') return event;
  if (tellsByName(event)) return { ...event, type: 'condition', notes: '' };
  const title = resultOf(event);
  return title && meansOneOf(title, FOUND) ? { ...event, type: 'condition', title, notes: '' } : null;
});

/** The conditions noted in Salud, with those that a test or a visit has shown. */
export const notedConditions = ({
  healthEvents = [],
  ...known
}: KnownByName & { healthEvents?: readonly HealthEvent[] }): readonly HealthEvent[] =>
  healthEvents.flatMap((event) => {
    const condition = asCondition(event);
    const isOthers = condition !== event && condition && whoseIs(event.title, known) !== 'mine';
    return condition && !isOthers ? condition : [];
  });

const pageOf = rememberFor((event: HealthEvent): JournalEntry | null => {
  const day = dayOf(event.whenISO);
  // "Miscarriage 2019" often has the day on which it was noted.
  const year = /\b(?:19|20)\d\d\b/.exec(event.title)?.[0];
  const dateISO = day && year && year < day.slice(0, 4) ? `${year}-12-31` : day;
  const isNamed = tellsByName(event);
  const result = isNamed ? '' : resultOf(event);
  const note = isNamed ? event.title : result && `${event.title}: ${result}`;
  return dateISO && note ? { dateISO, good: [], note, mood: null } : null;
});

const NONE: readonly never[] = [];

/**
 * The diary, and what was noted in Salud with its day as further pages of it: whatever hears in a diary how its writer's body
 * is hears it there, too. What stands beside a condition isn't read, as it often tells of many years.
 */
export const withSalud = (
  journal: readonly JournalEntry[] = NONE,
  healthEvents: readonly HealthEvent[] = NONE,
): readonly JournalEntry[] => withPages(journal)(healthEvents);

const withPages = rememberFor((journal: readonly JournalEntry[]) =>
  rememberFor((healthEvents: readonly HealthEvent[]): readonly JournalEntry[] => {
    const pages = healthEvents.flatMap((event) => pageOf(event) ?? []);
    return pages.length ? [...journal, ...pages] : journal;
  }),
);

/** The records with that diary, once: a pregnancy that is lost is often only noted in Salud. */
export const heardInSalud = <
  S extends { journal?: readonly JournalEntry[]; healthEvents?: readonly HealthEvent[] },
>(
  records: S,
): S =>
  records.healthEvents?.length
    ? Object.create(records, {
        journal: { value: withSalud(records.journal, records.healthEvents) },
        healthEvents: { value: NONE },
      })
    : records;
