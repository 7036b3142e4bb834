/*
 * Fixes the vocabulary for rating a day: five steps of mood, as emoji and as names, and the tags
 * that say what the day was about. The two step lists run in parallel, so index 0 is the worst in
 * both and index 4 the best; whoever adds or moves a step in one has to do the same in the other.
 * Tags go through one helper that fills in the group.
 */
import type { Pair } from '#/i18n/pick';

/** The five steps of a mood, from the worst to the best. */
export const MOOD_EMOJI = ['😣', '🙁', '😐', '🙂', '😄'] as const;

export const MOOD_NAMES: readonly (Pair & { en: string })[] = [
  { es: 'Muy mal', en: 'Very bad' },
  { es: 'Mal', en: 'Bad' },
  { es: 'Normal', en: 'Okay' },
  { es: 'Bien', en: 'Good' },
  { es: 'Genial', en: 'Great' },
];

/** "context" is what the day was about; "recovery" is what may explain a tired body. */
export type MoodTagGroup = 'context' | 'recovery';

export type MoodTag = Pair & { key: string; en: string; icon: string; emoji: string; group: MoodTagGroup };

/**
 * The first five arguments are all plain strings, so swapped languages or icons still compile.
 */
const tag = (
  key: string,
  es: string,
  en: string,
  icon: string,
  emoji: string,
  group: MoodTagGroup = 'context',
): MoodTag => ({ key, es, en, icon, emoji, group });

/**
 * Tell tags apart by `key`: 'rest' and 'caffeine' share the same emoji.
 */
export const MOOD_TAGS: readonly MoodTag[] = [
  tag('work', 'Trabajo', 'Work', 'briefcase-outline', '💼'),
  tag('study', 'Estudio', 'Study', 'school-outline', '📚'),
  tag('sleep', 'Sueño', 'Sleep', 'moon-outline', '😴'),
  tag('exercise', 'Ejercicio', 'Exercise', 'barbell-outline', '🏋️'),
  tag('social', 'Social', 'Social', 'people-outline', '🫂'),
  tag('health', 'Salud', 'Health', 'fitness-outline', '❤️'),
  tag('money', 'Dinero', 'Money', 'cash-outline', '💰'),
  tag('family', 'Familia', 'Family', 'home-outline', '👨‍👩‍👧'),
  tag('love', 'Pareja', 'Relationship', 'heart-outline', '💞'),
  tag('weather', 'Clima', 'Weather', 'partly-sunny-outline', '🌤️'),
  tag('rest', 'Descanso', 'Rest', 'cafe-outline', '☕'),
  tag('food', 'Comida', 'Food', 'restaurant-outline', '🍽️'),
  tag('alcohol', 'Alcohol', 'Alcohol', 'wine-outline', '🍷', 'recovery'),
  tag('caffeine', 'Cafeína', 'Caffeine', 'cafe', '☕', 'recovery'),
  tag('sick', 'Malestar', 'Under the weather', 'thermometer-outline', '🤒', 'recovery'),
  tag('poorSleep', 'Dormí mal', 'Poor sleep', 'bed-outline', '🥱', 'recovery'),
];
