import { DAY_MINUTES, type DayKey, dayKey, daysBetween, lastDays, minuteOfDay } from '#/core/days';
import { rememberFor } from '#/core/remember';
import { anyWord, fold, plain } from '#/core/text';
import type { EventLike } from '#/rules/agenda/calendar';
import { liveEventsOn, runningInto, type Span, spanOf } from '#/rules/agenda/day';
import { textsOf, type Written, writtenOn } from '#/rules/mood/journal';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import { heardOfBody, type ToldNews } from '#/rules/mood/toldNews';
import { type KnownByName, whoseIs } from '#/rules/profile/whose';
import { tellsTest } from './bloodTest';
import type { FastingState } from './record';

// Whole days on which somebody eats nothing until the evening, as the agenda or the diary tells. What a blood test asks for
// stands in `agenda/emptyStomach.ts` and `bloodTest.ts`, the fasts that the app counts in `running.ts`.

/** `strict`: neither food nor water is offered. Whoever fasts by choice drinks, as in a fast of the app. */
export type DayFast = 'strict' | 'byChoice';

/** Days of a faith on which one fasts, by their names alone. */
const FAITH =
  "ramad(an|han)|ramazan|(yom|iom) kip+ur|tish?a b.?av|tzom|ta'?anit|kar(va|wa) cha?u?th?|ekadas?h?i|nirjala|shiva?ratri|upvas|vrat";
const OF_FAITH = anyWord(FAITH);
/** "Ayuno", "Viernes Santo, ayuno", "24 h fast", but not "desayuno" or "fast food" */
const FAST = anyWord(
  'ayun(o|ar|amos|ando)|fasting|((water|dry|juice|intermittent|all day|day|hours?|\\d+ ?h(rs?)?)[ -]fast)(?! (food|track|charg\\w+))',
);
/** "Fast" and nothing else */
const ALONE = /^(a |my )?fast( day)?$/;
/** In the evening, or at noon: such a day has its meals. */
const SWITCH = anyWord('(empe|empie|ini|comen|termin|acab|start|begin|end)\\w*|ventana|window');
/** Its end, a talk on it, a test for which `emptyStomachAt` knows the hours, or a fast from something else than food. */
const NO_FAST = anyWord(
  '(?<!hasta el )(fin|final|end)|romp\\w+|break(ing)?|tras|despues|after|sin ayun\\w+|no fasting|charla|curso|taller|clase|libro|articulo|podcast|talk|class|book|article|webinar|recetas?|recipes?',
  'analis\\w*|analitica|extraccion|glucosa|colesterol|bloods?|labs?|tests?|glucose|cholesterol|sugar',
  'ayuno (de )?(digital|dopamina|movil|pantallas?|redes|noticias|azucar|alcohol|compras|cafe)|(digital|dopamine|phone|screen|social media|news|spending) fast(ing)?',
);
const BY_CHOICE = anyWord(
  // "Hoy ayuno hasta las 12, como siempre"
  '(ayun\\w+|fast(ing)?) (hoy |today )?(hasta|until|till?) (las )?(\\d+|noon|mediodia|lunch)|(como|de) siempre|as (usual|always)|my usual',
  'intermit\\w+|\\d\\d ?(h|hrs?|horas|hours?)|[12]\\d ?[:/] ?\\d+|water fast|(solo|only|just) (agua|water)',
);

/** Nobody fasts until then for their weight. */
const TILL_SUNSET = anyWord('sun(set|down)', 'ma[gh]+r[ei]b|iftar|su[hj](u|oo)r|sehri', 'anochecer|puesta');

const kindOf = (said: string): DayFast =>
  !OF_FAITH.test(said) && BY_CHOICE.test(said) ? 'byChoice' : 'strict';

const meantBy = rememberFor(({ title }: EventLike): DayFast | null => {
  const said = fold(title);
  const isFast = OF_FAITH.test(said) || ((FAST.test(said) || ALONE.test(said)) && !SWITCH.test(said));
  return isFast && !NO_FAST.test(said) ? kindOf(said) : null;
});

// ---------- the diary ----------

