/*
 * Holds what a free day can be filled with, as plain data in Spanish and English, and ties it to
 * searches on a map. The catalog is the source: its areas give the category type, and that type
 * makes the area names complete and limits which area a place row may point to. A place row joins
 * a theme to keys from one area and carries the search text for both languages. Rows are ordered,
 * so with both "fotografia" and "correr" picked on a nature day, the viewpoint row comes before
 * the running trail.
 */
import type { TextPair } from '#/i18n/pick';

/** What people like to do with a free day, by area; the user picks from it. */
export const INTEREST_CATALOG = {
  outdoor: [
    { key: 'parks', es: 'Parques', en: 'Parks' },
    { key: 'hiking', es: 'Senderismo', en: 'Hiking' },
    { key: 'beach', es: 'Playa', en: 'Beach' },
    { key: 'cycling', es: 'Bici', en: 'Cycling' },
    { key: 'picnic', es: 'Picnic', en: 'Picnic' },
    { key: 'sports', es: 'Deporte', en: 'Sports' },
    { key: 'fotografia', es: 'Fotografía', en: 'Photography' },
    { key: 'correr', es: 'Correr', en: 'Running' },
    { key: 'pesca', es: 'Pesca', en: 'Fishing' },
    { key: 'acampar', es: 'Acampar', en: 'Camping' },
    { key: 'jardineria', es: 'Jardinería', en: 'Gardening' },
  ],
  music: [
    { key: 'pop', es: 'Pop', en: 'Pop' },
    { key: 'rock', es: 'Rock', en: 'Rock' },
    { key: 'latina', es: 'Música latina', en: 'Latin music' },
    { key: 'electronica', es: 'Electrónica', en: 'Electronic' },
    { key: 'jazz', es: 'Jazz', en: 'Jazz' },
    { key: 'clasica', es: 'Clásica', en: 'Classical' },
    { key: 'reggaeton', es: 'Reggaetón', en: 'Reggaeton' },
    { key: 'salsa', es: 'Salsa', en: 'Salsa' },
    { key: 'bachata', es: 'Bachata', en: 'Bachata' },
    { key: 'hiphop', es: 'Hip-hop', en: 'Hip-hop' },
    { key: 'indie', es: 'Indie', en: 'Indie' },
    { key: 'country', es: 'Country', en: 'Country' },
    { key: 'rnb', es: 'R&B', en: 'R&B' },
    { key: 'gospel', es: 'Góspel', en: 'Gospel' },
  ],
  reading: [
    { key: 'novela', es: 'Novela', en: 'Fiction' },
    { key: 'historia', es: 'Historia', en: 'History' },
    { key: 'negocios', es: 'Negocios', en: 'Business' },
    { key: 'fantasia', es: 'Fantasía', en: 'Fantasy' },
    { key: 'romance', es: 'Romance', en: 'Romance' },
    { key: 'crecimiento', es: 'Crecimiento personal', en: 'Personal growth' },
    { key: 'spirituality', es: 'Espiritualidad', en: 'Spirituality' },
    { key: 'biografias', es: 'Biografías', en: 'Biographies' },
    { key: 'ciencia', es: 'Ciencia', en: 'Science' },
    { key: 'poesia', es: 'Poesía', en: 'Poetry' },
    { key: 'thriller', es: 'Misterio y thriller', en: 'Mystery & thriller' },
    { key: 'clasicos', es: 'Clásicos', en: 'Classics' },
  ],
  podcasts: [
    { key: 'historias', es: 'Historias reales', en: 'True stories' },
    { key: 'comedia', es: 'Comedia', en: 'Comedy' },
    { key: 'negocios', es: 'Negocios', en: 'Business' },
    { key: 'ciencia', es: 'Ciencia', en: 'Science' },
    { key: 'cocina', es: 'Cocina', en: 'Cooking' },
    { key: 'deporte', es: 'Deporte', en: 'Sports' },
    { key: 'espiritualidad', es: 'Espiritualidad', en: 'Spirituality' },
    { key: 'historia', es: 'Historia', en: 'History' },
    { key: 'salud', es: 'Salud y bienestar', en: 'Health & wellness' },
    { key: 'tecnologia', es: 'Tecnología', en: 'Technology' },
    { key: 'crimen', es: 'Crimen real', en: 'True crime' },
    { key: 'entrevistas', es: 'Entrevistas', en: 'Interviews' },
  ],
  spirituality: [
    { key: 'meditacion', es: 'Meditación', en: 'Meditation' },
    { key: 'yoga', es: 'Yoga', en: 'Yoga' },
    { key: 'oracion', es: 'Oración', en: 'Prayer' },
    { key: 'mindfulness', es: 'Mindfulness', en: 'Mindfulness' },
    { key: 'retiro', es: 'Retiros', en: 'Retreats' },
    { key: 'lectura_espiritual', es: 'Lectura espiritual', en: 'Spiritual reading' },
  ],
  foodie: [
    { key: 'brunch', es: 'Brunch', en: 'Brunch' },
    { key: 'cafes', es: 'Cafés bonitos', en: 'Pretty cafés' },
    { key: 'streetfood', es: 'Comida callejera', en: 'Street food' },
    { key: 'reposteria', es: 'Repostería', en: 'Baking & pastry' },
    { key: 'vegano', es: 'Vegano', en: 'Vegan' },
    { key: 'parrilla', es: 'Parrilla', en: 'BBQ & grill' },
  ],
} as const;

