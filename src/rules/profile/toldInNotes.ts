import { addDays, addMonths, type DayKey, dayOf, daysBetween, lastDays } from '#/core/days';
import { uidTime } from '#/core/ids';
import { rememberFor } from '#/core/remember';
import { anyWord, fold, hasWord, plain } from '#/core/text';
import { finds } from '#/data/health/pattern';
import { LOST_PREGNANCY } from '#/data/mood/hardNews';
import {
  APPOINTMENT,
  BORN_LATELY,
  BORN_TO_OTHERS,
  CHILD_OF_OTHERS,
  DELIVERED,
  EXPECTS,
  FIRST_MONTHS,
  FIRST_PERSON,
  GAVE_BIRTH,
  HALF_GAVE_BIRTH,
  HOPES,
  IS_BORN,
  IS_FATHER,
  IS_HERE,
  IS_MOTHER,
  KICKS,
  LABOURED,
  LOSS,
  MASTITIS,
  MAY_HOPE,
  NO_NURSING,
  NURSES,
  OF_BONES,
  OF_NEWBORN,
  OF_PREGNANCY,
  OUR_OWN,
  PREGNANT,
  STILLBORN,
  TEST_OF_ILLNESS,
  TREATED,
  TREATMENT_BOOKED,
  TWO_LINES,
  WEEKS,
  WEEKS_LAST,
  WEIGHT_AT_BIRTH,
  WORN_OUT,
} from '#/data/profile/childbirth';
import { FIRST_NAMES } from '#/data/profile/firstNames';
import {
  AS_ALWAYS,
  BRINGS_UP,
  EATS_LITTLE,
  HAD_EATING_DISORDER,
  NOBODY_KNOWS,
  NOT_BY_CHOICE,
  PROUD,
  PURGES,
  SO_NOBODY_HEARS,
  STARVES,
} from '#/data/profile/leavesOutFood';
import type { AgendaEvent } from '#/rules/agenda/record';
import type { Goal } from '#/rules/habits/record';
import { tells as tellsNews } from '#/rules/mood/hardNews';
import { textsOf, type Written, writtenOn } from '#/rules/mood/journal';
import { isAshamedOfFood, makesUpForFood } from '#/rules/mood/leftOut';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import { type Heard, heardOfBody, type ToldNews } from '#/rules/mood/toldNews';
import { lostChildOn } from '#/rules/today/lostChild';
import { ADULT } from './age';
import { isGravelyIll } from './gravelyIll';
import type { UserProfile } from './record';
import { type KnownByName, whoseIs } from './whose';

// Some tell only in the diary, or by the appointments they note, that they are pregnant, gave birth, nurse, wait for an embryo
// to stay or don't eat. Only what can hardly mean anything else is believed: a sister's pregnancy, or a wife's scan, limits nobody.

/** What notes can tell that the profile doesn't. The first three are asked by the questions about health, too. */
export type Seeming =
  | 'pregnant'
  | 'breastfeeding'
  | 'edHistory'
  | 'fertility'
  | 'birth'
  | 'unwell'
  | 'hurtLeg'
  /** One of the others: a child that is carried, nursed or hoped for. */
  | 'carries';
type Listed = Exclude<Seeming, 'unwell' | 'hurtLeg' | 'carries'>;

/** Told by somebody else, or not meant. */
const OF_OTHERS = anyWord(
  'dij\\w+|dice\\w*|dicho|solt[oa]|said|says|told|call(s|ed)|jk|joking|kidding|broma',
);
const YEARS_AGO = anyWord(
  'hace (\\w+ ){1,2}(anos?|meses)|cumple|aniversario',
  '(years?|yrs?|months) ago|turn(s|ed)|birthday',
);
const hidesIt = (text: string): boolean =>
  BRINGS_UP.test(text) && (SO_NOBODY_HEARS.test(text) || (NOBODY_KNOWS.test(text) && AS_ALWAYS.test(text)));

const hopesForChild = (part: string): boolean => HOPES.test(part.trim());

