/*
 * Runs answers through the question specs and into profile patches, and checks what is asked, what
 * is stored and what stays untouched. The first tests cover the master intake, where a set of
 * answers alone becomes a patch. The later ones cover onboarding, where answers are first opened
 * from a profile and that opened set is passed along again as the baseline, so that a patch can
 * tell a change from a value merely shown. The last test covers which follow-up questions the
 * chosen areas bring, and in what order.
 */
import { expect, test } from 'vitest';
import { defaultAnswers, newAnswers, nextSteps, withNewAnswers } from '#/rules/questionnaire/engine';
import { bodyPatch } from './bodyQuestions';
import { answersToProfilePatch, buildMasterSpec, prefillMasterAnswers } from './masterIntake';
import { buildPass2, onboardingAnswersOf, onboardingPatch, orderedAreas } from './onboarding';
import type { UserProfile } from './record';

const asked = (answers: object, profile?: UserProfile) => {
  const spec = buildMasterSpec(profile);
  // Later spreads win: what a test answers overrides what the profile prefills, and that overrides
  // the defaults.
  const given = { ...defaultAnswers(spec), ...prefillMasterAnswers(profile), ...answers };
  return nextSteps(spec, given).map(({ id }) => id);
};

test('only what follows from the answers is asked', () => {
  expect(asked({ intents: ['organizeDay'] })).toEqual(['name', 'intents', 'relationship', 'kids', 'rhythm']);
  const all = { intents: ['money', 'loseWeight'], relationship: 'couple', kids: 'yes', sex: 'female' };
  expect(asked(all)).toHaveLength(14);
  expect(asked({ intents: ['train'] }, { sex: 'f' })).toEqual(
    expect.arrayContaining(['bigRock', 'cycle', 'measures', 'fasting']),
  );
  // The profile's 'f' already answers this question, yet still counts for the ones that depend on
  // it, such as 'cycle' above.
  expect(asked({ intents: ['train'] }, { sex: 'f' })).not.toContain('sex');
});

test('the first answers make a profile, and all of them are kept', () => {
  const measures = { units: 'imperial', weightKg: 69.9, heightCm: 170.2, age: 34 };
  // Of these intents only 'train' survives: the empty string and the number are dropped.
  const said = { name: 'Ana', intents: ['train', '', 7], sex: 'female', kids: 'yes', kids_count: '0' };
  const patch = answersToProfilePatch({ ...said, bigRock: 'ganar musculo', currency: 'EUR', measures });
  expect(patch).toMatchObject({
    onboarded: true,
    intents: ['train'],
    sex: 'f',
    kids: { has: true },
    primaryGoal: 'gainMuscle',
    ...measures,
    firstAnswers: { currency: 'EUR' },
  });
  // Measures are spread over the profile's own fields, so the first answers hold no second copy
  // that could grow stale.
  expect(patch.firstAnswers).not.toHaveProperty('measures');
  const nothing = answersToProfilePatch({});
  expect(nothing).toMatchObject({ onboarded: true, intents: [], interests: { version: 2, intents: [] } });
});

test('who changes their mind keeps what their body is like, and nothing that was only asked before', () => {
  const measures = { units: 'metric', weightKg: 47, heightCm: 165, age: 16 };
  const before = {
    intents: ['loseWeight'],
    sex: 'female',
    cycle: 'yes',
    fasting: 'yes',
    bigRock: 'bajar grasa',
  };
  // The later `intents` replaces the one in `before`, so cycle, fasting and bigRock are left over
  // from questions that no longer apply.
  const patch = answersToProfilePatch({ ...before, measures, intents: ['study'] });
  expect(patch).toMatchObject({ age: 16, weightKg: 47, sex: 'f', firstAnswers: { sex: 'female' } });
  expect(Object.keys(patch.firstAnswers!)).toEqual(['intents', 'sex']);
  // The same 'bajar grasa' gives loseFat under loseWeight, but no goal under these two intents.
  expect(answersToProfilePatch({ ...before, intents: ['money', 'train'] })).not.toHaveProperty('primaryGoal');
  expect(answersToProfilePatch(before)).toMatchObject({ primaryGoal: 'loseFat', firstAnswers: before });
});

