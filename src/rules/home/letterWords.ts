import { readClock } from '#/core/days';
import { round } from '#/core/read';
import { capitalise } from '#/core/text';
import { listed } from '#/i18n/listed';
import { fmtMoney, fmtWhole } from '#/i18n/money';
import { hasText, type TextOptions, t, tx } from '#/i18n/t';
import { formatTemp, type TempUnit } from '#/i18n/temperature';
import { fmtDuration } from '#/i18n/time';
import { atTimes } from '#/rules/health/medicationWords';
import type { Delight } from './delight';
import type { Facts } from './insights';
import type { NextBestAction } from './nextActions';

// The words of the letter. They claim only what its facts say, and need no network.

export type LetterWords = { headline: string; why: string; cta: string };

const isFact = (facts: Facts, name: string) => facts[name] !== undefined && facts[name] !== '';

/** Facts as texts quote them: amounts in the budget's currency, a thing without a name by what it is. */
function valuesOf(facts: Facts, currency: string): TextOptions {
  const amount = facts.budgetGap ?? facts.suggestedToGoal ?? facts.allowanceToday;
  const count = facts.count ?? facts.daysUntil;
  return {
    ...facts,
    ...(typeof count === 'number' && { count }),
    ...(isFact(facts, 'slotMin') && { slot: fmtDuration(facts.slotMin) }),
    ...(amount !== undefined && { money: fmtWhole(amount, currency) }),
    // The hour stays true for as long as the home is open; the minutes that are left don't.
    ...(isFact(facts, 'nextHHMM') && { when: atTimes(readClock(String(facts.nextHHMM)) ?? 0) }),
    ...(isFact(facts, 'amount') && { money: fmtMoney(facts.amount, currency) }),
    name: facts.name || t(isFact(facts, 'daysUntil') ? 'home.letter.trip' : 'home.letter.habit'),
  };
}

export function letterWords({ id, facts }: NextBestAction, currency: string): LetterWords {
  const values = valuesOf(facts, currency);
  const text = (part: string) => {
    const key = `home.letter.${id}.${part}`;
    return tx(facts.daysUntil === 0 && hasText(`${key}Today`) ? `${key}Today` : key, values);
  };
  // Without measured hours of sleep, or the amount of a bill, the sentence does without the number.
  const isBare =
    hasText(`home.letter.${id}.whyBare`) && !isFact(facts, 'sleepHours') && !isFact(facts, 'amount');
  return { headline: capitalise(text('headline')), why: text(isBare ? 'whyBare' : 'why'), cta: text('cta') };
}

/** Why this is shown, by its facts: "Lo veo porque dormiste 5,5 h y tu recuperación de hoy está baja." Empty without any. */
export function explainWhy({ id, facts }: NextBestAction, currency: string): string {
  const reason = (key: string, value: unknown = '', count?: number) =>
    tx(`home.letter.reasons.${key}`, { value, count, money: fmtWhole(value, currency) });
  const number = (name: string) => (typeof facts[name] === 'number' ? (facts[name] as number) : 0);
  const counted = (name: string, key: string) => number(name) > 0 && reason(key, '', number(name));
  const said = (name: string) => isFact(facts, name) && reason(name, facts[name]);
  const daysUntil = isFact(facts, 'daysUntil') && (counted('daysUntil', 'daysUntil') || reason('today'));
  const isLowToday = number('todayScore') > 0 && number('todayScore') <= 2;
  const reasons = [
    said('sleepHours'),
    facts.readinessBand === 'cansado' && reason('tired'),
    said('current'),
    daysUntil,
    isFact(facts, 'daysToMonthEnd') && reason('monthEnd'),
    isFact(facts, 'nextHHMM') && tx('home.letter.reasons.fastEnds', valuesOf(facts, currency)),
    isFact(facts, 'eatMin') && reason('eatMin', fmtDuration(facts.eatMin)),
    counted('count', 'count'),
    counted('glassesLeft', 'glasses'),
    isLowToday ? reason('lowMood') : facts.trend === 'down' && reason('moodDown'),
    counted('collisions', 'collisions') || (number('bookedMin') > 0 && reason('full')),
    counted('pendingCount', 'pending'),
    isFact(facts, 'allowanceToday') && reason('allowance', number('allowanceToday')),
    isFact(facts, 'suggestedToGoal') && reason('income'),
    isFact(facts, 'tempC') && reason('fineWeather'),
    isFact(facts, 'walked') && reason('walkedLittle'),
  ].filter((clause) => clause !== false);
  const own = `home.letter.${id}.reason`;
  if (!reasons.length && hasText(own)) reasons.push(tx(own));
  return reasons.length ? t('home.letter.because', { reasons: listed(reasons) }) : '';
}

export const delightText = ({ id, data }: Delight): string => t(`home.delight.${id}`, valuesOf(data, ''));

// ---------- words of the AI ----------

/** The facts as this user reads them, for an AI, which repeats them as they are. */
export function factsInWords({ tempC, ...facts }: Facts, unit: TempUnit): Facts {
  return tempC === undefined ? facts : { ...facts, temperature: formatTemp(tempC, unit) };
}

/** Whether a text quotes only numbers that it was told. Small ones are words of every language. */
export function verifyNoInventedNumbers(text: string, facts: Facts): boolean {
  const told = Object.values(facts).flatMap((value) =>
    typeof value === 'number'
      ? [value, round(value), round(value, 1)]
      : (value.match(/\d+/g) ?? []).map(Number),
  );
  const allowed = new Set([1, 2, 3, ...told]);
  const written = text.match(/\d+(?:[.,]\d+)?/g) ?? [];
  return written.every((number) => allowed.has(Number(number.replace(',', '.'))));
}
