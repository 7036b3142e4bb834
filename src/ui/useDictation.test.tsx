// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { useState } from 'react';
import { expect, test, vi } from 'vitest';
import type { HearingOptions } from '#/platform/speech';
import * as speech from '#/platform/speech';
import { useDictation } from './useDictation';

vi.mock('#/platform/speech');

const field = () =>
  renderHook(() => {
    const [text, setText] = useState('Hoy');
    return { text, setText, ...useDictation(text, setText) };
  });

test('the microphone passes from one field to the next, and each keeps its words', async () => {
  let say: HearingOptions['onWords'] = () => {};
  vi.mocked(speech.canHear).mockReturnValue(true);
  vi.mocked(speech.allowMicrophone).mockResolvedValue(true);
  vi.mocked(speech.hear).mockImplementation(({ onWords }) => {
    say = onWords;
    let stop = () => {};
    const ended = new Promise<null>((resolve) => {
      stop = () => resolve(null);
    });
    return { ended, stop };
  });
  const [first, second] = [field(), field()];
  await act(() => first.result.current.toggle());
  act(() => say('dormí', false));
  await act(() => second.result.current.toggle());
  act(() => say('comí', false));
  expect([first.result.current.isListening, second.result.current.isListening]).toEqual([false, true]);
  expect([first.result.current.text, second.result.current.text]).toEqual(['Hoy dormí', 'Hoy comí']);

  act(() => second.result.current.setText('')); // sent
  act(() => say('comí bien', false));
  expect([second.result.current.isListening, second.result.current.text]).toEqual([false, '']);
});
