import {
  addDays,
  DAY,
  type DayKey,
  dayKey,
  dayOf,
  daysBetween,
  lastDays,
  readDate,
  twoDigits,
} from '#/core/days';
import { oneOf, textOr } from '#/core/read';
import { rank } from '#/core/stats';
import type {
  CheckinDay,
  CommunityCheckin,
  CommunityCheer,
  CommunityGroup,
  CommunityItem,
  CommunityItemEntry,
  CommunityMembership,
} from './record';

// How alive a group is, by its small daily signs.

export const yesterdayKeyOf = (today: DayKey = dayKey()): DayKey => addDays(today, -1);

type Days = readonly CheckinDay[];

/** Who was there on each day. */
function byDay(checkins: Days, members?: ReadonlySet<string>): Map<DayKey, Set<string>> {
  const days = new Map<DayKey, Set<string>>();
  for (const { user_id, date_key } of checkins) {
    if (!user_id || !date_key || (members && !members.has(user_id))) continue;
    days.set(date_key, (days.get(date_key) ?? new Set()).add(user_id));
  }
  return days;
}

const idsOf = (members: readonly string[]) => new Set(members.filter(Boolean));

/** Days in a row up to today, or up to yesterday while today is still open. */
function runUntil(counts: (day: DayKey) => boolean, today: DayKey): number {
  let day = counts(today) ? today : addDays(today, -1);
  let run = 0;
  for (; counts(day); day = addDays(day, -1)) run++;
  return run;
}

export type CoupleStreakState = { current: number; bothToday: boolean; alive: boolean };

/** Days in a row on which both were there. */
export function coupleStreak(
  checkins: Days,
  memberIds: readonly string[] = [],
  today: DayKey = dayKey(),
): CoupleStreakState {
  const members = idsOf(memberIds);
  const days = byDay(checkins, members);
  const isWhole = (day: DayKey) => members.size > 1 && days.get(day)?.size === members.size;
  const current = runUntil(isWhole, today);
  return { current, bothToday: isWhole(today), alive: current > 0 };
}

export type TeamStreakState = { current: number; longest: number; graceLeft: number; alive: boolean };

/** A day counts for a team when this share of it was there. */
const QUORUM = 0.6;

/**
 * Days on which enough of the team were there; short gaps are forgiven. The longest run bridges each of them, the
 * running one has a single allowance for all.
 */
export function teamStreak(
  checkins: Days,
  memberIds: readonly string[] = [],
  { graceMisses: grace = 1, today = dayKey() }: { graceMisses?: number; today?: DayKey } = {},
): TeamStreakState {
  const members = idsOf(memberIds);
  const days = byDay(checkins, members);
  if (!members.size || !days.size) return { current: 0, longest: 0, graceLeft: grace, alive: false };
  const quorum = Math.max(1, Math.ceil(members.size * QUORUM));
  const isAlive = (day: DayKey) => (days.get(day)?.size ?? 0) >= quorum;

  const known = [...days.keys()].sort();
  let [longest, run, misses] = [0, 0, 0];
  for (const day of lastDays(known.at(-1)!, daysBetween(known[0]!, known.at(-1)!) + 1)) {
    if (isAlive(day)) {
      [run, misses] = [run + 1, 0];
      longest = Math.max(longest, run);
    } else if (++misses > grace) [run, misses] = [0, 0];
  }

  const start = [today, addDays(today, -1)].find(isAlive);
  let [current, graceLeft] = [0, grace];
  for (let day = start; day; day = addDays(day, -1)) {
    if (isAlive(day)) current++;
    else if (graceLeft-- === 0) break;
  }
  return {
    current,
    longest: Math.max(longest, current),
    graceLeft: Math.max(0, graceLeft),
    alive: current > 0,
  };
}

/** The streak as a group of its kind counts it. */
export const groupStreak = (
  kind: CommunityGroup['kind'] | undefined,
  checkins: Days,
  memberIds: readonly string[],
  today: DayKey = dayKey(),
): number =>
  kind === 'pair'
    ? coupleStreak(checkins, memberIds, today).current
    : teamStreak(checkins, memberIds, { today }).current;