/**
 * Derived from the catalog, so an area added there widens this union by itself. The area names
 * below then stop compiling until they have an entry for it, while the place rows still compile,
 * since no area has to have one: music, reading and podcasts have none.
 */
export type InterestCategory = keyof typeof INTEREST_CATALOG;

/**
 * "satisfies" checks that no area lacks a pair and that none is named which the catalog doesn't
 * have, while "as const" keeps the exact texts as types. An annotation with the Record would widen
 * them to TextPair.
 */
export const INTEREST_CATEGORY_NAMES = {
  outdoor: { es: 'aire libre', en: 'outdoors' },
  music: { es: 'música', en: 'music' },
  reading: { es: 'lectura', en: 'reading' },
  podcasts: { es: 'podcasts', en: 'podcasts' },
  spirituality: { es: 'espiritualidad', en: 'spirituality' },
  foodie: { es: 'gastronomía', en: 'foodie' },
} as const satisfies Record<InterestCategory, TextPair>;

/** What to look for on a map, by the theme of the day and the interests; the first that fits. */
export const PLACES_BY_INTEREST: readonly {
  /**
   * A plain string, not tied to FreeDayTheme: a misspelt theme compiles, and its row would then
   * fit no day. The rows use "nature", "food" and "spa".
   */
  theme: string;
  /**
   * Needed beside the keys, because a key is unique only within its area: "historia", "ciencia"
   * and "negocios" each stand under both reading and podcasts.
   */
  category: InterestCategory;
  /**
   * Keys as the catalog spells them in this area, some English and some Spanish ("hiking", but
   * "correr"). The compiler doesn't compare them, so a key renamed in the catalog has to be
   * renamed here too. Two keys in a row share one search, as "brunch" and "cafes" do.
   */
  keys: readonly string[];
  /**
   * Search words rather than a label, so they say more than the catalog does: "Parrilla" there is
   * "parrilla barbacoa asador" here.
   */
  es: string;
  /**
   * The same search as an English speaker would put it, not word for word: "asador" stands beside
   * "steakhouse". A change to one language usually calls for a look at the other.
   */
  en: string;
}[] = [
  {
    theme: 'nature',
    category: 'outdoor',
    keys: ['fotografia'],
    es: 'mirador parque fotogénico',
    en: 'scenic viewpoint park',
  },
  {
    theme: 'nature',
    category: 'outdoor',
    keys: ['correr'],
    es: 'parque sendero para correr',
    en: 'running trail park',
  },
  {
    theme: 'food',
    category: 'foodie',
    keys: ['parrilla'],
    es: 'parrilla barbacoa asador',
    en: 'bbq grill steakhouse',
  },
  {
    theme: 'food',
    category: 'foodie',
    keys: ['brunch', 'cafes'],
    es: 'brunch café bonito',
    en: 'aesthetic brunch cafe',
  },
  {
    theme: 'food',
    category: 'foodie',
    keys: ['streetfood'],
    es: 'comida callejera mercado',
    en: 'street food market',
  },
  { theme: 'food', category: 'foodie', keys: ['vegano'], es: 'restaurante vegano', en: 'vegan restaurant' },
  {
    theme: 'food',
    category: 'foodie',
    keys: ['reposteria'],
    es: 'pastelería repostería',
    en: 'bakery pastry shop',
  },
  {
    theme: 'spa',
    category: 'spirituality',
    keys: ['yoga', 'meditacion'],
    es: 'estudio de yoga meditación',
    en: 'yoga meditation studio',
  },
];
