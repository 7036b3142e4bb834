import { noteFailure } from '#/core/failure';
import { recordId, uid } from '#/core/ids';
import { withFirst, withoutId, withPatch } from '#/core/lists';
import { isRecord, listOr, readText, textList, textOr } from '#/core/read';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { deleteSound } from '#/platform/soundFiles';
import {
  isEmptyNote,
  normalizeNote,
  noteExcerpt,
  removeNote,
  togglePin,
  upsertNote,
} from '#/rules/notes/notes';
import { type DocSummary, documentName, type Note, type Recording } from '#/rules/notes/record';
import { DECIDING_MS } from '#/services/toast';
import { createStored } from '#/storage/stored';
import type { Live } from '../store';
import { withUndo } from '../undo';
import { forgetAdded, logActivity } from './activity';

// ---------- notes ----------

/** Saves a note as it was edited; an empty one changes nothing. Answers whether it was saved. */
export function saveNote(
  app: Live,
  { id, ...typed }: Pick<Note, 'title' | 'body' | 'pinned'> & { id?: string },
): boolean {
  if (isEmptyNote(typed)) return false;
  const now = Date.now();
  const own = id || uid();
  app.setNotes((notes) => {
    const known = notes.find((note) => note.id === own);
    return upsertNote(notes, {
      ...typed,
      id: own,
      color: known?.color ?? null,
      createdAt: known?.createdAt ?? now,
      updatedAt: now,
    });
  });
  logActivity(app, () => ({
    module: 'notes',
    kind: id ? 'note.edit' : 'note.create',
    title: typed.title || noteExcerpt(typed.body, 40) || pick('Nota', 'Note'),
    ref: own,
    source: 'user',
  }));
  return true;
}

/** A note out of one line, from the home. */
export function addQuickNote(app: Live, text: string): void {
  const body = text.trim();
  if (!body) return;
  const note = normalizeNote({ id: recordId('n'), body, createdAt: Date.now() });
  app.setNotes((notes) => [note, ...notes]);
  logActivity(app, { module: 'notes', kind: 'note.add', title: { es: 'Nota', en: 'Note' }, ref: note.id });
}

export const pinNote = (app: Live, id: string): void => app.setNotes((notes) => togglePin(notes, id));

export function deleteNote(app: Live, id: string): void {
  app.setNotes((notes) => removeNote(notes, id));
  forgetAdded(app, id);
}

// ---------- sounds of deleted records ----------

/** Sounds whose record was deleted. They are deleted as well, but only once it can't be brought back any more. */
const left = createStored<string[]>({
  key: '@gavro:leftSounds',
  initial: [],
  read: (uris) => textList(uris),
});

/** Deletes the sounds that no record has any more. The records have to be loaded by then. */
export async function deleteLeftSounds(app: Live): Promise<void> {
  const uris = await left.get();
  if (!uris.length) return;
  const kept = new Set([
    ...app.recordings.map(({ audioUri }) => audioUri),
    ...app.docSummaries.map(({ podcastUri }) => podcastUri),
  ]);
  await Promise.all(uris.filter((uri) => !kept.has(uri)).map((uri) => deleteSound(uri).catch(noteFailure)));
  await left.set((now) => now.filter((uri) => !uris.includes(uri)));
}

function leaveSound(app: Live, uri: string | null | undefined): void {
  if (!uri) return;
  left.set((uris) => [...uris, uri]).catch(noteFailure);
  setTimeout(() => void deleteLeftSounds(app).catch(noteFailure), 2 * DECIDING_MS);
}

// ---------- recordings ----------

/** Saved again, a recording keeps what the new version doesn't name, and the moment it was made. */
export function addRecording(app: Live, recording: Partial<Recording>): string {
  const id = recording.id || recordId('rec');
  const now = new Date().toISOString();
  app.setRecordings((recordings) => {
    const known = recordings.find((one) => one.id === id);
    const blank = { title: '', transcript: '', durationSec: 0, summary: null };
    const createdAt = known?.createdAt ?? recording.createdAt ?? now;
    return withFirst(recordings, { ...blank, ...known, ...recording, id, createdAt });
  });
  return id;
}

/** Changes a recording that is still there; of one that was deleted meanwhile nothing comes back. */
export const updateRecording = (
  app: Live,
  id: string,
  patch: Partial<Recording> | ((recording: Recording) => Partial<Recording>),
): void => app.setRecordings((recordings) => withPatch(recordings, id, patch));

export function removeRecording(app: Live, id: string): void {
  app.setRecordings((recordings) => withoutId(recordings, id));
  forgetAdded(app, id);
}

/** Deletes a recording and offers to undo that. Its sound goes with it. */
export function deleteRecording(app: Live, { id, audioUri }: Recording): void {
  withUndo(app, t('recorder.deleted'), () => removeRecording(app, id));
  leaveSound(app, audioUri);
}

// ---------- documents ----------

/** Far more than anybody looks through; beyond that the oldest are dropped. */
const MOST_DOCUMENTS = 1000;

/** Files a document, whole whatever the AI made of it. Answers null for what isn't a document. */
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

/** Deletes a document and offers to undo that. Its podcast goes with it. */
export function deleteDocument(app: Live, doc: DocSummary): void {
  const name = documentName(doc) || t('documents.untitled');
  withUndo(app, t('documents.deleted', { name }), () =>
    app.setDocSummaries((documents) => withoutId(documents, doc.id)),
  );
  leaveSound(app, doc.podcastUri);
}
