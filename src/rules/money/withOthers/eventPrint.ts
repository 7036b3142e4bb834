import { type DayKey, parseDay } from '#/core/days';
import { moneyForOthers } from '#/i18n/money';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import type { PrintableDoc } from '#/rules/records/printed';
import type { EventBudget } from '../record';
import { eventSaving, eventSplit, eventTotal } from './eventBudget';

/** The plan of an event on paper: what it costs, what to save a month, and who pays what. */
export function eventDoc(event: EventBudget, today: DayKey): PrintableDoc {
  const { type, guests, items, people, currency } = event;
  const write = (amount: number) => moneyForOthers(amount, currency);
  const day = parseDay(event.dateISO);
  const date = day ? writeDate(day, { day: 'numeric', month: 'long', year: 'numeric' }) : '';
  const { missing, monthly, monthsLeft, isLate } = eventSaving(event, today);
  const months = t('eventBudget.print.months', { count: Math.max(1, monthsLeft) });

  const saving =
    monthly && missing > 0 && !isLate
      ? t('eventBudget.print.savingLine', {
          amount: write(monthly),
          day: date,
          missing: write(missing),
          months,
        })
      : '';
  // One person alone has nobody to split with.
  const shares = people.length > 1 ? eventSplit(event).shares : [];
  const split = shares.map(({ person, share, paid, owes }) =>
    t('eventBudget.print.person', {
      name: person.name,
      share: write(share),
      paid: write(paid),
      state:
        owes > 0
          ? t('eventBudget.print.owes', { amount: write(owes) })
          : t('eventBudget.settled').toLowerCase(),
    }),
  );
  const isGuessed = items.some(({ estimated }) => estimated);
  return {
    title: event.title || t('eventBudget.unnamed'),
    fields: [
      { label: t('eventBudget.print.type'), value: t(`eventBudget.kind.${type}`) },
      ...(date ? [{ label: t('eventBudget.print.date'), value: date }] : []),
      ...(guests ? [{ label: t('eventBudget.print.guests'), value: guests }] : []),
      ...items.map(({ label, amount, estimated }) => ({
        label: `${pickText(label) || t('eventBudget.item')}${estimated ? ' ✨' : ''}`,
        value: write(amount),
      })),
      ...(items.length ? [{ label: t('eventBudget.print.total'), value: write(eventTotal(event)) }] : []),
    ],
    sections: [
      ...(isGuessed
        ? [{ heading: t('eventBudget.print.note'), body: t('eventBudget.print.estimated') }]
        : []),
      ...(saving ? [{ heading: t('eventBudget.print.saving'), body: saving }] : []),
      ...(split.length ? [{ heading: t('eventBudget.print.split'), body: split.join('\n') }] : []),
    ],
  };
}
