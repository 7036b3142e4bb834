import { instead } from '#/core/failure';
import { djb2 } from '#/core/ids';
import { isRecord, numberOr, readMap, readText, recordOr } from '#/core/read';
import { cut } from '#/core/text';
import { getLang, type Lang } from '#/i18n/language';
import { t } from '#/i18n/t';
import { shareText } from '#/platform/shareText';
import { isSoundThere, readSound } from '#/platform/soundFiles';
import { shareFile } from '#/platform/textFile';
import { bareText, depersonalize } from '#/rules/coach/impersonal';
import { asData } from '#/services/ai/ask';
import { askGeminiText, prose } from '#/services/ai/transport';
import { isCommunityConfigured } from '#/services/backend';
import { insertSharedReflection, uploadSharedReflection } from '#/services/backendFiles';
import { synthToFile } from '#/services/speech';
import { createStored } from '#/storage/stored';

/** What was shared from this device already: it is not uploaded twice. */
const links = createStored<Record<string, { id: string; url: string }>>({
  key: 'gavro.sharedReflCache.v1',
  initial: {},
  read: (stored) =>
    readMap(stored, (link) => {
      const [id, url] = [readText(recordOr(link).id), readText(recordOr(link).url)];
      return id && url ? { id, url } : null;
    }),
});

/** Each new one costs money, so there is a limit for a day, in UTC like the server's accounts. */
const PER_DAY = 5;
const shares = createStored<{ day: string; n: number }>({
  key: 'gavro.sharedReflCap.v1',
  initial: { day: '', n: 0 },
  read: (stored) => (isRecord(stored) ? { day: String(stored.day), n: numberOr(stored.n, 0) } : undefined),
});
const utcDay = () => new Date().toISOString().slice(0, 10);

/** A shorter text isn't worth sharing. */
const SHORTEST = 12;
const SNIPPET = 180;

export type ShareStage = 'audio' | 'upload' | 'share';
export type ShareResult = { ok: true } | { ok: false; reason: 'empty' | 'cap' | 'tts' | 'upload' | 'error' };
const failed = (reason: (ShareResult & { ok: false })['reason']): ShareResult => ({ ok: false, reason });

/** A link needs a backend that keeps the sound. Without one the phone can still share the recording itself. */
export const canShareReflection = (audioUri?: string | null): boolean =>
  isCommunityConfigured() || audioUri?.startsWith('file:') === true;

const CLEANING = {
  en: `Edit the following reflection to REMOVE every personalized part — the person's NAME, the TEMPERATURE, the WEATHER / how the day is outside, and any other detail specific to the listener — while KEEPING the reflection's message, meaning and warm tone exactly the same. Remove the WHOLE phrase or clause that mentions them so nothing is left dangling or broken (e.g. "today it's at…"). Do NOT rewrite or invent new content; only remove the personal bits and smooth the seams. Return ONLY the edited reflection text — no quotes, no preamble.\n\nReflection:`,
  es: `Edita la siguiente reflexión para QUITAR toda parte personalizada — el NOMBRE de la persona, la TEMPERATURA, el CLIMA / cómo está el día afuera, y cualquier otro detalle específico de quien la escucha — CONSERVANDO exactamente el mensaje, el sentido y el tono cálido de la reflexión. Quita la FRASE o cláusula COMPLETA que los menciona para que NO quede ningún fragmento suelto o cojo (p. ej. "hoy está a…"). NO la reescribas ni inventes contenido nuevo; SOLO quita lo personal y empareja las costuras. Devuelve SOLO el texto editado de la reflexión — sin comillas, sin preámbulo.\n\nReflexión:`,
};

async function impersonal(text: string, name: string, lang: Lang): Promise<string> {
  const prompt = `${CLEANING[lang]}\n${asData(text)}`;
  const answer = await askGeminiText({ prompt, maxTokens: 1200 }).then(prose).catch(instead(''));
  const cleaned = bareText(answer);
  // The model may have overlooked the name: the patterns don't.
  return depersonalize(cleaned.length >= SHORTEST ? cleaned : text, name);
}

async function shareRecording(uri: string | null | undefined): Promise<boolean> {
  if (!uri?.startsWith('file:')) return false;
  const kind = { mimeType: 'audio/mpeg', uniformType: 'public.mp3', dialogTitle: t('coach.share.dialog') };
  return shareFile(uri, kind).catch(instead(false));
}

/** The sound to share, and its words. A recording is shared as it is; without one the text is cleaned and spoken. */
async function soundOf(text: string, name: string, lang: Lang, audioUri?: string | null) {
  const own = audioUri && (await isSoundThere(audioUri)) ? await readSound(audioUri) : null;
  if (own) return { audio: own, words: text };
  const words = await impersonal(text, name, lang);
  const spoken = words.length >= SHORTEST ? await synthToFile(words).catch(instead(null)) : null;
  return { audio: spoken && (await readSound(spoken)), words };
}

/** Makes a reflection a public link, and opens the share sheet with it. */
export async function shareReflection(
  given: string,
  {
    name,
    audioUri,
    onStage,
  }: { name: string; audioUri?: string | null; onStage: (stage: ShareStage) => void },
): Promise<ShareResult & { isCopied?: boolean }> {
  const text = given.trim();
  if (text.length < SHORTEST) return failed('empty');
  const lang = getLang();
  const id = `r${djb2(`${lang}:${text}`)}`;
  try {
    let url = (await links.get())[id]?.url;
    if (!url) {
      const { day, n } = await shares.get();
      if (day === utcDay() && n >= PER_DAY) return failed('cap');
      onStage('audio');
      const { audio, words } = await soundOf(text, name, lang, audioUri);
      if (words.length < SHORTEST) return failed('empty');
      if (!audio) return failed('tts');
      onStage('upload');
      const uploaded = isCommunityConfigured() ? await uploadSharedReflection(audio, id) : null;
      if (!uploaded) {
        onStage('share');
        return (await shareRecording(audioUri)) ? { ok: true } : failed('upload');
      }
      await insertSharedReflection({
        id,
        audioUrl: uploaded.publicUrl,
        snippet: cut(words, SNIPPET),
        lang,
      });
      url = uploaded.publicUrl;
      const link = { id, url };
      await links.set((known) => ({ ...known, [id]: link }));
      await shares.set((now) => ({ day: utcDay(), n: now.day === utcDay() ? now.n + 1 : 1 }));
    }
    onStage('share');
    const line = t('coach.share.line', { brand: t('brand.name') });
    const how = await shareText(`${line}\n${url}`).catch(() => 'dismissed' as const);
    return { ok: true, isCopied: how === 'copied' };
  } catch (error) {
    console.warn('The reflection could not be shared', error);
    return failed('error');
  }
}
