/** What a free day is about. */
export type FreeDayTheme =
  'spa' | 'water' | 'nature' | 'food' | 'culture' | 'active' | 'shopping' | 'music' | 'generic';

/** By which words an idea is known, folded, and what to look for on a map. The first theme with a word wins. */
export const THEMES: readonly { theme: FreeDayTheme; query: string; words: readonly string[] }[] = [
  {
    theme: 'spa',
    query: 'spa day spa',
    words: ['spa', 'masaje', 'masajes', 'sauna', 'massage', 'jacuzzi', 'facial', 'wellness'],
  },
  {
    theme: 'water',
    query: 'paseo en barco marina',
    words: [
      'velero',
      'barco',
      'kayak',
      'playa',
      'boat',
      'sail',
      'sailing',
      'beach',
      'lancha',
      'paddle',
      'surf',
      'vela',
      'muelle',
    ],
  },
  {
    theme: 'nature',
    query: 'parque',
    words: [
      'parque',
      'parques',
      'sendero',
      'senderismo',
      'picnic',
      'jardin',
      'park',
      'hike',
      'hiking',
      'trail',
      'garden',
      'naturaleza',
      'nature',
      'bosque',
    ],
  },
  {
    theme: 'food',
    query: 'restaurante brunch',
    words: [
      'chef',
      'cena',
      'brunch',
      'restaurante',
      'gourmet',
      'dinner',
      'restaurant',
      'cata',
      'degustacion',
      'tasting',
      'vinedo',
      'vineyard',
      'cocina',
      'cocinar',
      'cocinando',
      'cooking',
      'cook',
      'batch',
      'receta',
      'recetas',
      'recipe',
      'hornear',
      'bake',
      'baking',
      'reposteria',
      'parrilla',
      'parrillada',
      'bbq',
      'barbacoa',
      'barbecue',
      'asado',
      'grill',
      'taco',
      'tacos',
      'pizza',
      'sushi',
      'mariscos',
      'seafood',
      'burger',
      'hamburguesa',
      'buffet',
    ],
  },
  {
    theme: 'culture',
    query: 'museo galeria de arte',
    words: [
      'museo',
      'galeria',
      'teatro',
      'cine',
      'biblioteca',
      'museum',
      'gallery',
      'theater',
      'theatre',
      'cinema',
      'library',
      'exposicion',
    ],
  },
  {
    theme: 'active',
    query: 'gimnasio escalada',
    words: [
      'gym',
      'gimnasio',
      'escalada',
      'bici',
      'bicicleta',
      'deporte',
      'climbing',
      'bike',
      'cycling',
      'sport',
      'yoga',
      'padel',
      'tenis',
      'tennis',
    ],
  },
  {
    theme: 'shopping',
    query: 'mercado local',
    words: ['mercado', 'compras', 'market', 'shopping', 'bazar', 'feria'],
  },
  { theme: 'music', query: 'musica en vivo', words: ['concierto', 'musica', 'concert', 'music', 'festival'] },
];

/** What places in the open are called, beside the words for a day at the water or in the green. */
export const OPEN_AIR_PLACES = [
  ...['jardines', 'bosques', 'playas', 'cala', 'lago', 'laguna', 'rio', 'ribera', 'cascada', 'monte'],
  ...['montaña', 'sierra', 'cerro', 'mirador', 'senda', 'camino', 'malecon', 'plaza', 'zoo', 'zoologico'],
  ...['gardens', 'woods', 'forest', 'beaches', 'lake', 'river', 'falls', 'mountain', 'hill', 'viewpoint'],
  ...['lookout', 'pier', 'square'],
];

/**
 * Search words for both media, each in both languages. The table by theme needs the whole of it
 * for each theme, so a theme added to FreeDayTheme doesn't compile until it has a podcast and a
 * book. The table by goal takes a Partial, which loosens only the outer level: a medium may be
 * left out, but one that is there has both languages. "active lose" has a podcast, "perder grasa
 * fitness", and no book, so a reader has to be ready for undefined there. Its keys are plain
 * strings, and a pair such as "spa lose" has no entry at all.
 */
type Terms = Readonly<Record<'podcast' | 'book', { es: string; en: string }>>;

/** What to listen to and to read where the user's interests say nothing. */
export const MEDIA_BY_THEME: Readonly<Record<FreeDayTheme, Terms>> = {
  food: {
    podcast: { es: 'cocina recetas', en: 'cooking food' },
    book: { es: 'cocina recetas', en: 'cooking recipes' },
  },
  nature: {
    podcast: { es: 'naturaleza bienestar', en: 'nature outdoors' },
    book: { es: 'novela', en: 'novel bestseller' },
  },
  spa: {
    podcast: { es: 'bienestar meditacion', en: 'wellness meditation' },
    book: { es: 'crecimiento personal', en: 'personal growth' },
  },
  active: {
    podcast: { es: 'fitness entrenamiento', en: 'fitness training' },
    book: { es: 'fitness motivacion', en: 'fitness motivation' },
  },
  culture: { podcast: { es: 'historia arte', en: 'history art' }, book: { es: 'historia', en: 'history' } },
  water: {
    podcast: { es: 'aventura viajes', en: 'adventure travel' },
    book: { es: 'aventura', en: 'adventure' },
  },
  music: { podcast: { es: 'musica', en: 'music' }, book: { es: 'musica', en: 'music' } },
  shopping: { podcast: { es: 'historias reales', en: 'true stories' }, book: { es: 'novela', en: 'novel' } },
  generic: { podcast: { es: 'historias reales', en: 'true stories' }, book: { es: 'novela', en: 'novel' } },
};

/** The same, by "<theme> <goal>", for who wants to lose weight or to gain muscle. */
export const MEDIA_BY_GOAL: Readonly<Record<string, Partial<Terms>>> = {
  'food lose': {
    podcast: { es: 'cocina saludable', en: 'healthy cooking' },
    book: { es: 'recetas saludables', en: 'healthy recipes' },
  },
  'food muscle': {
    podcast: { es: 'cocina proteina fitness', en: 'high protein cooking' },
    book: { es: 'recetas proteina', en: 'high protein recipes' },
  },
  'active lose': { podcast: { es: 'perder grasa fitness', en: 'fat loss fitness' } },
  'active muscle': { podcast: { es: 'fuerza hipertrofia', en: 'muscle strength training' } },
};
