import { round } from '#/core/read';
import type { Pixels } from '#/platform/pixels';
import { MODEL_SIDE, type PersonAnswer } from './personAnswer';

/** 1 where a point belongs to the person, else 0; row by row. */
export type PersonMask = { mask: Uint8Array; w: number; h: number };

const colour = (part: number) => part / 255;

/** Where a picture lies in the square that the model looks at: in its middle, in its true proportions. */
const placeIn = ({ width, height }: { width: number; height: number }) => ({
  left: Math.floor((MODEL_SIDE - width) / 2),
  top: Math.floor((MODEL_SIDE - height) / 2),
});

/** A picture as the model wants it. What the square has beyond it is black. */
export function modelInput(pixels: Pixels): Float32Array {
  const input = new Float32Array(MODEL_SIDE * MODEL_SIDE * 3);
  const { left, top } = placeIn(pixels);
  const { data, width, height } = pixels;
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const from = (y * width + x) * 4;
      const to = ((y + top) * MODEL_SIDE + x + left) * 3;
      input[to] = colour(data[from]!);
      input[to + 1] = colour(data[from + 1]!);
      input[to + 2] = colour(data[from + 2]!);
    }
  }
  return input;
}

/** Below this there is nobody, and the mask means nothing. */
const SOMEBODY = 0.5;

/** The person in a picture, cut back from the model's square to the picture itself. */
export function personMask({ presence, mask }: PersonAnswer, pixels: Pixels): PersonMask {
  const { width: w, height: h } = pixels;
  const person = new Uint8Array(w * h);
  if (presence < SOMEBODY) return { mask: person, w, h };
  const { left, top } = placeIn(pixels);
  for (let y = 0; y < h; y++)
    for (let x = 0; x < w; x++) person[y * w + x] = mask[(y + top) * MODEL_SIDE + x + left]! > 0 ? 1 : 0;
  return { mask: person, w, h };
}

/** The number of people among the 21 classes that the DeepLab model knows. The background is 0. */
export const PERSON_CLASS = 15;

/** How many points a model with many classes gave to whom. */
export type ClassCounts = { total: number; person: number; background: number; object: number };

/** The person mask of a model that scores each point for many classes: the highest score wins, the first of equals. */
export function maskFromDeepLab(
  scores: ArrayLike<number> | null | undefined,
  w: number,
  h: number,
  classes = 21,
  personClass = PERSON_CLASS,
  counts?: ClassCounts,
): Uint8Array {
  const mask = new Uint8Array(w * h);
  if (counts) Object.assign(counts, { total: w * h, person: 0, background: 0, object: 0 });
  if (!scores || scores.length < w * h * classes) return mask;
  for (let at = 0; at < mask.length; at++) {
    let best = 0;
    for (let one = 1; one < classes; one++)
      if (scores[at * classes + one]! > scores[at * classes + best]!) best = one;
    if (best === personClass) mask[at] = 1;
    if (counts) counts[best === personClass ? 'person' : best === 0 ? 'background' : 'object']++;
  }
  return mask;
}

/** How bright a picture is: its mean, how much of it is nearly black or white, and how much it varies. */
export type LumaStats = { mean: number; shadow: number; blown: number; std: number };

const LUMA_SHADOW = 24;
const LUMA_BLOWN = 244;

export function lumaStats({ data, width, height }: Pixels): LumaStats | null {
  const count = width * height;
  if (count <= 0 || data.length < 4 * count) return null;
  let [sum, squares, dark, bright] = [0, 0, 0, 0];
  for (let at = 0; at < 4 * count; at += 4) {
    // The eye sees green brightest and blue darkest.
    const light = 0.2126 * data[at]! + 0.7152 * data[at + 1]! + 0.0722 * data[at + 2]!;
    sum += light;
    squares += light * light;
    if (light < LUMA_SHADOW) dark++;
    else if (light > LUMA_BLOWN) bright++;
  }
  const mean = sum / count;
  const std = Math.sqrt(Math.max(0, squares / count - mean * mean));
  return { mean, shadow: dark / count, blown: bright / count, std: round(std, 6) };
}
