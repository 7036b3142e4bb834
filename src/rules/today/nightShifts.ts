/*
 * Tells whether somebody works, or sleeps by day, at a given hour, from their agenda and from what
 * they wrote in journal and mood notes. Notes are cut into sentences, and a sentence becomes a
 * span of nights, an end to them, or nothing. `worksAt` asks the agenda first and then, in the
 * night hours, looks back through the notes for the newest word on the matter. `sleepsByDayAt`
 * puts the same question for the night just gone.
 */
import { addDays, type DayKey, dayKey, daysBetween, firstOn, lastDays, mondayOf } from '#/core/days';
import { rememberDays, rememberFor } from '#/core/remember';
import { anyWord, plain } from '#/core/text';
import { NUMBER_WORDS } from '#/data/therapy/words';
import type { EventLike } from '#/rules/agenda/calendar';
import { textsOf, type Written, writtenOn } from '#/rules/mood/journal';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import { daysSaid } from '#/rules/profile/orders';
import { type KnownByName, whoseIs } from '#/rules/profile/whose';
import { isAtWork } from './day';
import { weekdayIn } from './sickLeave';

const NIGHTS = '(nights|night ?shifts?|graveyards?|the graveyard shift|the night shift)';
const NOCHES =
  '(de noches?|noches?|(en )?(el |al )?turnos? (de (la )?)?noche|(el |al )?turno nocturno|nocturno)';
/**
 * These patterns meet text that has been through `plain`, so new words belong here without accents
 * or apostrophes. The lookaheads keep out nights that are no shift: "on nights out" fails at
 * "out".
 */
const ON_NIGHTS = anyWord(
  `(de )?noches? (toda )?(la|esta) semana|(esta|toda la) semana (\\w+ ){0,3}(noches?|turno de noche)|semana de noches?`,
  `${NIGHTS} (all|this) (week|month)|(this|all) (week|month) (\\w+ ){0,4}${NIGHTS}|(a |my )?weeks? of nights|${NIGHTS} (start|starts|begin|begins) (tonight|today|on|from|this)|first (\\w+ )?(of (\\w+ )?)?night ?(s|shifts?) (tonight|today)|(tonight|today) night ?shifts?`,
  `(on|onto|to|work|working|doing|start|starts|starting|started|pulling|got) (the |my |permanent |a |\\d |two |three |four |five |six )*${NIGHTS}(?! (out|in|away|off|like|when|of (?!nights)|before|bus|class|school))|night ?shifts? (tonight|from|until|till?|starting|for|\\d+ to)`,
  `(estoy|ando|sigo|voy|trabajo|trabajando|trabajar|empiezo|empezamos|arranco|entro|toca|tocan|tocado|hago|puesto|ponen|me (h?an )?(cambi|pas|mand)\\w+) (\\w+ ){0,2}${NOCHES}(?! (sin|en vela|mal\\w*|fatal|de (fiesta|copas|insomnio)|bien|casi|tan))`,
  `(turno|guardia) (de noche|nocturn[oa]) (desde|hasta|a partir|hoy|esta|tres|dos|\\d|las? prox\\w+)|(semanas?|mes) de noches|primera noche (de|del) turno`,
);
/** Nights that are over, or were no work */
const IS_OVER = anyWord(
  'pasad[oa]s?|tuve|he (tenido|hecho|dormido)|hice|dormi\\w*|duerm\\w+|sueno|llor\\w+|ya no|cada noche|ojala|odio|salgo|sali(mos)?|fiesta|cenar?|copas',
  'last|had|did|done|slept|sleep\\w*|cried|awake|out|no longer|wish|hope|hate|applied|finish\\w*|used to|if|cant|cannot|every night',
);
/** "My husband’s on nights", "le toca noche" */
const OF_OTHERS = anyWord(
  '(?!im)\\w+s (still |back )?on nights|(he|she|they|is|are|himself|someone|colleague|flatmate) (\\w+ )?(on|doing|works?|working)',
  '(le|les|l[oa]s?) (toca|tocan|tocado|h?an|ponen)|trabajan?(?= )',
);
const BY_DAY_AGAIN = anyWord(
  'back (on|to) (days|day ?shifts?|earlies)|on (days|earlies) (now|again|from|this)|(off|finished|done with|no more|last of( the| my)?) (the |my )?(nights|night ?shifts?)|last night ?shift',
  '(vuelvo|paso|estoy|toca) (ya )?(al?|de) (dias?|mananas|tardes)|turno de (manana|tarde|dia)|(se acabaron|terminado|acabado|ultima de|ultimo turno de|ya no (trabajo|hago|estoy)) (\\w+ )?noches?',
);

