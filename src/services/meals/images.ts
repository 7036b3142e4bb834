import { isRecord, readText } from '#/core/read';
import { shrinkPicture } from '#/platform/images';
import { buildMealPrompt, slugFor } from '#/rules/meals/dishPicture';
import { mayAskUnasked } from '#/services/ai/consent';
import { ensureSession, isCommunityConfigured } from '#/services/backend';
import { getSharedMealImageUrl, insertSharedMealImage, uploadSharedMealImage } from '#/services/backendFiles';
import { createPictures, usePicture } from '#/services/pictures';
import { proxyPost } from '#/services/proxy';
import { keyOf } from '#/storage/storage';
import { createCache } from '#/storage/stored';

// Every dish has one picture, made once for everybody who plans it.

type Dish = { name: string; ingredients?: string };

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

/**
 * Has a picture made after a description, and keeps it for everybody. Null where that isn't possible, undefined where
 * nobody could be asked.
 */
export async function makeSharedPicture(key: string, prompt: string): Promise<string | null | undefined> {
  const made = await genImageB64(prompt);
  if (!made) return made;
  const picture = (await toSmallJpeg(made)) ?? { base64: made, mime: 'image/png' };
  const uploaded = await uploadSharedMealImage(picture.base64, key, picture.mime);
  if (!uploaded) return null;
  await insertSharedMealImage({ slug: key, url: uploaded.publicUrl, mime: picture.mime });
  return uploaded.publicUrl;
}

/** Undefined where nobody could be asked: that says nothing about the dish. */
async function find(key: string, { name, ingredients }: Dish): Promise<string | null | undefined> {
  // Without a backend to keep it, no picture is made: each phone would pay for it again.
  if (!isCommunityConfigured()) return null;
  const shared = await getSharedMealImageUrl(key);
  if (shared || !(await mayAskUnasked())) return shared;
  if (!(await ensureSession())) return undefined;
  return makeSharedPicture(key, buildMealPrompt(name, ingredients));
}

const pictures = createPictures<Dish>({
  keyOf: ({ name }) => slugFor(name),
  recall: (key) => kept.get(key),
  async find(key, dish) {
    const url = await find(key, dish);
    if (url) await kept.set(key, url);
    return url;
  },
});

/**
 * The picture of a dish, looked up and, where there is none, made. Null where there can be none, undefined without a
 * connection. Never throws.
 */
export const ensureMealImage = pictures.ensure;

/** The pictures of a week. Each is there as soon as it comes: see `useDishImage`. */
export async function ensureMealImages(dishes: readonly Dish[]): Promise<void> {
  await Promise.all(dishes.map(ensureMealImage));
}

/** Only those that are on this phone already: for dishes of which nobody knows whether the user has typed them. */
export async function recallMealImages(dishes: readonly Dish[]): Promise<void> {
  await Promise.all(dishes.map(pictures.remember));
}

export const cachedMealImage = (name: string): string | null | undefined => pictures.peek({ name });

/** The same for a component, which is drawn again when this picture comes, not with every other. */
export const useDishImage = (name = ''): string | null => usePicture(pictures, { name });
