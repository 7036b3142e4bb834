import { isRecord, listOr, recordsOf } from '#/core/read';
import { remember, rememberFor } from '#/core/remember';
import { slices } from '#/core/slices';
import { sum } from '#/core/stats';
import type { DocSummary } from './record';

// Finds passages of the kept documents by their words, on the device. Ranked by BM25: rare words count more, and a
// passage that says a word in a few words counts more than one that says it among many.

/** A piece of a document that can be read by itself. */
export type DocPassage = {
  docId: string;
  title: string;
  kind: string;
  fileName: string;
  /** Where it stands: "TL;DR", a heading, or nothing. */
  section: string;
  text: string;
};

export type PassageHit = DocPassage & {
  score: number;
  /** The words of the query that it holds, as `tokenize` gives them. */
  matched: string[];
};

export type HighlightSegment = { text: string; hit: boolean };

const LONGEST = 320;
/** A shorter passage says too little by itself. */
const SHORTEST = 24;

/** Words that say nothing about what a text is about, in both languages. */
export const STOPWORDS: ReadonlySet<string> = new Set(
  `el la los las un una unos unas lo al del de a ante con en para por segun sin so sobre tras y e o u ni que qué como
  cual cuando donde quien cuyo es son fue ser estar esta este esto esa ese eso su sus mi mis tu tus me te se nos le les
  yo tú él ella no si sí mas muy ya hay han he ha fueron era
  the a an and or but if then of to in on at by for with about as from into over after is are was were be been being
  this that these those it its do does did has have had not no so than too very can will just`.split(/\s+/),
);

const plain = (text: string): string =>
  text
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .toLowerCase();

/** The words that count, without accents: "¿Cuál es la fecha límite?" gives "fecha" and "limite". */
export function tokenize(text: unknown): string[] {
  if (typeof text !== 'string') return [];
  return (plain(text).match(/[\p{L}\p{N}]+/gu) ?? []).filter(
    (word) => word.length > 1 && !STOPWORDS.has(word),
  );
}

const textIn = (value: unknown): string => (typeof value === 'string' ? value : '');
const textsIn = (value: unknown): string[] => listOr(value).map(textIn).filter(Boolean);

type Sections = { heading: string; points: string[] }[];

const sectionsOf = (summary: Record<string, unknown>): Sections =>
  recordsOf(summary.sections).map(({ heading, points }) => ({
    heading: textIn(heading),
    points: textsIn(points),
  }));

/** A document as one text: its own, or what its summary says. */
export function docFullText(doc: unknown): string {
  if (!isRecord(doc)) return '';
  const own = textIn(doc.fullText).trim();
  if (own || !isRecord(doc.summary)) return own;
  const { tldr, keyPoints, actionItems } = doc.summary;
  const sections = sectionsOf(doc.summary).flatMap(({ heading, points }) => [heading, ...points]);
  return [textIn(tldr), ...sections, ...textsIn(keyPoints), ...textsIn(actionItems)]
    .filter(Boolean)
    .join('\n');
}

/** A long line in pieces of whole sentences. "1.250,50 €" holds no end of a sentence: a blank has to follow it. */
function piecesOf(line: string): string[] {
  if (line.length <= LONGEST) return [line];
  const pieces: string[] = [];
  for (const sentence of line.split(/(?<=[.!?…])\s+/)) {
    const last = pieces.at(-1);
    if (last !== undefined && last.length + 1 + sentence.length <= LONGEST)
      pieces[pieces.length - 1] = `${last} ${sentence}`;
    else pieces.push(sentence);
  }
  return pieces;
}

function splitIntoPassages(text: string): string[] {
  const passages: string[] = [];
  const lines = text
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean);
  for (const piece of lines.flatMap(piecesOf)) {
    if (piece.length < SHORTEST && passages.length) passages[passages.length - 1] += ` ${piece}`;
    else passages.push(piece);
  }
  return passages;
}

/** Everything that can be found of a document: its own text, then what the summary says. */
export function docToPassages(doc: unknown): DocPassage[] {
  if (!isRecord(doc)) return [];
  const fileName = textIn(doc.fileName);
  const from = {
    docId: textIn(doc.id),
    title: textIn(doc.title) || fileName,
    kind: textIn(doc.kind) || 'pdf',
    fileName,
  };
  const summary = isRecord(doc.summary) ? doc.summary : {};
  const found: [section: string, text: string][] = [
    ...splitIntoPassages(textIn(doc.fullText)).map((text): [string, string] => ['', text]),
    ['TL;DR', textIn(summary.tldr)],
    ...sectionsOf(summary).flatMap(({ heading, points }): [string, string][] =>
      points.length ? points.map((point) => [heading, point]) : [['', heading]],
    ),
    ...[...textsIn(summary.keyPoints), ...textsIn(summary.actionItems)].map((text): [string, string] => [
      '',
      text,
    ]),
  ];
  const seen = new Set<string>();
  return found.flatMap(([section, whole]) => {
    const text = whole.trim();
    const key = `${section}\n${text}`;
    if (!text || seen.has(key)) return [];
    seen.add(key);
    return [{ ...from, section, text }];
  });
}

/** What is kept of a passage to find it: not its text, which can be cut again once it is shown. */
type IndexedPassage = {
  /** Its place among the passages of its document. */
  at: number;
  /** Where its words begin. */
  from: number;
  words: number;
  length: number;
};

type IndexedDocument = {
  doc: DocSummary;
  /** All words of the document, each between two blanks, so that the engine's own search finds whole words. */
  words: string;
  passages: IndexedPassage[];
};

