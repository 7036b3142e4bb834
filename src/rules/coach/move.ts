import { addDays, clockText, type DayKey, dayKey, minuteOfDay } from '#/core/days';
import { fold, wordsOf } from '#/core/text';
import { eventsBetween } from '#/rules/agenda/calendar';
import { parseNaturalDateTime } from '#/rules/agenda/naturalDate';
import { type AgendaEvent, localText, momentOf } from '#/rules/agenda/record';

/** An appointment that somebody asks the coach to move, and when it shall be instead. */
export type AgendaMove = { event: AgendaEvent; date: string };

/** "ask": it is clear that something shall be moved, but not what or when. */
export type MoveIntent = AgendaMove | 'ask' | null;

/** Verbs that ask for a move. "No sé qué me pasa" and "I can't move" hold them too, and are no such request. */
const VERB = new RegExp(
  [
    "(?<!\\b(?:me|te|se|le|les|nos|que|lo|no|i|can'?t|cannot|not|don'?t|didn'?t|that|will|it|things) )",
    '\\b(?:(?:mueve|move|pasa|cambia|corre|reprograma|reagenda|pospon|atrasa|adelanta)(?:me|lo|la)?',
    '|re-?schedul\\w*|reagend\\w*|push|postpone|shift|bump|change)\\b(?! (?:que|algo|nada|something|anything)\\b)',
  ].join(''),
);

/** Whether the text begins with its verb. Then it is a request, also where no such appointment is found. */
const POLITE = /^(?:(?:por favor|please|oye|hey|hola|hi|venga|ok|vale|can you|could you|puedes)\W+)*/;
const isCommand = (text: string) => text.replace(POLITE, '').search(VERB) === 0;

const SMALL = new Set(
  wordsOf('el la los las de del al mi mis para con una the an to of my for with and on at'),
);
const tellingWords = (title: string) => wordsOf(title).filter((word) => word.length > 2 && !SMALL.has(word));

/** As far ahead as people move an appointment by its name alone. */
const AHEAD_DAYS = 366;

/** The next appointments with the most words in the text. One that repeats is there once, as its next day shows it. */
function namedIn(text: string, agenda: readonly AgendaEvent[], today: DayKey): AgendaEvent[] {
  // "Dentist" means the dentista as well, and one reunión may stand for "Reuniones".
  const said = wordsOf(text).filter((word) => word.length > 4);
  const isSaid = (word: string) => text.includes(word) || said.some((one) => word.startsWith(one));
  const score = ({ title }: AgendaEvent) => tellingWords(title).filter(isSaid).length;
  // Only the titles that the text speaks of are looked for in a whole year of days.
  const spoken = agenda.filter((event) => event.date && score(event) > 0);
  if (!spoken.length) return [];
  const next = new Map<string, AgendaEvent>();
  for (const event of eventsBetween(spoken, today, addDays(today, AHEAD_DAYS))) {
    if (!event.done && !next.has(event.id)) next.set(event.id, event);
  }
  const found = [...next.values()];
  const best = Math.max(0, ...found.map(score));
  return found.filter((event) => score(event) === best);
}

/** What a line asks of the agenda; null where it speaks of something else. */
export function moveIntent(said: string, agenda: readonly AgendaEvent[], now: Date = new Date()): MoveIntent {
  const text = fold(said).replace(/’/g, "'");
  if (!VERB.test(text)) return null;
  const named = namedIn(text, agenda, dayKey(now));
  const { date, confidence, hasTime } = parseNaturalDateTime(said, now);
  const when = confidence === 'low' ? null : date;
  if (!named.length) return when && isCommand(text) ? 'ask' : null;
  const [event, ...others] = named;
  const from = momentOf(event!.date);
  if (others.length || !when || !from) return 'ask';
  // Of day and time, what wasn't named stays as it was.
  const day = hasTime && confidence !== 'high' ? dayKey(from) : dayKey(when);
  const clock = clockText(minuteOfDay(hasTime ? when : from));
  const moved = `${day}T${clock}`;
  return moved === localText(from) ? null : { event: event!, date: moved };
}
