import { expect, test } from 'vitest';
import { CORE_MODULES, DEFAULT_HIDDEN_CANDIDATES, DEFAULT_SECTION_ORDER } from '#/data/profile/layout';
import { reconcileHomeSections } from '#/rules/home/sections';
import { applyRules, blueprintSignature, buildBlueprint, mergeManualOverrides } from './blueprint';
import { normalizeInput, type OrchestrationRule, readIntents, readRelationship } from './orchestration';

test('whoever says nothing gets a good app, with its reasons', () => {
  const nobody = buildBlueprint(null);
  expect(nobody).toMatchObject({
    activeModules: CORE_MODULES,
    hiddenModules: DEFAULT_HIDDEN_CANDIDATES,
    sectionOrder: DEFAULT_SECTION_ORDER,
    pinnedSpace: CORE_MODULES.slice(0, 8),
    reason: { Pets: 'no-pets', Cycle: 'no-cycle', Travel: 'not-relevant' },
  });
  expect([nobody.homeOrder, nobody.firstPlan, nobody.trace]).toEqual([[], {}, []]);
  expect([{}, { age: 40 }].map((profile) => blueprintSignature(profile))).toEqual(['23vikk', '23vikk']);
  expect(blueprintSignature({ age: 16 })).not.toBe('23vikk');
});

test('what was wanted first comes first, and what weighs most before all', () => {
  const plan = buildBlueprint(
    {},
    { intents: ['study', 'money'], bigRock: 'deudas', monthlyBudget: '900', currency: 'EUR' },
    { signals: { counts: { pets: 1 } } },
  );
  expect(plan.sectionOrder.slice(0, 3)).toEqual(['inicio', 'herramientas', 'economia']);
  expect(plan.homeOrder.slice(0, 2).map(({ id }) => id)).toEqual(['estudio', 'glance']);
  expect(plan.pinnedSpace[0]).toBe('Focus');
  expect(plan.activeModules).toEqual(expect.arrayContaining(['University', 'Pets', 'Debt']));
  expect(plan.firstPlan).toMatchObject({ budget: { currency: 'EUR', monthly: '900' } });
  expect(buildBlueprint({}, { intents: ['money'], bigRock: 'deudas' }).pinnedSpace[0]).toBe('Debt');
});

test('the home shows no meals to who has left them out of their interests', () => {
  const home = (areas: string[]) => {
    const profile = { interests: { areas } };
    const { homeOrder } = buildBlueprint(profile, { intents: ['loseWeight'] });
    return [homeOrder, reconcileHomeSections([], profile)].map(
      (blocks) => blocks.find(({ id }) => id === 'rings')?.visible,
    );
  };
  expect(home(['mood'])).toEqual([false, false]);
  expect(home(['mood', 'nutrition'])).toEqual([true, true]);
});

const wantsToFast = { fasting: 'Si', intents: ['health'] };
test.each([
  ['nothing against it', {}, {}, true],
  ['pregnancy', { pregnant: true }, {}, false],
  ['insulin among the medicines', { meds: ['insulin'] }, {}, false],
  ['a history with food', { edHistory: true }, {}, false],
  ['two worrying answers on food', { scoff: [true, false, true] }, {}, false],
  ['a body that is too light', {}, { weightKg: 48, heightCm: 170 }, false],
  ['a child', {}, { age: 16 }, false],
])('fasting is suggested or not: %s', (_, miplanIntake, profile, isSuggested) => {
  const interests = { areas: ['fasting'] };
  const plan = buildBlueprint({ ...profile, interests }, wantsToFast, { miplanIntake });
  expect(plan.activeModules.includes('Fasting')).toBe(isSuggested);
  expect(plan.reason.Fasting).toBe(isSuggested ? undefined : 'not-safe');
});

test('rules are gathered: enabling beats hiding, the greater weight the smaller, and none can break the others', () => {
  const rules: OrchestrationRule[] = [
    { id: 'broken', when: () => JSON.parse('no'), effect: {} },
    {
      id: 'a',
      when: () => 1,
      effect: {
        hide: [{ route: 'Y', reason: 'why' }],
        boostSections: [{ key: 'hogar', weight: 80 }, { key: 'hogar' }],
        firstPlan: { budget: { a: 1 }, triggers: ['own'] },
      },
    },
    {
      id: 'b',
      when: () => true,
      effect: {
        hide: [{ route: 'Y', reason: 'other' }],
        firstPlan: { budget: { a: 3, b: 2 } },
        trace: 'did',
      },
    },
  ];
  const effects = applyRules(normalizeInput({}), rules);
  expect([...effects.hidden]).toEqual([['Y', 'why']]);
  expect([...effects.sections]).toEqual([['hogar', 80]]);
  expect(effects.firstPlan).toEqual({ budget: { a: 3, b: 2 }, triggers: ['own'] });
  expect(effects.trace.map(({ did }) => did)).toEqual(['a', 'did']);
});

test('the user’s own choices stand over the rules', () => {
  const plan = buildBlueprint({}, { intents: ['money'] });
  const pins = ['a', 'b', 'c', 'd', 'e', 'f', 'g', 'h', 'i', 'j'];
  const merged = mergeManualOverrides(plan, {
    shownModules: ['Pets', 'Budget'],
    hiddenModules: ['Budget'],
    pinnedSpace: pins,
    sectionOrder: ['economia'],
    homeSections: [
      { id: 'glance', visible: true },
      { id: 'rings', visible: false },
    ],
  });
  expect(merged.activeModules).toContain('Pets');
  expect(merged.hiddenModules).not.toContain('Pets');
  expect(merged.reason).toMatchObject({ Budget: 'user-hidden' });
  expect(merged.pinnedSpace).toEqual(pins);
  expect(merged.sectionOrder.slice(0, 3)).toEqual(['economia', 'inicio', 'miplan']);
  expect(merged.homeOrder.map(({ visible }) => visible)).toEqual([true, false]);
  const few = mergeManualOverrides(plan, { pinnedSpace: ['Notes'] }).pinnedSpace;
  expect([few[0], few.length]).toEqual(['Notes', 8]);
});

test('answers are read wherever and however they were written', () => {
  const intents = (answers: Record<string, unknown>, profile = {}) =>
    readIntents(normalizeInput({ answers, profile }));
  expect(intents({ intents: [' money ', 'money', '', 7] })).toEqual(['money']);
  expect(intents({ intents: [] }, { intents: ['money'] })).toEqual([]);
  const relationship = (word: string) =>
    readRelationship(normalizeInput({ answers: { relationship: word } }));
  expect(['Pareja', 'Distancia', 'toString'].map(relationship)).toEqual(['couple', 'coupleDistance', '']);
});

test('only what decides the layout makes it stale', () => {
  const signature = (year: number, activityLog: unknown[], pets = 0) =>
    blueprintSignature(
      {},
      { b: 1, a: 2 },
      { now: new Date(year, 0), signals: { activityLog, counts: { pets } } },
    );
  expect(signature(2026, [])).toBe(signature(2027, [1]));
  expect(signature(2026, [], 1)).not.toBe(signature(2026, []));
});
