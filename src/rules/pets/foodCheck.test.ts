/*
 * Pins down what a food text means for one pet: a table pairs single texts with one expected
 * finding, and the tests after it cover whole labels, substitutes and warnings for several pets at
 * once. Many cases share one dog with an allergy, so a row with another pet shows what hangs on
 * species or allergies.
 */
import { expect, test } from 'vitest';
import { checkFood, labelDangers, saferFoods } from './petFood';

/**
 * The allergy is in Spanish and capitalised, yet "Dried chicken meal 20%" has to match it.
 */
const luna = { species: 'dog', allergies: ['Pollo'] };

// Poison outranks an allergy: "pollo" is an allergen, "pollo con cebolla" toxic. One unknown word
// is enough to leave "arroz con oignon" unknown. "Sin" takes a food out, but "con o sin cebolla"
// may still contain it.
test.each([
  ['chocolate', luna, 'toxic'],
  ['pollo con cebolla', luna, 'toxic'],
  ['pollo', luna, 'allergen'],
  ['Dried chicken meal 20%', luna, 'allergen'],
  ['pavo', luna, 'safe'],
  ['pollo', { species: 'dog', allergies: ['turkey'] }, 'safe'],
  ['salmón', { species: 'cat', allergies: ['fish'] }, 'allergen'],
  ['fresas', { species: 'dog', allergies: ['fresa'] }, 'allergen'],
  ['poultry meal', luna, 'unclear'],
  ['carne de vacuno', luna, 'safe'],
  ['arroz sin pollo', luna, 'safe'],
  ['¿Puede comer mi perro arroz cocido?', luna, 'safe'],
  ['Can dogs eat carrots?', luna, 'safe'],
  ['My dog ate two grapes', luna, 'toxic'],
  ['poulet, oignon', luna, 'unknown'],
  ['arroz con oignon', luna, 'unknown'],
  ['vitaminas', luna, 'unknown'],
  ['Gominolas de vitaminas', luna, 'toxic'],
  ['aceite de vitamina D', luna, 'toxic'],
  ['vitamin candy', luna, 'toxic'],
  ['zinc cream', luna, 'toxic'],
  ['pavo al curry', luna, 'toxic'],
  ['manzana', { species: 'other' }, 'unknown'],
  ['aguacate', { species: 'other' }, 'toxic'],
  ['chocolate', { species: 'other' }, 'toxic'],
  ['té', luna, 'toxic'],
  ['pollo con o sin cebolla', luna, 'toxic'],
  ['rice with or without onion', luna, 'toxic'],
  ['galletas sin azúcar', luna, 'toxic'],
  ['pavo sin piel ni sal', luna, 'safe'],
  ['pavo sin cocinar', luna, 'unknown'],
  ['pasta', { species: 'dog', allergies: ['trigo'] }, 'allergen'],
  ['strawberries', { species: 'dog', allergies: ['fresa'] }, 'allergen'],
  ['', luna, 'unknown'],
])('%j for %j is %s', (text, pet, finding) => {
  expect(checkFood(text, pet).finding).toBe(finding);
});

test('a label is read part by part, and what nobody knows is named', () => {
  const label = 'Harina de arroz, guisantes (10 %), pollo 14 %, sal; vitaminas y oignon.';
  const { parts, unknown, worst } = checkFood(label, luna, { onLabel: true });
  // Joined, the parts must give back the label to the letter, so commas and "(10 %)" are parts
  // too, found "plain".
  expect(parts.map(({ text }) => text).join('')).toBe(label);
  expect(
    parts.filter(({ finding }) => finding !== 'plain').map(({ text, finding }) => [text.trim(), finding]),
  ).toEqual([
    ['Harina de arroz', 'safe'],
    ['guisantes', 'safe'],
    ['pollo 14 %', 'allergen'],
    ['sal', 'caution'],
    ['vitaminas', 'safe'],
    ['oignon.', 'unknown'],
  ]);
  // The unknown word loses the full stop that its part keeps, and the allergen outranks the salt's
  // "caution".
  expect([unknown, worst?.allergy]).toEqual([['oignon'], 'Pollo']);
});

test('what thickens a wet food is no chewing gum', () => {
  const label = 'Turkey 40%, liver, carrots, guar gum, minerals, taurine';
  expect(checkFood(label, { species: 'cat' }, { onLabel: true }).finding).toBe('safe');
});

test('nothing is offered instead that the pet is allergic to', () => {
  // One unsuitable alternative, "Pollo o pavo", rules out the whole suggestion, and "poultry" may
  // be chicken.
  expect(saferFoods(['Pollo o pavo cocido', 'Plain cooked poultry', 'Zanahoria'], luna, String)).toEqual([
    'Zanahoria',
  ]);
});

test('a photographed label warns of poison, and of what one of the pets is allergic to', () => {
  const label = ['pollo', 'arroz', 'cebolla en polvo', 'vitamina D3', 'hierro'];
  const pets = [
    { ...luna, name: 'Luna' },
    { species: 'cat', name: 'Michi' },
  ];
  // Only the allergy carries a pet's name; the poison is listed without one, and so remains when
  // there are no pets.
  expect(labelDangers(label, pets)).toEqual(['Pollo (Luna)', 'cebolla en polvo']);
  expect(labelDangers(label, [])).toEqual(['cebolla en polvo']);
});
