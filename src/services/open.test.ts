import { Linking } from 'react-native';
import { beforeEach, expect, test, vi } from 'vitest';
import { callNumber, mapAddresses, openLink, openOnMap, pageAddress } from './open';
import { toastSlot } from './toast';

const opened: string[] = [];
const said: (string | undefined)[] = [];
let can = (_: string) => true;
toastSlot.host(({ title }, answer) => {
  said.push(title);
  answer(true);
});

beforeEach(() => {
  vi.spyOn(Linking, 'openURL').mockImplementation(async (address) => {
    if (!can(address)) throw new Error('no app');
    opened.push(address);
  });
  opened.length = 0;
  said.length = 0;
  can = () => true;
});

test.each([
  ['https://vet.es/a?b=1', 'https://vet.es/a?b=1'],
  ['www.vet.es', 'https://www.vet.es'],
  ['vet.es:8080/hoy', 'https://vet.es:8080/hoy'],
  ['javascript:alert(document.title)', null],
  ['file:///data/x.db', null],
  ['pregunta en la puerta', null],
  ['', null],
])('of "%s" opens %s', (link, address) => expect(pageAddress(link)).toBe(address));

test('a place is shown by its point where it has one, else looked for by its words', () => {
  expect(mapAddresses({ name: 'Café & Pan', lat: 38.7, lng: -9.14 })).toEqual({
    app: 'geo:38.7,-9.14?q=38.7,-9.14(Caf%C3%A9%20%26%20Pan)',
    page: 'https://www.google.com/maps/search/?api=1&query=38.7,-9.14',
  });
  expect(mapAddresses({ name: 'Taller', address: 'Calle 3', lat: null, lon: 2 })).toEqual({
    app: null,
    page: 'https://www.google.com/maps/search/?api=1&query=Taller%2C%20Calle%203',
  });
});

test('where nothing can open it, the person hears so', async () => {
  expect(await callNumber(' +34 (91) 123-45 67')).toBe(true);
  expect(opened).toEqual(['tel:+34911234567']);
  can = () => false;
  expect(await callNumber('600')).toBe(false);
  expect(await callNumber('preguntar')).toBe(false);
  expect(await openLink('intent://x#Intent;end')).toBe(false);
  expect(await openOnMap({ name: 'Lisboa' })).toBe(false);
  expect(said).toHaveLength(4);
});
