import { type DayKey, dayOf, lastDays } from '#/core/days';
import { remember, rememberFor, rememberText } from '#/core/remember';
import { anyWord, fold, hasWord, wordsOf } from '#/core/text';
import { LOST_CHILD } from '#/data/mood/hardNews';
import type { AgendaEvent, Reminder } from '#/rules/agenda/record';
import { FOR_A_CHILD } from '#/rules/habits/duty';
import type { Habit } from '#/rules/habits/record';
import { seedDisplayName } from '#/rules/habits/seeds';
import { meantAsSaid, tellsLoss } from '#/rules/mood/hardNews';
import { textsOf, type Written, writtenOn } from '#/rules/mood/journal';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import { DAYS_OF_LOSS, isToldNews, MOURNING, type ToldNews } from '#/rules/mood/toldNews';

/** What is said of who has died or left, as opposed to a father in hospital, or Marta who doesn't know yet of a job that is lost. */
const GONE = anyWord(
  'muri(o|eron)|muert[oa]s?|falleci\\w*|enterr\\w+|entierro|funeral|perd(i|imos|ido) a|se (nos )?(fue|ha ido)|tanatorio|velatorio|vel(amos|orio)|descansa\\w*|nos dejo|quit(o|ado) la vida|suicid\\w*|mat(o|aron) a|sobredosis|con dios|ultimo aliento|se (ha )?apag(o|ado)|inciner\\w+|no salio de',
  'last breath|cremat\\w+|wings|died|dead|passed|took (his|her|their) own life|(is|s) gone(?! (to|home|in|into|for|back|out|off|on)\\b)|didn t make it|didnt make it|od d|oded|overdosed|lost (?!(my|the|our) (job|way|keys))|goodbye|killed|buried|slipped away|at peace|hospice',
  'dej(o|ado)|romp(i|io|imos)|ha roto|hemos roto|cort(o|amos|ado)|divorci\\w+|infiel|termin(e|o|amos) con',
  '(are|re) (done|over|finished)( now)?$|broke up|broken up|split up|left|dumped|cheated|divorce\\w*|moved out|ended (it|things)',
  // Nor is anybody urged to who hits them.
  'me (ha )?(peg(o|ado)|golpe(o|ado)|empuj(o|ado)|amenaz(o|ado))(?! (un|una|el|la|los|las)\\b)|(hit|punched|choked|slapped|shoved|kicked|beat) me\\b',
  'dormi(mos|r) a|sacrific\\w+|put (\\w+ )?(down|to sleep)',
);

/** "Mom left for her cruise", "Mateo se fue a la universidad", but not "se fue a las cinco", "gone to a better place" */
const AWAY = new RegExp(
  '\\b(left(?! (me|us)\\b)|gone|se (nos )?(fue|ha ido|marcho))\\b.*\\b(to|for|al?) ' +
    '(?!(las|los|la una|mediodia|cielo|un lugar|mejor|reunir|descansar|dormir|heaven|god|jesus|rest|sleep|be with|live|a better|good|ever|some|another)\\b)\\w',
);

const DIED = anyWord(
  'muri(o|eron)|ha(n)? muerto|fallecio|ha fallecido|ultimo aliento|se (ha )?apag(o|ado)|inciner\\w+',
  'died|passed away|last breath|cremat\\w+',
);

/** What the same people are called: "Papá" in a reminder is "mi padre" in a diary. */
const CALLED: readonly (readonly string[])[] = [
  ['papa', 'papi', 'padre', 'viejo', 'viejito', 'jefito', 'taita', 'dad', 'daddy', 'pop', 'father'],
  ['mama', 'mami', 'madre', 'vieja', 'viejita', 'jefita', 'mum', 'mom', 'mam', 'mummy', 'mommy', 'mother'],
  ['abuelo', 'abuelito', 'yayo', 'nono', 'tata', 'grandpa', 'gramps', 'grandad', 'granddad', 'grandfather'],
  ['abuela', 'abuelita', 'yaya', 'nona', 'grandma', 'granny', 'gran', 'nan', 'nana', 'nanny', 'grandmother'],
  ['tio', 'tito', 'uncle'],
  ['tia', 'tita', 'aunt', 'auntie'],
  ['hermano', 'brother', 'bro'],
  ['hermana', 'sister', 'sis'],
  ['hijo', 'son'],
  ['hija', 'daughter'],
  ['marido', 'esposo', 'husband'],
  ['mujer', 'esposa', 'wife'],
];

