import { addDays, type DayKey, dayOf, lastDays } from '#/core/days';
import { uidTime } from '#/core/ids';
import { rememberDays, rememberFor, rememberSides, rememberText } from '#/core/remember';
import { anyWord, fold, hasWord, plain, wordsOf } from '#/core/text';
import { GRIEF } from '#/data/agenda/hardDays';
import {
  AFTER_A_LOST_CHILD,
  FOR_A_BABY,
  FOR_A_CHILD,
  FOR_A_NEWBORN,
  PICTURES_OF_A_CHILD,
  VITAMINS_FOR_A_CHILD,
  WISHES_FOR_A_CHILD,
} from '#/data/habits/childToCome';
import { isMedicine } from '#/data/health/medicines';
import { LOST_CHILD, STORY } from '#/data/mood/hardNews';
import * as WEDDING from '#/data/mood/weddings';
import {
  HAS_GONE,
  HINTS_OF_ENDED_LOVE,
  HINTS_OF_LOST_CHILD,
  MAY_BE_OF_LOST_CHILD,
  OF_OTHER_TESTS,
  ONLY_TRIED,
  PERHAPS_NOT_PREGNANT,
} from '#/data/mood/whatIsGone';
import { BEREFT, HITS, IS_ILL_BY_AGENDA, TO_UNDO, WAS_VISITING } from '#/data/mood/whoIsGone';
import { FIRST_NAMES } from '#/data/profile/firstNames';
import { WORD_NAMES } from '#/data/profile/wordNames';
import type { EventLike } from '#/rules/agenda/calendar';
import type { AgendaEvent, Reminder } from '#/rules/agenda/record';
import { isMedicalTitle } from '#/rules/agenda/titles';
import type { Habit } from '#/rules/habits/record';
import { seedDisplayName } from '#/rules/habits/seeds';
import { isTakenAfter } from '#/rules/health/medicationTaken';
import type { Medication } from '#/rules/health/record';
import { meantAsSaid, tellsDeath, tellsLoss, waysToSay, withoutWhen } from '#/rules/mood/hardNews';
import { textsOf, type Written } from '#/rules/mood/journal';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import { toldOn } from '#/rules/mood/talks';
import { DAYS_OF_LOSS, isToldNews, MOURNING, type ToldNews } from '#/rules/mood/toldNews';
import type { KnownByName } from '#/rules/profile/whose';
import {
  alsoCalled,
  childMeant,
  dangerIn,
  diedByFirstName,
  FAMILY,
  type Fate,
  fateIn,
  HALVES,
  isOfUnborn,
  isRelative,
  kinInOneWord,
  mayBeMeant,
  othersIn,
  ownChildIn,
  ownNameIn,
  RELATIVES,
  sharedLifeWith,
  tellsAlive,
  tellsDying,
  tellsFarewell,
  tellsGone,
  tellsLostChildOf,
  unnamedFateIn,
} from './fate';
import { withFunerals } from './funerals';

export type Notes = {
  journal?: readonly JournalEntry[];
  mood?: readonly MoodEntry[];
  toldNews?: ToldNews;
  children?: KnownByName['children'];
  /** What is told of them is read by `petsGone`. */
  pets?: KnownByName['pets'];
  /** Their own pills may bear the name of somebody who has died. */
  user?: KnownByName['user'];
  /** Whose funeral it has, has died. Medicines go on: it may be a neighbour of the same name. */
  agenda?: readonly EventLike[] | null;
};

const namesOf = rememberFor((many: readonly { name: string }[]) =>
  rememberText((name: string): boolean => many.some((one) => hasWord(one.name, name))),
);
/** Whether one of the children, or of the animals, is called that. */
export const isNameOf = (many: readonly { name: string }[] | null | undefined, name: string): boolean =>
  Boolean(many?.length && namesOf(many)(name));

const isPet = (name: string, { pets }: Notes): boolean => isNameOf(pets, name);

/** What else stands beside a name: "Cumple de mi tía Ana", "Dan’s birthday", "Su pastilla". */
const NO_NAMES = wordsOf(
  'cumple cumpleaños santo aniversario de del la el los las mi mis tu y a al con birthday anniversary of the my our and s to with un una su sus tus his her your para por en for in on at no',
);

/** A word as it is written, and without the ending of "jamies gone", "Bens birthday". */
const bothOf = (word: string): string[] => [...new Set([word, word.replace(/s$/, '')])];

const saidIn = rememberFor((written: Written): string => kinInOneWord(fold(textsOf(written).join(' '))));
const isNamedIn = (said: string, people: readonly string[]): boolean =>
  people.some((name) => said.includes(name));
/** Most notes don't name them: only the others are read. */
export const isAbout = (written: Written, people: readonly string[]): boolean =>
  isNamedIn(saidIn(written), people);

/** "First Christmas without Leo" */
const WITHOUT = anyWord('without', 'sin');

/** What each text of a day tells of somebody, and whether they are in danger. */
const readFor = rememberFor((written: Written) =>
  rememberText((names: string) => {
    const called = names.split(' ');
    const texts = isAbout(written, called) ? textsOf(written) : [];
    const fates = texts
      .filter((text) => isNamedIn(kinInOneWord(plain(text)), called))
      .map((text) => ({
        text,
        danger: dangerIn(text, called),
        isDying: tellsDying(text, called),
        isAlive: tellsAlive(text, called),
        fate: fateIn(text, called),
      }));
    return {
      danger: fates.find(({ danger }) => danger !== null)?.danger ?? null,
      isDying: fates.some(({ isDying }) => isDying),
      isAlive: fates.some(({ isAlive }) => isAlive),
      fates,
    };
  }),
);
export const ownChildOf = rememberFor((written: Written) =>
  textsOf(written).flatMap((text) => ownChildIn(text) ?? []),
);
const unnamedIn = rememberFor((written: Written) =>
  textsOf(written).map((text) => ({ text, fate: unnamedFateIn(text), isGone: tellsGone(text) })),
);
const isFarewell = rememberFor((written: Written) => textsOf(written).some(tellsFarewell));

/**
 * For so many days after "it's a matter of hours" a farewell has neither to name nor to explain. But it may be a visitor who
 * has gone, so it counts as if they had left: medicines are asked for until somebody says it plainly.
 */
const DEATHBED = 7;

/**
 * `called`: by their own name, where a note tells of an aunt or a brother. `wasIll`: a note that was heard as a loss says that they are
 * gone, who were gravely ill. Only their medicines are asked for until somebody says it plainly.
 */
type Told = { on: DayKey; fate: Fate; called?: string; wasIll?: boolean };

const OWN_CHILD = ['hijo', 'hija'].flatMap(alsoCalled);

/**
 * What the notes of a month and the year before it tell of somebody. Each event of ten years asks this of those whom it
 * names.
 */
