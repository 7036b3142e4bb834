import { beforeEach, expect, test, vi } from 'vitest';
import { device, LENGTH } from './device.fixture';
import { orByDevice } from './deviceTrack';
import { pauseSound } from './floor';
import { createTrack } from './track';
import { playVoice, stopVoice } from './voice';

vi.mock('#/platform/sound', () => import('./device.fixture'));

/** The texts whose sound can't be made. */
const broken = new Set<string>();
vi.mock('#/services/speech', () => ({
  splitForTTS: (text: string) => text.split('.').filter(Boolean),
  soundName: String,
  async synthToFile(text: string) {
    if (broken.has(text)) throw new Error('500');
    return text;
  },
}));

/** What the device said in its own voice, where it has one. */
const said: string[] = [];
let hasVoice = false;
vi.mock('#/platform/deviceVoice', () => ({
  hushDevice: () => {},
  async sayByDevice(text: string) {
    if (hasVoice) said.push(text);
    return hasVoice;
  },
}));

beforeEach(() => {
  stopVoice();
  hasVoice = false;
  device.sounds.length = 0;
  broken.clear();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

const heard = (...uris: string[]) => vi.waitFor(() => expect(device.audible()).toEqual(uris));

const trackOf = (...uris: string[]) =>
  createTrack(
    uris.map((uri) => ({
      weight: 1,
      async address() {
        if (broken.has(uri)) throw new Error('500');
        return uri;
      },
    })),
  );

test('a piece that can’t be made is left out; where the last one fails, the next tap tries that one again', async () => {
  broken.add('b').add('d');
  const track = trackOf('a', 'b', 'c', 'd');
  const phases: string[] = [];
  track.subscribe(() => void (phases.at(-1) !== track.state().phase && phases.push(track.state().phase)));
  track.play();
  await heard('a');
  device.end();
  await heard('c');
  device.end();
  await vi.waitFor(() => expect(track.state().phase).toBe('failed'));
  broken.clear();
  track.play();
  await heard('d');
  device.end();
  expect(phases).toEqual([
    'loading',
    'playing',
    'loading',
    'playing',
    'loading',
    'failed',
    'loading',
    'playing',
    'ended',
  ]);
  // What has been heard to its end begins anew.
  track.play();
  await heard('a');
});

test('a new sound pauses the one that was playing, which can go on later', async () => {
  const [reflection, podcast] = [trackOf('reflection'), trackOf('podcast')];
  reflection.play();
  await heard('reflection');
  device.sounds[0]!.position = 4000;
  podcast.play();
  await heard('podcast');
  expect(reflection.state()).toEqual({ phase: 'paused', position: 4000, duration: LENGTH });

  const ends: string[] = [];
  playVoice('hola', { onDone: (how) => ends.push(how) });
  await heard('hola');
  // Play was pressed on the lock screen.
  device.sounds[0]!.isPlaying = true;
  device.sounds[0]!.tell();
  expect(device.audible()).toEqual(['reflection']);
  expect(ends).toEqual(['stopped']);
  pauseSound();
  expect(device.audible()).toEqual([]);
  expect(reflection.state().phase).toBe('paused');
});

test('a track that was paused or released while it was loading does not begin by itself', async () => {
  const [paused, released] = [trackOf('a'), trackOf('b')];
  for (const track of [paused, released]) track.play();
  paused.pause();
  released.release();
  await new Promise((resolve) => setTimeout(resolve));
  expect(device.audible()).toEqual([]);
  paused.play();
  await heard('a');
});

test('a long text is one track: its length is estimated until it is known, and a drag finds its piece', async () => {
  const track = trackOf('a', 'b', 'c');
  track.play();
  await heard('a');
  expect(track.state()).toMatchObject({ position: 0, duration: 3 * LENGTH });
  track.seek(2.5 * LENGTH);
  await heard('c');
  expect(track.state().position).toBe(2.5 * LENGTH);
  track.seek(-5);
  await heard('a');
  expect(track.state().position).toBe(0);
});

test('onDone is called once, however the voice ends', async () => {
  const ends: string[] = [];
  const say = (text: string) => playVoice(text, { onDone: (how) => ends.push(`${text} ${how}`) });
  say('uno.dos');
  say('tres.cuatro');
  await heard('tres');
  device.end();
  await heard('cuatro');
  device.end();
  say('');
  broken.add('roto');
  say('roto');
  await vi.waitFor(() => expect(ends).toHaveLength(4));
  stopVoice();
  expect(ends).toEqual(['uno.dos stopped', 'tres.cuatro finished', ' failed', 'roto failed']);
});

test('without a connection the device reads in its own voice', async () => {
  hasVoice = true;
  broken.add('uno').add('dos');
  const music = trackOf('music');
  music.play();
  await heard('music');
  const how = await new Promise((onDone) => playVoice('uno.dos', { onDone }));
  expect([how, said]).toEqual(['finished', ['uno', 'dos']]);
  expect(device.audible()).toEqual([]);
});

test('a recording that can’t be heard is read by the device, until it is paused', async () => {
  hasVoice = true;
  said.length = 0;
  broken.add('tres');
  const track = orByDevice(trackOf('tres'), 'tres');
  const phases: string[] = [];
  track.subscribe(() => void (phases.at(-1) !== track.state().phase && phases.push(track.state().phase)));
  track.play();
  await vi.waitFor(() => expect(phases).toEqual(['loading', 'playing', 'ended']));
  expect(said).toEqual(['tres']);
  track.subscribe(() => void (track.state().phase === 'playing' && track.pause()));
  track.play();
  await vi.waitFor(() => expect(phases.slice(3)).toEqual(['loading', 'playing', 'paused']));
});
