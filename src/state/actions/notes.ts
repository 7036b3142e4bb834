import { recordId } from '#/core/ids';
import { withFirst, withoutId, withPatch } from '#/core/lists';
import { isRecord, listOr, readText, textOr } from '#/core/read';
import type { DocSummary, Recording } from '#/rules/notes/record';
import type { Live } from '../store';
import { logActivity } from './activity';

/** Far more than anybody looks through; beyond that the oldest are dropped. */
const MOST_DOCUMENTS = 1000;

/** Saved again, a recording keeps what the new version doesn't name, and the moment it was made. */
export function addRecording(app: Live, recording: Recording): void {
  const whole: Recording = { ...recording, id: recording.id || recordId('rec') };
  const now = new Date().toISOString();
  app.setRecordings((recordings) => {
    const known = recordings.find(({ id }) => id === whole.id);
    const createdAt = known?.createdAt ?? whole.createdAt ?? now;
    return withFirst(recordings, { ...known, ...whole, createdAt });
  });
}

export const updateRecording = (app: Live, id: string, patch: Partial<Recording>): void =>
  app.setRecordings((recordings) => withPatch(recordings, id, patch));

export const removeRecording = (app: Live, id: string): void =>
  app.setRecordings((recordings) => withoutId(recordings, id));

/** Files a document, whole whatever the AI made of it. Answers null for what is no document. */
export function addDocSummary(app: Live, doc: Partial<DocSummary>): DocSummary | null {
  if (!isRecord(doc)) return null;
  const given = doc as Partial<DocSummary>;
  const whole: DocSummary = {
    ...given,
    id: readText(given.id) ?? recordId('doc'),
    kind: textOr(given.kind, 'pdf'),
    title: typeof given.title === 'string' ? given.title : '',
    fileName: typeof given.fileName === 'string' ? given.fileName : '',
    summary: isRecord(given.summary) ? given.summary : null,
    podcastScript: Array.isArray(given.podcastScript) ? given.podcastScript : null,
    createdAt: given.createdAt ?? new Date().toISOString(),
  };
  app.setDocSummaries((documents) => withFirst(documents, whole, MOST_DOCUMENTS));
  logActivity(app, {
    module: 'documents',
    kind: 'doc.summary',
    title: whole.title || whole.fileName || { es: 'Documento resumido', en: 'Document summarized' },
    subtitle: textOr(whole.summary?.tldr),
    ref: whole.id,
    source: 'module',
    detail: { fileName: whole.fileName, topics: listOr(whole.summary?.topics) },
  });
  return whole;
}

export const updateDocSummary = (app: Live, id: string, patch: Partial<DocSummary>): void =>
  app.setDocSummaries((documents) => withPatch(documents, id, patch));
