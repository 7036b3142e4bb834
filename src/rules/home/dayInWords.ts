import { clockText, isStillNight, minuteOfDay } from '#/core/days';
import { listed } from '#/i18n/listed';
import { t } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import { isSafeAlone } from '#/rules/habits/seizures';
import { isUnfit, type Unfitting } from '#/rules/habits/unfit';
import { waitingDoses } from '#/rules/health/medicationDay';
import { missedText } from '#/rules/health/medicationWords';
import { isMealOver } from '#/rules/meals/dayMacros';
import type { TodayItems } from '#/rules/today/checklist';

/** What began a moment ago is still what comes next. */
const GRACE_MIN = 15;
/** As many things are named; the others are counted. */
const NAMED = 2;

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
    minutes === null ? [] : { name, done, minutes, isDose: false },
  );
  const doses = meds.map(({ name, sortKey, done }) => ({ name, done, minutes: sortKey, isDose: true }));
  const ahead = [...events, ...doses]
    .filter(({ name, done, minutes }) => !done && name && minutes >= from)
    .sort((a, b) => a.minutes - b.minutes);
  const [first] = ahead;
  if (!first) return null;
  const { minutes, isDose } = first;
  const together = isDose ? ahead.filter((item) => item.isDose && item.minutes === minutes) : [first];
  return { minutes, name: listed(together.map(({ name }) => name)) };
}

type Options = {
  /** The events are listed right below, so they aren't news. */
  hasList?: boolean;
  /** Something is open that isn't on the day's list, like a bill: the day is neither empty nor done. */
  hasMore?: boolean;
  /** Something was done today, whether it is on the list or not. */
  hasBegun?: boolean;
  /** Nobody who has to rest is told that a run is still to do, nor with epilepsy to swim alone. */
  limits?: Unfitting;
  /** On a bad day nobody is asked for a run, nor told in the evening what they haven't done. */
  isHard?: boolean;
  now?: Date;
};

/**
 * The day in one sentence: what comes next, what is left, or that it is done. Empty if there is nothing to say. At night
 * only doses are named: nobody has to begin anything then.
 */
export function dayInWords(
  items: Day,
  { hasList, hasMore, hasBegun, limits = {}, isHard, now = new Date() }: Options = {},
): string {
  const { done, total } = items.totals;
  const minute = minuteOfDay(now);
  const from = minute - GRACE_MIN;
  const isNight = isStillNight(now);

  const waiting = waitingDoses(items.meds, now);
  // "Next, 23:00" would be read as tonight's.
  if (waiting[0] && waiting[0].sortKey < from) return missedText(waiting);
  const isOnlyDoses = hasList || isNight;
  const next = nextFrom({ meds: items.meds, agenda: isOnlyDoses ? [] : items.agenda }, from);
  if (next) {
    const [name, time] = [next.name, fmtTime(clockText(next.minutes))];
    return t(isOnlyDoses ? 'today.sentence.nextDose' : 'today.sentence.next', { name, time });
  }
  if (isNight) return '';
  if (!total) return hasMore ? '' : t('today.sentence.free');
  if (!hasBegun && beginsWithWater(items)) return t('today.sentence.begin');

  const { meds, selfcare, planSteps, agenda, meals, reminders, chores, water } = items;
  const isLate = minute >= LATE;
  const isAsked = ({ name }: { name: string }) =>
    !isUnfit(name, isHard ? { ...limits, isSore: true } : limits) && isSafeAlone(name, limits);
  const habits = items.habits.filter(isAsked);
  // Nobody still has to go to this morning's class, or to have breakfast in the evening.
  const over = [
    ...agenda.filter(({ minutes }) => minutes !== null && minutes < from),
    ...meals.filter(({ mealType }) => isMealOver(mealType, now)),
  ];
  // Water has no name of its own. Late in the evening nobody is sent to drink.
  const drinks = water?.goal ? [{ done: water.done, name: t('today.sentence.water') }] : [];
  // A dose that was missed stays on the list, but it is too late for it; a run stays there for who has to rest. No
  // sentence asks for them, nor says "all done".
  const unasked = new Set<{ done: boolean }>([
    ...meds,
    // They stand right below.
    ...(hasList ? agenda : []),
    ...items.habits.filter((habit) => !isAsked(habit)),
    ...(isLate ? drinks : over),
  ]);
  const openUnasked = [...unasked].filter((item) => !item.done).length;

  const steps = planSteps.map((step) => ({ ...step, name: goingOn(step.name) }));
  const untimed = hasList ? [] : agenda.filter(({ minutes }) => minutes === null);
  // What has its hour today comes first: the rent is due, a language can wait.
  const due = reminders.filter(({ minutes }) => minutes !== null);
  const named = [
    ...due,
    ...untimed,
    ...habits,
    ...selfcare,
    ...steps,
    ...chores,
    ...(isLate ? [] : drinks),
  ].filter((item) => !item.done && item.name);
  // A habit that has its hour in the agenda is counted once, with its event.
  const left = Math.max(total - done - openUnasked, named.length);
  if (!left) return openUnasked || hasMore ? '' : t('today.sentence.done');
  if (isHard && isLate) return '';

  const names = named.slice(0, NAMED).map(({ name }) => name);
  const others = left - names.length;
  const rest = others
    ? [t(names.length ? 'today.sentence.more' : 'today.sentence.few', { count: others })]
    : [];
  const things = listed([...names, ...rest]);
  return t(isLate ? 'today.sentence.unticked' : 'today.sentence.left', { things, count: left });
}
