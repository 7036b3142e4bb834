import { t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import { fmtWeight } from '#/i18n/units';
import type { WeightEntry } from '#/rules/body/record';
import { COMPARED, changeOf } from '#/rules/body/weight';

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
