import { isRecord, listOr, readList, readText, textList } from '#/core/read';
import { pick } from '#/i18n/pick';
import { asData } from '../ask';
import { jsonPrompt } from '../jsonPrompt';
import { askRecord } from './look';

type Signal = { signal?: AbortSignal };

// ---------- documents side by side ----------

/** A kept document, as far as it is compared. */
type KeptDocument = { title?: string; fileName?: string; summary?: Record<string, unknown> | null };

export type DocumentComparison = {
  headline: string | null;
  common: string[];
  /** One cell a document, in their order. */
  differences: { topic: string; byDoc: string[] }[];
  recommendation: string | null;
  count: number;
};

const MOST_COMPARED = 5;
const LONGEST_COMPARISON = 16_000;

/** One document, as the comparison reads it. */
export function docToBriefBlock({ title, fileName, summary }: KeptDocument, index: number): string {
  const { tldr, keyPoints, actionItems } = summary ?? {};
  const actions = textList(actionItems, 6);
  return [
    `${pick('DOCUMENTO', 'DOCUMENT')} ${index + 1}: ${readText(title) ?? readText(fileName) ?? pick('Documento', 'Document')}`,
    readText(tldr),
    ...textList(keyPoints, 10).map((point) => `- ${point}`),
    actions.length ? `${pick('Acciones', 'Actions')}: ${actions.join('; ')}` : null,
  ]
    .filter(Boolean)
    .join('\n');
}

export const BRIEFING_PROMPT = (blocks: string) =>
  `${jsonPrompt({
    task: pick(
      'Eres un analista experto. Recibes los resúmenes de varios documentos relacionados y numerados, y los comparas con criterio para alguien que tiene que decidir.',
      'You are an expert analyst. You receive the summaries of several related, numbered documents and compare them with judgment for someone who must decide.',
    ),
    answer: {
      headline: pick('una frase con la conclusión principal', 'one sentence with the main conclusion'),
      common: [pick('2 a 5 puntos que tienen en común', '2 to 5 points they have in common')],
      differences: [
        {
          topic: pick(
            'el aspecto comparado: precio, plazo, cobertura…',
            'the compared aspect: price, term, coverage…',
          ),
          byDoc: [pick('lo que dice cada documento sobre él', 'what each document says about it')],
        },
      ],
      recommendation: pick(
        '2 a 4 frases: cuál conviene y por qué, o en qué caso cada uno',
        '2 to 4 sentences: which one is better and why, or in which case each one',
      ),
    },
    rules: [
      pick(
        'Fiel a los resúmenes: ninguna cifra inventada.',
        'Faithful to the summaries: no invented figures.',
      ),
      pick(
        '`byDoc` lleva un elemento por documento, en el mismo orden.',
        '`byDoc` has one element per document, in the same order.',
      ),
      pick(
        'De 3 a 6 diferencias: los aspectos que de verdad cuentan para decidir.',
        '3 to 6 differences: the aspects that truly matter for deciding.',
      ),
    ],
  })}\n\n${pick('DOCUMENTOS:', 'DOCUMENTS:')}\n${asData(blocks, LONGEST_COMPARISON)}`;

/** Helps to decide between two to five documents. */
export async function compareDocuments({
  docs,
  signal,
}: Signal & { docs: readonly KeptDocument[] }): Promise<DocumentComparison | null> {
  const compared = listOr<KeptDocument>(docs)
    .filter((doc) => isRecord(doc) && isRecord(doc.summary))
    .slice(0, MOST_COMPARED);
  if (compared.length < 2) return null;
  return askRecord({
    prompt: BRIEFING_PROMPT(compared.map(docToBriefBlock).join('\n\n')),
    maxTokens: 3000,
    signal,
    read: (answer) => {
      const comparison = {
        headline: readText(answer.headline),
        common: textList(answer.common, 6),
        differences: readList(answer.differences, readDifference, 8),
        recommendation: readText(answer.recommendation),
        count: compared.length,
      };
      const { headline, common, differences, recommendation } = comparison;
      return headline || common.length || differences.length || recommendation ? comparison : null;
    },
  });
}

function readDifference(row: Record<string, unknown>) {
  const topic = readText(row.topic || row.aspect);
  const byDoc = listOr(row.byDoc).map((cell) => readText(cell) ?? '—');
  return topic || byDoc.length ? { topic: topic ?? pick('Aspecto', 'Aspect'), byDoc } : null;
}

// ---------- a control book ----------

export type RegistroAnalysis = {
  headline: string | null;
  observations: string[];
  recommendations: string[];
};

