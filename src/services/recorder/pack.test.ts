import { ALL_FORMATS, BufferSource, Input } from 'mediabunny';
import { expect, test } from 'vitest';
import type { SoundBytes } from '#/platform/soundFiles';
import { cutSound, packSound } from './pack';

/** A frame of speech as a phone writes it: 16 kHz, one channel, 64 ms. */
function frame(length: number): number[] {
  const whole = length + 7;
  return [
    ...[0xff, 0xf1, 0x60, 0x40 | (whole >> 11), (whole >> 3) & 255, ((whole & 7) << 5) | 31, 0xfc],
    ...Array.from({ length }, (_, at) => (at * 7) % 200),
  ];
}

const soundOf = (bytes: number[]): SoundBytes => {
  const whole = Uint8Array.from(bytes);
  return { size: whole.length, read: async (start, end) => whole.slice(start, end), close: () => {} };
};

const lengthOf = (data: Uint8Array) =>
  new Input({ formats: ALL_FORMATS, source: new BufferSource(data) }).computeDuration();

/** Twenty minutes, cut off in the middle of a frame when the app was killed. */
const recorded = soundOf([
  ...Array.from({ length: 18_750 }, (_, at) => frame(40 + (at % 9))).flat(),
  ...frame(60).slice(0, 30),
]);

test('a recording that was cut off becomes a file with all that was written', async () => {
  const packed = await packSound(recorded);
  expect(packed!.ending).toBe('m4a');
  expect(packed!.seconds).toBeCloseTo(1200);
  expect(await lengthOf(packed!.data)).toBeCloseTo(1200, 1);
});

test('some minutes of it can be cut out, before and after packing; after its end there are none', async () => {
  const packed = await packSound(recorded);
  for (const sound of [recorded, soundOf([...packed!.data])]) {
    const piece = await cutSound(sound, 570, 1170);
    expect(piece).toMatchObject({ mime: 'audio/aac' });
    expect(piece!.seconds).toBeCloseTo(600, 0);
    expect(await cutSound(sound, 1201, 1800)).toBeNull();
  }
});

test('what is no sound is none', async () => {
  await expect(cutSound(soundOf([1, 2, 3]), 0, 10)).rejects.toThrow();
});
