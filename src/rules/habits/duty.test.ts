/*
 * Holds isDuty to both sides of its line: habits that can't wait, and others that sound much like
 * them. Each test keeps only the names that were judged wrongly and expects none, so a failure
 * lists them.
 */
import { expect, test } from 'vitest';
import { isDuty } from './duty';

/**
 * "Pasear a Canela" has no word for a dog in it: the list of known names is what tells that she is
 * a pet.
 */
const known = { children: [{ name: 'Leo' }], pets: [{ name: 'Canela' }] };

test.each([
  ['Tomar la pastilla', 'Insulina', 'Medirme la tensión', 'Check my blood sugar', 'Vitamin D'],
  [
    'Pasear a Canela',
    'Dar de comer al perro',
    'Take Leo to nursery',
    'Dar de cenar a mamá',
    'Change the dressing',
  ],
  ['Llamar a mi padrino Toño', 'Call my sponsor', 'Reunión de AA', 'Therapy homework', 'Folic acid'],
  ['Water the tomatoes', 'Regar las plantas', 'Limpiar el arenero', 'Feed the hens', 'Clean the fish tank'],
  ['School pick-up', 'Nursery run', 'Guardería', 'Recogida del cole', 'Ir por Emi al kinder'],
  ['Walk the dog', 'Pasear al perro', 'Sacar a la perra', 'Dog walk', 'Take the dogs out'],
])('a habit that a body or somebody else needs can’t wait: %s, %s, %s, %s, %s', (...names) => {
  expect(names.filter((name) => !isDuty(name, known))).toEqual([]);
});

// Near misses of the patterns: "Water" alone is a drink while "Water the tomatoes" is a duty, and
// "Recoger la ropa" fetches nobody from school.
test.each([
  ['Llamar a papá', 'Good morning text to Dan', 'Yoga prenatal', 'Leer con los niños', 'No alcohol'],
  ['Correr', 'In bed by 11', 'No gastar en caprichos', 'Sin azúcar', 'Preparar la reunión de mañana'],
  ['Water', 'Drink water', 'Eat more plants', 'Horse riding', 'Limpiar el coche'],
  ['Study for school', 'Pick up guitar', 'Recoger la ropa', 'Salida en bici', 'Buscar piso'],
  ['Caminar', 'Paseo largo', 'Evening walk', 'Walk 10,000 steps', 'Paseo con Ana'],
])('others can: %s, %s, %s, %s, %s', (...names) => {
  expect(names.filter((name) => isDuty(name, known))).toEqual([]);
});
