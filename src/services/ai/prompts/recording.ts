/*
 * Turns the transcript of a recording into a title, prose, points, tasks and topics by asking a
 * model for JSON. A transcript of up to PART_LENGTH characters takes one request. A longer one is
 * cut into parts that are summed up in order, and a last request merges the partial results. The
 * same normaliser reads the answers to both prompts, so a caller gets a record with some content
 * or null. Where the merge gives nothing, the partial results are put together locally.
 */
import { instead } from '#/core/failure';
import { isRecord, textList, textOr } from '#/core/read';
import { pick } from '#/i18n/pick';
import { asData, GEMINI_PRESET, promptCall } from '../ask';
import { inAppLanguage, jsonPrompt } from '../jsonPrompt';
import { isSilence } from '../transport';

export type RecordingSummary = {
  title: string;
  summary: string;
  keyPoints: string[];
  actionItems: string[];
  topics: string[];
};

/** A longer transcript is summed up part by part. */
const PART_LENGTH = 7000;

/**
 * The answer shape that both prompts show to the model. Its keys have to match those that
 * _normRecordingSummary reads, because a field under another name would come out empty.
 */
const summaryAnswer = (sentences: string, points: string) => ({
  title: pick('corto y descriptivo', 'short and descriptive'),
  summary: sentences,
  keyPoints: [points],
  actionItems: [
    pick(
      'solo tareas o compromisos que se mencionan de verdad, con quién, qué y cuándo si se dice; [] si no hay',
      'only tasks or commitments really mentioned, with who, what and when where it is said; [] when there are none',
    ),
  ],
  topics: [pick('2 a 8 etiquetas cortas', '2 to 8 short tags')],
});

const SYS_RECORDING_SUMMARY = () =>
  jsonPrompt({
    task: pick(
      'Eres experto en resumir lo que se ha hablado: reuniones, clases, notas de voz, entrevistas. El resumen es completo, claro y útil; ni telegráfico ni relleno.',
      'You are an expert at summarising what was spoken: meetings, lectures, voice notes, interviews. The summary is complete, clear and useful, neither telegraphic nor padded.',
    ),
    answer: summaryAnswer(
      pick(
        'prosa de 6 a 10 frases, uno o dos párrafos con sustancia, nunca una línea: el contexto, los temas, las decisiones y el resultado',
        'prose of 6 to 10 sentences, a substantial paragraph or two, never one line: context, topics, decisions and outcome',
      ),
      pick('4 a 12 puntos con lo que importa', '4 to 12 points covering what matters'),
    ),
    rules: [
      inAppLanguage(),
      pick('Fiel a lo que se dijo: no inventes nada.', 'Faithful to what was said: invent nothing.'),
      pick(
        'El reconocimiento de voz se equivoca: interpreta el sentido.',
        'Speech recognition makes mistakes: interpret the meaning.',
      ),
    ],
  });

const SYS_RECORDING_MERGE = () =>
  jsonPrompt({
    task: pick(
      'Fusionas varios resúmenes parciales de una misma grabación, dados en su orden, en un solo resumen final coherente.',
      'You merge several partial summaries of the same recording, given in chronological order, into one coherent final summary.',
    ),
    answer: summaryAnswer(
      pick('3 a 6 frases', '3 to 6 sentences'),
      pick('8 puntos como mucho', 'at most 8 points'),
    ),
    rules: [
      inAppLanguage(),
      pick(
        'Une los puntos, tareas y temas repetidos y conserva el orden lógico: 8 puntos, 8 tareas y 6 temas como mucho. No añadas nada nuevo.',
        'Merge repeated points, tasks and topics and keep the logical order: at most 8 points, 8 tasks and 6 topics. Invent nothing new.',
      ),
    ],
  });

/** Parts of at most `size` characters that end between two words, where there is a blank in their second half. */
export function _chunkText(text: string, size: number): string[] {
  const parts: string[] = [];
  for (let start = 0; start < text.length; ) {
    // Looks back from the longest allowed end for a blank. With a size of 7000 and start 0, a
    // blank at 6990 ends the part there, while a last blank at 3000 is not past 3500, so the cut
    // falls at 7000, even inside a word. A blank is accepted only beyond the middle, so each round
    // moves forward and no part gets very short. The size has to be at least 1 for that.
    let end = Math.min(start + size, text.length);
    const blank = text.lastIndexOf(' ', end);
    if (end < text.length && blank > start + Math.floor(size / 2)) end = blank;
    parts.push(text.slice(start, end).trim());
    // The next part starts with the blank itself, which trim then removes. No other character is
    // skipped between two parts.
    start = end;
  }
  // A stretch of nothing but blanks was trimmed to an empty text and would cost a request for
  // nothing.
  return parts.filter(Boolean);
}