/** A thousand documents hold millions of words, so each is read once and kept as one plain text. */
const indexDocument = rememberFor((doc: DocSummary): IndexedDocument => {
  const passages: IndexedPassage[] = [];
  let words = '';
  for (const [at, { text }] of docToPassages(doc).entries()) {
    const tokens = tokenize(text);
    if (!tokens.length) continue;
    passages.push({ at, from: words.length, words: tokens.length, length: text.length });
    words += ` ${tokens.join(' ')} \n`;
  }
  return { doc, words, passages };
});

export type PassageIndex = {
  documents: readonly IndexedDocument[];
  /** How many passages there are, and how many words one has on average. */
  N: number;
  avgLen: number;
};

export const buildIndex = remember((docs: unknown): PassageIndex => {
  const documents = recordsOf<DocSummary>(docs).map(indexDocument);
  const N = sum(documents.map(({ passages }) => passages.length));
  const words = sum(documents.map(({ passages }) => sum(passages.map((passage) => passage.words))));
  return { documents, N, avgLen: N ? words / N : 0 };
});

/** Reads what is new among the documents, a little at a time, so that the first search answers at once as well. */
export async function prepareIndex(docs: readonly DocSummary[]): Promise<void> {
  const breathe = slices();
  for (const doc of docs) {
    indexDocument(doc);
    await breathe();
  }
}

type Candidate = { document: IndexedDocument; passage: IndexedPassage; counts: number[] };

/** The passages of a document that hold one of the words, with how often they hold each. */
function candidatesIn(document: IndexedDocument, tokens: readonly string[]): Candidate[] {
  const { words, passages } = document;
  const found = new Map<IndexedPassage, number[]>();
  for (const [token, word] of tokens.entries()) {
    const wanted = ` ${word} `;
    let passage = 0;
    for (let at = words.indexOf(wanted); at >= 0; at = words.indexOf(wanted, at + wanted.length - 1)) {
      while ((passages[passage + 1]?.from ?? Number.POSITIVE_INFINITY) <= at) passage++;
      const holder = passages[passage]!;
      const counts = found.get(holder) ?? tokens.map(() => 0);
      counts[token]!++;
      found.set(holder, counts);
    }
  }
  return [...found].map(([passage, counts]) => ({ document, passage, counts }));
}

/** How many documents say one of the words. */
export function holdersOf(index: PassageIndex, query: unknown): Set<string> {
  const tokens = tokenize(query).map((word) => ` ${word} `);
  const holders = index.documents.filter(({ words }) => tokens.some((word) => words.includes(word)));
  return new Set(holders.map(({ doc }) => doc.id));
}

const atLeast1 = (value: number | undefined, usual: number): number =>
  typeof value === 'number' && Number.isFinite(value) ? Math.max(1, value) : usual;

type SearchOptions = {
  /** How many passages in all, and how many of one document. */
  limit?: number;
  perDoc?: number;
};

/** The best passages for a question, the best first. */
export function searchIndex(
  index: PassageIndex | null | undefined,
  query: unknown,
  options: SearchOptions = {},
): PassageHit[] {
  const tokens = [...new Set(tokenize(query))];
  if (!index || !tokens.length) return [];
  const candidates = index.documents.flatMap((document) => candidatesIn(document, tokens));
  const weights = tokens.map((_, token) => {
    const holders = candidates.filter(({ counts }) => counts[token]! > 0).length;
    return Math.log(1 + (index.N - holders + 0.5) / (holders + 0.5));
  });
  const scored = candidates.map((candidate) => {
    const crowd = 1.5 * (0.25 + (0.75 * candidate.passage.words) / (index.avgLen || 1));
    const score = sum(
      candidate.counts.map((count, token) => (weights[token]! * count * 2.5) / (count + crowd)),
    );
    return { ...candidate, score, matches: candidate.counts.filter(Boolean).length };
  });
  scored.sort((a, b) => b.score - a.score || b.matches - a.matches || a.passage.length - b.passage.length);

  const [limit, perDoc] = [atLeast1(options.limit, 8), atLeast1(options.perDoc, 2)];
  const taken = new Map<string, number>();
  const hits: PassageHit[] = [];
  for (const { document, passage, counts, score } of scored) {
    if (hits.length >= limit) break;
    const id = textIn(document.doc.id);
    const before = taken.get(id) ?? 0;
    if (before >= perDoc) continue;
    taken.set(id, before + 1);
    const found = docToPassages(document.doc)[passage.at]!;
    hits.push({ ...found, score, matched: tokens.filter((_, token) => counts[token]! > 0) });
  }
  return hits;
}

export const searchDocuments = (docs: unknown, query: unknown, options?: SearchOptions): PassageHit[] =>
  searchIndex(buildIndex(docs), query, options);

/** A text in stretches, those that are one of the words marked. Put together they are the text. */
export function highlightTerms(text: unknown, terms: unknown): HighlightSegment[] {
  if (typeof text !== 'string' || !text) return [];
  const wanted = new Set(listOr(terms).filter(Boolean));
  const segments: HighlightSegment[] = [];
  for (const piece of text.match(/\s+|\S+/g) ?? []) {
    const key = plain(piece).replace(/[^\p{L}\p{N}]/gu, '');
    const hit = key.length > 1 && wanted.has(key);
    const last = segments.at(-1);
    if (last?.hit === hit) last.text += piece;
    else segments.push({ text: piece, hit });
  }
  return segments;
}
