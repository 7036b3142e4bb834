// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { useState } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import type { HearingOptions } from '#/platform/speech';
import * as speech from '#/platform/speech';
import { useDictation } from './useDictation';

// Only the platform layer is replaced; the dictation service between it and the hook is the real
// one.
vi.mock('#/platform/speech');

/**
 * A field as a screen would hold it: the dictated words go through `setText` and come back to the
 * hook as its `text`.
 */
const field = () =>
  renderHook(() => {
    const [text, setText] = useState('Hoy');
    return { text, setText, ...useDictation(text, setText) };
  });

/**
 * Speaks to whichever dictation called `hear` last.
 */
let say: HearingOptions['onWords'];

beforeEach(() => {
  say = () => {};
  vi.mocked(speech.canHear).mockReturnValue(true);
  vi.mocked(speech.allowMicrophone).mockResolvedValue(true);
  vi.mocked(speech.hear).mockImplementation(({ onWords }) => {
    say = onWords;
    let stop = () => {};
    // Stays pending until `stop` is called, so a dictation lasts as long as the test needs.
    const ended = new Promise<null>((resolve) => {
      stop = () => resolve(null);
    });
    return { ended, stop };
  });
});

test('starting another field’s dictation stops the first one, and both keep their text', async () => {
  const [first, second] = [field(), field()];
  await act(() => first.result.current.toggle());
  act(() => say('dormí', false));
  await act(() => second.result.current.toggle());
  act(() => say('comí', false));
  expect([first.result.current.isListening, second.result.current.isListening]).toEqual([false, true]);
  expect([first.result.current.text, second.result.current.text]).toEqual(['Hoy dormí', 'Hoy comí']);

  // The hook didn't write this change itself, so it stops listening, and the words that come late
  // must not refill the field.
  act(() => second.result.current.setText('')); // sent
  act(() => say('comí bien', false));
  expect([second.result.current.isListening, second.result.current.text]).toEqual([false, '']);
});

test('a double tap starts one dictation, which the button shows as on', async () => {
  const { result } = field();
  // The second call arrives while the first still waits for the permission, and returns without
  // doing anything.
  await act(() => Promise.all([result.current.toggle(), result.current.toggle()]));
  act(() => say('dormí', false));
  expect([result.current.isListening, result.current.text]).toEqual([true, 'Hoy dormí']);
  await act(() => result.current.toggle());
  act(() => say('dormí bien', false));
  expect([result.current.isListening, result.current.text]).toEqual([false, 'Hoy dormí']);
});

test('a screen that was left before the permission was given doesn’t start to listen', async () => {
  vi.mocked(speech.hear).mockClear();
  const { result, unmount } = field();
  // Not awaited yet, so that the unmount falls between the question for the permission and its
  // answer.
  const tapped = result.current.toggle();
  unmount();
  await act(() => tapped);
  expect(speech.hear).not.toHaveBeenCalled();
});