/** Most notes have none of these. */
const HINTS = new RegExp(
  `${FAITH}|ayun[oa]|fast|su[hj]o+r|su[hj]ur|sehri|como|comer|nothing|eat|food|\\beid\\b|\\broz[ae]\\b|magr|iftar`,
);
const UNTIL = '(hasta|til+|until)';
const SUNDOWN = `${UNTIL} (el )?(ma[gh]+r[ei]b|iftar)`;
const TOLD = anyWord(
  FAITH,
  'su[hj](u|oo)r|sehri',
  // "Roza rakha hai", but not "me roza el zapato"
  '^((first|second|third|last|pehla|\\d+\\w*|my|keeping|kept) )*roz[ae]( (today|rakh\\w+|done|number|day)|$)',
  `(ni|sin|nada) (\\w+ ){0,3}${SUNDOWN}`,
  '^fasting with',
  '(estoy|estamos|sigo|hoy|toca|hago|hacemos|haciendo|dia) (\\w+ )?ayuno|ayuno (hoy|hasta)|ayunando|hoy ayunamos|(hoy )?(toca )?ayunar hoy',
  `(im|i am|we are|were|been|still|also|day of|keeping the) (\\w+ )?fasting|fasting (today|all day|for|${UNTIL})|\\d+[ -]?(h|hrs?|hours?) fast`,
  `(no (como|comemos|comere|voy a comer|pienso comer|puedo comer)|sin comer) (nada )?(${UNTIL} (la noche|esta noche|que|el (anochecer|atardecer)|la (puesta|cena)|las \\d+ de la (tarde|noche))|en todo el dia)`,
  'hoy no (como|comemos|comere|voy a comer)( nada)?(?= ?$)',
  `(nothing|no food|not eating|cant eat|wont eat|no eating)( to eat| anything)? (${UNTIL} (sun|dark|tonight|night|the (moon|evening|stars)|iftar|ma[gh]+rib|dinner)|all day)\\w*`,
  '(not|wont be) eating( anything)? today',
);
/** Told of others or of another day, or wished to them. */
const OTHERS = anyWord(
  'is|hes|shes|he(?! \\w+(do|cho|to)\\b)|she|they|theyre|her|his|their|friends?|neighbou?rs?|colleagues?|students?|pupils?|mubarak|kareem|happy (ramad\\w+|ramaz\\w+|fasting|yom)|tomorrow|yesterday|next|last (week|month|year)|used to',
  'esta(?! (manana|tarde|noche|semana|vez))|estan|ayunan?|sus?|amig[oa]s?|vecin[oa]s?|compan\\w+|alumn[oa]s?|feliz|(?<!(hasta|esta|la) )manana|ayer|proxim[oa]|antes|nunca',
);
/** "Me ha bajado la regla, estos días no ayuno", "not fasting today, I'm ill" */
const PAUSED = anyWord(
  '(?<!(si|cuando|por que|porque) )no (puedo |pude |voy a |toca |estoy |debo |he podido )?ayun(o|ar|are|ando|amos)(?! (mas|solo|sola|todavia|aun))',
  '(not|cant|cannot|wont be|dont have to|no|off|pausing|paused|skipping) (the |my )?fast(ing)?(?! (food|track|enough))',
  '(exent[oa]|exempt|excused) (de|del|from) (ayun\\w+|fasting|the fast)',
);
/** For some days, not for one. */
const SOME_DAYS = anyWord(
  'estos dias|esta semana|unos dias|(la|mi) regla|(el|mi) periodo|menstru\\w+',
  'these days|this week|(a )?few days|(my )?period|menstr\\w+|time of the month',
);
const PERIOD_DAYS = 5;

/** "Fasting all nine days of Navratri", "ayuno los próximos tres días", but not "been fasting for three days" */
const NUMBERS =
  'two|three|four|five|six|seven|eight|nine|ten|dos|tres|cuatro|cinco|seis|siete|ocho|nueve|diez'.split('|');
const SERIES = new RegExp(
  `(?<!\\b(?:been|llevo|after|tras|despues de) )\\b(?:fasting|fast|ayuno|ayunamos|ayunare|ayunar)(?: (?:for|all|the|next|these|todos|los|las|proximos|estos|durante|de))* (\\d|10|${NUMBERS.join('|')}) (?:days|dias)\\b`,
);
const MOST_DAYS = 10;
function seriesOf(clause: string): number {
  const said = SERIES.exec(clause)?.[1];
  return said ? Number(said) || (NUMBERS.indexOf(said) % (NUMBERS.length / 2)) + 2 : 1;
}

/** "He tenido que romper el ayuno", "I broke my fast early" */
const ENDED = anyWord(
  '(romp\\w+|roto|dejado|acabe|terminad[oa]|broke|broken|ended|stopped) (ya )?(el |mi |my |the )?(ayuno|fast(ing)?)',
  '(ayuno|fast) (\\w+ ){0,3}(terminad[oa]|acabad[oa]|hecho|over|done|finished)',
  'ya (he|hemos) (comido|cenado)|already ate|ate (like|so|too|loads|dinner)',
);
const EID = anyWord(
  '(?<!(for|until|till) )eid|(fin|final|ultimo dia|end|last day) (de |del |of )?ramad(an|han)',
);

