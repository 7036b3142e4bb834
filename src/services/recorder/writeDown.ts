import { toBase64 } from '#/core/base64';
import { instead, noteFailure } from '#/core/failure';
import { soundType } from '#/core/soundType';
import { getLang, getLocale } from '#/i18n/language';
import { openSound, type SoundBytes } from '#/platform/soundFiles';
import { joinTranscripts, type Transcript } from '#/rules/notes/transcript';
import { orFailure } from '../ai/ask';
import { type Part, transcribeAudio } from '../ai/vision/audio';
import { transcribeAudioCloud } from './cloud';

/** The largest file that is sent whole. */
export const MAX_INLINE_AUDIO_BYTES = 20 * 1024 * 1024;

const MOST_VOICES = 4;
/** One answer of the AI holds some fifteen minutes of talk; what doesn't fit is missing without a word. */
const PIECE_S = 600;
/** Each piece begins so much earlier, to hear again who is who. */
const OVERLAP_S = 30;

export type Writing = {
  uri: string;
  /** Whether it matters who speaks. */
  withVoices: boolean;
  /** What an earlier run has written already, and up to which second. */
  known: Transcript | null;
  from: number;
  /** Told after each piece, so that nothing of it has to be heard again. */
  onProgress: (transcript: Transcript, to: number) => void;
};

export type WrittenDown = { transcript: Transcript | null; isTooLarge?: boolean };

const wholeOf = async (sound: SoundBytes): Promise<string> => toBase64(await sound.read(0, sound.size));

/** The last things that were said, with the names of the voices. */
const lastTurns = (transcript: Transcript | null): string =>
  (transcript?.segments ?? [])
    .slice(-6)
    .map(({ speaker, text }) => `${speaker ?? '–'}: ${text.slice(-300)}`)
    .join('\n');

type Clip = { base64: string; mime: string; part: Part };

/** What the AI is given for the minutes from `begin` on; null after the end. */
async function clipFrom(sound: SoundBytes, uri: string, begin: number, before: string): Promise<Clip | null> {
  const early = Math.max(0, begin - OVERLAP_S);
  try {
    const { cutSound } = await import('./pack');
    const piece = await cutSound(sound, early, begin + PIECE_S);
    if (!piece || piece.seconds <= begin - early) return null;
    return { base64: toBase64(piece.data), mime: piece.mime, part: { before } };
  } catch (error) {
    noteFailure(error);
    if (sound.size > MAX_INLINE_AUDIO_BYTES) throw new TooLarge();
    const minutes = [begin / 60, (begin + PIECE_S) / 60] as const;
    return { base64: await wholeOf(sound), mime: soundType(uri), part: { before, minutes } };
  }
}

class TooLarge extends Error {}

/**
 * Writes down what is said in a recording. Null where nobody speaks in it. Without a connection, or when the AI fails,
 * this throws: it can be tried again, and goes on where it was.
 */
export async function writeDown({ uri, withVoices, known, from, onProgress }: Writing): Promise<WrittenDown> {
  const sound = await openSound(uri);
  if (!sound) return { transcript: known };
  try {
    if (withVoices && !known && sound.size <= MAX_INLINE_AUDIO_BYTES) {
      const type = soundType(uri);
      const heard = await transcribeAudioCloud({
        base64: await wholeOf(sound),
        // The speech service knows this kind by the ending of its files.
        mime: type === 'audio/mp4' ? 'audio/m4a' : type,
        lang: getLocale(),
        maxSpeakers: MOST_VOICES,
      }).catch(instead(null));
      if (heard) return { transcript: heard };
    }
    let transcript = known;
    for (let begin = from; ; begin += PIECE_S) {
      const clip = await clipFrom(sound, uri, begin, lastTurns(transcript));
      if (!clip) return { transcript };
      const heard = await orFailure((onFailure) => transcribeAudio({ ...clip, lang: getLang(), onFailure }));
      // Of a whole file nobody knows how long it is: it ends where nothing more is said.
      if (!heard && clip.part.minutes) return { transcript };
      if (heard) transcript = joinTranscripts(transcript, heard);
      if (transcript) onProgress(transcript, begin + PIECE_S);
    }
  } catch (error) {
    if (error instanceof TooLarge) return { transcript: known, isTooLarge: true };
    throw error;
  } finally {
    sound.close();
  }
}