const toldOf = rememberSides(
  (
    journal: Notes['journal'] = [],
    mood: Notes['mood'] = [],
    toldNews: ToldNews = {},
    children: Notes['children'] = [],
  ) => {
    const childNames = children.map(({ name }) => fold(name).trim());
    return rememberText((month: string) => {
      const notes = lastDays(addDays(`${month}-28`, 3), DAYS_OF_LOSS + 31).flatMap((on) =>
        toldOn({ journal, mood, toldNews }, on).map((written) => ({ on, written })),
      );
      /** Nearly all names of ten years of events stand in no note: one look at all of them tells so. */
      const allSaid = notes.map(({ written }) => saidIn(written)).join('\n');
      const isTold = ({ text, fate }: { text: string; fate: Fate | null }) =>
        fate !== null &&
        (fate !== 'perhaps' || tellsLoss(text) || isToldNews(toldNews, { note: text }, true));
      /** Once somebody has written of "mi marido Manolo", he is meant by "mi marido ha muerto", too. */
      const kinOf = (name: string): readonly string[] => {
        if (!allSaid.includes(name)) return [];
        const kin = new RegExp(`\\b(?:mi|my|our|nuestr[oa]) (${RELATIVES.join('|')}),? ${name}\\b`);
        const told = notes.find(({ written }) => isAbout(written, [name]) && kin.test(saidIn(written)));
        return told ? alsoCalled(kin.exec(saidIn(told.written))![1]!) : [];
      };
      /** "My son died" is told of the only son, unless the note names another child. */
      const ownChild = (written: Written, isThem: (child: string) => boolean) => {
        const told = ownChildOf(written).filter((own) => isThem(childMeant(children, own) ?? ''));
        const isNamed = (child: string) => {
          const { danger, fates } = readFor(written)(child);
          return danger !== null || fates.some(({ fate }) => fate);
        };
        return told.length && !childNames.some(isNamed) ? told : [];
      };
      return rememberText((name: string): readonly Told[] => {
        const isThem = (child: string) => child === name || child.split(' ')[0] === name;
        const isChild = childNames.some(isThem);
        const called = [...alsoCalled(name), ...kinOf(name)].join(' ');
        const names = called.split(' ');
        // With "mi mujer Laura" a love that is over was hers: "Got divorced today"
        const isHalf = !isRelative(name) && names.some((one) => HALVES.includes(one));
        if (!isChild && !names.some((one) => allSaid.includes(one))) return [];
        let inDanger: DayKey = '';
        let dying: DayKey = '';
        let isIllByAgenda = false;
        // "Papá no ha muerto": what was understood before was a mistake.
        const mistaken = notes.findLastIndex(({ written }) => readFor(written)(called).isAlive);
        return notes.slice(mistaken + 1).flatMap(({ on, written }): Told[] => {
          if (isHalf && isOverWithoutName(written, toldNews)) return [{ on, fate: 'left' }];
          if (!isChild && !isRelative(name) && isLoveThatWent(written, toldNews, name))
            return [{ on, fate: 'left' }];
          // Without their name a note tells of them only while they are in danger.
          if (!isChild && !inDanger && !dying && !isAbout(written, names)) return [];
          const read = readFor(written)(called);
          // A child that hits still needs them, also one that is only called "mi hijo".
          const isHere = ({ text, fate }: { text: string; fate: Fate | null }) =>
            (isChild || OWN_CHILD.includes(name)) &&
            (fate === 'hits' ||
              (fate === 'left' && !WITHOUT.test(fold(text))) ||
              // "Nuestra hija nació muerta": it is none of those whom a list names.
              (!isChild && isOfUnborn(text)));
          const isHome = ({ text, fate }: { text: string; fate: Fate | null }) =>
            fate === 'perhaps' &&
            !(inDanger || dying) &&
            WAS_VISITING.test(plain(text)) &&
            !BEREFT.test(plain(text)) &&
            !tellsDeath(text);
          const told = read.fates.filter((one) => isTold(one) && !isHere(one) && !isHome(one));
          const own = isChild && !told.length && read.danger === null ? ownChild(written, isThem) : [];
          const danger = read.danger ?? own.find((one) => one.danger !== null)?.danger ?? null;
          const isDying = read.isDying || own.some((one) => one.isDying);
          if (danger !== null) {
            inDanger = danger ? on : '';
            isIllByAgenda = isAbout(written, [IS_ILL_BY_AGENDA]);
          }
          const ofOwn = own.flatMap(({ fate }) => (fate ? [{ on, fate }] : []));
          if (ofOwn.length) return ofOwn;
          if (!told.length && dying && on < addDays(dying, DEATHBED) && isFarewell(written))
            return [{ on, fate: 'left' }];
          if (danger !== null) dying = isDying ? on : '';
          // "Manolo está en la UCI", and some days later: "lo han desconectado"
          const isMeant = !told.length && inDanger && on < addDays(inDanger, MOURNING);
          const isNear = on < addDays(inDanger, DEATHBED);
          const meant = () =>
            unnamedIn(written).flatMap((one) => {
              if (!mayBeMeant(one.text, names)) return [];
              const isHeard = isToldNews(toldNews, { note: one.text }, true);
              if (isNear && one.isGone && one.fate !== 'died' && (isHeard || !isIllByAgenda))
                return [
                  { ...one, fate: 'left' as const },
                  ...(isHeard ? [{ ...one, fate: 'perhaps' as const, wasIll: true }] : []),
                ];
              return isTold(one) ? one : [];
            });
          return (isMeant ? meant() : told).map(({ text, fate, ...more }) => ({
            on,
            fate: fate!,
            called: ownNameIn(text, names),
            wasIll: 'wasIll' in more,
          }));
        });
      });
    });
  },
);

const NOTHING: readonly never[] = [];
const toldLately = (name: string, notes: Notes, day: DayKey): readonly Told[] => {
  const { mood, toldNews, children } = notes;
  const journal = withFunerals(notes.journal, notes.agenda);
  const [word = '', own] = fold(name).split(' ');
  const told = toldOf(journal, mood, toldNews, children)(day.slice(0, 7))(word);
  // Hardly ever anything is told.
  if (!told.length || isPet(name, notes)) return NOTHING;
  return told.filter(({ on, called }) => on <= day && (!own || !called || called === own));
};

/**
 * The first of so many days until this one on which a note tells that somebody has died or left. What is only said of them
 * perhaps counts for weeks.
 */
const firstToldLost = (
  name: string,
  notes: Notes,
  day: DayKey,
  days = DAYS_OF_LOSS,
  perhaps = Math.min(days, MOURNING),
): DayKey | undefined =>
  toldLately(name, notes, day).find(
    ({ on, fate }) => on > addDays(day, fate === 'perhaps' ? -perhaps : -days),
  )?.on;

/** The first of so many days on which a note tells that somebody has died. */
const diedOn = (name: string, notes: Notes, day: DayKey, days: number): DayKey | undefined =>
  toldLately(name, notes, day).find(({ on, fate }) => fate === 'died' && on > addDays(day, -days))?.on;
const hasDied = (name: string, notes: Notes, day: DayKey, days: number): boolean =>
  diedOn(name, notes, day, days) !== undefined;

const isDead = (name: string, notes: Notes, day: DayKey): boolean =>
  toldLately(name, notes, day).some(
    ({ on, fate, wasIll }) => (fate === 'died' || wasIll) && on > addDays(day, -DAYS_OF_LOSS),
  );

/** "Se fue mi Antonio", in a note that was heard as a loss */
const hasPerhapsDied = (name: string, notes: Notes, day: DayKey): boolean =>
  toldLately(name, notes, day).some(({ on, fate }) => fate === 'perhaps' && on > addDays(day, -MOURNING));

/** "Anoche mi marido me pegó" */
const hasHit = (name: string, notes: Notes, day: DayKey): boolean =>
  toldLately(name, notes, day).some(({ on, fate }) => fate === 'hits' && on > addDays(day, -DAYS_OF_LOSS));

/** Whom a talk tells to live, after they were taken for dead: "Papá no ha muerto". */
export const aliveIn = (said: string, notes: Notes, day: DayKey): string[] =>
  (said.match(/\p{L}{2,}/gu) ?? []).filter(
    (word) => tellsAlive(said, alsoCalled(word)) && toldLately(word, notes, day).length > 0,
  );

/** Whether a birthday is that of somebody who has died or left: "Papá", "Cumple de Dan". */
export const isLost = (name: string, notes: Notes, day: DayKey, days = MOURNING): boolean =>
  wordsOf(name)
    .filter((word) => !NO_NAMES.includes(word))
    .flatMap((word, at, all) =>
      bothOf(word).map((one) => (isRelative(one) && all[at + 1] ? `${one} ${all[at + 1]}` : one)),
    )
    .some((word) => firstToldLost(word, notes, day, days, days));

const OF_RELATIVES = new RegExp(`\\b(${RELATIVES.join('|')})\\b`);
/** "No me lo creo, tío": no uncle, as in "adiós, tío". */
const MERE_CALL =
  /(?<!\b(?:mi|el|la|al|del|de|a|con|y|tu|su|nuestr[oa]|paz|adios|siempre),? )\bti[oa]s?\b(?= ?(?:[.,;!?]|$))/g;
/** For so many days a hint is enough to ask for nothing that was done with somebody. */
const DAYS_OF_HINT = 7;

/**
 * Whether a note that only hints at a loss names somebody, and no relative whose loss it may be: "Las zapatillas de Carmen
 * siguen en la entrada". That is little to go by, so it only silences what can wait: a habit, but no reminder to bring her clothes.
 */
const isHintedAt = (people: readonly string[], notes: Notes, day: DayKey): boolean =>
  people.length > 0 &&
  !people.some((name) => isPet(name, notes)) &&
  lastDays(day, DAYS_OF_HINT)
    .flatMap((on) => toldOn(notes, on))
    .flatMap(textsOf)
    .some(
      (note) =>
        isToldNews(notes.toldNews ?? {}, { note }, true) &&
        !OF_RELATIVES.test(fold(note).replace(MERE_CALL, '')) &&
        // Who lies in hospital lives, and is called once they wake up.
        people.some((name) => hasWord(note, name) && dangerIn(note, alsoCalled(name)) === null),
    );

const WITH = / (?:con|with|w\/?) (.+)/;
/** "Mi pastilla" is for nobody called "Mi", whatever "Mi marido ha muerto" tells. */
const isNoMereWord = (word: string): boolean => !NO_NAMES.includes(word);
const isName = (word = ''): boolean => /^\p{Lu}/u.test(word) && isNoMereWord(fold(word));
/** Who is named: by a capital letter, or as a relative, "tía", "tía carmen". */
const peopleIn = (words: readonly string[]): string[] =>
  words.flatMap((word, at) => {
    const called = bothOf(fold(word));
    const next = words[at + 1];
    if (!called.some(isRelative)) return isName(word) ? called.filter(isNoMereWord) : [];
    return isName(next) && !isRelative(next!) ? called.map((one) => `${one} ${fold(next)}`) : called;
  });
const isKin = (person: string): boolean => isRelative(person.split(' ')[0]!);
/**
 * "Llamar al padre de Ana", "Ring Ana’s mum": it is Ana who is named. "Running partner", "baile en pareja", "vestido de novia": no
 * love. "MA thesis", "the DJ"
 */
