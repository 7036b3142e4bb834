/*
 * Looks up mood tags by key in `MOOD_TAGS`, for cleaning, toggling, labelling and grouping them;
 * keys that the list lacks are dropped or get an empty label.
 */
import { MOOD_TAGS, type MoodTag, type MoodTagGroup } from '#/data/mood/moods';
import { isEN } from '#/i18n/language';

const tagByKey = (key: string): MoodTag | undefined => MOOD_TAGS.find((tag) => tag.key === key);

/** Known tags, each once, in the order in which they were chosen. */
export const normalizeTags = (tags: readonly string[]): string[] => [...new Set(tags.filter(tagByKey))];

export function toggleTag(tags: readonly string[], key: string): string[] {
  const known = normalizeTags(tags);
  // An unknown key is filtered out again here, so toggling it only returns the cleaned list.
  return known.includes(key) ? known.filter((tag) => tag !== key) : normalizeTags([...known, key]);
}

export function tagLabel(key: string, en: boolean = isEN()): string {
  const tag = tagByKey(key);
  return tag ? (en ? tag.en : tag.es) : '';
}

export const moodTagsFor = (group: MoodTagGroup = 'context'): MoodTag[] =>
  MOOD_TAGS.filter((tag) => tag.group === group);
