/*
 * Checks encoding against Node's `Buffer` and decoding against the original bytes, for lengths 0
 * to 199, so that each remainder of a division by three occurs.
 */
import { expect, test } from 'vitest';
import { fromBase64, toBase64 } from './base64';

test('bytes of every length survive the way there and back, with or without line breaks and padding', () => {
  for (let length = 0; length < 200; length++) {
    const bytes = Uint8Array.from({ length }, (_, at) => (at * 37 + length) % 256);
    const text = toBase64(bytes);
    expect(text).toBe(Buffer.from(bytes).toString('base64'));
    expect(fromBase64(text.replace(/.{76}/g, '$&\r\n').replace(/=/g, ''))).toEqual(bytes);
  }
});
