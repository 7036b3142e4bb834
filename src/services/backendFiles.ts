import { fromBase64 } from '#/core/base64';
import { noteFailure } from '#/core/failure';
import { randomDigits } from '#/core/ids';
import { readText } from '#/core/read';
import { ensureSession, getClient } from './backend';

/** A file that can be read only by its link, until that expires. */
export type PrivateUpload = { path: string; signedUrl: string };
export type PublicUpload = { path: string; publicUrl: string };

const PRIVATE_BUCKET = 'doc-uploads';

/** Answers null instead of failing: every caller can do without the upload. */
async function orNull<T>(task: () => Promise<T | null>): Promise<T | null> {
  try {
    return await task();
  } catch (error) {
    noteFailure(error);
    return null;
  }
}

type File = { base64: string; mime: string };

async function upload(bucket: string, path: string, file: File, upsert: boolean): Promise<boolean> {
  const bytes = fromBase64(file.base64);
  if (!bytes.length) return false;
  const options = { contentType: file.mime, upsert };
  const answer = await getClient()?.storage.from(bucket).upload(path, bytes, options);
  return answer !== undefined && !answer.error;
}

const uploadPrivate = (name: string, file: File, seconds: number): Promise<PrivateUpload | null> =>
  orNull(async () => {
    const userId = file.base64 ? await ensureSession() : null;
    const path = `${userId}/${name}`;
    if (!userId) return null;
    const link = await orNull(async () => {
      if (!(await upload(PRIVATE_BUCKET, path, file, false))) return null;
      const answer = await getClient()?.storage.from(PRIVATE_BUCKET).createSignedUrl(path, seconds);
      return answer?.data?.signedUrl || null;
    });
    if (link) return { path, signedUrl: link };
    // The file may have arrived although the answer got lost: without this it would stay on the server for ever.
    await deleteDocUpload(path);
    return null;
  });

const uploadPublic = (
  bucket: string,
  path: string,
  file: File,
  { replace = true } = {},
): Promise<PublicUpload | null> =>
  orNull(async () => {
    if (!file.base64 || !(await ensureSession())) return null;
    // A file that must not be replaced and is there already counts as uploaded.
    if (!(await upload(bucket, path, file, replace)) && (replace || !(await isThere(bucket, path))))
      return null;
    const publicUrl = getClient()?.storage.from(bucket).getPublicUrl(path).data.publicUrl;
    return publicUrl ? { path, publicUrl } : null;
  });

async function isThere(bucket: string, path: string): Promise<boolean> {
  const answer = await getClient()?.storage.from(bucket).exists(path);
  return answer?.data === true;
}

/** The database's code for a row that is there already. */
const IS_THERE = '23505';

/** Adds a row that describes something shared; one that is there already stays as it is. */
async function addOnce(table: string, row: Record<string, unknown>): Promise<boolean> {
  const added = await orNull(async () => {
    if (!(await ensureSession())) return false;
    const answer = await getClient()?.from(table).insert(row);
    return answer !== undefined && (!answer.error || answer.error.code === IS_THERE);
  });
  return added === true;
}

const stamp = () => `${Date.now()}_${randomDigits(6)}`;
const safeName = (text: string, most: number) => text.replace(/[^A-Za-z0-9_-]/g, '').slice(0, most);

/** A PDF for the AI to read, too large to travel with the question. */
export const uploadDocForSummary = (base64: string): Promise<PrivateUpload | null> =>
  uploadPrivate(`${stamp()}.pdf`, { base64, mime: 'application/pdf' }, 300);

export function uploadAudioForTranscription(
  base64: string,
  extension = 'm4a',
  mime = 'audio/mp4',
): Promise<PrivateUpload | null> {
  const ending = /^[a-z0-9]{2,4}$/i.test(extension) ? extension : 'm4a';
  return uploadPrivate(`audio_${stamp()}.${ending}`, { base64, mime }, 600);
}

/** Answers whether the file is gone. */
export async function deleteDocUpload(path: string): Promise<boolean> {
  if (!path) return true;
  const answer = await orNull(async () => {
    // Without a session the server reports success, and the file stays.
    if (!(await ensureSession())) return null;
    return getClient()?.storage.from(PRIVATE_BUCKET).remove([path]) ?? null;
  });
  return answer !== null && !answer.error;
}

export const uploadSharedReflection = (base64: string, id: string): Promise<PublicUpload | null> =>
  uploadPublic('shared-reflections', `${safeName(id, 40) || Date.now()}.mp3`, { base64, mime: 'audio/mpeg' });

export type SharedReflection = {
  id: string;
  audioUrl: string;
  snippet?: string | null;
  lang?: string | null;
  durationMs?: number | null;
};

export async function insertSharedReflection(reflection: SharedReflection): Promise<boolean> {
  const { id, audioUrl, snippet, lang, durationMs } = reflection;
  if (!id || !audioUrl) return false;
  return addOnce('shared_reflections', {
    id,
    audio_url: audioUrl,
    snippet: snippet || null,
    lang: lang || 'es',
    duration_ms: durationMs || null,
  });
}

/** The shared picture of a dish or place, if anybody has uploaded one. */
export const getSharedMealImageUrl = (slug: string): Promise<string | null> =>
  orNull(async () => {
    const answer = await getClient()?.rpc('meal_image', { p_slug: slug });
    return readText(answer?.data);
  });

/** The first picture of a dish stays the one that everybody sees. */
export async function uploadSharedMealImage(
  base64: string,
  slug: string,
  mime = 'image/jpeg',
): Promise<PublicUpload | null> {
  const name = safeName(slug, 80);
  const isPng = /png/i.test(mime);
  const file = { base64, mime: isPng ? 'image/png' : 'image/jpeg' };
  return name
    ? uploadPublic('meal-images', `${name}.${isPng ? 'png' : 'jpg'}`, file, { replace: false })
    : null;
}

export async function insertSharedMealImage(image: {
  slug: string;
  url: string;
  mime?: string | null;
}): Promise<boolean> {
  const { slug, url, mime } = image;
  return Boolean(slug && url) && addOnce('meal_images', { slug, url, mime: mime || 'image/jpeg' });
}
