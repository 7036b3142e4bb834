import { cbc } from '@noble/ciphers/aes.js';
import { pbkdf2Async } from '@noble/hashes/pbkdf2.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex } from '@noble/hashes/utils.js';
import { fromBase64, toBase64 } from '#/core/base64';
import { attempt, isRecord, recordOr, textOr } from '#/core/read';
import { slices } from '#/core/slices';
import { sum } from '#/core/stats';
import { nativeCrypto } from '#/platform/nativeCrypto';

type Bytes = Uint8Array<ArrayBuffer>;

/** The same on every install: another phone makes the same key of the same code and PIN. */
const SALT = 'zorna-ledqim-paft-w4';
/** Part of how the key is made: with another number, nobody could open the backups that exist. */
const ROUNDS = 50_000;
const BLOCK = 16;
/** Names the format and its version. Found after decrypting, it proves that the key was right. */
const FORMAT = 'TOLVEX-BKP';
const MAGIC = `${FORMAT}1`;

export type CipherError = 'bad-blob' | 'wrong-code-or-pin' | 'newer-version';
const fail = (reason: CipherError): never => {
  throw new Error(reason);
};

const utf8 = new TextEncoder();
const bytesOf = (text: string): Bytes => utf8.encode(text) as Bytes;

/** The id under which the server stores a backup: it never learns the code. */
export const lookupIdFor = (code?: string | null): string => bytesToHex(sha256(bytesOf(code ?? '')));

/** Uses the device's own ciphers, else those in JavaScript: far slower, but the user gets their data. */
async function natively<T>(
  native: (own: SubtleCrypto) => Promise<T>,
  inScript: () => Promise<T>,
): Promise<T> {
  const own = await nativeCrypto();
  return own ? native(own).catch(inScript) : inScript();
}

async function deriveKey(code: string, pin: string): Promise<Bytes> {
  const [secret, salt] = [bytesOf(`${code}|${pin}`), bytesOf(SALT)];
  return natively(
    async (own) => {
      const key = await own.importKey('raw', secret, 'PBKDF2', false, ['deriveBits']);
      const method = { name: 'PBKDF2', hash: 'SHA-256', salt, iterations: ROUNDS };
      return new Uint8Array(await own.deriveBits(method, key, 256));
    },
    () => pbkdf2Async(sha256, secret, salt, { c: ROUNDS, dkLen: 32, asyncTick: 10 }),
  );
}

type Direction = 'encrypt' | 'decrypt';

const applyCipher = (direction: Direction, secret: Bytes, iv: Bytes, bytes: Bytes): Promise<Bytes> =>
  natively(
    async (own) => {
      const key = await own.importKey('raw', secret, 'AES-CBC', false, [direction]);
      return new Uint8Array(await own[direction]({ name: 'AES-CBC', iv }, key, bytes));
    },
    () => applyCipherInScript(direction, secret, iv, bytes),
  );

/**
 * In pieces, so that taps and frames get their turn in between. Each begins with the last encrypted block before it.
 */
async function applyCipherInScript(
  direction: Direction,
  key: Bytes,
  iv: Bytes,
  bytes: Bytes,
): Promise<Bytes> {
  const piece = BLOCK * 4096;
  const turned: Uint8Array[] = [];
  const pause = slices();
  let before: Uint8Array = iv;
  for (let at = 0; at === 0 || at < bytes.length; at += piece) {
    const isLast = at + piece >= bytes.length;
    const given = bytes.subarray(at, at + piece);
    const result = cbc(key, before, { disablePadding: !isLast })[direction](given);
    turned.push(result);
    before = (direction === 'encrypt' ? result : given).slice(-BLOCK);
    await pause();
  }
  return joined(turned);
}

function joined(pieces: readonly Uint8Array[]): Bytes {
  const whole = new Uint8Array(sum(pieces.map((piece) => piece.length)));
  let at = 0;
  for (const piece of pieces) {
    whole.set(piece, at);
    at += piece.length;
  }
  return whole;
}

const PIECE = 60_000;

