import { DATE_WORDS } from '#/data/agenda/dateWords';
import { A_MONTH, A_WEEKDAY } from './dayReading';
import { anyOf, foldInPlace, phrase } from './phrases';
import { NOT_COUNTED } from './timeReading';

/** Words with which people tell that something moves, or ask for it. "Pasado mañana" and "el viernes pasado" are days. */
export const MOVES = [
  `(?!pasado manana)(?<!${A_WEEKDAY} (?=pasado(?! al )))(?:traslad|cambi|aplaz|adelant|retras|atras|reprogram|reagend|posterg|pas|mov|muev|pospon)(?:an?|ar|er|as|es|en?|ad[oa]s?|id[oa]s?|aron|ieron|amos|io|(?<=(?<![a-z])(?:se|me|nos) \\w+)o)?(?:me|nos|lo|la)?`,
  'pospuest[oa]s?|(?:mov|chang|postpon|re-?schedul|rearrang)(?:e[ds]?|ing)|(?:push|shift|switch|swap|bump|delay|extend)(?:p?ed|p?ing|e?s)?',
  '(?:put|pushed) back|br(?:ing|ought) forward',
].join('|');
/** Before the day or the hour that no longer holds. */
export const NOT =
  "(?:ya )?no(?: es)?|is not|isn['’]?t|not|instead(?: of)?|rather than|en (?:vez|lugar)(?: del?)?";

const { es, en } = DATE_WORDS;
const NAMED = `(?:${A_WEEKDAY}|${anyOf(Object.keys({ ...es.days, ...en.days }))})`;
const NUMBER = '\\d{1,2}(?:st|nd|rd|th)?';
const OF_MONTH = `${NUMBER} (?:de |of )?${A_MONTH}|${A_MONTH} ${NUMBER}`;
const CLOCK = '\\d{1,2}(?!\\d)(?:[:.]\\d\\d)?(?: ?[ap]m| (?:y|menos) (?:media|cuarto))?';
const HOUR = `(?:(?:a )?las? |at )${CLOCK}`;
/** "Jueves 12", "12 de marzo", "the 12th"; but the numbers of "from 9 to 5" are hours. */
export const DAY = `(?:(?:el|este|the|on|this|next|dia) ){0,2}(?:${NAMED}(?:,? (?:${OF_MONTH}|${NUMBER}))?|${OF_MONTH}|(?:(?<=(?:el|al|del|dia|the) )|(?=\\d+[a-z]))${NUMBER}(?![\\d:.]|\\s?(?:h|[ap]m)\\b))(?: ${HOUR}(?!\\s*$))?`;

/** But "early shift", "oil change from Monday to Thursday" and "house move from 9 to 5" are what takes place. */
const MOVED = `(?!(?:shift|delay)s?(?![a-z])|(?:change|move|moving|swap) from )(?:${MOVES})`;

/** What a sentence says of the day or the hour that no longer holds, if it names another one, too. */
const changes = (when: string, bare = when) => ({
  when: phrase(when),
  gone: [
    // "Dentist isn't tomorrow it's Thursday", "cena el 14, no el 13", "Thursday instead of Wednesday"
    `(?:(?:y|and) )?(?:${NOT}) ${when}[,;]?(?: (?:it['’]?s|it is|but|sino|(?:que |ahora )?es)(?: now)?(?= ${when}))?`,
    // "El martes no, el miércoles"
    `${when} no,`,
    // "Cita trasladada del 12 al 19 de marzo", "la reunión del jueves pasa al viernes", "piano moved from 5 to 6"; but
    // "pasar a las 5 por el súper", "me paso a las 6" and "pasamos a las 6" are something to do.
    `(?:(?:del?|on) ${bare} )?(?:(?:se|me|nos|la|lo|han?|sido|queda|has|been|was|is|got) ){0,3}(?!(?:\\w+[aei]r|(?<=me )\\w+o|(?<!l[ao]s? )\\w+mos) a las? )${MOVED} (?:(?:del?|from) ${bare} )?(?:al?|to|para)(?= ${bare}${NOT_COUNTED})`,
  ].map(phrase),
});
const CHANGES = [
  changes(DAY),
  // "Se cambia la cita del lunes al martes", "la clase del jueves es el viernes"; but not "moving house from …"
  {
    when: phrase(DAY),
    gone: [
      phrase(
        `(?:(?<=(?<![a-z])(?!moving )${MOVED} \\S.* )(?:del?|from) ${DAY} (?:al?|to)|(?<=\\S )del ${DAY} (?:ahora )?es)(?= ${DAY})`,
      ),
    ],
  },
  changes(HOUR, `(?:las? )?${CLOCK}`),
];
/** One that may be a day or an hour, unlike "12 June", "12th" and "5pm". */
const A_NUMBER = new RegExp(`^ (?!${OF_MONTH})(?=\\d+(?![\\da-z]))`, 'i');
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
      const to = /(?:(to)|al?|para)$/.exec(found[0]);
      const next = line
        .slice(found.index + found[0].length)
        .replace(/^ (?=las? \d)/, ' a ')
        .replace(A_NUMBER, to ? (to[1] ? ' at ' : ' el ') : ' ');
      const left = line.slice(0, found.index) + next;
      if (when.test(foldInPlace(left))) line = left.replace(/\s+/g, ' ').replace(/^ |[ ,;]+$/g, '');
    }
  }
  return line;
}
