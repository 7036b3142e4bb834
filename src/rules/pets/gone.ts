import { addDays, type DayKey, dayKey, dayOf, lastDays } from '#/core/days';
import { remember, rememberFor, rememberText } from '#/core/remember';
import { anyWord, fold, hasWord } from '#/core/text';
import { FAREWELL, GRIEF } from '#/data/agenda/hardDays';
import { TO_UNDO } from '#/data/mood/whoIsGone';
import { PET_WORDS } from '#/data/pets/farewells';
import type { Habit } from '#/rules/habits/record';
import { seedDisplayName } from '#/rules/habits/seeds';
import type { CleaningTask } from '#/rules/household/record';
import { answerFor } from '#/rules/mood/answers';
import { textsOf, type Written, writtenOn } from '#/rules/mood/journal';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import { toldOn } from '#/rules/mood/talks';
import type { ToldNews } from '#/rules/mood/toldNews';
import { type Animal, deathsIn, tellsDeathOf } from './farewell';
import { backIn, missingIn } from './missing';
import type { Pet, PetAppointment } from './record';

type Records = {
  pets?: readonly Pet[];
  journal?: readonly JournalEntry[];
  mood?: readonly MoodEntry[];
  toldNews?: ToldNews;
};

const NONE: readonly never[] = [];
const NO_NEWS: ToldNews = {};

/** By then whoever wants no more of its vaccinations has removed it. */
const DAYS = 365;

const wordsIn = (written: Written) => textsOf(written).join('\n');

/** Some only know the names of the animals. */
type Known = Animal & Partial<Pet>;

/** Whether its owner has said since that it lives, or it was weighed or got a new bag of food. */
const isHereSince = ({ hereISO, weightLog, food }: Known, day: DayKey): boolean =>
  (hereISO ?? '') >= day ||
  [weightLog?.at(-1)?.dateISO, food?.openedISO].some((at) => (dayOf(at) ?? '') > day);

/** Since when each animal is missing of which nobody has said that it is back. */
const missingOf = rememberFor((pets: readonly Known[]) => {
  const awayIn = rememberFor((written: Written) => missingIn(wordsIn(written), pets));
  const foundIn = rememberFor((written: Written) => backIn(wordsIn(written), pets));
  return remember(
    (
      journal: readonly JournalEntry[],
      mood: readonly MoodEntry[],
      today: DayKey,
    ): ReadonlyMap<Known, DayKey> => {
      const since = new Map<Known, DayKey>();
      for (const day of pets.length ? lastDays(today, DAYS) : NONE) {
        for (const pet of pets) if (pet.missingISO === day) since.set(pet, day);
        for (const written of writtenOn(journal, mood, day)) {
          // Few notes are read for those that are back.
          if (since.size) for (const pet of foundIn(written)) since.delete(pet);
          for (const pet of awayIn(written)) since.set(pet, day);
        }
      }
      for (const [pet, day] of since) if (isHereSince(pet, day)) since.delete(pet);
      return since;
    },
  );
});

/** Whether an animal has run away, and isn't back. */
export const isMissing = (
  pet: Pet,
  { pets = NONE, journal = NONE, mood = NONE }: Records,
  today: DayKey = dayKey(),
): boolean => missingOf(pets)(journal, mood, today).has(pet);

const goneOf = rememberFor((pets: readonly Pet[]) => {
  const goneIn = rememberFor((written: Written) => {
    const gone = deathsIn(wordsIn(written), pets);
    const away = gone.length ? missingIn(wordsIn(written), pets) : NONE;
    return gone.filter((pet) => !away.includes(pet));
  });
  return remember(
    (
      journal: readonly JournalEntry[],
      mood: readonly MoodEntry[],
      toldNews: ToldNews,
      today: DayKey,
    ): readonly Pet[] => {
      if (!pets.length) return NONE;
      const told = lastDays(today, DAYS).flatMap((day) =>
        toldOn({ journal, mood, toldNews }, day).flatMap((written) =>
          goneIn(written).map((pet) => ({ pet, day })),
        ),
      );
      const missing = missingOf(pets)(journal, mood, today);
      return pets.filter((pet) => {
        // What somebody has said of its reminders holds until more is told.
        const answer = answerFor(pet.name, null, toldNews);
        const isToldSince = (day: DayKey) => !answer?.isWanted || day > answer.day;
        return (
          answer?.isWanted === false ||
          missing.has(pet) ||
          [...told.filter((one) => one.pet === pet), ...(pet.goneISO ? [{ day: pet.goneISO }] : [])].some(
            ({ day }) => !isHereSince(pet, day) && isToldSince(day),
          )
        );
      });
    },
  );
});

