import { expect, test } from 'vitest';
import {
  defineSectionIntake,
  getSectionAnswers,
  prefillSectionAnswers,
  sectionIntakePatch,
  wellnessAnalysisOpts,
} from './section';

const spec = defineSectionIntake('food', [
  { id: 'style', type: 'single', q: '', defaultValue: 'any' },
  { id: 'dislikes', type: 'text', q: '' },
]);

test.each([
  ['nothing is known', {}, 'any'],
  ['the profile says nothing', { dietStyle: '' }, 'any'],
  ['the profile knows', { dietStyle: 'keto' }, 'keto'],
  ['it was answered before', { dietStyle: 'keto', sectionIntake: { food: { style: 'vegan' } } }, 'vegan'],
])('the questions of a section open with what fits best when %s', (_, profile, style) => {
  expect(prefillSectionAnswers(spec, profile, 'food', { style: 'dietStyle' })).toEqual({
    style,
    dislikes: '',
  });
});

test('new answers lie over the old ones of their section alone', () => {
  const profile = { sectionIntake: { money: { goal: 'save', risk: 'low' }, food: { style: 'keto' } } };
  const patch = sectionIntakePatch(profile, 'money', { goal: 'invest' });
  expect(patch).toEqual({
    sectionIntake: { money: { goal: 'invest', risk: 'low' }, food: { style: 'keto' } },
  });
  expect(getSectionAnswers(patch, 'money')).toEqual({ goal: 'invest', risk: 'low' });
});

test.each([
  ['auto', null],
  [8, 8],
  ['7', 7],
  [-1, null],
])('a sleep goal of %s reads as %s', (sleepGoal, hours) => {
  expect(wellnessAnalysisOpts({ sectionIntake: { wellness: { sleepGoal } } })).toEqual({
    sleepGoalHours: hours,
    medsAffectingHR: [],
    respCondition: [],
  });
});
