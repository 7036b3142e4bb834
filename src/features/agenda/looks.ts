import type { DayKey } from '#/core/days';
import { CATEGORY_LOOKS, type EventCategory } from '#/data/agenda/categories';
import { onDay } from '#/i18n/dayName';
import { t } from '#/i18n/t';
import type { AgendaEvent } from '#/rules/agenda/record';
import type { TaskSource } from '#/rules/agenda/tasks';
import type { Held } from '#/rules/agenda/weeks';
import { dueDay } from '#/rules/household/payments';
import type { HouseholdPayment } from '#/rules/household/record';
import { tripNameOn } from '#/rules/travel/route';
import { useColors } from '#/ui/theme';

const known = (category: string | undefined): EventCategory =>
  category && Object.hasOwn(CATEGORY_LOOKS, category) ? (category as EventCategory) : 'other';

export const lookOf = (category: string | undefined) => CATEGORY_LOOKS[known(category)];
export const categoryName = (category: string | undefined): string => t(`agenda.cat.${known(category)}`);

/** The colour of a kind of event in the current theme. */
export function useCategoryColour(): (category: string | undefined) => string {
  const { danger, modules } = useColors();
  return (category) => {
    const { colour } = lookOf(category);
    return colour === 'danger' ? danger : modules[colour].from;
  };
}

/** The name of an event, or that of its kind if it has none. */
export const nameOf = ({ title, category }: Pick<AgendaEvent, 'title' | 'category'>): string =>
  title.trim() || categoryName(category);

/** The trip that a day lies in, or its classes and what is due. Empty if it has none of it. */
export const heldInWords = ({ trip, taken }: Held, day: DayKey): string =>
  trip ? tripNameOn(trip, day) : [...new Set(taken.map(({ title }) => title))].join(', ');

/** When the bill that an event reminds of is due: "vence el viernes". */
export function billNote({ paymentId }: AgendaEvent, payments: readonly HouseholdPayment[]): string {
  const due = paymentId && dueDay(payments.find(({ id }) => id === paymentId)?.dueISO);
  return due ? t('agenda.billDue', { day: onDay(due) }) : '';
}

export const SOURCE_ICONS: Record<TaskSource | 'agenda', string> = {
  exercise: 'barbell',
  chore: 'brush',
  mealprep: 'restaurant',
  shopping: 'cart',
  habit: 'checkmark-done',
  meds: 'medkit',
  reminder: 'notifications',
  agenda: 'calendar',
};