/**
 * The animals of which the diary, a note beside a mood or a talk with the assistant tells that they have died or are missing.
 * Nobody is reminded of what they need.
 */
export const petsGone = (
  { pets = NONE, journal = NONE, mood = NONE, toldNews = NO_NEWS }: Records,
  today: DayKey = dayKey(),
): readonly Pet[] => goneOf(pets)(journal, mood, toldNews, today);

/** The others: without any, nothing is offered that only an animal needs. */
export const petsLeft = (records: Records, today?: DayKey): readonly Pet[] => {
  const gone = petsGone(records, today);
  return (records.pets ?? NONE).filter((pet) => !gone.includes(pet));
};

type Notes = Omit<Records, 'pets'> & { pets?: readonly Known[] };

/** Whether the death of one of them was told on a day, also if nobody can say of which. */
const toldOfDeath = ({ pets = NONE, journal = NONE, mood = NONE }: Notes, day: DayKey): boolean =>
  pets.some(({ goneISO }) => goneISO === day) ||
  writtenOn(journal, mood, day).some((written) => tellsDeathOf(wordsIn(written), pets));

/** The same, or that one of them is missing, as long as it is. */
export const toldOfGonePet = (notes: Notes, day: DayKey): boolean => {
  const { pets = NONE, journal = NONE, mood = NONE } = notes;
  return toldOfDeath(notes, day) || [...missingOf(pets)(journal, mood, dayKey()).values()].includes(day);
};

/** "Biscuit's food", also without the apostrophe. */
const isNamedIn = (title: string, { name }: Pet): boolean =>
  hasWord(title, name) || hasWord(title, `${name}s`);
/** Whether an animal that is here needs it, too: "Paseo con Trasto y Nala". */
const isAlsoForOthers = (title: string, gone: readonly Pet[], pets: readonly Pet[]): boolean =>
  pets.some((pet) => !gone.includes(pet) && isNamedIn(title, pet));
const isCalledAfter = (title: string, gone: readonly Pet[], pets: readonly Pet[]): boolean =>
  gone.some((pet) => isNamedIn(title, pet)) && !isAlsoForOthers(title, gone, pets);

/** "CAT scan", "perrito caliente" */
const NO_ANIMAL = '(?!s? (?:scan|caliente))';
const ofKind = rememberText((words: string) => new RegExp(`\\b(${words})\\b${NO_ANIMAL}`));
/** What any of them eats, without a word of its kind. */
const PET_FOOD = anyWord(
  'pienso|(?:arena|piedr(?:it)?as) (?:de|del|para) (?:el |la |l[oa]s )?gat\\w+|piedr(?:it)?as sanitarias|antiparasitario|(?:cita (?:con |en )?(?:el |la |al )?|revision (?:del |en el )|^)veterinari\\w+|(?:peluqueria|residencia|guarderia|educadora?) canin[oa]|adiestra\\w+',
  'kibble|pet food|cat litter|vet (?:appointment|visit|check-?up)|^vets?$|(?:dog|pet|cat) groom\\w+|flea (?:treatment|drops|tablets)|worming tablets?|puppy (?:class|training|pads)',
);
/** "Sacar al perro", "Order dog food", where no other dog is left, and "Buy kibble", where no animal is. */
const isOfKindGone = (title: string, gone: readonly Pet[], pets: readonly Pet[]): boolean => {
  const left = pets.filter((pet) => !gone.includes(pet));
  return (
    gone.some(
      ({ species }) =>
        left.every((pet) => pet.species !== species) && ofKind(PET_WORDS[species]).test(fold(title)),
    ) ||
    (gone.length > 0 && !left.length && PET_FOOD.test(fold(title)))
  );
};

/** Whether something is called after one of them: "Pasear a Luna", the birthday of "Luna". */
export const isOfGonePet = (title: string, records: Records): boolean =>
  isCalledAfter(title, petsGone(records), records.pets ?? NONE);

const CARE = anyWord(
  'pase(?:o|ar|os)|sacar|veterinari\\w*|vacuna\\w*|desparasit\\w*|antiparasit\\w*|antipulgas|pipeta|peluquer\\w*|estetica|cepill\\w*|bano|banar|pienso|aliment\\w*|croquetas|balanceado|concentrado|latas?|sobres|revision|pastillas?|medicina|comida|comer|beber|chuches|premios|snacks?|arena|piedr(?:it)?as|cena|adiestra\\w*',
  'walks?|vets?|vaccin\\w*|boosters?|worm\\w*|flea|groom\\w*|brush|bath|feed|food|kibble|litter|treats|check-?up|tablets?|pills?|medicine|dinner|breakfast|training|puppy class|chews?|poo bags',
  // Nor is its birthday kept, its insurance renewed, or a place booked for it
  '(?:cumple|cumpleanos|birthday|bday)|(?:renovar|pagar|renew|pay) .*(?:seguro|licencia|insurance|licence|license)|residencia|guarderia|canguro|kennels?|cattery|sitter|boarding',
  '(?:comprar|nuev[oa]|buy|order|new) .*(?:correa|collar|arnes|cama|juguetes?|lead|leash|harness|bed|toys?)|(?:correa|collar|arnes|cama) nuev[oa]',
);