const alsoCalled = (word: string): readonly string[] =>
  CALLED.find((same) => same.includes(fold(word))) ?? [fold(word)];

const RELATIVES = CALLED.flat().join('|');
/** "El padre de Ana", "Dan's mum": somebody else's, whose own goes on. */
const OF_OTHERS = new RegExp(`\\b(el|la|al|del) (${RELATIVES}) de \\w+|\\b\\w+ s (${RELATIVES})\\b`, 'g');

/** What else stands in the name of a birthday: "Cumple de mi tía Ana", "Dan’s birthday". */
const NO_NAMES = wordsOf(
  'cumple cumpleaños santo aniversario de del la el los las mi mis tu y a al con birthday anniversary of the my our and s to with',
);

/** "Ha muerto la abuela, mamá está destrozada" tells of her alone. */
const CLAUSES = /[.!?\n,;:()]| (?:y|e|and|pero|but|porque|because|que|who|cuando|when) /;
/** Who was there lives: "en el tanatorio con mamá". Nobody breaks up with somebody in this sense. */
const BESIDE = /\b(con|with) ((mi|my|el|la|los|las|the) )?\w+/g;
const BROKEN_UP = /\b(romp|roto|cort|termin|bro(ke|ken) up)/;
/** "They rang about my brother. He's gone", "Laura y yo hemos roto" */
const NAMES_NOBODY =
  /^ ?(yo|i) (hemos|lo|nos|rompimos|terminamos|cortamos|broke|have|are|split)\b|^ ?(he|she) (s |is |has |just )*(gone|dead|died|passed( away)?)\b|^ ?(ya )?(se )?(nos )?(murio|ha muerto|fue|ha ido|fallecio|ha fallecido)( (hoy|ayer|anoche|esta \w+))?$/;

type Gone = {
  note: string;
  words: string[];
  /** In so many words: a mother who “is gone” may be on holiday. */
  isDeath: boolean;
};

/** The words of each clause of a note that says of somebody that they have died or left. */
const goneIn = rememberFor((written: Written): Gone[] =>
  textsOf(written).flatMap((note) =>
    meantAsSaid(note)
      .replace(/\b(he|she)s gone/g, '$1 is gone')
      .replaceAll("'", ' ')
      .split(CLAUSES)
      .flatMap((clause, at, all) => {
        if (!GONE.test(clause) || AWAY.test(clause)) return [];
        const told = NAMES_NOBODY.test(clause) ? `${all[at - 1] ?? ''} ${clause}` : clause;
        const alone = BROKEN_UP.test(told) ? told : told.replace(BESIDE, '');
        return { note, words: wordsOf(alone.replace(OF_OTHERS, '')), isDeath: DIED.test(clause) };
      }),
  ),
);

export type Notes = {
  journal?: readonly JournalEntry[];
  mood?: readonly MoodEntry[];
  toldNews?: ToldNews;
};

/** The first of so many days until this one on which a note says that somebody has died or left: "Papá", "Cumple de Dan". */
function firstToldLost(
  name: string,
  { journal = [], mood = [], toldNews = {} }: Notes,
  day: DayKey,
  days: number,
): DayKey | undefined {
  const names = wordsOf(name)
    .filter((word) => !NO_NAMES.includes(word))
    .flatMap(alsoCalled);
  return lastDays(day, days).find((on) =>
    writtenOn(journal, mood, on)
      .flatMap(goneIn)
      .some(
        ({ note, words }) =>
          words.some((word) => names.includes(word)) &&
          (tellsLoss(note) || isToldNews(toldNews, { note }, true)),
      ),
  );
}

