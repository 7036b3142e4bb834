import { addDays, at, clockText, type DayKey, dayKey, nextAt, parseDay } from '#/core/days';
import { facts } from '#/core/text';
import { forLater, onDay } from '#/i18n/dayName';
import { t } from '#/i18n/t';
import { fmtHM } from '#/i18n/time';
import { cycleToday } from '#/rules/health/cycleToday';
import { courseOn, timesOn } from '#/rules/health/medication';
import { lowersSugar, needsMeal } from '#/rules/health/medicationDay';
import { type Doubt, isAskedFirst } from '#/rules/health/medicationInDoubt';
import { isTaken, takenKey } from '#/rules/health/medicationTaken';
import { daysApart } from '#/rules/health/medicationTimes';
import { doubtText } from '#/rules/health/medicationWords';
import type { CycleState, Medication, MedTime } from '#/rules/health/record';
import type { Limits } from '#/rules/profile/safety';
import type { KnownByName } from '#/rules/profile/whose';
import { whoseMedicine } from '#/rules/profile/whoseMedicine';
import { daysAhead, firstId, type Owner, repeated, type Want, withId } from './owners';
import type { ReminderRequest } from './registry';

const timeKey = ({ hour, minute }: MedTime) => clockText(hour * 60 + minute);

/**
 * So many days of a treatment are reminded of dose by dose, or the phone would go on after its last day. Only of a longer
 * one there is a daily reminder at first.
 */
const DAYS_OF_COURSE = 60;
/** What isn't taken every day has few doses, and is easily forgotten: half a year of them is set. */
const [WEEKS_AHEAD, DOSES_AHEAD] = [26, 4];

/** When a dose is due from now on, as far as it isn't taken yet. */
function doseTimes(med: Medication, time: MedTime, now: Date): Pick<Want, 'part' | 'when'>[] {
  const key = timeKey(time);
  const apart = daysApart(med.everyHours);
  // A phone repeats by the day or the week only: so any other distance is laid out far ahead.
  const course = courseOn(med, dayKey(now));
  const isEachDay = apart === 1 && !course?.again;
  const days = daysAhead(now, isEachDay ? DAYS_OF_COURSE : Math.max(7 * WEEKS_AHEAD, DOSES_AHEAD * apart));
  // Old records may lack the first day. The list still knows on which days such a medicine is due.
  const firstDue = () => days.find((day) => timesOn(med, day).length) ?? days[0]!;
  const first = med.startDate ?? firstDue();
  const hasEnd = course && (course.again || course.last <= days.at(-1)!);
  const isTakenOn = (day: DayKey) => isTaken(med, day, key);
  const hasBegun = !med.startDate || first <= dayKey(nextAt(time.hour, time.minute, now));
  if (hasBegun && !hasEnd && [1, 7].includes(apart)) {
    const isDone = (next: Date) => isTakenOn(dayKey(next));
    const weekly = apart === 7 && { weekdays: [parseDay(first)!.getDay()], weeksAhead: WEEKS_AHEAD };
    return repeated(time, { isDone, now, ...weekly });
  }
  return days
    .filter((day) => timesOn(med, day).includes(key) && !isTakenOn(day))
    .map((day) => ({ part: day, when: at(day, key)! }));
}

/** What has to be known before one dose, and isn't true of those of other days. */
export type Caution =
  'tooMuch' | 'blow' | 'drink' | 'operation' | 'ill' | 'dizzy' | 'noFood' | 'fasting' | 'sleepy';

/** So many days ahead it can be known: the phone leaves out as many of a series. */
const DAYS_OF_CAUTION = 3;

/** Whoever picks up the phone reads a notice, too: of a pregnancy, a cancer or a drink only Medicinas speaks. */
const whyAsked = (doubt: Doubt): string =>
  doubt === 'needed'
    ? t('meds.notice.keepOn')
    : doubt === 'unborn' || doubt === 'hormones'
      ? t('meds.notice.callFirst')
      : doubtText(doubt);
const whyCareful = (caution: Caution): string =>
  caution === 'drink' ? t('meds.notice.waitFirst') : t(`meds.${caution}.why`);

const doseText = ({ name, dose }: Medication, { hour, minute }: MedTime): string =>
  `${facts(name, dose)} — ${fmtHM(hour, minute)}`;
/** An hour such as "6:00 p. m." already ends with a full stop. */
const inSentences = (...parts: readonly (string | false | null | undefined)[]): string =>
  parts.filter(Boolean).join('. ').replace('.. ', '. ');

/** The next doses of which something else has to be said first. Afterwards they are as always. */
function cautioned(
  med: Medication,
  time: MedTime,
  now: Date,
  cautionAt: (when: Date) => Caution | null,
): (Want & { part: DayKey })[] {
  const key = timeKey(time);
  return daysAhead(now, DAYS_OF_CAUTION).flatMap((day) => {
    const when = at(day, key)!;
    const caution =
      when > now && timesOn(med, day).includes(key) && !isTaken(med, day, key) ? cautionAt(when) : null;
    if (!caution) return [];
    const request: ReminderRequest = {
      title: t(`meds.notice.${caution}`),
      body: inSentences(
        doseText(med, time),
        caution === 'fasting' && needsMeal(med.name) && t('meds.notice.meal'),
        whyCareful(caution),
      ),
      data: { kind: 'med', medId: med.id, time: key, opens: 'Meds' },
    };
    return { part: day, when, about: med.name, request };
  });
}

