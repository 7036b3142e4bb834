import { djb2, recordId } from '#/core/ids';
import {
  fieldsOf,
  isRecord,
  oneOf,
  readAmount,
  readFlag,
  readList,
  readRecord,
  readText,
  textList,
  textOr,
} from '#/core/read';
import { rememberFor } from '#/core/remember';
import { readOnce } from '#/rules/readOnce';

export type Note = {
  id: string;
  title: string;
  body: string;
  pinned: boolean;
  color: string | null;
  /** Epoch milliseconds. */
  createdAt: number;
  updatedAt: number;
};

/** What one person says before somebody else speaks. */
export type RecordingSegment = {
  /** A number, "Hablante 2", a name; null where the voice isn't known. */
  speaker: number | string | null;
  text: string;
};

export type RecordingSummary = {
  title: string;
  summary: string;
  keyPoints: string[];
  actionItems: string[];
  topics: string[];
};

export type Recording = {
  id: string;
  /** Empty until somebody or the summary has named it. */
  title: string;
  createdAt: string;
  /** 0 for a text that has no sound. */
  durationSec: number;
  /** The whole text. */
  transcript: string;
  fullText?: string;
  segments?: RecordingSegment[];
  multiSpeaker?: boolean;
  /** The language that is mostly spoken, as a code. */
  language?: string;
  summary: RecordingSummary | null;
  audioUri?: string | null;
  /** Too large to be written down. */
  sizeWarning?: boolean;
  imported?: boolean;
  /**
   * What is still to be made of it: who said what and a summary, only its words, or only the summary. One that was made
   * without an AI waits for a tap: its sound isn't sent to an AI that was connected later.
   */
  awaits?: 'all' | 'words' | 'summary' | 'tap';
  /** Up to which second it is written down, while that is under way. */
  writtenTo?: number;
  /** How often writing it down has failed, other than for want of a connection. */
  tries?: number;
  source?: string;
};

/** A document that was read for the user: a PDF, a web page, photographed pages, a receipt. */
export type DocSummary = {
  id: string;
  kind: string;
  title: string;
  fileName: string;
  /** What the AI made of it; null when only the document itself was kept. */
  summary: Record<string, unknown> | null;
  podcastScript: unknown[] | null;
  createdAt: string;
  docType?: string;
  tags?: string[];
  fullText?: string;
  podcastUri?: string;
};

const isText = (value: unknown) => typeof value === 'string';

const isSummary = (summary: Record<string, unknown>): boolean =>
  [summary.keyPoints, summary.actionItems, summary.topics].every(
    (list) => Array.isArray(list) && list.every(isText),
  ) &&
  isText(summary.title) &&
  isText(summary.summary);

function readSummary(value: unknown): RecordingSummary | null {
  if (!isRecord(value)) return null;
  if (isSummary(value)) return value as RecordingSummary;
  const { title, summary, keyPoints, actionItems, topics } = value;
  return {
    title: textOr(title),
    summary: textOr(summary),
    keyPoints: textList(keyPoints),
    actionItems: textList(actionItems),
    topics: textList(topics),
  };
}

const readSegments = (value: unknown): RecordingSegment[] =>
  readList(value, ({ speaker, text }) => {
    const said = readText(text);
    const known = typeof speaker === 'number' ? speaker : readText(speaker);
    return said ? { speaker: known, text: said } : null;
  });

const details = fieldsOf<Partial<Recording>>({
  fullText: readText,
  multiSpeaker: readFlag,
  language: readText,
  audioUri: readText,
  sizeWarning: readFlag,
  imported: readFlag,
  awaits: (value) => oneOf(value, ['all', 'words', 'summary', 'tap'] as const, null),
  writtenTo: readAmount,
  tries: readAmount,
  source: readText,
});

/** A stored recording as it may lie there: the assistant, a widget and older versions each write their own fields. */
export function readRecording(stored: unknown): Recording | null {
  if (!isRecord(stored)) return null;
  const id = readText(stored.id) ?? recordId('rec');
  const { segments } = stored;
  return {
    ...details(stored),
    id,
    title: textOr(stored.title),
    createdAt: textOr(stored.createdAt),
    durationSec: Math.floor(readAmount(stored.durationSec) ?? 0),
    transcript: textOr(stored.transcript) || textOr(stored.fullText),
    summary: readSummary(stored.summary),
    ...(segments !== undefined && { segments: readSegments(segments) }),
  };
}

const documentDetails = fieldsOf<Partial<DocSummary>>({
  docType: readText,
  tags: (value) => textList(value),
  fullText: readText,
  podcastUri: readText,
});

export const readDocSummary = readOnce(
  (doc): DocSummary => ({
    ...documentDetails(doc),
    id: readText(doc.id) ?? `doc_${djb2(JSON.stringify([doc.title, doc.createdAt]))}`,
    kind: textOr(doc.kind),
    title: textOr(doc.title),
    fileName: textOr(doc.fileName),
    summary: readRecord(doc.summary),
    podcastScript: Array.isArray(doc.podcastScript) ? doc.podcastScript : null,
    createdAt: textOr(doc.createdAt),
  }),
);

/** The summary of a document with every list in place. */
export type ReadDocument = {
  docType: string;
  tldr: string;
  sections: { heading: string; points: string[] }[];
  keyPoints: string[];
  actionItems: string[];
  /** The first that it has: its own tags, those of the summary, its topics. */
  tags: string[];
};

export const readDocument = rememberFor((doc: DocSummary): ReadDocument => {
  const summary = doc.summary ?? {};
  const tags = [doc.tags, summary.tags, summary.topics].map((list) => textList(list));
  return {
    docType: textOr(doc.docType) || textOr(summary.docType) || 'otro',
    tldr: textOr(summary.tldr),
    sections: readList(summary.sections, ({ heading, points }) => ({
      heading: textOr(heading),
      points: textList(points),
    })),
    keyPoints: textList(summary.keyPoints),
    actionItems: textList(summary.actionItems),
    tags: tags.find((list) => list.length) ?? [],
  };
});

/** What a document is called where it has a name; empty otherwise. */
export const documentName = ({ title, fileName }: DocSummary): string => textOr(title) || textOr(fileName);

/** Whether the AI has made something of it, so that it can be compared. */
export const hasSummary = ({ summary }: DocSummary): boolean => isRecord(summary);
