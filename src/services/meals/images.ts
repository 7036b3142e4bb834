import { useSyncExternalStore } from 'react';
import { createCell } from '#/core/cell';
import { instead } from '#/core/failure';
import { isRecord, readText } from '#/core/read';
import { slug } from '#/core/text';
import { shrinkPicture } from '#/platform/images';
import { splitItems } from '#/rules/meals/macros';
import { ensureSession, isCommunityConfigured } from '#/services/backend';
import { getSharedMealImageUrl, insertSharedMealImage, uploadSharedMealImage } from '#/services/backendFiles';
import { isProxyConfigured, proxyPost } from '#/services/proxy';
import { keyOf } from '#/storage/storage';
import { createCache } from '#/storage/stored';

// Every dish has one picture, made once for everybody who plans it.

type Dish = { name: string; ingredients?: string };

/** null: it was tried, and isn't tried again until the app starts anew. */
const known = createCell<Readonly<Record<string, string | null>>>({});

/** Found in an earlier run, so that a week has its pictures at once. */
const kept = createCache<string>({
  key: keyOf('meal_images'),
  most: 200,
  read: (stored) => readText(stored) ?? undefined,
});

const MOST_LETTERS = 60;

/** "v1-creme-brulee": names that are told apart by marks and capitals only share one picture. */
export function slugFor(name: string): string {
  const words = slug(name).replace(/[^a-z0-9]+/g, '-');
  const key = words.replace(/^-+|-+$/g, '').slice(0, MOST_LETTERS);
  return key && `v1-${key}`;
}

const STYLE =
  'Editorial food photography. Single plated portion centered, top-down 90-degree flat-lay, on a matte cream ceramic plate over warm cream linen, one small muted teal ceramic accent in a corner, soft natural daylight from the top-left, minimalist clean composition, warm cream background, photorealistic, appetizing, no text, no logo, no hands, square 1:1.';

const MOST_SEEN = 5;

export function buildMealPrompt(name: string, ingredients = ''): string {
  const seen = splitItems(ingredients).slice(0, MOST_SEEN);
  return [
    `${STYLE} The dish is: ${name.trim()}.`,
    seen.length && `Key ingredients visible: ${seen.join(', ')}.`,
  ]
    .filter(Boolean)
    .join(' ');
}

/** A picture made after a description; null where nobody can make one. */
export async function genImageB64(prompt: string): Promise<string | null> {
  const answer = await proxyPost(
    '/gemini',
    ({ deviceId }) => ({ prompt, model: 'gemini-2.5-flash-image', maxTokens: 8192, deviceId }),
    { timeoutMs: 120_000 },
  );
  return answer.ok && isRecord(answer.data) ? readText(answer.data.imageBase64) : null;
}

export async function toSmallJpeg(base64: string): Promise<{ base64: string; mime: string } | null> {
  const small = await shrinkPicture(`data:image/png;base64,${base64}`, { width: 640, quality: 0.62 });
  return small ? { base64: small, mime: 'image/jpeg' } : null;
}

async function find(key: string, { name, ingredients }: Dish): Promise<string | null> {
  // What can't be kept isn't made: nobody would see it twice.
  if (!isCommunityConfigured()) return null;
  const shared = await getSharedMealImageUrl(key);
  if (shared || !isProxyConfigured() || !(await ensureSession())) return shared;
  const made = await genImageB64(buildMealPrompt(name, ingredients));
  if (!made) return null;
  const picture = (await toSmallJpeg(made)) ?? { base64: made, mime: 'image/png' };
  const uploaded = await uploadSharedMealImage(picture.base64, key, picture.mime);
  if (!uploaded) return null;
  await insertSharedMealImage({ slug: key, url: uploaded.publicUrl, mime: picture.mime });
  return uploaded.publicUrl;
}

const running = new Map<string, Promise<string | null>>();

/** The picture of a dish, looked up and, where there is none, made. Never throws. */
export function ensureMealImage(dish: Dish): Promise<string | null> {
  const key = slugFor(dish.name);
  if (!key) return Promise.resolve(null);
  const now = known.peek()[key];
  if (now !== undefined) return Promise.resolve(now);
  const work =
    running.get(key) ??
    (async () => {
      const before = await kept.get(key);
      const url = before ?? (await find(key, dish).catch(instead(null)));
      if (url && !before) await kept.set(key, url);
      known.set({ ...known.peek(), [key]: url });
      running.delete(key);
      return url;
    })();
  running.set(key, work);
  return work;
}

const AT_ONCE = 3;

/** The pictures of a week, three at a time. Each is there as soon as it comes: see `useDishImage`. */
export async function ensureMealImages(dishes: readonly Dish[], workers = AT_ONCE): Promise<void> {
  const open = [...new Map(dishes.map((dish) => [slugFor(dish.name), dish])).values()];
  const work = async () => {
    for (let dish = open.shift(); dish; dish = open.shift()) await ensureMealImage(dish);
  };
  await Promise.all(Array.from({ length: Math.max(1, workers) }, work));
}

export const cachedMealImage = (name: string): string | null | undefined => known.peek()[slugFor(name)];

/** The same for whoever draws it: it draws again when this one picture comes, not with every other. */
export function useDishImage(name = ''): string | null {
  const key = slugFor(name);
  const find = () => known.peek()[key] ?? null;
  return useSyncExternalStore(known.subscribe, find, find);
}
