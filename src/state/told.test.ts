import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { uid } from '#/core/ids';
import { settings } from '#/platform/settings';
import { foodIntakeOf } from '#/rules/food/diet';
import { readHealthEvent } from '#/rules/health/event';
import { ownChores, readCleaningTask } from '#/rules/household/chore';
import { peopleAtHome } from '#/rules/meals/week';
import { buildInitialAnswers, normalizeAnswers, updatedAnswers } from '#/rules/plan/intake';
import { agePatch } from '#/rules/profile/age';
import { avoidedThings } from '#/rules/profile/avoids';
import type { UserProfile } from '#/rules/profile/record';
import { withoutSaid, withSaid } from '#/rules/therapy/injuries';
import { readAssessment } from '#/rules/therapy/record';
import { finishIntake, heedHealth, trainMuscles } from './actions/plan';
import { chooseDiet, heedAvoided, keepAnswers, toggleAvoided, tuneSection } from './actions/profile';
import { planSession } from './actions/therapy';
import { running } from './running';

type App = typeof running.state;
type Deed = (app: App) => unknown;

/** The answers of My Plan as its questions open, with new ones. */
const answered = ({ profile, miplanIntake, limits }: App, answers: object) =>
  normalizeAnswers({ ...buildInitialAnswers(profile, 'metric', miplanIntake?.raw, limits), ...answers });

/** Ticked in My Plan, and the other questions left for later. */
const ticking =
  (answers: object): Deed =>
  (app) =>
    heedHealth(app, answered(app, answers));
const finishing =
  (answers: object): Deed =>
  (app) =>
    finishIntake(app, answered(app, answers), { isChanged: false });
const inProfile =
  (patch: Partial<UserProfile>): Deed =>
  (app) =>
    app.setProfile(patch);
const inFood =
  (answers: object): Deed =>
  (app) =>
    tuneSection(app, 'food', { ...answers });
/** Told to the trainer, who asks each time. */
const inTraining =
  (injury: string): Deed =>
  (app) => {
    const known = app.toldOfBody.injuries ?? [];
    app.setProfile({ injuries: injury ? withSaid(known, injury) : withoutSaid(known) });
  };
const inTherapy =
  (answers: object): Deed =>
  (app) =>
    planSession(app, readAssessment({ regions: ['neck'], severity: 2, ...answers }));
const inSalud =
  (title: string): Deed =>
  (app) => {
    const event = readHealthEvent({ id: uid(), type: 'condition', title })!;
    app.setHealthEvents((events) => [...events, event]);
  };

const planned = (app: App) => updatedAnswers(app.miplanIntake!, app.profile);

test('who was 17 when they told it is grown up a year later, and corrects their age whenever they like', () => {
  const told = { age: 17, ageTold: { age: 17, on: '2025-03-01' } };
  expect(agePatch(told, '2026-02-28')).toBeNull();
  const older = { age: 18, ageTold: { age: 18, on: '2026-03-01' } };
  expect(agePatch(told, '2026-05-12')).toEqual(older);
  expect(agePatch(older, '2026-05-12')).toBeNull();
  expect(agePatch({ ...older, age: 19 }, '2026-05-12')).toEqual({ ageTold: { age: 19, on: '2026-05-12' } });
});

const chores = ['Platos', 'Baños'].map(
  (title, at) => readCleaningTask({ title, assignee: ['María José', 'Leo'][at] })!,
);

test('My Plan’s questions, opened and left, file nothing that nobody has said', () => {
  const { state } = running;
  state.setMiplanIntake(() => null);
  state.setProfile(() => ({ meds: [{ name: 'Lantus' }] }));
  ticking({})(state);
  expect(state.profile).toEqual({ meds: [{ name: 'Lantus' }], fastingBlocked: false });
  expect(state.limits.sugarMedicine).toBe('insulin');
});

