/** What the bytes from 0x80 to 0x9F mean in a file that an older Windows program has written. */
const WINDOWS = '€\u0081‚ƒ„…†‡ˆ‰Š‹Œ\u008dŽ\u008f\u0090‘’“”•–—˜™š›œ\u009džŸ';
const UNREADABLE = '\ufffd';

/**
 * The text of a file, which may be in UTF-8, in UTF-16 or in the Windows-1252 of older programs. The decoder of some
 * phones only knows the first.
 */
export function textOfBytes(bytes: Uint8Array): string {
  const letters = (codes: number[]) => codes.map((code) => String.fromCharCode(code)).join('');
  if (bytes[0] === 0xff && bytes[1] === 0xfe) {
    const pairs = Array.from({ length: (bytes.length - 2) >> 1 }, (_, at) => 2 * at + 2);
    return letters(pairs.map((at) => bytes[at]! | (bytes[at + 1]! << 8)));
  }
  const text = new TextDecoder().decode(bytes).replace(/^\ufeff/, '');
  if (!text.includes(UNREADABLE)) return text;
  return letters(
    [...bytes].map((byte) => (byte >= 0x80 && byte < 0xa0 ? WINDOWS.charCodeAt(byte - 0x80) : byte)),
  );
}
