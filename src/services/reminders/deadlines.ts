import { addDays, at, type DayKey, dayKey, daysBetween, readDate } from '#/core/days';
import type { OpenRoute } from '#/data/routes';
import { t } from '#/i18n/t';
import { dueText } from '#/rules/assistant/caseFile';
import type { ReminderRequest, ReminderSource, Wish } from './registry';

/** Days before a deadline on which there is still something to be done about it. */
const DAYS_BEFORE = [30, 15, 7, 1];
const MORNING = '09:00';

type Deadline = {
  key: string;
  title: string;
  day: DayKey;
  /** When somebody asked to be told. Were all mornings over by then, it is announced once, on the next one. */
  askedISO?: string | null;
  /** It can only be seen to at home. */
  needsHome?: boolean;
  /** An appointment on this day sees to it: if it is before the last one, it is announced only on the mornings after. */
  plannedOn?: DayKey | null;
};

const leftText = (days: number) =>
  days > 0 ? t('notifications.deadline.left', { count: days }) : dueText(days);

/** The morning after it was entered, for what was entered too late for all others. */
function lateMorning({ day, askedISO }: Pick<Deadline, 'day' | 'askedISO'>): Date | null {
  const asked = readDate(askedISO);
  const isInTime = asked && DAYS_BEFORE.some((days) => at(addDays(day, -days), MORNING)! > asked);
  return asked && !isInTime ? at(addDays(dayKey(asked), 1), MORNING) : null;
}

/** The mornings on which a deadline is announced, from now on. */
export function announcedOn(deadline: Pick<Deadline, 'day' | 'askedISO' | 'plannedOn'>, now: Date): Date[] {
  const { day } = deadline;
  // "ITV del coche" on its last day only says when it ends.
  const plannedOn = deadline.plannedOn && deadline.plannedOn < day ? deadline.plannedOn : '';
  const late = lateMorning(deadline);
  const mornings = late ? [late] : DAYS_BEFORE.map((days) => at(addDays(day, -days), MORNING));
  return mornings.filter((when) => when !== null).filter((when) => when > now && dayKey(when) > plannedOn);
}

/** Reminders some days before each deadline, which open the given screen. Null while the records are still being read. */
export const deadlineReminders = (
  opens: OpenRoute,
  deadlines: (now: Date) => readonly Deadline[] | null,
  isAway: (day: DayKey) => boolean = () => false,
): ReminderSource => ({
  wishes: (now) =>
    deadlines(now)?.flatMap((deadline) => {
      const { key, title, day, needsHome } = deadline;
      const mornings = announcedOn(deadline, now).filter((when) => !(needsHome && isAway(dayKey(when))));
      return mornings.map((when): Wish => {
        const left = daysBetween(dayKey(when), day);
        const ref = `${key}:${day}:${left}`;
        const request: ReminderRequest = {
          title: t('notifications.deadline.title'),
          body: `${title} — ${leftText(left)}`,
          data: { ref, opens },
        };
        return { key: ref, when, request, about: title };
      });
    }) ?? null,
});
