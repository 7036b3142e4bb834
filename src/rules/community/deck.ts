import { type DayKey, dayNumber } from '#/core/days';
import { DECK_CATEGORIES, type DeckCard } from '#/data/community/deck';

/**
 * How many cards each draw moves on. It has no divisor in common with their number, so all of them come before one is
 * repeated.
 */
const STEP = 7;

/** The card after so many draws. Every day begins with another one, the same for the whole group. */
export function deckCard(category: string, draws: number, day: DayKey): DeckCard {
  const { cards } = DECK_CATEGORIES.find(({ key }) => key === category) ?? DECK_CATEGORIES[0]!;
  return cards[(dayNumber(day) * 3 + draws * STEP) % cards.length]!;
}

/** The question of the day: another subject each day, and each time its next card. */
export function questionOf(day: DayKey): DeckCard {
  const subjects = DECK_CATEGORIES.length;
  const { cards } = DECK_CATEGORIES[dayNumber(day) % subjects]!;
  return cards[Math.floor(dayNumber(day) / subjects) % cards.length]!;
}
