import { isDayKey, readDate } from '#/core/days';
import { attempt, isRecord } from '#/core/read';
import { facts } from '#/core/text';
import { isEN } from '#/i18n/language';
import { t } from '#/i18n/t';
import { formatDate, formatTime, uses24h } from '#/i18n/time';
import { type ActivityLogEntry, type BiText, readBiText } from './record';

export const ACTIVITY_LOG_MAX = 500;

/** Older entries say "money" where the budget is meant. */
export const moduleOfEntry = ({ module }: Pick<ActivityLogEntry, 'module'>): string =>
  module === 'money' ? 'budget' : module || 'otros';

/** The log with what just happened at its head. */
export function addActivity(log: readonly ActivityLogEntry[], entry: ActivityLogEntry): ActivityLogEntry[] {
  const others = log.filter((known) => known.id !== entry.id);
  const at = others.findIndex((known) => known.createdAt <= entry.createdAt);
  const place = at < 0 ? others.length : at;
  return [...others.slice(0, place), entry, ...others.slice(place)].slice(0, ACTIVITY_LOG_MAX);
}

/** A day or moment, as it was logged: only when it is read is known how to write it. */
const MOMENT = /^\d{4}-\d\d-\d\d(?:T[\d:.]+(?:Z|[+-][\d:]+)?)?$/;

/** A text that may come in both languages, in the one asked for; a date in words. */
export function resolveBiText(text: BiText = '', en: boolean = isEN()): string {
  const told = typeof text === 'string' ? text : text[en ? 'en' : 'es'];
  return MOMENT.test(told) ? facts(formatDate(told), told.includes('T') && formatTime(told)) : told;
}

export type DetailRow = { key: string; value: string };

/** What only the app needs: older actions get their title from it. */
const UNSAID = ['toolId', 'params', 'message'];

/** The facts of an entry, a row each, told in both languages or in one. Lists and records among them are left out. */
export function flattenDetail(told: unknown, en: boolean = isEN()): DetailRow[] {
  const side = isRecord(told) ? told[en ? 'en' : 'es'] : undefined;
  const detail = isRecord(side) ? side : told;
  if (!isRecord(detail)) {
    const text = readBiText(detail);
    return text ? [{ key: '', value: resolveBiText(text, en) }] : [];
  }
  return Object.entries(detail).flatMap(([key, value]) => {
    const text = UNSAID.includes(key) ? null : readBiText(value);
    return text ? [{ key, value: resolveBiText(text, en) }] : [];
  });
}

/** The day and time of a moment in full, or the day if that is all that is known; empty for what is none. */
export function absTime(moment: string, en: boolean = isEN()): string {
  const date = readDate(moment);
  if (!date) return '';
  return attempt(
    () =>
      date.toLocaleString(en ? 'en-US' : 'es-ES', {
        dateStyle: 'long',
        ...(!isDayKey(moment) && { timeStyle: 'short', hour12: !uses24h() }),
      }),
    () => date.toISOString(),
  );
}

/** An entry as plain text for the share sheet. */
export function activityShareText(
  entry: Pick<ActivityLogEntry, 'title' | 'subtitle' | 'detail' | 'createdAt'>,
  { brand = t('brand.name'), en = isEN() }: { brand?: string; en?: boolean } = {},
): string {
  const head = [resolveBiText(entry.title, en), resolveBiText(entry.subtitle, en)];
  const facts = flattenDetail(entry.detail, en).map(({ key, value }) => (key ? `${key}: ${value}` : value));
  return [head, facts, [absTime(entry.createdAt, en)], [`— ${brand}`]]
    .map((lines) => lines.filter(Boolean).join('\n'))
    .filter(Boolean)
    .join('\n\n');
}
