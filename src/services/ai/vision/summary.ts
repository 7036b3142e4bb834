/*
 * Builds the prompt for a document summary and turns the model's answer into a `DocumentSummary`.
 * `summaryReader` is given the fallback title and the source text first and returns the function
 * that reads an answer, so the same reader serves documents from different sources. It accepts
 * several names for some fields, caps the lists, and leaves the cleaning of sections, deadlines,
 * tags and kind to exported helpers that take unknown input and can be used on their own.
 */
import type { DayKey } from '#/core/days';
import { listOr, oneOf, readList, readText, textList } from '#/core/read';
import { pick } from '#/i18n/pick';
import { inAppLanguage, jsonPrompt } from '../jsonPrompt';
import { writtenDay } from '../writtenDay';

/**
 * These keys are data and not wording: the prompt lists them as they stand in both languages, and
 * `sanitizeDocType` compares against them. "otro" must stay, as it is the fallback.
 */
const DOC_TYPES = [
  'factura',
  'contrato',
  'recibo',
  'carta',
  'informe',
  'estado_cuenta',
  'manual',
  'cv',
  'nota',
  'otro',
] as const;

export type DocType = (typeof DOC_TYPES)[number];
export type DocSection = { heading: string | null; points: string[] };
/**
 * The day is not nullable: an entry whose day can't be read never becomes a deadline.
 */
export type DocDeadline = { label: string; dateISO: DayKey };

export type DocumentSummary = {
  title: string;
  docType: DocType;
  tldr: string | null;
  sections: DocSection[];
  keyPoints: string[];
  actionItems: string[];
  deadlines: DocDeadline[];
  topics: string[];
  /** The same as `topics`, for readers that know this name. */
  tags: string[];
  /** The text it was made from, where it was read as text. */
  fullText?: string;
};

/**
 * The name goes through `JSON.stringify`, so quotes or line breaks in it stay inside one quoted
 * string. Without a name the parentheses are left out too.
 */
export const DOC_SUMMARY_PROMPT = (name?: string | null) =>
  jsonPrompt({
    task: pick(
      `Eres experto en sintetizar documentos. Lee este documento${name ? ` (${JSON.stringify(name)})` : ''} y escribe un resumen LARGO, COMPLETO y bien estructurado, fiel al documento, para que quien no lo ha leído lo entienda a fondo, con sus matices y sus detalles importantes. No basta un párrafo corto.`,
      `You are an expert at synthesising documents. Read this document${name ? ` (${JSON.stringify(name)})` : ''} and write a LONG, COMPLETE and well-structured summary, faithful to the document, so that someone who never read it understands it in depth, with its nuances and important details. A short paragraph is not enough.`,
    ),
    answer: {
      title: pick(
        'título descriptivo y concreto en español, 8 palabras como mucho, claro sin abrir el documento; nunca el nombre del archivo',
        'a descriptive, specific title in English, at most 8 words, clear without opening the document; never the file name',
      ),
      docType: pick(
        `solo una de estas claves: ${DOC_TYPES.join(', ')}`,
        `only one of these keys, never translated: ${DOC_TYPES.join(', ')}`,
      ),
      tldr: pick(
        'introducción de 8 a 12 frases en 2 párrafos: de qué trata, su contexto y lo más importante',
        'an introduction of 8 to 12 sentences in 2 paragraphs: what it is about, its context and the most important points',
      ),
      sections: [
        {
          heading: pick('el subtítulo del tema', 'the topic’s subheading'),
          points: [pick('2 a 5 frases completas e informativas', '2 to 5 informative, complete sentences')],
        },
      ],
      keyPoints: [
        pick(
          '10 a 16 puntos clave; cada uno explica la idea en una frase completa, no solo la nombra',
          '10 to 16 key points; each explains the idea in a complete sentence rather than naming it',
        ),
      ],
      actionItems: [pick('tareas concretas, si las hay', 'concrete tasks, if there are any')],
      deadlines: [
        {
          label: pick(
            'qué vence o hay que hacer, 6 palabras como mucho',
            'what is due or to be done, at most 6 words',
          ),
          dateISO: '"YYYY-MM-DD"',
        },
      ],
      topics: [
        pick(
          '3 a 6 etiquetas de 1 o 2 palabras para clasificarlo y volver a encontrarlo',
          '3 to 6 tags of 1 or 2 words to classify it and find it again',
        ),
      ],
    },
    rules: [
      inAppLanguage(),
      pick(
        'En `deadlines`, solo fechas reales que estén en el documento y obliguen a algo: una renovación, un pago, una cita, una garantía, una entrega. Nunca inventadas ni supuestas; si no hay ninguna, lista vacía.',
        'In `deadlines` only real dates that stand in the document and call for something: a renewal, a payment, an appointment, a warranty, a delivery. Never invented or guessed; an empty list when there is none.',
      ),
      pick(
        'De 3 a 6 secciones ordenan el documento por temas: son la columna del resumen. Detallado y sin relleno ni opiniones.',
        '3 to 6 sections organise the document by topic: they are the backbone of the summary. Detailed, without filler or opinions.',
      ),
      pick(
        'Si el documento está vacío o no se puede leer: `title` null, `docType` "otro", `tldr` null y todas las listas vacías.',
        'For an empty or unreadable document: `title` null, `docType` "otro", `tldr` null and every list empty.',
      ),
    ],
  });

