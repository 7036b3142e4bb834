import { isEN as inEnglish } from '#/i18n/language';
import { t } from '#/i18n/t';
import { atHour, readDay } from './dayReading';
import { readPhrases } from './phrases';
import { localText } from './record';
import { readTime } from './timeReading';

export type NLEventResult = {
  title: string;
  /** Local "YYYY-MM-DDTHH:MM". */
  dateISO: string;
  /** False where nine in the morning stands in for a time. */
  hasTime: boolean;
};

const DEFAULT_HOUR = 9;

/** Today's own weekday is today; "next" adds a week. */
const thisWeekday = (ahead: number, saysNext: boolean): number => ahead + (saysNext ? 7 : 0);

/**
 * An event from one typed line. Both languages are understood at once; the language of the app only settles
 * which way round "3/4" is read.
 */
export function parseNLEvent(
  text: string,
  { now = new Date(), isEN = inEnglish() }: { now?: Date; isEN?: boolean } = {},
): NLEventResult | null {
  const phrases = readPhrases(text);
  const time = readTime(phrases, { isTerse: true });
  const day = readDay(phrases, {
    now,
    grammars: isEN ? ['en', 'es'] : ['es', 'en'],
    weekday: thisWeekday,
    isTerse: true,
  });
  if (!time && !day) return null;
  const hasPassed = day && atHour(day.date, 24) <= now;
  const date = (hasPassed && day.nextYear) || day?.date || atHour(now, 24 * (time?.fromToday ?? 0));
  const start = atHour(date, time?.hour ?? DEFAULT_HOUR, time?.minute);
  return {
    title: phrases.title() || t('agenda.event.untitled', { lng: isEN ? 'en' : 'es' }),
    dateISO: localText(start),
    hasTime: time !== null,
  };
}