const OF_OTHERS = new RegExp(
  `(?<=\\b(?:el|la|al|del) )(?:${FAMILY.join('|')}) (?=de (?:la |el |mi )?\\p{Lu})|(?<=\\p{Lu}\\p{Ll}+['’]s )(?:${FAMILY.join('|')})\\b|(?<!\\b(?:[Mm]y|[Mm]i|[Oo]ur) )\\b(?:partner|pareja)\\b|(?<=\\b(?:vestido|traje|zapatos|ramo|velo|tocado) de )novi[oa]\\b|\\bMA\\b|(?<=\\b(?:el|the|[Ww]edding) )DJ\\b`,
  'gu',
);
const titleWords = (title: string): string[] =>
  kinInOneWord(title)
    .replace(OF_OTHERS, '')
    .match(/[\p{L}\p{N}]+/gu) ?? [];
/** "Tomar la pastilla con mamá": whoever is with them, it is their own. */
const isOwnMedicine = (title: string): boolean => WITH.test(title) && isMedicine(title.replace(WITH, ''));
/** With whom something is done: "Comida con Nora". */
const companionsIn = rememberText((title: string): readonly string[] =>
  isOwnMedicine(title) ? [] : peopleIn(titleWords(WITH.exec(title)?.[1] ?? '')),
);

/** Whether a note sounds like a loss, where its words may be said of any other day. */
const isHeard = (note: string, { toldNews = {} }: Notes): boolean =>
  tellsLoss(note) || isToldNews(toldNews, { note }, true);

const lostChildOf = (note: string): { note: string; isPlain: boolean }[] => {
  if (!MAY_BE_OF_LOST_CHILD.test(fold(note))) return [];
  const said = meantAsSaid(note).replaceAll("'", '');
  const isPlain = waysToSay(said).some((way) => LOST_CHILD.test(way));
  return isPlain || HINTS_OF_LOST_CHILD.test(said) ? [{ note, isPlain }] : [];
};
/** `isLoss`: the words were heard as one, so a hint is enough. */
export const tellsLostChild = (note: string, isLoss: boolean): boolean =>
  lostChildOf(note).some(({ isPlain }) => isPlain || isLoss);
const lostChildIn = rememberFor((written: Written) => textsOf(written).flatMap(lostChildOf));
/** Also somebody else's: "Buy gift for Meera’s baby" */
const OF_BABY = anyWord('bebe|guagua|recien nacid[oa]|mellizos|gemelos|babys?|newborn|twins');
/** By then they may expect another one. */
const DAYS_WITHOUT_CHILD = 60;

/** Asked for each title of a list in turn, mostly of the same day. */
const lastLostChild = rememberSides(
  rememberDays((journal: Notes['journal'], mood: Notes['mood'], toldNews: Notes['toldNews'], day: DayKey) => {
    const notes = { journal, mood, toldNews };
    return lastDays(day, DAYS_WITHOUT_CHILD).findLast((on) =>
      toldOn(notes, on)
        .flatMap(lostChildIn)
        .some(({ note, isPlain }) => isPlain || isHeard(note, notes)),
    );
  }),
);
/** The last day of these weeks on which a note says that the child they expected won't be born. */
export const lostChildOn = ({ journal, mood, toldNews }: Notes, day: DayKey): DayKey | undefined =>
  lastLostChild(journal, mood, toldNews, day);

export const hasLostChild = (notes: Notes, day: DayKey): boolean => lostChildOn(notes, day) !== undefined;

/** The same, unless they only write that they aren't pregnant this month either: no longer being so is another thing. */
export function hasMiscarried(notes: Notes, day: DayKey): boolean {
  const on = lostChildOn(notes, day);
  const told = on ? toldOn(notes, on).flatMap(lostChildIn) : [];
  return told.some(({ note, isPlain }) => isPlain || !ONLY_TRIED.test(plain(note)));
}

const isVitamin = rememberText((title: string): boolean => VITAMINS_FOR_A_CHILD.test(fold(title)));

/**
 * Whether something is for a child that won't be born: "Mirar carritos", and nappies where no other child is. Nobody speaks of
 * it, also where the agenda has it until it is called off.
 */
export const isForLostChild = (title: string, notes: Notes, day: DayKey): boolean =>
  // Hardly ever it is so: only then the titles are read.
  (hasLostChild(notes, day) &&
    (!isVitamin(title) || hasMiscarried(notes, day)) &&
    (isForChild(title) || isForNewborn(title) || (!notes.children?.length && isForBaby(title)))) ||
  (isWishForChild(title) && isPerhapsNotPregnant(notes, day));

const isWishForChild = rememberText((title: string): boolean => WISHES_FOR_A_CHILD.test(fold(title)));

const tellsPerhapsNotPregnant = rememberFor((written: Written): boolean =>
  textsOf(written)
    .map(plain)
    .some(
      (said) =>
        [HINTS_OF_LOST_CHILD, PERHAPS_NOT_PREGNANT].some((words) => words.test(said)) &&
        !OF_OTHER_TESTS.test(said),
    ),
);
/** For who hopes for a child a hint is enough: "Negativo. Otra vez." */
const isPerhapsNotPregnant = (notes: Notes, day: DayKey): boolean =>
  lastDays(day, DAYS_OF_HINT).some((on) => toldOn(notes, on).some(tellsPerhapsNotPregnant));

const NO_GIFT =
  '(?! (an?|the|some|his|her|in|at|with|to|alone|el|la|los|las|una?|sus?|en|con|al?|\\w+[aei]r)\\b(?! (\\w+ )?(day|night|week|month|year|dia|noche|semana|mes|ano)\\b))';
const PARTNER =
  '(?<=^ ?|\\b(hes?|shes?|husbands?|wifes?|partners?|boyfriends?|girlfriends?|marido|mujer|espos[oa]|pareja|novi[oa]) )';
/** "Kate wants to separate" */
const BY_NAME = PARTNER.replace('^ ?', '^ ?(\\w+ )?');
const WANTS_OUT =
  '(wants|wanted|decided|is asking|has asked me)( (us|me))? (to (separate|split( up)?|break up|get (a )?divorced?|divorce( me)?|leave me|end (it|things|(the|our) (marriage|relationship)))|out)(?= ?$| (after|from me|tonight|today)\\b)|(wants|wanted|(has )?asked( me)? for|(has )?(filed|filing) for) (an? |the )?(divorce|(trial )?separation|break(?= ?$| from (me|us)))(?! from (?!me\\b))';
const QUIERE_DEJARLO =
  '(quiere|quiso|me ha dicho que quiere|ha decidido|decidio) (el divorcio|la separacion|separarse(?! de (?!mi\\b))|divorciarse(?! de (?!mi\\b))|dejarlo(?= ?$| conmigo)|que (nos )?(separemos|divorciemos|lo dejemos))|((me |nos )?(ha )?(pedido|pidio)|me pide) (el divorcio|la separacion|separarse|divorciarse|que nos separemos|un tiempo)';
/** Their own wedding is off, as opposed to their parents' marriage. */
const ENDED_LOVE = anyWord(
  '(?<!no )(nos (separamos|divorciamos|hemos (separado|divorciado)|estamos (separando|divorciando)|vamos a (separar|divorciar))(?! (en|de|del|al)\\b)|me (separo|divorcio)(?! del?\\b))',
  `${BY_NAME}(${QUIERE_DEJARLO})|se (ha ido|fue) con otr[oa]`,
  `${BY_NAME}(${WANTS_OUT})|${PARTNER}(is |has |been )*(having an affair|cheating(?! at\\b))|(we are|were|we re|im|i am|i are) (getting )?(a )?(divorc(ed|ing)|separating|splitting up(?! the\\b))`,
  'rompio conmigo|ha roto conmigo|dumped me',
);
/** All that a clause says: "Got divorced today", "The divorce is final", "Ya estoy divorciado", but not "Ana's divorce is final" */
const OWN_DIVORCE = new RegExp(
  `^ ?(?:${[
    '(?:(?:i|ive|im|i am|we|were|weve|we are|have|got|get|now|just|finally|officially|legally|newly|at last) )*divorced(?: (?:now|at last|at \\d+))?',
    '(?:(?:the|my|our) )?divorce(?: papers)? (?:(?:is|was|has|have|been|s|just|now|finally|officially|all) )*(?:final|finali[sz]ed|through|came through|come through|granted|done|official|signed|absolute)(?: now| at last)?',
    '(?:(?:i|ive|we|weve|just|finally|have) )*(?:signed|got) (?:the |my |our )?(?:divorce(?: papers)?|decree (?:nisi|absolute))',
    '(?:(?:ya|por fin|oficialmente|hoy) )*(?:(?:estoy|soy|estamos|somos) )?(?:(?:ya|por fin|oficialmente|una?|hombre|mujer) )*divorciad[oa]s?',
    '(?:ya |por fin |hoy )*(?:me he divorciado|me divorcie|nos hemos divorciado|nos divorciamos)',
    '(?:ya |por fin |hoy )*(?:tengo|tenemos|firm(?:e|amos)|(?:he|hemos) firmado|me (?:han dado|dieron)) (?:ya )?(?:(?:los papeles|la sentencia|el convenio) de)?l? ?(?:el )?divorcio',
    '(?:(?:el|mi|nuestro) )?divorcio (?:(?:ya|por fin) )*(?:es|esta|ha salido|salio|quedo)(?: (?:ya|por fin|firme|firmado|listo|definitivo|hecho|resuelto))*',
    '(?:(?:la|los) )?(?:sentencia|papeles)(?: firmes?)? del? divorcio',
  ].join('|')})(?: (?:el|la) \\w+ que viene| next \\w+| manana| tomorrow)?$`,
);
const isOwnDivorce = (clause: string): boolean => waysToSay(clause).some((said) => OWN_DIVORCE.test(said));