type Told = {
  fast: DayFast | null;
  /** By its words. Otherwise it may be the one that the app counts. */
  isOfFaith: boolean;
  /** So many days it lasts. */
  days: number;
  ramadan: 'on' | 'over' | null;
  /** So many days they don't fast, whatever else was told. */
  pause: number;
  hasEnded: boolean;
};
const NOTHING: Told = { fast: null, isOfFaith: false, days: 1, ramadan: null, pause: 0, hasEnded: false };

const clausesOf = (texts: readonly string[]): string[] =>
  texts.flatMap((text) => text.split(/[.!?;,()\n]+| (?:pero|but|porque|because) /)).map(plain);

function pauseIn(clauses: readonly string[]): number {
  if (!clauses.some((clause) => PAUSED.test(clause) && !OTHERS.test(clause))) return 0;
  return clauses.some((clause) => SOME_DAYS.test(clause)) ? PERIOD_DAYS : 1;
}

/** Whether somebody says that they don't fast, as others of their faith do. */
export const tellsPause = (text: string): boolean => pauseIn(clausesOf([text])) > 0;

const toldIn = rememberFor((written: Written): Told => {
  const all = plain(textsOf(written).join('. '));
  if (!HINTS.test(all)) return NOTHING;
  const clauses = clausesOf(textsOf(written));
  const days = Math.max(1, ...clauses.map(seriesOf));
  const told = clauses
    .map((clause) => clause.replace(SERIES, 'fasting today'))
    .filter(
      (clause) => TOLD.test(clause) && !OTHERS.test(clause) && !NO_FAST.test(clause) && !PAUSED.test(clause),
    );
  const hasEnded = ENDED.test(all);
  const isRamadan =
    told.some((clause) => /ramad|ramaz|su[hj]|sehri|\broz[ae]\b|ma[gh]+r[ei]b|iftar/.test(clause)) ||
    // "Ramadan mubarak, fasting with the family", but not the wish alone
    (told.length > 0 && /ramad\w+ (mubarak|kareem)/.test(all));
  return {
    fast: told.length && !hasEnded ? kindOf(all) : null,
    isOfFaith: OF_FAITH.test(all) || TILL_SUNSET.test(all),
    days,
    pause: pauseIn(clauses),
    hasEnded,
    ramadan: EID.test(all) ? 'over' : isRamadan ? 'on' : null,
  };
});

/** A Ramadan began on this day, in some countries one later or earlier. It comes again after twelve months of the moon. */
const RAMADAN = '2026-02-17';
const RAMADAN_DAYS = 31;
const MOON_YEAR = 354.367;

/** How many days of Ramadan have begun; in the rest of the year that is more than it has. */
const dayOfRamadan = (day: DayKey): number =>
  1 + Math.floor(((daysBetween(RAMADAN, day) % MOON_YEAR) + MOON_YEAR) % MOON_YEAR);

export type FastRecords = KnownByName & {
  agenda?: readonly EventLike[];
  journal?: readonly JournalEntry[];
  mood?: readonly MoodEntry[];
  toldNews?: ToldNews;
  fasting?: Pick<FastingState, 'startedAt'>;
};

/** Whoever told once that they keep Ramadan doesn't write it every day. */
function keepsRamadan({ journal = [], mood = [] }: FastRecords, day: DayKey): boolean {
  const begun = dayOfRamadan(day);
  if (begun > RAMADAN_DAYS) return false;
  const told = lastDays(day, begun).flatMap((on) =>
    writtenOn(journal, mood, on).flatMap((written) => toldIn(written).ramadan ?? []),
  );
  return told.at(-1) === 'on';
}

/** By then the sun has set; where somebody lives isn't known here. In summer time that is two hours later. */
const SUNSET = 20 * 60;
const LATER = 2 * 60;
const isSummerTime = (now: Date): boolean =>
  [0, 6].some((month) => new Date(now.getFullYear(), month).getTimezoneOffset() > now.getTimezoneOffset());

/** What the notes of a day say of a fast. */
const toldOn = ({ journal = [], mood = [] }: FastRecords, day: DayKey): readonly Told[] =>
  writtenOn(journal, mood, day).map(toldIn);

/** Whether somebody has said that they don't fast on this day, and nothing since. */
function isPaused(records: FastRecords, day: DayKey): boolean {
  const days = lastDays(day, PERIOD_DAYS);
  const last = days.findLastIndex((on) => toldOn(records, on).some(({ pause, fast }) => pause || fast));
  return toldOn(records, days[last] ?? day).some(({ pause }) => pause > days.length - 1 - last);
}

