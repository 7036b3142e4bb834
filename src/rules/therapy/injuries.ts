import { own } from '#/core/read';
import { parseTherapyUtterance } from './utterance';

// Injuries that somebody has told in their own words. They stand among those that were ticked in My Plan: the words for
// an AI, and beside them the places that training spares.

const KEYS = ['knee', 'lowerBack', 'shoulder', 'wrist', 'hip', 'ankle', 'neck'];

/** Where My Plan has another word for a region. */
const IN_PLAN: Readonly<Record<string, string>> = {
  lumbar: 'lowerBack',
  thoracic: 'lowerBack',
  cervical: 'neck',
  forearm: 'wrist',
};

const placesIn = (said: string): string[] =>
  parseTherapyUtterance(said).regions.map((region) => own(IN_PLAN, region) ?? region);

const isTicked = (injury: string) => KEYS.includes(injury) || injury === 'none';

/** Without what was told in words: whoever is asked again and says no has healed. */
export function withoutSaid(injuries: readonly string[]): string[] {
  const healed = injuries.filter((injury) => !isTicked(injury)).flatMap(placesIn);
  return injuries.filter((injury) => isTicked(injury) && !healed.includes(injury));
}

/** With these words in the place of those before. */
export const withSaid = (injuries: readonly string[], said: string): string[] => [
  ...new Set([...withoutSaid(injuries).filter((injury) => injury !== 'none'), ...placesIn(said), said]),
];
