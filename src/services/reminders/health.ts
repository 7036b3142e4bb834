import { addDays, at, clockText, type DayKey, dayKey, nextAt, parseDay } from '#/core/days';
import { facts } from '#/core/text';
import { forLater, onDay } from '#/i18n/dayName';
import { t } from '#/i18n/t';
import { fmtHM } from '#/i18n/time';
import { type CycleLimits, cycleToday } from '#/rules/health/cycleToday';
import { courseOn, timesOn } from '#/rules/health/medication';
import { lowersSugar } from '#/rules/health/medicationDay';
import { isTaken } from '#/rules/health/medicationTaken';
import { daysApart, needsMeal } from '#/rules/health/medicationTimes';
import type { CycleState, Medication, MedTime } from '#/rules/health/record';
import { type KnownByName, whoseIs } from '#/rules/profile/whose';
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
/** Of a daily one that was taken early, its weekday rings for so long, also for who doesn't open the app. */
const WEEKS_OF_DAILY = 12;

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
    const series =
      apart === 7
        ? { weekdays: [parseDay(first)!.getDay()], weeksAhead: WEEKS_AHEAD }
        : { weeksAhead: WEEKS_OF_DAILY };
    return repeated(time, { isDone, now, ...series });
  }
  return days
    .filter((day) => timesOn(med, day).includes(key) && !isTakenOn(day))
    .map((day) => ({ part: day, when: at(day, key)! }));
}

function doseReminders(med: Medication, now: Date, known: KnownByName): Want[] {
  const own = med.category === 'supplement' ? 'meds.notice.supplement' : 'meds.notice.dose';
  const isMine = whoseIs(med.name, known) === 'mine';
  return med.times.flatMap((time): Want[] => {
    const key = timeKey(time);
    const onlyFed = needsMeal(med.name) && `${t('meds.notice.onlyFed')} `;
    const withFood = med.withFood && !onlyFed && ` (${t('meds.withFood')})`;
    const first = lowersSugar(med.name) && `. ${t('meds.notice.sugar')}`;
    const body = `${facts(med.name, med.dose)} — ${fmtHM(time.hour, time.minute)}${withFood || ''}${first || ''}`;
    const request: ReminderRequest = {
      title: t(isMine ? own : 'meds.notice.theirs'),
      // An hour such as "7:30 a. m." already ends with a full stop.
      body: `${onlyFed || ''}${body.replace('.. ', '. ')}`,
      data: { kind: 'med', medId: med.id, time: key, opens: 'Meds' },
    };
    return doseTimes(med, time, now).map(({ part, ...when }) => ({
      ...when,
      part: part ? `${key} ${part}` : key,
      about: med.name,
      request,
    }));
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

/** `known` answers who is known by name: "Dalsy Leo" isn't the user's own. */
export const medications = (known: () => KnownByName = () => ({})): Owner<Medication> => ({
  wants: (med, now) => [...doseReminders(med, now, known()), ...endReminders(med, now)],
  withIds(med, scheduled) {
    const times = med.times.map((time) => withId(time, 'notifId', firstId(scheduled, timeKey(time))));
    const isSame = times.every((time, at) => time === med.times[at]);
    return withId(isSame ? med : { ...med, times }, 'refillNotifId', firstId(scheduled, REFILL));
  },
});

/** Two days before, there is time to get what is needed. */
export const nextPeriod = (limits: () => CycleLimits): Owner<CycleState & { id: string }> => ({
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
