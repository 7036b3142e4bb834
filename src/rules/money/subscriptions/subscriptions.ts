import { addDays, type DayKey, dayKey, dayOf } from '#/core/days';
import { round } from '#/core/read';
import { sum } from '#/core/stats';
import { hasAnyWord } from '#/core/text';
import {
  BUNDLES,
  CATALOG_CURRENCIES,
  ENOUGH,
  OTHER_SERVICE,
  SERVICE_KINDS,
} from '#/data/money/subscriptions';
import { resolveCurrency } from '#/i18n/money';
import { daysHeard } from '#/rules/today/activeDays';
import { money, total } from '../amount';
import type { Subscription } from '../record';
import { annualFromCadence, monthlyFromCadence } from './cadence';
import { matchCatalogEntry } from './catalog';
import { nextRenewal } from './renewal';

const UNUSED_AFTER_DAYS = 60;

/** Marked as not used, or not used for so long. Of weeks without the app nobody knows whether it was. */
export function isUnused(
  { used, lastUsedISO }: Pick<Subscription, 'used' | 'lastUsedISO'>,
  activeDays: readonly DayKey[],
  today: DayKey = dayKey(),
): boolean {
  const lastUsed = dayOf(lastUsedISO);
  return used === false || (lastUsed !== null && daysHeard(activeDays, lastUsed, today) > UNUSED_AFTER_DAYS);
}

type Priced = Pick<Subscription, 'amount' | 'cadence'>;

/** What one costs in a year, in whole units: 12 × 10,99 is 132. So what stands in a list adds up to its sum. */
export const yearly = ({ amount, cadence }: Priced): number => round(annualFromCadence(amount, cadence));

/** What all of them cost in a year, and in a month. */
export const yearlyOfAll = (subscriptions: readonly Priced[]): number => sum(subscriptions.map(yearly));
export const monthlyOfAll = (subscriptions: readonly Priced[]): number => yearlyOfAll(subscriptions) / 12;

/** What a service is for: as the catalogue says, else as its name sounds. */
export function serviceKind(name: string): { key: string; icon: string } {
  const key =
    matchCatalogEntry(name)?.category ??
    Object.keys(SERVICE_KINDS).find((kind) => hasAnyWord(name, SERVICE_KINDS[kind]!.words));
  return key && SERVICE_KINDS[key] ? { key, icon: SERVICE_KINDS[key].icon } : OTHER_SERVICE;
}

type Listed = Pick<Subscription, 'id' | 'name' | 'amount' | 'cadence'>;

/** Services that do the same: the dearest stays, the others could go. */
export type Overlap<T extends Listed = Listed> = { kind: string; keep: T; drop: T[]; annualSavings: number };

/** Services of a kind that are more than one needs, the largest saving first. */
export function overlapsOf<T extends Listed>(subscriptions: readonly T[]): Overlap<T>[] {
  const paid = subscriptions.filter((one) => one.name && yearly(one) > 0);
  return Object.entries(ENOUGH)
    .flatMap(([kind, enough]): Overlap<T>[] => {
      const [keep, ...drop] = paid
        .filter(({ name }) => serviceKind(name).key === kind)
        .sort((a, b) => yearly(b) - yearly(a));
      return keep && drop.length >= enough ? [{ kind, keep, drop, annualSavings: yearlyOfAll(drop) }] : [];
    })
    .sort((a, b) => b.annualSavings - a.annualSavings);
}

/** Much more than a service usually costs: perhaps a larger plan than is needed. */
const TOO_DEAR = 1.3;
const LEAST_GAP = 2;

export type Advice =
  | { type: 'dear'; name: string; monthly: number; usual: number; annualSavings: number }
  | { type: 'bundle'; name: string; parts: string[]; monthly: number; annualSavings: number };

/** Whether the catalogue's prices say anything in a currency. */
export const isCatalogPriced = (currency: string): boolean =>
  CATALOG_CURRENCIES.includes(resolveCurrency(currency).code);

/** What could be paid less for, the largest saving first. */
export function adviceFor(subscriptions: readonly Listed[], currency: string): Advice[] {
  if (!isCatalogPriced(currency)) return [];
  const known = subscriptions.flatMap(({ name, amount, cadence }) => {
    const entry = matchCatalogEntry(name);
    const monthly = money(monthlyFromCadence(amount, cadence));
    return entry && monthly > 0 ? [{ name, monthly, id: entry.id, usual: entry.typicalAmount }] : [];
  });
  const dear = known
    .filter(({ monthly, usual }) => monthly >= usual * TOO_DEAR && monthly - usual >= LEAST_GAP)
    .map(
      ({ name, monthly, usual }): Advice => ({
        type: 'dear',
        name,
        monthly,
        usual,
        annualSavings: money((monthly - usual) * 12),
      }),
    );
  const bundles = BUNDLES.flatMap(({ name, parts, monthly }): Advice[] => {
    const held = parts.flatMap((part) => known.find(({ id }) => id === part) ?? []);
    const annualSavings = money((total(held.map((one) => one.monthly)) - monthly) * 12);
    return held.length > 1 && annualSavings > 0
      ? [{ type: 'bundle', name, parts: held.map((one) => one.name), monthly, annualSavings }]
      : [];
  });
  return [...dear, ...bundles].sort((a, b) => b.annualSavings - a.annualSavings);
}

/** What a trial costs once it has ended is still news for so long. */
const TRIAL_ENDED_DAYS = 3;

/** A charge that is to come, or a trial that ends and then costs something. */
export type Upcoming<T> = { subscription: T; day: DayKey; isTrial: boolean };

/** What each subscription charges next, the earliest first. */
export const upcoming = <T extends Pick<Subscription, 'cadence' | 'anchorISO' | 'trialEndsISO'>>(
  subscriptions: readonly T[],
  today: DayKey,
): Upcoming<T>[] =>
  subscriptions
    .flatMap((subscription): Upcoming<T>[] => {
      const trial = dayOf(subscription.trialEndsISO);
      if (trial && trial >= addDays(today, -TRIAL_ENDED_DAYS))
        return [{ subscription, day: trial, isTrial: true }];
      const day = nextRenewal(subscription, addDays(today, -1));
      return day ? [{ subscription, day, isTrial: false }] : [];
    })
    .sort((a, b) => (a.day < b.day ? -1 : a.day > b.day ? 1 : 0));