/** "Comprar un rascador para Michi", "Order a jumper for Luna", but not "Comprar una urna para Luna" */
const isToGetFor = (said: string, gone: readonly Pet[]): boolean =>
  gone.some(({ name }) => hasWord(TO_GET.exec(said)?.[1] ?? '', name)) && !KEEPSAKE.test(said);
const TO_GET = /^(?:comprar|pedir|encargar|reservar|buy|order|get|book|reserve)\b.* (?:para|for) (.+)/;
const KEEPSAKE = anyWord(
  'urna|caj(?:it)?a|marco|fotos?|cuadro|retrato|flores|ramo|velas?|placa|lapida|arbol|recuerdo',
  'urn|casket|box|frame|photos?|portrait|flowers|candles?|plaque|stone|headstone|tree|keepsake|memorial|cremat\\w+',
);

/** For one that is missing: "Llamar a la protectora por Luna", "Ask the vet about Luna's chip" */
const TO_FIND = anyWord(
  'busc\\w*|carteles|protectora|perrera|preguntar|avisar|chip|por si',
  'search\\w*|look for|posters?|flyers?|shelters?|pound|ask|chip',
);

/**
 * Whether an event only called to care for one of them: "Paseo con Luna". Others, such as "Luna con Ana", wait on the day on
 * which its death was told and the next. What its death asks for stays: "Recoger las cenizas de Luna", "Cancel dog food".
 */
export function isCareOfGonePet(
  { title, recur, date }: { title: string; recur?: unknown; date?: string },
  records: Records,
  today: DayKey,
): boolean {
  const gone = records.pets?.length ? petsGone(records) : NONE;
  if (!gone.length) return false;
  const pets = records.pets ?? NONE;
  if (!isCalledAfter(title, gone, pets) && !isOfKindGone(title, gone, pets)) return false;
  const said = fold(title);
  if (
    [GRIEF, TO_UNDO, TO_FIND].some((words) => words.test(said)) ||
    FAREWELL.some((words) => words.test(title))
  )
    return false;
  const day = dayOf(date) ?? today;
  return (
    Boolean(recur) ||
    CARE.test(said) ||
    isToGetFor(said, gone) ||
    [day, addDays(day, -1)].some((told) => toldOfDeath(records, told))
  );
}

/** "Pasear a luna" and "Luna, diez minutos" are for her; "mirar la luna" isn't. */
const isHabitFor = (habit: Habit, gone: readonly Pet[], pets: readonly Pet[]): boolean => {
  const title = seedDisplayName(habit);
  const isNamed = gone.some(
    ({ name }) => hasWord(title, name) && (title.includes(name.trim()) || CARE.test(fold(title))),
  );
  return (isNamed && !isAlsoForOthers(title, gone, pets)) || isOfKindGone(title, gone, pets);
};

/** Whether a habit is for one of them: "Walk Biscuit". */
export const isHabitOfGonePet = (habit: Habit, records: Records): boolean =>
  isHabitFor(habit, petsGone(records), records.pets ?? NONE);

/** What is left of a list without them: the same one as long as nothing changes, as screens are drawn again for a new one. */
function without<T>(
  compute: (list: readonly T[], gone: readonly Pet[], pets: readonly Pet[]) => readonly T[],
) {
  const known = rememberFor((list: readonly T[]) =>
    remember((gone: readonly Pet[], pets: readonly Pet[]) =>
      gone.length ? compute(list, gone, pets) : list,
    ),
  );
  return (list: readonly T[], gone: readonly Pet[], pets: readonly Pet[] = gone): readonly T[] =>
    known(list)(gone, pets);
}

/** They are still known by their names, but need no vaccination and no food. */
export const withoutNeeds = without<Pet>((pets, gone) =>
  pets.map((pet) => (gone.includes(pet) ? { ...pet, birthdateISO: '', food: undefined } : pet)),
);

export const withoutChores = without<CleaningTask>((chores, gone, pets) =>
  chores.filter(({ title }) => !isCalledAfter(title, gone, pets)),
);

export const withoutVisits = without<PetAppointment>((visits, gone) =>
  visits.filter(({ petId }) => !gone.some(({ id }) => id === petId)),
);
