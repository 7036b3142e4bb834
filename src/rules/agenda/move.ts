import {
  addDays,
  addYears,
  type DayKey,
  dayKey,
  MINUTE,
  mondayOf,
  parseDay,
  weekdayIndex,
} from '#/core/days';
import { rememberText } from '#/core/remember';
import { fold, wordsOf } from '#/core/text';
import { NUMBERS_SAID } from '#/data/agenda/dateWords';
import { eventsBetween } from './calendar';
import { DAY, MOVES, NOT } from './changedDay';
import { A_MONTH, A_WEEKDAY, atHour, readWeek } from './dayReading';
import { isHourOpen } from './filed';
import { daysOf, readMoment } from './naturalDate';
import { anyOf, type Found, phrase, readPhrases } from './phrases';
import { type AgendaEvent, localText, momentOf } from './record';
import { LENGTH, lengthSaid, TODAYS_PART } from './timeReading';
import type { TypedEvent } from './typedEvent';
import { movedHour } from './usualHours';

/** An appointment that moves, and when it takes place instead. `rest` is what else the line says: "comprar pan". */
export type AgendaMove = { event: AgendaEvent; date: string; rest?: string };

/** What a move still lacks: which appointment is meant, or when it shall be. */
export type MoveQuestion = { asks: 'what'; when: string } | { asks: 'when'; event: AgendaEvent };

/** Words before the new day or hour. `NOT` are those before the one that no longer holds. */
const TO = 'al?|para|hasta|to|until|till?|for|is|es|starts|empieza|now|ahora|mejor|puesto';
/** A line is read in pieces, each from one of these words to the next: "el dentista pasa", "al viernes", "a las 10". */
const PIECES = new RegExp(`(?=(?<!\\b(?:not?|no es|of|de) )\\b(?:${TO})\\b|\\b(?:${NOT})\\b)`);
const BEGINS = new RegExp(`^(?:(?<to>${TO})|${NOT})\\b`);
/** What is left of such a word if a day or an hour was read right behind it. */
const READ = new RegExp(`^(?:${TO}|${NOT})?\\s{2,}`);

