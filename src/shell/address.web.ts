import type { LinkingOptions, ParamListBase } from '@react-navigation/native';
import { attempt } from '#/core/read';
import { facts } from '#/core/text';
import { moduleOf } from '#/data/modules';
import { isTabRoute } from '#/data/routes';
import { getLang } from '#/i18n/language';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
// Must listen to the browser's back button before the navigator does.
import '#/platform/browserBack';
import { focusedRoute } from '#/theme/accents';
import { isRoute } from './routes';

// In the browser each screen has an address, so that going back, reloading and opening a second window work there
// as everywhere: "/Habits", "/PetDetail?petId=7".

/** They all have the address "/". */
const HOME = ['Inicio', 'Tabs', 'MasterOnboarding'];

/** Texts, numbers and booleans only. `ts` marks a new event: in the address, a reload would repeat it. */
const canBeWritten = ([name, value]: [string, unknown]) =>
  name !== 'ts' && name !== 'screen' && ['string', 'number', 'boolean'].includes(typeof value);

const readValue = (text: string): unknown => {
  const value = attempt<unknown>(
    () => JSON.parse(text),
    () => text,
  );
  // "2E34567" is a code and no number.
  return typeof value === 'object' || (typeof value === 'number' && String(value) !== text) ? text : value;
};

/** A text that reads as something else, an id of digits for instance, is put in quotes. */
const writeValue = (value: unknown) =>
  readValue(String(value)) === value ? String(value) : JSON.stringify(value);

function pathOf(state: unknown): string {
  const { name = '', params } = focusedRoute(state) ?? {};
  if (HOME.includes(name)) return '/';
  const told = Object.entries(params ?? {}).filter(canBeWritten);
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

/** The window's title, for tabs, bookmarks and the history; its language, for screen readers and hyphenation. */
export function nameWindow(route?: string): void {
  const place = moduleOf(route);
  document.documentElement.lang = getLang();
  document.title = facts(place && pickText(place), t('brand.name'));
}
