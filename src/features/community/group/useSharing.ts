import { useCallback, useEffect, useMemo, useRef } from 'react';
import { addDays, type DayKey, dayKey } from '#/core/days';
import { noteFailure } from '#/core/failure';
import { createQueue } from '#/core/queue';
import { readMap, readText, textOr } from '#/core/read';
import { adherenceOfAll } from '#/rules/agenda/routine';
import { defaultConsent, normalizeConsent } from '#/rules/community/codes';
import { madeFor } from '#/rules/community/purpose';
import type { CommunityConsent, CommunityMembership } from '#/rules/community/record';
import { buildProgressSnapshot } from '#/rules/community/snapshot';
import { daysDone } from '#/rules/today/feed';
import { lifeScoreOf } from '#/rules/today/lifeScore';
import type { Answer } from '#/services/community/call';
import { publishSnapshot, setDisplayName, setMemberMeta, updateConsent } from '#/services/community/groups';
import { makePrimary } from '#/services/community/primary';
import { sendWaitingCheers } from '#/services/community/waiting';
import { getDeviceId } from '#/services/device';
import { getCityRegion } from '#/services/location';
import { registerPushToken } from '#/services/notifications/mirror';
import { useApp, useAppNow, useLoaded } from '#/state/app';
import { type AppState, running } from '#/state/running';
import { createStored } from '#/storage/stored';
import type { GroupLook } from '#/ui/useGroup';
import { useToday } from '#/ui/useToday';

/** For each group, the day and the content of the last upload. */
const published = createStored<Record<string, string>>({
  key: 'gavro.community.published',
  initial: {},
  read: (stored) => readMap(stored, readText),
});

/** The week belongs to it, so that who ticks a habit after opening the group doesn't hang at 0 % until tomorrow. */
const markOf = (day: DayKey, consent: CommunityConsent, habits: AppState['habits']) =>
  [
    day,
    Object.values(consent).map(Number).join(''),
    ...(consent.effort ? [adherenceOfAll(habits, 7).pct] : []),
  ].join(' ');

const MOOD_DAYS = 28;

/** Streaks of this many days are shown to the group as milestones. */
const MARKS = [365, 100, 30, 7];

async function show(
  app: AppState,
  look: GroupLook,
  groupId: string,
  consent: CommunityConsent,
): Promise<Answer> {
  // It is uploaded once a day: with records that are still being read, the group would see no progress until tomorrow.
  await running.store.load();
  const { cheers, userId } = look;
  // Whether somebody is better or worse than two weeks ago, not than two years ago.
  const since = addDays(dayKey(), 1 - MOOD_DAYS);
  const mood = app.mood.filter(({ date, score }) => date >= since && score);
  const base = buildProgressSnapshot({ habits: app.habits, mood }, null, {
    deviceId: await getDeviceId(),
    groupId,
    streakDates: daysDone(app.doneDays, app.doneThisWeek, dayKey()),
    shareLifeScore: consent.lifeScore,
    lifeScore: consent.lifeScore ? lifeScoreOf(app).score : null,
    cheers: {
      given: cheers.filter(({ from_user }) => from_user === userId).length,
      received: cheers.filter(({ to_user }) => to_user === userId).length,
    },
  });
  const reached = MARKS.find((days) => (base.streak?.best ?? 0) >= days);
  const milestones = reached ? [{ key: `streak${reached}`, reachedAt: null }] : [];
  const shown = { ...base, milestones, mood: mood.length > 1 ? base.mood : undefined };
  const mark = markOf(dayKey(), consent, app.habits);
  const answer = await publishSnapshot(groupId, shown, consent);
  if (answer.ok) await published.set((now) => ({ ...now, [groupId]: mark }));
  return answer;
}

const zoneHere = () => textOr(Intl.DateTimeFormat().resolvedOptions().timeZone);

/** Uploads the user's location if they have allowed it; otherwise deletes an earlier one. */
async function showPlace(groupId: string, consent: CommunityConsent, mine: CommunityMembership) {
  if (!consent.location) {
    if (mine.timezone || mine.city) await setMemberMeta(groupId, { timezone: null, city: null });
    return;
  }
  const timezone = zoneHere();
  const isElsewhere = timezone !== '' && timezone !== mine.timezone;
  // Who travels to another time zone is in another city, too.
  const hasMoved = isElsewhere && Boolean(mine.timezone);
  if (isElsewhere) await setMemberMeta(groupId, { timezone, ...(hasMoved && { city: null }) });
  if (mine.city && !hasMoved) return;
  const place = await getCityRegion({ ask: false });
  const city = place?.city || place?.region;
  if (city) await setMemberMeta(groupId, { city });
}

/**
 * Uploads what the user shares with the open group: their name, their progress once a day, and their location. Returns
 * a function that changes the permissions.
 */
export function useSharing(look: GroupLook) {
  const app = useAppNow();
  const today = useToday();
  const { group, members, userId, reload, isFresh } = look;
  const mine = members.find(({ user_id }) => user_id === userId);
  const consent = mine ? normalizeConsent(mine.consent) : defaultConsent();
  const latest = useRef(look);
  latest.current = look;
  const groupId = group?.id;
  const inTurn = useRef(createQueue()).current;
  const { habits } = useApp();
  const isRead = useLoaded('habits');
  const mark = useMemo(() => markOf(today, consent, habits), [today, consent, habits]);
  const isThere = Boolean(mine && groupId && isFresh);

  useEffect(() => {
    if (isThere && groupId) void registerPushToken();
  }, [isThere, groupId]);

  const { cheers } = look;
  // biome-ignore lint/correctness/useExhaustiveDependencies: whenever the group was read there is a connection
  useEffect(() => {
    if (isThere) void sendWaitingCheers().catch(noteFailure);
  }, [isThere, cheers]);

  const isMember = mine !== undefined;
  useEffect(() => {
    // The home shows the friends, not the group of a shopping list. After erasing everything in another tab, this page
    // may still show the former user's group.
    if (isMember && group && !madeFor(group)) void makePrimary(group);
  }, [isMember, group]);

  const name = textOr(app.user.name, '', 40);
  useEffect(() => {
    if (isThere && groupId && name && mine && mine.display_name !== name) void setDisplayName(groupId, name);
  }, [isThere, groupId, name, mine]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: once a day, and when something else may be seen
  useEffect(() => {
    if (!isThere || !isRead || !groupId || !mine) return;
    void (async () => {
      if ((await published.get())[groupId] !== mark) await show(app, latest.current, groupId, consent);
      await showPlace(groupId, consent, mine);
    })().catch(noteFailure);
  }, [isThere, isRead, groupId, mark]);

  /**
   * If a permission is withdrawn, the data is deleted before the switch changes. Quick taps are sent in their order, so
   * that the last one counts.
   */
  const change = useCallback(
    (next: CommunityConsent): Promise<Answer> =>
      inTurn(async () => {
        if (!groupId) return { ok: false, error: 'bad-args' };
        const shown = await show(app, latest.current, groupId, next);
        const saved = shown.ok ? await updateConsent(groupId, next) : shown;
        await reload();
        return saved;
      }),
    [app, groupId, reload, inTurn],
  );
  return { consent, change, mine };
}