const NEXT_WEEK = anyWord('(la )?(semana que viene|proxima semana)', 'next week');
const TOMORROW = anyWord('(desde|a partir de|empiezo|y) manana|manana (empiezo|entro)', 'tomorrow');
const UNTIL = /\b(?:until|till?|to|hasta(?: el)?|al) /;
const STARTS = /\b(?:from|starting|start|on|desde el|a partir del|empiezo el|el) /;
const ONCE =
  /\b(?:tonight|esta noche|turno de noche hoy|hoy (?:tengo )?turno de noche|toca (?:de )?noche(?!.* (?:semana|mes)))\b/;
/** The first of several: "from tonight", "I start nights tonight" */
const FROM_ONCE =
  /\b(?:from|since|desde|a partir de) (?:tonight|esta noche)\b|\b(?:start(?:s|ing|ed)?|begin(?:s|ning)?|first|empiezo|empezamos|empiezan|comienzo|arranco|estreno|primera?)\b(?! (?:at|in|a las?|\d))/;
const SOME_NIGHTS =
  /\b(\d{1,2}|two|three|four|five|six|seven|dos|tres|cuatro|cinco|seis|siete) (?:nights|noches)\b/;
const [FORTNIGHT, MONTH] = [/\b(?:fortnight|quincena)\b/, /\b(?:this|all|est[ea]|todo el) (?:month|mes)\b/];
/** "For the next month", "un mes entero" */
const FOR_MONTH =
  /\b(?:(?:the|a) (?:next|whole|coming|full) month|(?:por|durante) (?:todo )?el (?:proximo )?mes)\b/;
const FOR_GOOD = anyWord('permanent(ly)?|for good|fijos?|siempre|from now on|a partir de ahora');
/** Who names no end writes of it again. */
const [DAYS, LONGEST] = [7, 60];

/**
 * Gives the two words after the first match, or an empty string without one. "From thursday to
 * sunday" yields "thursday to" for `STARTS` and "sunday" for `UNTIL`.
 */
const behind = (words: RegExp, said: string): string => {
  const found = words.exec(said);
  return found
    ? said
        .slice(found.index + found[0].length)
        .split(' ')
        .slice(0, 2)
        .join(' ')
    : '';
};

/**
 * `first` and `last` are functions because a sentence is read without its day: the caller passes
 * the day of the note to `first`, and that result to `last`. `sentence` stays as it was written,
 * for `whoseIs`.
 */
type Nights = { sentence: string; first: (on: DayKey) => DayKey; last: (first: DayKey) => DayKey };

/** From which evening until which a sentence says that its writer works at night. */
function nightsOf(said: string): Omit<Nights, 'sentence'> {
  const [starts, ends] = [STARTS, UNTIL].map((words) => weekdayIn(behind(words, said)));
  const some = SOME_NIGHTS.exec(said)?.[1];
  const count = some ? (NUMBER_WORDS[some] ?? Number(some)) : null;
  // The first answer wins, so the order matters: a count of nights comes before vaguer words. Null
  // leaves the end to `last`, as for "first night shift tonight", which opens a series.
  const days =
    count ??
    daysSaid(said) ??
    (FORTNIGHT.test(said)
      ? 14
      : FOR_MONTH.test(said)
        ? 30
        : FOR_GOOD.test(said)
          ? LONGEST
          : ONCE.test(said) && !FROM_ONCE.test(said)
            ? 1
            : null);
  return {
    // "Hasta el viernes" also matches the "el" of `STARTS`, so both sides give one weekday. It is
    // then the end alone, and the nights begin on the day of the note.
    first: (on) =>
      NEXT_WEEK.test(said)
        ? addDays(mondayOf(on), 7)
        : TOMORROW.test(said)
          ? addDays(on, 1)
          : starts && starts !== ends
            ? firstOn(starts, on)
            : on,
    // A named weekday is sought from the day after the first night. Otherwise, from Tuesday
    // 2026-05-12, "three nights" end on the 14th, "this month" on the 31st, "this week" on Sunday
    // the 17th, and a sentence without any length on the 18th.
    last: (first) => {
      if (ends) return firstOn(ends, addDays(first, 1));
      if (days) return addDays(first, Math.min(days, LONGEST) - 1);
      if (MONTH.test(said)) return addDays(`${first.slice(0, 8)}01`, 30);
      return /\b(?:week|semana)\b/.test(said) ? addDays(mondayOf(first), 6) : addDays(first, DAYS - 1);
    },
  };
}

