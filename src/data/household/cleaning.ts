import type { WeekdayKey } from '#/core/days';
import type { TextPair } from '#/i18n/pick';
import type { ChoreFrequency } from './frequencies';

/** What `effortMin` counts. */
export const EFFORT_UNIT = 'minutes';

/** What there is to clean, and where. A chore has the same names and zone wherever it is offered. */
const CHORES = {
  dishes: ['Lavar los platos', 'Wash the dishes', 'kitchen'],
  counters: ['Limpiar las encimeras', 'Wipe the counters', 'kitchen'],
  trash: ['Sacar la basura', 'Take out the trash', 'kitchen'],
  sink: ['Limpiar el fregadero', 'Clean the sink', 'kitchen'],
  fridge: ['Limpiar la nevera', 'Clean the fridge', 'kitchen'],
  oven: ['Limpiar el horno', 'Clean the oven', 'kitchen'],
  toilet: ['Limpiar el inodoro', 'Clean the toilet', 'bathroom'],
  bathrooms: ['Limpiar los baños', 'Clean the bathrooms', 'bathroom'],
  shower: ['Limpiar la ducha', 'Clean the shower', 'bathroom'],
  showers: ['Limpiar las duchas', 'Clean the showers', 'bathroom'],
  mirror: ['Limpiar los espejos', 'Clean the mirrors', 'bathroom'],
  towels: ['Cambiar las toallas', 'Change the towels', 'bathroom'],
  sheets: ['Cambiar las sábanas', 'Change the sheets', 'bedroom'],
  dust: ['Quitar el polvo', 'Dust surfaces', 'bedroom'],
  vacuum: ['Aspirar la casa', 'Vacuum the home', 'living'],
  mop: ['Trapear los pisos', 'Mop the floors', 'living'],
  tidy: ['Ordenar la sala', 'Tidy the living room', 'living'],
  deep: ['Limpieza profunda', 'Deep clean', 'home'],
  handles: ['Desinfectar los pomos', 'Disinfect door handles', 'home'],
  litter: ['Limpiar el arenero', 'Clean the litter box', 'pets'],
  petBowls: ['Lavar los comederos', 'Wash the pet bowls', 'pets'],
  petHair: ['Quitar el pelo de mascota', 'Remove pet hair', 'pets'],
  petBed: ['Lavar la cama de la mascota', 'Wash the pet bed', 'pets'],
  petVacuum: ['Aspirar (mascotas)', 'Vacuum (pets)', 'pets'],
  toys: ['Recoger los juguetes', 'Pick up the toys', 'kids'],
  highchair: ['Limpiar la trona', 'Clean the high chair', 'kids'],
  yard: ['Limpiar el patio / jardín', 'Clean the yard / garden', 'outdoor'],
  garage: ['Ordenar el garaje', 'Tidy the garage', 'outdoor'],
  balcony: ['Limpiar el balcón', 'Clean the balcony', 'outdoor'],
  office: ['Ordenar la oficina en casa', 'Tidy the home office', 'home'],
} as const satisfies Record<string, readonly [es: string, en: string, zone: string]>;

type Chore = keyof typeof CHORES;

// Ready-made plans

export type TemplateTask = {
  key: string;
  name: TextPair;
  zone: string;
  frequency: ChoreFrequency;
  effortMin: number;
  day?: WeekdayKey;
};
export type CleaningTemplate = { name: TextPair; tasks: readonly TemplateTask[] };

const planned = (
  key: string,
  chore: Chore,
  frequency: ChoreFrequency,
  effortMin: number,
  day?: WeekdayKey,
): TemplateTask => {
  const [es, en, zone] = CHORES[chore];
  return { key, name: { es, en }, zone, frequency, effortMin, ...(day && { day }) };
};

const IN_EVERY_KITCHEN = [
  planned('dishes', 'dishes', 'daily', 10),
  planned('counters', 'counters', 'daily', 5),
  planned('fridge', 'fridge', 'monthly', 20),
  planned('oven', 'oven', 'monthly', 20),
];

export const CLEANING_TEMPLATES = {
  apartment: {
    name: { es: 'Apartamento', en: 'Apartment' },
    tasks: [
      ...IN_EVERY_KITCHEN,
      planned('toilet', 'toilet', 'weekly', 15, 'sab'),
      planned('towels', 'towels', 'weekly', 5, 'dom'),
      planned('shower', 'shower', 'biweekly', 20, 'mie'),
      planned('sheets', 'sheets', 'weekly', 10, 'dom'),
      planned('vacuum', 'vacuum', 'weekly', 10, 'sab'),
      planned('deep', 'deep', 'monthly', 45),
    ],
  },
  house: {
    name: { es: 'Casa', en: 'House' },
    tasks: [
      ...IN_EVERY_KITCHEN,
      planned('toilet', 'bathrooms', 'weekly', 25, 'sab'),
      planned('towels', 'towels', 'weekly', 8, 'dom'),
      planned('shower', 'showers', 'biweekly', 30, 'mie'),
      planned('sheets', 'sheets', 'weekly', 15, 'dom'),
      planned('vacuum', 'vacuum', 'weekly', 25, 'sab'),
      planned('mop', 'mop', 'weekly', 20, 'sab'),
      planned('yard', 'yard', 'weekly', 30, 'dom'),
      planned('deep', 'deep', 'monthly', 60),
    ],
  },
  pets: {
    name: { es: 'Con mascotas', en: 'With pets' },
    tasks: [
      planned('litter', 'litter', 'daily', 5),
      planned('pet-hair', 'petHair', 'biweekly', 15, 'mie'),
      planned('pet-bowls', 'petBowls', 'weekly', 5, 'dom'),
      planned('vacuum-pets', 'petVacuum', 'weekly', 20, 'sab'),
    ],
  },
  kids: {
    name: { es: 'Con niños', en: 'With kids' },
    tasks: [
      planned('toys', 'toys', 'weekly', 15, 'dom'),
      planned('handles', 'handles', 'weekly', 10, 'sab'),
      planned('highchair', 'highchair', 'daily', 5),
    ],
  },
} satisfies Record<string, CleaningTemplate>;

