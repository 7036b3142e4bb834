/*
 * Runs `whoseIs` over short Spanish and English notes, all against one fixed household, and
 * compares the owner it gives with the expected one. Each row of the table pairs an owner with its
 * notes and becomes one test. Many notes have a near twin under another owner, so loosening a
 * pattern to catch one tends to break the other.
 */
import { expect, test } from 'vitest';
import { type Whose, whoseIs } from './whose';

/**
 * Marta is both child and user: a child whose first name equals the user's is dropped from the
 * names searched, so her notes fall back to 'mine'.
 */
const HOME = {
  children: [
    { name: 'Leo' },
    { name: 'Ana María' },
    { name: 'Marta' },
    { name: 'Will' },
    { name: 'May' },
    { name: 'Rosa' },
  ],
  pets: [{ name: 'Rocky' }, { name: 'Luna' }, { name: 'Max' }, { name: 'Sugar' }],
  user: { name: 'Marta' },
};

// "Cáncer de mama" loses its last words as the breast, while the written accent keeps "Cáncer de
// mamá" with an adult. "Dalsy Leo" counts only because it has at most three words and ends in the
// name. "Mi madre y yo, diabetes" stays 'mine' because "yo" is looked for before any relative.
test.each<[Whose, string[]]>([
  [
    'mine',
    [
      'Diabetes tipo 1',
      'Diabetes tipo 1 desde niña',
      'Diabetes de niño',
      'Diabetes tipo 1, como mi madre',
      'Kidney disease, like my dad',
      'Diálisis: me lleva mi hija',
      'Mi hija me pincha la insulina',
      'Mi madre y yo, diabetes',
      'I have diabetes, my son too',
      'Trasplante de riñón de mi hermano',
      'Insuficiencia renal, heredada de mi padre',
      'Insuficiencia cardíaca mujer',
      'Lactancia de mi hija',
      'Embarazo de mi hijo',
      'Embarazo (Leo)',
      'Breastfeeding Leo',
      'Nursing mother',
      'Bebé en camino',
      'Alergia al pelo de la gata',
      'Mordedura del perro',
      'Cáncer de mama',
      // A daughter who is called like the user
      'Insulina de Marta',
      'Insulina de leones',
      // Names that are words, too
      'Will need dialysis',
      'May have heart failure',
      'May 2024: heart attack',
      'Heart attack (May)',
      'Stroke 3 May',
      'Insulin until May',
      'Pastilla rosa',
      'Low blood sugar',
      'Toujeo Max',
      'My PET scan',
    ],
  ],
  [
    'child',
    [
      'Anorexia de mi hija',
      'Leo: diabetes tipo 1',
      'Dalsy Leo',
      'Insulina (Ana María)',
      'My son has type 1 diabetes',
      'Leo’s insulin',
      'Insulina del niño',
      'My little boy has asthma',
      'Will’s insulin',
      'May has asthma',
      'Insulin for May',
      'Insulina Rosa',
    ],
  ],
  [
    'adult',
    [
      'Cáncer de mamá',
      'Lantus de mamá',
      'Furosemida papá',
      'Mum’s insulin',
      'Mi padre: insuficiencia cardíaca',
      'My husband has heart failure',
      'Diálisis (mi suegra)',
      'Dementia of my mother',
      'Embarazo de mi mujer',
      'Girlfriend is pregnant',
      'Boyfriend has epilepsy',
      'Family history of heart failure',
    ],
  ],
  [
    'pet',
    [
      'Insuficiencia renal de la gata',
      'Insulina del gato',
      'Insulina Luna',
      'The cat’s kidneys',
      'Vacuna perro',
      'Llevar a Rocky a vacunar',
      'Clínica veterinaria',
      'Max: epilepsy',
    ],
  ],
])('%s: %j', (whose, notes) => {
  // Only misjudged notes are kept, so a failure lists exactly those instead of stopping at the
  // first.
  expect(notes.filter((note) => whoseIs(note, HOME) !== whose)).toEqual([]);
});
