import { isRecord, listOr, textOr } from '#/core/read';
import { MODULES, moduleOf } from '#/data/modules';
import type { RouteName } from '#/data/routes';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { shortcutsFromInterests } from '#/rules/profile/interests';
import type { UserProfile } from '#/rules/profile/record';
import type { Limits } from '#/rules/profile/safety';

/** A place that can be opened from the home at a tap, or several of them under one name. */
export type ShortcutPlace = { id: string; type: 'module'; route: RouteName };
export type ShortcutGroup = { id: string; type: 'group'; label: string; children: ShortcutPlace[] };
export type Shortcut = ShortcutPlace | ShortcutGroup;

const isPlace = (route: unknown): route is RouteName => typeof route === 'string' && moduleOf(route) !== null;

function readShortcut(value: unknown): Shortcut[] {
  if (!isRecord(value)) return [];
  const id = textOr(value.id);
  const route = isPlace(value.route) ? value.route : null;
  if (value.type === 'group') {
    const children = listOr(value.children)
      .flatMap(readShortcut)
      .filter((child) => child.type === 'module');
    return [{ id, type: 'group', label: textOr(value.label), children }];
  }
  return value.type === 'module' && route ? [{ id, type: 'module', route }] : [];
}

/** Those the user arranged, even if none is left; else the parts of life that they named. */
export const shortcutsOf = (stored: unknown, profile: UserProfile | null, limits: Limits): Shortcut[] =>
  (Array.isArray(stored) ? stored : shortcutsFromInterests(profile, limits)).flatMap(readShortcut);

/** A group without a name is called after what it holds. */
export const shortcutName = (shortcut: Shortcut): string =>
  shortcut.type === 'group'
    ? shortcut.label || shortcut.children.map(shortcutName).join(', ') || t('home.shortcuts.group')
    : pickText(MODULES[shortcut.route]);

/** An id that nothing here has yet. */
function freeId(base: string, taken: readonly { id: string }[]): string {
  let count = taken.length;
  while (taken.some(({ id }) => id === `${base}-${count}`)) count++;
  return `${base}-${count}`;
}

const placeFor = (route: RouteName, taken: readonly { id: string }[]): ShortcutPlace => ({
  id: freeId(route, taken),
  type: 'module',
  route,
});

/** With one place more, in a group where one is named. */
export const withPlace = (shortcuts: readonly Shortcut[], route: RouteName, group?: string): Shortcut[] =>
  group
    ? shortcuts.map((one) =>
        one.type === 'group' && one.id === group
          ? { ...one, children: [...one.children, placeFor(route, one.children)] }
          : one,
      )
    : [...shortcuts, placeFor(route, shortcuts)];

export const withGroup = (shortcuts: readonly Shortcut[], label = ''): Shortcut[] => [
  ...shortcuts,
  { id: freeId('group', shortcuts), type: 'group', label, children: [] },
];

/** Without one of them; what a group holds goes with it. */
export const withoutShortcut = (shortcuts: readonly Shortcut[], id: string): Shortcut[] =>
  shortcuts.filter((one) => one.id !== id);
