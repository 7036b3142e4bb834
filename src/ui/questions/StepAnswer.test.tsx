// @vitest-environment jsdom
import 'fake-indexeddb/auto';
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { afterEach, expect, test } from 'vitest';
import type { QuestionnaireStep } from '#/rules/questionnaire/engine';
import { AppProvider } from '#/state/app';
import { StepAnswer } from './StepAnswer';

afterEach(cleanup);

const type = (value: string, field = 0) =>
  fireEvent.change(screen.getAllByRole('textbox')[field]!, { target: { value } });
const choose = (name: string) => fireEvent.click(screen.getByRole('checkbox', { name }));

let answer: unknown;

function Asked({ step, before }: { step: Partial<QuestionnaireStep>; before: unknown }) {
  const [value, setValue] = useState(before);
  answer = value;
  return (
    <StepAnswer
      step={{ id: 'it', q: '?', ...step } as QuestionnaireStep}
      answers={{ it: value }}
      onChange={setValue}
      onSubmit={() => undefined}
    />
  );
}

test.each<[string, Partial<QuestionnaireStep>, unknown, () => void, unknown]>([
  ['a comma is the decimal mark', { type: 'number' }, '', () => type('-72,5 kg'), 72.5],
  [
    'a preset stays the number it is',
    { type: 'number', presets: [70], suffix: 'kg' },
    '',
    () => fireEvent.click(screen.getByRole('button', { name: '70 kg' })),
    70,
  ],
  ['feet and inches become inches, eleven at most', { type: 'heightImperial' }, 62, () => type('13', 1), 71],
  ['no feet and no inches are no height', { type: 'heightImperial' }, 60, () => type('', 0), ''],
  [
    'a full list takes nothing more until something leaves it',
    { type: 'multi', options: ['a', 'b', 'c'], max: 2 },
    ['a', 'b'],
    () => ['c', 'a', 'c'].forEach(choose),
    ['b', 'c'],
  ],
  [
    'a muscle is picked by its name as well',
    { type: 'muscles' },
    null,
    () => ['Pecho', 'Muslos', 'Pecho'].forEach(choose),
    ['quads'],
  ],
])('%s', (_, step, before, act, after) => {
  render(<Asked step={step} before={before} />, { wrapper: AppProvider });
  act();
  expect(answer).toEqual(after);
});
