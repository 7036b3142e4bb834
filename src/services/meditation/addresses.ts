import type { AmbientId } from '#/data/meditation/programs';
import type { Lang } from '#/i18n/language';
import { settings } from '#/platform/settings';

// Where the hosted backend keeps recordings of meditations. It has none yet, so the app makes its own sounds and reads the
// texts aloud.

const bucket = () => `${settings.supabaseUrl}/storage/v1/object/public/meditation-audio`;

export const ambientUrl = (id: AmbientId): string => `${bucket()}/ambients/${id}.mp3`;

export const voiceUrlFor = (programId: string, step: string | number, language: Lang): string =>
  `${bucket()}/voices/${encodeURIComponent(programId)}/${step}-${language}.mp3`;
