import { attempt, numberOr, recordOr, textOr } from '#/core/read';
import { keyValue } from '#/platform/keyValue';
import { FORMER_SESSION } from '#/storage/keys';
import { connect, getClient, isCommunityConfigured, sessionKey } from './backend';

// After erasing everything, or restoring somebody else's copy, the backend still has the former user's pushes and would
// send them to this phone. Only their own session may delete them, so it is kept until there is a connection. It is
// used for nothing else, and backups leave it out.

/** A stored session: whose it is, and until when. */
function readSession(text: string | null | undefined) {
  const session = recordOr(
    attempt<unknown>(
      () => JSON.parse(text ?? ''),
      () => null,
    ),
  );
  return { user: textOr(recordOr(session.user).id), until: numberOr(session.expires_at, 0) };
}

export type Succession = {
  /** What to write in the same step as the new records. */
  texts: Record<string, string>;
  /** The key of a kept session whose user is back on this phone: it must not be ended any more. */
  back: string | null;
  isSameUser: boolean;
};

export const SAME_USER: Succession = { texts: {}, back: null, isSameUser: true };

/**
 * Works out who is signed in next: nobody after erasing, or the user whose session a restored copy contains. Of two
 * sessions of the same user the newer one counts, since the older one can't be renewed any more.
 */
export async function succession(copy: Readonly<Record<string, string>> = {}): Promise<Succession> {
  if (!isCommunityConfigured()) return SAME_USER;
  const brought = copy[sessionKey()];
  const here = await keyValue.get(sessionKey());
  const [leaving, next] = [readSession(here).user, readSession(brought).user];
  const isSameUser = leaving === next;
  const texts: Record<string, string> = {};
  if (here && leaving && !isSameUser) texts[FORMER_SESSION + leaving] = here;
  if (!brought || !next) return { texts, back: null, isSameUser };
  const back = FORMER_SESSION + next;
  const known = [brought, isSameUser ? here : null, await keyValue.get(back)].filter((text) => text !== null);
  known.sort((a, b) => readSession(b).until - readSession(a).until);
  return { texts: { ...texts, [sessionKey()]: known[0]! }, back, isSameUser };
}

const PUSHES = ['scheduled_pushes', 'community_push_tokens'];

async function endSession(key: string): Promise<boolean> {
  const former = connect(key);
  const user = (await former.auth.getSession()).data.session?.user.id;
  // The library has removed a session that can't be renewed; without a connection it is still there.
  if (!user) return (await keyValue.get(key)) === null;
  for (const table of PUSHES) {
    const { error } = await former.from(table).delete().eq('user_id', user);
    if (error) return false;
  }
  await keyValue.remove(key);
  return true;
}

/** Deletes what former sessions have left at the backend. Answers whether nothing is left to do. */
export async function endFormerSessions(): Promise<boolean> {
  if (!getClient()) return true;
  const ended: boolean[] = [];
  for (const key of await keyValue.keys(FORMER_SESSION)) ended.push(await endSession(key));
  return ended.every(Boolean);
}
