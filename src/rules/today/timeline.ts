/*
 * Turns the items of today's checklist, together with fasting, workout, assignments and bills,
 * into rows of one shape. buildDayTimeline makes the rows through one small helper and puts them
 * in two lists: those with a minute, sorted by it, and those that can be done whenever, in a fixed
 * order of kinds. Nothing is stored, and the clock is read only where no time is passed in. The
 * page that a row opens is looked up separately, from its own route or else from its type.
 */
import { type DayKey, dayKey, minuteOfDay } from '#/core/days';
import { facts } from '#/core/text';
import type { RouteName } from '#/data/routes';
import { t, tx } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import { runningInto, statusOf } from '#/rules/agenda/day';
import { type EmptyStomach, emptyStomachText } from '#/rules/agenda/emptyStomach';
import { type AgendaEvent, workoutId } from '#/rules/agenda/record';
import { eachOnce, hasHour } from '#/rules/agenda/standIn';
import { closingWindow, protocolText } from '#/rules/fasting/changes';
import type { FastingState } from '#/rules/fasting/record';
import { routineName } from '#/rules/habits/selfCare';
import { DAILY_MEALS } from '#/rules/meals/slots';
import { mealMinute } from '#/rules/meals/weekFront';
import { type DueRecords, duesOf, isCharge } from '#/rules/money/bills/dues';
import { planTodayExercise } from '#/rules/plan/progress';
import type { Limits } from '#/rules/profile/safety';
import type { WeeklyExercisePlan } from '#/rules/training/record';
import type { Assignment } from '#/rules/work/record';
import type { TodayItems } from './checklist';

/**
 * Part of every row's id and the key to its page: a new kind needs an entry in TIMELINE_ROUTES
 * too, or the Record there doesn't compile.
 */
export type TimelineType =
  | 'event'
  | 'reminder'
  | 'chore'
  | 'meal'
  | 'med'
  | 'fast'
  | 'habit'
  | 'selfcare'
  | 'plan'
  | 'water'
  | 'exercise'
  | 'study'
  | 'payment';

export type TimelineItem = {
  /**
   * Type and record id joined, such as "water:today". It tells rows apart within one day, not
   * across days: the workout is "exercise:today" every time.
   */
  id: string;
  type: TimelineType;
  title: string;
  subtitle: string;
  /** The minute of the day; null for what can be done at any time. */
  minutes: number | null;
  done: boolean;
  /**
   * Set on payments only, as is the currency, which is null where the bill names none.
   */
  amount?: number;
  currency?: string | null;
  /** Where it is done, if not on the page of its type. */
  route?: RouteName;
};

export type TodayTimeline = {
  timed: TimelineItem[];
  anytime: TimelineItem[];
  /**
   * Both lists together, with what is already done counted too.
   */
  count: number;
  /**
   * On the same scale as the minutes of the rows, so that the two can be compared.
   */
  nowMinutes: number;
};

export const TIMELINE_ROUTES: Record<TimelineType, RouteName> = {
  event: 'AgendaTab',
  reminder: 'Reminders',
  chore: 'Cleaning',
  meal: 'ComidasTab',
  med: 'Meds',
  fast: 'Fasting',
  habit: 'Habits',
  selfcare: 'SelfCare',
  plan: 'MiPlanTab',
  water: 'Water',
  exercise: 'Exercise',
  study: 'University',
  payment: 'Payments',
};

/**
 * A row's own route wins: the one for an appointment on an empty stomach is of type 'fast' but
 * opens 'AgendaTab'.
 */
export const routeOf = ({ type, route }: TimelineItem): RouteName => route ?? TIMELINE_ROUTES[type];

/**
 * 1440, one more than the last minute of a day (23:59 is 1439), so that the sort puts a row
 * without a minute behind all that have one.
 */
const AFTER_ALL = 24 * 60;
/** Until then the night shift is on the day's list, to be ticked off after work. */
const NOON = 12 * 60;

