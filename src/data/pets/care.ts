/*
 * Holds the care calendar of dogs and cats as fixed bilingual data, built once when the module
 * loads. The care helper turns compact arguments into entries, which PET_CARE groups by animal
 * next to a disclaimer. An entry carries keys instead of display values: its category leads to an
 * icon in CARE_ICONS and its cadence to a label in CARE_CADENCES. No age is compared and no date
 * worked out here, so the age limits are plain data for whoever reads the entries.
 */
import type { TextPair } from '#/i18n/pick';

/**
 * A closed set: CARE_ICONS is a Record over it, so a new category doesn't compile until it has an
 * icon there. A category doesn't identify an entry, as the microchip and the yearly visit of a dog
 * are both "checkup".
 */
export type CareCategory =
  'vaccine' | 'parasites' | 'checkup' | 'teeth' | 'weight' | 'surgery' | 'senior' | 'training';

/**
 * "satisfies" checks the labels but keeps the exact keys, from which PetCareEntry and care take
 * their cadence type. Annotated as Record<string, TextPair>, the keys would widen to string and a
 * misspelt cadence would compile. Two keys are easily misread: "biannual" is every 6 months, and
 * "biweekly" is every 2 weeks, not twice a week.
 */
export const CARE_CADENCES = {
  'puppy-series': { es: 'Serie inicial', en: 'Initial series' },
  once: { es: 'Una vez', en: 'One-time' },
  annual: { es: 'Cada año', en: 'Every year' },
  biannual: { es: 'Cada 6 meses', en: 'Every 6 months' },
  quarterly: { es: 'Cada 3 meses', en: 'Every 3 months' },
  monthly: { es: 'Cada mes', en: 'Every month' },
  biweekly: { es: 'Cada 2 semanas', en: 'Every 2 weeks' },
  'every-3-years': { es: 'Cada 3 años', en: 'Every 3 years' },
} satisfies Record<string, TextPair>;

/** Something that a dog or cat needs from one age to another, in years. Without an end it goes on for life. */
export type PetCareEntry = {
  /**
   * Unique across both animals thanks to the prefix "dog-" or "cat-", so it identifies an entry
   * without its species. The type is a plain string, and the compiler won't report a duplicate.
   */
  key: string;
  category: CareCategory;
  /**
   * The key, not the text to show: "biannual" has to be looked up in CARE_CADENCES to get "Every 6
   * months".
   */
  cadence: keyof typeof CARE_CADENCES;
  /**
   * Fractions stand for parts of a year: 0.15 is about 8 weeks, 0.2 about 10 weeks, and 0.5 six
   * months. An age in months has to be divided by 12 before it is compared.
   */
  startAgeYears: number;
  /**
   * Missing for lifelong care, so a comparison has to deal with undefined first: age <= undefined
   * is false in JavaScript and would hide those entries at every age.
   */
  endAgeYears?: number;
  title: TextPair;
  desc: TextPair;
};

/**
 * These are full icon names with their "-outline" ending, unlike the names passed to the helper
 * for document types, which adds the ending itself.
 */
export const CARE_ICONS: Record<CareCategory, string> = {
  vaccine: 'medkit-outline',
  parasites: 'bug-outline',
  checkup: 'medical-outline',
  teeth: 'sparkles-outline',
  weight: 'scale-outline',
  surgery: 'bandage-outline',
  senior: 'heart-outline',
  training: 'school-outline',
};

/**
 * Ages and texts come as small tuples to keep the table below compact. Spanish stands before
 * English in both text tuples; as both are strings, the compiler can't notice a swap. With [0.2]
 * the end is undefined, the spread gets false and adds nothing, so the entry has no endAgeYears
 * key at all. With [0.15, 0.5] both ages are set. The test is against undefined and not for truth,
 * so an end of 0 would be kept.
 */
