import { listed } from '#/core/text';

export type SubscriptionCatalogEntry = {
  id: string;
  name: string;
  nameEN?: string;
  category: string;
  /** The usual price of a month. */
  typicalAmount: number;
  cadence: 'monthly';
  /** The words by which statements and people name it. */
  match: readonly string[];
};

/** Services that many people pay for. */
export const SUBSCRIPTION_CATALOG: readonly SubscriptionCatalogEntry[] = [
  {
    id: 'netflix',
    name: 'Netflix',
    category: 'streaming',
    typicalAmount: 15.49,
    cadence: 'monthly',
    match: ['netflix'],
  },
  {
    id: 'disney',
    name: 'Disney+',
    category: 'streaming',
    typicalAmount: 9.99,
    cadence: 'monthly',
    match: ['disney', 'disney+', 'disney plus'],
  },
  {
    id: 'hbomax',
    name: 'HBO Max',
    category: 'streaming',
    typicalAmount: 9.99,
    cadence: 'monthly',
    match: ['hbo', 'hbo max', 'max com'],
  },
  {
    id: 'primevideo',
    name: 'Prime Video',
    category: 'streaming',
    typicalAmount: 8.99,
    cadence: 'monthly',
    match: ['prime video', 'amazon prime video'],
  },
  {
    id: 'paramount',
    name: 'Paramount+',
    category: 'streaming',
    typicalAmount: 7.99,
    cadence: 'monthly',
    match: ['paramount'],
  },
  {
    id: 'appletv',
    name: 'Apple TV+',
    category: 'streaming',
    typicalAmount: 9.99,
    cadence: 'monthly',
    match: ['apple tv', 'appletv'],
  },
  {
    id: 'crunchyroll',
    name: 'Crunchyroll',
    category: 'streaming',
    typicalAmount: 7.99,
    cadence: 'monthly',
    match: ['crunchyroll'],
  },
  {
    id: 'spotify',
    name: 'Spotify',
    category: 'music',
    typicalAmount: 11.99,
    cadence: 'monthly',
    match: ['spotify'],
  },
  {
    id: 'applemusic',
    name: 'Apple Music',
    category: 'music',
    typicalAmount: 10.99,
    cadence: 'monthly',
    match: ['apple music'],
  },
  {
    id: 'ytmusic',
    name: 'YouTube Music',
    category: 'music',
    typicalAmount: 10.99,
    cadence: 'monthly',
    match: ['youtube music', 'yt music'],
  },
  {
    id: 'audible',
    name: 'Audible',
    category: 'audio',
    typicalAmount: 14.95,
    cadence: 'monthly',
    match: ['audible'],
  },
  {
    id: 'ytpremium',
    name: 'YouTube Premium',
    category: 'streaming',
    typicalAmount: 13.99,
    cadence: 'monthly',
    match: ['youtube premium', 'yt premium'],
  },
  {
    id: 'amazonprime',
    name: 'Amazon Prime',
    category: 'shopping',
    typicalAmount: 14.99,
    cadence: 'monthly',
    match: ['amazon prime', 'prime membership'],
  },
  {
    id: 'icloud',
    name: 'iCloud+',
    category: 'cloud',
    typicalAmount: 2.99,
    cadence: 'monthly',
    match: ['icloud', 'icloud+', 'apple icloud'],
  },
  {
    id: 'googleone',
    name: 'Google One',
    category: 'cloud',
    typicalAmount: 1.99,
    cadence: 'monthly',
    match: ['google one', 'google drive storage'],
  },
  {
    id: 'dropbox',
    name: 'Dropbox',
    category: 'cloud',
    typicalAmount: 11.99,
    cadence: 'monthly',
    match: ['dropbox'],
  },
  {
    id: 'chatgpt',
    name: 'ChatGPT Plus',
    category: 'ai',
    typicalAmount: 20,
    cadence: 'monthly',
    match: ['chatgpt', 'openai', 'chat gpt'],
  },
  {
    id: 'claude',
    name: 'Claude Pro',
    category: 'ai',
    typicalAmount: 20,
    cadence: 'monthly',
    match: ['claude', 'anthropic'],
  },
  {
    id: 'gemini',
    name: 'Gemini Advanced',
    category: 'ai',
    typicalAmount: 19.99,
    cadence: 'monthly',
    match: ['gemini advanced', 'google gemini'],
  },
  {
    id: 'ms365',
    name: 'Microsoft 365',
    category: 'software',
    typicalAmount: 6.99,
    cadence: 'monthly',
    match: ['microsoft 365', 'office 365', 'office'],
  },
  {
    id: 'adobe',
    name: 'Adobe CC',
    category: 'software',
    typicalAmount: 59.99,
    cadence: 'monthly',
    match: ['adobe', 'creative cloud', 'photoshop'],
  },
  {
    id: 'canva',
    name: 'Canva Pro',
    category: 'software',
    typicalAmount: 12.99,
    cadence: 'monthly',
    match: ['canva'],
  },
  {
    id: 'claro',
    name: 'Claro',
    category: 'telecom',
    typicalAmount: 25,
    cadence: 'monthly',
    match: ['claro'],
  },
  {
    id: 'altice',
    name: 'Altice',
    category: 'telecom',
    typicalAmount: 25,
    cadence: 'monthly',
    match: ['altice', 'orange'],
  },
  { id: 'viva', name: 'Viva', category: 'telecom', typicalAmount: 20, cadence: 'monthly', match: ['viva'] },
  {
    id: 'gym',
    name: 'Gimnasio',
    nameEN: 'Gym',
    category: 'fitness',
    typicalAmount: 35,
    cadence: 'monthly',
    match: ['gym', 'gimnasio', 'fitness', 'crossfit'],
  },
  {
    id: 'xbox',
    name: 'Xbox Game Pass',
    category: 'gaming',
    typicalAmount: 16.99,
    cadence: 'monthly',
    match: ['xbox', 'game pass', 'gamepass'],
  },
  {
    id: 'psplus',
    name: 'PlayStation Plus',
    category: 'gaming',
    typicalAmount: 9.99,
    cadence: 'monthly',
    match: ['playstation', 'ps plus', 'psplus', 'ps+'],
  },
  {
    id: 'nintendo',
    name: 'Nintendo Online',
    category: 'gaming',
    typicalAmount: 3.99,
    cadence: 'monthly',
    match: ['nintendo'],
  },
];

