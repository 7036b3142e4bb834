import { addDays, type DayKey, dayKey } from '#/core/days';
import { remember, rememberFor, rememberText } from '#/core/remember';
import { hasWord, wordsOf } from '#/core/text';
import type { Reminder } from '#/rules/agenda/record';
import { tells } from '#/rules/mood/hardNews';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import type { Pet, PetAppointment } from './record';

type Named = { name: string };
type Records = {
  pets?: readonly Pet[];
  journal?: readonly JournalEntry[];
  mood?: readonly MoodEntry[];
};

/** Most notes have none of these. */
const MAY_TELL = /dormir a|sacrific|eutan|euthan|muert|muri|falleci|died|put |passed away|rainbow/i;

/** "Put Luna down for a nap", "dormir a Luna para la radiografía": she is still there. */
const ENDS =
  '(?=( ?(hoy|ayer|anoche|esta (manana|tarde|noche)|(el|on) \\w+|today|yesterday|tonight|last night|this \\w+))? ?([,;:)]|$|(y|and|pero|but)\\b))';

/** A living animal must get its medicine, so in doubt none has died: "Soñé que Luna murió". */
const NOT_SO =
  'son(e|aba|ado)|pesadilla|pense|crei|si|casi|cuando|dream\\w*|nightmares?|thought|if|when|nearly|almost|neighbou?rs?|vecin[oa]s?';

const deathOf = rememberText((name: string): RegExp => {
  const called = wordsOf(name).join('[^a-z0-9]+') || '(?!)';
  const ways = [
    `(tenido|tuve|tuvimos|hubo) que (dormir|sacrificar|eutanasiar) a ${called}${ENDS}`,
    `(hemos|han|he) (sacrificado|eutanasiado) a ${called}${ENDS}`,
    `(?<!\\b(no|casi) )(ha muerto|murio|(ha )?fallecido|fallecio) ${called}${ENDS}`,
    `(?<!\\b(de|of) )\\b${called} (ha muerto|murio|ha fallecido|fallecio|died|has died|passed away|crossed the rainbow bridge)\\b`,
    `(had|have|has) to (put ${called} (down|to sleep)|euthani[sz]e ${called})${ENDS}`,
    `\\b${called} (was|had to be) (put (down|to sleep)|euthani[sz]ed)${ENDS}`,
  ];
  return new RegExp(`^(?!.*\\b(${NOT_SO})\\b).*(${ways.join('|')})`);
});

/** Whether a note tells that one of these animals has died: "Hemos tenido que dormir a Luna", "We had to put Rex down". */
export const tellsDeathOf = (written: string, pets: readonly Named[]): boolean =>
  MAY_TELL.test(written) && pets.some(({ name }) => tells(written, deathOf(name)));

const mayTell = rememberFor((note: JournalEntry | MoodEntry): string =>
  [...('good' in note ? note.good : []), note.note].filter((text) => MAY_TELL.test(text)).join('. '),
);

const NONE: readonly never[] = [];

/** By then whoever wants no more of its vaccinations has removed it. */
const DAYS = 365;

const goneOf = rememberFor((pets: readonly Pet[]) =>
  remember((journal: readonly JournalEntry[], mood: readonly MoodEntry[], today: DayKey): readonly Pet[] => {
    if (!pets.length) return NONE;
    const since = addDays(today, -DAYS);
    const recent = [
      ...journal.filter(({ dateISO }) => dateISO > since),
      ...mood.filter(({ date }) => date > since),
    ];
    const notes = recent.map(mayTell).filter(Boolean);
    return pets.filter((pet) => notes.some((note) => tellsDeathOf(note, [pet])));
  }),
);

/** The animals of whose death the diary or a note beside a mood tells. Nobody is reminded of what they need. */
export const petsGone = (
  { pets = NONE, journal = NONE, mood = NONE }: Records,
  today: DayKey = dayKey(),
): readonly Pet[] => goneOf(pets)(journal, mood, today);

const isCalledAfter = (title: string, gone: readonly Pet[]) => gone.some(({ name }) => hasWord(title, name));

/** Whether something is called after one of them: "Pasear a Luna", the birthday of "Luna". */
export const isOfGonePet = (title: string, records: Records): boolean =>
  isCalledAfter(title, petsGone(records));

/** What is left of a list without them: the same one as long as nothing changes, as screens are drawn again for a new one. */
function without<T>(compute: (list: readonly T[], gone: readonly Pet[]) => readonly T[]) {
  const known = rememberFor((list: readonly T[]) =>
    remember((gone: readonly Pet[]) => (gone.length ? compute(list, gone) : list)),
  );
  return (list: readonly T[], gone: readonly Pet[]): readonly T[] => known(list)(gone);
}

/** They are still known by their names, but need no vaccination and no food. */
export const withoutNeeds = without<Pet>((pets, gone) =>
  pets.map((pet) => (gone.includes(pet) ? { ...pet, birthdateISO: '', food: undefined } : pet)),
);

export const withoutVisits = without<PetAppointment>((visits, gone) =>
  visits.filter(({ petId }) => !gone.some(({ id }) => id === petId)),
);

export const withoutBirthdays = without<Reminder>((reminders, gone) =>
  reminders.filter(({ kind, title }) => kind !== 'birthday' || !isCalledAfter(title, gone)),
);
