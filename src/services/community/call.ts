import type { SupabaseClient } from '@supabase/supabase-js';
import { HOUR } from '#/core/days';
import { uuidOf } from '#/core/ids';
import { recordOr, textOr } from '#/core/read';
import { ensureSession, getClient } from '#/services/backend';
import { uuid } from '#/services/device';
import { createCache } from '#/storage/stored';

// Every question to the backend about groups goes through here. None of them throws: the answer says whether it worked.

export type Failure = { ok: false; error: string };
export type Answer<T extends object = object> = ({ ok: true } & T) | Failure;
/** What was read; where that failed, the same with nothing in it. */
export type Found<T extends object> = T & { ok: boolean; error?: string };

/** A refusal by the backend, or by a rule of ours before it was asked. */
export class Refusal extends Error {
  constructor(
    readonly word: string,
    readonly code = '',
  ) {
    super(word);
  }
}

const wordOf = (error: unknown) => (error instanceof Error && error.message) || 'unknown';

const OUT_OF_REACH = 'out-of-reach';

/** Whether something failed because the backend couldn't be reached, so that it can be sent again later. */
export const isOutOfReach = (error: string | undefined): boolean =>
  error === OUT_OF_REACH || error === 'no-session';

/**
 * Only the database gives its refusals a code. A lost connection, a gateway, the login page of a hotel or an answer cut
 * off half way have none.
 */
const CODE = /^([0-9A-Z]{5}|PGRST\d{3})$/;
/**
 * Codes for what may work the next time: the database is out of reach or not ready, the session has expired, or two
 * changes got in each other's way.
 */
const FOR_NOW = /^(PGRST00|PGRST3|08|25|40|53|57|58)/;

/** The data of an answer of the client library. What failed is thrown: a `Refusal` only if the database has refused it. */
export async function given<T>(query: PromiseLike<{ data: T; error: unknown }>): Promise<T> {
  const { data, error } = await query;
  if (!error) return data;
  const { message, code } = recordOr(error);
  if (!CODE.test(textOr(code)) || FOR_NOW.test(textOr(code))) throw new Error(OUT_OF_REACH);
  throw new Refusal(textOr(message, 'unknown'), textOr(code));
}

/** The same for what always answers something, if need be an empty list: without it, the answer has got lost. */
export async function givenSome<T>(query: PromiseLike<{ data: T; error: unknown }>): Promise<NonNullable<T>> {
  const data = await given(query);
  if (data === null || data === undefined) throw new Error(OUT_OF_REACH);
  return data;
}

type Task<T> = (backend: SupabaseClient, userId: string) => Promise<T>;

/**
 * Changes something in the name of the user, who is signed in for it when need be. `needs` are the arguments without
 * which there is nothing to ask.
 */
export async function write<T extends object>(
  needs: readonly unknown[],
  task: Task<T>,
  withoutBackend = 'bad-args',
): Promise<Answer<T>> {
  const backend = getClient();
  if (!backend) return { ok: false, error: withoutBackend };
  if (!needs.every(Boolean)) return { ok: false, error: 'bad-args' };
  try {
    const userId = await ensureSession();
    return userId ? { ok: true, ...(await task(backend, userId)) } : { ok: false, error: 'no-session' };
  } catch (error) {
    return { ok: false, error: wordOf(error) };
  }
}

/** Reads something with the session that there is. `nothing` is what a failed read answers beside `ok: false`. */
export async function read<T extends object>(
  needs: readonly unknown[],
  nothing: T,
  task: (backend: SupabaseClient) => Promise<T>,
): Promise<Found<T>> {
  const backend = getClient();
  if (!backend || !needs.every(Boolean)) return { ok: false, ...nothing };
  try {
    return { ok: true, ...(await task(backend)) };
  } catch (error) {
    return { ok: false, error: wordOf(error), ...nothing };
  }
}

/** A hosted project answers at most so many rows, and doesn't say that it has left some out. */
const PAGE = 1000;

export type Wanted = {
  table: string;
  /** The columns that are needed; all of them when left out. */
  columns?: readonly string[];
  /** What the rows have in these columns: one value, or one of a list. */
  where: Readonly<Record<string, string | readonly string[]>>;
  /** Only rows from here on: a day or an instant in that column. */
  since?: Readonly<Record<string, string | undefined>>;
  /** The column that says when a row was made. */
  by?: string;
  /** For what may stop early, like talk: the newest so many. Sums, ticks and answers need every row. */
  most?: number;
};

/** All the rows that are wanted, newest first, however many pages that takes. */
export async function readRows<Row extends { id: string }>(
  backend: SupabaseClient,
  { table, columns, where, since = {}, by = 'created_at', most = Number.POSITIVE_INFINITY }: Wanted,
): Promise<Row[]> {
  const found = new Map<string, Row>();
  let before: string | null = null;
  while (found.size < most) {
    let query = backend.from(table).select(columns ? [...new Set(['id', by, ...columns])].join(',') : '*');
    for (const [column, value] of Object.entries(where)) {
      query = typeof value === 'string' ? query.eq(column, value) : query.in(column, [...value]);
    }
    for (const [column, value] of Object.entries(since)) if (value) query = query.gte(column, value);
    // The next page begins with the last row of this one: what is added or deleted meanwhile shifts nothing.
    if (before) query = query.lte(by, before);
    const size = Math.min(PAGE, most);
    const rows = (await givenSome(query.order(by, { ascending: false }).limit(size))) as unknown as Row[];
    const known = found.size;
    for (const row of rows) found.set(row.id, row);
    if (rows.length < size || found.size === known) break;
    before = String((rows.at(-1) as Record<string, unknown>)[by]);
  }
  return [...found.values()].slice(0, most);
}

/**
 * Adds a row whose id was made on the phone. Sent a second time, because the first answer got lost, it is there
 * already: that counts as done.
 */
export async function addRow<Row extends { id: string }>(
  backend: SupabaseClient,
  table: string,
  { id = uuid(), ...row }: { id?: string } & Record<string, unknown>,
): Promise<Row> {
  const rows = backend.from(table);
  try {
    return (await givenSome(
      rows
        .insert({ id, ...row })
        .select()
        .single(),
    )) as Row;
  } catch (error) {
    const isThere = error instanceof Refusal && error.code === '23505' && error.word.includes('_pkey');
    if (!isThere) throw error;
    return (await givenSome(backend.from(table).select().eq('id', id).single())) as Row;
  }
}

/** Ids of what was being sent when the app was closed. What is typed anew half a day later is meant as something new. */
const underWay = createCache<string>({ key: 'gavro.community.sending', most: 20, maxAge: 12 * HOUR });

/**
 * Keeps the id of something that is being sent for as long as its content is the same, so that a second try can't book
 * it twice. Something else, or the same once more after `done`, gets a new one. What is typed into a form that survives
 * closing the app takes a `name`: then its id does, too, and sent again it is still the same.
 */
export function createSendingId(name?: string) {
  let content = '';
  let id: Promise<string> | null = null;
  const find = async (key: string) => {
    const known = name && (await underWay.get(key));
    if (known) return known;
    const made = uuid();
    if (name) await underWay.set(key, made);
    return made;
  };
  const keyOf = () => uuidOf(`${name} ${content}`);
  return {
    of(value: unknown): Promise<string> {
      const now = JSON.stringify(value);
      if (now !== content || !id) {
        content = now;
        id = find(keyOf());
      }
      return id;
    },
    done(): void {
      id = null;
      if (name) void underWay.set(keyOf(), '');
    },
  };
}