/** The JSON text of a value, in pieces that each take little time. */
function* jsonPieces(value: unknown): Generator<string> {
  if (typeof value === 'string' && value.length > PIECE) {
    yield '"';
    for (let at = 0, end = 0; at < value.length; at = end) {
      end = at + PIECE;
      // A character made of two code units isn't cut apart.
      if (/[\uD800-\uDBFF]/.test(value.charAt(end - 1))) end++;
      yield JSON.stringify(value.slice(at, end)).slice(1, -1);
    }
    yield '"';
  } else if (isRecord(value)) {
    let before = '{';
    for (const [name, field] of Object.entries(value)) {
      yield `${before}${JSON.stringify(name)}:`;
      yield* jsonPieces(field);
      before = ',';
    }
    yield before === '{' ? '{}' : '}';
  } else yield JSON.stringify(value);
}

async function jsonBytes(value: unknown): Promise<Bytes> {
  const pause = slices();
  const pieces: Uint8Array[] = [];
  for (const text of jsonPieces(value)) {
    pieces.push(bytesOf(text));
    await pause();
  }
  return joined(pieces);
}

/**
 * Works piece by piece, with taps and frames in between. In base64 three bytes are four characters, and PIECE is a
 * multiple of both.
 */
async function inPieces<T>(length: number, turn: (from: number, to: number) => T): Promise<T[]> {
  const pause = slices();
  const turned: T[] = [];
  for (let at = 0; at < length; at += PIECE) {
    turned.push(turn(at, at + PIECE));
    await pause();
  }
  return turned;
}

const base64Of = async (bytes: Bytes): Promise<string> =>
  (await inPieces(bytes.length, (from, to) => toBase64(bytes.subarray(from, to)))).join('');

const bytesOfBase64 = async (text: string): Promise<Bytes> =>
  joined(await inPieces(text.length, (from, to) => fromBase64(text.slice(from, to))));

async function readUtf8(bytes: Bytes): Promise<string> {
  const reader = new TextDecoder('utf-8', { fatal: true });
  const pieces = await inPieces(bytes.length, (from, to) =>
    reader.decode(bytes.subarray(from, to), { stream: true }),
  );
  return pieces.join('') + reader.decode();
}

export async function encryptBackup(payload: unknown, code: string, pin: string): Promise<string> {
  const key = await deriveKey(code, pin);
  const iv = crypto.getRandomValues(new Uint8Array(BLOCK));
  const locked = await applyCipher('encrypt', key, iv, await jsonBytes({ magic: MAGIC, payload }));
  return JSON.stringify({ v: 1, iv: toBase64(iv), ct: await base64Of(locked) });
}

/** How the text of every backup begins: its first three cipher blocks. */
const BEGINNING = `{"magic":"${MAGIC}","payload":{"version":1,"exportedAt"`.slice(0, 3 * BLOCK);

/**
 * Whether the key is right, told from the first blocks alone. A damaged block spoils only itself and the next one: as
 * long as any of the three reads as expected, the key is right, and a failure later on means that the copy is damaged.
 */
function fits(key: Bytes, iv: Bytes, locked: Bytes): boolean {
  const opened = cbc(key, iv, { disablePadding: true }).decrypt(locked.slice(0, BEGINNING.length));
  const text = String.fromCharCode(...opened);
  const blocks = [0, BLOCK, 2 * BLOCK].map((at) => [text, BEGINNING].map((one) => one.slice(at, at + BLOCK)));
  return blocks.some(([found, expected]) => found === expected);
}

/** Fails with one of the reasons above. */
export async function decryptBackup(blob: string, code: string, pin: string): Promise<unknown> {
  const { iv, ct } = recordOr(
    attempt<unknown>(
      () => JSON.parse(blob),
      () => null,
    ),
  );
  const [start, locked] = [fromBase64(textOr(iv)), await bytesOfBase64(textOr(ct))];
  if (start.length !== BLOCK || !locked.length || locked.length % BLOCK) return fail('bad-blob');
  const key = await deriveKey(code, pin);
  if (!fits(key, start, locked)) return fail('wrong-code-or-pin');
  let content: Record<string, unknown>;
  try {
    const opened = await applyCipher('decrypt', key, start, locked);
    content = recordOr(JSON.parse(await readUtf8(opened)));
  } catch {
    return fail('bad-blob');
  }
  const magic = textOr(content.magic);
  if (magic !== MAGIC) return fail(magic.startsWith(FORMAT) ? 'newer-version' : 'bad-blob');
  return content.payload;
}
