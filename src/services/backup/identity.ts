import { createStored, type Stored } from '#/storage/stored';
import { uuid } from '../device';

/** Without letters and digits that are taken for each other. */
const SYMBOLS = 'ABCDEFGHJKMNPQRSTUVWXYZ23456789';
const PREFIX = 'GAVRO';
const GROUPS = 3;
const GROUP = 4;

/** How long a whole code is, prefix and hyphens included. */
export const CODE_LENGTH = PREFIX.length + GROUPS * (GROUP + 1);

const stored = (key: string) =>
  createStored<string | null>({ key, initial: null, bare: true, read: (text) => String(text) || null });

export const CODE_KEY = '@gavro:recoveryCode';
const userId = stored('@gavro:userId');
const recoveryCode = stored(CODE_KEY);

/** The first caller makes it. What is stored already stays, also when the device answers late. */
async function readOrMake(value: Stored<string | null>, make: () => string): Promise<string> {
  const known = await value.get();
  if (known) return known;
  const made = make();
  await value.set((now) => now || made);
  return value.peek() || made;
}

/** The random id of this user, for what is shared and backed up. */
export const getUserId = (): Promise<string> => readOrMake(userId, uuid);
/** With the user's PIN it locks and finds their backup. Only the user ever sees it. */
export const getRecoveryCode = (): Promise<string> => readOrMake(recoveryCode, makeRecoveryCode);

/** The same where there is one already. */
export const knownRecoveryCode = (): Promise<string | null> => recoveryCode.get();

export const peekUserId = (): string | null => userId.peek();
export const peekRecoveryCode = (): string | null => recoveryCode.peek();

/** Every symbol is as likely as any other: bytes beyond the last full round of the alphabet are drawn again. */
function randomSymbol(): string {
  const fair = 256 - (256 % SYMBOLS.length);
  for (;;) {
    const [byte = fair] = crypto.getRandomValues(new Uint8Array(1));
    if (byte < fair) return SYMBOLS[byte % SYMBOLS.length]!;
  }
}

export function makeRecoveryCode(): string {
  const group = () => Array.from({ length: GROUP }, randomSymbol).join('');
  return [PREFIX, ...Array.from({ length: GROUPS }, group)].join('-');
}

/** A typed code in its own form, whatever its letter case and grouping. Empty when nothing usable was typed. */
export function normalizeRecoveryCode(typed: unknown): string {
  const symbols = String(typed ?? '')
    .toUpperCase()
    .replace(/[^A-Z0-9]/g, '');
  if (!symbols) return '';
  const own = symbols.startsWith(PREFIX) ? symbols.slice(PREFIX.length) : symbols;
  const groups = own.match(/.{1,4}/g) ?? [];
  return `${PREFIX}-${groups.slice(0, GROUPS).join('-')}`;
}

/** Takes over the identity of a restored backup. False when the device could not keep it. */
export async function claimIdentity(claimed: { userId?: string; recoveryCode?: string }): Promise<boolean> {
  if (claimed.userId && !(await userId.set(claimed.userId))) return false;
  return !claimed.recoveryCode || recoveryCode.set(claimed.recoveryCode);
}
