import { expect, test } from 'vitest';
import { PET_FOOD } from '#/data/pets/petFood';
import { checkAllergens, lookupPetFood, normalizePetText } from './petFood';
import { isLikelyBarcode, normalizeBarcode, readPetProduct } from './product';

test.each([
  ['  CEBÓLLA ', 'dog', 'toxic'],
  ['arroz con pollo y un poco de cebolla', 'dog', 'toxic'],
  ['chicken, rice, garlic powder (0.1%)', 'cat', 'toxic'],
  ['Sweet potato and peas', 'dog', 'safe'],
  ['mantequilla de maní sin xilitol', 'dog', 'caution'],
  ['nueces de macadamia', 'cat', 'caution'],
  ['nueces de macadamia', 'hamster', 'toxic'],
  ['limón', 'parrot', 'toxic'],
  ['pollo sin sal ni cebolla', 'dog', 'safe'],
  ['pasta de dientes', 'dog', 'toxic'],
  ['apple seeds', 'cat', 'caution'],
  ['uvaspina', 'dog', null],
  ['té', 'dog', 'toxic'],
  ['sabor a té', 'dog', null],
  ['carne, levadura de cerveza, extracto de té verde', 'dog', 'safe'],
  ['  ', 'dog', null],
])('%j for a %s is %s', (text, species, level) => {
  expect(lookupPetFood(text, species)?.level ?? null).toBe(level);
});

test('no food stands in the table twice', () => {
  const names = PET_FOOD.flatMap((entry) => entry.names.map(normalizePetText));
  expect(names.filter((name, at) => !name || names.indexOf(name) !== at)).toEqual([]);
});

test('allergies are found as whole words and told as they were written', () => {
  const pet = { allergies: ['Pollo ', 'pollo', 'Maíz', 'res'] };
  expect(checkAllergens('Harina de POLLO, fresas y maiz.', pet)).toEqual({ hits: ['Pollo ', 'Maíz'] });
  expect(checkAllergens('', pet)).toEqual({ hits: [] });
});

test('a product needs a name or ingredients, in whatever language they come', () => {
  const body = { status: '1', product: { product_name: ' ', product_name_es: ' Pienso ', brands: 3 } };
  expect(readPetProduct(body, '123')).toEqual({
    barcode: '123',
    name: 'Pienso',
    brands: '',
    ingredientsText: '',
    image: '',
    source: 'openpetfoodfacts',
  });
  expect(readPetProduct({ status: 1, product: { brands: 'X' } }, '1')).toBeNull();
  expect(readPetProduct({ status: 0, product: { product_name: 'X' } }, '1')).toBeNull();
  expect([normalizeBarcode('840-1234-56789'), isLikelyBarcode('840-1234-56789')]).toEqual([
    '840123456789',
    true,
  ]);
  expect(isLikelyBarcode('1234567')).toBe(false);
});
