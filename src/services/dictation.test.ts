import { beforeEach, expect, test, vi } from 'vitest';
import type { Hearing, HearingFailure, HearingOptions } from '#/platform/speech';
import * as speech from '#/platform/speech';
import { resetTranscript, startListening, stopListening } from './dictation';

vi.mock('#/platform/speech');

/** The phone's one recogniser: what it was asked for, and the end of each time it listened. */
const runs: (HearingOptions & { end: (failure?: Partial<HearingFailure>) => void; at: number })[] = [];
const said: string[] = [];
const last = () => runs.at(-1)!;

const listen = (options = {}) =>
  startListening({
    onPartial: (text) => said.push(text),
    onResult: (text) => said.push(`${text}.`),
    onError: (error) => said.push(`error ${(error as HearingFailure).code}`),
    onStop: (text, reason) => said.push(`${reason}: ${text}`),
    ...options,
  });

const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

beforeEach(async () => {
  vi.useFakeTimers();
  await Promise.all([stopListening(), pass(2000)]);
  runs.length = 0;
  said.length = 0;
  vi.mocked(speech.canHear).mockReturnValue(true);
  vi.mocked(speech.hear).mockImplementation((options): Hearing => {
    let end: (failure: HearingFailure | null) => void = () => {};
    const ended = new Promise<HearingFailure | null>((resolve) => {
      end = resolve;
    });
    runs.push({
      ...options,
      at: Date.now(),
      end: (failure) => end(failure ? { code: 'busy', message: '', isLasting: false, ...failure } : null),
    });
    return { ended, stop: () => end(null) };
  });
});

test('sentences are put together, whatever pauses lie between them', async () => {
  await listen();
  last().onWords('hola', true);
  last().end();
  await pass(0);
  last().onWords('mun', false);
  last().end(); // cut off before the sentence was final
  await pass(0);
  last().onWords('cruel', true);
  resetTranscript();
  last().onWords('adiós', false);
  await stopListening();
  expect(said).toEqual(['hola.', 'hola mun', 'hola mun cruel.', 'adiós', 'manual: adiós']);
  expect(vi.mocked(speech.hushRecogniser).mock.calls.slice(-2)).toEqual([[true], [false]]);
});

test('a silence ends it, however often the recogniser begins anew', async () => {
  await listen();
  last().onWords('hola', true);
  for (let second = 0; second < 6; second++) {
    await pass(1000);
    last().end({ code: 'no-speech' });
  }
  expect(said).toEqual(['hola.']);
  await pass(1000);
  expect(said).toEqual(['hola.', 'silence: hola']);
  const count = runs.length;
  await pass(5000);
  expect(runs.length).toBe(count);
});

test('a recogniser that fails at once is asked again after growing pauses, and given up after the fifth time', async () => {
  await listen({ silenceMs: 60_000 });
  const failures: number[] = [];
  for (let failure = 0; failure < 5; failure++) {
    failures.push(Date.now());
    last().end({});
    await pass(700);
  }
  expect(runs.slice(1).map(({ at }, run) => at - failures[run]!)).toEqual([150, 300, 450, 600]);
  expect(said).toEqual(['error busy', 'error: ']);
  await listen();
  last().end({ code: 'not-allowed', isLasting: true });
  await pass(0);
  expect(said.slice(2)).toEqual(['error not-allowed', 'error: ']);
});

test('a second dictation ends the first, and waits until the microphone is free', async () => {
  await listen();
  last().onWords('uno', false);
  const free = last().end;
  vi.mocked(speech.hear).mock.results.at(-1)!.value.stop = () => {}; // takes its time
  void listen();
  await pass(500);
  expect([said.at(-1), runs.length]).toEqual(['manual: uno', 1]);
  free();
  await pass(0);
  last().onWords('dos', false);
  expect([said.at(-1), runs.length]).toEqual(['dos', 2]);
});

test('without a recogniser only the reason is told', async () => {
  vi.mocked(speech.canHear).mockReturnValue(false);
  await listen();
  expect(said).toEqual(['error unavailable']);
});
