import { type DayKey, dayOf } from '#/core/days';
import { own } from '#/core/read';
import { cut } from '#/core/text';
import type { Pair } from '#/i18n/pick';
import { resolveBiText } from '#/rules/today/activity';
import { type ActivityLogEntry, dayOfActivity } from '#/rules/today/record';
import type { CommunityItem, CommunityItemEntry, CommunityMembership } from './record';
import { inTime } from './when';

export type MomentSource = { emoji: string; title: Required<Pair> & { en: string } };

const source = (emoji: string, es: string, en: string): MomentSource => ({ emoji, title: { es, en } });

/** What somebody has done in the app that is worth telling others, by its name in the activity log. */
export const MOMENT_SOURCES: Readonly<Record<string, MomentSource>> = {
  'habits.complete': source('✅', 'Hábito cumplido', 'Habit done'),
  'water.glass.add': source('💧', 'Hidratación al día', 'Hydration on track'),
  'breathing.session.complete': source('🌬️', 'Sesión de respiración', 'Breathing session'),
  'meditation.session.complete': source('🧘', 'Meditación hecha', 'Meditation done'),
  'exercise.session': source('💪', 'Entrenamiento completado', 'Workout completed'),
  'exercise.day.complete': source('💪', 'Día de entreno cumplido', 'Training day done'),
  'fasting.fast.start': source('⏳', 'Ayuno en marcha', 'Fast under way'),
  'fasting.completed': source('✅', 'Ayuno completado', 'Fast completed'),
  'goals.complete': source('🎯', 'Meta lograda', 'Goal reached'),
  'journal.complete': source('📖', 'Diario escrito', 'Journal written'),
  'meals.log': source('🍽️', 'Comida registrada', 'Meal logged'),
  'selfcare.step.complete': source('🌸', 'Autocuidado hecho', 'Self-care done'),
  'debt.cleared': source('🎉', 'Deuda saldada', 'Debt paid off'),
  'wellness.weekly': source('🌿', 'Su semana', 'Their week'),
  'budget.rebalanced': source('⚖️', 'Presupuesto ajustado', 'Budget rebalanced'),
};

export const REACTION_EMOJIS = ['💚', '👏', '🔥', '🤗', '✨'] as const;
export const PLAIN_MOMENT = '💫';
export const MOMENT_LENGTH = 140;

export type FeedMoment = {
  id: string;
  userId: string;
  name: string;
  emoji: string;
  text: string;
  source: string;
  dateKey: DayKey;
  createdAt: string;
  reactions: { userId: string; emoji: string }[];
};

export const sanitizeMomentText = (text: string): string => cut(text.trim(), MOMENT_LENGTH);

const isBoard = ({ type, status }: CommunityItem) => type === 'feed' && status !== 'archived';

/** The group's board: the first one made, should there be two. */
export const findFeedItem = (items: readonly CommunityItem[]): CommunityItem | null =>
  items.filter(isBoard).sort((a, b) => inTime(a.created_at, b.created_at))[0] ?? null;

const textIn = (value: unknown, otherwise: string) => (typeof value === 'string' ? value : otherwise);

/** What the members have told each other, newest first, with one reaction of each to each. */
export function momentsFeed(
  boards: CommunityItem | readonly CommunityItem[] | null,
  entries: readonly CommunityItemEntry[],
  members: readonly Pick<CommunityMembership, 'user_id' | 'display_name'>[] = [],
  { limit = 30 }: { limit?: number } = {},
): FeedMoment[] {
  const ids = new Set(
    (Array.isArray(boards) ? boards.filter(isBoard) : boards ? [boards as CommunityItem] : []).map(
      ({ id }) => id,
    ),
  );
  const names = new Map(members.map(({ user_id, display_name }) => [user_id, display_name ?? '']));
  const told = entries.filter(({ item_id }) => ids.has(item_id));

  const reactions = new Map<string, Map<string, { emoji: string; at: string }>>();
  for (const { kind, user_id, value, created_at } of told) {
    const { momentId, emoji } = value;
    if (kind !== 'react' || !user_id || !momentId || typeof emoji !== 'string' || !emoji) continue;
    const ofMoment = reactions.get(String(momentId)) ?? new Map();
    reactions.set(String(momentId), ofMoment);
    const before = ofMoment.get(user_id);
    if (!before || inTime(created_at, before.at) >= 0) ofMoment.set(user_id, { emoji, at: created_at });
  }

  return told
    .filter(({ kind }) => kind === 'moment')
    .map(({ id, user_id, value, created_at }): FeedMoment => {
      const { text, emoji, source } = value;
      return {
        id,
        userId: user_id,
        name: names.get(user_id) ?? '',
        emoji: textIn(emoji, PLAIN_MOMENT),
        text: sanitizeMomentText(textIn(text, '')),
        source: textIn(source, ''),
        dateKey: dayOf(created_at) ?? '',
        createdAt: created_at ?? '',
        reactions: [...(reactions.get(id) ?? [])].map(([userId, { emoji }]) => ({ userId, emoji })),
      };
    })
    .sort((a, b) => inTime(b.createdAt, a.createdAt))
    .slice(0, Math.max(1, limit));
}

export const myReactionFor = (moment: FeedMoment | null, userId: string | null): string =>
  (userId && moment?.reactions.find((reaction) => reaction.userId === userId)?.emoji) || '';

export type MomentSuggestion = { key: string; emoji: string; title: Pair; refTitle: string };

/** What the user has done today that they might want to tell. */
export function momentSuggestions(
  activityLog: readonly ActivityLogEntry[],
  day: DayKey,
  { max = 4, en = false }: { max?: number; en?: boolean } = {},
): MomentSuggestion[] {
  const found = new Map<string, MomentSuggestion>();
  for (const entry of activityLog) {
    if (found.size >= max) break;
    const known = own(MOMENT_SOURCES, entry.kind);
    if (!known || found.has(entry.kind) || dayOfActivity(entry) !== day) continue;
    const { es, en: english } = known.title;
    const { title, subtitle } = entry;
    const isPlain = title === es || title === english;
    found.set(entry.kind, {
      key: entry.kind,
      emoji: known.emoji,
      title: known.title,
      refTitle: isPlain ? resolveBiText(subtitle, en) : textIn(title, ''),
    });
  }
  return [...found.values()];
}
