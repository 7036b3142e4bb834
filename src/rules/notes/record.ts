import type { OpenRecord } from '#/rules/open';

export type Note = OpenRecord;
export type Recording = OpenRecord;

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