type Input = DueRecords & {
  todayItems: TodayItems;
  fasting: FastingState;
  exercise: WeeklyExercisePlan;
  limits: Limits;
  assignments?: readonly Assignment[];
  /**
   * Searched only for what runs on from yesterday; the rows of today's own events come from
   * todayItems.agenda.
   */
  agenda?: readonly AgendaEvent[];
  emptyStomach?: EmptyStomach | null;
};

const item = (
  type: TimelineType,
  id: string,
  title: string,
  subtitle: string,
  minutes: number | null = null,
  done = false,
): TimelineItem => ({ id: `${type}:${id}`, type, title, subtitle, minutes, done });

/**
 * Gives both ends of the eating window or nothing, and in this order: buildDayTimeline takes the
 * first as the opening and the rest as the close, and spreads the meals between them.
 */
function eatingWindow({ fasting, limits }: Input): TimelineItem[] {
  const window = fasting.enabled ? closingWindow(fasting, limits) : null;
  if (!window) return [];
  const plan = protocolText(fasting);
  return [
    item('fast', 'open', t('timeline.windowOpens'), plan, window.eatStart),
    item('fast', 'close', t('timeline.fastBegins'), plan, window.eatEnd),
  ];
}

function workout(exercise: WeeklyExercisePlan, today: DayKey): TimelineItem[] {
  const day = planTodayExercise(exercise, today);
  // A length of 0 alone doesn't hide the workout, as long as there is a focus or exercises; it
  // only leaves the minutes out of the subtitle.
  if (!day || day.isRest || !(day.focus || day.duration > 0 || day.exercises)) return [];
  const kind = t('timeline.workout');
  const length = day.duration > 0 ? t('timeline.minutes', { count: day.duration }) : '';
  return [item('exercise', 'today', day.focus || kind, facts(kind, length), null, day.completed)];
}

/** At night nobody eats anyway. */
const MORNING = 8 * 60;

/** In the place of the meals before an appointment for which nobody eats. */
const emptyStomachItem = ({ emptyStomach }: Input): TimelineItem[] =>
  emptyStomach
    ? [
        {
          ...item(
            'fast',
            'appointment',
            emptyStomachText(emptyStomach),
            '',
            Math.min(emptyStomach.at, Math.max(MORNING, emptyStomach.from)),
          ),
          route: 'AgendaTab',
        },
      ]
    : [];

