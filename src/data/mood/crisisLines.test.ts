/*
 * Checks which help lines and emergency number come out of `crisisLines` for a told country, a
 * time zone, the phone's locales and the app's language. The table fakes the clock and the locales
 * for each row, so a row shows which source wins: what the user told, then the zone, then the
 * locale's region, then the language. The last two tests pass a country outright and look at
 * single numbers and at the order of the lines.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { changeLang, type Lang } from '#/i18n/language';
import { crisisLines } from './crisisLines';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

/**
 * Each pair is the name of the first line and the emergency number, the two values the table
 * compares.
 */
const SPAIN = ['Línea 024', '112'];
const MEXICO = ['SAPTEL', '911'];
const STATES = ['988 Suicide & Crisis Lifeline', '911'];
const CANADA = ['9-8-8: Suicide Crisis Helpline', '911'];
/**
 * Null because no emergency number is listed; rows for Colombia and Germany keep this directory
 * but expect their own number.
 */
const ELSEWHERE = ['IASP — Crisis Centres', null];

/** `zone`: a clock of no country, unless the row is about one. */
test.each<[string, string | null, string[], Lang, (string | null)[], zone?: string]>([
  ['a phone of Spain', null, ['es-ES'], 'es', SPAIN],
  ['a phone of Spain in English', null, ['en', 'es-ES'], 'en', SPAIN],
  ['a phone of Argentina', null, ['es-AR', 'es'], 'es', ELSEWHERE],
  ['a phone of Latin America', null, ['es-419', 'es-ES'], 'es', ELSEWHERE],
  ['a phone that only speaks Spanish', null, ['es'], 'es', SPAIN],
  ['a phone that only speaks English', null, ['en'], 'en', STATES],
  ['a profile of Mexico on a phone of Spain', 'es_MX', ['es-ES'], 'es', MEXICO],
  ['a country by its name', 'México', ['es-ES'], 'es', MEXICO],
  ['a profile of a country without lines', 'AR', ['es-ES'], 'es', ELSEWHERE],
  ['a country whose emergency number alone is known', 'Colombia', ['es-ES'], 'es', [ELSEWHERE[0]!, '123']],
  ['a phone of the United States in Canada', null, ['en-US'], 'es', CANADA, 'America/Toronto'],
  ['a phone of Germany', null, ['de-DE'], 'en', [ELSEWHERE[0]!, '112']],
  ['a phone of Ireland', null, ['en-IE'], 'en', ['Samaritans', '112']],
  ['a country by its short name', 'UK', ['es-ES'], 'es', ['Samaritans', '999']],
  ['a country by its name without "the"', 'United States', ['es-ES'], 'es', STATES],
  ['a phone in Spain that is set to the United States', null, ['en-US'], 'en', SPAIN, 'Europe/Madrid'],
  ['a phone of Latin America in Mexico', null, ['es-419'], 'es', MEXICO, 'America/Cancun'],
  ['a phone in Indiana', null, ['es-ES'], 'es', STATES, 'America/Indiana/Vevay'],
  ['a phone of the United States in Japan', null, ['en-US'], 'en', ELSEWHERE, 'Asia/Tokyo'],
  ['a profile of Mexico in Spain', 'MX', ['en-US'], 'en', MEXICO, 'Europe/Madrid'],
])('%s is given the numbers that answer there', (_, told, languages, lang, expected, timeZone = 'UTC') => {
  // Patched on the prototype because `countryHere` makes a new formatter at each call. "UTC" has
  // no slash, so it names no place and the locales decide.
  vi.spyOn(Intl.DateTimeFormat.prototype, 'resolvedOptions').mockReturnValue({ timeZone } as never);
  vi.stubGlobal('navigator', { languages });
  // Must come before the call: with only "es" or "en" to go by, the language picks Spain or the
  // United States.
  changeLang(lang);
  const { lines, emergency } = crisisLines(told);
  expect([lines[0]!.name, emergency]).toEqual(expected);
});

test('in Chile each service has its own number', () => {
  expect(crisisLines('CL')).toMatchObject({ emergency: '131', others: { fire: '132', police: '133' } });
});

test('whoever is hurt at home finds their own line before the others, and who may be behind them', () => {
  // Directory entries have a `url` but no `phone`, so they show up here as undefined.
  const phones = (country: string, worry = {}) => crisisLines(country, worry).lines.map(({ phone }) => phone);
  expect(phones('ES', { isHurt: true })).toEqual(['016', ...phones('ES')]);
  expect(phones('ES', { isGuess: true })).toEqual([...phones('ES'), '016']);
  expect(phones('GB', { isHurt: true })).toEqual(['08082000247', ...phones('GB')]);
  expect(phones('AR', { isHurt: true })[0]).toBe('144');
  // Mexico has no entry in `HURT_LINES`, so its list stays as it is.
  expect(phones('MX', { isHurt: true })).toEqual(phones('MX'));
});
