/*
 * Holds the standard care plan for dogs and cats as data: vaccinations and deworming, with texts
 * in two languages and ages in months. `dose` turns short positional arguments into entries, and
 * `VACCINE_SCHEDULE` groups these by species. No dates are worked out here; a due age follows from
 * `startMonth` plus whole multiples of `everyMonths`.
 */
import type { TextPair } from '#/i18n/pick';

/** A dose that dogs or cats get at an age, once or again and again. */
export type PetVaccineEntry = {
  /**
   * Starts with the species, so that it stays unique when the entries of both lists are put
   * together.
   */
  key: string;
  kind: 'vaccine' | 'deworm';
  /**
   * `dose` takes each text as a pair with Spanish first. Both halves are strings, so a swapped
   * pair still compiles.
   */
  name: TextPair;
  /**
   * Only text: the weeks and intervals it mentions aren't tied to `startMonth` or `everyMonths`,
   * and have to be changed along with them.
   */
  note: TextPair;
  /** The age in months at which it is due first. */
  startMonth: number;
  /** Months from one dose to the next; a single dose has none. */
  everyMonths?: number;
};

/**
 * `kind` comes last and defaults to 'vaccine', so a deworming entry has to give `everyMonths`
 * before it. An interval of 0 is dropped like a missing one, which leaves a single dose.
 */
const dose = (
  key: string,
  startMonth: number,
  [es, en]: readonly [string, string],
  [noteEs, noteEn]: readonly [string, string],
  everyMonths?: number,
  kind: PetVaccineEntry['kind'] = 'vaccine',
): PetVaccineEntry => ({
  key,
  kind,
  name: { es, en },
  note: { es: noteEs, en: noteEn },
  startMonth,
  ...(everyMonths && { everyMonths }),
});

/**
 * The lists aren't sorted by age: deworming starts at month 2 but stands after the booster of
 * month 15. With a start of 15 and an interval of 12, the booster falls at 15, 27 and 39 months;
 * deworming, with 2 and 3, at 2, 5 and 8. The rabies entry is a single dose, as its repeats are
 * part of the annual booster.
 */
export const VACCINE_SCHEDULE: Readonly<Record<'dog' | 'cat', readonly PetVaccineEntry[]>> = {
  dog: [
    dose(
      'dog-puppy-1',
      2,
      ['Polivalente (1.ª dosis)', 'Combination vaccine (1st dose)'],
      [
        'Parvovirus, moquillo, hepatitis. Primera de la serie de cachorro (~6–8 sem).',
        'Parvo, distemper, hepatitis. First of the puppy series (~6–8 wks).',
      ],
    ),
    dose(
      'dog-puppy-2',
      3,
      ['Polivalente (2.ª dosis)', 'Combination vaccine (2nd dose)'],
      ['Refuerzo de la serie de cachorro (~12 sem).', 'Booster in the puppy series (~12 wks).'],
    ),
    dose(
      'dog-puppy-3',
      4,
      ['Polivalente (3.ª dosis)', 'Combination vaccine (3rd dose)'],
      ['Cierre de la serie de cachorro (~16 sem).', 'Final dose of the puppy series (~16 wks).'],
    ),
    dose(
      'dog-rabies',
      4,
      ['Rabia', 'Rabies'],
      [
        'Primera dosis ~16 sem. Obligatoria en muchas regiones.',
        'First dose ~16 wks. Legally required in many regions.',
      ],
    ),
    dose(
      'dog-annual',
      15,
      ['Refuerzo anual', 'Annual booster'],
      ['Refuerzo de polivalente + rabia una vez al año.', 'Yearly combination + rabies booster.'],
      12,
    ),
    dose(
      'dog-deworm',
      2,
      ['Desparasitación interna', 'Internal deworming'],
      [
        'Cada ~3 meses (más a menudo en cachorros muy pequeños).',
        'Every ~3 months (more often in very young puppies).',
      ],
      3,
      'deworm',
    ),
  ],
  cat: [
    dose(
      'cat-kitten-1',
      2,
      ['Trivalente (1.ª dosis)', 'Combination vaccine (1st dose)'],
      [
        'Panleucopenia, rinotraqueítis, calicivirus. Primera (~8 sem).',
        'Panleukopenia, rhinotracheitis, calicivirus. First (~8 wks).',
      ],
    ),
    dose(
      'cat-kitten-2',
      3,
      ['Trivalente (2.ª dosis)', 'Combination vaccine (2nd dose)'],
      ['Refuerzo de la serie de gatito (~12 sem).', 'Booster in the kitten series (~12 wks).'],
    ),
    dose(
      'cat-kitten-3',
      4,
      ['Trivalente (3.ª dosis)', 'Combination vaccine (3rd dose)'],
      ['Cierre de la serie de gatito (~16 sem).', 'Final dose of the kitten series (~16 wks).'],
    ),
    dose(
      'cat-rabies',
      4,
      ['Rabia', 'Rabies'],
      [
        'Primera dosis ~16 sem (según región/estilo de vida).',
        'First dose ~16 wks (per region / lifestyle).',
      ],
    ),
    dose(
      'cat-annual',
      15,
      ['Refuerzo anual', 'Annual booster'],
      ['Refuerzo de trivalente (+ rabia) una vez al año.', 'Yearly combination (+ rabies) booster.'],
      12,
    ),
    dose(
      'cat-deworm',
      2,
      ['Desparasitación interna', 'Internal deworming'],
      [
        'Cada ~3 meses (gatos con acceso al exterior, más a menudo).',
        'Every ~3 months (more often for outdoor cats).',
      ],
      3,
      'deworm',
    ),
  ],
};
