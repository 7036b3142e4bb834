import {
  addDays,
  DAY_MINUTES,
  type DayKey,
  dayKey,
  daysBetween,
  lastDays,
  minuteOfDay,
  weekdayIndex,
} from '#/core/days';
import { rememberFor } from '#/core/remember';
import { anyWord, fold, plain } from '#/core/text';
import type { EventLike } from '#/rules/agenda/calendar';
import { liveEventsOn, runningInto, type Span, spanOf } from '#/rules/agenda/day';
import { textsOf, type Written, writtenOn } from '#/rules/mood/journal';
import { makesUpForFood } from '#/rules/mood/leftOut';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import { heardOfBody, type ToldNews } from '#/rules/mood/toldNews';
import { type KnownByName, whoseIs } from '#/rules/profile/whose';
import { tellsTest } from './bloodTest';
import type { FastingState } from './record';

// Whole days on which somebody eats nothing until the evening, as the agenda or the diary tells. What a blood test asks for
// stands in `agenda/emptyStomach.ts` and `bloodTest.ts`, the fasts that the app counts in `running.ts`.

/**
 * `strict`: neither food nor water is offered. `onWater`: no food for days, but they have to drink. Whoever fasts by choice does so
 * until a meal of today, as in a fast of the app.
 */
export type DayFast = 'strict' | 'onWater' | 'byChoice';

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
/** "Ayuno digital" */
const NOT_FOOD =
  '(fasting|fast|ayuno|ayunando) (from|de) (sugar|alcohol|caffeine|coffee|social media|screens?|phones?|news)|ayuno (de )?(digital|dopamina|movil|pantallas?|redes|noticias|azucar|alcohol|compras|cafe)|(digital|dopamine|phone|screen|social media|news|spending) fast(ing)?';
const NO_FOOD_MEANT = anyWord(NOT_FOOD);
/** Its end, a talk on it, a test for which `emptyStomachAt` knows the hours, or a fast from something else than food. */
const NO_FAST = anyWord(
  '(?<!hasta el )(fin|final|end)|romp\\w+|break(ing)?|tras|despues|after|sin ayun\\w+|no fasting|charla|curso|taller|clase|libro|articulo|podcast|talk|class|book|article|webinar|recetas?|recipes?',
  'analis\\w*|analitica|extraccion|glucosa|colesterol|bloods?|labs?|tests?|glucose|cholesterol|sugar',
  NOT_FOOD,
);
const BY_CHOICE = anyWord(
  // "Hoy ayuno hasta las 12, como siempre"
  '(ayun\\w+|fast(ing)?) (hoy |today )?(hasta|until|till?) (las )?(\\d+|noon|mediodia|lunch)|(como|de) siempre|as (usual|always)|my usual',
  'intermit\\w+|\\d\\d ?(h|hrs?|horas|hours?)|[12]\\d ?[:/] ?\\d+|water fast|(solo|only|just) (agua|water)',
);

/** Months in which some keep several days of fasting, and eat on the others. */
const MOONS = '[dz]h?[ui]l?[ -]?hi[jy]+ah?|shaww?al|muharram|nava?ratri';
/** Nobody fasts until then, or in those months, for their weight. */
const TILL_SUNSET = anyWord(
  'sun(set|down)',
  'ma[gh]+r[ei]b|iftar|su[hj](u|oo)r|sehri',
  'anochecer|puesta',
  MOONS,
);

const kindOf = (said: string): DayFast =>
  !OF_FAITH.test(said) && BY_CHOICE.test(said) ? 'byChoice' : 'strict';

const meantBy = rememberFor(({ title }: EventLike): DayFast | null => {
  const said = fold(title);
  const isFast = OF_FAITH.test(said) || ((FAST.test(said) || ALONE.test(said)) && !SWITCH.test(said));
  return isFast && !NO_FAST.test(said) ? kindOf(said) : null;
});

