import { findFeedItem, PLAIN_MOMENT, sanitizeMomentText } from '#/rules/community/moments';
import type { CommunityItem, CommunityItemEntry } from '#/rules/community/record';
import type { Answer } from './call';
import { addItemEntry, createItem, fetchItems } from './items';

export type Moment = { id?: string; text: string; emoji?: string; source?: string };

async function lookForBoard(groupId: string): Promise<Answer<{ board: CommunityItem | null }>> {
  const { ok, error = 'unknown', items } = await fetchItems(groupId, { types: ['feed'] });
  return ok ? { ok, board: findFeedItem(items) } : { ok, error };
}

/** The group's board; made when there is none, unless another member makes it at the same moment. */
async function boardOf(groupId: string): Promise<Answer<{ board: CommunityItem }>> {
  const known = await lookForBoard(groupId);
  if (!known.ok) return known;
  if (known.board) return { ok: true, board: known.board };
  const made = await createItem(groupId, { type: 'feed', title: 'feed' });
  if (made.ok) return { ok: true, board: made.item };
  const found = await lookForBoard(groupId);
  return found.ok && found.board ? { ok: true, board: found.board } : made;
}

/** Tells a group something. Sent again under the same `id`, it stands there once. */
export async function postMoment(
  groupId: string,
  { id, text, emoji = PLAIN_MOMENT, source }: Moment,
): Promise<Answer<{ entry?: CommunityItemEntry }>> {
  const said = sanitizeMomentText(text);
  if (!said || !groupId) return { ok: false, error: 'bad-args' };
  const found = await boardOf(groupId);
  if (!found.ok) return found;
  const value = { text: said, emoji, ...(source && { source }) };
  return addItemEntry(found.board.id, groupId, 'moment', value, { id });
}