export const isLost = (name: string, notes: Notes, day: DayKey, days = MOURNING): boolean =>
  firstToldLost(name, notes, day, days) !== undefined;

const OF_RELATIVES = new RegExp(`\\b(${RELATIVES})\\b`);
/** For so many days a hint is enough to ask for nothing that was done with somebody. */
const DAYS_OF_HINT = 7;

/**
 * Whether a note that only hints at a loss names somebody, and no relative whose loss it may be: "Las zapatillas de Carmen
 * siguen en la entrada". That is little to go by, so it only silences what can wait: a habit, but no reminder to bring her clothes.
 */
const isHintedAt = (
  people: string,
  { journal = [], mood = [], toldNews = {} }: Notes,
  day: DayKey,
): boolean =>
  people !== '' &&
  lastDays(day, DAYS_OF_HINT)
    .flatMap((on) => writtenOn(journal, mood, on))
    .flatMap(textsOf)
    .some(
      (note) =>
        isToldNews(toldNews, { note }, true) &&
        !OF_RELATIVES.test(fold(note)) &&
        wordsOf(people).some((name) => hasWord(note, name)),
    );

const WITH = / (?:con|with) (.+)/;
/** Who is named: by a capital letter, or as a relative. */
const peopleIn = (words: readonly string[]) =>
  words.filter((word) => /^\p{Lu}/u.test(word) || CALLED.flat().includes(fold(word)));
const wordsIn = (title: string): string[] => title.match(/[\p{L}\p{N}]+/gu) ?? [];

/** All words that these weeks' notes say of the dead. Each event of ten years is asked about them. */
const saidOfTheDead = remember(
  (journal: Notes['journal'] = [], mood: Notes['mood'] = [], day: DayKey): ReadonlySet<string> =>
    new Set(
      lastDays(day, MOURNING)
        .flatMap((on) => writtenOn(journal, mood, on))
        .flatMap(goneIn)
        .flatMap(({ isDeath, words }) => (isDeath ? words : [])),
    ),
);

/** Whether an appointment is with somebody who has died: "Comida con Nora". "Recoger las cosas de Nora" goes on. */
export function isWithDead(title: string, { journal, mood }: Notes, day: DayKey): boolean {
  const dead = saidOfTheDead(journal, mood, day);
  return (
    dead.size > 0 &&
    peopleIn(wordsIn(WITH.exec(title)?.[1] ?? ''))
      .flatMap(alsoCalled)
      .some((word) => dead.has(word))
  );
}

const isOfLostChild = rememberFor((written: Written) =>
  textsOf(written).some((note) => LOST_CHILD.test(meantAsSaid(note).replaceAll("'", ''))),
);
/** What is done for a child to come, beside what is taken for it. */
const TO_COME = anyWord(
  '(habl|le|cant)\\w* (al|a la|con (el|la)) (bebe|guagua|guatita|panza|pancita|barriga|tripa)|patad(it)?as|cuna|(ropa|cuarto|habitacion|pieza|nombres?|cosas) (del?|para( el| la)?) (bebe|guagua)|baby shower|clases? de preparto|test de embarazo',
  '(talk|read|sing) to (the|my|our) (baby|bump|belly)|(count )?kicks|kick count\\w*|crib|cot|nursery|baby (clothes|names?|room|things|shower)|pregnancy test|antenatal|babymoon',
  '(\\d+ )?(weeks?|semanas?) (scan|eco(grafia)?)|eco(grafia)? (de )?(las )?(\\d+ semanas|morfologica)|(anomaly|dating|nuchal) scan|matrona|midwife',
);
/** "Cancelar el baby shower", "Return the cot" */
const TO_UNDO = anyWord(
  'cancel\\w*|anul\\w*|devolv\\w*|vender|regalar|quitar|dar de baja',
  'return|call off|sell|give away|unsubscribe',
);
/** By then they may expect another one. */
const DAYS_WITHOUT_CHILD = 60;

