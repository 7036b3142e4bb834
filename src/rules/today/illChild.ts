import { addDays, type DayKey, dayOf, daysBetween, lastDays, mondayOf } from '#/core/days';
import { rememberDays, rememberFor } from '#/core/remember';
import { fold, hasWord, plain } from '#/core/text';
import { isExercise } from '#/data/habits/kinds';
import { CONDITIONS } from '#/data/health/conditions';
import { DRIVES_SOMEBODY } from '#/data/mood/whatIsGone';
import { CALLS, TO_UNDO } from '#/data/mood/whoIsGone';
import { boyOrGirl } from '#/data/profile/boysAndGirls';
import * as SAID from '#/data/profile/illChild';
import { isMedicalTitle } from '#/rules/agenda/titles';
import { textsOf, type Written } from '#/rules/mood/journal';
import { toldOn } from '#/rules/mood/talks';
import type { Notes } from './notesAbout';

// A child with chickenpox goes neither swimming nor to a birthday party, and nobody has to be called to take them there.

/** A fever lasts today and tomorrow, unless it is told again. */
const FEVER_DAYS = 2;
const CAUGHT_DAYS = 7;

const OWN_CHILD =
  /\b(?:mi|my|our|nuestr[oa]|el|la|the) (?:hij[oa]|nin[oa]|nen[ea]|peque\w*|son|daughter|little one|kid|boy|girl)\b/;

const isIllness = (said: string): boolean =>
  SAID.FEELS_ILL.test(said) ||
  [CONDITIONS.infection, CONDITIONS.shortIllness].some(({ names }) => names.test(said));

const isWellAgain = (said: string): boolean => SAID.WELL_AGAIN.test(said) && !SAID.NO_SCHOOL.test(said);

const CLAUSES = /[.!?;\n]+(?!\d)| (?:pero|but) /;

type Told = { said: string; days: number };

/** The clauses of a note that tell of somebody's illness, or that it is over: then it lasts for no day. */
const clausesIn = rememberFor((written: Written): readonly Told[] =>
  textsOf(written).flatMap((text) =>
    plain(text)
      .split(CLAUSES)
      .flatMap((said) => {
        if (isWellAgain(said)) return { said, days: 0 };
        // "Tengo fiebre, Leo se queda con mi madre"
        const isTold = said.split(',').some((part) => isIllness(part) && !SAID.OF_MYSELF.test(part));
        if (SAID.NOT_THEIRS.test(said) || !isTold) return [];
        return { said, days: SAID.CAUGHT_FOR_DAYS.test(said) ? CAUGHT_DAYS : FEVER_DAYS };
      }),
  ),
);

/** What the notes of this week tell of illnesses, in most weeks nothing. */
const toldLately = rememberDays(
  (journal: Notes['journal'], mood: Notes['mood'], toldNews: Notes['toldNews'], day: DayKey) =>
    lastDays(day, CAUGHT_DAYS).flatMap((on) =>
      toldOn({ journal, mood, toldNews }, on).flatMap((written) =>
        clausesIn(written).map((told) => ({ ...told, on })),
      ),
    ),
);

/** Whether a clause tells of this child: by its name, as one of all, or as "mi hijo" where the others are girls. */
function isToldOf(said: string, name: string, names: readonly string[]): boolean {
  if (hasWord(said, name) || SAID.ALL_CHILDREN.test(said)) return true;
  const [own] = OWN_CHILD.exec(said) ?? [];
  if (!own || names.some((one) => hasWord(said, one))) return false;
  const [isGirl, isBoy] = [SAID.GIRL.test(own), SAID.BOY.test(own)];
  const isOther = (one: string) => boyOrGirl(one) === (isGirl ? 'boy' : 'girl');
  const left = names.length > 1 && (isGirl || isBoy) ? names.filter((one) => !isOther(one)) : names;
  return left.length === 1 && left[0] === name;
}

/** The day on which a note last told that a child is ill, as long as that lasts. */
function illSince(
  { journal, mood, toldNews }: Notes,
  day: DayKey,
  isMeant: (said: string) => boolean,
): DayKey | null {
  const last = toldLately(journal, mood, toldNews, day).findLast(({ said }) => isMeant(said));
  return last && daysBetween(last.on, day) < last.days ? last.on : null;
}

/** "Cumpleaños de Hugo (Leo)" is a party of somebody else, to which Leo would go. */
const isOwnBirthday = (said: string, name: string): boolean =>
  new RegExp(`\\b(?:cumple(?:anos)? (?:de )?${name}\\b|${name}s? (?:\\w+ )?(?:birthday|bday))`).test(said);

