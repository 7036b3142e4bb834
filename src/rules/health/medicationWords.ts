import { addDays, clockText, type DayKey, dayKey } from '#/core/days';
import { capitalise } from '#/core/text';
import { countWord } from '#/i18n/countWord';
import { onDay } from '#/i18n/dayName';
import { listed } from '#/i18n/listed';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import type { Dose } from '#/rules/today/doses';
import { isContraceptive } from './medication';
import { daysApart } from './medicationTimes';
import type { ZoneGap } from './medicationZone';
import type { Medication } from './record';

/** "Cada 8 horas", "3 veces al día": how often the doses are taken. */
export function frequencyText({
  everyHours,
  timesPerDay,
  times,
}: Pick<Medication, 'everyHours' | 'timesPerDay' | 'times'>): string {
  const days = daysApart(everyHours);
  if (days > 1) return t('meds.everyDays', { count: days });
  if (everyHours) return t('meds.every', { count: everyHours });
  const count = timesPerDay ?? times.length;
  return count ? t('meds.perDay', { count }) : t('meds.asNeeded');
}

/** How much of a course is left; null for one without an end. */
export function remainingText(days: number | null): string {
  if (days === null) return t('meds.left.open');
  if (days < 0) return t('meds.left.over');
  return days ? t('meds.left.days', { count: days }) : t('meds.left.last');
}

const FEMININE = /(?:a|as|[cst]ión|dad|ud)$/i;
const PLURAL = /[ao]s$/i;
const MASCULINE = /^(?:omega|plasma)$/i;

/** A medication as one speaks of it: "la amoxicilina", "los probióticos", "el AAS"; English needs no article. */
function spoken(name: string): string {
  const first = name.split(/\s/)[0] ?? '';
  const isFeminine = FEMININE.test(first) && !MASCULINE.test(first);
  const article = PLURAL.test(first) ? (isFeminine ? 'las' : 'los') : isFeminine ? 'la' : 'el';
  const isWord = /^\p{Lu}\p{Ll}+$/u.test(first);
  return `${article} ${isWord ? first.toLowerCase() + name.slice(first.length) : name}`;
}

const called = (name: string): string => pick(name ? spoken(name) : 'tu medicina', name || 'your medicine');

/** What has to be taken, in a sentence: "la vitamina D y el magnesio", "tres medicinas". One of them may be a child's. */
const together = (names: readonly string[]): string =>
  names.length > 2
    ? pick(`${countWord(names.length)} medicinas`, `${countWord(names.length)} medicines`)
    : listed(names.map(called));

/** "7:30": the hour of a dose as one reads it, without a nought before it. */
export const doseTime = (minutes: number): string => fmtTime(clockText(minutes)).replace(/^0(?=\d:)/, '');

/** "a las 7:30 y 19:30". In Spanish one o'clock is a single hour: "a la 1:00". */
export function atTimes(...minutes: number[]): string {
  const times = minutes.map(doseTime);
  return `${pick(/^1:/.test(times[0] ?? '') ? 'a la' : 'a las', 'at')} ${listed(times)}`;
}

/** "20:00", or "Ayer 20:00" for a dose of last night, which isn't the coming one of that hour. */
export const doseClock = ({ time, sortKey }: Pick<Dose, 'time' | 'sortKey'>): string =>
  sortKey < 0 ? `${t('common.yesterday')} ${fmtTime(time)}` : fmtTime(time);

/** "A las 15:30, la amoxicilina". */
export const dueText = (names: readonly string[], minutes: number): string =>
  `${capitalise(atTimes(minutes))}, ${together(names)}`;

/** "La amoxicilina era a las 15:30". */
export function lateText(names: readonly string[], minutes: number): string {
  const isPlural = names.length > 1 || (PLURAL.test(names[0]?.split(/\s/)[0] ?? '') && pick(true, false));
  return t('meds.late', {
    count: isPlural ? 2 : 1,
    what: capitalise(together(names)),
    when: atTimes(minutes),
  });
}