export type WeeklyDigestSummary = {
  checkins: number;
  activeMembers: number;
  activeDays: number;
  streak: number;
  highlight: string;
  celebration: string;
  achievements: { icon: string; text: string }[];
  shareText: string;
};

type DigestOptions = {
  now?: Date;
  lang?: 'es' | 'en';
  cheers?: readonly CommunityCheer[];
  /** Who is in the group. Without them nobody knows whether everybody showed up. */
  memberIds?: readonly string[];
  /** The streak as the group counts it; by default days on which anybody was there. */
  streak?: number;
};

/** The week of a group in figures, and in words that can be shared. Null for a week without anyone. */
export function weeklyDigest(
  group: Pick<CommunityGroup, 'kind'> | null,
  rows: Days,
  { now = new Date(), lang = 'es', cheers = [], memberIds = [], streak: known }: DigestOptions = {},
): WeeklyDigestSummary | null {
  const today = dayKey(now);
  const week = new Set(lastDays(today, 7));
  const recent = rows.filter(({ user_id, date_key }) => user_id && week.has(date_key));
  if (!recent.length) return null;
  const say = (es: string, en: string) => (lang === 'en' ? en : es);
  const isPair = group?.kind === 'pair';
  const days = byDay(recent);
  const checkins = recent.length;
  const activeDays = days.size;
  const active = new Set(recent.map(({ user_id }) => user_id));
  const activeMembers = active.size;
  const isEverybody = memberIds.length > 1 && memberIds.every((id) => active.has(id));
  const anyone = (day: DayKey) => days.has(day);
  const streak = known ?? Math.min(7, runUntil(anyone, today));
  const who = isPair ? say('vosotros dos', 'you two') : say('este equipo', 'this crew');
  const place = isPair ? say('nosotros', 'us') : say('nuestro grupo', 'our group');
  const given = cheers.filter(({ created_at }) => {
    const age = now.getTime() - Date.parse(created_at);
    return age >= 0 && age <= 7 * DAY;
  }).length;

  const highlight =
    streak >= 3
      ? say(`${streak} días seguidos apareciendo juntos.`, `${streak} days in a row showing up together.`)
      : isEverybody
        ? say(
            `Todos aparecieron — ${memberIds.length} mantuvisteis el ritmo.`,
            `Everyone showed up — ${memberIds.length} of you kept the rhythm.`,
          )
        : activeDays >= 3
          ? say(`${activeDays} de siete días con vida.`, `${activeDays} of seven days alive.`)
          : say(
              'Una chispa en siete días — cada check-in cuenta.',
              'A spark in seven days — every check-in counts.',
            );
  const celebration =
    streak >= 7
      ? say(`¡Una semana entera, ${who}! 🎉`, `A full week, ${who}! 🎉`)
      : checkins >= 5
        ? say(
            `${checkins} momentos compartidos en siete días. Hay que celebrarlo 🎉`,
            `${checkins} moments shared in seven days. Worth celebrating 🎉`,
          )
        : say(
            'Pasos pequeños, juntos. Orgullosos de estos siete días 💚',
            'Small steps, together. Proud of these seven days 💚',
          );
  const achievements = [
    streak >= 7 && { icon: 'flame', text: say('Una semana entera viva 🔥', 'A full week alive 🔥') },
    streak >= 3 &&
      streak < 7 && { icon: 'flame', text: say(`Racha de ${streak} días`, `${streak}-day streak`) },
    activeDays >= 5 && {
      icon: 'calendar',
      text: say(`${activeDays} días activos`, `${activeDays} active days`),
    },
    checkins >= 10 && {
      icon: 'sparkles',
      text: say(`${checkins} check-ins en siete días`, `${checkins} check-ins in seven days`),
    },
    activeMembers >= 2 &&
      !isPair && {
        icon: 'people',
        text: say(`${activeMembers} mantuvisteis el ritmo`, `${activeMembers} kept the rhythm`),
      },
    given >= 3 && { icon: 'heart', text: say(`${given} ánimos repartidos 💚`, `${given} cheers shared 💚`) },
  ];
  const [one, lasting] = [checkins === 1, streak > 0];
  const daysInARow = streak === 1 ? '1 día' : `${streak} días`;
  return {
    checkins,
    activeMembers,
    activeDays,
    streak,
    highlight,
    celebration,
    achievements: achievements.filter((one) => one !== false).slice(0, 4),
    shareText: say(
      `Siete días de ${place}: ${checkins} check-in${one ? '' : 's'}${lasting ? ` y racha de ${daysInARow}` : ''}. ${celebration} — vía TOLVEX`,
      `Seven days of ${place}: ${checkins} check-in${one ? '' : 's'}${lasting ? `, ${streak}-day streak` : ''}. ${celebration} — via TOLVEX`,
    ),
  };
}