// ---------- the diary ----------

/** Who has had a meal is no longer in a fast that goes on day and night. */
const ATE = anyWord(
  '(had|ate|eating|grabbed) (\\w+ ){0,3}(breakfast|lunch|dinner|brunch|meal|food|burgers?|pizza|soup|toast|sandwich|pasta|eggs|bagels?|rice|chicken|banana|porridge)',
  '(breakfast|lunch|dinner|brunch) (with|at|out)|eating (again|normal\\w*)|(broke|stopped|ended) (it|early)',
  '(?<!(no|nunca|sin) (\\w+ )?)(he|hemos) (\\w+ )?(comido|desayunado|almorzado|merendado|cenado)(?! nada)',
  '(?<!no )(desayune|almorce|cene|comimos|cenamos|desayunamos)|(comida|cena|almuerzo) con|(vuelvo a comer|comiendo) (normal|otra vez)|lo (he roto|rompi)',
);

/** Nothing but water for days is a fast … */
const ON_WATER =
  '(?:(?:solo |solamente |a base de |a |nada mas que )(?:con |a |de |bebo |bebiendo |tomo |tomando )?agua|(?:on |just |only |nothing but |drinking )+water(?: only)?|water only)(?! (?:fri[ao]|caliente|bottles?|colou?rs?|and (?:rain|mud|snow)|y (?:barro|jabon|viento)|sports?|aerobics|polo|pressure|damage|from the|del? grifo)\\b)';
/** … unless it is drunk in place of beer, or comes cold out of the tap. */
const OTHER_WATER = anyWord(
  'alcohol\\w*|cervezas?|vinos?|copas|refrescos?|colas?|caldera|calentador|termo|grifo|duchas?|fontaner[oa]',
  'booze|beers?|wine|sodas?|coke|fizzy|energy drinks?|boiler|heater|tap|showers?|plumber',
);
const EVERY_WATER = /\b(?:(?:solo|only|just|nothing but|a|on) )?(?:\w+ )?(?:agua|water)\b/g;
/** Food that is delivered, or eaten out, is left out by nobody who fasts. */
const OTHER_FOOD = new RegExp(
  anyWord(
    'fast[ -]food|food (?:deliver\\w+|shop\\w*|orders?|banks?|stalls?|trucks?|courts?|vans?|waste|prep\\w*|fights?|in the (?:house|fridge|cupboards?))|(?:eat(?:ing)?|ate) (?:out|in)',
    'comida (?:rapida|basura|a domicilio|para llevar)|(?:comer|como|comemos|comido) (?:fuera|de (?:tupper|menu|restaurante))',
  ),
  'g',
);