test.each<[string, (app: App) => unknown, ...[Deed, unknown][]]>([
  [
    'a goal',
    (app) => [planned(app).goal, planned(app).goalWeightKg],
    [finishing({ goal: 'lose', measures: { weightKg: 80, goalWeightKg: 70 } }), ['lose', 70]],
    [inProfile({ primaryGoal: 'gainMuscle', goalWeightKg: undefined }), ['gain', null]],
    [finishing({ goal: 'maintain' }), ['maintain', null]],
  ],
  [
    'equipment',
    (app) => [planned(app).equipment, app.profile?.equipment],
    [finishing({ equipment: ['gym'] }), [['gym'], ['gym']]],
    [inProfile({ equipment: ['dumbbells'] }), [['dumbbells'], ['dumbbells']]],
    [finishing({ goal: 'maintain' }), [['dumbbells'], ['dumbbells']]],
    [(app) => trainMuscles(app, { targetMuscles: ['chest'], equipment: ['bands'] }), [['bands'], ['bands']]],
  ],
  [
    'an injury',
    (app) => app.toldOfBody.injuries,
    [ticking({ injuries: ['knee'] }), ['knee']],
    [inTraining('Hombro derecho, nada de press'), ['knee', 'shoulder', 'Hombro derecho, nada de press']],
    [inTraining('Me molesta el tobillo'), ['knee', 'ankle', 'Me molesta el tobillo']],
    [inTraining(''), ['knee']],
    [finishing({ injuries: [] }), []],
  ],
  [
    'a diet',
    (app) => foodIntakeOf(app.profile).dietStyle,
    [finishing({ dietStyle: 'vegetarian' }), 'vegetarian'],
    [inFood({ dietStyle: 'lowCarb' }), 'lowCarb'],
    [finishing({ goal: 'maintain' }), 'lowCarb'],
    [(app) => chooseDiet(app, 'vegan'), 'vegan'],
  ],
  [
    'what isn’t eaten',
    (app) => avoidedThings(app.profile, app.miplanIntake),
    [ticking({ allergies: ['nuts'] }), ['nuts']],
    [finishing({ goal: 'maintain' }), ['nuts']],
    [(app) => heedAvoided(app, { restrictions: ['nuts', 'gluten'] }), ['nuts', 'gluten']],
    [(app) => toggleAvoided(app, 'nuts'), ['gluten']],
    [ticking({ allergies: [] }), []],
  ],
  [
    'how many eat at home',
    peopleAtHome,
    [inProfile({ relationship: 'couple' }), 2],
    [
      (app) =>
        app.setChildren(() => [
          { id: 'a', name: 'Leo' },
          { id: 'b', name: 'Ana' },
        ]),
      4,
    ],
    [inProfile({ kids: { has: true, count: 1 } }), 4],
    [(app) => app.setChildren(() => []), 3],
  ],
  [
    'a name',
    (app) => ownChores(app.cleaning, app.user.name).map(({ title }) => title),
    [(app) => keepAnswers(app, { name: 'María José' }, {}), ['Platos']],
    [(app) => keepAnswers(app, { name: 'Majo' }, {}), ['Platos']],
  ],
  [
    'ill kidneys',
    ({ limits }) => [limits.hasKidneyDisease, limits.mustNotFast],
    [ticking({ conditions: ['kidney'] }), [true, true]],
    [ticking({ conditions: [] }), [false, false]],
  ],
  [
    'an eating disorder',
    ({ limits }) => limits.hadEatingDisorder,
    [ticking({ _scoffRaw: ['S', 'C', 'O'] }), true],
    [finishing({ goal: 'lose' }), true],
    [ticking({ _scoffRaw: [] }), false],
  ],
  [
    'a weak heart',
    ({ limits }) => limits.hasWeakHeart,
    [ticking({ _parqRaw: ['P1'] }), true],
    [finishing({ _parqRaw: [] }), false],
    [inSalud('Insuficiencia cardíaca'), true],
  ],
  [
    'a pregnancy',
    ({ limits }) => [limits.isPregnant, limits.mustNotFast],
    [ticking({ sex: 'female', pregnant: 'yes' }), [true, true]],
    [finishing({ edHistory: 'no', sulfonylureas: 'no' }), [true, true]],
    [ticking({ pregnant: 'no' }), [false, false]],
    [inTherapy({ history: ['pregnant'] }), [true, true]],
    [finishing({ goal: 'maintain' }), [true, true]],
    [finishing({ pregnant: 'no' }), [false, false]],
    [inSalud('Embarazo'), [true, true]],
  ],
])(
  '%s, told in one place, changed and taken back in others, is the same everywhere',
  async (_, read, ...steps) => {
    settings.proxyUrl = '';
    // Therapy only knows the running app.
    const { state } = running;
    state.setProfile(() => null);
    state.setMiplanIntake(() => null);
    state.setHealthEvents(() => []);
    state.setCleaning(() => chores);
    for (const [deed, expected] of steps) {
      await deed(state);
      expect(read(state)).toEqual(expected);
    }
  },
);
