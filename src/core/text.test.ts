import { expect, test } from 'vitest';
import { escapeHtml, fold, hasWord, slug, typedSince } from './text';

test('words are found whole, whatever their accents and case', () => {
  expect(hasWord('Cena: salmón al horno', 'salmon')).toBe(true);
  expect(hasWord('Breakfast', 'fast')).toBe(false);
  expect(hasWord('Pago de la  tarjeta', 'LA TARJETA')).toBe(true);
  expect(hasWord('anything', '')).toBe(false);
});

test('folding, slugs and markup', () => {
  expect(fold('  Ñandú  ÁRBOL ')).toBe('nandu arbol');
  expect(slug('¿Cómo estás, Núria?')).toBe('como-estas-nuria');
  expect(escapeHtml(`<b title="a">'&'</b>`)).toBe('&lt;b title=&quot;a&quot;&gt;&#39;&amp;&#39;&lt;/b&gt;');
});

test.each([
  ['leche', 'leche', ''],
  ['leche', 'leche, pan', 'pan'],
  ['leche', 'pan', 'pan'],
])('once "%s" is sent, of "%s" stays "%s"', (sent, now, rest) => {
  expect(typedSince(sent, now)).toBe(rest);
});
