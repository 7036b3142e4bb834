import { type DayKey, daysBetween, parseDay, WEEKDAYS, type WeekdayKey } from '#/core/days';
import { facts } from '#/core/text';
import { t, weekdays } from '#/i18n/t';
import { fmtTime, writeDate } from '#/i18n/time';
import type { Assignment, ClassTime, Course } from './record';

/** "A−", with a real minus sign. */
export const letterText = (letter: string): string => letter.replace('-', '−');

export const courseName = (course: Course | undefined): string =>
  course ? course.name || t('study.untitledCourse') : t('study.noCourse');

export const assignmentTitle = ({ title }: Assignment): string => title || t('study.untitledAssign');

export const weekdayShort = (day: WeekdayKey): string =>
  weekdays('short')[(WEEKDAYS.indexOf(day) + 1) % 7] ?? day;

/** "lun 19:00–21:00" */
export function slotText({ day, start, end }: ClassTime): string {
  const times = `${fmtTime(start)}${end ? `–${fmtTime(end)}` : ''}`;
  return [weekdayShort(day), times].filter(Boolean).join(' ');
}

/** "15 may" */
export function fmtDue(day: DayKey | ''): string {
  const date = parseDay(day);
  return date ? writeDate(date, { day: 'numeric', month: 'short' }) : '';
}

/** "en 3 días" */
export function dueCaption(day: DayKey | '', today: DayKey): string {
  const days = daysBetween(today, day);
  if (Number.isNaN(days)) return '';
  if (days === 0) return t('study.due.today');
  if (days === 1) return t('study.due.tomorrow');
  if (days === -1) return t('study.due.yesterday');
  return days > 0 ? t('study.due.inDays', { count: days }) : t('study.due.overdueDays', { count: -days });
}

export const courseNote = ({ credits, schedule: [slot] }: Course): string =>
  facts(credits > 0 && t('study.course.credits', { count: credits }), slot && slotText(slot));
