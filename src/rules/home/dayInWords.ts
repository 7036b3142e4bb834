import { clockText, minuteOfDay } from '#/core/days';
import { listed } from '#/i18n/listed';
import { t } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import { givesUp } from '#/rules/habits/lapse';
import { adviceFor, isUnfit, isUnfitEvent, type Unfitting } from '#/rules/habits/unfit';
import { waitingDoses } from '#/rules/health/medicationDay';
import { missedText } from '#/rules/health/medicationWords';
import { isMealOver } from '#/rules/meals/dayMacros';
import type { TodayItems } from '#/rules/today/checklist';

/** What began a moment ago is still what comes next. */
const GRACE_MIN = 15;
/** As many things are named; the others are counted. */
const NAMED = 2;

/** Until then whoever is up can't sleep, or has a baby: nothing is "still to do". */
const MORNING = 5 * 60;

/** From ten on nobody is sent to breakfast any more: what is open may only not have been ticked. */
const LATE = 22 * 60;

type Day = Omit<TodayItems, 'water'> & {
  /** Null for whoever doesn't count glasses. */
  water: TodayItems['water'] | null;
};

/** A step of a plan tells what to do, and goes on with the sentence: "Apuntar …" within one is "apuntar …". */
const goingOn = (task: string) => task.replace(/^\p{Lu}(?=\p{Ll})/u, (letter) => letter.toLowerCase());

/** Whether a day has nothing on it but its water, of which nobody has drunk yet. */
export const beginsWithWater = ({ totals, water }: Pick<Day, 'totals' | 'water'>): boolean =>
  totals.total === 1 && water !== null && water.goal > 0 && !water.done && !water.count;

/** What comes next: an event, or all the doses of one hour. */
function nextFrom({ agenda, meds }: Pick<Day, 'agenda' | 'meds'>, from: number) {
  const events = agenda.flatMap(({ name, minutes, done }) =>
    minutes === null ? [] : { name, done, minutes, isDose: false, first: '' },
  );
  const doses = meds.map(({ name, sortKey, done, first }) => ({
    name,
    done,
    minutes: sortKey,
    isDose: true,
    first,
  }));
  const ahead = [...events, ...doses]
    .filter(({ name, done, minutes }) => !done && name && minutes >= from)
    .sort((a, b) => a.minutes - b.minutes);
  const [first] = ahead;
  if (!first) return null;
  const { minutes, isDose } = first;
  const together = isDose ? ahead.filter((item) => item.isDose && item.minutes === minutes) : [first];
  return { minutes, name: listed(together.map(({ name }) => name)), doses: together };
}

/** No dose is called without what has to come before it. */
const withFirst = (sentence: string, doses: readonly { first: string }[]): string =>
  [...new Set([sentence, ...doses.map(({ first }) => first)])].filter(Boolean).join(' ');

type Options = {
  /** The events are listed right below, so they aren't news. */
  hasList?: boolean;
  /** Something is open that isn't on the day's list, like a bill. */
  hasMore?: boolean;
  /** Nobody who has to rest is told that a run is still to do. */
  limits?: Unfitting;
  /** On a hard day only what has its hour is named: nobody hears what they haven't done, nor that the day is theirs. */
  isHard?: boolean;
  /** On their birthday nobody reads at night what they haven't ticked. */
  isFeast?: boolean;
  now?: Date;
};

/**
 * The day in one sentence: what comes next, what is left, or that it is done. Empty if there is nothing to say. At night
 * only doses are named: nobody has to begin anything then.
 */
export function dayInWords(
  items: Day,
  { hasList, hasMore, limits = {}, isHard, isFeast, now = new Date() }: Options = {},
): string {
  const { done, total } = items.totals;
  const minute = minuteOfDay(now);
  const from = minute - GRACE_MIN;
  const isNight = minute < MORNING;

  const waiting = waitingDoses(items.meds, now);
  // "Next, 23:00" would be read as tonight's.
  if (waiting[0] && waiting[0].sortKey < from) return withFirst(missedText(waiting), waiting);
  const isOnlyDoses = hasList || isNight;
  // Nobody is called to a match after an operation. Of a drive after a seizure, or a match after what may have been an illness,
  // there is more to say than fits in here.
  const isCalled = ({ name }: { name: string }) =>
    !isUnfitEvent({ title: name }, limits, {}) && !adviceFor({ title: name }, limits, {});
  const agenda = items.agenda.filter(isCalled);
  const next = nextFrom({ meds: items.meds, agenda: isOnlyDoses ? [] : agenda }, from);
  if (next) {
    const [name, time] = [next.name, fmtTime(clockText(next.minutes))];
    const sentence = t(isOnlyDoses ? 'today.sentence.nextDose' : 'today.sentence.next', { name, time });
    return withFirst(sentence, next.doses);
  }
  if (isNight || isHard || (isFeast && minute >= LATE)) return '';
  if (!total) return t('today.sentence.free');
  if (beginsWithWater(items)) return t('today.sentence.begin');

  const { meds, selfcare, meals } = items;
  const planSteps = items.planSteps.filter(isCalled);
  const isLate = minute >= LATE;
  const isAsked = ({ name }: { name: string }) => !isUnfit(name, limits) && (isLate || !givesUp(name));
  const habits = items.habits.filter(isAsked);
  // Nobody still has to go to this morning's class, or to have breakfast in the evening.
  const over = [
    ...agenda.filter(({ minutes }) => minutes !== null && minutes < from),
    ...meals.filter(({ mealType }) => isMealOver(mealType, now)),
  ];
  // Water has no name of its own. Late in the evening nobody is sent to drink.
  const drinks = items.water?.goal ? [{ done: items.water.done, name: t('today.sentence.water') }] : [];
  // A dose that was missed stays on the list, but it is too late for it; a run stays there for who has to rest. No
  // sentence asks for them, nor says "all done".
  const unasked = new Set<{ done: boolean }>([
    ...meds,
    // They stand right below.
    ...(hasList ? items.agenda : []),
    ...items.habits.filter((habit) => !isAsked(habit)),
    ...[...items.agenda, ...items.planSteps].filter((item) => !isCalled(item)),
    ...(isLate ? drinks : [...over, ...drinks.filter((drink) => !isAsked(drink))]),
  ]);
  const unaskedOpen = [...unasked].filter((item) => !item.done).length;

  const steps = planSteps.map((step) => ({ ...step, name: goingOn(step.name) }));
  const untimed = hasList ? [] : agenda.filter(({ minutes }) => minutes === null);
  // What has its hour today comes first: the rent is due, a language can wait.
  const due = items.reminders.filter(({ minutes }) => minutes !== null);
  const named = [
    ...due,
    ...untimed,
    ...habits,
    ...selfcare,
    ...steps,
    ...items.chores,
    ...(isLate ? [] : drinks.filter(isAsked)),
  ]
    .filter((item) => !item.done && item.name)
    .map(({ name }) => name);
  // A habit that has its hour in the agenda is counted once, with its event.
  const left = Math.max(total - done - unaskedOpen, named.length);
  if (!left) return unaskedOpen || hasMore ? '' : t('today.sentence.done');
  const names = named.slice(0, NAMED);
  const others = left - names.length;
  const rest = others
    ? [t(names.length ? 'today.sentence.more' : 'today.sentence.few', { count: others })]
    : [];
  const things = listed([...names, ...rest]);
  return t(isLate ? 'today.sentence.unticked' : 'today.sentence.left', { things, count: left });
}
