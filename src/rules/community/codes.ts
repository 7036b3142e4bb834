import { fromBase64, toBase64 } from '#/core/base64';
import { attempt, recordOr, textOr } from '#/core/read';
import type { SavedPlan } from '#/rules/plan/record';
import { CONSENT_KEYS, type CommunityConsent } from './record';

/** Nothing is shared until the member says so. */
export const defaultConsent = (): CommunityConsent =>
  Object.fromEntries(CONSENT_KEYS.map((key) => [key, false])) as CommunityConsent;

export function normalizeConsent(value: unknown): CommunityConsent {
  const given = recordOr(value);
  return Object.fromEntries(CONSENT_KEYS.map((key) => [key, Boolean(given[key])])) as CommunityConsent;
}

/** Without the letters and digits that are taken for one another. */
export const CODE_LETTERS = 'ABCDEFGHJKMNPQRSTUVWXYZ23456789';
export const CODE_LENGTH = 7;

/** The code by which others join a group. The backend makes sure that there is no second one. */
export function shortJoinCode(): string {
  let code = '';
  while (code.length < CODE_LENGTH) {
    // Bytes beyond the last whole alphabet would make some letters likelier than others.
    for (const byte of crypto.getRandomValues(new Uint8Array(16))) {
      if (byte < 248 && code.length < CODE_LENGTH) code += CODE_LETTERS[byte % CODE_LETTERS.length];
    }
  }
  return code;
}

const IN_QR = /^gavro:join:/i;
export const qrTextOf = (code: string): string => `gavro:join:${code}`;

/** A code in the middle of a sentence stands in capitals, as invitations write it: "El código es XRR28T2." */
const IN_WORDS = new RegExp(`(?<![\\p{L}\\d])[${CODE_LETTERS}]{${CODE_LENGTH}}(?![\\p{L}\\d])`, 'gu');

/**
 * The join code in whatever was read or pasted: the code itself, a QR text, an invitation's link, or else the last word
 * that looks like one. Null without one.
 */
export function readJoinCode(text: unknown): string | null {
  const said = textOr(text);
  const told = /[?&]code=([^&#\s]+)/.exec(said)?.[1] ?? said.replace(IN_QR, '');
  const code = told.replace(/[\s-]/g, '').toUpperCase();
  return code.length >= 6 && code.length <= 8 && [...code].every((letter) => CODE_LETTERS.includes(letter))
    ? code
    : (said.match(IN_WORDS)?.at(-1) ?? null);
}

/** The part of a saved plan that may leave the phone: what is to be done, and not who does it or how far they are. */
export const sharedPlanFromSavedPlan = ({ kind, title, sections, steps }: SavedPlan) => ({
  kind,
  title,
  sections,
  steps: steps.map(({ task, minutes }) => ({ task, ...(minutes && { minutes }) })),
});

/** Any plain value as letters that fit into a link; "" for what can't be written. */
export const encodeShare = (value: unknown): string =>
  attempt(
    () => {
      const bytes = new TextEncoder().encode(JSON.stringify(value ?? null));
      return toBase64(bytes).replaceAll('+', '-').replaceAll('/', '_').replace(/=+$/, '');
    },
    () => '',
  );

/** The value of such a text, or null. */
export const decodeShare = (code: unknown): unknown =>
  typeof code === 'string' && code.trim()
    ? attempt<unknown>(
        () => {
          const bytes = fromBase64(code.replaceAll('-', '+').replaceAll('_', '/'));
          return JSON.parse(new TextDecoder('utf-8', { fatal: true }).decode(bytes));
        },
        () => null,
      )
    : null;
