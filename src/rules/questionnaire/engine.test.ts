import { expect, test } from 'vitest';
import {
  collectPrefetch,
  isComplete,
  isStepAnswered,
  nextSteps,
  optionsOf,
  type QuestionnaireStep,
  runGenerate,
  validateSpec,
  visibleProgress,
} from './engine';

const fails = () => {
  throw new Error('spec');
};
const step = (rest: Partial<QuestionnaireStep>): QuestionnaireStep => ({
  id: 's',
  type: 'text',
  q: '?',
  ...rest,
});

test.each<[string, Partial<QuestionnaireStep>, unknown, boolean]>([
  ['a choice of zero', { type: 'single' }, 0, true],
  ['no choice', { type: 'single' }, '', false],
  ['fewer picks than asked for', { type: 'multi', min: 2 }, ['a'], false],
  ['no pick where none is needed', { type: 'chips', min: 0 }, [], true],
  ['a number being typed', { type: 'number' }, '72.', true],
  ['a lone point', { type: 'number' }, '.', false],
  ['two points', { type: 'number' }, '1.2.3', false],
  ['an optional blank', { optional: true, validate: fails }, '', true],
  [
    'an optional answer that is rejected',
    { optional: true, validate: (v) => String(v).length > 3 },
    'ab',
    false,
  ],
  ['a test that throws', { validate: fails }, 'text', false],
])('%s', (_, rest, answer, answered) => {
  expect(isStepAnswered(step(rest), { s: answer })).toBe(answered);
});

test('steps appear and vanish with the answers; one whose test throws stays hidden', () => {
  const spec = {
    steps: [
      step({ id: 'pet' }),
      step({ id: 'name', showIf: (answers) => answers.pet === 'yes' }),
      step({ id: 'bad', showIf: fails }),
    ],
  };
  expect(nextSteps(spec, {}).map(({ id }) => id)).toEqual(['pet']);
  expect(nextSteps(spec, { pet: 'yes' }).map(({ id }) => id)).toEqual(['pet', 'name']);
  expect(visibleProgress(spec, { pet: 'yes' }, 'bad')).toEqual({ index: 1, total: 2, pct: 100 });
  expect(isComplete({ steps: [] })).toBe(false);
});

test('options are read from bare values, ids and keys', () => {
  const options = optionsOf({
    options: [2, { id: 'a', label: () => 'A' }, { label: 'nothing' }, { key: 'k', label: fails }],
  });
  expect(options.map(({ value, label }) => [value, label])).toEqual([
    [2, '2'],
    ['a', 'A'],
    ['k', 'k'],
  ]);
});

test('loading ahead tells every outcome and throws none', async () => {
  const told: string[] = [];
  const steps = [
    step({ id: 'now', prefetch: fails }),
    step({ id: 'later', prefetch: () => Promise.reject(new Error('net')) }),
    step({ id: 'fine', prefetch: () => 7 }),
  ];
  const started = collectPrefetch(
    { steps },
    {},
    {
      onStart: ({ stepId }) => told.push(`start ${stepId}`),
      onResult: ({ stepId, data }) => told.push(`${stepId} ${data}`),
      onError: ({ stepId }) => told.push(`error ${stepId}`),
    },
  );
  await Promise.all(started.map(({ promise }) => promise));
  expect(told.slice(0, 3)).toEqual(['error now', 'start later', 'start fine']);
  expect(told.slice(3).sort()).toEqual(['error later', 'fine 7']);
});

test('a generator that fails is an answer, not a crash', async () => {
  expect(await runGenerate({ id: 'x', steps: [], generate: fails })).toMatchObject({
    ok: false,
    reason: 'error',
  });
  expect(await runGenerate({ id: 'x', steps: [] })).toMatchObject({ ok: false, reason: 'no_generator' });
  expect(
    validateSpec({ id: 'x', generate: fails, steps: [step({}), step({}), step({ id: '' })] }).issues,
  ).toEqual(['duplicate step id "s"', 'step[2].id is missing']);
});