/** The last day of these weeks on which a note says that the child they expected won't be born. */
export const lostChildOn = ({ journal = [], mood = [] }: Notes, day: DayKey): DayKey | undefined =>
  lastDays(day, DAYS_WITHOUT_CHILD).findLast((on) => writtenOn(journal, mood, on).some(isOfLostChild));

export const hasLostChild = (notes: Notes, day: DayKey): boolean => lostChildOn(notes, day) !== undefined;

/** Their own wedding is off, as opposed to their parents' marriage. */
const ENDED_LOVE = anyWord(
  'me (ha )?dej(o|ado)|hemos (roto|cortado|terminado)|lo hemos dejado|romp(imos|io conmigo)|ha roto conmigo|terminamos|cortamos|infiel|(cancel|anul)\\w+ la boda|(ya )?no (hay|habra) boda',
  'left me|broke(n)? up|split up|dumped me|moved out|cheated|ended (it|things)|(call|called|calling) off the (wedding|engagement)|(wedding|engagement) (is|s) off|(are|re) (done|over|finished)',
);
const OF_FAMILY = new RegExp(
  `\\b(${CALLED.filter((same) => !['marido', 'mujer'].includes(same[0]!))
    .flat()
    .join('|')}|parents|padres|amig[oa]|friend)\\b`,
);
const isOfEndedLove = rememberFor((written: Written) =>
  textsOf(written)
    .flatMap((note) => meantAsSaid(note).replaceAll("'", '').split(CLAUSES))
    .some((clause) => ENDED_LOVE.test(clause) && !OF_FAMILY.test(clause)),
);
const OF_WEDDING = anyWord(
  'boda|noche de (cita|pareja)|cita romantica|vestido de novia|luna de miel|casar(me|nos)|despedida de solter[oa]',
  'wedding|date night|honeymoon|bridal|bride|get married|stag do|hen (do|night|party)',
);

/** For whom a habit is. After each tick all of them are asked. */
const meantBy = rememberText((title: string) => {
  const [first = '', ...others] = wordsIn(title);
  // Every title begins with a capital letter.
  const people = peopleIn([first.toLowerCase(), ...others]);
  return {
    isOfWedding: OF_WEDDING.test(fold(title)),
    isForChild: [FOR_A_CHILD, TO_COME].some((coming) => coming.test(fold(title))),
    people: people.join(' '),
  };
});

type Meant = { title: string; createdAt?: string };

/**
 * Whether a habit or a goal is for somebody who has died or left, or won't be born: "Llamar a mamá", "Run with Dan", "Prenatal
 * yoga", "Dieta para la boda". Its other words may stand in any note. What was made after the news is meant as it is: "Un maratón por papá".
 */
export function isForLost(
  { title, createdAt }: Meant,
  notes: Notes,
  day: DayKey,
  days = DAYS_OF_LOSS,
): boolean {
  const { isForChild, isOfWedding, people } = meantBy(title);
  if (isForChild) return hasLostChild(notes, day);
  const { journal = [], mood = [] } = notes;
  const told = people
    ? firstToldLost(people, notes, day, days)
    : isOfWedding && lastDays(day, days).find((on) => writtenOn(journal, mood, on).some(isOfEndedLove));
  return Boolean(told) && String(told) > (dayOf(createdAt) ?? '');
}

/** The same of a habit, which also waits where a note only hints at it. */
export const isHabitForLost = (habit: Habit, notes: Notes, day: DayKey, days?: number): boolean => {
  const title = seedDisplayName(habit);
  return isForLost({ ...habit, title }, notes, day, days) || isHintedAt(meantBy(title).people, notes, day);
};

/** Whether an appointment is for a child that won't be born. The agenda has it until it is called off, but nobody speaks of it. */
export const isForLostChild = (title: string, notes: Notes, day: DayKey): boolean =>
  meantBy(title).isForChild && hasLostChild(notes, day);

