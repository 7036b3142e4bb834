/*
 * Compares the stored summaries of several documents and returns what they share, where they
 * differ and which one to choose. It works from the summaries alone; the documents themselves
 * aren't read. Each usable document becomes a numbered text block, the blocks go into one prompt,
 * and the answer is trimmed into a fixed form. The order of the documents must hold throughout,
 * because the cells of each difference refer to them by position.
 */
import { isRecord, listOr, readList, readText, textList } from '#/core/read';
import { pick } from '#/i18n/pick';
import { asData } from '../ask';
import { inAppLanguage, jsonPrompt } from '../jsonPrompt';
import { askRecord } from './look';

/** A kept document, as far as it is compared. */
type KeptDocument = { title?: string; fileName?: string; summary?: Record<string, unknown> | null };

export type DocumentComparison = {
  headline: string | null;
  common: string[];
  /** One cell a document, in their order. */
  differences: { topic: string; byDoc: string[] }[];
  recommendation: string | null;
  /**
   * The documents really compared, not those passed in: of seven, six with a summary, it is 5.
   */
  count: number;
};

const MOST_COMPARED = 5;
const LONGEST_COMPARISON = 16_000;

/** One document, as the comparison reads it. */
export function docToBriefBlock({ title, fileName, summary }: KeptDocument, index: number): string {
  // A document without a summary gives a block with just its heading, since the empty object makes
  // all three fields undefined.
  const { tldr, keyPoints, actionItems } = summary ?? {};
  const actions = textList(actionItems, 6);
  // The number starts at 1 and follows the position in the list given to `map`, so it matches the
  // position of the document's cell in `byDoc`. Missing parts are filtered out and leave no blank
  // lines.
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
      inAppLanguage(),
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
}: {
  docs: readonly KeptDocument[];
  signal?: AbortSignal;
}): Promise<DocumentComparison | null> {
  // Filtering comes before cutting: documents without a summary don't use up any of the five
  // places. Those beyond the fifth are left out without notice.
  const compared = listOr<KeptDocument>(docs)
    .filter((doc) => isRecord(doc) && isRecord(doc.summary))
    .slice(0, MOST_COMPARED);
  // With fewer than two there is nothing to compare, so no question is asked.
  if (compared.length < 2) return null;
  return askRecord({
    prompt: BRIEFING_PROMPT(compared.map(docToBriefBlock).join('\n\n')),
    maxTokens: 3000,
    signal,
    read: (answer) => {
      // The limits here, six common points and eight differences, are a little wider than what the
      // prompt asks for, so a slightly long answer isn't clipped.
      const comparison = {
        headline: readText(answer.headline),
        common: textList(answer.common, 6),
        differences: readList(answer.differences, readDifference, 8),
        recommendation: readText(answer.recommendation),
        count: compared.length,
      };
      const { headline, common, differences, recommendation } = comparison;
      // `count` plays no part in this test: it is always at least 2 here and would make an empty
      // answer look like a result.
      return headline || common.length || differences.length || recommendation ? comparison : null;
    },
  });
}

function readDifference(row: Record<string, unknown>) {
  const topic = readText(row.topic || row.aspect);
  // An unreadable cell becomes a dash instead of being removed. Without it, `["10 €", null, "12
  // €"]` would shift the third document's price under the second.
  const byDoc = listOr(row.byDoc).map((cell) => readText(cell) ?? '—');
  // A row is dropped only when it has neither topic nor cells. Cells without a topic are kept
  // under a general label.
  return topic || byDoc.length ? { topic: topic ?? pick('Aspecto', 'Aspect'), byDoc } : null;
}
