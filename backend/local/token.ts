import { createHmac, timingSafeEqual } from 'node:crypto';

const encode = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url');
const sign = (secret: string, text: string) => createHmac('sha256', secret).update(text).digest('base64url');

/** A signed token (JWT, HS256), in the same format as that of the hosted service. */
export function makeToken(secret: string, claims: object, seconds: number): string {
  const now = Math.floor(Date.now() / 1000);
  const text = `${encode({ alg: 'HS256', typ: 'JWT' })}.${encode({ ...claims, iat: now, exp: now + seconds })}`;
  return `${text}.${sign(secret, text)}`;
}

/** The content of a token, or null if the signature is wrong or the token has expired. */
export function readToken(secret: string, token: string): Record<string, unknown> | null {
  const [head, body, signature] = token.split('.');
  if (!head || !body || !signature) return null;
  const [given, right] = [Buffer.from(signature), Buffer.from(sign(secret, `${head}.${body}`))];
  if (given.length !== right.length || !timingSafeEqual(given, right)) return null;
  const claims = JSON.parse(Buffer.from(body, 'base64url').toString()) as { exp?: number };
  return (claims.exp ?? 0) * 1000 > Date.now() ? claims : null;
}
