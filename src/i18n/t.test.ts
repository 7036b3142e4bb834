import { expect, test } from 'vitest';
import { changeLang } from './language';
import { pick, pickText } from './pick';
import { t, tx, txf, weekdays } from './t';

test('a text is taken from the current language, then from Spanish, then from the default, and last comes the key', () => {
  expect(t('common.cancel')).toBe('Cancelar');
  changeLang('en');
  expect(t('common.cancel')).toBe('Cancel');
  expect(t('common.cancel', { lng: 'es' })).toBe('Cancelar');
  expect(tx('no.such.key')).toBe('no.such.key');
  expect(tx('no.such.key', { defaultValue: '' })).toBe('');
  expect(tx('no.such.key', { defaultValue: 'hola {{name}}', name: 'Ana' })).toBe('hola Ana');
  for (const [time, said] of [
    ['1:30 p. m.', 'a la 1:30 p. m.'],
    ['11:30', 'a las 11:30'],
  ])
    expect(tx('no.such.key', { defaultValue: 'a las {{time}}', time })).toBe(said);
  for (const [amount, said] of [
    ['1', 'Queda 1 g'],
    ['1,5', 'Quedan 1,5 g'],
    ['1.000', 'Quedan 1.000 g'],
    ['21', 'Quedan 21 g'],
  ])
    expect(tx('no.such.key', { defaultValue: 'Quedan {{amount}} g', amount })).toBe(said);
  expect(tx('no.such.key', { defaultValue: 'te faltarán {{amount}}', amount: '1,00 €' })).toBe(
    'te faltará 1,00 €',
  );
  expect(tx('no.such.key', { defaultValue: 'A las {{time}}. Ya.', time: '8:00 p. m.' })).toBe(
    'A las 8:00 p. m. Ya.',
  );
  expect([0, 1, 2].map((count) => t('process.done.body', { count }))).toEqual([
    'Nothing could be done',
    expect.stringMatching(/1 /),
    expect.stringMatching(/2 /),
  ]);
  expect(txf('no.such.key', 'hola', 'hello')).toBe('hello');
  expect(weekdays('long')[0]).toBe('Sunday');
});

test('if one language is missing in a pair, the other one is used', () => {
  changeLang('en');
  expect(pick('uno', null)).toBe('uno');
  expect(pickText({ es: 'uno', en: '' })).toBe('uno');
  changeLang('es');
  expect(pickText({ es: '', en: 'one' })).toBe('one');
});
