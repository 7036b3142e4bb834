import { randomUUID } from 'node:crypto';
import type { Caller, Database } from './database';
import { Refusal } from './refusal';
import { makeToken, readToken } from './token';

const HOUR = 3600;

export function authService(db: Database, secret: string) {
  async function sessionOf(userId: string, iss: string) {
    const refreshToken = randomUUID();
    await db.asOwner((step) =>
      step.query('insert into auth.refresh_tokens (token, user_id) values ($1, $2)', [refreshToken, userId]),
    );
    return {
      access_token: makeToken(
        secret,
        { iss, sub: userId, role: 'authenticated', aud: 'authenticated' },
        HOUR,
      ),
      token_type: 'bearer',
      expires_in: HOUR,
      expires_at: Math.floor(Date.now() / 1000) + HOUR,
      refresh_token: refreshToken,
      user: userOf(userId),
    };
  }

  const userOf = (id: string) => ({
    id,
    aud: 'authenticated',
    role: 'authenticated',
    is_anonymous: true,
    app_metadata: {},
    user_metadata: {},
  });

  async function signUp(iss: string) {
    const { rows } = await db.asOwner((step) =>
      step.query<{ id: string }>('insert into auth.users default values returning id'),
    );
    return sessionOf(rows[0]!.id, iss);
  }

  /** Each refresh token can only be used once. */
  async function refresh(token: unknown, iss: string) {
    const { rows } = await db.asOwner((step) =>
      step.query<{ user_id: string }>('delete from auth.refresh_tokens where token = $1 returning user_id', [
        token,
      ]),
    );
    if (!rows[0])
      throw new Refusal(400, { error_code: 'refresh_token_not_found', msg: 'Invalid Refresh Token' });
    return sessionOf(rows[0].user_id, iss);
  }

  return {
    /** Requests with only the public key are anonymous. A token with a wrong signature is refused. */
    callerOf(request: Request): Caller {
      const bearer = request.headers.get('authorization')?.replace(/^Bearer /i, '');
      if (!bearer || bearer === request.headers.get('apikey')) return { role: 'anon' };
      const claims = readToken(secret, bearer);
      if (!claims) throw new Refusal(401, { code: 'PGRST301', message: 'JWT expired or not valid' });
      return { role: 'authenticated', sub: String(claims.sub), iss: String(claims.iss) };
    },

    async answer(request: Request, path: string, caller: Caller): Promise<Response> {
      const { searchParams, origin } = new URL(request.url);
      const issuer = `${origin}/auth/v1`;
      if (path === 'signup') return Response.json(await signUp(issuer));
      if (path === 'token' && searchParams.get('grant_type') === 'refresh_token') {
        const { refresh_token } = (await request.json()) as { refresh_token?: unknown };
        return Response.json(await refresh(refresh_token, issuer));
      }
      if (path === 'user' && caller.role === 'authenticated') return Response.json(userOf(caller.sub));
      if (path === 'logout') return new Response(null, { status: 204 });
      throw new Refusal(404, { msg: `No such service: ${path}` });
    },
  };
}