/** Said of a jigsaw, too: "Terminamos", "moved out", "they are done" */
const PERHAPS_ENDED = anyWord(
  // "Me ha dejado", but not "me ha dejado su coche", "he left me a note"
  `me (ha )?dej(o|ado)${NO_GIFT}|left me${NO_GIFT}`,
  'hemos (roto|cortado|terminado)|lo hemos dejado|rompimos|terminamos|cortamos|infiel',
  'broke(n)? up|split up|moved out|cheated|ended (it|things)|(are|re) (done|over|finished)',
  HINTS_OF_ENDED_LOVE.source,
);
/** "Locked myself in the bathroom till he fell asleep": by whom they were hurt, they don't say. */
const HIDES = anyWord(
  '(locked myself|shut myself|hid|hiding|barricaded myself) in (the|my) (bathroom|toilet|bedroom|car|closet|wardrobe|garage)\\b.* (till?|until|while|because) s?he',
  '(encerre|encerrado|encierro|escondi|escondido|escondo) en (el|la|mi) (bano|cuarto|habitacion|coche|armario|dormitorio|garaje)\\b.* (hasta que|mientras|porque) (el |ella )?(se (durmio|calmo|fue)|dormia|gritaba|golpeaba|paso)',
);
/** Beside that it was no child that wouldn't sleep. */
const IS_HURT = anyWord(
  'purple|bruis\\w+|black eye|swollen|blood\\w*|bleeding|scared|terrified|drunk|drinking|punch\\w*|smash\\w*',
  'morad[oa]|moraton(es)?|hinchad[oa]|sangr\\w+|miedo|borrach[oa]|bebid[oa]|golpe\\w*',
);
const OF_FAMILY = new RegExp(`\\b(${FAMILY.join('|')}|parents|padres|amig[oa]|friend)\\b`);
/** "Corté con la peluquera de siempre, me siento infiel" */
const OF_SHOP = anyWord(
  '(cort|cambi|dej)\\w+ (con|de|a) ((la|el|mi) )?(peluquer|barber|panader|carnicer|fruter|dentista|fisio|banco|gimnasio)\\w*',
  '(left|leaving|broke up with|breaking up with|cheat\\w+ on|changed) (my|the) (hairdresser|barber|dentist|butcher|baker|bank|gym)',
);
const CLAUSES = /[.!?\n,;:()]| (?:y|e|and|pero|but|porque|because|que|who|cuando|when) /;
const WEDDING_OFF = anyWord(...WEDDING.WEDDING_OFF);
/** Where a note says that their own wedding is off; nothing if they marry all the same, null if it says neither. */
function weddingOf(note: string): string | null {
  const text = plain(note);
  if (!WEDDING.MAY_BE_OF_WEDDING.test(text) || STORY.test(text)) return null;
  if (WEDDING.WEDDING_ON.test(text)) return '';
  const clauses = meantAsSaid(note).replaceAll("'", '').split(CLAUSES);
  return clauses.find((clause) => WEDDING_OFF.test(clause) && !OF_FAMILY.test(clause)) ?? null;
}
export const tellsWeddingOff = (note: string): boolean => Boolean(weddingOf(note));
/** What a note says of a love that is over, or of one that is feared. */
const endOfLoveOf = (note: string) => {
  const said = meantAsSaid(note).replaceAll("'", '');
  const ends = said
    .split(CLAUSES)
    .map((clause) => ({ note, clause, isPlain: ENDED_LOVE.test(clause) || isOwnDivorce(clause) }))
    .filter(
      ({ clause, isPlain }) =>
        (isPlain || (PERHAPS_ENDED.test(clause) && !OF_SHOP.test(said))) && !OF_FAMILY.test(clause),
    );
  const isHidden = HIDES.test(said) && !OF_FAMILY.test(said);
  const wedding = weddingOf(note);
  return [
    ...ends,
    ...(isHidden ? [{ note, clause: 'he', isPlain: IS_HURT.test(said) }] : []),
    ...(wedding ? [{ note, clause: wedding, isPlain: true }] : []),
  ];
};
export const tellsEndOfLove = (note: string, isLoss: boolean): boolean =>
  endOfLoveOf(note).some(({ isPlain }) => isPlain || isLoss);
const endOfLoveIn = rememberFor((written: Written) => textsOf(written).flatMap(endOfLoveOf));
/** "My wife wants to separate", "Me ha dejado": by which name they are called, the note doesn't say. */
const WITHOUT_NAME =
  /^ ?(?:(?:my|mi) )?(?:wife|husband|partner|girlfriend|boyfriend|mujer|marido|espos[oa]|novi[oa]|pareja|he|she|hes|shes|we|were|weve|me|nos|ella|hemos|lo hemos)\b/;
const OF_WEDDING = anyWord(
  'boda|noche de (cita|pareja)|cita romantica|wedding|date night|bride',
  WEDDING.OWN_WEDDING,
  WEDDING.HEN,
);
const OWN_WEDDING = anyWord(WEDDING.OWN_WEDDING);
const isOfOwnWedding = rememberText((title: string): boolean => OWN_WEDDING.test(fold(title)));

/** "Bodas de oro de mis padres" */
const OF_OTHER_COUPLE = anyWord('padres|abuelos|suegros|tios|parents|grandparents|folks|in-?laws');

