import { round } from '#/core/read';
import { capitalise, facts } from '#/core/text';
import { percentText } from '#/i18n/figure';
import { fmtMoney, moneyForOthers } from '#/i18n/money';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { formatTemp, resolveTempUnit } from '#/i18n/temperature';
import { fmtTime } from '#/i18n/time';
import type { FreeDayPlan } from '#/rules/freeday/plan';
import type { WeatherHint } from '#/rules/freeday/weather';
import type { PrintableDoc } from '#/rules/records/printed';
import type { NearPlace } from './useFreeDayPlan';

/** "24 °C y buen tiempo" */
export function weatherLineFor(hint: WeatherHint | null, tempUnit?: unknown): string {
  if (!hint) return '';
  const isWet = hint.kind === 'rain' || hint.kind === 'storm';
  return facts(
    t(`freeDay.weather.${hint.kind}`),
    isWet && hint.rainPct !== null && percentText(round(hint.rainPct)),
    hint.tempC !== null && formatTemp(hint.tempC, resolveTempUnit(tempUnit)),
  );
}

/** The cost of the day: nothing, an amount, or a range. On paper amounts have their full sign. */
export function costLabel(
  { costMin, costMax }: Pick<FreeDayPlan, 'costMin' | 'costMax'>,
  currency: string,
  write = fmtMoney,
): string {
  if (costMax <= 0) return t('freeDay.cost.free');
  if (costMin <= 0) return t('freeDay.cost.upTo', { cost: write(costMax, currency) });
  if (costMin === costMax) return t('freeDay.cost.about', { cost: write(costMax, currency) });
  return t('freeDay.cost.between', { from: write(costMin, currency), to: write(costMax, currency) });
}

/** The plan as a page for printing or sharing. */
export function printedFreeDay(
  plan: FreeDayPlan,
  {
    places,
    hint,
    currency,
    date,
    tempUnit,
  }: {
    places: readonly NearPlace[];
    hint: WeatherHint | null;
    currency: string;
    date: string;
    tempUnit?: unknown;
  },
): PrintableDoc {
  const { book, listen } = plan;
  const listed = (items: readonly string[]) => items.map((item) => `• ${item}`).join('\n');
  return {
    title: pick(plan.titleEs, plan.titleEn),
    fields: [
      { label: t('freeDay.printed.day'), value: date },
      { label: t('freeDay.printed.weather'), value: weatherLineFor(hint, tempUnit) },
      { label: t('freeDay.printed.cost'), value: capitalise(costLabel(plan, currency, moneyForOthers)) },
    ].filter(({ value }) => value),
    sections: [
      {
        heading: t('freeDay.plan.title'),
        body: plan.steps.map(({ time, text }) => facts(fmtTime(time) || time, text)).join('\n'),
      },
      { heading: t('freeDay.plan.take'), body: listed(plan.checklist) },
      {
        heading: t('freeDay.plan.near'),
        body: listed(places.map(({ name, address, phone }) => facts(name, address, phone))),
      },
      {
        heading: t('freeDay.plan.media'),
        body: listed([
          ...(book ? [facts(book.title, book.author)] : []),
          ...(listen ? [facts(listen.title, listen.by)] : []),
        ]),
      },
    ].filter(({ body }) => body),
  };
}
