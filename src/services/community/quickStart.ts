import { numberOr, readAbove0, readNumber, textOr } from '#/core/read';
import type { TextPair } from '#/i18n/pick';
import { madeFor } from '#/rules/community/purpose';
import type { CommunityGroup, CommunityItem } from '#/rules/community/record';
import type { Answer } from './call';
import { createGroup, listMyGroups } from './groups';
import { createItem } from './items';
import { makePrimary, primaryGroup } from './primary';

/** The user's groups, newest first. */
export const myGroups = async (): Promise<{ ok: boolean; groups: CommunityGroup[] }> => {
  const { ok, groups } = await listMyGroups();
  return { ok, groups };
};

/**
 * The group that something is shared with from elsewhere: the one they last opened, else the newest. One that was made
 * for a shopping list or a couple's money is only taken where there is no other.
 */
export async function groupToShareWith(): Promise<{ ok: boolean; group: CommunityGroup | null }> {
  const { ok, groups } = await myGroups();
  const primary = await primaryGroup.get();
  const friends = groups.filter((one) => !madeFor(one));
  const choice = friends.length ? friends : groups;
  const group = choice.find(({ id }) => id === primary?.groupId) ?? choice[0] ?? null;
  if (group && group.id !== primary?.groupId) await makePrimary(group);
  return { ok, group };
}

export async function quickCreateGroup(name: unknown, alias: unknown, id?: string) {
  const made = await createGroup({ id, name: textOr(name, '', 80), alias: textOr(alias, '', 40) });
  if (made.ok) await makePrimary(made.group);
  return made;
}

/** Half-way and the whole: each opens once everybody has put something in. */
export const GOAL_MILESTONES = [
  { at: 50, needsAll: true },
  { at: 100, needsAll: true },
];

type Goal = { id?: string; title?: unknown; target?: unknown; currency?: string };

export async function startSavingsGoal(
  groupId: string,
  { id, title, target, currency }: Goal,
): Promise<Answer<{ item: CommunityItem }>> {
  const name = textOr(title, '', 120);
  if (!groupId || !name) return { ok: false, error: 'bad-args' };
  const payload = {
    target: Math.max(1, numberOr(target, 0) || 100),
    milestones: GOAL_MILESTONES,
    ...(currency && { currency }),
  };
  return createItem(groupId, { id, type: 'goal', title: name, payload });
}

type Challenge = {
  id?: string;
  title?: unknown;
  minPerMember?: unknown;
  metric?: unknown;
  template?: unknown;
  targetSteps?: unknown;
  minFastHours?: unknown;
  /** For a challenge made from the user's own plan. */
  fromPlan?: boolean;
  titleI18n?: TextPair;
};

export async function startChallenge(
  groupId: string,
  { id, title, minPerMember, fromPlan, titleI18n, ...how }: Challenge,
): Promise<Answer<{ item: CommunityItem }>> {
  const name = textOr(title, '', 120);
  if (!groupId || !name) return { ok: false, error: 'bad-args' };
  const words = { metric: textOr(how.metric, '', 40), template: textOr(how.template, '', 40) };
  const numbers = { targetSteps: readAbove0(how.targetSteps), minFastHours: readAbove0(how.minFastHours) };
  const payload = {
    minPerMember: Math.max(1, readNumber(minPerMember) || 3),
    ...Object.fromEntries(Object.entries({ ...words, ...numbers }).filter(([, value]) => value)),
    ...(fromPlan && { fromPlan, titleI18n }),
  };
  return createItem(groupId, { id, type: 'challenge', title: name, payload });
}