/** On which days somebody did something here, beside checking in: who cheers others or calls a meeting isn't missing. */
export const daysOfDeeds = ({
  entries,
  items,
  cheers,
}: {
  entries: readonly CommunityItemEntry[];
  items: readonly CommunityItem[];
  cheers: readonly CommunityCheer[];
}): CheckinDay[] =>
  [
    ...entries.map((entry) => [entry.user_id, entry.created_at] as const),
    ...items.map((item) => [item.created_by, item.created_at] as const),
    ...cheers.map((cheer) => [cheer.from_user, cheer.created_at] as const),
  ].flatMap(([user_id, at]) => {
    const date_key = dayOf(at);
    return date_key ? [{ user_id, date_key }] : [];
  });

export type DormantMember = {
  userId: string;
  displayName: string;
  lastSeen: DayKey | null;
  idleDays: number;
};

type DormantOptions = { myUid?: string | null; dormantDays?: number; now?: Date };

/** Who has gone quiet, the longest first. Who was never there is so since joining; newcomers are given time. */
export function dormantMembers(
  members: readonly CommunityMembership[],
  checkins: Days,
  { myUid, dormantDays: threshold = 3, now = new Date() }: DormantOptions = {},
): DormantMember[] {
  const nowMs = now.getTime();
  const lastDay = new Map<string, DayKey>();
  for (const { user_id, date_key } of checkins)
    if (date_key > (lastDay.get(user_id) ?? '')) lastDay.set(user_id, date_key);
  const quiet = members.flatMap(({ user_id, display_name, joined_at }): DormantMember[] => {
    const here = nowMs - Date.parse(joined_at);
    if (!user_id || user_id === myUid || here < threshold * DAY) return [];
    const lastSeen = lastDay.get(user_id) ?? null;
    const noon = readDate(`${lastSeen}T12:00`)?.getTime();
    const idleDays = Math.floor((noon ? nowMs - noon : here) / DAY);
    return idleDays < threshold
      ? []
      : [{ userId: user_id, displayName: textOr(display_name, '', 40), lastSeen, idleDays }];
  });
  return rank(quiet, ({ idleDays }) => idleDays).slice(0, 8);
}

export type QuestionGateState = {
  iAnswered: boolean;
  myAnswer: string | null;
  partnerAnswers: { userId: string; answer: string }[];
  partnerAnsweredCount: number;
};

/** The question of the day: what others have said is seen by whoever has answered too. */
export function questionGate(
  checkins: readonly CommunityCheckin[],
  myUid: string | null,
  day: DayKey,
): QuestionGateState {
  const answers = checkins.filter(({ kind, date_key }) => kind === 'question' && date_key === day);
  const mine = answers.find(({ user_id }) => user_id === myUid);
  const others = answers.filter((answer) => answer !== mine);
  return {
    iAnswered: mine !== undefined,
    myAnswer: mine ? textOr(mine.value.answer) : null,
    partnerAnswers: mine
      ? others.map(({ user_id, value }) => ({ userId: user_id, answer: textOr(value.answer) }))
      : [],
    partnerAnsweredCount: others.length,
  };
}