/** Those worth asking about when a user keeps no subscriptions yet. */
export const CATALOG_SUGGESTION_IDS: readonly string[] = [
  'netflix',
  'spotify',
  'disney',
  'hbomax',
  'ytpremium',
  'amazonprime',
  'icloud',
  'chatgpt',
  'gym',
  'applemusic',
  'googleone',
  'ms365',
];

type ServiceKind = { icon: string; words: readonly string[] };

/** What a service is for, by the words of its name where the catalogue doesn't know it. The first that fits counts. */
export const SERVICE_KINDS: Readonly<Record<string, ServiceKind>> = {
  music: { icon: 'musical-notes', words: listed('tidal, deezer, amazon music, pandora, musica, music') },
  streaming: {
    icon: 'film',
    words: listed('hulu, peacock, star, movistar plus, filmin, dazn, cine, tv, stream, streaming, series'),
  },
  audio: {
    icon: 'headset',
    words: listed('podcast, podcasts, audiolibro, audiolibros, audiobook, audiobooks'),
  },
  cloud: {
    icon: 'cloud',
    words: listed('onedrive, mega, backup, storage, almacenamiento, drive, nube, cloud, copia'),
  },
  ai: { icon: 'sparkles', words: listed('gemini, copilot, perplexity, midjourney') },
  software: { icon: 'desktop', words: listed('notion, figma, grammarly, 1password, vpn, software') },
  gaming: { icon: 'game-controller', words: listed('ea play, gaming, juego, juegos, videojuegos, games') },
  fitness: { icon: 'barbell', words: listed('peloton, strava, yoga, pilates, entreno, entrenamiento') },
  news: {
    icon: 'newspaper',
    words: listed('news, prensa, times, journal, periodico, diario, revista, magazine, medium'),
  },
  telecom: {
    icon: 'phone-portrait',
    words: listed('tmobile, att, verizon, movil, celular, fibra, internet'),
  },
  shopping: { icon: 'bag', words: listed('costco, sams, membresia, membership') },
};
export const OTHER_SERVICE = { key: 'other', icon: 'repeat' };

/** How many services of a kind are more than one needs. */
export const ENOUGH: Readonly<Record<string, number>> = { music: 1, ai: 1, cloud: 1, audio: 1, streaming: 2 };

/** Plans that hold several services, by their ids in the catalogue. */
export const BUNDLES = [
  { name: 'Apple One', parts: ['applemusic', 'icloud', 'appletv'], monthly: 19.95 },
  { name: 'Google One AI Premium', parts: ['gemini', 'googleone'], monthly: 19.99 },
] as const;

/** The catalogue's prices are about the same in these currencies, and far off in all others. */
export const CATALOG_CURRENCIES: readonly string[] = ['USD', 'EUR', 'GBP'];
