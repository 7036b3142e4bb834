import { expect, test, vi } from 'vitest';
import { applyBlueprint, type Layout, ownChoices } from './apply';
import { buildBlueprint } from './blueprint';
import type { Blueprint, Personalization, UserBlueprint } from './record';

/** A layout that is changed by each blueprint in turn, as in the running app. */
function layoutFrom(start: Layout = {}) {
  const layout = { hiddenModules: [], moduleOrder: [], personalization: {}, ...start } as Required<Layout>;
  let last: UserBlueprint | null = null;
  const follow = (answers: Record<string, unknown>, runners = {}) => {
    const overrides = ownChoices(layout, last);
    const blueprint = buildBlueprint({}, answers);
    const result = applyBlueprint(blueprint, {
      overrides,
      current: layout,
      setHiddenModules: (routes) => {
        layout.hiddenModules = routes;
      },
      setPersonalization: (update) => {
        layout.personalization = update(layout.personalization);
      },
      runners,
    });
    const own = { hidden: [...overrides.hiddenModules], shown: [...overrides.shownModules] };
    last = { blueprint, signature: blueprint.signature, appliedAt: '', own };
    return result;
  };
  return { layout, follow };
}

const pins = ({ pinnedSpace }: Personalization) => pinnedSpace?.[0];

test('the layout follows new answers, and nothing that was arranged by hand', () => {
  const { layout, follow } = layoutFrom({ hiddenModules: ['Mood'] });
  follow({ intents: ['money'] });
  expect(layout.hiddenModules).toEqual(expect.arrayContaining(['Mood', 'University']));
  expect([pins(layout.personalization), layout.personalization.sectionOrder?.[1]]).toEqual([
    'Budget',
    'economia',
  ]);
  expect(follow({ intents: ['money'] }).applied).toBe(false);

  follow({ intents: ['study'] });
  expect(layout.hiddenModules).not.toContain('University');
  expect([pins(layout.personalization), layout.personalization.sectionOrder?.[1]]).toEqual([
    'Focus',
    'herramientas',
  ]);

  layout.hiddenModules = [...layout.hiddenModules.filter((route) => route !== 'Pets'), 'University'];
  layout.personalization = { ...layout.personalization, pinnedSpace: ['Notes'] };
  for (const intents of [['money'], ['study'], ['money'], ['study']]) follow({ intents });
  expect(layout.hiddenModules).toEqual(expect.arrayContaining(['Mood', 'University']));
  expect(layout.hiddenModules).not.toContain('Pets');
  expect(pins(layout.personalization)).toBe('Notes');
  expect(layout.personalization.sectionOrder?.[1]).toBe('herramientas');
});

test('a first plan of each kind is made once', () => {
  const blueprint = {
    ...buildBlueprint({}),
    firstPlan: { triggers: ['a', 'b', 'a', 'c', 'd'] },
  } as Blueprint;
  const generatedPlans = [
    { kind: 'c', active: true },
    { kind: 'd', active: false },
  ];
  const [run, setProfile] = [vi.fn(), vi.fn()];
  const runners = { a: run, c: run, d: run };
  const context = { current: { generatedPlans }, runners, setProfile };
  expect(applyBlueprint(blueprint, context, { dryRun: true }).firedTriggers).toEqual(['a', 'd']);
  expect([run, setProfile].map((called) => called.mock.calls.length)).toEqual([0, 0]);
  expect(applyBlueprint(blueprint, context)).toMatchObject({
    firedTriggers: ['a', 'd'],
    skippedTriggers: ['b', 'a', 'c'],
  });
  expect(setProfile.mock.calls[0]![0]({ generatedPlans, age: 30 })).toEqual({
    age: 30,
    generatedPlans: ['c', 'd', 'a'].map((kind) => ({ kind, active: true })),
  });
});
