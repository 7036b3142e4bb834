// @vitest-environment jsdom

import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type {
  QuestionnaireAnswers,
  QuestionnaireSpec,
  QuestionnaireStep,
} from '#/rules/questionnaire/engine';
import { AIError } from '#/services/ai/transport';
import { useQuestionnaire } from './useQuestionnaire';

/**
 * Builds an optional text step whose question is its id. `more` is spread last, so a test can
 * override each default.
 */
const text = (id: string, more: Partial<QuestionnaireStep> = {}): QuestionnaireStep => ({
  id,
  type: 'text',
  q: id,
  optional: true,
  ...more,
});

/** Renders a questionnaire, with functions to answer its questions. */
function open(
  steps: QuestionnaireStep[],
  {
    initialAnswers,
    startAt,
    ...spec
  }: Partial<QuestionnaireSpec> & { initialAnswers?: QuestionnaireAnswers; startAt?: string } = {},
) {
  const onComplete = vi.fn();
  const onCancel = vi.fn();
  // Built once, outside the render callback, so that the hook gets the same spec object and the
  // same steps on each render.
  const whole = { id: 'test', steps, ...spec };
  const { result, unmount } = renderHook(() =>
    useQuestionnaire({ spec: whole, initialAnswers, startAt, onComplete, onCancel }),
  );
  // The async `act` lets promises and state updates settle before the next expectation.
  // `result.current` is read at the moment of the call, so the function comes from the latest
  // render and sees the latest answers.
  const go = (how: 'next' | 'back' | 'skip' | 'retry' | 'returnToAnswers') =>
    act(async () => result.current[how]());
  const answer = (value: unknown) => act(async () => result.current.answer(value));
  return { now: () => result.current, go, answer, onComplete, onCancel, unmount };
}

/** A request whose answer the test controls. */
function slowLoad() {
  // The resolvers are kept in the order of the requests, so `arrive(1, …)` can settle the second
  // request while the first is still open.
  const answers: ((data: unknown) => void)[] = [];
  const prefetch = vi.fn(() => new Promise((done) => void answers.push(done)));
  return { prefetch, arrive: (load: number, data: unknown) => act(async () => answers[load]!(data)) };
}

test('answers stay when the user goes back, and those of hidden steps are passed on too', async () => {
  const { now, go, answer, onComplete, onCancel } = open(
    [text('pet'), text('name', { showIf: ({ pet }) => pet === 'cat' }), text('last')],
    { initialAnswers: { sex: 'f' } },
  );
  await answer('cat');
  await go('next');
  await answer('Luna');
  await go('back');
  // This hides 'name', which is shown only for a cat, so the next step after 'pet' is now 'last'.
  await answer('none');
  expect(now().steps.map(({ id }) => id)).toEqual(['pet', 'last']);
  await go('next');
  await go('next');
  // 'sex' belongs to no step and is passed through, 'name' survives although it is hidden, and
  // 'last' holds the empty default because it was never answered.
  const all = { sex: 'f', pet: 'none', name: 'Luna', last: '' };
  expect(onComplete).toHaveBeenCalledWith(null, all);

  // Completing doesn't move the hook away from 'last'. The first step back therefore reaches
  // 'pet', and the second finds nothing before it and cancels.
  await go('back');
  await go('back');
  expect(onCancel).toHaveBeenCalledExactlyOnceWith(all);
});

test('if a step appears before the current one, the user stays where they are', async () => {
  // At first only 'late' is visible, at position 0. The answer makes 'early' appear before it, so
  // the position becomes 1 while the id stays, because the hook remembers the id and not the
  // position.
  const { now, answer } = open([text('early', { showIf: ({ late }) => late === 'yes' }), text('late')]);
  await answer('yes');
  expect([now().step?.id, now().at]).toEqual(['late', 1]);
});

test.each([
  ['nothing', {}, ''],
  ['what was known before', { note: 'known' }, 'known'],
  ['nothing, when what was known is refused too', { note: 'no' }, ''],
])('skipping a step leaves %s', async (_, initialAnswers, left) => {
  // Needs at least four characters: 'known' passes and is restored by skipping, while 'ab' and
  // 'no' are refused.
  const long = (value: unknown) => String(value).length > 3;
  const { now, go, answer } = open([text('note', { validate: long }), text('end')], { initialAnswers });
  await answer('ab');
  expect(now().isAnswered).toBe(false);
  await go('skip');
  expect([now().step?.id, now().answers.note]).toEqual(['end', left]);
});