/** Who has started a fast in the app, and names no faith, means that one: they drink, and know when they eat. */
const meantIn = ({ fasting }: FastRecords, { fast, isOfFaith }: Pick<Told, 'fast' | 'isOfFaith'>) =>
  fast && fasting?.startedAt && !isOfFaith ? 'byChoice' : fast;

/** Fasts of several days that were told on the days before. */
function seriesOn(records: FastRecords, day: DayKey): DayFast[] {
  const days = lastDays(day, MOST_DAYS);
  const ended = days.findLastIndex((on) => toldOn(records, on).some(({ hasEnded }) => hasEnded));
  return days.flatMap((on, at) =>
    at <= ended || on === day
      ? []
      : toldOn(records, on).flatMap((told) =>
          told.days > days.length - 1 - at ? (meantIn(records, told) ?? []) : [],
        ),
  );
}

/** Shorter events only name the day. */
const HOURS_OF_FAST = 4 * 60;

type Fast = { kind: DayFast /** Its hours, where the agenda has them. */; span: Span | null };

/** Whether notes tell it in words that no list has: "kol nidre at 7, then nothing till tomorrow night". */
const soundsLikeFast = (records: FastRecords, day: DayKey): boolean =>
  heardOfBody(records, day).some(
    (heard) =>
      heard.what === (heard.day === day ? 'fasts' : 'fastsNext') &&
      // After a blood test they eat.
      !tellsTest(records, heard.day),
  );

function fastsOn(records: FastRecords, day: DayKey): Fast[] {
  if (isPaused(records, day)) return [];
  const { agenda = [] } = records;
  const isOwn = ({ title, childId }: EventLike) => !childId && whoseIs(title, records) === 'mine';
  const fastOf = (event: EventLike, span: Span | null): Fast[] => {
    const kind = meantBy(event);
    return kind && isOwn(event) ? [{ kind, span }] : [];
  };
  const noted = [
    ...toldOn(records, day).map((told) => meantIn(records, told)),
    ...seriesOn(records, day),
    keepsRamadan(records, day) ? ('strict' as const) : null,
    soundsLikeFast(records, day) ? meantIn(records, { fast: 'strict', isOfFaith: false }) : null,
  ];
  return [
    ...runningInto(agenda, day).flatMap(({ event, span }) => fastOf(event, span)),
    ...liveEventsOn(agenda, day).flatMap((event) => {
      const span = spanOf(event);
      return fastOf(event, span && span[1] - span[0] >= HOURS_OF_FAST ? span : null);
    }),
    ...noted.flatMap((kind) => (kind ? [{ kind, span: null }] : [])),
  ];
}

/** Whether this is a day of a strict fast, at whatever hour: nobody is called to begin another one in its evening. */
export const isFastDay = (records: FastRecords, day: DayKey): boolean =>
  fastsOn(records, day).some(({ kind }) => kind === 'strict');

/** The fasts that somebody keeps at this hour, each with the minute of the day at which it ends. */
function fastsAt(records: FastRecords, now: Date): { kind: DayFast; until: number }[] {
  const minute = minuteOfDay(now);
  const sunset = SUNSET + (isSummerTime(now) ? LATER : 0);
  return fastsOn(records, dayKey(now)).flatMap(({ kind, span }) => {
    const [from, end] = span ?? [0, sunset];
    // An event of the whole day ends at sunset, too. One that goes on past midnight doesn't.
    const until = end > DAY_MINUTES ? end : Math.min(end, sunset);
    return minute >= from && minute < until ? [{ kind, until }] : [];
  });
}

/** The fast that somebody keeps at this hour, by their agenda or by what they have written today. */
export function fastAt(records: FastRecords, now: Date): DayFast | null {
  const kinds = fastsAt(records, now).map(({ kind }) => kind);
  return kinds.includes('strict') ? 'strict' : (kinds[0] ?? null);
}

/** The minute of today at which a strict fast ends; null while none is kept. */
export function strictUntil(records: FastRecords, now: Date): number | null {
  const ends = fastsAt(records, now).flatMap(({ kind, until }) => (kind === 'strict' ? until : []));
  return ends.length ? Math.min(DAY_MINUTES, Math.max(...ends)) : null;
}

/** Whether nobody offers them water or food at this hour. */
export const keepsFastAt = (records: FastRecords, now: Date): boolean => fastAt(records, now) === 'strict';
