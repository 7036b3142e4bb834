import type { LinkingOptions, ParamListBase } from '@react-navigation/native';
import { attempt } from '#/core/read';
import { facts } from '#/core/text';
import { moduleOf } from '#/data/modules';
import { isTabRoute, lastingParams } from '#/data/routes';
import { getLang } from '#/i18n/language';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
// Must be imported before the navigator, because it has to handle the browser's back button first.
import '#/platform/browserBack';
import { focusedRoute } from '#/theme/accents';
import { isRoute } from './routes';

// In the browser each screen has an address ("/Habits", "/PetDetail?petId=7"), so that the back button, reloading and a
// second window work as on other websites.

/** These screens all have the address "/". */
const HOME = ['Inicio', 'Tabs', 'MasterOnboarding'];

/** Only texts, numbers and booleans are written into the address. */
const canBeWritten = ([name, value]: [string, unknown]) =>
  name !== 'screen' && ['string', 'number', 'boolean'].includes(typeof value);

const readValue = (text: string): unknown => {
  const value = attempt<unknown>(
    () => JSON.parse(text),
    () => text,
  );
  // A text such as "2E34567" is a code, although it can be parsed as a number.
  return typeof value === 'object' || (typeof value === 'number' && String(value) !== text) ? text : value;
};

/** A text that would be read as something else, for example an id of digits, is put in quotes. */
const writeValue = (value: unknown) =>
  readValue(String(value)) === value ? String(value) : JSON.stringify(value);

function pathOf(state: unknown): string {
  const { name = '', params } = focusedRoute(state) ?? {};
  if (HOME.includes(name)) return '/';
  const told = Object.entries(lastingParams(name, params)).filter(canBeWritten);
  const query = new URLSearchParams(told.map(([key, value]) => [key, writeValue(value)])).toString();
  return `/${name}${query && `?${query}`}`;
}

function stateOf(path: string) {
  const { pathname, searchParams } = new URL(path, 'http://app');
  const name = pathname.slice(1);
  if (!isRoute(name) || HOME.includes(name)) return undefined;
  const params = Object.fromEntries([...searchParams].map(([key, text]) => [key, readValue(text)]));
  return isTabRoute(name)
    ? { routes: [{ name: 'Tabs', state: { routes: [{ name, params }] } }] }
    : { index: 1, routes: [{ name: 'Tabs' }, { name, params }] };
}

export const linking: LinkingOptions<ParamListBase> = {
  prefixes: [],
  getPathFromState: pathOf,
  getStateFromPath: stateOf,
};

/** Sets the title of the window, and the language of the page for screen readers and hyphenation. */
export function nameWindow(route?: string): void {
  const place = moduleOf(route);
  document.documentElement.lang = getLang();
  document.title = facts(place && pickText(place), t('brand.name'));
}