const WEDDING_WORDS = new RegExp(`${OF_WEDDING.source}|${WEDDING.AROUND_WEDDING.source}`, 'gi');
const NAMED_AS_THEIRS = /\b(?:de|para|for|of) (?:(?:mi|la|el|my|our) )?\p{Lu}\p{Ll}+|\p{Lu}\p{Ll}+['’]s\b/u;
/** "Boda de Ana", "Ana’s hen do", "Regalo boda Luis", but not "Prueba del vestido de novia", "Boda con Álvaro" */
const isOthersWedding = (title: string): boolean => {
  const left = title
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .replace(WITH, '')
    .replace(WEDDING.WORKS_FOR_IT, 'x')
    .replace(WEDDING_WORDS, 'x');
  return (
    OF_OTHER_COUPLE.test(fold(title)) ||
    NAMED_AS_THEIRS.test(left) ||
    wordsOf(left)
      .flatMap(bothOf)
      .some((word) => isRelative(word) || (FIRST_NAMES.has(word) && !WORD_NAMES.has(word)))
  );
};

const endsOfLoveIn = (written: Written, notes: Notes) =>
  endOfLoveIn(written).filter(({ note, isPlain }) => isPlain || isHeard(note, notes));
const endsOfLove = (notes: Notes, on: DayKey) =>
  toldOn(notes, on).flatMap((written) => endsOfLoveIn(written, notes));
const isLoveOver = (notes: Notes, on: DayKey): boolean => endsOfLove(notes, on).length > 0;

const isWithoutName = ({ clause }: { clause: string }): boolean =>
  WITHOUT_NAME.test(clause) || isOwnDivorce(clause);
function isOverWithoutName(written: Written, toldNews: ToldNews): boolean {
  return endsOfLoveIn(written, { toldNews }).some(isWithoutName);
}
/** Whether a note tells of the end of a love, and of them that they have gone: "No wedding. Olly is at his brother’s" */
const isLoveThatWent = (written: Written, toldNews: ToldNews, name: string): boolean =>
  isAbout(written, [name]) &&
  endsOfLoveIn(written, { toldNews }).some(({ note }) =>
    HAS_GONE.some((way) => new RegExp(`\\b(?:${way.replaceAll('@', name)})\\b`).test(plain(note))),
  );
/** Whether their name isn't known: whoever else is named on a list may be the one. */
const isLoveOverWithoutName = (notes: Notes, on: DayKey): boolean =>
  endsOfLove(notes, on).some(isWithoutName);

/** "Andrés me pegó": who he is, a note rarely says. A mother or a child is no marriage. */
const HIT_BY = anyWord(
  ...HITS.map((way) =>
    way.replaceAll(
      '@',
      `(?<!\\w)(?!(?:(?:mi|my|our|nuestr[oa]|el|la|the) )?(?:${FAMILY.join('|')}|amig[oa]|friend)\\b)\\w+`,
    ),
  ),
);
/** "Me volvió a pegar": by whom, it doesn't say. */
const HIT_BY_NOBODY = anyWord(
  '(?<=^|[.!?,\\n] ?|\\by )(?:otra vez )?me (?:ha )?(?:(?:volvio|vuelto) a )?(?:peg|golpe|abofete)(?:o|ado|ar)(?= ?(?:$|[.,!?\\n]|otra vez|de nuevo|y |delante))',
);
/** Who may have hit: "A car hit me" tells of no marriage. */
const mayBeHalf = (who: string): boolean =>
  HALVES.includes(who) || FIRST_NAMES.has(who) || /^(?:s?he|ella?)$/.test(who);
const hitIn = rememberFor((written: Written) =>
  textsOf(written).flatMap((text) => {
    const said = withoutWhen(plain(text));
    // "Mi marido me pegó", "Julián me pegó"
    const hit = HIT_BY.exec(said)?.[0] ?? '';
    // "29 weeks, she kicked me awake"
    const who = /^s?he .*kick/.test(hit) ? null : hit.split(' ').slice(0, 2).find(mayBeHalf);
    return who && !othersIn(text).includes(who) ? who : HIT_BY_NOBODY.test(said) ? 'el' : [];
  }),
);
/** Whether a note tells of a day that their other half may have hit them. */
const isHitOn = (notes: Notes, on: DayKey): boolean =>
  toldOn(notes, on)
    .flatMap(hitIn)
    .some((who) => !isNameOf(notes.children, who));
const isHitByHalf = (notes: Notes, on: DayKey): boolean =>
  toldOn(notes, on)
    .flatMap(hitIn)
    .some((who) => !FIRST_NAMES.has(who));

const weddingIn = rememberFor(
  (written: Written) =>
    textsOf(written)
      .map(weddingOf)
      .findLast((told) => told !== null) ?? null,
);
/** The days of a month and the year before it on which a note tells whether they still marry. */
const weddingsTold = rememberDays(
  (journal: Notes['journal'], mood: Notes['mood'], toldNews: Notes['toldNews'], month: string) =>
    lastDays(addDays(`${month}-28`, 3), DAYS_OF_LOSS + 31).flatMap((on) =>
      toldOn({ journal, mood, toldNews }, on).flatMap((written) => {
        const told = weddingIn(written);
        return told === null ? [] : [{ on, isOff: told !== '' }];
      }),
    ),
);
const isAroundWedding = rememberText((title: string): boolean => {
  const said = fold(title);
  return (
    WEDDING.AROUND_WEDDING.test(said) &&
    ![WEDDING.TO_SETTLE, TO_UNDO].some((words) => words.test(said)) &&
    !isOthersWedding(title)
  );
});
/** Whether it had been arranged for a wedding that was called off since: a fitting, a florist, the day itself. */
function isOfWeddingOff(
  title: string,
  { journal, mood, toldNews }: Notes,
  day: DayKey,
  noted: DayKey,
): boolean {
  const told = weddingsTold(journal, mood, toldNews, day.slice(0, 7));
  // Hardly any wedding is called off: only then the titles are read.
  const last = told.length ? told.findLast(({ on }) => on <= day) : undefined;
  return Boolean(last?.isOff) && last!.on > noted && isAroundWedding(title);
}

const OF_COUPLE = anyWord(
  'noche de (cita|pareja)|(cita|cena|escapada|noche) romantica|aniversario con',
  'date night|anniversary (\\w+ )?with|romantic (dinner|meal|evening|weekend|getaway)',
);

/** An evening for two: "Cena con Mati". Over a lunch there may be things to settle. */
const OF_EVENING = anyWord(
  'cenas?|cenar|noche|romantic\\w*|copas|cine|teatro|conciertos?|recital(?:es)?|festival(?:es)?|opera|musical|bailar|baile|escapada|finde|fin de semana|vacaciones|viaje|spa',
  'dinner|date( night)?|romantic|drinks|cinema|movies?|theatre|theater|concert|gig|festival|show|opera|ballet|musical|dancing|getaway|weekend|holidays?|vacation|trip',
);

const isOfCouple = rememberText((title: string): boolean => OF_COUPLE.test(fold(title)));

/**
 * Whether an appointment is with somebody who has died, "Comida con Nora", or a date of a love that is over. "Recoger las cosas
 * de Nora" and "Ver piso con Dani" go on.
 */
export function isWithLost(title: string, notes: Notes, day: DayKey, noted: DayKey = ''): boolean {
  const gone = companionsIn(title).filter((name) =>
    toldLately(name, notes, day).some(
      ({ on, fate }) =>
        on > addDays(day, -MOURNING) &&
        on > noted &&
        (!['hits', 'left'].includes(fate) || OF_EVENING.test(fold(title))),
    ),
  );
  return (
    (gone.length > 0 && !isAlsoForLiving(title, gone, notes, day)) ||
    (isOfCouple(title) && lastDays(day, MOURNING).some((on) => isLoveOver(notes, on) || isHitOn(notes, on)))
  );
}

/** For whom a habit is. After each tick all of them are asked. */
export const meantBy = rememberText((title: string) => {
  const [first = '', ...others] = titleWords(isOwnMedicine(title) ? title.replace(WITH, '') : title);
  // Every title begins with a capital letter.
  const people = peopleIn([first.toLowerCase(), ...others]);
  const said = fold(title);
  return {
    isOfWedding: OF_WEDDING.test(said) && !TO_UNDO.test(said) && !isOthersWedding(title),
    isOfBaby: people.length > 0 && OF_BABY.test(said),
    people,
    /** It may be a name, too: "Ben for dinner". */
    first: bothOf(fold(first)).filter(isNoMereWord),
  };
});

const isAfterwards = (said: string): boolean =>
  [TO_UNDO, GRIEF, AFTER_A_LOST_CHILD].some((words) => words.test(said));
const isForChild = rememberText((title: string): boolean => {
  const said = fold(title);
  return (FOR_A_CHILD.test(said) || PICTURES_OF_A_CHILD.test(title)) && !isAfterwards(said);
});
const isFor = (words: RegExp) =>
  rememberText((title: string): boolean => {
    const said = fold(title);
    return words.test(said) && !meantBy(title).people.length && !isAfterwards(said);
  });
const [isForBaby, isForNewborn] = [isFor(FOR_A_BABY), isFor(FOR_A_NEWBORN)];

type Meant = { title: string; createdAt?: string };

/**
 * Whether a habit or a goal is for somebody who has died or left, or won't be born: "Llamar a mamá", "Run with Dan", "Prenatal
 * yoga", "Dieta para la boda". Its other words may stand in any note. What was made after the news is meant as it is: "Un maratón por papá".
 */
export function isForLost({ title, createdAt }: Meant, notes: Notes, day: DayKey): boolean {
  const { isOfWedding, people } = meantBy(title);
  if (isForLostChild(title, notes, day)) return true;
  if (isOfWeddingOff(title, notes, day, dayOf(createdAt) ?? '')) return true;
  if (isOfWedding && hasLostHalf(notes, day, dayOf(createdAt) ?? '')) return true;
  const noted = dayOf(createdAt) ?? '';
  if (isOfWedding && lastDays(day, DAYS_OF_LOSS).some((on) => on > noted && isLoveOver(notes, on)))
    return true;
  const gone = people.filter((name) => (firstToldLost(name, notes, day) ?? '') > noted);
  const areDead = () => gone.some((name) => isDead(name, notes, day));
  if (gone.length)
    return !isAlsoForLiving(title, gone, notes, day) && !(areDead() && isAfterDeath(withThem(title, gone)));
  return isOfDeadAlone(title, notes, day, noted);
}

/** The same of a habit, which also waits where a note only hints at it. */
export const isHabitForLost = (habit: Habit, notes: Notes, day: DayKey): boolean => {
  const title = seedDisplayName(habit);
  return (
    isForLost({ ...habit, title }, notes, day) ||
    isOfLostLove({ ...habit, title }, notes, day) ||
    isHintedAt(meantBy(title).people, notes, day)
  );
};

/** "My best friend's baby died": for some days any of them may be meant. */
const FRIENDS = wordsOf(
  'friend sister cousin colleague neighbour neighbor amiga hermana prima cuñada vecina',
);

/** Whether it is for the child of somebody else that has died, or won't be born: "Buy gift for Meera’s baby". */
function isForLostBabyOf({ title, createdAt }: Meant, notes: Notes, day: DayKey): boolean {
  const { isOfBaby, people } = meantBy(title);
  const isTold = (called: readonly string[], days: number) =>
    lastDays(day, days)
      .filter((on) => on > (dayOf(createdAt) ?? ''))
      .flatMap((on) => toldOn(notes, on))
      .some((note) => isAbout(note, called) && textsOf(note).some((text) => tellsLostChildOf(text, called)));
  return (
    isOfBaby && (isTold(people.flatMap(alsoCalled), DAYS_WITHOUT_CHILD) || isTold(FRIENDS, DAYS_OF_HINT))
  );
}

const GIFT =
  '(regalos?|tarta|pastel|torta|globos|cumple\\w*|felicitacion|sorpresa|gifts?|presents?|cake|card|balloons?|birthday|surprise)';
const CARE =
  '(pastillas?|medicinas?|medicamentos?|inyeccion|recetas?|rehab\\w*|(quimio|radio)(terapia)?|dialisis|transfusion|audifonos?|medic[oa]|dentista|fisio\\w*|peluquer\\w*|analitica|revision|podolog[oa]|pills?|tablets?|medicines?|meds|injection|prescriptions?|chemo\\w*|dialysis|scans?|hearing aids?|doctors?|dentist|hairdresser|physio|podiatrist|check-?up)';
const MEAL = '(cena|comida|merienda|cafe|dinner|lunch|coffee|brunch)';
const GREETING =
  '(mensaj(it)?[eo]s?|whats?app|wasap|audios?|nota de voz|(buen|lind|feliz) (dia|noche)|buen[oa]s (dias|tardes|noches)|bes(it)?os?|abrazos?|good ?(morning|night)|voice note|kiss(es)?|hugs?)';
/** What is done with or for somebody who is here, "@": "Regalo cumple Dani", "Take mum to hairdresser", but not "Call mum’s bank". */
const FOR_THEM = new RegExp(
  [
    '\\b(llam|telefone|escrib|visit|felicit|invit|recog|llev|acompan|videollam|mand|envi)\\w* (a |al |con )?@(?!s)',
    '\\b(call|ring|phone|text|write|send|message|facetime|visit|see|wish|meet|invite|take|drive|collect|fetch|pick up) (to |with |up )?@(?!s)',
    '\\b(ver a|con|with|w) @(?!s)',
    // "Buenos días a Nico", "Good morning text to Nico"
    `\\b${GREETING} (.* )?@(?!s)`,
    `\\b(flores|rosas|ramo|bombones|anillo|collar|perfume|flowers|roses|bouquet|chocolates|ring|necklace) (para|for|de) @(?!s)`,
    `\\b(${GIFT}|${CARE}|${MEAL}) (.* )?@|@s? (.* )?(${GIFT}|${CARE}|${MEAL})\\b`,
  ].join('|'),
);
/** What a death or a farewell asks for: "Llamar al médico de papá", "Certificado médico de papá". */
const AFTERWARDS = anyWord(
  'certificad\\w*|informes?|papeles|herencia|notari[oa]|pension|seguro|cosas|misa|tumba|cementerio',
  'certificate|paperwork|probate|pension|insurance|things|grave|cemetery|undertakers?',
  'recog\\w* mis?|(collect|pick up|get) my',
  // "Tomar mi pastilla, la de mamá es azul"
  '(mis?|my) (\\w+ )?(pastillas?|medic\\w+|inhalador|insulina|parche|pills?|tablets?|meds|medicine|inhaler|insulin|patch)',
);
/** And what heirs see to, if it was noted before. */
const FOR_HEIRS = anyWord(
  'testament\\w*|ultimas voluntades|bancos?|cuentas?|hacienda|renta|impuestos?|esquela|lapida|nicho|columbario|cenizas|registro|gestor\\w*|abogad[oa]s?|juzgado|sucesion\\w*|tramites?|viudedad|autopsia|homenaje|responso|novena|velas?|ropa|fotos?|muerte|fallecimiento|defuncion|vender|venta',
  'will|banks?|accounts?|tax(es)?|estate|solicitors?|lawyers?|registrar|coroner|inquest|headstone|gravestone|plaque|memorial|wake|tribute|eulogy|obituary|ashes|clothes|belongings|photos?|death|executors?|autopsy|post-?mortem|sell|sale',
);
/** What they leave behind, and somebody has to see to: "Regar las plantas de mamá", "Pay dad’s care home" */
const LEFT_BEHIND = anyWord(
  '(?<!\\ben )(casa|piso)|llaves?|coche|carro|moto|plantas?|macetas?|regar|jardin|huerto|perr[oa]s?|gat[oa]s?|correo|buzon|cartas?|muebles|mudanza|vaciar|trastero|nevera|calefaccion|contador|luz|tintoreria',
  '(?<!\\b(at|in) (@s? )?)(house|flat|apartment)|keys?|car|plants?|watering|garden|allotment|dogs?|cats?|post|mail|letters?|furniture|clear(ing)? out|lock up|freezer|fridge|heating|boiler|meter|bins|dry[ -]clean\\w*',
  // Who has to be paid, or told
  'pag(ar|o|os)|facturas?|recibos?|cuotas?|alquiler|deudas?|finiquito|contratos?|suscripci\\w+|contrasenas?|cuidador[ae]s?|padron|baja de|dependencia|teleasistencia',
  'pay|bills?|invoices?|fees?|rent|debts?|contract|subscriptions?|passwords?|carers?|blue badge|back to (?!@)\\w+',
  // A farewell
  'rez\\w+|oraci\\w+|lecturas?|recordatorios?|coro|ataud',
  'pray\\w*|prayers?|candles?|mass|hymns?|readings?|coffin|casket|order of service|caterers?|black (tie|suit|dress|shoes)',
);
/** What they would be given: "Return Suresh his charger", "Llevarle las gafas a papá", "Pay Danny back" */
const GIVEN_TO_THEM =
  /\b(return|give|bring|lend|pay) (back )?(to )?@(?!s)|\b(return|give|bring|lend|take)\b.* to @(?!s)|\b(devolver|llevar|traer|dar|prestar|dejar|pagar)(les?)?\b(?! al? (?!@)).* a @/;
/** "Cena en Casa Paco", "Fontanero Paco": a place, or somebody of the same name who comes to work. */
const ANOTHER =
  /\b(casa|bar|meson|taberna|restaurante|taller|calle|plaza|san|santa|saint|st|(fontaner|albanil|carpinter|jardiner|cerrajer|mecanic)\w*|electricista|pintor|tecnico|plumber|electrician|painter|builder|gardener|mechanic|locksmith) @|@,? (el |la |the )?((fontaner|albanil|carpinter|jardiner|cerrajer|mecanic)\w*|electricista|pintor|tecnico|plumber|electrician|painter|builder|gardener|mechanic|locksmith)\b/;
/** For a grave, too. */
const FLOWERS = '(flores|rosas|ramo|flowers|roses|bouquet)';
const HAS_FLOWERS = anyWord(FLOWERS);
/** "Cook for Mike" */
const SERVES = anyWord('(cook|bake|iron)(ing)? for', 'cocinar(le)? (para|a)|planchar(le)? (para|a)');
const ABOUT_THEM = new RegExp(
  `\\b(llam\\w*|avis\\w*|escrib\\w*|hablar|call|ring|phone|email|tell|text|speak|talk) (?!(a |con |to |with )?@(?!s)).*@|@s (${RELATIVES.join('|')}|family|kids)\\b|\\b(${RELATIVES.join('|')}|familia|padres) de @`,
);

const COUPLES_THERAPY = 'terapia de pareja|(couples?|marriage|relationship) (therap\\w+|counsell?\\w+)';
const OF_THERAPY = anyWord(COUPLES_THERAPY);
/** What two people keep: "Comprar regalo de aniversario", "Book Valentine's dinner", "Golden wedding party" */
const OF_TWO = anyWord(
  COUPLES_THERAPY,
  'bodas de (oro|plata|platino|diamantes?|rubi|perlas?|esmeralda|zafiro|coral|titanio|porcelana|cristal|madera)|\\w+ anos (de )?(casad[oa]s|juntos|matrimonio)',
  '(gold|golden|silver|ruby|pearl|diamond|emerald|sapphire|coral|platinum|china|crystal|tin) (wedding|anniversary)|\\w+ years (married|together|of marriage)|^\\d+(st|nd|rd|th) anniversary',
  'san valentin|(regalo|cena|comida|detalle|reserva\\w*|flores|viaje|escapada) (\\w+ ){0,2}aniversario|nuestro aniversario|aniversario de (boda|bodas|casados|novios)|^aniversario$',
  "valentine'?s?( day)?|(our|wedding) anniversary|anniversary (dinner|lunch|meal|gift|present|card|trip|flowers)|^anniversary$",
);
const isOfTwo = rememberText((title: string): boolean => OF_TWO.test(fold(title)));

const OWN_HALF = new RegExp(
  `\\b(?:mi|my) (?:${HALVES.join('|')}),? (\\w+)|(\\w+), (?:mi|my) (?:${HALVES.join('|')})\\b`,
  'g',
);
/** Who may be the other half of whoever writes: "mi marido Antonio", "Antonio… 34 años juntos" */
const halvesIn = rememberFor((written: Written): string[] =>
  textsOf(written).flatMap((text) => [
    ...[...fold(text).matchAll(OWN_HALF)].map(([, after, before]) => (after ?? before)!),
    ...sharedLifeWith(text),
  ]),
);
/** Whether the other half of a couple has died or left since a day, as far as the notes tell. */
const hasLostHalf = (notes: Notes, day: DayKey, noted: DayKey): boolean => {
  const named = lastDays(day, DAYS_OF_LOSS).flatMap((on) => toldOn(notes, on).flatMap(halvesIn));
  // "El padre de mi novio ha muerto": "ha" is no name.
  const theirs = [...new Set(named)].filter((name) => name.length > 2 && !isNameOf(notes.children, name));
  return [...HALVES, ...theirs].some((name) => (firstToldLost(name, notes, day) ?? '') > noted);
};

const diedWithoutWordIn = rememberFor((written: Written) => textsOf(written).flatMap(diedByFirstName));
const othersNamedIn = rememberFor((written: Written) => textsOf(written).flatMap(othersIn));

/** "Voy con mi marido al tanatorio", "My husband is driving me" */
const HALF_IS_HERE = new RegExp(
  `\\b(?:voy|vamos|fui|fuimos|iremos|going|went) (?:\\w+ )?(?:con|with) (?:mi|my) (?:${HALVES.join('|')})\\b|\\b(?:mi|my) (?:${HALVES.join('|')}) (?:me (?!h?a dejado|dejo|falta|\\w+(?:ia|aba)\\b)|llora|conduce|viene|va a|is (?:driving|crying|coming|with|here|holding|taking|making)|esta (?:conmigo|llorando|destrozad|fatal|hundid))`,
);
const isHalfHere = rememberFor((written: Written) =>
  textsOf(written).some((text) => HALF_IS_HERE.test(plain(text))),
);
/** The same of the page that tells of the death: only what stands behind it was written since. */
const isHalfHereSince = rememberFor((written: Written) =>
  textsOf(written).some((text) => {
    const [, after] = plain(text).split(/\b(?:muri\w+|muerto|falleci\w+|died|passed away)\b(.*)/s);
    return after !== undefined && HALF_IS_HERE.test(after);
  }),
);

/** "El amor de mi vida ha muerto" */
const LOVE_OF_LIFE = anyWord(
  '(amor|companer[oa]) de (mi )?vida|media naranja',
  'love of my life|soul ?mate|(other|better) half',
);
const lovesDiedIn = rememberFor((written: Written) =>
  textsOf(written).filter((text) => LOVE_OF_LIFE.test(plain(text)) && tellsDeath(text)),
);

/**
 * Whether somebody has died of whom no note says who they were: "Antonio murió anoche", "Murió esta mañana". It may be the other half
 * of whoever writes, unless that one is known by another name, or they by another word: "mi hermano Antonio".
 */
function hasPerhapsLostHalf(notes: Notes, day: DayKey, noted: DayKey): boolean {
  const days = lastDays(day, MOURNING).filter((on) => on > noted);
  const isPets = (text: string) => notes.pets?.some(({ name }) => hasWord(text, name));
  if (
    days.some((on) =>
      toldOn(notes, on)
        .flatMap(lovesDiedIn)
        .some((text) => !isPets(text)),
    )
  )
    return true;
  const died = days.flatMap((on) =>
    toldOn(notes, on).flatMap((written) => [
      ...diedWithoutWordIn(written).map((name) => ({ on, name })),
      // Who was in danger before is meant.
      ...(unnamedIn(written).some(({ text, fate }) => fate === 'died' && isHeard(text, notes)) &&
      !FAMILY.some((one) => diedOn(one, notes, day, MOURNING) === on)
        ? [{ on, name: '' }]
        : []),
    ]),
  );
  if (!died.length) return false;
  // Who is still beside them hasn't died.
  const isHere = (on: DayKey) => toldOn(notes, on).some(on === died[0]!.on ? isHalfHereSince : isHalfHere);
  if (days.some((on) => on >= died[0]!.on && isHere(on))) return false;
  const known = lastDays(day, DAYS_OF_LOSS).flatMap((on) => toldOn(notes, on));
  const [halves, others] = [
    known.flatMap(halvesIn).filter((name) => FIRST_NAMES.has(name)),
    known.flatMap(othersNamedIn),
  ];
  return died.some(
    ({ name }) =>
      !others.includes(name) &&
      !halves.some((half) => half !== name) &&
      !(name && (isNameOf(notes.children, name) || isPet(name, notes))),
  );
}

/** Whether a note of a day was heard as a loss that lasts. */
const weighs = (notes: Notes, on: DayKey): boolean =>
  toldOn(notes, on)
    .flatMap(textsOf)
    .some((note) => isToldNews(notes.toldNews ?? {}, { note }, true));

/** Whether a day of two is meant, or their wedding, and one of them has left or died since it was noted. */
function isOfLostLove(
  { title, createdAt }: Pick<Reminder, 'title' | 'createdAt'>,
  notes: Notes,
  day: DayKey,
): boolean {
  const { people, isOfWedding } = meantBy(title);
  const said = fold(title);
  const noted = dayOf(createdAt) ?? '';
  // Nobody misses it over "mi novia me dejó… la última porción de pizza".
  if (OF_THERAPY.test(said) && !lastDays(day, MOURNING).some((on) => on > noted && weighs(notes, on)))
    return false;
  const isForHalf = [HAS_FLOWERS, SERVES, OF_COUPLE].some((words) => words.test(said));
  if (people.length && isForHalf && !people.some((name) => isKin(name) || isNameOf(notes.children, name)))
    return lastDays(day, MOURNING).some(
      (on) => on > noted && (isLoveOverWithoutName(notes, on) || isHitByHalf(notes, on)),
    );
  if (
    people.length ||
    OF_OTHER_COUPLE.test(said) ||
    !(isOfWedding || OF_TWO.test(said) || OF_COUPLE.test(said))
  )
    return false;
  return (
    lastDays(day, MOURNING).some((on) => on > noted && (isLoveOver(notes, on) || isHitOn(notes, on))) ||
    hasLostHalf(notes, day, noted) ||
    // A wedding may be anybody's.
    ((OF_TWO.test(said) || OF_COUPLE.test(said)) && hasPerhapsLostHalf(notes, day, noted))
  );
}

/** "Mejorar mi matrimonio", "Be a better wife" */
const OF_MARRIAGE = anyWord(
  'matrimonio|(mi|nuestra|la) relacion(?= ?$| de pareja)|mejor (espos[oa]|marido|mujer|novi[oa]|pareja)(?= ?$)|(tiempo|momentos) en pareja|renovar (los|nuestros) votos',
  '(my|our) (marriage|relationship)|better (wife|husband|partner|girlfriend|boyfriend)|couple time|renew\\w* (our |the )?(wedding |marriage )?vows|vow renewal',
);
/** Whether nobody should be urged to a marriage: they were left, widowed or beaten since they wished for it. */
const isOfLostMarriage = (
  { title, createdAt }: Pick<Reminder, 'title'> & { createdAt?: string },
  notes: Notes,
  day: DayKey,
): boolean => {
  if (!OF_MARRIAGE.test(fold(title))) return false;
  const noted = dayOf(createdAt) ?? '';
  return (
    lastDays(day, DAYS_OF_LOSS).some((on) => on > noted && (isLoveOver(notes, on) || isHitOn(notes, on))) ||
    hasLostHalf(notes, day, noted)
  );
};

/** Whether their other half has died, and may be one of those: no note calls them, or the other half, anything else. */
function isPerhapsLostHalf(people: readonly string[], notes: Notes, day: DayKey, noted: DayKey): boolean {
  if (!HALVES.some((half) => (diedOn(half, notes, day, MOURNING) ?? '') > noted)) return false;
  const known = lastDays(day, DAYS_OF_LOSS).flatMap((on) => toldOn(notes, on));
  const halves = known.flatMap(halvesIn).filter((name) => FIRST_NAMES.has(name));
  const others = known.flatMap(othersNamedIn);
  return halves.every((half) => people.includes(half)) && !people.some((name) => others.includes(name));
}

/** Whether a wish may have been one for two: "Lisbon with Kate", where all that is told is "my wife wants to separate". */
export const isPerhapsWithLostLove = (
  { title, createdAt }: Pick<Reminder, 'title'> & { createdAt?: string },
  notes: Notes,
  day: DayKey,
): boolean => {
  if (isOfLostMarriage({ title, createdAt }, notes, day)) return true;
  const people = companionsIn(title);
  const noted = dayOf(createdAt) ?? '';
  return (
    people.length > 0 &&
    !people.some(isKin) &&
    (lastDays(day, MOURNING).some((on) => on > noted && isLoveOverWithoutName(notes, on)) ||
      isPerhapsLostHalf(people, notes, day, noted))
  );
};

/** "Luna de miel en Bali": a place is no name. */
const WHERE = / (?:en|in|a|to|por|around) .*/;
/**
 * Whether nobody looks forward to a trip: it was to be with somebody who has died or left, "Cusco con Diego", or for two. "San
 * Diego" is a place.
 */
export const isTripWithLost = (
  { id, dest }: { id?: string; dest: string },
  notes: Notes,
  day: DayKey,
): boolean => {
  const noted = dayOf(uidTime(id)) ?? '';
  const honeymoon = OWN_WEDDING.exec(fold(dest))?.[0];
  const trip = { title: honeymoon ?? dest.replace(WITH.test(dest) ? '' : WHERE, ''), createdAt: noted };
  return (
    companionsIn(dest).some((name) => (firstToldLost(name, notes, day) ?? '') > noted) ||
    isToSeeDead(dest, notes, day, noted) ||
    isOfWeddingOff(dest, notes, day, noted) ||
    isPerhapsWithLostLove(trip, notes, day) ||
    isOfLostLove(trip, notes, day)
  );
};

const THEIR_WORDS = new RegExp(
  `(?:\\b(?:mi|my|our|nuestr[oa]|la|el|the) )?(?:\\b(?:${RELATIVES.join('|')}) )?@(?: @)*`,
  'g',
);
/** A plain title with "@" for somebody, whatever stands before: "Llamar a mi hermana Pilar", "Ring my nan", "Llamar a la abuela". */
export const withThem = (title: string, names: readonly string[]): string =>
  names
    .reduce(
      (text, name) => text.replace(new RegExp(`\\b${name}(?=s?\\b)`, 'g'), '@'),
      kinInOneWord(plain(title)),
    )
    .replace(/\b(a|de)l (?=@)/g, '$1 ')
    .replace(THEIR_WORDS, '@');

const GROUP =
  'pib[ea]s|chic[oa]s|nin[oa]s|niet[oa]s|peques|crios|hij[oa]s|amig[oa]s|prim[oa]s|tios|padres|abuelos|suegros|famili\\w*|compan\\w+|demas|otr[oa]s|todos|equipo|kids|children|boys|girls|lads|guys|friends|family|cousins|parents|grandparents|others|everyone|everybody|team|gang|rest|twins';
const AND = '(?: ?[,&+] ?| (?:y|e|n|and) )(?:y |and )?';
const THE = '(?:(?:a|al|con|with|de|the|el|la|l[oa]s|my|mis?|our|sus?|his|her) )*';
/**
 * Whether somebody who lives is named beside them: "Collect Cian and Róisín from school", "Fulbito con el Tano y los pibes". Of a child
 * it's enough that it is named at all.
 */
function isAlsoForLiving(title: string, gone: readonly string[], notes: Notes, day: DayKey): boolean {
  if (!gone.length || gone.some((name) => hasHit(name, notes, day))) return false;
  const words = gone.flatMap((name) => name.split(' ')).flatMap(bothOf);
  const { people, first } = meantBy(title);
  const others = [...first, ...people]
    .flatMap((name) => name.split(' '))
    .filter((name) => !bothOf(name).some((one) => words.includes(one)));
  if (others.some((name) => isNameOf(notes.children, name))) return true;
  const living = `(?:${[...others.filter((name) => people.includes(name)), GROUP].join('|')})`;
  return new RegExp(`@${AND}${THE}${living}\\b|\\b${living}${AND}${THE}@`).test(withThem(title, gone));
}

/** "Text Rob about the school run", "Llamar a Dani por la hipoteca" */
const ON_MATTERS =
  /@ (about|re|sobre|por) |habl\w+ con @ de|\b(court|lawyers?|solicitors?|mediat\w+|notary|bank|mortgage|(?<!(couples?|marriage|relationship) )therap\w+|school|doctors?|juzgado|juicio|abogad[oa]s?|mediaci\w+|notari[oa]|banco|hipoteca|terapia(?! de pareja)|cole\w*|medic[oa]|pediatra|firma\w*)\b/;

/** "Sintrom Manolo" where Manolo writes, whose father was called like him; "Yasmin" */
const isOwnOrMedicine = (name: string, { user }: Notes): boolean =>
  !isKin(name) && (isMedicine(name) || wordsOf(user?.name)[0] === name);

/**
 * The same of a reminder, if it calls to somebody. What a death asks for has to be heard: "Funeral de papá", "Dar de baja el
 * teléfono de mamá".
 */
export function isReminderForLost(
  { title, createdAt }: Pick<Reminder, 'title' | 'createdAt'>,
  notes: Notes,
  day: DayKey,
): boolean {
  if (isForLostChild(title, notes, day)) return true;
  if (isOfWeddingOff(title, notes, day, dayOf(createdAt) ?? '')) return true;
  const { people, first } = meantBy(title);
  const gone = [...first, ...people].filter(
    (name) =>
      (firstToldLost(name, notes, day) ?? '') > (dayOf(createdAt) ?? '') &&
      !(isMedicine(title) && isOwnOrMedicine(name, notes)),
  );
  if (isAlsoForLiving(title, gone, notes, day)) return false;
  const said = withThem(title, gone);
  const areDead = gone.some((name) => isDead(name, notes, day));
  if (areDead && isGivenToDead(said)) return true;
  if ([TO_UNDO, GRIEF, AFTERWARDS, ABOUT_THEM, ANOTHER].some((words) => words.test(said))) return false;
  // Whoever shares children or a flat still has to talk.
  if (areDead ? HAS_FLOWERS.test(said) : ON_MATTERS.test(said)) return false;
  return (
    FOR_THEM.test(said) ||
    // "Oncólogo de Paco"
    (isMedicalTitle(title) && gone.some((name) => areDead || hasPerhapsDied(name, notes, day))) ||
    isOfLostLove({ title, createdAt }, notes, day) ||
    isForLostBabyOf({ title, createdAt }, notes, day) ||
    (areDead && isOfDeadAlone(title, notes, day, dayOf(createdAt) ?? ''))
  );
}

const isGivenToDead = (said: string): boolean =>
  GIVEN_TO_THEM.test(said) && ![GRIEF, HAS_FLOWERS].some((words) => words.test(said));
/** Whether somebody has to see to it all the same, "@" being dead. */
const isAfterDeath = (said: string): boolean =>
  !isGivenToDead(said) &&
  [TO_UNDO, GRIEF, AFTERWARDS, ABOUT_THEM, ANOTHER, FOR_HEIRS, LEFT_BEHIND, HAS_FLOWERS].some((words) =>
    words.test(said),
  );

/**
 * Whether something from before somebody's death was theirs, whatever it was for: "Paco: resonancia", "Dad’s morphine patch". Their
 * funeral, their papers and what heirs see to go on.
 */
function isOfDeadAlone(title: string, notes: Notes, day: DayKey, noted: DayKey): boolean {
  const { people, first } = meantBy(title);
  const isGone = (name: string) =>
    (hasDied(name, notes, day, DAYS_OF_LOSS) || hasPerhapsDied(name, notes, day)) &&
    (firstToldLost(name, notes, day) ?? '') > noted;
  const gone = [...first, ...people].filter(isGone);
  // "Comida con Ana y Paco" is also Ana's.
  if (!gone.length || !people.every((name) => gone.some((one) => bothOf(name).includes(one)))) return false;
  if (isAlsoForLiving(title, gone, notes, day)) return false;
  const said = withThem(title, gone);
  return !isAfterDeath(said);
}

/** "Lucknow to see Nani" */
const isToSeeDead = (dest: string, notes: Notes, day: DayKey, noted: DayKey): boolean => {
  const gone = meantBy(dest).people.filter((name) => (diedOn(name, notes, day, DAYS_OF_LOSS) ?? '') > noted);
  return gone.length > 0 && !isAlsoForLiving(dest, gone, notes, day) && FOR_THEM.test(withThem(dest, gone));
};

const VISIT = anyWord('visit\\w*|ver a|see');

/** So many days ahead a series is noted. */
const DAYS_AHEAD = 7;

/**
 * The same of the agenda. Where the id doesn't tell when something was noted, only a series does, and whoever visits the dead once,
 * now, visits their grave.
 */
export function isEventForLost(
  { id, title, date, recur }: Pick<AgendaEvent, 'title' | 'date' | 'recur'> & { id?: string },
  notes: Notes,
  day: DayKey,
): boolean {
  const noted = dayOf(uidTime(id)) ?? undefined;
  if (isWithLost(title, notes, day, noted) || isOfWeddingOff(title, notes, day, noted ?? '')) return true;
  // "Boda" may be that of anybody.
  if (
    (isOfTwo(title) || isOfOwnWedding(title)) &&
    !TO_UNDO.test(fold(title)) &&
    isOfLostLove({ title, createdAt: noted ?? '' }, notes, day)
  )
    return true;
  const { people, first } = meantBy(title);
  const isOfGrave = noted === undefined && !recur && VISIT.test(fold(title));
  const since = noted ?? (recur ? addDays(dayOf(date) ?? day, -DAYS_AHEAD) : '');
  if (!isOfGrave && isOfDeadAlone(title, notes, day, since)) return true;
  return (
    [...first, ...people].some(
      (name) =>
        hasHit(name, notes, day) ||
        (!isOfGrave && (hasDied(name, notes, day, DAYS_OF_LOSS) || hasPerhapsDied(name, notes, day))),
    ) && isReminderForLost({ title, createdAt: since }, notes, day)
  );
}

/** "Insulina Rápida", "Hierba de San Juan": no names, whatever a note says of a death that was quick, or of a Juan. */
const OF_MEDICINE =
  /\b(rapid[oa]|lent[oa]|manana|tarde|noche|dia|diari[oa]|hoy|fuerte|forte|morning|evening|night|daily|fast|slow|long|strong|(san|santa|saint|st|del) \w+)\b/g;

type Med = { name: string } & Partial<Pick<Medication, 'id' | 'takenLog' | 'notedAt'>>;

/** What is noted or given after the day of a death is needed: the note was misread. */
const isNeededSince = ({ id = '', takenLog = {}, notedAt }: Med, died: DayKey): boolean =>
  (dayOf(notedAt ?? uidTime(id)) ?? '') > died || isTakenAfter({ id, takenLog }, died);

/** Whether a medicine was that of somebody who has died: "Sintrom Manolo". "Yasmin" alone is what somebody takes. */
function isOfDead(med: Med, { user, ...notes }: Notes & Pick<KnownByName, 'user'>, day: DayKey): boolean {
  const words = wordsOf(fold(med.name).replace(OF_MEDICINE, '')).filter(
    (word) => /^\p{L}{3}/u.test(word) && !NO_NAMES.includes(word),
  );
  const own = wordsOf(user?.name);
  const isName = (word: string) =>
    isRelative(word) || !(isMedicine(word) || WORD_NAMES.has(word) || own.includes(word));
  const isGone = (word: string) => {
    const died = diedOn(word, notes, day, DAYS_OF_LOSS);
    return died !== undefined && isName(word) && !isNeededSince(med, died);
  };
  return words.length > 1 && words.some(isGone);
}

/**
 * Medicines without those of somebody who has died. Any other loss silences none, as whoever only left still needs theirs.
 */
export const withoutTheirMeds = <M extends Med>(
  meds: readonly M[],
  notes: Parameters<typeof isOfDead>[1],
  day: DayKey,
): readonly M[] => {
  const left = meds.filter((med) => !isOfDead(med, notes, day));
  return left.length < meds.length ? left : meds;
};
