import { recordId } from '#/core/ids';
import { withLast, withoutId, withPatch } from '#/core/lists';
import { recordsOf } from '#/core/read';
import type { OpenRecord } from '#/rules/open';
import type { RegistroBook } from '#/rules/records/record';
import type { Live } from '../store';

export function addRegistro(app: Live, book: RegistroBook): void {
  const whole = { createdAt: new Date().toISOString(), ...book, id: book.id || recordId('reg') };
  app.setRegistros((books) => withLast(books, whole));
}

export const updateRegistro = (app: Live, id: string, patch: Partial<RegistroBook>): void =>
  app.setRegistros((books) => withPatch(books, id, patch));

export const removeRegistro = (app: Live, id: string): void =>
  app.setRegistros((books) => withoutId(books, id));

const changeEntries = (app: Live, bookId: string, change: (entries: OpenRecord[]) => OpenRecord[]): void =>
  app.setRegistros((books) =>
    withPatch(books, bookId, ({ entries }) => ({ entries: change(recordsOf<OpenRecord>(entries)) })),
  );

export function addEntry(app: Live, bookId: string, entry: OpenRecord): void {
  const whole = { ...entry, id: entry.id || recordId('ent') };
  changeEntries(app, bookId, (entries) => withLast(entries, whole));
}

export const updateEntry = (app: Live, bookId: string, id: string, patch: OpenRecord): void =>
  changeEntries(app, bookId, (entries) => withPatch(entries, id, patch));

export const removeEntry = (app: Live, bookId: string, id: string): void =>
  changeEntries(app, bookId, (entries) => withoutId(entries, id));