/** "Estado-cuenta" is a known kind; what isn't is "otro". */
export function sanitizeDocType(value: unknown): DocType | '' {
  // An empty string says that no kind was given, which a caller can tell from "otro", a kind given
  // but not known. `summaryReader` treats both as "otro".
  if (typeof value !== 'string') return '';
  // Spaces and hyphens become underscores before the comparison: " Estado cuenta " turns into
  // "estado_cuenta" and is known, "estado de cuenta" turns into "estado_de_cuenta" and ends as
  // "otro".
  return oneOf(
    value
      .trim()
      .toLowerCase()
      .replace(/[\s-]+/g, '_'),
    DOC_TYPES,
    'otro',
  );
}

/** The same word in other letters is the same tag; the first form stands. */
export function sanitizeTags(list: unknown, most = 6): string[] {
  // Keyed by the lower-case form with the first spelling as value; a Map keeps the order of
  // insertion, so the tags stay in the order of the answer.
  const tags = new Map<string, string>();
  for (const tag of textList(list)) if (!tags.has(tag.toLowerCase())) tags.set(tag.toLowerCase(), tag);
  // Cut after the duplicates are gone, so repeated tags don't use up the limit.
  return [...tags.values()].slice(0, most);
}

export const sanitizeDocSections = (list: unknown): DocSection[] =>
  readList(
    list,
    (section) => {
      // A section stands with a heading or with points; only one that has neither is dropped. At
      // most six points are asked for from each.
      const [heading, points] = [readText(section.heading), textList(section.points, 6)];
      return heading || points.length ? { heading, points } : null;
    },
    6,
  );

/** Only what is due on a day that can be told. */
export const sanitizeDeadlines = (list: unknown, most = 8): DocDeadline[] =>
  readList(
    list,
    (item) => {
      // The first name that isn't empty decides the day; the later ones are not tried when its
      // text can't be read as a date.
      const dateISO = writtenDay(item.dateISO || item.date || item.due || item.when);
      // A deadline without a label is kept with an empty one, since the day is the part that
      // counts.
      return dateISO
        ? { label: readText(item.label || item.title || item.what || item.text) ?? '', dateISO }
        : null;
    },
    most,
  );

/** Turns an answer into a summary; tasks, dates or tags alone are none. */
export const summaryReader =
  (usualTitle: string, fullText?: string) =>
  (answer: Record<string, unknown>): DocumentSummary | null => {
    const title = readText(answer.title);
    const tldr = readText(answer.tldr);
    const keyPoints = textList(answer.keyPoints, 16);
    const sections = sanitizeDocSections(answer.sections);
    // A title alone is enough for a summary. This check comes before the fallback title is filled
    // in; after it, every answer would seem to have a title.
    if (!title && !tldr && !keyPoints.length && !sections.length) return null;
    // `tags` goes first if it is a list with entries, otherwise `topics` is read.
    const topics = sanitizeTags(listOr(answer.tags).length ? answer.tags : answer.topics);
    // `topics` and `tags` share one array, so changing one in place changes the other. `fullText`
    // is left out altogether when undefined, but an empty text is kept.
    return {
      title: title ?? usualTitle,
      docType: sanitizeDocType(answer.docType || answer.type) || 'otro',
      tldr,
      sections,
      keyPoints,
      actionItems: textList(answer.actionItems, 10),
      deadlines: sanitizeDeadlines(answer.deadlines),
      topics,
      tags: topics,
      ...(fullText !== undefined && { fullText }),
    };
  };