const nightsIn = rememberFor((written: Written): readonly (Nights | null)[] =>
  textsOf(written)
    .flatMap((text) => text.split(/[.!?;\n]+/))
    .flatMap((sentence) => {
      const said = plain(sentence);
      // An end is looked for first: "back on days after working nights" matches `ON_NIGHTS` too,
      // and would open a new span. The null stays in the list as a marker, while a sentence that
      // says nothing of it leaves no entry.
      if (BY_DAY_AGAIN.test(said)) return [null];
      return ON_NIGHTS.test(said) && !IS_OVER.test(said) && !OF_OTHERS.test(said)
        ? [{ sentence, ...nightsOf(said) }]
        : [];
    }),
);

type Records = KnownByName & {
  agenda?: readonly EventLike[];
  journal?: readonly JournalEntry[];
  mood?: readonly MoodEntry[];
};

/** Whether the last thing that notes tell of it is that this night is one of work. */
const toldOfNight = rememberDays(
  (
    journal: Records['journal'] = [],
    mood: Records['mood'] = [],
    children: Records['children'],
    pets: Records['pets'],
    user: Records['user'],
    evening: DayKey,
  ): boolean => {
    // Goes from the newest day to the oldest, and within a day takes the last sentence that
    // counts. An end counts without asking whose it is.
    for (const on of lastDays(evening, LONGEST).reverse()) {
      const told = writtenOn(journal, mood, on)
        .flatMap(nightsIn)
        .findLast((one) => !one || whoseIs(one.sentence, { children, pets, user }) === 'mine');
      // Null stops the search, undefined moves on to the day before. With the two checks swapped,
      // an end would pass for silence and older nights would count again.
      if (told === null) return false;
      if (!told) continue;
      const first = told.first(on);
      // The newest span decides, even if this evening lies outside it. Day keys sort as text in
      // the order of their dates.
      return first <= evening && daysBetween(evening, told.last(first)) >= 0;
    }
    return false;
  },
);

const [NIGHT_BEGINS, NIGHT_ENDS] = [21, 7];

/** Whether somebody works at this hour, by their agenda, or because they have written that they are on nights. */
export function worksAt(records: Records, when: Date): boolean {
  const { agenda = [], journal, mood, children, pets, user } = records;
  if (isAtWork(agenda, when)) return true;
  const hour = when.getHours();
  if (hour < NIGHT_BEGINS && hour >= NIGHT_ENDS) return false;
  // The hours after midnight belong to the evening before: 03:00 on the 13th asks about the 12th.
  const evening: DayKey = hour < NIGHT_ENDS ? addDays(dayKey(when), -1) : dayKey(when);
  return toldOfNight(journal, mood, children, pets, user, evening);
}

/** Who worked until the morning sleeps from eight until three. */
const [SLEEPS_FROM, SLEEPS_UNTIL] = [8, 15];
/**
 * This must stay below `NIGHT_ENDS`, or `worksAt` would take it for daytime and skip the notes.
 */
const DEEP_IN_THE_NIGHT = 3;

/** Whether somebody sleeps by day at this hour, as they worked all night. */
export function sleepsByDayAt(records: Records, when: Date): boolean {
  const hour = when.getHours();
  if (hour < SLEEPS_FROM || hour >= SLEEPS_UNTIL) return false;
  // `setHours` changes a date in place, so a copy keeps the caller's `when` intact. At 10:00 on
  // the 13th this asks about 03:00 that day, and so about the evening of the 12th.
  const night = new Date(when);
  night.setHours(DEEP_IN_THE_NIGHT, 0, 0, 0);
  return worksAt(records, night);
}