function doseReminders(med: Medication, now: Date, known: KnownByName, asks: Asks): Want[] {
  const own = med.category === 'supplement' ? 'meds.notice.supplement' : 'meds.notice.dose';
  const isMine = whoseMedicine(med.name, known) === 'mine';
  const doubt = asks.doubtOf?.(med);
  const isAsked = doubt && isAskedFirst(doubt);
  return med.times.flatMap((time): Want[] => {
    const key = timeKey(time);
    const withFood = med.withFood && !needsMeal(med.name) && ` (${t('meds.withFood')})`;
    // It rings also where nobody has opened the app since their sugar fell, or since they began to fast.
    const first = [
      needsMeal(med.name) && t(isMine ? 'meds.notice.meal' : 'meds.notice.theirMeal'),
      lowersSugar(med.name) && t(isMine ? 'meds.notice.sugar' : 'meds.notice.theirSugar'),
    ];
    const what = doseText(med, time);
    const request: ReminderRequest = {
      title: t(isAsked ? `meds.notice.${doubt}` : isMine ? own : 'meds.notice.theirs'),
      body: inSentences(
        ...(isAsked ? [what] : [`${what}${withFood || ''}`, ...first]),
        doubt && whyAsked(doubt),
      ),
      data: { kind: 'med', medId: med.id, time: key, opens: 'Meds' },
    };
    const special = cautioned(med, time, now, (when) => asks.cautionAt?.(med, when) ?? null);
    // In the series these count as taken.
    const left = special.map((want) => [takenKey(med.id, want.part, key), true] as const);
    const planned = { ...med, takenLog: { ...med.takenLog, ...Object.fromEntries(left) } };
    return [
      ...special.map((want) => ({ ...want, part: `${key} ${want.part} first` })),
      ...doseTimes(planned, time, now).map(({ part, ...when }) => ({
        ...when,
        part: part ? `${key} ${part}` : key,
        about: med.name,
        request,
      })),
    ];
  });
}

const REFILL = 'refill';

const notice = (med: Medication, day: DayKey, title: string, body: string): Want => ({
  part: `${REFILL} ${day}`,
  when: at(day, '10:00')!,
  request: { title, body, data: { kind: 'medRefill', medId: med.id, opens: 'Meds' } },
});

/**
 * Two days before a course ends there is time to buy more. On its last day it is said that no more notices come: whoever
 * goes on would wait for them. Of the contraceptive pill, the day of the next pack is named.
 */
function endReminders(med: Medication, now: Date): Want[] {
  const course = courseOn(med, dayKey(now));
  if (!course) return [];
  const { name } = med;
  if (course.again)
    return [course, courseOn(med, course.again)!].map(({ last, again }) => {
      const day = forLater(() => onDay(again!));
      return notice(
        med,
        addDays(last, -2),
        t('meds.notice.refill'),
        t('meds.notice.nextPack', { name, day }),
      );
    });
  const soon = notice(
    med,
    addDays(course.last, -2),
    t('meds.notice.refill'),
    t('meds.notice.refillSoon', { name }),
  );
  const end = notice(med, course.last, t('meds.notice.end'), t('meds.notice.lastDay', { name }));
  return med.durationDays! <= 2 ? [end] : [soon, end];
}

type Asks = {
  /** Nobody asks for a dose of it now. */
  isPaused?: (med: Medication) => boolean;
  /** They may no longer take it. It still rings, but asks in place of telling them to, unless it is needed. */
  doubtOf?: (med: Medication) => Doubt | null;
  cautionAt?: (med: Medication, when: Date) => Caution | null;
};

/** `known` answers who is known by name: "Dalsy Leo" isn't the user's own. */
export const medications = (known: () => KnownByName = () => ({}), asks: Asks = {}): Owner<Medication> => ({
  wants: (med, now) => [
    ...(asks.isPaused?.(med) ? [] : doseReminders(med, now, known(), asks)),
    ...endReminders(med, now),
  ],
  withIds(med, scheduled) {
    const times = med.times.map((time) => withId(time, 'notifId', firstId(scheduled, timeKey(time))));
    const isSame = times.every((time, at) => time === med.times[at]);
    return withId(isSame ? med : { ...med, times }, 'refillNotifId', firstId(scheduled, REFILL));
  },
});

/** Two days before, there is time to get what is needed. */
export const nextPeriod = (limits: () => Pick<Limits, 'isPregnant'>): Owner<CycleState & { id: string }> => ({
  wants(cycle, now) {
    const { prediction } = cycleToday(cycle, dayKey(now), limits());
    const day = cycle.remind.period ? prediction.nextPeriodISO : null;
    const request: ReminderRequest = {
      title: t('cycle.notice.title'),
      body: t('cycle.notice.body'),
      data: { kind: 'reminder', opens: 'Cycle' },
    };
    return day ? [{ part: day, when: at(addDays(day, -2), '09:00')!, about: request.title, request }] : [];
  },
  withIds(cycle, [own]) {
    const { notifId, scheduledFor, ...remind } = cycle.remind;
    const now = { notifId: own?.id ?? null, scheduledFor: own?.part ?? null };
    const isSame = now.notifId === notifId && now.scheduledFor === scheduledFor;
    return isSame ? cycle : { ...cycle, remind: { ...remind, ...now } };
  },
});