const care = (
  key: string,
  category: CareCategory,
  cadence: keyof typeof CARE_CADENCES,
  [startAgeYears, endAgeYears]: readonly [number, number?],
  [es, en]: readonly [string, string],
  [descEs, descEn]: readonly [string, string],
): PetCareEntry => ({
  key,
  category,
  cadence,
  startAgeYears,
  ...(endAgeYears !== undefined && { endAgeYears }),
  title: { es, en },
  desc: { es: descEs, en: descEn },
});

/**
 * The items aren't sorted by age: for dogs, neutering from 0.5 stands before fleas from 0.2.
 * Whoever needs them by age has to sort them. Age ranges overlap, and later care adds to earlier
 * care instead of replacing it: at 1.5 years a dog is within neutering, fleas, teeth, the yearly
 * visit and weight, and at 8 the senior check-up joins the yearly one, which has no end.
 */
export const PET_CARE: Record<'dog' | 'cat', { items: readonly PetCareEntry[]; disclaimer: TextPair }> = {
  dog: {
    items: [
      care(
        'dog-series',
        'vaccine',
        'puppy-series',
        [0.15, 0.5],
        ['Vacunas de cachorro', 'Puppy vaccines'],
        [
          'Tres dosis con unas cuatro semanas entre ellas. Hasta la última, mejor que no pise donde van otros perros.',
          'Three doses about four weeks apart. Until the last one, keep away from where other dogs go.',
        ],
      ),
      care(
        'dog-chip',
        'checkup',
        'once',
        [0.15, 0.5],
        ['Microchip y registro', 'Microchip and registration'],
        [
          'Es obligatorio en muchos sitios, y lo que te lo devuelve si se pierde.',
          'Required in many places, and what brings your dog back when it gets lost.',
        ],
      ),
      care(
        'dog-social',
        'training',
        'biweekly',
        [0.15, 0.6],
        ['Conocer el mundo', 'Getting to know the world'],
        [
          'Gente, ruidos, otros perros: lo que conoce ahora no le dará miedo después.',
          'People, noises, other dogs: what is met now causes no fear later.',
        ],
      ),
      care(
        'dog-neuter',
        'surgery',
        'once',
        [0.5, 2],
        ['Hablar de la castración', 'Talk about neutering'],
        [
          'El mejor momento depende de la raza y del tamaño. Pregúntalo en la próxima visita.',
          'The best moment depends on breed and size. Ask at the next visit.',
        ],
      ),
      care(
        'dog-fleas',
        'parasites',
        'monthly',
        [0.2],
        ['Pulgas y garrapatas', 'Fleas and ticks'],
        [
          'Pipeta, collar o pastilla, también en invierno. Nunca una de perro para un gato.',
          'Drops, collar or tablet, also in winter. Never use a dog’s on a cat.',
        ],
      ),
      care(
        'dog-teeth',
        'teeth',
        'biweekly',
        [0.6],
        ['Dientes limpios', 'Clean teeth'],
        [
          'Cepíllalos varias veces por semana con pasta para perros. El mal aliento es una señal.',
          'Brush several times a week with toothpaste for dogs. Bad breath is a sign.',
        ],
      ),
      care(
        'dog-annual',
        'checkup',
        'annual',
        [1],
        ['Revisión anual', 'Yearly check-up'],
        [
          'Corazón, dientes, peso y vacunas, en una visita.',
          'Heart, teeth, weight and vaccines, in one visit.',
        ],
      ),
      care(
        'dog-weight',
        'weight',
        'monthly',
        [1],
        ['Vigilar el peso', 'Watch the weight'],
        [
          'Debes poder tocarle las costillas sin apretar. Un kilo de más pesa en sus articulaciones.',
          'You should feel the ribs without pressing. An extra kilo weighs on the joints.',
        ],
      ),
      care(
        'dog-senior',
        'senior',
        'biannual',
        [8],
        ['Revisión de mayor, con análisis', 'Senior check-up with blood test'],
        [
          'Riñón, hígado y tiroides avisan antes en la sangre que en su conducta.',
          'Kidneys, liver and thyroid show in the blood before they show in behaviour.',
        ],
      ),
      care(
        'dog-joints',
        'senior',
        'quarterly',
        [9],
        ['Articulaciones', 'Joints'],
        [
          'Si le cuesta subir al coche o levantarse, hay tratamientos que le quitan el dolor.',
          'If getting up or into the car is hard, there are treatments that take the pain away.',
        ],
      ),
    ],
    disclaimer: {
      es: 'Una guía por edad. Tu veterinario conoce a tu perro y decide.',
      en: 'A guide by age. Your vet knows your dog and decides.',
    },
  },
  cat: {
    items: [
      care(
        'cat-series',
        'vaccine',
        'puppy-series',
        [0.15, 0.5],
        ['Vacunas de gatito', 'Kitten vaccines'],
        [
          'Tres dosis con unas cuatro semanas entre ellas, también si no sale de casa.',
          'Three doses about four weeks apart, also for cats that stay indoors.',
        ],
      ),
      care(
        'cat-chip',
        'checkup',
        'once',
        [0.15, 0.6],
        ['Microchip y registro', 'Microchip and registration'],
        [
          'También los gatos de casa se escapan. El chip dice de quién es.',
          'Indoor cats escape too. The chip tells whose it is.',
        ],
      ),
      care(
        'cat-neuter',
        'surgery',
        'once',
        [0.4, 1],
        ['Castración', 'Neutering'],
        [
          'Evita camadas, peleas y marcas en casa. Suele hacerse hacia los cinco meses.',
          'Prevents litters, fights and marking at home. Mostly done at about five months.',
        ],
      ),
      care(
        'cat-fleas',
        'parasites',
        'monthly',
        [0.2],
        ['Pulgas y garrapatas', 'Fleas and ticks'],
        [
          'Solo productos para gatos: la permetrina de los de perro los mata.',
          'Only products for cats: the permethrin in those for dogs kills them.',
        ],
      ),
      care(
        'cat-teeth',
        'teeth',
        'biweekly',
        [0.6],
        ['Dientes limpios', 'Clean teeth'],
        [
          'Si deja el pienso duro o babea, le duele. El veterinario puede limpiarlos.',
          'If kibble is left or there is drooling, it hurts. A vet can clean them.',
        ],
      ),
      care(
        'cat-annual',
        'checkup',
        'annual',
        [1],
        ['Revisión anual', 'Yearly check-up'],
        [
          'Un gato esconde que está mal: una visita al año lo encuentra a tiempo.',
          'Cats hide being ill: one visit a year finds it in time.',
        ],
      ),
      care(
        'cat-weight',
        'weight',
        'monthly',
        [1],
        ['Vigilar el peso', 'Watch the weight'],
        [
          'Que adelgace sin motivo es una señal para ir al veterinario.',
          'Losing weight without a reason is a sign to see the vet.',
        ],
      ),
      care(
        'cat-senior',
        'senior',
        'biannual',
        [9],
        ['Revisión de mayor, con análisis', 'Senior check-up with blood test'],
        [
          'Riñón, tiroides y tensión: lo más común de su edad, y se trata bien a tiempo.',
          'Kidneys, thyroid and blood pressure: common at this age, and well treated in time.',
        ],
      ),
      care(
        'cat-water',
        'senior',
        'monthly',
        [9],
        ['Que beba bastante', 'Enough to drink'],
        [
          'Varios cuencos o una fuente, y comida húmeda. Si bebe mucho más que antes, pide cita.',
          'Several bowls or a fountain, and wet food. If much more is drunk than before, see the vet.',
        ],
      ),
    ],
    disclaimer: {
      es: 'Una guía por edad. Tu veterinario conoce a tu gato y decide.',
      en: 'A guide by age. Your vet knows your cat and decides.',
    },
  },
};