type Missed = Pick<Dose, 'name' | 'sortKey'>;

/**
 * Missed doses in a sentence: "La amoxicilina era a las 15:30." If their hours differ, each is named with its own, or one
 * of them would be forgotten.
 */
export function missedText(doses: readonly Missed[]): string {
  const at = doses[0]!.sortKey;
  if (doses.some(({ sortKey }) => sortKey !== at)) {
    const named = doses.map(({ name, sortKey }) => `${name || called('')} (${doseTime(sortKey)})`);
    return t('meds.unticked.today', { what: listed(named) });
  }
  const names = doses.map(({ name }) => name);
  // An hour such as "7:30 a. m." already ends with a full stop.
  return lateText(names, at).replace(/\.?$/, '.');
}

const NIGHT = 20 * 60;
/** How the doses of earlier days are spoken of: a pill of 22:00 was last night's, one of the morning wasn't. */
export function whenMissed(
  doses: readonly Pick<Dose, 'day' | 'sortKey'>[],
  today: DayKey = dayKey(),
): 'lastNight' | 'yesterday' | 'earlier' {
  const yesterday = addDays(today, -1);
  if (doses.some(({ day }) => day !== yesterday)) return 'earlier';
  return doses.every(({ sortKey }) => sortKey >= NIGHT) ? 'lastNight' : 'yesterday';
}

/**
 * What to do about missed doses. Whoever missed one may not take it twice; only a contraceptive pill is made up for, as
 * its leaflet says.
 */
export function missedAdvice(doses: readonly Pick<Dose, 'name'>[]): string {
  const pills = [...new Set(doses.map(({ name }) => name))].filter(isContraceptive);
  if (!pills.length) return t('meds.noDouble');
  const isAll = doses.every(({ name }) => isContraceptive(name));
  return [t('meds.pillMissed', { name: listed(pills) }), ...(isAll ? [] : [t('meds.noDoubleOthers')])].join(
    ' ',
  );
}

/** The doses of earlier days that were never ticked, by name and time. */
export function untickedText(
  doses: readonly Dose[],
  today: DayKey = dayKey(),
  /** What was missed since, of which the same sentence advises. */
  later: readonly Dose[] = [],
): string {
  const days = [...new Set(doses.map(({ day }) => day))].sort();
  const missed = days.map((day) => {
    const own = doses.filter((dose) => dose.day === day);
    const what = listed(own.map(({ name, time }) => `${name} (${fmtTime(time)})`));
    return t(`meds.unticked.${whenMissed(own, today)}`, { what, day: onDay(day, today) });
  });
  return [...missed, missedAdvice([...doses, ...later])].join(' ');
}

/** "Tu reloj ha cambiado de hora. Entre la última toma de Keppra y la siguiente pasan 20 horas. Pregunta …" */
export function zoneText(gaps: readonly ZoneGap[]): string {
  const hours = [...new Set(gaps.map((gap) => gap.hours))];
  const said = hours.map((count) => {
    const names = listed(gaps.filter((gap) => gap.hours === count).map(({ name }) => name));
    return t('meds.zone.gap', { names, span: t('meds.hours', { count }) });
  });
  return [t('meds.zone.moved'), ...said, t('meds.zone.ask')].join(' ');
}

/** How far off something is: "en 20 minutos", "hace 2 h 10 min". */
export function distanceText(minutes: number): string {
  const far = Math.abs(minutes);
  if (far < 1) return t('meds.now');
  const [hours, rest] = [Math.floor(far / 60), far % 60];
  const span =
    hours === 0
      ? t('meds.minutes', { count: rest })
      : rest === 0
        ? t('meds.hours', { count: hours })
        : t('meds.hoursMinutes', { hours, minutes: rest });
  return t(minutes > 0 ? 'meds.in' : 'meds.ago', { span });
}