export type TemplateKind = keyof typeof CLEANING_TEMPLATES;

// What a plan for one's own home is made from

export type CleaningIntakeAnswers = {
  home?: string;
  bedrooms?: number;
  bathrooms?: number;
  people?: number;
  /** One for each name field; some may be empty. */
  peopleNames?: string[];
  pets?: string;
  kids?: boolean;
  level?: string;
  timePerDay?: string;
  heavyDay?: string;
  cleanDays?: string[];
  extras?: string[];
};

export type CatalogTask = TextPair & {
  key: string;
  zone: string;
  freq: ChoreFrequency;
  effortMin: number;
  /** It takes longer with more bathrooms, more bedrooms or a larger home. */
  scale?: 'bath' | 'bed' | 'living';
  /** Whether a home needs it; without this test every home does. */
  need?: (home: CleaningIntakeAnswers) => boolean;
};

const offered = (
  key: string,
  chore: Chore,
  freq: ChoreFrequency,
  effortMin: number,
  more: Pick<CatalogTask, 'scale' | 'need'> = {},
): CatalogTask => {
  const [es, en, zone] = CHORES[chore];
  return { key, es, en, zone, freq, effortMin, ...more };
};

const isThorough = ({ level }: CleaningIntakeAnswers) => level === 'thorough';
const hasKids = ({ kids }: CleaningIntakeAnswers) => kids === true;
const hasPet =
  (...kinds: string[]) =>
  ({ pets }: CleaningIntakeAnswers) =>
    kinds.includes(pets ?? '');
const hasAnyPet = ({ pets }: CleaningIntakeAnswers) => !!pets && pets !== 'none';
const hasExtra =
  (extra: string) =>
  ({ extras }: CleaningIntakeAnswers) =>
    Array.isArray(extras) && extras.includes(extra);

export const CLEANING_CATALOG: readonly CatalogTask[] = [
  offered('dishes', 'dishes', 'daily', 10),
  offered('counters', 'counters', 'daily', 5),
  offered('trash', 'trash', 'daily', 3),
  offered('sink', 'sink', 'weekly', 8),
  offered('fridge', 'fridge', 'monthly', 20),
  offered('oven', 'oven', 'monthly', 20),
  offered('toilet', 'toilet', 'weekly', 12, { scale: 'bath' }),
  offered('shower', 'shower', 'biweekly', 18, { scale: 'bath' }),
  offered('mirror', 'mirror', 'weekly', 6, { scale: 'bath' }),
  offered('towels', 'towels', 'weekly', 5),
  offered('sheets', 'sheets', 'weekly', 10, { scale: 'bed' }),
  offered('dust', 'dust', 'weekly', 12, { scale: 'bed' }),
  offered('vacuum', 'vacuum', 'weekly', 15, { scale: 'living' }),
  offered('mop', 'mop', 'weekly', 18, {
    scale: 'living',
    need: (home) => home.home === 'house' || isThorough(home),
  }),
  offered('tidy', 'tidy', 'daily', 6),
  offered('deep', 'deep', 'monthly', 45),
  offered('handles', 'handles', 'weekly', 10, { need: (home) => hasKids(home) || isThorough(home) }),
  offered('litter', 'litter', 'daily', 5, { need: hasPet('cat', 'both') }),
  offered('pet-bowls', 'petBowls', 'weekly', 5, { need: hasAnyPet }),
  offered('pet-hair', 'petHair', 'biweekly', 15, { need: hasAnyPet }),
  offered('pet-bed', 'petBed', 'monthly', 15, { need: hasPet('dog', 'both') }),
  offered('toys', 'toys', 'weekly', 12, { need: hasKids }),
  offered('highchair', 'highchair', 'daily', 5, { need: hasKids }),
  offered('yard', 'yard', 'weekly', 30, { need: hasExtra('yard') }),
  offered('garage', 'garage', 'monthly', 30, { need: hasExtra('garage') }),
  offered('balcony', 'balcony', 'biweekly', 15, { need: hasExtra('balcony') }),
  offered('office', 'office', 'weekly', 10, { need: hasExtra('office') }),
];

/** The zone of every chore of the catalogue, by either of its names. */
export const CATALOG_ZONE_BY_NAME: Readonly<Record<string, string>> = Object.fromEntries(
  CLEANING_CATALOG.flatMap(({ es, en, zone }) => [
    [es, zone],
    [en, zone],
  ]),
);
