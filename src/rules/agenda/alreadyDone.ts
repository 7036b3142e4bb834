import { dayKey, MINUTE } from '#/core/days';
import { fold } from '#/core/text';
import { isMedicine } from '#/data/health/medicines';
import { atHour } from './dayReading';
import type { DateParseResult } from './naturalDate';
import { foldInPlace, phrase, readPhrases } from './phrases';
import { localText } from './record';
import { LENGTH, lengthSaid } from './timeReading';
import { usualHours } from './usualHours';

/** "Tomé paracetamol a las 9", "gave Leo his syrup at 8" */
const DONE = phrase(
  [
    '(?<=^\\s*(?:ya |hoy |today )?)(?:(?:me|le|les|nos|se) )?(?:(?:lo|la|los|las) )?(?:(?:he|hemos|ha|han) (?:tomado|dado|puesto|pinchado|inyectado)|tome|tomamos|di|dimos|dio|puse|pinche)',
    "(?<=^\\s*(?:(?:i|we|he|she)(?:['’]ve| have|['’]s| has)? )?(?:(?:just|already|today) )?)(?:took|taken|gave|given|had|injected)",
  ].join('|'),
);
/**
 * With a medicine also behind whoever took it: "Leo ha tomado su Dalsy", but not "que papá tome la pastilla". "Leo tomo" lacks
 * its accent; "me tomo" doesn't.
 */
const DOSE_TAKEN = phrase(
  [
    '(?:he|hemos|ha|han) (?:tomado|dado|puesto|pinchado|inyectado)|(?<!(?<![a-z])que .*)tome|(?<=[a-z] )(?<!(?<![a-z])(?:me|yo) )tomo|di|dio|dieron|puse|pinche',
    'took|gave|had|injected|(?<!(?:be|get|being) )(?:taken|given)',
  ].join('|'),
);
/** "Took it at 11", "se lo di a las 8" */
const IT = phrase(
  '(?:took|gave|taken|given|had) (?:it|them|one|another)|(?:lo|la|los|las) (?:(?:he|ha|hemos) )?(?:tom|d)(?:e|i|o|io|ado)',
);
export function isDone(line: string): boolean {
  const said = foldInPlace(line);
  return DONE.test(said) || (DOSE_TAKEN.test(said) && isMedicine(said));
}
const AGO = [phrase(`hace ${LENGTH}`), phrase(`${LENGTH} ago`)];

/** "Tomé ibuprofeno hace 2 horas" */
export function doneBefore(line: string, now: Date): { title: string; date: string } | null {
  const phrases = readPhrases(line);
  if (!AGO.some(phrases.has) || !isDone(line)) return null;
  for (const ago of AGO) {
    const minutes = phrases.take(ago, lengthSaid);
    if (minutes)
      return { title: phrases.title(), date: localText(new Date(now.getTime() - minutes * MINUTE)) };
  }
  return null;
}

/** What was taken or given was at the last such hour. Half the day later somebody else would think that it is still due. */
export function lastSuch(
  line: string,
  { date, confidence, hasTime, isEitherHalf }: DateParseResult,
  now: Date,
): Date | null {
  // "Tonight mom gave me a pill" names its hour.
  const isNamed = confidence === 'high' && !isEitherHalf;
  const isLater = confidence === 'high' && date && dayKey(date) > dayKey(now);
  if (!date || !hasTime || isNamed || isLater || date <= now || !isDone(line)) return null;
  const usual = usualHours(fold(line));
  const isAtNight = usual.isAlsoAtNight || isMedicine(line) || IT.test(fold(line));
  const { from, last } = isAtNight ? { from: 0, last: 24 } : usual;
  const step = isEitherHalf ? 12 : 24;
  const times = [1, 2, 3].map((many) => atHour(date, date.getHours() - many * step, date.getMinutes()));
  const isUsual = (time: Date) =>
    !isEitherHalf || (time.getHours() >= Math.min(from, 8) && time.getHours() <= last);
  return times.find((time) => time <= now && isUsual(time)) ?? null;
}
