import { DATE_WORDS } from '#/data/agenda/dateWords';
import { A_MONTH, A_WEEKDAY } from './dayReading';
import { anyOf, foldInPlace, phrase } from './phrases';

/** Words with which people tell that something moves, or ask for it. */
export const MOVES = [
  '(?:traslad|cambi|aplaz|adelant|retras|atras|reprogram|reagend|posterg|pas|mov|muev|pospon)(?:an?|ar|er|as|es|en?|ad[oa]s?|id[oa]s?|aron|ieron|amos|io)?(?:me|nos|lo|la)?',
  'pospuest[oa]s?|(?:mov|chang|postpon|re-?schedul)(?:e[ds]?|ing)|(?:push|shift|switch|swap|bump|delay)(?:p?ed|p?ing|e?s)?',
  '(?:put|pushed) back|br(?:ing|ought) forward',
].join('|');
/** Before the day or the hour that no longer holds. */
export const NOT =
  "(?:ya )?no(?: es)?|is not|isn['’]?t|not|instead(?: of)?|rather than|en (?:vez|lugar)(?: del?)?";

const { es, en } = DATE_WORDS;
const NAMED = `(?:${A_WEEKDAY}|${anyOf(Object.keys({ ...es.days, ...en.days }))})`;
const NUMBER = '\\d{1,2}(?:st|nd|rd|th)?';
const OF_MONTH = `${NUMBER} (?:de |of )?${A_MONTH}|${A_MONTH} ${NUMBER}`;
const CLOCK = '\\d{1,2}(?:[:.]\\d\\d)?(?: ?[ap]m| (?:y|menos) (?:media|cuarto))?';
const HOUR = `(?:(?:a )?las? |at )${CLOCK}`;
/** "Jueves 12", "12 de marzo", "the 12th" */
const DAY = `(?:(?:el|este|the|on|this|next|dia) ){0,2}(?:${NAMED}(?:,? (?:${OF_MONTH}|${NUMBER}))?|${OF_MONTH}|${NUMBER}(?![\\d:.]|\\s?(?:h|[ap]m)\\b))(?: ${HOUR}(?!\\s*$))?`;

/** What a sentence says of the day or the hour that no longer holds, if it names another one, too. */
const changes = (when: string, bare = when) => ({
  when: phrase(when),
  gone: [
    // "Dentist isn't tomorrow it's Thursday", "cena el 14, no el 13", "Thursday instead of Wednesday"
    `(?:(?:y|and) )?(?:${NOT}) ${when}[,;]?(?: (?:it['’]?s|it is|but|sino|(?:que |ahora )?es)(?: now)?(?= ${when}))?`,
    // "El martes no, el miércoles"
    `${when} no,`,
    // "Cita trasladada del 12 al 19 de marzo", "la reunión del jueves pasa al viernes", "piano moved from 5 to 6"
    `(?:(?:del?|on) ${bare} )?(?:(?:se|ha|sido|queda|has|been|was|is|got) ){0,2}(?:${MOVES}) (?:(?:del?|from) ${bare} )?(?:al?|to|para)(?= ${bare})`,
    // "Se cambia la cita del lunes al martes", "la clase del jueves es el viernes"
    `(?:(?<=(?<![a-z])(?:${MOVES}) .*)(?:del?|from) ${bare} (?:al?|to)|(?<=\\S )del ${when} (?:ahora )?es)(?= ${bare})`,
  ].map(phrase),
});
const CHANGES = [changes(DAY), changes(HOUR, `(?:las? )?${CLOCK}`)];
/** One that may be a day or an hour, unlike "12 June". */
const A_NUMBER = new RegExp(`^ (?!${OF_MONTH})(?=\\d)`, 'i');
const MAY_CHANGE = phrase(`${MOVES}|${NOT}|es`);

/** "Cena el 14, no el 13": the sentence without the day that no longer holds. */
export function asItHolds(sentence: string): string {
  if (!MAY_CHANGE.test(foldInPlace(sentence))) return sentence;
  let line = sentence;
  for (const { when, gone } of CHANGES) {
    for (const change of gone) {
      const found = change.exec(foldInPlace(line));
      if (!found) continue;
      // "Pasa al 20" is "el 20", "moved to 5" is "at 5", and "pasa a las 6" is "a las 6".
      const next = line
        .slice(found.index + found[0].length)
        .replace(/^ (?=las? \d)/, ' a ')
        .replace(A_NUMBER, found[0].endsWith('to') ? ' at ' : ' el ');
      const left = line.slice(0, found.index) + next;
      if (when.test(foldInPlace(left))) line = left.replace(/\s+/g, ' ').replace(/^ |[ ,;]+$/g, '');
    }
  }
  return line;
}
