import { DAY } from '#/core/days';
import { isRecord, readNumber, readText, recordOr, textList } from '#/core/read';

/** A podcast or a book that exists: what may be recommended. */
export type MediaPick = {
  title: string;
  by: string | null;
  url: string | null;
  year: number | null;
  genre?: string | null;
  rating?: number | null;
};

export type PodcastResult = MediaPick & { releasedMs: number | null };
export type BookResult = MediaPick & { rating: number | null; ratingCount: number | null };

const yearOf = (date: unknown): number | null => {
  const year = /^\d{4}/.exec(readText(date) ?? '')?.[0];
  return year ? Number(year) : null;
};

const CALENDAR_DATE = /^\d{4}-(0[1-9]|1[0-2])-(0[1-9]|[12]\d|3[01])/;

/** A podcast as the directory gives it. */
export function normalizePodcast(raw: unknown): PodcastResult | null {
  if (!isRecord(raw)) return null;
  const title = readText(raw.trackName) ?? readText(raw.collectionName);
  const released = CALENDAR_DATE.exec(readText(raw.releaseDate) ?? '')?.[0];
  return title
    ? {
        title,
        by: readText(raw.artistName),
        url: readText(raw.trackViewUrl) ?? readText(raw.collectionViewUrl),
        year: yearOf(released),
        genre: readText(raw.primaryGenreName),
        releasedMs: released ? Date.parse(released) : null,
      }
    : null;
}

/** A book as the catalogue gives it. */
export function normalizeBook(raw: unknown): BookResult | null {
  const info = recordOr(recordOr(raw).volumeInfo);
  const title = readText(info.title);
  return title
    ? {
        title,
        by: textList(info.authors, 5).join(', ') || null,
        url: readText(info.canonicalVolumeLink) ?? readText(info.infoLink),
        year: yearOf(info.publishedDate),
        rating: readNumber(info.averageRating),
        ratingCount: readNumber(info.ratingsCount),
      }
    : null;
}

/** A podcast without a new episode for so long has ended. */
const STILL_ON_MS = 240 * DAY;

/** Podcasts that still come out; those of unknown date after them. */
export function rankPodcasts(podcasts: readonly PodcastResult[], now: Date = new Date()): PodcastResult[] {
  const since = now.getTime() - STILL_ON_MS;
  const isOn = ({ releasedMs }: PodcastResult) => releasedMs !== null && releasedMs >= since;
  return [...podcasts.filter(isOn), ...podcasts.filter(({ releasedMs }) => releasedMs === null)];
}

const RECENT_YEARS = 8;
const RECENT_BONUS = 0.7;
const USUAL_RATING = 3.5;

/** What many readers liked comes first; a recent book has a head start. */
export function rankBooks(books: readonly BookResult[], now: Date = new Date()): BookResult[] {
  const scoreOf = ({ rating, ratingCount, year }: BookResult) =>
    (rating ?? USUAL_RATING) * Math.log10(1 + Math.max(0, ratingCount ?? 0)) +
    (year !== null && year >= now.getFullYear() - RECENT_YEARS ? RECENT_BONUS : 0);
  return [...books].sort((a, b) => scoreOf(b) - scoreOf(a));
}