const PERSON = `(mi |my |la |el )?(${RELATIVES}|\\p{Lu}[\\p{L}]+)`;
/** "Llamar a mamá", "Comida con Ana", "Pastillas de papá", "Dad’s pills". */
const TO_BE_WITH = new RegExp(
  [
    `\\b(llam\\p{L}*|telefon\\p{L}*|escrib\\p{L}*|visit\\p{L}*|mensaje|videollamada|felicit\\p{L}*|ver|con) (a |al )?${PERSON}`,
    `\\b(call|ring|phone|text|write|message|facetime|visit|see|with) (to )?${PERSON}`,
    `\\b(regalos?|tarta|pastel|torta|gift|present|cake) (a |de |para |for )${PERSON}`,
    `\\b(pastillas?|medicinas?|medicamentos?|inyecci[oó]n|cena|comida) (de |del |para |a )${PERSON}`,
    `\\b(pills?|tablets?|medicines?|meds|injection|dinner|lunch) for ${PERSON}`,
    `${PERSON}[’']?s (pills?|tablets?|medicines?|meds|injection|dinner|lunch)\\b`,
  ].join('|'),
  'iu',
);

/**
 * The same of a reminder, if it calls to somebody. What a death asks for has to be heard: "Funeral de papá", "Dar de baja el
 * teléfono de mamá".
 */
export const isReminderForLost = (
  reminder: Pick<Reminder, 'title' | 'createdAt'>,
  notes: Notes,
  day: DayKey,
  days?: number,
): boolean =>
  (TO_BE_WITH.test(reminder.title) ||
    (meantBy(reminder.title).isForChild && !TO_UNDO.test(fold(reminder.title)))) &&
  isForLost(reminder, notes, day, days);

/**
 * Medicines without those of a parent or a partner who has died: "Sintrom de mamá". Any other loss silences none, as whoever
 * only left still needs theirs.
 */
export const withoutTheirMeds = <Med extends { name: string }>(
  meds: readonly Med[],
  { journal, mood }: Notes,
  day: DayKey,
): readonly Med[] => {
  const relatives = (name: string) =>
    wordsOf(name).flatMap((word) => CALLED.find((same) => same.includes(word)) ?? []);
  const theirs = meds.filter(({ name }) => relatives(name).length);
  if (!theirs.length) return meds;
  const dead = saidOfTheDead(journal, mood, day);
  return meds.filter((med) => !relatives(med.name).some((word) => dead.has(word)));
};

/** A list without what is for them. The same one as long as nothing falls away, as screens are drawn again for a new one. */
const leftOf = <T extends object>(isLeft: (one: T, notes: Notes, day: DayKey) => boolean) =>
  rememberFor((list: readonly T[]) =>
    remember((journal: Notes['journal'], mood: Notes['mood'], toldNews: Notes['toldNews'], day: DayKey) => {
      const left = list.filter((one) => isLeft(one, { journal, mood, toldNews }, day));
      return left.length < list.length ? left : list;
    }),
  );
const eventsLeft = leftOf<AgendaEvent>(({ title }, notes, day) => !isWithDead(title, notes, day));
const habitsLeft = leftOf<Habit>((habit, notes, day) => !isHabitForLost(habit, notes, day, MOURNING));
const remindersLeft = leftOf<Reminder>(
  (reminder, notes, day) => !isReminderForLost(reminder, notes, day, MOURNING),
);

export const withoutTheDead = (
  agenda: readonly AgendaEvent[],
  notes: Notes,
  day: DayKey,
): readonly AgendaEvent[] => eventsLeft(agenda)(notes.journal, notes.mood, notes.toldNews, day);
export const withoutLostHabits = (habits: readonly Habit[], notes: Notes, day: DayKey): readonly Habit[] =>
  habitsLeft(habits)(notes.journal, notes.mood, notes.toldNews, day);
export const withoutLostReminders = (
  reminders: readonly Reminder[],
  notes: Notes,
  day: DayKey,
): readonly Reminder[] => remindersLeft(reminders)(notes.journal, notes.mood, notes.toldNews, day);
