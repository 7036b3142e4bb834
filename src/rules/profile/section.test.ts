import { expect, test, vi } from 'vitest';
import { DAY } from '#/core/days';
import { pickDiscovery } from './discovery';
import { buildSection, type SectionConfig } from './section';
import {
  economiaSignalIds,
  orchestrateSectionLayout,
  reconcileSectionLayout,
  slimSectionLayout,
} from './sectionLayout';

const broken = () => {
  throw new Error('broken');
};

test('a section says its most urgent lines; a rule that fails silences only itself', () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const config: SectionConfig<{ dose: string }> = {
    maxHero: 2,
    hero: [
      { id: 'calm', text: 'Todo bien', urgency: 10 },
      { id: 'blank', text: '  ', urgency: 99 },
      { id: 'broken', text: broken, urgency: 99 },
      { id: 'never', when: ({ state }) => !state.dose, text: 'Sin dosis', urgency: 99 },
      { id: 'dose', text: ({ state }) => state.dose, urgency: 120, tone: 'warn' },
      { id: 'late', text: 'Tarde', urgency: broken },
      { id: 'also', text: 'También', urgency: 10 },
    ],
    panels: [
      { key: 'b', title: 'B' },
      { key: 'a', title: 'A', relevance: 51 },
      { key: 'c', title: broken },
    ],
    expandedPanels: 1,
  };
  const { hero, panels, alerts } = buildSection(config, { dose: 'Toca la dosis' }, {});
  expect(hero.map(({ key, urgency, tone }) => [key, urgency, tone])).toEqual([
    ['dose', 100, 'warn'],
    ['calm', 10, 'neutral'],
  ]);
  expect(alerts.map(({ key }) => key)).toEqual(['dose']);
  expect(panels.map(({ key, title, visible }) => [key, title, visible])).toEqual([
    ['a', 'A', true],
    ['b', 'B', false],
    ['c', '', false],
  ]);
});

const card = (id: string, defaultOrder?: number, more = {}) => ({
  id,
  defaultOrder,
  es: id,
  en: id,
  icon: '',
  ...more,
});
const cards = [card('a', 1, { alwaysOn: true }), card('b', 2), card('c', 3), card('z')];
const shown = (layout: { id: string; visible: boolean }[]) =>
  layout.map(({ id, visible }) => (visible ? id : id.toUpperCase())).join('');

test.each([
  ['nothing was kept', undefined, 'abcz'],
  ['a new card stands before what follows it', 'ac', 'abcz'],
  ['also where the order is the user’s', 'ca', 'bcaz'],
  ['what is gone, doubled or always there', 'xACc', 'abCz'],
])('an arrangement fits the cards of today: %s', (_, saved, expected) => {
  // A capital letter is a hidden card, as in what is expected.
  const order = saved?.split('').map((id) => ({ id: id.toLowerCase(), visible: id === id.toLowerCase() }));
  expect(shown(reconcileSectionLayout(cards, order))).toBe(expected);
});

test('cards are put away, and come back when life calls for them, unless they were hidden by hand', () => {
  const slim = slimSectionLayout(cards, reconcileSectionLayout(cards), ['b']);
  expect(shown(slim)).toBe('abCZ');
  expect(shown(orchestrateSectionLayout(slim, ['c', 'z'], ['z']))).toBe('abcZ');
  expect(orchestrateSectionLayout(slim, [])).toBe(slim);
});

test('money cards follow from what the user has', () => {
  expect(economiaSignalIds({})).toEqual([]);
  expect(
    economiaSignalIds({
      state: { accounts: { netWorth: -5 } },
      answers: { goal: 'organize' },
      rideBilling: {},
    }),
  ).toEqual(['net-worth', 'metrics-strip', 'budget-categories', 'rides', 'auto-flows']);
});

const now = new Date(100 * DAY);
test.each([
  ['too early', { signal: 4 }, undefined],
  ['the first that fits', { signal: 8 }, 'Travel'],
  ['the next one', { signal: 8, activated: ['Travel'] }, 'Pets'],
  ['put off', { signal: 5, dismissed: { Travel: now.getTime() - 21 * DAY + 1 } }, undefined],
  ['back after three weeks', { signal: 5, dismissed: { Travel: now.getTime() - 21 * DAY } }, 'Travel'],
])('a section suggests a module: %s', (_, about, route) => {
  expect(pickDiscovery({ section: 'wellness', now, ...about })?.route).toBe(route);
});
