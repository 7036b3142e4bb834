import { recordOr, recordsOf } from '#/core/read';
import { getLang } from '#/i18n/language';
import { type BookResult, normalizeBook, normalizePodcast, type PodcastResult } from '#/rules/freeday/media';
import { createHalfHourCache } from '#/services/halfHourCache';
import { request } from '#/services/request';

// Podcasts and books that exist, from two public directories: a model may only recommend what it was given.

const PODCASTS = 'https://itunes.apple.com/search';
const BOOKS = 'https://www.googleapis.com/books/v1/volumes';
const LONGEST_MS = 8000;
const MOST = 8;

const podcasts = createHalfHourCache<PodcastResult[] | null>(Boolean);
const books = createHalfHourCache<BookResult[] | null>(Boolean);

/** Null where the directory did not answer. */
async function look<T>(
  url: string,
  query: Record<string, string | number>,
  list: 'results' | 'items',
  read: (entry: unknown) => T | null,
): Promise<T[] | null> {
  const asked = Object.entries(query).map(([key, value]) => `${key}=${encodeURIComponent(value)}`);
  const answer = await request(`${url}?${asked.join('&')}`, { timeoutMs: LONGEST_MS });
  if (!answer.ok) return null;
  return recordsOf(recordOr(answer.data)[list])
    .map(read)
    .filter((entry): entry is T => entry !== null)
    .slice(0, MOST);
}

export async function searchPodcasts(words: string): Promise<PodcastResult[]> {
  const [term, lang] = [words.trim(), getLang() === 'en' ? 'en_us' : 'es_mx'];
  if (!term) return [];
  const query = { media: 'podcast', term, country: 'US', limit: MOST, lang };
  const found = await podcasts.answerTo(`${lang}|${term.toLowerCase()}`, () =>
    look(PODCASTS, query, 'results', normalizePodcast),
  );
  return found ?? [];
}

export async function searchBooks(words: string): Promise<BookResult[]> {
  const [q, lang] = [words.trim(), getLang()];
  if (!q) return [];
  const query = { q, langRestrict: lang, maxResults: MOST, orderBy: 'relevance', printType: 'books' };
  const found = await books.answerTo(`${lang}|${q.toLowerCase()}`, () =>
    look(BOOKS, query, 'items', normalizeBook),
  );
  return found ?? [];
}