export const REGISTRO_ANALYSIS_PROMPT = (aggregates: Record<string, unknown>) =>
  `${jsonPrompt({
    task: pick(
      `Eres un asesor administrativo y financiero, claro y práctico. Recibes los totales ya calculados del libro de control ${JSON.stringify(readText(aggregates.name) ?? '')}: son fieles, no inventes ningún número. Analízalo como quien ayuda a llevar el negocio: ingresos, saldo, categorías y tendencia mensual; si es un registro, asistencia y constancia.`,
      `You are a clear, practical administrative and financial advisor. You receive the already computed totals of the control book ${JSON.stringify(readText(aggregates.name) ?? '')}: they are faithful, invent no number. Analyse it as someone who helps to run things: income, balance, categories and monthly trend; for a log, attendance and consistency.`,
    ),
    answer: {
      headline: pick('una frase: cómo va en conjunto', 'one sentence: how it is going overall'),
      observations: [
        pick(
          '3 a 5 observaciones concretas: la tendencia, las categorías que más pesan, la salud del saldo, los meses fuertes y flojos',
          '3 to 5 concrete observations: the trend, the heaviest categories, the health of the balance, strong and weak months',
        ),
      ],
      recommendations: [
        pick(
          '2 a 4 recomendaciones de gestión o de finanzas que se puedan aplicar',
          '2 to 4 actionable management or finance recommendations',
        ),
      ],
    },
    rules: [
      pick(
        'Usa la moneda de los datos. Tono cercano y profesional.',
        'Use the currency of the data. Warm but professional.',
      ),
    ],
  })}\n\n${pick('Datos:', 'Data:')} ${asData(aggregates, Number.POSITIVE_INFINITY)}`;

/** Reads the figures of a control book for whoever runs it. */
export async function aiRegistroAnalysis(
  aggregates: unknown,
  { signal }: Signal = {},
): Promise<RegistroAnalysis | null> {
  if (!isRecord(aggregates)) return null;
  return askRecord({
    prompt: REGISTRO_ANALYSIS_PROMPT(aggregates),
    maxTokens: 1800,
    signal,
    read: (answer) => {
      const headline = readText(answer.headline);
      const observations = textList(answer.observations, 6);
      const recommendations = textList(answer.recommendations, 5);
      return headline || observations.length || recommendations.length
        ? { headline, observations, recommendations }
        : null;
    },
  });
}

// ---------- a document to listen to ----------

/** One spoken paragraph. The marks in square brackets are not read aloud: they give the voice its breath. */
export type PodcastSegment = { speaker: 'A'; text: string };

/** About two minutes of speech. */
const PODCAST_LENGTH = 1750;

export const PODCAST_SCRIPT_PROMPT = (summary: string) =>
  `${jsonPrompt({
    task: pick(
      `Convierte este resumen en el guion de UN solo presentador de pódcast que suena del todo real: una persona con carisma que le cuenta el tema al oyente cara a cara, sin leer; cálida, con chispa y fiel al contenido. Nunca hay una segunda persona: ni diálogo, ni nombres, ni saludos a un compañero.

Cuatro claves para sonar humano:
1. Muletillas y giros naturales al hablar, y preguntas al aire que el propio presentador responde.
2. Marcas de voz de la tercera versión de ElevenLabs, entre corchetes y dentro del texto: no se leen, dan emoción y aliento. [laughs] y [chuckles] en lo gracioso o sorprendente; [sighs] y [exhales] al cambiar de tema; [breathes] antes de algo importante; [pauses] para el suspense; [excited]; [curious] al preguntar; [whispers] en una confidencia. Una o dos por párrafo, solo donde ayudan de verdad.
3. Ritmo: abre con un gancho, desarrolla los puntos con energía variada y cierra de verdad con una conclusión cálida; nunca te quedes a medias.
4. Cobertura compacta: todos los puntos importantes del resumen, directos y sin relleno; todo cabe en un audio seguido de unos 2 minutos.`,
      `Turn this summary into the script of ONE single podcast host who sounds fully real: one charismatic person telling the listener the topic face to face, not reading; warm, witty and faithful to the content. There is never a second person: no dialogue, no names, no greeting to a co-host.

Four keys to sound human:
1. Natural spoken fillers and turns, and rhetorical questions that the host answers.
2. Audio tags of ElevenLabs’ version-3 voice, in square brackets inside the text: they are not read aloud, they give emotion and breath. [laughs] and [chuckles] for funny or surprising bits; [sighs] and [exhales] for transitions; [breathes] before something important; [pauses] for suspense; [excited]; [curious] when posing a question; [whispers] for confidences. One or two per paragraph, only where they truly help.
3. Rhythm: open with a hook, develop the points with varied energy, and truly close with a warm conclusion; never stop midway.
4. Compact coverage: every important point of the summary, direct and without filler, the whole fitting one continuous audio of about 2 minutes.`,
    ),
    answer: {
      segments: [{ text: pick('un párrafo hablado con sus marcas', 'a spoken paragraph with its tags') }],
    },
    rules: [
      pick('De 4 a 6 párrafos cortos. Ningún dato inventado.', '4 to 6 short paragraphs. No invented facts.'),
    ],
  })}\n\n${pick('RESUMEN:', 'SUMMARY:')}\n${asData(summary, 8000)}`;

/** Writes the script in which one voice tells a summary. */
export async function buildPodcastScript({
  summaryText,
  signal,
}: Signal & { summaryText: string }): Promise<PodcastSegment[] | null> {
  if (typeof summaryText !== 'string' || !summaryText) return null;
  return askRecord({
    prompt: PODCAST_SCRIPT_PROMPT(summaryText),
    maxTokens: 4096,
    signal,
    read: (answer) => {
      const paragraphs = readList(answer.segments, ({ text }) => readText(text));
      let length = 0;
      const fits = (text: string, at: number) => {
        length += text.length + 1;
        return length <= PODCAST_LENGTH || at < 2;
      };
      const end = paragraphs.findIndex((text, at) => !fits(text, at));
      const told = end < 0 ? paragraphs : paragraphs.slice(0, end);
      return told.length ? told.map((text) => ({ speaker: 'A' as const, text })) : null;
    },
  });
}
