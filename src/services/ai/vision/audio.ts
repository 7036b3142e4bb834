import { noteFailure } from '#/core/failure';
import { isRecord, readList, readNumber, readText, round } from '#/core/read';
import { soundEndingOf } from '#/core/soundType';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { asData, visionCall } from '../ask';
import { jsonPrompt } from '../jsonPrompt';
import { withTemporaryUpload } from '../temporaryUpload';
import { AIError } from '../transport';

export type AudioTranscript = {
  /** The language that is mostly spoken, as a code. */
  language: string | null;
  multiSpeaker: boolean;
  speakerCount?: number;
  /** In spoken order; the speaker is null where there is only one. */
  segments: { speaker: string | null; text: string }[];
  fullText: string;
};

const INLINE_BYTES = 900_000;
/** An hour of talk takes its time. */
const TIMEOUT_MS = 240_000;

/** A part of a longer recording. */
export type Part = {
  /** The last turns before it. The clip begins a little earlier, so that the voices can be told again. */
  before?: string;
  /** Where the clip is the whole recording: the minutes that are wanted. */
  minutes?: readonly [from: number, to: number];
};

function aboutPart({ before, minutes }: Part): string {
  const wanted =
    minutes &&
    pick(
      `Transcribe SOLO desde el minuto ${minutes[0]} hasta el ${minutes[1]}. Si el audio acaba antes, \`segments\` va vacío.`,
      `Transcribe ONLY from minute ${minutes[0]} to minute ${minutes[1]}. When the audio ends earlier, \`segments\` is empty.`,
    );
  const known =
    before &&
    `${pick(
      'Es la continuación de una grabación. Esto es lo último que ya está transcrito; el audio puede repetir su final. Cada voz conserva el nombre que tiene aquí, y tú sigues justo después, sin repetirlo:',
      'This continues a recording. These are the last turns already transcribed; the audio may repeat their end. Each voice keeps the name it has here, and you go on right after them without repeating them:',
    )}\n${asData(before, 1500)}`;
  return [wanted, known]
    .filter(Boolean)
    .map((line) => `\n\n${line}`)
    .join('');
}

export const TRANSCRIBE_PROMPT = (hint?: string | null, part: Part = {}) => {
  const prompt = jsonPrompt({
    task: pick(
      'Eres un transcriptor experto y separas a los hablantes con oído profesional. Recibes un audio con voz y lo transcribes ENTERO, de principio a fin, palabra por palabra, en el idioma en que se habla, con buena ortografía y puntuación.',
      'You are an expert transcriber and tell speakers apart with a professional ear. You receive an audio clip with speech and transcribe ALL of it, from start to end, word for word, in the language spoken, with correct spelling and punctuation.',
    ),
    answer: {
      language: pick(
        'código ISO del idioma principal ("es", "en")',
        'ISO code of the main language ("es", "en")',
      ),
      multiSpeaker: pick('true o false', 'true or false'),
      speakerCount: pick('número de personas que hablan', 'number of people who speak'),
      segments: [
        {
          speaker: pick('"Hablante 1" o null', '"Speaker 1" or null'),
          text: pick('lo que dice', 'what they say'),
        },
      ],
      fullText: pick('todo el texto seguido', 'all the text joined'),
    },
    rules: [
      pick(
        'No cortes ni saltes nada, por largo que sea. No traduzcas, resumas ni inventes.',
        'Never cut or skip anything, however long it is. Never translate, summarise or invent.',
      ),
      pick(
        'Averigua cuántas personas distintas hablan por el timbre, el tono, el ritmo y las muletillas, aunque se parezcan. Cada una lleva siempre el mismo nombre ("Hablante 1", "Hablante 2"…), también cuando vuelve a hablar, y cada cambio de voz empieza un segmento.',
        'Find out how many different people speak from timbre, pitch, pace and verbal habits, even when they are alike. Each keeps the same name throughout ("Speaker 1", "Speaker 2"…), also when they speak again, and every change of voice starts a segment.',
      ),
      pick(
        'Con UNA sola voz: `speaker` null en todos los segmentos, `multiSpeaker` false y `speakerCount` 1.',
        'With only ONE voice: `speaker` null on every segment, `multiSpeaker` false and `speakerCount` 1.',
      ),
      pick(
        'Si no se oye hablar: `language` null, `multiSpeaker` false, `speakerCount` 0, `segments` vacío y `fullText` "".',
        'When no speech can be heard: `language` null, `multiSpeaker` false, `speakerCount` 0, `segments` empty and `fullText` "".',
      ),
    ],
  });
  const line = pick('Pista: el idioma esperado es', 'Hint: the expected language is');
  return (hint ? `${prompt}\n\n${line} "${hint}".` : prompt) + aboutPart(part);
};

function readTranscript(answer: Record<string, unknown>): AudioTranscript | null {
  const segments = readList(answer.segments, (segment) => {
    const text = readText(segment.text);
    return text ? { speaker: readText(segment.speaker), text } : null;
  });
  const joined = segments.map(({ text }) => text).join('\n');
  const written = readText(answer.fullText) ?? '';
  // The whole text comes last, and a long answer is cut off inside it.
  const fullText = written.length < joined.length ? joined : written;
  if (!fullText) return null;
  const speakers = readNumber(answer.speakerCount);
  return {
    language: readText(answer.language),
    multiSpeaker: answer.multiSpeaker === true || segments.some(({ speaker }) => speaker),
    ...(speakers !== null && { speakerCount: Math.max(0, round(speakers)) }),
    segments,
    fullText,
  };
}

type Clip = {
  base64?: string | null;
  mime?: string;
  lang?: string | null;
  part?: Part;
  signal?: AbortSignal;
  /** Told why it could not be heard. Without it, silence and a missing connection are both null. */
  onFailure?: (error: unknown) => void;
};

/** What is said in a recording, and by whom. One answer holds some fifteen minutes of talk. */
export async function transcribeAudio({
  base64,
  mime = 'audio/mp4',
  lang,
  part,
  signal,
  onFailure,
}: Clip): Promise<AudioTranscript | null> {
  if (typeof base64 !== 'string' || !base64) return null;
  const upload = async () =>
    (await import('#/services/backendFiles')).uploadAudioForTranscription(base64, soundEndingOf(mime), mime);
  return withTemporaryUpload({ base64, inlineLimit: INLINE_BYTES, upload, signal }, (material) =>
    visionCall({
      // Without an upload the recording travels with the question, however large it is.
      ...(material ?? { base64 }),
      mime,
      signal,
      timeoutMs: TIMEOUT_MS,
      prompt: TRANSCRIBE_PROMPT(readText(lang), part),
      maxTokens: 8192,
      read(answer) {
        // Silence has an answer, too. Taken for silence, an empty one would leave out ten minutes without a word.
        if (!isRecord(answer)) throw new AIError(t('request.unreadable'));
        return readTranscript(answer);
      },
      otherwise(error) {
        if (error) onFailure?.(error);
        return null;
      },
    }),
  ).catch((error) => {
    noteFailure(error);
    onFailure?.(error);
    return null;
  });
}
