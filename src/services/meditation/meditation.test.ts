/*
 * Plays a whole meditation against a fake sound device and a clock moved by hand, then measures
 * the generated backgrounds as raw samples. `begin` starts a session once its background is
 * loaded, and `listen` makes that background report, which moves the session on. The tests share
 * `device`, `said` and `isOnline`, so these are reset before each one.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { MEDITATION_AMBIENTS } from '#/data/meditation/programs';
import { buildMeditationSession, getProgram } from '#/rules/meditation/session';
import { device } from '../sound/device.fixture';
import { pauseSound } from '../sound/floor';
import { createMeditation } from './session';
import { makeAmbience } from './sounds';

vi.mock('#/platform/sound', () => import('../sound/device.fixture'));
vi.mock('./ambience', () => ({ ambience: async (id: string) => id }));
// The text serves as its own address, so `device.audible()` shows the spoken words; null sends the
// session to the device's voice.
vi.mock('#/services/speech', () => ({ synthesizeToFile: async (text: string) => (isOnline ? text : null) }));
vi.mock('#/platform/deviceVoice', () => ({
  hushDevice: () => {},
  // `push` returns the new length, so this records the text and reports success at once.
  sayByDevice: async (text: string) => said.push(text) > 0,
}));

let isOnline = true;
/** What the device said in its own voice. */
const said: string[] = [];

beforeEach(() => {
  device.sounds.length = 0;
  said.length = 0;
  isOnline = true;
  // Only the clock on the wall: nobody calls a timer, as on a phone in the dark.
  vi.useFakeTimers({ toFake: ['Date', 'setInterval'], now: new Date('2026-05-12T22:00:00') });
  return () => vi.useRealTimers();
});

const session = buildMeditationSession(getProgram('breathing')!, 3, 'rain-soft');

/** The background tells how it plays, twice a second. */
async function listen(seconds: number) {
  for (let half = 0; half < 2 * seconds; half++) {
    vi.setSystemTime(Date.now() + 500);
    // The background is created before the voice, so it is the first sound.
    device.sounds[0]!.tell();
    // Lets promise callbacks, such as those after a voice has loaded, run between two reports.
    await Promise.resolve();
  }
}

async function begin() {
  const onEnd = vi.fn();
  const meditation = createMeditation(session, { vibrates: false, onBegin: () => {}, onEnd });
  await vi.waitFor(() => expect(device.sounds[0]!.uri).toBe('rain-soft'));
  meditation.play();
  return { meditation, onEnd };
}

test('it goes on to its end while the screen is dark, with a voice above the rain', async () => {
  const { meditation, onEnd } = await begin();
  await listen(4);
  expect(device.audible()).toEqual(['rain-soft', 'Pon una mano en el vientre.']);
  // 4 + 175 = 179 seconds: the last moment checked before the end.
  await listen(175);
  expect(meditation.state().elapsed).toBe(179);
  expect(onEnd).not.toHaveBeenCalled();
  await listen(2);
  expect(onEnd).toHaveBeenCalledOnce();
  expect(device.audible()).toEqual([]);
});

test('another sound, or a call, pauses it as a whole', async () => {
  const { meditation } = await begin();
  await listen(10);
  pauseSound();
  expect(device.audible()).toEqual([]);
  // A minute of pause must not count: 10 + 5 seconds make 15.
  vi.setSystemTime(Date.now() + 60_000);
  meditation.play();
  await listen(5);
  expect(meditation.state()).toMatchObject({ elapsed: 15, isRunning: true });
  // Only a background that has reported playing can be paused from outside; `listen` has seen to
  // that.
  Object.assign(device.sounds[0]!, { isPlaying: false }).tell();
  expect(meditation.state().isRunning).toBe(false);
});

test('without a connection the device speaks in every phase', async () => {
  isOnline = false;
  await begin();
  await listen(181);
  for (const { script } of session.phases) expect(said).toContain(script.es.split(' [')[0]);
});

test('no background has a seam, and all are about as loud', async () => {
  for (const { id } of MEDITATION_AMBIENTS) {
    const sound = await makeAmbience(id);
    let largest = 0;
    let energy = 0;
    for (let at = 1; at < sound.length; at++) {
      largest = Math.max(largest, Math.abs(sound[at]! - sound[at - 1]!));
      energy += sound[at]! ** 2;
    }
    // The jump from the last sample to the first may not exceed the largest one between
    // neighbours, or the loop would click.
    expect(Math.abs(sound[0]! - sound.at(-1)!), id).toBeLessThanOrEqual(largest);
    const loudness = Math.sqrt(energy / sound.length);
    expect(loudness, id).toBeGreaterThan(0.08);
    expect(loudness, id).toBeLessThan(0.2);
  }
});
