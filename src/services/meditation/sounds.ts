import { slices } from '#/core/slices';
import type { AmbientId } from '#/data/meditation/programs';

// The backgrounds of a meditation. Each is worked out once and then kept as a file that is played in a loop. A loop has
// no seam, because everything in it goes on from its end to its beginning: filters, swells and fading tones.

export const RATE = 22_050;
const SECONDS = 24;
const LENGTH = RATE * SECONDS;
/** How loud the loudest moment is, from 0 to 1. */
const PEAK = 0.7;
const CHUNK = 8192;

type Pause = () => Promise<void>;
type At = number | ((at: number) => number);

const levelOf = (value: At, at: number) => (typeof value === 'number' ? value : value(at));

/** Random numbers between 0 and 1, the same ones each time. */
function chance(seed: number): () => number {
  let state = seed;
  return () => {
    state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0;
    return state / 2 ** 32;
  };
}

async function each(pause: Pause, step: (at: number) => void, count = LENGTH): Promise<void> {
  for (let from = 0; from < count; from += CHUNK) {
    const end = Math.min(count, from + CHUNK);
    for (let at = from; at < end; at++) step(at);
    await pause();
  }
}

async function noise(pause: Pause, seed: number): Promise<Float32Array> {
  const next = chance(seed);
  const sound = new Float32Array(LENGTH);
  await each(pause, (at) => {
    sound[at] = 2 * next() - 1;
  });
  return sound;
}

/**
 * What is below a frequency in Hertz. The sound passes the filter twice: the second time begins in the state in which the
 * first has ended.
 */
async function below(pause: Pause, sound: Float32Array, frequency: At): Promise<Float32Array> {
  const low = new Float32Array(LENGTH);
  let state = 0;
  await each(
    pause,
    (step) => {
      const at = step % LENGTH;
      state += (1 - Math.exp((-2 * Math.PI * levelOf(frequency, at)) / RATE)) * (sound[at]! - state);
      low[at] = state;
    },
    2 * LENGTH,
  );
  return low;
}

async function above(pause: Pause, sound: Float32Array, frequency: number): Promise<Float32Array> {
  const low = await below(pause, sound, frequency);
  return sound.map((value, at) => value - low[at]!);
}

/** Adds a sound to another one, as loud as it is at each moment. */
const add = (pause: Pause, whole: Float32Array, sound: Float32Array, loudness: At) =>
  each(pause, (at) => {
    whole[at]! += levelOf(loudness, at) * sound[at]!;
  });

/** Adds a tone that begins after so many seconds and fades. What is left of it at the end goes on at the beginning. */
async function ring(
  pause: Pause,
  whole: Float32Array,
  from: number,
  frequency: number,
  loudness: number,
  fading: number,
): Promise<void> {
  const turn = (2 * Math.PI * frequency) / RATE;
  const decay = Math.exp(-1 / (fading * RATE));
  const [first, second] = [2 * decay * Math.cos(turn), decay * decay];
  let before = 0;
  let now = loudness * Math.sin(turn);
  let at = Math.floor(from * RATE) % LENGTH;
  await each(
    pause,
    () => {
      whole[at]! += now;
      const after = first * now - second * before;
      before = now;
      now = after;
      at = at + 1 === LENGTH ? 0 : at + 1;
    },
    Math.floor(7 * fading * RATE),
  );
}

/** A swell that comes so many times in the loop, from 0 to 1. */
const swell =
  (times: number, shift = 0) =>
  (at: number) =>
    0.5 - 0.5 * Math.cos(2 * Math.PI * ((times * at) / LENGTH + shift));

/** Many short tones at random moments: drops, bubbles. */
async function drops(
  pause: Pause,
  whole: Float32Array,
  count: number,
  [lowest, highest]: readonly [number, number],
  [shortest, longest]: readonly [number, number],
  loudness: number,
) {
  const next = chance(count);
  const between = (least: number, most: number) => least + (most - least) * next();
  for (let drop = 0; drop < count; drop++) {
    const size = next() ** 3;
    await ring(
      pause,
      whole,
      between(0, SECONDS),
      between(lowest, highest),
      loudness * (0.15 + size),
      between(shortest, longest),
    );
  }
}

type Make = (sound: Float32Array, pause: Pause) => Promise<void>;