/** Most notes have none of these. */
const HINTS = new RegExp(
  `${FAITH}|ayun[oa]|fast|su[hj]o+r|su[hj]ur|sehri|como|comer|nothing|eat|food|\\beid\\b|\\broz[ae]\\b|magr|iftar|gave up|dejado|rend|nada de comida|${ON_WATER}|${ATE.source}`,
);
const UNTIL = '(hasta|til+|until)';
const SUNDOWN = `${UNTIL} (el )?(ma[gh]+r[ei]b|iftar)`;
const TOLD = anyWord(
  FAITH,
  'su[hj](u|oo)r|sehri',
  // "Roza rakha hai", but not "me roza el zapato"
  '^((first|second|third|last|pehla|\\d+\\w*|my|keeping|kept) )*roz[ae]( (today|rakh\\w+|done|number|day)|$)',
  `(ni|sin|nada) (\\w+ ){0,3}${SUNDOWN}`,
  '^fasting with|(we|i) fast today|today (we|i) fast',
  '(ayun\\w+|fast(ing)?) (for |on |de |por )?(the |el )?(day of |dia de )?(araf\\w+|ashur\\w+)',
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

const NUMBERS =
  'two|three|four|five|six|seven|eight|nine|ten|dos|tres|cuatro|cinco|seis|siete|ocho|nueve|diez'.split('|');
const LENGTH = `(\\d+|${NUMBERS.join('|')})(?: more)?[ -]?(days?|dias|h|hrs?|hours?|horas)\\b`;
const SORT = '(?:water|dry|juice|broth|long|extended|prolonged|full|complete)';
const WITHOUT_FOOD =
  '(?:no food|nada de comida|off food|not eating(?: anything)?|nothing to eat|without (?:food|eating)|nothing but water(?: and (?:black )?(?:coffee|tea|salt))?|(?:sin comer|no como)(?: nada)?)';
/** "A three day water fast", "fasting all nine days of Navratri", "ayuno de 72 horas", but not "been fasting for three days" */
const SERIES = [
  `${LENGTH}(?: ${SORT})*[ -]fast\\b(?! food)`,
  `(?<!\\b(?:been|llevo|after|tras|despues de) )\\b(?:fasting|fast|ayuno|ayunando|ayunamos|ayunare|ayunar)(?: (?:for|all|the|next|first|whole|hopefully|these|todos|los|las|primeros|proximos|estos|durante|de|of|agua|water|only|solo|con))* ${LENGTH}(?! now)`,
  `(?<!\\b(?:been|llevo|after|tras) )\\b${WITHOUT_FOOD}(?: (?:for|the|next|durante|los|proximos))* ${LENGTH}(?! now)`,
  `\\b(?:start\\w*|doing|going|empiez\\w+|arranc\\w+|comienz\\w+|estar|pasar)(?: (?:the|next|los|proximos))* ${LENGTH} (?:(?:of |de )?${WITHOUT_FOOD}|of fasting|de ayuno)`,
  `${LENGTH} (?:of )?${WITHOUT_FOOD} (?:starting|from|desde|a partir)`,
  `(?<!\\b(?:been|llevo|after|tras|last|ultimos) )\\b${LENGTH} (?:of |de |con )?${ON_WATER}`,
  `(?<!\\b(?:been|llevo|after|tras) )\\b${ON_WATER}(?: (?:for|the|next|durante|los|proximos|y|and|caldo|broth|tea|infusiones))* ${LENGTH}(?! now)`,
  // "Fasting today and hopefully all nine"
  `\\b(?:fasting|fast|ayuno|ayunando|ayunar)\\b(?: \\w+){0,4} (?:all|todos|los|the (?:whole|full|other|first)) (${NUMBERS.join('|')})(?= ?$| (?:of them|inshallah|hopefully|god|if|ojala|si|dios)\\b)`,
  // "Fasting for Navratri from tomorrow, all nine days"
  `(?<!\\b(?:been|llevo|after|tras|despues de) )\\b(?:fasting|fast|ayuno|ayunando|ayunare|ayunar)\\b(?! food)(?: \\w+){1,6} all ${LENGTH}(?= ?$)`,
].map((pattern) => new RegExp(pattern));
/** "Día 2 de 3 del ayuno", "day 2 of my 72h fast", "extended fast, day 1 of 4" */
const DAY_OF = /\b(?:day|dia) (\d+)\b(?:(?: (?:of|de) |\/)(\d+)\b(?=$|.*\b(?:fast|ayuno))|(?!\/))/;
const MOST_DAYS = 10;
/** Such a fast has no evening on which somebody eats. */
const GOES_ON = anyWord(
  `water|agua|juice|zumos?|caldos?|broth|\\d+ ?(h|hrs?|hours?|horas)|(day|days)( ${SORT})*[ -]fast|ayuno de|${WITHOUT_FOOD}`,
);
/** Only thought of, advised against, or for another week. */
const UNREAL = anyWord(
  'thinking|thought|want(ed)?|wanna|(would|id) (like|love)|might|maybe|some ?day|one day|plan(s|ning)?|considering|tempted|(was|were) (going|supposed)|cancel\\w*|dropped|idea|should|could|ever|read(ing)?|heard|watched|about|not to|never|(next|last) (week|month|year)|on \\w+day|tried',
  'pensando|pensaba|queria|quiero|gustaria|quizas?|tal vez|a lo mejor|algun dia|iba|ibamos|deberia|plante\\w+|leido|leyendo|sobre|el (lunes|martes|miercoles|jueves|viernes|sabado|domingo)|que no|probar|cancel\\w+|aplaz\\w+',
);

const UNTIL_WEEKDAY =
  /\b(?:until|till?|hasta)(?: el| next)? (?:(mon|lun)|(tue|mar)|(wed|mie)|(thu|jue)|(fri|vie)|(sat|sab)|(sun|dom))(?:\w*day|es|coles|ves|rnes|ado|ingo)\b/;
const A_WEEK = /\b(?:una|a|one) (?:semana|week)(?= (?:a|on|sin|without) )/;
/** "Fasting until Friday", written on a Tuesday, is a fast for three days. */
const withDays = (clause: string, written: Written): string =>
  clause.replace(A_WEEK, '7 days').replace(UNTIL_WEEKDAY, (_, ...weekdays) => {
    const on = 'dateISO' in written ? written.dateISO : written.date;
    const ahead = weekdays.slice(0, 7).findIndex(Boolean) - weekdayIndex(on);
    return `for ${ahead > 0 ? ahead : ahead + 7} days`;
  });

/** How many days of a fast a clause tells: one, if it tells no more. */
function seriesOf(clause: string): number {
  if (/\b(today and tomorrow|hoy y manana)\b/.test(clause)) return 2;
  const [, dayOf, ofDays] = DAY_OF.exec(clause) ?? [];
  const [, said = ofDays, unit = 'days'] = SERIES.map((words) => words.exec(clause)).find(Boolean) ?? [];
  if (!said) return 1;
  const length = Number(said) || (NUMBERS.indexOf(said) % (NUMBERS.length / 2)) + 2;
  const days = unit.startsWith('h') ? Math.ceil(length / 24) : length;
  return Math.min(MOST_DAYS, Math.max(1, days + 1 - Number(dayOf ?? 1)));
}
const asOneDay = (clause: string): string =>
  seriesOf(clause) > 1
    ? `fasting today ${SERIES.reduce((rest, words) => rest.replace(words, ''), clause).replace(DAY_OF, '')}`
    : clause;

/** "Fasting tomorrow", but not "nothing till tomorrow" */
const NEXT_DAY = /(?<!\b(?:until|till|til|hasta|esta|la|y|and) )\b(manana|tomorrow)\b/;
const isOfNextDay = (clause: string): boolean => NEXT_DAY.test(clause) && !/\b(hoy|today)\b/.test(clause);
/** As it is said on the day itself. */
const onItsDay = (clause: string): string =>
  clause.replace(NEXT_DAY, (day) => (day === 'manana' ? 'hoy' : 'today'));
const DAY_OF_FAST = anyWord('araf\\w+|ashur\\w+', FAITH);
const NOW = anyWord('today|im|i am|still|now|hoy|estoy|sigo|ahora');

/** "He tenido que romper el ayuno", "I broke my fast early" */
const ENDED = anyWord(
  '(romp\\w+|roto|dejado|acabe|terminad[oa]|broke|broken|ended|stopped) (ya )?(el |mi |my |the )?(ayuno|fast(ing)?)',
  '(ayuno|fast) (\\w+ ){0,3}(terminad[oa]|acabad[oa]|hecho|over|done|finished)',
  'ya (he|hemos) (comido|cenado)|already ate|ate (like|so|too|loads|dinner)',
  `(broke|broken|ended|stopped|quit|finished|roto|dejado|terminado|acabado|se acabo)( (the|my|our|this|el|mi|un|de|\\d+|${NUMBERS.join('|')}|days?|dias|h|hours?|horas|water|agua|long))*[ -](fast|ayuno)(?! food)`,
  '(only lasted|didnt (make|last|finish)|couldnt (finish|keep)|no (he )?(llegue|llegado|aguante|aguantado)) (\\w+ ){0,6}(fast|ayuno)',
);
/** "I was going to do three days, gave up at noon" */
const GAVE_UP =
  /\b(gave up|given up|caved|lo he dejado|lo deje|me he rendido|me rendi|no he aguantado)( (at|after|by|already|today|early|halfway|a|al|hoy|ya|and|y)\b| ?$)/;
const OF_FOOD = /\b(fast|ayun\w+|days?|dias?|eat|ate|hungry|hambre|com(er|ido|i))\b/;
const EID = anyWord(
  '(?<!(for|until|till) )eid|(fin|final|ultimo dia|end|last day) (de |del |of )?ramad(an|han)',
);

type Told = {
  fast: DayFast | null;
  /** It begins today, or on the next day. */
  starts: 0 | 1;
  /** Also at night, until its last day. */
  goesOn: boolean;
  hasEaten: boolean;
  /** Its words tell of a fast, if only of somebody else's or one that was thought of. */
  isClear: boolean;
  /** By its words. Otherwise it may be the one that the app counts. */
  isOfFaith: boolean;
  /** So many days it lasts. */
  days: number;
  ramadan: 'on' | 'over' | null;
  /** So many days they don't fast, whatever else was told. */
  pause: number;
  pausesNext: boolean;
  hasEnded: boolean;
};
const NOTHING: Told = {
  fast: null,
  starts: 0,
  goesOn: false,
  hasEaten: false,
  isClear: false,
  isOfFaith: false,
  days: 1,
  ramadan: null,
  pause: 0,
  pausesNext: false,
  hasEnded: false,
};

/** How long it lasts often stands behind a comma: it belongs to what was said before. */
const LASTS = new RegExp(
  `,(?: (?:for|all|the|todos|durante|los|las))* (?=(?:\\d+|${NUMBERS.join('|')}) (?:days|d[ií]as)\\s*(?:[.,!?;\\n]|$))`,
  'gi',
);
const clausesOf = (texts: readonly string[]): string[] =>
  texts
    .flatMap((text) =>
      text.replace(LASTS, ' all ').split(/[.!?;,()\n]+| (?:pero|(?<![Nn]othing )but|porque|because) /),
    )
    .map(plain);

function pauseIn(clauses: readonly string[]): number {
  if (!clauses.some((clause) => PAUSED.test(clause) && !OTHERS.test(clause))) return 0;
  return clauses.some((clause) => SOME_DAYS.test(clause)) ? PERIOD_DAYS : 1;
}

/** Whether somebody says that they don't fast, as others of their faith do. */
export const tellsPause = (text: string): boolean => pauseIn(clausesOf([text])) > 0;

const toldIn = rememberFor((written: Written): Told => {
  const whole = plain(textsOf(written).join('. '));
  const withoutOthers = (said: string) => said.replace(OTHER_FOOD, ' ');
  const all = withoutOthers(whole);
  const dry = all.replace(EVERY_WATER, ' ');
  const isOfOthers = all !== whole || (dry !== all && OTHER_WATER.test(all));
  // Who leaves out food for what they have eaten is told nowhere that they keep a fast.
  const makesUp = makesUpForFood(written);
  if (!HINTS.test(isOfOthers ? dry : all))
    return makesUp || isOfOthers ? { ...NOTHING, isClear: true } : NOTHING;
  const clauses = clausesOf(textsOf(written)).map((clause) => withDays(withoutOthers(clause), written));
  const told = clauses.flatMap((clause) => {
    const isNext = isOfNextDay(clause);
    const days = seriesOf(clause);
    const said = asOneDay(isNext ? onItsDay(clause) : clause.replace(/ (and tomorrow|y manana)\b/, ''));
    const isOwn = TOLD.test(said) && ![OTHERS, NO_FAST, PAUSED].some((words) => words.test(said));
    const isReal = days === 1 || (!UNREAL.test(clause) && whoseIs(clause) === 'mine');
    return isOwn && isReal ? [{ clause, isNext, days }] : [];
  });
  // "Fasting tomorrow for Arafah. Suhoor at 3": the rest of the note speaks of the same day.
  const isEve = clauses.some(
    (clause) =>
      isOfNextDay(clause) && (FAST.test(clause) || DAY_OF_FAST.test(clause)) && !PAUSED.test(clause),
  );
  const isNext =
    (isEve || told.some((one) => one.isNext)) && !told.some((one) => !one.isNext && NOW.test(one.clause));
  const hasEnded =
    !isNext && (ENDED.test(all) || clauses.some((clause) => GAVE_UP.test(clause) && OF_FOOD.test(all)));
  const isRamadan =
    told.some(({ clause }) => /ramad|ramaz|su[hj]|sehri|\broz[ae]\b|ma[gh]+r[ei]b|iftar/.test(clause)) ||
    // "Ramadan mubarak, fasting with the family", but not the wish alone
    (told.length > 0 && /ramad\w+ (mubarak|kareem)/.test(all));
  const isOfFaith = OF_FAITH.test(all) || TILL_SUNSET.test(all);
  const days = Math.max(1, ...told.map((one) => one.days));
  const goesOn = days > 1 && !isOfFaith && GOES_ON.test(all);
  const kind = goesOn ? 'onWater' : days > 1 ? 'strict' : kindOf(all);
  return {
    fast: told.length && !hasEnded && !makesUp ? kind : null,
    starts: isNext ? 1 : 0,
    goesOn,
    hasEaten: ATE.test(all),
    isClear:
      makesUp ||
      told.length > 0 ||
      clauses.some((clause) => seriesOf(clause) > 1 || NO_FOOD_MEANT.test(clause) || PAUSED.test(clause)),
    isOfFaith,
    days,
    pause: pauseIn(clauses),
    pausesNext: pauseIn(clauses.filter(isOfNextDay).map(onItsDay)) > 0,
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
    writtenOn(journal, mood, on)
      .map(toldIn)
      .flatMap(({ ramadan, starts }) => (starts && on === day ? [] : (ramadan ?? []))),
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
  if (toldOn(records, addDays(day, -1)).at(-1)?.pausesNext) return true;
  const days = lastDays(day, PERIOD_DAYS);
  const last = days.findLastIndex((on) => toldOn(records, on).some(({ pause, fast }) => pause || fast));
  return toldOn(records, days[last] ?? day).some(({ pause }) => pause > days.length - 1 - last);
}

/** Who has started a fast in the app, and names no faith, means that one: they drink, and know when they eat. */
const meantIn = ({ fasting }: FastRecords, { fast, isOfFaith }: Pick<Told, 'fast' | 'isOfFaith'>) =>
  fast && fasting?.startedAt && !isOfFaith ? 'byChoice' : fast;

/** The fasts that notes tell of this day: also of several days, or on the eve. */
function notedFasts(records: FastRecords, day: DayKey, countsBroken: boolean): Fast[] {
  const notes = lastDays(day, MOST_DAYS + 1).flatMap((on) =>
    toldOn(records, on).map((told) => ({ ...told, ago: daysBetween(on, day) })),
  );
  return notes.flatMap((told, at) => {
    const { ago, starts, days, goesOn } = told;
    const kind = meantIn(records, told);
    const nth = ago - starts;
    // Dinner on its eve ends no fast.
    const isOver = notes
      .slice(at + 1)
      .some(
        (later) =>
          later.ago <= nth && !(countsBroken && !later.ago) && (later.hasEnded || (goesOn && later.hasEaten)),
      );
    if (!kind || isOver || nth < 0 || nth >= days) return [];
    return { kind, span: goesOn && nth < days - 1 ? [0, 2 * DAY_MINUTES] : null };
  });
}

/** Whether the last word of a day on a fast is that it is over. */
const hasEndedOn = (records: FastRecords, day: DayKey): boolean =>
  toldOn(records, day).findLast(({ fast, starts, hasEnded }) => hasEnded || (fast && !starts))?.hasEnded ===
  true;

/** Shorter events only name the day. */
const HOURS_OF_FAST = 4 * 60;

type Fast = { kind: DayFast /** Its hours, where the agenda has them. */; span: Span | null };

/** Whether notes tell it in words that no list has: "kol nidre at 7, then nothing till tomorrow night". */
const soundsLikeFast = (records: FastRecords, day: DayKey): boolean =>
  heardOfBody(records, day).some(
    (heard) =>
      heard.what === (heard.day === day ? 'fasts' : 'fastsNext') &&
      // Where words tell whose fast it is, and on which day, nobody has to guess.
      !toldOn(records, heard.day).some(({ isClear }) => isClear) &&
      // After a blood test they eat.
      !tellsTest(records, heard.day),
  );

/** The fasts of a day; with `countsBroken` also those that somebody has ended on it. */
function fastsOn(records: FastRecords, day: DayKey, countsBroken = false): Fast[] {
  if (isPaused(records, day)) return [];
  const { agenda = [] } = records;
  const isOwn = ({ title, childId }: EventLike) => !childId && whoseIs(title, records) === 'mine';
  const fastOf = (event: EventLike, span: Span | null): Fast[] => {
    const kind = meantBy(event);
    return kind && isOwn(event) ? [{ kind, span }] : [];
  };
  const begun = liveEventsOn(agenda, day).flatMap((event) => {
    const span = spanOf(event);
    return fastOf(event, span && span[1] - span[0] >= HOURS_OF_FAST ? span : null);
  });
  // One that begins this evening is still to come.
  if (!countsBroken && hasEndedOn(records, day))
    return begun.filter(({ span }) => span && span[1] > DAY_MINUTES);
  const others = [
    keepsRamadan(records, day) ? ('strict' as const) : null,
    soundsLikeFast(records, day) ? meantIn(records, { fast: 'strict', isOfFaith: false }) : null,
  ];
  return [
    ...runningInto(agenda, day).flatMap(({ event, span }) => fastOf(event, span)),
    ...begun,
    ...notedFasts(records, day, countsBroken),
    ...others.flatMap((kind) => (kind ? [{ kind, span: null }] : [])),
  ];
}

const isWhole = (kind: DayFast | undefined | null): boolean => kind === 'strict' || kind === 'onWater';

/** Whether this is a day of a strict fast, at whatever hour: nobody is called to begin another one in its evening. */
export const isFastDay = (records: FastRecords, day: DayKey): boolean =>
  fastsOn(records, day, true).some(({ kind }) => isWhole(kind));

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
  return kinds.includes('strict') ? 'strict' : (kinds.find(isWhole) ?? kinds[0] ?? null);
}

/** The minute of today until which nobody offers them food; null while they keep no such fast. */
export function strictUntil(records: FastRecords, now: Date): number | null {
  const ends = fastsAt(records, now).flatMap(({ kind, until }) => (isWhole(kind) ? until : []));
  return ends.length ? Math.min(DAY_MINUTES, Math.max(...ends)) : null;
}

/** Whether nobody offers them food at this hour, nor sends them to exercise. */
export const keepsFastAt = (records: FastRecords, now: Date): boolean => isWhole(fastAt(records, now));

/** Whether nobody offers them water, either. */
export const drinksNothingAt = (records: FastRecords, now: Date): boolean =>
  fastAt(records, now) === 'strict';
