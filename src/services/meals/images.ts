import { useSyncExternalStore } from 'react';
import { createCell } from '#/core/cell';
import { instead } from '#/core/failure';
import { isRecord, readText } from '#/core/read';
import { shrinkPicture } from '#/platform/images';
import { buildMealPrompt, slugFor } from '#/rules/meals/dishPicture';
import { ensureSession, isCommunityConfigured } from '#/services/backend';
import { getSharedMealImageUrl, insertSharedMealImage, uploadSharedMealImage } from '#/services/backendFiles';
import { isProxyConfigured, proxyPost } from '#/services/proxy';
import { keyOf } from '#/storage/storage';
import { createCache } from '#/storage/stored';

// Every dish has one picture, made once for everybody who plans it.

type Dish = { name: string; ingredients?: string };

/** null: it was tried, and isn't tried again until the app starts anew. */
const known = createCell<Readonly<Record<string, string | null>>>({});

/** Addresses found in earlier runs, so that a week has its pictures at once. */
const kept = createCache<string>({
  key: keyOf('meal_images'),
  most: 200,
  read: (stored) => readText(stored) ?? undefined,
});

/** A picture made after a description; null where nobody can make one, undefined where nobody could be asked. */
export async function genImageB64(prompt: string): Promise<string | null | undefined> {
  const answer = await proxyPost(
    '/gemini',
    ({ deviceId }) => ({ prompt, model: 'gemini-2.5-flash-image', maxTokens: 8192, deviceId }),
    { timeoutMs: 120_000 },
  );
  if (!answer.ok && (answer.reason === 'offline' || answer.reason === 'timeout')) return undefined;
  return answer.ok && isRecord(answer.data) ? readText(answer.data.imageBase64) : null;
}

export async function toSmallJpeg(base64: string): Promise<{ base64: string; mime: string } | null> {
  const small = await shrinkPicture(`data:image/png;base64,${base64}`, { width: 640, quality: 0.62 });
  return small ? { base64: small, mime: 'image/jpeg' } : null;
}

/** Undefined where nobody could be asked: that says nothing about the dish. */
async function find(key: string, { name, ingredients }: Dish): Promise<string | null | undefined> {
  // Without a backend to keep it, no picture is made: each phone would pay for it again.
  if (!isCommunityConfigured()) return null;
  const shared = await getSharedMealImageUrl(key);
  if (shared || !isProxyConfigured()) return shared;
  if (!(await ensureSession())) return undefined;
  const made = await genImageB64(buildMealPrompt(name, ingredients));
  if (!made) return made;
  const picture = (await toSmallJpeg(made)) ?? { base64: made, mime: 'image/png' };
  const uploaded = await uploadSharedMealImage(picture.base64, key, picture.mime);
  if (!uploaded) return null;
  await insertSharedMealImage({ slug: key, url: uploaded.publicUrl, mime: picture.mime });
  return uploaded.publicUrl;
}

const remember = (found: Readonly<Record<string, string | null>>) => known.set({ ...known.peek(), ...found });

const running = new Map<string, Promise<string | null | undefined>>();

/**
 * The picture of a dish, looked up and, where there is none, made. Null where there can be none, undefined without a
 * connection. Never throws.
 */
export function ensureMealImage(dish: Dish): Promise<string | null | undefined> {
  const key = slugFor(dish.name);
  const now = key ? known.peek()[key] : null;
  if (now !== undefined) return Promise.resolve(now);
  const work =
    running.get(key) ??
    (async () => {
      const before = await kept.get(key);
      const url = before ?? (await find(key, dish).catch(instead(null)));
      if (url && !before) await kept.set(key, url);
      if (url !== undefined) remember({ [key]: url });
      running.delete(key);
      return url;
    })();
  running.set(key, work);
  return work;
}

const AT_ONCE = 3;

/** The pictures of a week, three at a time. Each is there as soon as it comes: see `useDishImage`. */
export async function ensureMealImages(dishes: readonly Dish[], workers = AT_ONCE): Promise<void> {
  const wanted = new Map(dishes.map((dish) => [slugFor(dish.name), dish]));
  const open = [...wanted].filter(([key]) => key && known.peek()[key] === undefined);
  // First those that were found in an earlier run.
  const before = await Promise.all(open.map(async ([key]) => [key, await kept.get(key)] as const));
  const there = before.filter(([, url]) => url);
  if (there.length) remember(Object.fromEntries(there));
  const work = async () => {
    for (let next = open.shift(); next; next = open.shift()) {
      // Without a connection the others needn't be tried.
      if ((await ensureMealImage(next[1])) === undefined) open.length = 0;
    }
  };
  await Promise.all(Array.from({ length: Math.max(1, workers) }, work));
}

export const cachedMealImage = (name: string): string | null | undefined => known.peek()[slugFor(name)];

/** The same for a component, which is drawn again when this picture comes, not with every other. */
export function useDishImage(name = ''): string | null {
  const key = slugFor(name);
  const find = () => known.peek()[key] ?? null;
  return useSyncExternalStore(known.subscribe, find, find);
}