/** Whether a child of this household is ill, and should stay away from what is noted for them. */
export function isForIllChild(
  {
    title,
    createdAt,
    childId,
  }: { title: string; createdAt?: string | number | null; childId?: string | null },
  notes: Notes,
  day: DayKey,
): boolean {
  const { children = [], journal, mood, toldNews } = notes;
  if (!children?.length || !toldLately(journal, mood, toldNews, day).length) return false;
  const names = children.map(({ name }) => fold(name).trim().split(' ')[0]!);
  const meant = names.filter(
    (name, at) => hasWord(title, name) || (childId && 'id' in children[at]! && children[at].id === childId),
  );
  const said = plain(title);
  const isForAll = !meant.length && SAID.FOR_ALL.test(said);
  if (!(meant.length || isForAll) || isMedicalTitle(title)) return false;
  const isOut = isExercise(title) || SAID.STAYS_AWAY_FROM.test(said) || SAID.BIRTHDAY.test(said);
  if (!isOut || [CALLS, TO_UNDO].some((words) => words.test(said))) return false;
  // What was noted later was noted knowing that.
  const isIll = (isMeant: (told: string) => boolean): boolean => {
    const since = illSince(notes, day, isMeant);
    return since !== null && (dayOf(createdAt) ?? '') <= since;
  };
  // Who has one of them in bed takes nobody to the pool, whichever it is.
  if (isForAll)
    return (
      isIll((told) => OWN_CHILD.test(told) && !names.some((name) => hasWord(told, name))) ||
      names.some((name) => isIll((told) => isToldOf(told, name, names)))
    );
  return meant.every((name) => !isOwnBirthday(said, name) && isIll((told) => isToldOf(told, name, names)));
}

// ---------- school ----------

/**
 * On which days a note says that a child stays away from school, and in which words; none once it goes there again. "Emi tiene
 * fiebre. Mañana no va al kinder": it is the child of whom the words before tell.
 */
const schoolIn = rememberFor((written: Written) =>
  textsOf(written).flatMap((text) =>
    plain(text)
      .split(CLAUSES)
      .flatMap((said, at, all) => {
        const isAway = SAID.NO_SCHOOL.test(said);
        if (!isAway && !isWellAgain(said)) return [];
        const from = SAID.TOMORROW.test(said) ? 1 : 0;
        return { said, before: all.slice(0, at).reverse(), isAway, from, isWeek: SAID.ALL_WEEK.test(said) };
      }),
  ),
);

const schoolLately = rememberDays(
  (journal: Notes['journal'], mood: Notes['mood'], toldNews: Notes['toldNews'], day: DayKey) =>
    lastDays(day, CAUGHT_DAYS).flatMap((on) =>
      toldOn({ journal, mood, toldNews }, on).flatMap((written) =>
        schoolIn(written).map(({ from, isWeek, isAway, ...told }) => {
          const first = addDays(on, from);
          return { ...told, on, first, last: isAway ? (isWeek ? addDays(mondayOf(first), 6) : first) : '' };
        }),
      ),
    ),
);

/**
 * Whether nobody has to take a child to school on a day, or to fetch it there, as a note says that it stays at home. In doubt a child may
 * be waiting at the gate.
 */
export function isToSchoolOfIllChild(
  { title, createdAt }: { title: string; createdAt?: string | number | null },
  { children, journal, mood, toldNews }: Notes,
  day: DayKey,
): boolean {
  if (!children?.length) return false;
  const told = schoolLately(journal, mood, toldNews, day);
  if (!told.some(({ last }) => last >= day)) return false;
  const names = children.map(({ name }) => fold(name).trim().split(' ')[0]!);
  const named = names.filter((name) => hasWord(title, name));
  const meant = named.length || names.length > 1 ? named : names;
  const isLift = [DRIVES_SOMEBODY, SAID.TO_SCHOOL].every((words) => words.test(fold(title)));
  if (!isLift || !meant.length) return false;
  return meant.every((name) => {
    const last = told.findLast(({ said, before }) => {
      const about = [said, ...before].find((one) => names.some((each) => isToldOf(one, each, names)));
      return about ? isToldOf(about, name, names) : names.length === 1;
    });
    return last && last.first <= day && last.last >= day && (dayOf(createdAt) ?? '') <= last.on;
  });
}

/** Whether a child has to be taken somewhere or fetched: for that a mere hint at a loss is not enough to fall silent. */
export const isLiftOfChild = (title: string, { children }: Notes): boolean =>
  DRIVES_SOMEBODY.test(fold(title)) && Boolean(children?.some(({ name }) => hasWord(title, name)));
