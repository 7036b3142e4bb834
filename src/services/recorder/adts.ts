import type { SoundBytes } from '#/platform/soundFiles';

// Plain AAC, as the phone writes it while it records: one frame after the other, each with a head that tells its length.

const HEAD = 7;
const SAMPLES = 1024;
const RATES = [96000, 88200, 64000, 48000, 44100, 32000, 24000, 22050, 16000, 12000, 11025, 8000, 7350];
/** Read at once: some minute of speech. */
const BLOCK = 256 * 1024;

export type AacFrame = {
  data: Uint8Array;
  at: number;
  seconds: number;
  rate: number;
  channels: number;
  setup: Uint8Array;
};

const isHead = (bytes: Uint8Array, at: number): boolean =>
  bytes[at] === 0xff && ((bytes[at + 1] ?? 0) & 0xf6) === 0xf0;

export const isPlainAac = async (sound: SoundBytes): Promise<boolean> =>
  sound.size > HEAD && isHead(await sound.read(0, 2), 0);

/** Hands over each whole frame in turn. A half-written one at the end is left out, and damaged bytes are passed over. */
export async function eachFrame(
  sound: SoundBytes,
  take: (frame: AacFrame) => Promise<boolean | undefined>,
): Promise<void> {
  let time = 0;
  for (let from = 0; from + HEAD < sound.size; ) {
    const block = await sound.read(from, Math.min(sound.size, from + BLOCK));
    let at = 0;
    while (at + HEAD <= block.length) {
      if (!isHead(block, at)) {
        at++;
        continue;
      }
      const [, second, third, fourth, fifth, sixth] = block.subarray(at, at + HEAD) as unknown as number[];
      const length = ((fourth! & 3) << 11) | (fifth! << 3) | (sixth! >> 5);
      const rateIndex = (third! >> 2) & 15;
      const rate = RATES[rateIndex];
      if (length <= HEAD || !rate) {
        at++;
        continue;
      }
      if (at + length > block.length) break;
      const channels = ((third! & 1) << 2) | (fourth! >> 6);
      const kind = (third! >> 6) + 1;
      const frame: AacFrame = {
        // A frame with a checksum has a longer head.
        data: block.slice(at + (second! & 1 ? HEAD : HEAD + 2), at + length),
        at: time,
        seconds: SAMPLES / rate,
        rate,
        channels,
        setup: Uint8Array.of((kind << 3) | (rateIndex >> 1), ((rateIndex & 1) << 7) | (channels << 3)),
      };
      time += frame.seconds;
      at += length;
      if ((await take(frame)) === false) return;
    }
    // What is left is the half-written end.
    if (!at || from + block.length >= sound.size) return;
    from += at;
  }
}