/** Most notes have none of these. */
const HINTS: Readonly<Record<Listed, RegExp>> = {
  pregnant:
    /esperando|expecting|baby|bebe|ser (padres|ma|pa|uno)|rayas|rayitas|lines|embaraz|pregnan|semana|meses|week|wks|months|^\d/,
  breastfeeding:
    /pecho|teta|mamar|amamant|mastitis|pezon|mamas?\b|nipple|boob|tits?\b|ducts?\b|conducto|lactan|leche|breast|nursing|nursed|feeding|boobs|milk|pumped|pumping/,
  edHistory:
    /grifo|nadie|canilla|ducha|nobody|no one|\btaps?\b|faucet|shower|vomit|devuelto|devolvi|atracon|los dedos|my throat|purge|made myself|on purpose|anorexi|bulimi|eating disorder|\btca|trastorno|sin (comer|probar)|no (como|h?e comido)|not eaten|havent eaten|(without|no|of not) (food|eating)|(solo|solamente|unicamente) (me )?(h?e (com|tom)|comi|tome)|(only|just) (had|ate|eat)|(solo|only|just|under) \d\d\d /,
  birth:
    /\b[2-4][.,]\d{3}\b|a luz|al mundo|the world|little|parents|\d ?(?:kg|kilos?|gr|gramos|lbs?)|soy ma|tuvimos a|somos|arrived|parid|\bpari\b|gave birth|cesarea|c-?section|caesarean|cesarean|naci(d|o|er)|\bborn\b|baby|had (my|our)|parto|labou?r|contrac|pushing|epidural|waters? |aguas|post ?-?partum/,
  fertility:
    /embri|embry|\b(fiv|ivf|icsi|iui|tww|2ww)\b|puncion|retriev|ovocitos|eggs collected|week wait|beta ?-?espera|inseminacion/,
};

/** `meant`: only of a woman, or of somebody who still grows, is so little enough. `expected`: only of who is known to expect a child. */
type Said = 'said' | 'meant' | 'expected' | null;

/** How the parts of a note tell of each, beside the whole of it. */
const READ: Readonly<Record<Listed, (tells: (words: RegExp) => boolean, texts: readonly string[]) => Said>> =
  {
    pregnant: (tells, texts) =>
      tells(PREGNANT)
        ? 'said'
        : tells(EXPECTS) ||
            (tells(TWO_LINES) && !texts.some((text) => TEST_OF_ILLNESS.test(text))) ||
            texts.some((text) => KICKS.test(text) && (WEEKS.test(text) || WEEKS_LAST.test(text)))
          ? 'meant'
          : null,
    breastfeeding: (tells, texts) =>
      tells(NURSES)
        ? 'said'
        : tells(MASTITIS) && !texts.some((text) => NO_NURSING.test(text) || BORN_TO_OTHERS.test(text))
          ? 'meant'
          : null,
    edHistory(tells, texts) {
      if (tells(PURGES) || tells(HAD_EATING_DISORDER)) return 'said';
      if (texts.some((text) => NOT_BY_CHOICE.test(text.replace(BRINGS_UP, '')))) return null;
      if (tells(STARVES) || texts.some(hidesIt)) return 'said';
      if (!tells(EATS_LITTLE)) return null;
      return texts.some((text) => PROUD.test(text)) ? 'said' : 'meant';
    },
    birth(tells, texts) {
      const isSaid = (words: RegExp) => texts.some((text) => words.test(text));
      if (isSaid(YEARS_AGO)) return null;
      const isOfOthers = isSaid(BORN_TO_OTHERS);
      if (tells(GAVE_BIRTH)) return isOfOthers && !isSaid(FIRST_PERSON) ? null : 'said';
      if (tells(BORN_LATELY)) return isOfOthers ? null : 'meant';
      const isMother = tells(IS_MOTHER);
      const isOwn = isSaid(LABOURED)
        ? isMother || tells(IS_BORN) || tells(IS_HERE)
        : (isMother || isSaid(WORN_OUT) || isSaid(OUR_OWN)) && tells(IS_BORN);
      if (isOfOthers) return null;
      if (isOwn) return 'meant';
      const isHere =
        tells(IS_BORN) || isMother || (tells(IS_HERE) && isSaid(WEIGHT_AT_BIRTH) && !isSaid(DELIVERED));
      return isHere && !isSaid(CHILD_OF_OTHERS) ? 'expected' : null;
    },
    fertility: (tells) => (tells(TREATED) ? 'said' : null),
  };

/** "Nació la Emilia", as some say it */
const NAMED = /\b(naci[oó]|nacido|lleg[oó]|llegado) (?:la|el) (\p{L}+)/giu;
const withoutArticle = (text: string): string =>
  text.replace(NAMED, (all, came: string, name: string) =>
    FIRST_NAMES.has(fold(name)) ? `${came} ${name}` : all,
  );

