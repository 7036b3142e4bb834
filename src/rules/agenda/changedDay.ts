import { DATE_WORDS } from '#/data/agenda/dateWords';
import { anyOf, foldInPlace, phrase } from './phrases';

const { es, en } = DATE_WORDS;
const MONTH = anyOf([es, en].flatMap(({ months }) => months.flat()));
const NAMED = anyOf(
  [es, en].flatMap(({ weekdays, shortWeekdays, days }) => [
    ...weekdays,
    ...shortWeekdays.flat(),
    ...Object.keys(days),
  ]),
);
const NUMBER = '\\d{1,2}(?:st|nd|rd|th)?';
const OF_MONTH = `${NUMBER} (?:de |of )?${MONTH}|${MONTH} ${NUMBER}`;
/** "Jueves 12", "12 de marzo", "the 12th" */
const DAY = `(?:(?:el|este|the|on|this|next|dia) ){0,2}(?:${NAMED}(?:,? (?:${OF_MONTH}|${NUMBER}))?|${OF_MONTH}|${NUMBER}(?![\\d:.]|\\s?(?:h|[ap]m)\\b))`;
const HOUR = '(?: a las? \\d{1,2}(?:[:.]\\d\\d)?| at \\d{1,2}(?:[:.]\\d\\d)?(?: ?[ap]m)?)?';

const MOVED =
  '(?:traslad|cambi|aplaz|adelant|retras|atras|reprogram|reagend|posterg)ad[oa]s?|movid[oa]s?|pospuest[oa]s?|re-?scheduled|moved|changed|postponed|pushed(?: back)?|put back|brought forward|shifted|switched|bumped';
const MOVES =
  'pasan?|cambian?|trasladan?|aplazan?|adelantan?|retrasan?|atrasan?|mueven?|posponen?|moves|changes|shifts';
const TO_MOVE =
  'cambiar|mover|pasar|trasladar|aplazar|adelantar|retrasar|posponer|change|move|shift|switch|re-?schedule|push|postpone';
const IS = '(?:(?:se )?(?:ha sido|ha|queda|es|esta|has been|was|is|got|been) )?';

const AN_HOUR = '\\d{1,2}(?:[:.]\\d\\d)?(?: ?[ap]m| (?:y|menos) (?:media|cuarto))?';
const DAY_OR_HOUR = phrase(`${DAY}|${AN_HOUR}`);
/** "La clase pasa de las 5 a las 6", "piano moved from 5 to 6 on Thursday" */
const NEW_HOUR = phrase(
  `${IS}(?:(?:se )?(?:${MOVES})|${MOVED}) (?:(?:de las?|from) ${AN_HOUR} )?(?:a(?= las? \\d)|(?<at>to)(?= ${AN_HOUR}(?:\\s*$|[,;]| (?:on|this|next|instead|${NAMED})(?![a-z]))))`,
);

/** What a sentence says of the day on which something no longer takes place. `now` stays: it names the new one. */
const CHANGES: readonly RegExp[] = [
  // "Cita trasladada del 12 al 19 de marzo", "la reunión del jueves pasa al viernes"
  `(?:(?:del?|on) ${DAY}${HOUR} )?${IS}(?:(?:se )?(?:${MOVES})|${MOVED}) (?:(?:del?|from) ${DAY}${HOUR} )?(?:al?|para(?: el)?|to)(?= (?<now>${DAY}))`,
  // "La clase del jueves es el viernes"
  `(?<=\\S )(?:del|de(?! \\d)) ${DAY}${HOUR} (?:ahora )?es(?= (?<now>${DAY}))`,
  // "Se cambia la cita del lunes al martes", "move the dentist from Thursday to Friday"
  `(?<=(?<![a-z])(?:${MOVES}|${TO_MOVE})(?: \\S+){1,4} )(?:del?|from) ${DAY}${HOUR} (?:al?|to)(?= (?<now>${DAY}))`,
  // "Dentist isn't tomorrow it's Thursday", "no el viernes sino el sábado"
  `(?:(?:ya )?no es|is not|isn['’]?t|isnt|not?) ${DAY}${HOUR}[,;]? (?:it['’]?s|its|it is|but|es|sino|(?:que )?es)(?= (?<now>${DAY}))`,
  `(?<=\\S\\s*)not? ${DAY}${HOUR},(?= (?<now>${DAY}))`,
  // "El martes no, el miércoles", "not Tuesday, Wednesday"
  `${DAY}${HOUR} no,(?= (?<now>${DAY}))`,
  `(?<=^\\s*)not ${DAY}${HOUR},(?= (?<now>${DAY}))`,
  // "Thursday instead of Wednesday"
  `(?:en (?:vez|lugar) de|instead of|rather than) ${DAY}`,
  `en (?:vez|lugar) del ${DAY}`,
  'en (?:vez|lugar) de (?:a )?las? \\d{1,2}(?:[:.]\\d\\d)?',
  // "La reunión no es a las 4 sino a las 5", "dinner isn't at 7, it's at 8"
  `(?:ya )?no es a las? ${AN_HOUR}[,;]? (?:sino|(?:(?:que|ahora) )?es)(?= a las? \\d)`,
  `(?:is not|isn['’]?t|isnt|not?)(?: (?:longer|any ?more))? at ${AN_HOUR}(?: any ?more)?[,;]? (?:but|it['’]?s|its|it is)(?: now)?(?= at \\d)`,
  // "Cena a las 7, no a las 6"
  `(?<=(?:las?|at) \\d[^.;]*\\s)not? (?:a las?|at) ${AN_HOUR},?`,
  // "Cena el 14, no el 13"
  `(?<=${DAY}${HOUR}[^.;]*)(?:y |and )?not? ${DAY}(?=\\s*(?:$|[,.;)]|a las? |at ))`,
].map(phrase);

/** Most sentences have none of these, and needn't be searched for the rest. */
const MAY_CHANGE = phrase(
  `es|not?|isn['’]?t|isnt|en vez|en lugar|instead|rather|(?:se )?(?:${MOVES})|${MOVED}|${TO_MOVE}`,
);

/** "Cena el 14, no el 13": the sentence without the day that no longer holds. */
export function asItHolds(sentence: string): string {
  let [line, folded] = [sentence, foldInPlace(sentence)];
  if (!MAY_CHANGE.test(folded)) return sentence;
  const hour = NEW_HOUR.exec(folded);
  if (hour) {
    line = `${line.slice(0, hour.index)}${hour.groups!.at ? 'at' : 'a'}${line.slice(hour.index + hour[0].length)}`;
    folded = foldInPlace(line);
  }
  for (const change of CHANGES) {
    const found = change.exec(folded);
    if (!found) continue;
    const end = found.index + found[0].length;
    const isSpanish = /\b(?:al?|para|es|sino)$/.test(found[0]);
    const next = found.groups?.now ?? '';
    const isBare = /^\d/.test(next);
    // "Dinner changed to 6 people"
    if (!isSpanish && /^\d+$/.test(next)) continue;
    // "Pasa al 20" is "el 20".
    const left = `${line.slice(0, found.index)} ${isBare ? (isSpanish ? 'el ' : 'the ') : ''}${line.slice(end)}`;
    if (!DAY_OR_HOUR.test(foldInPlace(left))) continue;
    line = left.replace(/\s+/g, ' ').replace(/^ |[ ,;]+$/g, '');
    folded = foldInPlace(line);
  }
  return line;
}
