const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/';
const DIGIT = new Int8Array(128).fill(-1);
for (let at = 0; at < ALPHABET.length; at++) DIGIT[ALPHABET.charCodeAt(at)] = at;

/** The bytes of Base64 text. Line breaks, padding and other characters that aren't Base64 are skipped. */
export function fromBase64(text: string): Uint8Array<ArrayBuffer> {
  const bytes = new Uint8Array(Math.floor((text.length * 3) / 4));
  let length = 0;
  let bits = 0;
  let held = 0;
  for (let at = 0; at < text.length; at++) {
    const digit = DIGIT[text.charCodeAt(at)] ?? -1;
    if (digit < 0) continue;
    held = ((held << 6) | digit) & 0xffff;
    bits += 6;
    if (bits < 8) continue;
    bits -= 8;
    bytes[length++] = held >> bits;
  }
  return bytes.slice(0, length);
}

const LETTER = Uint8Array.from(ALPHABET, (digit) => digit.charCodeAt(0));
const PADDING = '='.charCodeAt(0);
/** Some engines fail when a function gets more arguments than this at once. */
const AT_ONCE = 8192;

export function toBase64(bytes: Uint8Array): string {
  const letters = new Uint8Array(4 * Math.ceil(bytes.length / 3)).fill(PADDING);
  for (let at = 0, to = 0; at < bytes.length; at += 3, to += 4) {
    const three = (bytes[at]! << 16) | ((bytes[at + 1] ?? 0) << 8) | (bytes[at + 2] ?? 0);
    const digits = Math.min(4, bytes.length - at + 1);
    for (let digit = 0; digit < digits; digit++)
      letters[to + digit] = LETTER[(three >> (18 - 6 * digit)) & 63]!;
  }
  let text = '';
  for (let at = 0; at < letters.length; at += AT_ONCE)
    // `apply` takes the array as it is; spreading it would copy each letter first.
    text += String.fromCharCode.apply(null, letters.subarray(at, at + AT_ONCE) as unknown as number[]);
  return text;
}
