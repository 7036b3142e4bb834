import { daysBetween } from '#/core/days';
import { mean } from '#/core/stats';
import { t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import { fmtWeight } from '#/i18n/units';
import type { WeightEntry } from '#/rules/body/record';
import { localDayOf } from '#/rules/body/weight';

/** The number of weights that are compared. */
const COMPARED = 28;
/** Whoever weighs daily compares means of so many: a single day is up or down by a glass of water. */
const A_WEEK = 7;
const WITHIN_DAYS = 10;

function changeOf(weights: readonly WeightEntry[]): number {
  const [now, before] = [weights.slice(-A_WEEK), weights.slice(0, -A_WEEK)];
  const [from, until] = [now[0]!, now.at(-1)!].map(({ dateISO }) => localDayOf(dateISO));
  const isDaily = before.length >= A_WEEK && daysBetween(from!, until!) <= WITHIN_DAYS;
  if (!isDaily) return now.at(-1)!.kg - weights[0]!.kg;
  const meanOf = (week: readonly WeightEntry[]) => mean(week.map(({ kg }) => kg))!;
  return meanOf(now) - meanOf(before.slice(0, A_WEEK));
}

/** "0,4 kg más desde febrero": how the weight has changed lately. Empty if there is only one. */
export function changeInWords(weights: readonly WeightEntry[], units?: 'metric' | 'imperial'): string {
  const compared = weights.slice(-COMPARED);
  const [first] = compared;
  if (!first || compared.length === 1) return '';
  const change = changeOf(compared);
  const kind = Math.abs(change) < 0.05 ? 'same' : change < 0 ? 'less' : 'more';
  const [date, now] = [new Date(first.dateISO), new Date()];
  const weight = fmtWeight(Math.abs(change), units);
  const isThisYear = date.getFullYear() === now.getFullYear();
  if (isThisYear && date.getMonth() === now.getMonth())
    return t(`body.history.${kind}Day`, { weight, day: writeDate(date, { day: 'numeric', month: 'long' }) });
  const month = writeDate(date, { month: 'long', ...(!isThisYear && { year: 'numeric' }) });
  return t(`body.history.${kind}`, { weight, month });
}
