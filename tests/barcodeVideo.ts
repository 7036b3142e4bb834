import { mkdirSync, renameSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { encode } from 'uqr';
import config from './playwright.config';

const WIDTH = 640;
const HEIGHT = 480;
const FOLDER = fileURLToPath(new URL('../dist/', import.meta.url));

/**
 * The bars of each digit on the left side of an EAN-13 code. The first digit has no bars: it is encoded by which of the
 * next six digits are mirrored.
 */
const LEFT = '0001101 0011001 0010011 0111101 0100011 0110001 0101111 0111011 0110111 0001011'.split(' ');
const FIRST = 'LLLLLL LLGLGG LLGGLG LLGGGL LGLLGG LGGLLG LGGGLL LGLGLG LGLGGL LGGLGL'.split(' ');

const inverse = (stripes: string) => [...stripes].map((stripe) => (stripe === '0' ? '1' : '0')).join('');
const turned = (stripes: string) => [...inverse(stripes)].reverse().join('');

/** The black (1) and white (0) bars of an EAN-13 code. */
function stripesOf(code: string): string {
  const [first, ...digits] = [...code].map(Number) as [number, ...number[]];
  const left = digits
    .slice(0, 6)
    .map((digit, at) => (FIRST[first]![at] === 'L' ? LEFT[digit]! : turned(LEFT[digit]!)));
  const right = digits.slice(6).map((digit) => inverse(LEFT[digit]!));
  return `101${left.join('')}01010${right.join('')}101`;
}

/** Writes a video that shows one picture to the camera, and returns its path. */
function film(name: string, light: Buffer): string {
  const colour = Buffer.alloc((WIDTH * HEIGHT) / 2, 128);
  const frame = Buffer.concat([Buffer.from('FRAME\n'), light, colour]);
  const head = Buffer.from(`YUV4MPEG2 W${WIDTH} H${HEIGHT} F10:1 Ip A1:1 C420jpeg\n`);
  const path = `${FOLDER}${name}.y4m`;
  mkdirSync(FOLDER, { recursive: true });
  // Put in its place whole: the camera of another test may be reading the video just now, and would see black.
  writeFileSync(`${path}.${process.pid}`, Buffer.concat([head, frame, frame]));
  renameSync(`${path}.${process.pid}`, path);
  return path;
}

/** A video of a barcode on a product. */
export function filmBarcode(code: string): string {
  const stripes = stripesOf(code);
  const stripe = 4;
  const from = Math.round((WIDTH - stripes.length * stripe) / 2);
  const light = Buffer.alloc(WIDTH * HEIGHT, 235);
  for (let y = 120; y < 360; y++) {
    for (let at = 0; at < stripes.length; at++) {
      if (stripes[at] === '1')
        light.fill(16, y * WIDTH + from + at * stripe, y * WIDTH + from + (at + 1) * stripe);
    }
  }
  return film(`barcode-${code}`, light);
}

/** A video of a QR code. */
export function filmQrCode(name: string, text: string): string {
  const { data, size } = encode(text, { border: 0 });
  const dot = Math.floor(360 / size);
  const [left, top] = [(WIDTH - size * dot) >> 1, (HEIGHT - size * dot) >> 1];
  const light = Buffer.alloc(WIDTH * HEIGHT, 235);
  for (let y = 0; y < size * dot; y++) {
    for (let x = 0; x < size; x++) {
      const from = (top + y) * WIDTH + left + x * dot;
      if (data[Math.floor(y / dot)]![x]) light.fill(16, from, from + dot);
    }
  }
  return film(name, light);
}

const { launchOptions } = config.use!;

/** The options that start a browser whose camera sees this video. */
export const withCamera = (video: string) => ({
  ...launchOptions,
  args: [
    ...launchOptions!.args!,
    '--use-fake-device-for-media-stream',
    `--use-file-for-fake-video-capture=${video}`,
  ],
});