/** Today in order: what has its time, and what can be done whenever. */
export function buildDayTimeline(input: Input, now: Date = new Date()): TodayTimeline {
  const { todayItems, exercise, payments, assignments = [] } = input;
  // The same now gives the day, the check against noon and nowMinutes. The todayItems have to be
  // built for that day as well, since nothing here compares them.
  const today = dayKey(now);
  const { agenda, meals, meds, habits, selfcare, planSteps, water, reminders, chores } = todayItems;
  // A negative sortKey marks a dose of last night. It has no place among today's hours, so its
  // minutes become null, it moves to the anytime list, and its hour is kept in the subtitle: -60
  // gives null, while 540 stays 540, which is 09:00.
  const doses = meds.map(({ id, name, dose, withFood, timeStr, sortKey, done }) => {
    const isLastNight = sortKey < 0;
    const how = facts(isLastNight && timeStr, dose, withFood && t('timeline.withFood'));
    const title = name || t('timeline.medicine');
    return item('med', id, title, how || t('timeline.dose'), isLastNight ? null : sortKey, done);
  });
  const reminded = reminders.map(({ id, name, minutes, done }) =>
    // A birthday is the only one without an hour.
    item(
      'reminder',
      id,
      name,
      t(minutes === null ? 'timeline.event.birthday' : 'timeline.reminder'),
      minutes,
      done,
    ),
  );
  // A category without a translation is shown as it stands. An event without an hour says so in
  // its subtitle.
  const events = agenda.map(({ id, name, minutes, category, childName, done }) => {
    const kind = tx(`timeline.event.${category}`, { defaultValue: category });
    const open = minutes === null && t('agenda.hourOpen');
    return item('event', id, name || t('timeline.event.other'), facts(kind, childName, open), minutes, done);
  });
  const window = eatingWindow(input);
  // The order before the sort counts, because sorting is stable and rows of the same minute stay
  // as they are spread here. If the window opens at 480 and breakfast is at 480, the opening comes
  // first. What runs on from yesterday gets minute 0, and its id ends in ":yesterday" to differ
  // from a row of the same event today.
  const timed = [
    ...reminded.filter(({ minutes }) => minutes !== null),
    ...(minuteOfDay(now) < NOON ? runningInto(input.agenda, today) : []).map(({ event }) =>
      item(
        'event',
        `${event.id}:yesterday`,
        event.title,
        t('timeline.sinceYesterday', { time: fmtTime(event.date) }),
        0,
        statusOf(event) === 'done',
      ),
    ),
    ...events.filter(({ minutes }) => minutes !== null),
    // Breakfast comes after the hour at which it may be eaten, dinner before the fast.
    ...window.slice(0, 1),
    // Snacks are eaten whenever.
    ...meals
      .filter(({ mealType }) => (DAILY_MEALS as readonly string[]).includes(mealType))
      .map(({ mealType, name, done }) =>
        item('meal', mealType, name, tx(`meals.mealType.${mealType}`), mealMinute(mealType, input), done),
      ),
    ...doses.filter(({ minutes }) => minutes !== null),
    ...emptyStomachItem(input),
    ...window.slice(1),
  ].sort((a, b) => (a.minutes ?? AFTER_ALL) - (b.minutes ?? AFTER_ALL));

  // No sort follows, so the rows keep this order. A workout that has its hour on the agenda is
  // left out, or it would stand in both lists. Bills appear from their due day on: with left at 0
  // the id is the bill's own and the subtitle says due today; at -3 the day is added to the id and
  // the subtitle says late.
  const anytime = [
    ...reminded.filter(({ minutes }) => minutes === null),
    ...events.filter(({ minutes }) => minutes === null),
    ...doses.filter(({ minutes }) => minutes === null),
    ...eachOnce(habits, agenda).map(({ id, name, streak, done }) =>
      item(
        'habit',
        id,
        name,
        streak > 0 ? t('timeline.streak', { count: streak }) : t('timeline.habit'),
        null,
        done,
      ),
    ),
    ...selfcare.map(({ id, name, done, routine }) =>
      item('selfcare', id, name, routineName(routine), null, done),
    ),
    ...eachOnce(chores, agenda).map(({ id, name, zone, done }) => item('chore', id, name, zone, null, done)),
    ...planSteps.map(({ id, name, planTitle, done, route }) => ({
      ...item('plan', id, name, planTitle || t('timeline.plan'), null, done),
      ...(route && { route: route as RouteName }),
    })),
    ...(water.goal > 0
      ? [
          item(
            'water',
            'today',
            t('timeline.water'),
            t('timeline.glasses', { count: water.count, goal: water.goal }),
            null,
            water.done,
          ),
        ]
      : []),
    ...(hasHour(agenda, workoutId(today)) ? [] : workout(exercise, today)),
    ...assignments
      .filter(({ dueISO }) => dueISO === today)
      .map(({ id, title, done }) => item('study', id, title, t('timeline.dueToday'), null, done)),
    ...duesOf(input, today)
      .filter((due) => due.left !== null && due.left <= 0 && !isCharge(due))
      .map(({ id, kind, name, amount, left, day }) => ({
        // Two months of one bill may be open.
        ...item(
          'payment',
          left ? `${id}:${day}` : id,
          name || t('timeline.payment'),
          t(left ? 'timeline.late' : 'timeline.dueToday'),
        ),
        amount,
        currency: payments.find((payment) => payment.id === id)?.currency || null,
        ...(kind === 'school' && { route: 'SchoolPayments' as const }),
      })),
  ];
  return {
    timed,
    anytime,
    count: timed.length + anytime.length,
    nowMinutes: minuteOfDay(now),
  };
}