/** “I’m pregnant!” said Ana: who says it stands behind. */
const QUOTED = /[.!?]+(?=["”»] *\p{L})/gu;

const saidIn = rememberFor((written: Written): readonly { what: Seeming; how: Said }[] => {
  const texts = textsOf(written).map(plain);
  const hinted = (Object.keys(HINTS) as Listed[]).filter((what) =>
    texts.some((text) => HINTS[what].test(text)),
  );
  const makesUp = makesUpForFood(written)
    ? [{ what: 'edHistory' as const, how: isAshamedOfFood(written) ? ('said' as const) : ('meant' as const) }]
    : [];
  const hopes = texts.some((text) => MAY_HOPE.test(text) && text.split(/[.!?\n,;:(]+/).some(hopesForChild))
    ? [{ what: 'carries' as const, how: 'said' as const }]
    : [];
  if (!hinted.length) return [...makesUp, ...hopes];
  const parts = textsOf(written)
    .flatMap(
      (text) =>
        withoutArticle(text)
          .replace(QUOTED, ',')
          .match(/[^.!?\n]+[.!?\n]*/g) ?? [],
    )
    .map(plain)
    .filter((sentence) => !sentence.includes('?') && !OF_OTHERS.test(sentence))
    .flatMap((sentence) => [sentence, ...sentence.split(/[,;(]| (?:porque|because|bc|cos) /)])
    .map((part) => part.replace(/[.!\s]+$/, '').trim());
  const tells = (words: RegExp) => parts.some((part) => words.test(part));
  const told = hinted.map((what) => ({ what, how: READ[what](tells, texts) }));
  return [...makesUp, ...hopes, ...told.filter(({ how }) => how !== null)];
});

/** Whether a note tells that the child is here, in the words of its mother or its father. An aunt expects none herself. */
export const tellsBirth = (written: Written): boolean =>
  saidIn(written).some(({ what }) => what === 'birth') ||
  textsOf(written).some((text) => HALF_GAVE_BIRTH.test(plain(text)) && !YEARS_AGO.test(plain(text)));

/** "Soy papá", but not "Dani no deja de decir: soy papá" */
const SAYING = anyWord('telling|saying|decir\\w*|diciendo');
const tellsFather = rememberFor((written: Written): boolean =>
  textsOf(written)
    .flatMap((text) => text.split(/[.!?\n]+/))
    .map(plain)
    .some(
      (sentence) => IS_FATHER.test(sentence) && ![OF_OTHERS, SAYING].some((words) => words.test(sentence)),
    ),
);

/** Whether a note says in plain words that its writer is pregnant. */
export const tellsPregnancy = (written: Written): boolean =>
  saidIn(written).some(({ what, how }) => what === 'pregnant' && how === 'said');

/** Nobody carries a child from this age on, whatever a note sounds like. */
const PAST_BEARING = 60;
/** From this age on a newborn is a grandchild. */
const PAST_BIRTHS = 52;

/** Whether an appointment is one of the first months of a child of this household. */
function isForNewborn({ title, childId }: AgendaEvent, known: KnownByName): boolean {
  const said = fold(title);
  if (OF_NEWBORN.test(said)) return ['mine', 'child'].includes(whoseIs(title, known));
  if (!FIRST_MONTHS.test(said) || OF_BONES.test(said)) return false;
  return (
    Boolean(childId) ||
    whoseIs(title, known) === 'child' ||
    (known.children ?? []).some(({ name }) => hasWord(title, name))
  );
}

/** The day since which somebody has wanted to get back to the weight before their child, as long as it was lately. */
function sinceBaby({ title, done, createdAt, id }: Goal, today: DayKey): DayKey[] {
  const since = dayOf(createdAt) ?? dayOf(uidTime(id));
  const isLately = since && since > addMonths(today, -AFTER_PREGNANCY_MONTHS);
  return isLately && !done && OF_PREGNANCY.test(plain(title)) ? [since] : [];
}

const meantBy = rememberFor(({ title, childId }: AgendaEvent): 'pregnant' | 'fertility' | 'loss' | null => {
  const said = fold(title);
  if (LOSS.test(said)) return 'loss';
  const called = said.replace(/[^a-z0-9]+/g, ' ').trim();
  if (childId) return null;
  return finds(APPOINTMENT, called) ? 'pregnant' : finds(TREATMENT_BOOKED, called) ? 'fertility' : null;
});

/** Between two scans are eight weeks. */
const RECENT_DAYS = 60;
/** So long before a treatment its hormones are taken, and so long after it nobody knows for sure whether it worked. */
const [TREATED_BEFORE, TREATED_AFTER] = [14, 42];

/** Most notes have none of these. */
const LOSS_HINTS =
  /abort|legrado|p[eé]rd[ií]|beb[eé]|embara|latid|guagua|miscar|bab(y|ies)|los(t|s|ing)|heart|pregnan|sleeping|stillb|ect[oó]pi|ovum|huevo|saco|coraz|naci|born/i;
const tellsStillbirth = (sentence: string): boolean =>
  STILLBORN.test(plain(sentence)) &&
  ![BORN_TO_OTHERS, CHILD_OF_OTHERS].some((words) => words.test(plain(sentence)));

/** "Hoy hace tres años que perdimos al bebé", "two years since we lost the baby" */
const IN_OTHER_YEARS = anyWord('(anos|years|meses|months) (desde|de|que|since|without|sin)');

const lostIn = rememberFor((written: Written): boolean =>
  textsOf(written).some(
    (text) =>
      LOSS_HINTS.test(text) &&
      (text.match(/[^.!?\n]+[.!?\n]*/g) ?? []).some((sentence) => {
        // "Perdimos al bebé" is told of a child of theirs.
        const isLost = tellsNews(sentence, LOST_PREGNANCY) || tellsStillbirth(sentence);
        if (!isLost || !['mine', 'child'].includes(whoseIs(sentence))) return false;
        const said = plain(sentence);
        return !YEARS_AGO.test(said) && !IN_OTHER_YEARS.test(said);
      }),
  ),
);

/** For so long after a pregnancy a body recovers, whether there is a child or not. */
export const AFTER_PREGNANCY_MONTHS = 6;

/** Whether somebody is known to expect a child, or was until it came. */
const hasExpected = (
  { profile, agenda = [], journal = [], mood = [] }: Noted,
  today: DayKey,
  isExpecting: boolean,
): boolean =>
  isExpecting ||
  profile?.pregnant === true ||
  agenda.some(
    (event) =>
      event.date > addDays(today, -RECENT_DAYS) &&
      meantBy(event) === 'pregnant' &&
      whoseIs(event.title) === 'mine',
  ) ||
  lastDays(today, RECENT_DAYS).some((day) => writtenOn(journal, mood, day).some(tellsPregnancy));

/** "Nació Emilia!!": of who expects a child it is hers. */
const isHerBirth = (how: Said, known: Noted, today: DayKey, isExpecting: boolean): boolean =>
  how === 'said' ||
  (known.profile?.sex === 'f' &&
    (how === 'meant' || (how === 'expected' && hasExpected(known, today, isExpecting))));

/** The last day of these months on which notes or the agenda tell that their writer's pregnancy has ended, by a birth or a loss. */
export function pregnancyEndIn(known: Noted, today: DayKey, isExpecting = false): DayKey | undefined {
  const { profile, agenda = [], journal = [], mood = [] } = known;
  if (profile?.sex === 'm') return undefined;
  const from = addMonths(today, -AFTER_PREGNANCY_MONTHS);
  const isBirth = (written: Written) =>
    saidIn(written).some(({ what, how }) => what === 'birth' && isHerBirth(how, known, today, isExpecting));
  const told = lastDays(today, daysBetween(from, today)).findLast((day) =>
    writtenOn(journal, mood, day).some((written) => lostIn(written) || isBirth(written)),
  );
  const booked = agenda
    .filter((event) => event.date > from && meantBy(event) === 'loss' && whoseIs(event.title) === 'mine')
    .map(({ date }) => dayOf(date) ?? '')
    .filter((day) => day <= today);
  return [told ?? '', ...booked].sort().at(-1) || undefined;
}

export type Noted = KnownByName & {
  profile: UserProfile | null;
  agenda?: readonly AgendaEvent[];
  journal?: readonly JournalEntry[];
  mood?: readonly MoodEntry[];
  toldNews?: ToldNews;
  goals?: readonly Goal[];
  /** The day on which the loss of a pregnancy was noted in Salud, whose words a diary may not have. */
  lostOn?: DayKey;
  /** The day on which a pregnancy has ended, by a birth or a loss. */
  endedOn?: DayKey;
  /** Salud or Therapy were told of a pregnancy. */
  isExpecting?: boolean;
};

/** A cold of some days makes hard days, and no limits: see `dayNow`. */
const SOUNDS: Readonly<Record<Heard, readonly Seeming[]>> = {
  days: [],
  weeks: ['unwell'],
  legs: ['unwell', 'hurtLeg'],
  carries: ['carries'],
  eats: ['edHistory'],
  fasts: [],
  fastsNext: [],
};

/** Whether a child was lost isn't looked for otherwise: it takes reading all notes. */
const ENDS_WITH_LOSS: ReadonlySet<string> = new Set<Seeming>(['pregnant', 'fertility', 'carries']);

const NOTHING: ReadonlySet<Seeming> = new Set();

/**
 * What notes or appointments of these weeks say of their writer. What was noted before they answered that it isn't so, or
 * before the child was lost, no longer counts.
 */
export function toldInNotes(all: Noted, today: DayKey): ReadonlySet<Seeming> {
  const {
    profile,
    agenda = [],
    journal = [],
    mood = [],
    toldNews,
    goals = [],
    lostOn,
    endedOn,
    isExpecting = false,
    ...known
  } = all;
  const isWoman = profile?.sex === 'f';
  const [from, until] = [addDays(today, -RECENT_DAYS), addDays(today, RECENT_DAYS)];
  const notes: readonly { what: Seeming; how: Said; day: DayKey }[] = [
    ...lastDays(today, RECENT_DAYS).flatMap((day) =>
      writtenOn(journal, mood, day).flatMap((written) => saidIn(written).map((said) => ({ ...said, day }))),
    ),
    ...heardOfBody({ journal, mood, toldNews, ...known }, today).flatMap(({ what, day }) =>
      SOUNDS[what].map((sounds) => ({ what: sounds, how: 'said' as const, day })),
    ),
    ...(isGravelyIll({ journal, mood, toldNews, ...known }, today)
      ? [{ what: 'unwell' as const, how: 'said' as const, day: today }]
      : []),
    ...goals
      .flatMap((goal) => sinceBaby(goal, today))
      .map((day) => ({ what: 'carries' as const, how: 'said' as const, day })),
  ];
  const near =
    profile?.sex === 'm' ? [] : agenda.filter(({ date }) => date >= from && (dayOf(date) ?? '') <= until);
  const booked = near.flatMap((event) => {
    const isMother = (profile?.age ?? 0) < PAST_BIRTHS;
    const what = meantBy(event) ?? (isMother && isForNewborn(event, known) ? 'carries' : null);
    return what ? [{ what, day: dayOf(event.date)!, notedOn: dayOf(uidTime(event.id)) }] : [];
  });
  if (!notes.length && !booked.length) return NOTHING;
  const losses = [...notes, ...booked].some(({ what }) => ENDS_WITH_LOSS.has(what))
    ? [
        lostOn,
        lostChildOn({ journal, mood, toldNews }, today),
        ...booked.filter(({ what }) => what === 'loss').map(({ day }) => day),
      ]
    : [];
  const over: Record<Seeming, readonly (DayKey | false | null | undefined)[]> = {
    pregnant: [profile?.pregnant === false && profile.pregnantOn, endedOn, ...losses],
    birth: [],
    breastfeeding: [profile?.breastfeeding === false && profile.breastfeedingOn],
    edHistory: [profile?.edHistory === false && profile.edHistoryOn],
    fertility: losses,
    unwell: [],
    hurtLeg: [],
    carries: [
      profile?.pregnant === false && profile.pregnantOn,
      profile?.breastfeeding === false && profile.breastfeedingOn,
      ...losses,
    ],
  };
  const holds = (what: Seeming, day: DayKey) => over[what].every((end) => !end || day > end);
  const isTreated = (day: DayKey) =>
    day >= addDays(today, -TREATED_AFTER) && day <= addDays(today, TREATED_BEFORE);
  // Nor is a night with the newborn that of its mother.
  const isFather =
    !isWoman &&
    notes.some(({ what }) => what === 'carries') &&
    lastDays(today, RECENT_DAYS).some((day) => writtenOn(journal, mood, day).some(tellsFather));
  const isMinor = Boolean(profile?.age && profile.age < ADULT);
  return new Set<Seeming>([
    ...notes
      .filter(({ what, how, day }) => {
        if (what === 'unwell' || what === 'hurtLeg') return true;
        if (what === 'edHistory') return (how === 'said' || isMinor) && holds(what, day);
        if (what === 'birth') return profile?.sex !== 'm' && isHerBirth(how, all, today, isExpecting);
        if (what === 'carries' && isFather) return false;
        const isHers =
          profile?.sex !== 'm' && (profile?.age ?? 0) < PAST_BEARING && (how === 'said' || isWoman);
        return isHers && holds(what, day) && (what !== 'fertility' || isTreated(day));
      })
      .map(({ what }) => what),
    ...(isWoman ? booked : []).flatMap(({ what, day, notedOn }) => {
      // Of a calendar that was taken over nobody knows when it was noted: a scan stands there for weeks, also after a loss.
      if (what === 'pregnant' || what === 'carries')
        return holds(what, notedOn ?? addDays(day, -RECENT_DAYS)) ? what : [];
      return what === 'fertility' && isTreated(day) && holds(what, day) ? what : [];
    }),
  ]);
}
