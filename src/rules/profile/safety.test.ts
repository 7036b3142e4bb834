import { expect, test } from 'vitest';
import { readMedication } from '#/rules/health/medication';
import { readMiPlanIntake } from '#/rules/plan/record';
import { emptyBodyCare } from '#/rules/therapy/bodyCare';
import { readAssessment, readProgram } from '#/rules/therapy/record';
import { limitsOf, type ToldOfHealth } from './safety';

const TODAY = '2026-05-12';

const plan = (answers: object) => ({ miplanIntake: readMiPlanIntake({ completedAt: TODAY, ...answers }) });
const taking = (name: string, more: object = {}) => ({ meds: [readMedication({ id: 'm', name, ...more })!] });
const stopped = (answers: object, at = '2026-05-01T10:00:00Z') => ({
  care: { ...emptyBodyCare(), anyRedFlag: true, stop: { at, told: readAssessment(answers) } },
});
const program = (status: string, answers: object, startDate: string) => ({
  program: readProgram({ region: 'neck', days: [], status, startDate, assessment: answers })!,
});

test.each<[string, Partial<ToldOfHealth>, string]>([
  ['nothing', {}, ''],
  ['a weight that has become too low', { profile: { heightCm: 165, weightKg: 49 } }, 'fast lose'],
  [
    'a weight that was too low when the plan was made',
    { profile: { heightCm: 165, weightKg: 60 }, ...plan({ heightCm: 165, weightKg: 49 }) },
    '',
  ],
  [
    'a new weighing that the profile doesn’t know yet',
    { profile: { heightCm: 165, weightKg: 60 }, weightLog: [{ dateISO: TODAY, kg: 49 }] },
    'fast lose',
  ],
  ['16 years', { profile: { age: 16 } }, 'fast lose'],
  ['18 years, and a plan made before', { profile: { age: 18 }, ...plan({ minor: true, age: 17 }) }, ''],
  ['a pregnancy, in My Plan', plan({ pregnant: true }), 'fast lose gently pregnant'],
  ['an eating disorder', plan({ edHistory: true }), 'fast lose'],
  ['chest pain from effort', plan({ parq: [false, true] }), 'gently'],
  ['insulin among the medicines', taking('Lantus SoloStar 100 U/ml'), 'fast'],
  ['a pill that lowers the sugar', taking('Gliclazida 30 mg'), 'fast'],
  ['such a pill, until last month', taking('Diamicron', { startDate: '2026-04-01', durationDays: 10 }), ''],
  ['another pill', taking('Metformina 850 mg'), ''],
  ['chest pain, in Therapy', stopped({ systemic: ['chest_pain'] }), 'gently'],
  ['weight lost without a cause', stopped({ systemic: ['weight_loss'] }), 'fast lose gently'],
  ['a weak immune system', stopped({ history: ['immunocompromised'] }), 'fast'],
  [
    'a pregnancy before a program that has ended',
    program('ended', { history: ['pregnant'] }, '2026-01-10'),
    'fast lose gently pregnant',
  ],
  [
    'a pregnancy before a single session',
    { care: { ...emptyBodyCare(), pregnantOn: '2026-05-01' } },
    'fast lose gently pregnant',
  ],
  ['a pregnancy of last year', program('active', { history: ['pregnant'] }, '2025-05-10'), ''],
])('who has told of %s must not: %s', (_, told, expected) => {
  const limits = limitsOf({ profile: null, miplanIntake: null, ...told }, TODAY);
  const words = { mustNotFast: 'fast', mustNotLose: 'lose', mustGoGently: 'gently', isPregnant: 'pregnant' };
  const found = Object.entries(words).flatMap(([limit, word]) =>
    limits[limit as keyof typeof words] ? word : [],
  );
  expect(found.join(' ')).toBe(expected);
});
