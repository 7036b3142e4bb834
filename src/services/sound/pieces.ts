import { isSoundThere, saveSound } from '#/platform/soundFiles';
import { soundName, splitForTTS, synthToFile } from '#/services/speech';
import type { Piece } from './track';

/** A recording: where it lies, or itself as Base64. */
export type AudioSource = { uri?: string | null; base64?: string | null };

/** What is to be heard: a recording, or a text that is read aloud. */
export type Audible = { source?: AudioSource | null; text?: string | null };

const speech = (text: string): Piece[] =>
  splitForTTS(text).map((piece) => ({ address: () => synthToFile(piece), weight: piece.length }));

async function recording(uri: string, text: string): Promise<string> {
  if (await isSoundThere(uri)) return uri;
  // Sound files are not in backups: after a restore the text is read aloud again.
  const [words] = splitForTTS(text);
  if (!words) throw new Error('The recording has gone');
  return synthToFile(words);
}

/** The pieces of a track, in their order; none where there is nothing to hear. */
export function piecesOf({ source, text }: Audible): Piece[] {
  const { uri, base64 } = source ?? {};
  if (uri) return [{ address: () => recording(uri, text ?? ''), weight: 1 }];
  if (!base64) return speech(text ?? '');
  return [{ address: () => saveSound('passing', `podcast-${soundName(base64)}.mp3`, base64), weight: 1 }];
}
