import { addDays, type DayKey, lastDays } from '#/core/days';
import { rememberFor, rememberSides, rememberText } from '#/core/remember';
import { anyWord, fold, hasWord, plain, wordsOf } from '#/core/text';
import { LOST_HOME } from '#/data/household/lostHome';
import { BEREFT, IS_ILL_BY_AGENDA, WAS_VISITING } from '#/data/mood/whoIsGone';
import { tells, tellsDeath, tellsLoss } from '#/rules/mood/hardNews';
import { textsOf, type Written } from '#/rules/mood/journal';
import { toldOn } from '#/rules/mood/talks';
import { DAYS_OF_LOSS, isHeardAsLoss, isToldNews, MOURNING, type ToldNews } from '#/rules/mood/toldNews';
import { isLoveThatWent, isOverWithoutName } from './endOfLove';
import {
  dangerIn,
  type Fate,
  fateIn,
  mayBeMeant,
  ownNameIn,
  tellsAlive,
  tellsDying,
  tellsFarewell,
  tellsGone,
  tellsHurt,
  tellsLostChildOf,
  unnamedFateIn,
} from './fate';
import { withFunerals } from './funerals';
import { alsoCalled, HALVES, isRelative, kinInOneWord, RELATIVES } from './kin';
import { bothOf, NO_NAMES } from './namedInTitle';
import { DAYS_OF_HINT, isAbout, isNamedIn, isPet, type Notes, saidIn } from './notesAbout';
import { childMeant, isOfUnborn, ownChildIn } from './ownChild';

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
export const unnamedIn = rememberFor((written: Written) =>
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
        fate !== null && (fate !== 'perhaps' || isHeardAsLoss(text, toldNews));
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
              ((fate === 'left' || fate === 'unfriended') && !WITHOUT.test(fold(text))) ||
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
export const toldLately = (name: string, notes: Notes, day: DayKey): readonly Told[] => {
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
export const firstToldLost = (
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
export const diedOn = (name: string, notes: Notes, day: DayKey, days: number): DayKey | undefined =>
  toldLately(name, notes, day).find(({ on, fate }) => fate === 'died' && on > addDays(day, -days))?.on;
export const hasDied = (name: string, notes: Notes, day: DayKey, days: number): boolean =>
  diedOn(name, notes, day, days) !== undefined;

export const isDead = (name: string, notes: Notes, day: DayKey): boolean =>
  toldLately(name, notes, day).some(
    ({ on, fate, wasIll }) => (fate === 'died' || wasIll) && on > addDays(day, -DAYS_OF_LOSS),
  );

/** "Se fue mi Antonio", in a note that was heard as a loss */
export const hasPerhapsDied = (name: string, notes: Notes, day: DayKey): boolean =>
  toldLately(name, notes, day).some(({ on, fate }) => fate === 'perhaps' && on > addDays(day, -MOURNING));

/** "Anoche mi marido me pegó" */
export const hasHit = (name: string, notes: Notes, day: DayKey): boolean =>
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

const OF_LOST_HOME = anyWord(...LOST_HOME);

/**
 * Whether a note that only hints at a loss names somebody, and no relative whose loss it may be: "Las zapatillas de Carmen
 * siguen en la entrada". That is little to go by, so it only silences what can wait: a habit, but no reminder to bring her clothes.
 */
export const isHintedAt = (people: readonly string[], notes: Notes, day: DayKey): boolean =>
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
        people.some((name) => hasWord(note, name) && dangerIn(note, alsoCalled(name)) === null) &&
        // "Emma lost the baby": she is there, and needs a friend.
        !tellsLostChildOf(note, people) &&
        // "Iván me ha pegado. Lola estaba dormida": what has happened is said, and Lola needs her bath.
        !(tellsLoss(note) || tellsHurt(note, notes) || tells(note, OF_LOST_HOME)),
    );
