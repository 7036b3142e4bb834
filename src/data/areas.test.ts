import { expect, test } from 'vitest';
import { areaForRoute, groupByArea } from './areas';
import { CAPABILITIES } from './assistant/capabilities';
import { sectionOf } from './modules';

test('areas keep their order, and the functions in them theirs; what has no area of its own is a tool', () => {
  const list = ['Water', 'Budget', 'HabitsTab', '', 'Sleep', 'AgendaTab'].map((route) => ({ route }));
  expect(groupByArea(list).map(({ area, caps }) => [area, ...caps.map(({ route }) => route)])).toEqual([
    ['miplan', 'HabitsTab'],
    ['economia', 'Budget'],
    ['bienestar', 'Water', 'Sleep'],
    ['herramientas', 'AgendaTab'],
  ]);
  expect(groupByArea(null as never)).toEqual([]);
});

test('what the search shows among the tools is one', () => {
  const tools = CAPABILITIES.filter(({ route }) => areaForRoute(route) === 'herramientas');
  expect(tools.filter(({ route }) => sectionOf(route) !== 'herramientas')).toEqual([]);
});