export const moodToday = (checkins: readonly CommunityCheckin[], day: DayKey): Record<string, string> =>
  Object.fromEntries(
    checkins
      .filter(({ kind, date_key }) => kind === 'mood' && date_key === day)
      .map(({ user_id, value }) => [user_id, textOr(value.emoji, '', 8)]),
  );

/** All thanks of a day together. */
export const GRATITUDE_LENGTH = 2000;

/** What somebody was grateful for on a day; several thanks are a line each. */
export const gratitudeOf = (
  checkins: readonly CommunityCheckin[],
  userId: string | null,
  day: DayKey,
): string => {
  const given = checkins.find(
    ({ kind, user_id, date_key }) => kind === 'gratitude' && user_id === userId && date_key === day,
  );
  return textOr(given?.value.text);
};

/** What others were grateful for on one of two days. */
export const gratitudeForMe = (
  checkins: readonly CommunityCheckin[],
  myUid: string | null,
  ...days: DayKey[]
): { from: string; text: string; dateKey: DayKey }[] =>
  checkins
    .filter(
      ({ kind, user_id, date_key }) => kind === 'gratitude' && user_id !== myUid && days.includes(date_key),
    )
    .map(({ user_id, value, date_key }) => ({
      from: user_id,
      text: textOr(value.text, '', GRATITUDE_LENGTH),
      dateKey: date_key,
    }));

export type CheersTally = {
  total: number;
  forMe: number;
  forMeByKind: Partial<Record<CommunityCheer['kind'], number>>;
  latestForMe: CommunityCheer[];
};

export function cheersSummary(
  cheers: readonly CommunityCheer[],
  myUid: string | null,
  { sinceMs = 0 }: { sinceMs?: number } = {},
): CheersTally {
  const recent = cheers.filter(({ created_at }) => Date.parse(created_at) >= sinceMs);
  const mine = recent.filter(({ to_user }) => to_user && to_user === myUid);
  const forMeByKind: CheersTally['forMeByKind'] = {};
  for (const { kind } of mine) forMeByKind[kind] = (forMeByKind[kind] ?? 0) + 1;
  return { total: recent.length, forMe: mine.length, forMeByKind, latestForMe: mine.slice(-3) };
}

export type PartnerSkyReading = {
  hour: number;
  minute: number;
  hhmm: string;
  phase: 'night' | 'morning' | 'afternoon' | 'evening';
  icon: 'moon' | 'sunny' | 'partly-sunny' | 'cloudy-night';
};

/** What time it is where a member is; null for a zone that this phone doesn't know. */
export function partnerSky(timeZone: string | null, now: Date = new Date()): PartnerSkyReading | null {
  if (!timeZone) return null;
  try {
    const parts = new Intl.DateTimeFormat('en-GB', {
      timeZone,
      hour: '2-digit',
      minute: '2-digit',
      hour12: false,
    }).formatToParts(now);
    const part = (type: string) => Number(parts.find((one) => one.type === type)?.value);
    const [hour, minute] = [part('hour') % 24, part('minute')];
    if (!Number.isFinite(hour + minute)) return null;
    const hhmm = [hour, minute].map(twoDigits).join(':');
    const [phase, icon] =
      hour < 6 || hour > 22
        ? (['night', 'moon'] as const)
        : hour < 12
          ? (['morning', 'sunny'] as const)
          : hour < 19
            ? (['afternoon', 'partly-sunny'] as const)
            : (['evening', 'cloudy-night'] as const);
    return { hour, minute, hhmm, phase, icon };
  } catch {
    return null;
  }
}

export const STATUS_KINDS = ['sleeping', 'busy', 'free', 'missing_you'] as const;
export type StatusKind = (typeof STATUS_KINDS)[number];

/** What a member says of themselves just now; it lapses by itself. */
export const statusNow = (
  member: Pick<CommunityMembership, 'status' | 'status_until'> | null | undefined,
  now: Date = new Date(),
): StatusKind | null =>
  Date.parse(member?.status_until ?? '') > now.getTime() ? oneOf(member?.status, STATUS_KINDS, null) : null;
