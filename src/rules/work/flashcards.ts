import { addDays, at, dayKey } from '#/core/days';
import { round } from '#/core/read';
import { t } from '#/i18n/t';
import { DEFAULT_EASE, type FlashCard, MIN_EASE } from './record';

// Cards come back just before they would be forgotten: each time one is known, it stays away longer (SM-2).

/** How well a card was known, and what that is worth. */
export const GRADES = [
  { id: 'again', q: 0 },
  { id: 'hard', q: 3 },
  { id: 'good', q: 4 },
  { id: 'easy', q: 5 },
] as const;

export type CardGrade = (typeof GRADES)[number]['id'];

const KNOWN = 3;

export const makeCard = (id: string, q: string, a: string, now: Date = new Date()): FlashCard => ({
  id,
  q: q.trim(),
  a: a.trim(),
  ease: DEFAULT_EASE,
  reps: 0,
  intervalDays: 0,
  dueMs: now.getTime(),
  lastReviewedMs: null,
  createdMs: now.getTime(),
});

function nextEase(ease: number, q: number): number {
  const missing = 5 - q;
  return Math.max(MIN_EASE, round(ease + 0.1 - missing * (0.08 + missing * 0.02), 2));
}

function nextInterval({ reps, intervalDays }: FlashCard, ease: number): number {
  if (reps === 0) return 1;
  return reps === 1 ? 6 : Math.max(1, round((intervalDays || 1) * ease));
}

/** The card after it was asked. It is due from the beginning of its next day, so that who studies daily never waits. */
export function scheduleCard(card: FlashCard, grade: CardGrade, now: Date = new Date()): FlashCard {
  const { q } = GRADES.find(({ id }) => id === grade)!;
  const ease = nextEase(card.ease, q);
  const isKnown = q >= KNOWN;
  const intervalDays = isKnown ? nextInterval(card, ease) : 1;
  return {
    ...card,
    ease,
    reps: isKnown ? card.reps + 1 : 0,
    intervalDays,
    lastReviewedMs: now.getTime(),
    dueMs: at(addDays(dayKey(now), intervalDays), '00:00')!.getTime(),
  };
}

/** In how many days each answer would bring the card back. */
export const previewIntervals = (card: FlashCard) =>
  GRADES.map(({ id }) => ({ id, days: scheduleCard(card, id).intervalDays }));

/** Those that are due, the longest waiting first. */
export const dueCards = (cards: readonly FlashCard[], now: Date = new Date()): FlashCard[] =>
  cards.filter(({ dueMs }) => dueMs <= now.getTime()).sort((a, b) => a.dueMs - b.dueMs);

export const isLearned = ({ reps }: FlashCard): boolean => reps >= 2;
export const isFresh = ({ lastReviewedMs }: FlashCard): boolean => lastReviewedMs === null;

export const deckStats = (cards: readonly FlashCard[], now: Date = new Date()) => ({
  total: cards.length,
  due: dueCards(cards, now).length,
  learned: cards.filter(isLearned).length,
  fresh: cards.filter(isFresh).length,
});

/** "6 días", "2 meses". */
export function formatInterval(days: number): string {
  if (days < 30) return t('study.interval.days', { count: days });
  return days < 365
    ? t('study.interval.months', { count: round(days / 30) })
    : t('study.interval.years', { count: round(days / 365) });
}
