const HEADER = 44;

/** A sound file of one channel from samples between -1 and 1. */
export function wavOf(samples: Float32Array, rate: number): Uint8Array {
  const bytes = new Uint8Array(HEADER + 2 * samples.length);
  const view = new DataView(bytes.buffer);
  const write = (at: number, text: string) =>
    [...text].forEach((letter, index) => void view.setUint8(at + index, letter.charCodeAt(0)));
  // The header: uncompressed (1), one channel, samples a second, bytes a second, bytes a sample, bits a sample.
  write(0, 'RIFF');
  view.setUint32(4, bytes.length - 8, true);
  write(8, 'WAVEfmt ');
  view.setUint32(16, 16, true);
  view.setUint16(20, 1, true);
  view.setUint16(22, 1, true);
  view.setUint32(24, rate, true);
  view.setUint32(28, 2 * rate, true);
  view.setUint16(32, 2, true);
  view.setUint16(34, 16, true);
  write(36, 'data');
  view.setUint32(40, 2 * samples.length, true);
  // The format wants the low byte first. All devices that run the app store numbers that way.
  new Int16Array(bytes.buffer, HEADER).set(samples.map((sample) => 32_767 * sample));
  return bytes;
}