/** Null for an answer that names nothing but topics. */
export function _normRecordingSummary(answer: unknown): RecordingSummary | null {
  if (!isRecord(answer)) return null;
  const summary = {
    title: textOr(answer.title),
    summary: textOr(answer.summary),
    keyPoints: textList(answer.keyPoints, 12),
    actionItems: textList(answer.actionItems, 10),
    topics: textList(answer.topics, 8),
  };
  const { title, summary: prose, keyPoints, actionItems } = summary;
  return title || prose || keyPoints.length || actionItems.length ? summary : null;
}

/** The parts one after the other, each point once: what can be done without an AI. */
function joined(parts: readonly RecordingSummary[]): RecordingSummary {
  // Joins one list field of all parts. ['a', 'b'] and ['b', 'c'] give a, b, c: a Set keeps the
  // first place of each entry and compares exactly, so the same point in other words stays. The
  // cut comes after that, so repeats use up no places.
  const all = (field: 'keyPoints' | 'actionItems' | 'topics', most: number) =>
    [...new Set(parts.flatMap((part) => part[field]))].slice(0, most);
  // The limits 8, 8 and 6 are those that the merge prompt asks for, and the title is that of the
  // first part.
  return {
    title: parts[0]?.title ?? '',
    summary: parts
      .map(({ summary }) => summary)
      .filter(Boolean)
      .join(' '),
    keyPoints: all('keyPoints', 8),
    actionItems: all('actionItems', 8),
    topics: all('topics', 6),
  };
}

const ask = (system: string, prompt: string, maxTokens: number) =>
  promptCall({ ...GEMINI_PRESET, system, prompt, maxTokens, read: _normRecordingSummary });

/**
 * Asks for one part after the other, so the results keep the order of the recording, on which the
 * merge relies.
 */
async function summarizeParts(texts: readonly string[], spoken: string): Promise<RecordingSummary[]> {
  const parts: RecordingSummary[] = [];
  for (const [at, text] of texts.entries()) {
    const [k, n] = [at + 1, texts.length];
    const prompt = pick(
      `Esta es la PARTE ${k} de ${n} de una grabación larga.${spoken} Resume SOLO esta parte (mismo formato JSON).\n\nTRANSCRIPCIÓN (parte ${k}):\n`,
      `This is PART ${k} of ${n} of a long recording.${spoken} Summarize ONLY this part (same JSON shape).\n\nTRANSCRIPT (part ${k}):\n`,
    );
    // Three outcomes are told apart: a record, null for a part that failed or said nothing, and
    // undefined for an error that isSilence recognises.
    const part = await ask(SYS_RECORDING_SUMMARY(), prompt + asData(text), 1000).catch((error) =>
      isSilence(error) ? undefined : null,
    );
    // After such an error the remaining parts are not asked for, but the summaries gathered so far
    // are still returned.
    if (part === undefined) break;
    if (part) parts.push(part);
  }
  return parts;
}

/** Sums up what was said. Of a long recording each part that could be summed up counts. */
export async function aiRecordingSummary({
  transcript,
  lang,
}: {
  transcript: string;
  /** The language that is mostly spoken. */
  lang?: string | null;
}): Promise<RecordingSummary | null> {
  const text = textOr(transcript);
  if (!text) return null;
  const language = textOr(lang);
  const spoken = language
    ? pick(
        ` La transcripción está mayormente en "${language}".`,
        ` The transcript is mostly in "${language}".`,
      )
    : '';

  // Exactly 7000 characters still go in one request. A rejection here reaches the caller, whereas
  // in the long path failed parts are skipped.
  if (text.length <= PART_LENGTH) {
    const prompt = pick(
      `Resume esta transcripción de audio.${spoken}\n\nTRANSCRIPCIÓN:\n`,
      `Summarize this audio transcript.${spoken}\n\nTRANSCRIPT:\n`,
    );
    return ask(SYS_RECORDING_SUMMARY(), prompt + asData(text), 2200);
  }

  const parts = await summarizeParts(_chunkText(text, PART_LENGTH), spoken);
  // No summary at all gives null, and a single one is returned as it is, since there is nothing to
  // merge.
  if (parts.length < 2) return parts[0] ?? null;
  const prompt = pick(
    'Fusiona estos resúmenes parciales (en orden) de una misma grabación en un único resumen final.\n\nPARCIALES (JSON):\n',
    'Merge these partial summaries (in order) of one recording into a single final summary.\n\nPARTIALS (JSON):\n',
  );
  const merged = ask(SYS_RECORDING_MERGE(), prompt + asData(parts, Number.POSITIVE_INFINITY), 1200);
  // A rejected merge and one without usable content both end in the local joining, so the parts
  // already paid for are not lost.
  return (await merged.catch(instead(null))) ?? joined(parts);
}