const known: UserProfile = {
  units: 'imperial',
  weightKg: 70.4,
  restrictions: ['nuts'],
  interests: { version: 2, areas: ['sleep'], intents: ['money'], prefs: { sleep: { targetHours: 8 } } },
};

test('whoever passes over every question again changes nothing', () => {
  const opened = onboardingAnswersOf(known, { name: 'Ana' }, 'metric');
  // The profile's imperial units win over the 'metric' passed in, and the unchanged weight isn't
  // written again.
  expect(bodyPatch(opened, opened)).toEqual({ units: 'imperial' });
  const { interests } = onboardingPatch(opened, known, opened);
  expect(interests).toMatchObject(known.interests!);
  // An emptied list is a change from ['nuts'] and must be stored as such, and a decimal comma is
  // read as 7.5.
  const changed = {
    ...opened,
    areas: ['nutrition', 'sleep'],
    restrictions: [],
    pref_sleep_targetHours: '7,5',
  };
  expect(onboardingPatch(changed, known, opened)).toMatchObject({
    restrictions: [],
    interests: { areas: ['nutrition', 'sleep'], prefs: { sleep: { targetHours: 7.5 } } },
  });
});

// An area that was never ticked says nothing about fasting; only taking away one that was there
// turns the 'yes' into 'no'.
test.each([
  ['stays while nobody speaks of it', [], ['nutrition'], 'yes'],
  ['ends once the area is unticked', ['fasting', 'sleep'], ['sleep'], 'no'],
])('the wish to fast, told on the first run, %s', (_, before, areas, fasting) => {
  const profile: UserProfile = { interests: { areas: before }, firstAnswers: { fasting: 'yes' } };
  const opened = onboardingAnswersOf(profile, null, 'metric');
  const patch = onboardingPatch({ ...opened, areas }, profile, opened);
  // The patch is laid over the profile because it may leave out `firstAnswers`, in which case the
  // old ones must still stand.
  expect({ ...profile, ...patch }.firstAnswers).toEqual({ fasting });
});

test('questions gone on with later change only what was answered, not what was measured meanwhile', () => {
  const opened = onboardingAnswersOf(known, null, 'metric');
  // The copied measures still carry the old weight of 70.4 beside the new age.
  const answered = { ...opened, kids: 'yes', measures: { ...(opened.measures as object), age: 41 } };
  const draft = newAnswers(answered, opened);
  const weighed = { ...known, weightKg: 68 };
  const reopened = onboardingAnswersOf(weighed, null, 'metric');
  // The draft goes on top of freshly opened answers, so the patch holds the age of 41 but doesn't
  // put 70.4 back over the 68 weighed since.
  const patch = bodyPatch(withNewAnswers(reopened, draft), reopened);
  expect([draft.kids, patch]).toEqual(['yes', { units: 'imperial', age: 41 }]);
});

test('the second pass asks for what matters, the most important first', () => {
  const answers = {
    areas: ['budget', 'sleep', 'nearby'],
    priority: ['sleep', 'mood', 'budget'],
    kids: 'yes',
  };
  // 'mood' has a priority but isn't among the areas, so it falls out; 'nearby' has none and goes
  // last.
  expect(orderedAreas(answers)).toEqual(['sleep', 'budget', 'nearby']);
  expect(buildPass2(answers)?.steps.map(({ id }) => id)).toEqual([
    'kids_count',
    'kids_ages',
    'pref_sleep_targetHours',
    'pref_budget_currency',
    'pref_budget_monthlyBudget',
  ]);
  expect(buildPass2({ areas: ['fasting'] })?.steps.map(({ id }) => id)).toEqual(
    expect.arrayContaining(['measures', 'restrictions', 'pref_fasting_protocol']),
  );
  // With nothing left to ask there is no spec at all, rather than one without steps.
  expect(buildPass2({ areas: ['nearby'], kids: 'no' })).toBeNull();
});