const MAKERS: Record<AmbientId, Make> = {
  async 'rain-soft'(sound, pause) {
    const soft = await below(pause, await noise(pause, 1), 2600);
    await add(
      pause,
      sound,
      await below(pause, await above(pause, soft, 700), 4200),
      (at) => 0.5 + 0.12 * swell(3)(at),
    );
    await add(pause, sound, await below(pause, soft, 220), 0.9);
    await drops(pause, sound, 1400, [1400, 4200], [0.004, 0.014], 0.34);
  },
  async 'ocean-waves'(sound, pause) {
    const soft = await below(pause, await noise(pause, 2), 2200);
    // A wave rises faster than it runs out.
    const wave = (at: number) => {
      const share = ((3 * at) / LENGTH) % 1;
      const height =
        share < 0.35
          ? Math.sin((share / 0.35) * (Math.PI / 2))
          : Math.cos(((share - 0.35) / 0.65) * (Math.PI / 2));
      return height * height;
    };
    await add(
      pause,
      sound,
      await below(pause, soft, (at) => 260 + 2300 * wave(at)),
      (at) => 0.16 + 0.84 * wave(at),
    );
    await add(pause, sound, await below(pause, soft, 110), 1.1);
  },
  async 'forest-breeze'(sound, pause) {
    const soft = await below(pause, await noise(pause, 3), 3500);
    const gust = (at: number) => 0.3 + 0.45 * swell(2)(at) + 0.25 * swell(5, 0.3)(at);
    await add(
      pause,
      sound,
      await above(pause, await below(pause, soft, (at) => 350 + 500 * gust(at)), 120),
      gust,
    );
    await add(pause, sound, await above(pause, soft, 3200), (at) => 0.07 * gust(at) ** 3);
  },
  async 'tibetan-bowl'(sound, pause) {
    for (const [from, loudness] of [
      [0, 1],
      [12, 0.8],
    ] as const)
      for (const [times, share, fading] of [
        [1, 1, 6],
        [1.004, 0.7, 6],
        [2.77, 0.45, 4],
        [2.782, 0.3, 4],
        [5.2, 0.12, 1.6],
      ] as const) {
        await ring(pause, sound, from, 196 * times, loudness * share, fading);
        // Takes the hard edge off the beginning.
        await ring(pause, sound, from, 196 * times, -loudness * share, 0.03);
      }
  },
  async 'sitar-drone'(sound, pause) {
    const strings = [196, 261.63, 261.63, 130.81];
    for (let pluck = 0; pluck < 12; pluck++)
      for (let overtone = 1; overtone <= 9; overtone++) {
        const frequency = strings[pluck % strings.length]! * overtone;
        const loudness = 0.9 / overtone ** 0.8;
        await ring(pause, sound, 2 * pluck, frequency * 1.0004 ** overtone, loudness, 2.4 / overtone ** 0.4);
        await ring(
          pause,
          sound,
          2 * pluck,
          frequency * 1.0004 ** overtone,
          -loudness,
          0.02 + 0.03 * overtone,
        );
      }
  },
  async 'brown-noise'(sound, pause) {
    await add(pause, sound, await below(pause, await noise(pause, 4), 45), 1);
  },
  async 'fountain-indoor'(sound, pause) {
    const soft = await below(pause, await noise(pause, 5), 1800);
    await add(
      pause,
      sound,
      await below(pause, await above(pause, soft, 500), 2200),
      (at) => 0.3 + 0.06 * swell(7)(at),
    );
    await drops(pause, sound, 700, [420, 1500], [0.012, 0.05], 0.4);
  },
  async 'gong-space'(sound, pause) {
    for (const [from, loudness] of [
      [0, 1],
      [14, 0.5],
    ] as const)
      for (const [frequency, share, fading] of [
        [65.4, 1, 8],
        [98.4, 0.7, 7],
        [131.9, 0.5, 6],
        [132.6, 0.4, 6],
        [177, 0.3, 5],
        [246, 0.2, 4],
        [331, 0.12, 3],
      ] as const) {
        await ring(pause, sound, from, frequency, loudness * share, fading);
        await ring(pause, sound, from, frequency, -loudness * share, 0.25);
      }
  },
};

/** The samples of a background; of silence, too: it is played, so that a meditation goes on while the screen is dark. */
export async function makeAmbience(id: AmbientId | null): Promise<Float32Array> {
  const sound = new Float32Array(LENGTH);
  if (!id) return sound;
  await MAKERS[id](sound, slices());
  const loudest = sound.reduce((most, value) => Math.max(most, Math.abs(value)), 0);
  return sound.map((value) => (PEAK * value) / loudest);
}