const POLITE =
  /^(?:(?:pl(?:ea)?se?|porfa|oye|hola|hey|hi|ok|vale|(?:can|could|would) (?:you|u|we|i)|(?:(?:i|we) )?(?:need|want|have|had|got) to|i'd like to|(?:(?:me|nos) )?(?:puedes|podrias|podemos)|quiero|queremos|quisiera|necesito|hay que|tengo que|tenemos que)\W+)+/;
/** A line that begins so asks for a move. "Cambiar de dentista" doesn't, nor do "movieron el examen" and "shift 7 to 3". */
const REQUEST = new RegExp(
  `^(?:(?:me|nos) )?(?!\\w+(?:[ai]d[oa]s?|ed|[ae]n|ron)\\b)(?:${MOVES}|bring)\\b(?! \\d| de (?!hora|dia))`,
);
/** Any other line may tell of one. "Work shift for Friday" doesn't. */
const CHANGE = new RegExp(
  `\\b(?!(?:shift|change|push|swap|delay)s?\\b)(?:${MOVES}|${NOT}|mejor|actually|now|ahora|this week|esta semana|l[oa] han puesto|(?:back|forward) to)\\b`,
);
const EARLIER = /\b(?:adelant|forward|earlier|up(?= to\b|\s*$)|antes|mas temprano)/;
const LATER =
  /\b(?:aplaz|a?tras|retras|pospon|pospues|posterg|postpon|push|delay|back|extend|later|mas tarde)/;
/** "Yoga moves to Thursdays" tells more than of one day. */
const EACH = /\b(?:cada|todos|a los|every|each|\w+days)\b/;
/** "My late shift is now till 10pm" and "is 1pm to 10pm now" tell how long it lasts. */
const LASTS =
  /\b(?:hasta|until|till?)\b|\b(?:is|es|now|ahora) (?:(?:de|from) )?(?:las )?\d\S*(?: [ap]m)?(?: (?:a|to) |-)(?:las )?\d/;
/** "Una hora", "2 days", "an hour earlier"; but "19h" is an hour of the day. */
const BY = phrase(
  `(?:(?:en|by) )?(?!(?:[6-9]|\\d\\d)\\s?h(?![a-z]))(?:${LENGTH}|(?<many>\\d{1,2}|una?|a|${anyOf(Object.keys(NUMBERS_SAID))}) (?:(?<days>dias?(?! \\d)|days?)|semanas?|weeks?))(?! (?:on|from) )(?<side> mas tarde| mas temprano| antes| later| earlier)?`,
);
/** How many minutes later that is; earlier is below 0. Which way "mueve el dentista una hora" goes, nobody knows: 0. */
function minutesLater(by: Found, line: string): number {
  const { many, days, side = line } = by;
  const minutes = many ? (NUMBERS_SAID[many] ?? (Number(many) || 1)) * (days ? 1 : 7) * 1440 : lengthSaid(by);
  return minutes * (EARLIER.test(side) ? -1 : Number(LATER.test(side)));
}
const OLD_DAY = `(?:${DAY}|${TODAYS_PART.source})`;
/** "Can't do gym tomorrow, Thursday instead", "esta tarde no puedo ir a yoga, mejor el jueves" */
const CANNOT = new RegExp(
  `^(${OLD_DAY},? )?(?:(?:i|we) )?(?:can['’]?t|cannot|no (?:puedo|podemos)) (?:do|make|go to|ir( ${OLD_DAY})? al?) (.+)[,.] (?:mejor (.+)|(.+) instead)$`,
);
/** "Mover dentista viernes", "change yoga 6:30": a day or an hour right behind a name. */
const BEHIND_NAME = new RegExp(
  `^(\\w+ .+?(?<!\\b(?:del?|el|este|this|on|the|next|at|las?))) (?=(?:${A_WEEKDAY}|\\d[\\d:]*)\\b)`,
);
/** "My prof moved the midterm": who does it may be anybody. */
const WHO =
  /^(?:(?:el|la|mi|the|my|our) )?(?!nadie|nobody)(?<who>\w{3,}) (?:(?:(?:me|nos) )?ha (?:\w+ )?\w+do|(?:has |just )?\w+ed)\b/;

/** So long after its beginning somebody who is late may still push an appointment back. */
const LATE = 30 * MINUTE;

/** What may stand beside a move and tells nothing. "Que", "if" and "before" do. */
const SMALL = new Set(
  wordsOf(`
    el la los las lo le me nos se mi mis nuestro nuestra un una de del con en y para ya ha han he hemos sido es esta queda sera
    puesto hago tengo ahora mejor porfa gracias pero empieza
    the an my our us i we you u it he she they has have had been be got get getting was is are will with at on of in and for
    from let do please pls thanks just so ok now actually instead put bring brought back up forward to ve w but starts
  `),
);
/** What may stand there as well, but also be the name of an appointment. */
const OF_MOVE = new RegExp(
  `^(?:${MOVES}|cita|hora|dia|fecha|cambio|paso|adelanto|retraso|recorrer|appointment|appt|time|date)$`,
);

/** "Dentist" means the dentista as well, and "fisio" the fisioterapia. */
const isLike = (one: string) => (other: string) => {
  const [short, long] = one.length < other.length ? [one, other] : [other, one];
  return short === long || (short.length > 4 && long.startsWith(short));
};
/** "Luis" isn't "Cena con Luis", but "the dentist" may be "Appointment with the dentist". */
const BESIDE =
  /(?<!^(?:cita|clase|examen|appointment|appt|class|lesson|exam)) (?:con|del?|en|para|with|at|for|in|a|to|of) .*$/;

const ownWords = (title: string): string[] => wordsOf(fold(title).replace(BESIDE, ''));

const A_BARE_HOUR = new RegExp(
  `\\b(to|until|of|not|mejor|(?:vez|lugar) de) (?=\\d{1,2}(?![\\w:./-]| (?:de |of )?${A_MONTH}\\b))`,
);

/** The day and the hour of a piece, whether they are the new ones, and its other words. */
function readPiece(piece: string, line: string, now: Date) {
  // "Al 20" is "el 20", "la clase de las 5" the one at five, and "move it to 7" names an hour.
  const phrases = readPhrases(
    piece
      .replace(/\b(?:al|del) (?=\d)/, 'el ')
      .replace(/\b(?:de|hasta) (?=las? \d)/, 'a ')
      .replace(A_BARE_HOUR, '$1 at '),
  );
  const today = dayKey(now);
  let bare = '';
  const weekday = (ahead: number, saysNext: boolean) => {
    bare = saysNext || /\b(?:est[ea]|this)\b/.test(piece) ? '' : addDays(today, ahead || 7);
    return ahead || 7;
  };
  const { day, time } = readMoment(phrases, { now, weekday }, true);
  // A week still stands there if none of its days was named.
  const week = readWeek(phrases, daysOf({ now, weekday }));
  const named = day && dayKey(day.nextYear && dayKey(day.date) < today ? day.nextYear : day.date);
  const rest = phrases.rest();
  const begins = READ.test(rest) && (day ?? time ?? week) ? BEGINS.exec(piece) : null;
  // "Dinner on Friday instead" names no other day.
  const isGone = begins ? !begins.groups!.to : /^(?:instead|mejor)$/.test(piece);
  const role = isGone ? 'gone' : begins ? 'new' : 'which';

  /** The day that is meant, said of an appointment on this one. */
  const dayFor = (own: DayKey): DayKey => {
    if (week) return addDays(mondayOf(dayKey(week)), weekdayIndex(own));
    if (!named) return typeof time?.fromToday === 'number' ? addDays(today, time.fromToday) : own;
    // "Move Saturday's dinner to next Saturday"
    if (named === own && role === 'new' && /\b(?:next|proximo|que viene)\b/.test(piece))
      return addDays(own, 7);
    if (named !== bare) return named;
    // A weekday alone is in the appointment's own week, or in the one beside it.
    const inWeek = addDays(mondayOf(own), weekdayIndex(named));
    const near = [0, 7, -7].map((days) => addDays(inWeek, days)).filter((one) => one > today);
    const isMeant = (one: DayKey) => !(one > own ? EARLIER : LATER).test(line);
    return inWeek === own ? own : (near.find(isMeant) ?? near[0]!);
  };
  return { role, dayFor, time, left: wordsOf(begins ? rest.replace(READ, '') : rest) };
}

type Piece = ReturnType<typeof readPiece>;

/** When the appointment takes place by these words, or so much later without a time; null if they mean another one. */
function dateBy(pieces: readonly Piece[], event: AgendaEvent, later: number): string | null {
  const from = momentOf(event.date)!;
  const [days, clocks] = [new Set([dayKey(from)]), new Set([localText(from).slice(11)])];
  const isReplaced = pieces.some(({ role }) => role === 'gone');
  const isOtherDay = pieces.some(({ dayFor }) => dayFor(dayKey(from)) !== dayKey(from));
  const isHourNamed = pieces.some(({ time }) => time && !time.isGuess);
  for (const { role, dayFor, time } of pieces) {
    const isNew = role === 'new' || (role === 'which' && isReplaced);
    // "Tonight's dinner" may be at any hour of the evening.
    const said = time?.isGuess && (!isNew || isHourNamed) ? null : time;
    const day = parseDay(dayFor(dayKey(from)))!;
    const hour = said?.usual ? movedHour(said.hour, event.title, from.getHours(), isOtherDay) : said?.hour;
    const at = localText(atHour(day, hour ?? from.getHours(), said?.minute ?? from.getMinutes()));
    if (!isNew && at !== localText(from)) return null;
    days.add(at.slice(0, 10));
    clocks.add(at.slice(11));
  }
  if (days.size + clocks.size === 2)
    return localText(atHour(from, from.getHours(), from.getMinutes() + later));
  return days.size > 2 || clocks.size > 2 ? null : `${[...days].at(-1)}T${[...clocks].at(-1)}`;
}

function readPart(part: string, agenda: readonly AgendaEvent[], now: Date): AgendaMove | MoveQuestion | null {
  // "I have to move the haircut, but nobody answers"
  if (/\b(?:but|pero)$/i.test(part) && POLITE.test(fold(part))) return null;
  const asked = fold(part)
    .replace(/\bpor favor\b/g, 'porfa')
    .replace(/\bal final\b(?! del?\b)/g, 'actually')
    .replace(/['’]s\b/g, ' is')
    .replace(/^\W+/, '')
    .replace(CANNOT, 'move$2 $1$3 to $4$5')
    .replace(POLITE, '');
  const line = asked.replace(BY, '');
  const by = BY.exec(asked)?.groups as Found | undefined;
  const later = by ? minutesLater(by, line) : 0;
  const isRequest = REQUEST.test(line);
  const isTold = (CHANGE.test(line) || by?.side) && !part.endsWith('?');
  if (!(isRequest || isTold) || EACH.test(line) || (LASTS.test(line) && !LATER.test(line))) return null;
  // "Pasar la ITV el jueves" and "cambiar las sábanas para el viernes" are things to do.
  const mayAsk = isRequest && !/^\w+[ae]r\b/.test(fold(part));
  const said = line.split(PIECES);
  const pieces = said.map((piece) => readPiece(piece, line, now));
  // "Extended by an hour" and "extended to 5" tell when it ends.
  if (/\bextend/.test(line) && (by || pieces.some(({ time }) => time))) return null;
  const left = pieces.flatMap((piece) => piece.left).filter((word) => !SMALL.has(word));
  const who = WHO.exec(line)?.groups?.who;
  const isNamed = rememberText((title) => {
    if (!left.some((word) => ownWords(title).some(isLike(word)))) return false;
    return left.every((word) => word === who || OF_MOVE.test(word) || wordsOf(title).some(isLike(word)));
  });
  const [today, minute] = [dayKey(now), localText(now)];
  const latest = localText(new Date(now.getTime() - LATE));
  const isOver = ({ date }: AgendaEvent) => Number(date < latest);
  const named = eventsBetween(agenda, today, addYears(today, 1))
    .filter(({ title, done }) => isNamed(title) && !done)
    .sort((a, b) => isOver(a) - isOver(b) || a.date.localeCompare(b.date));
  for (const event of named) {
    const date = dateBy(pieces, event, later);
    if (date && date !== localText(momentOf(event.date)!)) return date > minute ? { event, date } : null;
    if (date) return mayAsk ? { asks: 'when', event } : null;
  }
  if (isRequest && named.length && pieces.length === 1 && BEHIND_NAME.test(line)) {
    // Only by its whole name: "move car friday" doesn't move the car service, nor "cambiar sábanas viernes" what is called so.
    const [, ...words] = wordsOf(line);
    const others = agenda.filter(({ title }) => ownWords(title).every((word) => words.some(isLike(word))));
    return readPart(line.replace(BEHIND_NAME, '$1 a '), others, now);
  }
  const at = pieces.findIndex(({ role }) => role === 'new');
  const when = pieces.slice(at).some((piece) => piece.left.length) ? '' : said.slice(at).join('');
  // "Pasa a las 5" asks somebody to come.
  return mayAsk && !named.length && /^(?:al? (?!las? )|to )/.test(when) ? { asks: 'what', when } : null;
}

const isMove = (read: AgendaMove | MoveQuestion | null): read is AgendaMove =>
  read !== null && 'date' in read;

/**
 * What a line asks of the agenda, or tells of it: an appointment moves if it is all that the line speaks of, or all that one
 * of its parts does. "My prof won't move the midterm to Monday" has a word too many.
 */
export function readMove(typed: string, agenda: readonly AgendaEvent[], now: Date = new Date()) {
  const line = typed.trim();
  const whole = readPart(line, agenda, now);
  const parts = line.split(/(?<=[,;.!?])\s+(?!(?:but|pero)\b)|(?<=\b(?:but|pero))\s+/i);
  if (isMove(whole) || parts.length === 1) return whole;
  for (const part of parts) {
    const move = readPart(part, agenda, now);
    const rest = parts.filter((one) => one !== part).join(' ');
    if (isMove(move)) return { ...move, rest: rest.replace(/[,;]?(?:\s+(?:but|pero))?$/i, '') };
  }
  return whole;
}

/** The same without questions, for a line that is a new appointment otherwise. */
export function toldMove(typed: string, agenda: readonly AgendaEvent[], now?: Date): AgendaMove | null {
  const read = readMove(typed, agenda, now);
  return isMove(read) ? read : null;
}

/** The appointment as it stands then. Whoever moves it to another day names no hour, if nobody has before. */
export function movedEvent({ event, date }: AgendaMove): TypedEvent {
  const isOpen = isHourOpen(event) && date.slice(11) === event.date.slice(11);
  return { title: event.title, date, ...(isOpen && { placedBy: 'app' }) };
}

/** What follows the coach's question, or its "Done": "el viernes", "no, mejor el sábado". */
export function answeredMove(
  answer: string,
  before: AgendaMove | MoveQuestion,
  agenda: readonly AgendaEvent[],
  now?: Date,
): AgendaMove | null {
  const words = answer.replace(/^(?:(?:no|mejor|actually|make it)\b[\s,.]*)+/i, '');
  if ('when' in before) return toldMove(`mueve ${words} ${before.when}`, agenda, now);
  const { title } = before.event;
  if ('asks' in before) return toldMove(`${title} mejor ${words}`, [before.event], now);
  const moved = agenda.filter((event) => event.title === title && event.date === before.date);
  return words === answer ? null : toldMove(`${title} mejor ${words}`, moved, now);
}