test('data requested for answers that were changed is ignored, and loaded again when its step is reached', async () => {
  const { prefetch, arrive } = slowLoad();
  const { now, go, answer } = open([text('first'), text('second', { prefetch })]);
  await go('next');
  expect(now().entry).toMatchObject({ loading: true });
  await go('back');
  await go('next');
  expect(prefetch).toHaveBeenCalledTimes(2);
  // Going back dropped the first request and coming again started a second, so this result no
  // longer belongs to the newest run and must not show up.
  await arrive(0, 'old');
  expect(now().entry?.data).toBeUndefined();
  await arrive(1, 'new');
  expect(now().entry).toEqual({ data: 'new', loading: false, error: null });

  // With the same answers the loaded data is used again. With other answers it is loaded again, and the old data stays
  // until then.
  await go('back');
  await go('next');
  expect(prefetch).toHaveBeenCalledTimes(2);
  await go('back');
  // Loaded data is tied to the answers before its step. Those change here from '' to 'changed',
  // which calls for a third request.
  await answer('changed');
  await go('next');
  expect(prefetch).toHaveBeenCalledTimes(3);
  expect(now().entry).toMatchObject({ data: 'new', loading: true });
});

test('whoever comes back to a step that loads something finds it', async () => {
  const { prefetch, arrive } = slowLoad();
  // Starting at 'area' involves no call to `next`, so the request has to come from the hook's
  // effect on mounting.
  const { now } = open([text('city'), text('area', { prefetch })], { startAt: 'area' });
  expect(now().entry?.loading).toBe(true);
  await arrive(0, ['Alfama']);
  expect(now().entry).toMatchObject({ data: ['Alfama'], loading: false });
});

test('a ranking starts with the order of its options, and follows them when they change', async () => {
  const { now, go, answer } = open([
    { id: 'areas', type: 'multi', q: '', options: ['a', 'b', 'c'] },
    { id: 'order', type: 'rank', q: '', options: ({ areas }) => areas as string[] },
  ]);
  await answer(['a', 'b']);
  await go('next');
  // The user hasn't ranked anything yet, but the order of the options already counts as the
  // answer.
  expect([now().isAnswered, now().answers.order]).toEqual([true, ['a', 'b']]);
  await answer(['b', 'a']);
  await go('back');
  // The ranking ['b', 'a'] keeps its own order although the options now say 'a' before 'b'. Only
  // 'c' is missing from it, so it is added at the end.
  await answer(['c', 'a', 'b']);
  await go('next');
  expect(now().answers.order).toEqual(['b', 'a', 'c']);
});

test('if making the result fails, it can be tried again, or the user can return to the answers', async () => {
  // The first two attempts fail in different ways: the text of an `AIError` is shown to the user,
  // while that of an ordinary error is not.
  const generate = vi.fn().mockRejectedValueOnce(new AIError('Sin saldo'));
  generate.mockRejectedValueOnce(new Error('undefined is not a function'));
  generate.mockResolvedValue('plan');
  const { now, go, answer, onComplete } = open([text('only')], { generate });
  await answer('mine');
  await go('next');
  expect(now().working).toEqual({ error: 'Sin saldo' });
  await go('returnToAnswers');
  expect([now().working, now().answers.only]).toEqual([null, 'mine']);
  await go('next');
  expect(now().working?.error).not.toContain('undefined');
  await go('retry');
  // Exactly once, so neither of the two failures has completed the questionnaire.
  expect(onComplete).toHaveBeenCalledExactlyOnceWith('plan', { only: 'mine' });
});

test('a result that arrives after the user has returned to the answers is ignored', async () => {
  // The controlled request stands in for the generator, so the test decides when the result
  // arrives.
  const { prefetch: generate, arrive } = slowLoad();
  const { now, go, onComplete, unmount } = open([text('only')], { generate });
  await go('next');
  await go('returnToAnswers');
  // The request was number 1, and returning to the answers raised the counter to 2, so the result
  // no longer matches.
  await arrive(0, 'too late');
  expect(now().working).toBeNull();
  await go('next');
  // The second result is still the newest one, but it is ignored because the hook is no longer
  // mounted.
  unmount();
  await arrive(1, 'later still');
  expect(onComplete).not.toHaveBeenCalled();
});
