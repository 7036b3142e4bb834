import { noteFailure } from '#/core/failure';
import { uid } from '#/core/ids';
import { amountOr0, attempt, isRecord, readText, recordOr } from '#/core/read';
import { slices } from '#/core/slices';
import { sum } from '#/core/stats';

/**
 * How a value is stored. A small one is its JSON text. A large list or map is stored in pages, so that saving
 * one more record writes one page and not ten years: its head names the parts that are paged, and holds the rest.
 *
 * Records are never changed in place, so a record that is still the same object needs no writing.
 */
export type Layout = {
  /** The text under the value's own key. Every write changes it. */
  head: string;
  parts: ReadonlyMap<string, Part>;
};

type Content = { kind: 'list' | 'map'; names: readonly string[] | null; records: readonly unknown[] };
type Part = Content & { pages: readonly Page[] };
/** A run of neighbouring records. Its place orders it among the others, with room for new ones in between. */
type Page = { place: number; from: number; count: number; size: number };

/** The rows below the value's own key that a write changes; with `clear` all that are there are deleted first. */
export type Rows = { set: [row: string, text: string][]; remove: string[]; clear: boolean };

type Head = {
  /** A new id with every write: two writes never have the same head, even where the content is the same. */
  written: string;
  size: number;
  /** The row with the newest days, where the value is a log by day: new days come last. */
  newest: string | null;
  kinds: Record<string, Part['kind']>;
  rest: unknown;
};

/** About how many characters a page holds. Saving one record writes a page, so it must not be long. */
const PAGE = 16_000;
/** Up to this length a value is one text. */
export const SMALL = 64_000;
const PAGED = 'pages:';
/** The name of the part that is the whole value. */
const ALL = '';

type Container = unknown[] | Record<string, unknown>;
const isContainer = (value: unknown): value is Container => Array.isArray(value) || isRecord(value);

/**
 * A value as JSON. A part that JSON can't hold, such as a record that contains itself, becomes null, and everything
 * around it is stored all the same.
 */
export function textOf(value: unknown, depth = 2): string {
  try {
    return JSON.stringify(value) ?? 'null';
  } catch (error) {
    if (!depth || !isContainer(value)) {
      console.warn('A part of a value can not be written as JSON, so null is stored in its place', error);
      return 'null';
    }
    const fields = Object.entries(value).map(([name, field]) => [name, textOf(field, depth - 1)] as const);
    return Array.isArray(value)
      ? `[${fields.map(([, text]) => text).join(',')}]`
      : `{${fields.map(([name, text]) => `${JSON.stringify(name)}:${text}`).join(',')}}`;
  }
}

const rowOf = (part: string, place: number) => `#${part}#${place}`;

function contentOf(value: Container): Content {
  if (Array.isArray(value)) return { kind: 'list', names: null, records: value };
  const names = Object.keys(value);
  return { kind: 'map', names, records: names.map((name) => value[name]) };
}

const partOf = (value: unknown, name: string): unknown =>
  name === ALL ? value : isRecord(value) ? value[name] : undefined;

/** A record without the content of its paged fields. */
const restOf = (value: unknown, paged: readonly string[]): unknown =>
  paged.includes(ALL)
    ? null
    : Object.fromEntries(
        Object.entries(value as Record<string, unknown>).map(([name, field]) => [
          name,
          paged.includes(name) ? null : field,
        ]),
      );

/** How to store a value where `known` is stored now, and which rows that changes. */
export function layOut(value: unknown, known: Layout | null): { layout: Layout; rows: Rows } {
  const wasPaged = Boolean(known?.parts.size);
  return (wasPaged && known && inPages(value, known.parts)) || fromScratch(value, wasPaged);
}

function fromScratch(value: unknown, wasPaged: boolean): { layout: Layout; rows: Rows } {
  const text = textOf(value);
  const paged = text.length > SMALL && isContainer(value) && inPages(value, emptyParts(value));
  if (paged) return { ...paged, rows: { ...paged.rows, clear: wasPaged } };
  return { layout: { head: text, parts: new Map() }, rows: { set: [], remove: [], clear: wasPaged } };
}

/** A list or a map is paged as a whole; a record with a few large fields, field by field. */
function emptyParts(value: Container): Map<string, Part> {
  const large = Array.isArray(value)
    ? []
    : Object.keys(value).filter(
        (name) => name !== ALL && isContainer(value[name]) && textOf(value[name]).length > SMALL / 2,
      );
  const names = large.length && textOf(restOf(value, large)).length <= SMALL ? large : [ALL];
  return new Map(
    names.map((name) => {
      const { kind } = contentOf(partOf(value, name) as Container);
      return [name, { kind, names: kind === 'map' ? [] : null, records: [], pages: [] }];
    }),
  );
}

/** Null when the value no longer has these parts, has outgrown them, or has become small. */
function inPages(value: unknown, before: ReadonlyMap<string, Part>): { layout: Layout; rows: Rows } | null {
  const rows: Rows = { set: [], remove: [], clear: false };
  const parts = new Map<string, Part>();
  for (const [name, known] of before) {
    const container = partOf(value, name);
    const content = isContainer(container) ? contentOf(container) : null;
    const pages = content?.kind === known.kind && updatePages(content, known);
    if (!content || !pages) return null;
    parts.set(name, { ...content, pages: pages.map(({ text, ...page }) => page) });
    const stays = new Set(pages.map(({ place }) => place));
    for (const { place } of known.pages) if (!stays.has(place)) rows.remove.push(rowOf(name, place));
    for (const { place, text } of pages) if (text !== undefined) rows.set.push([rowOf(name, place), text]);
  }
  const size = sum([...parts.values()].flatMap(({ pages }) => pages.map((page) => page.size)));
  // Far below the limit for paging, so that a value near it doesn't change its form with every write.
  if (size < SMALL / 4) return null;
  const names = [...parts.keys()];
  const kinds = Object.fromEntries([...parts].map(([name, { kind }]) => [name, kind]));
  const whole = parts.get(ALL);
  const last = whole?.kind === 'map' ? whole.pages.at(-1) : undefined;
  const newest = last ? rowOf(ALL, last.place) : null;
  const about: Head = { written: uid(), size, newest, kinds, rest: restOf(value, names) };
  const head = PAGED + textOf(about, 4);
  return head.length > 2 * SMALL ? null : { layout: { head, parts }, rows };
}

type NewPage = Page & { text?: string };

/** The pages of the new content: those that still hold the same run of records, and new ones for all between. */
function updatePages(content: Content, known: Part): NewPage[] | null {
  const kept = keptPages(content, known);
  const pages: NewPage[] = [];
  const free = known.pages.map(({ place }) => place);
  let fresh: NewPage[] = [];
  let at = 0;
  const settle = (next?: Page) => {
    if (!fresh.length) return true;
    const places = placesBetween(pages.at(-1)?.place, next?.place, fresh.length, free);
    if (!places) return false;
    pages.push(...fresh.map((page, index) => ({ ...page, place: places[index]! })));
    fresh = [];
    return true;
  };

  for (let index = 0; index <= kept.length; index++) {
    const next = kept[index];
    const end = next?.from ?? content.records.length;
    if (end > at) {
      // New records join a neighbour that has room, or every new record would get a page of its own.
      const texts = textsOf(content, at, end);
      const size = sum(texts.map((text) => text.length));
      const last = fresh.length ? undefined : pages.at(-1);
      if (last && last.text === undefined && last.size + size <= PAGE) {
        pages.pop();
        fresh.push(...cut(content, textsOf(content, last.from, at).concat(texts), last.from));
      } else if (next && next.size + size <= PAGE) {
        const joined = next.from + next.count;
        fresh.push(...cut(content, texts.concat(textsOf(content, next.from, joined)), at));
        at = joined;
        continue;
      } else fresh.push(...cut(content, texts, at));
    }
    if (!settle(next)) return null;
    if (next) {
      pages.push(next);
      at = next.from + next.count;
    }
  }
  return pages;
}

/**
 * The pages that still hold the same records, perhaps further up or down. Most changes touch one place of a list, so
 * the pages before and behind it are found from both ends. Only those between are looked for, by their first record.
 */
function keptPages({ names, records }: Content, known: Part): Page[] {
  const stands = (page: Page, from: number) => {
    if (from < 0 || from + page.count > records.length) return false;
    for (let at = 0; at < page.count; at++) {
      if (records[from + at] !== known.records[page.from + at]) return false;
      if (names && names[from + at] !== known.names?.[page.from + at]) return false;
    }
    return true;
  };
  const { pages } = known;
  const shift = records.length - known.records.length;

  let lead = 0;
  while (lead < pages.length && stands(pages[lead]!, pages[lead]!.from)) lead++;
  const start = lead ? pages[lead - 1]!.from + pages[lead - 1]!.count : 0;
  let tail = pages.length;
  while (tail > lead && pages[tail - 1]!.from + shift >= start) {
    if (!stands(pages[tail - 1]!, pages[tail - 1]!.from + shift)) break;
    tail--;
  }

  const middle: Page[] = [];
  if (tail > lead) {
    const keys = names ?? records;
    const knownKeys = known.names ?? known.records;
    const end = tail < pages.length ? pages[tail]!.from + shift : records.length;
    const where = new Map<unknown, number>();
    for (let at = start; at < end; at++) where.set(keys[at], at);
    let free = start;
    for (const page of pages.slice(lead, tail)) {
      const from = where.get(knownKeys[page.from]);
      if (from === undefined || from < free || from + page.count > end || !stands(page, from)) continue;
      middle.push({ ...page, from });
      free = from + page.count;
    }
  }
  const moved = pages.slice(tail).map((page) => ({ ...page, from: page.from + shift }));
  return [...pages.slice(0, lead), ...middle, ...moved];
}

function textsOf({ names, records }: Content, from: number, to: number): string[] {
  const texts: string[] = [];
  for (let at = from; at < to; at++)
    texts.push(names ? `${JSON.stringify(names[at])}:${textOf(records[at])}` : textOf(records[at]));
  return texts;
}

/** Neighbouring records in as few pages as hold them, all about the same size. */
function cut({ kind }: Content, texts: readonly string[], from: number): NewPage[] {
  const total = sum(texts.map((text) => text.length));
  const target = total / Math.max(1, Math.ceil(total / PAGE));
  const pages: NewPage[] = [];
  let held: string[] = [];
  let size = 0;
  texts.forEach((text, at) => {
    held.push(text);
    size += text.length;
    if (size < target && at < texts.length - 1) return;
    const joined = held.join(',');
    const first = from + at + 1 - held.length;
    pages.push({
      place: 0,
      from: first,
      count: held.length,
      size,
      text: kind === 'map' ? `{${joined}}` : `[${joined}]`,
    });
    held = [];
    size = 0;
  });
  return pages;
}

/** Places for new pages between two neighbours, free old ones first. Null when there is no room left. */
function placesBetween(
  low: number | undefined,
  high: number | undefined,
  count: number,
  free: readonly number[],
): number[] | null {
  const places = free
    .filter((place) => (low === undefined || place > low) && (high === undefined || place < high))
    .slice(0, count);
  const missing = count - places.length;
  const last = places.at(-1) ?? low;
  for (let at = 1; at <= missing; at++) {
    if (high === undefined) places.push((last ?? -1) + at);
    else if (last === undefined) places.push(high - missing + at - 1);
    else places.push(last + ((high - last) * at) / (missing + 1));
  }
  const inOrder = places.every((place, at) => {
    const before = at ? places[at - 1] : low;
    return (before === undefined || place > before) && (high === undefined || place < high);
  });
  return inOrder ? places : null;
}

export const isPaged = (head: string): boolean => head.startsWith(PAGED);

const readHead = (head: string): Head => JSON.parse(head.slice(PAGED.length));

/** What the head tells of a paged value before its pages are read; zero and null where it can't be read. */
export function readSummary(head: string): Pick<Head, 'size' | 'newest'> {
  const { size, newest } = recordOr(
    attempt<unknown>(
      () => readHead(head),
      () => null,
    ),
  );
  return { size: amountOr0(size), newest: readText(newest) };
}

type Row = readonly [row: string, text: string];

/** The pages of one part, in the order of their records. */
const pagesOfPart = (name: string, rows: readonly Row[]) =>
  rows
    .filter(([row]) => row.slice(0, row.lastIndexOf('#') + 1) === `#${name}#`)
    .map(([row, text]) => ({ row, text, place: Number(row.slice(row.lastIndexOf('#') + 1)) }))
    .sort((a, b) => a.place - b.place);

/** What a page holds. Throws when that isn't a page of such a part. */
function readPageOf(kind: Part['kind'], text: string, look = (page: unknown) => page): Content {
  const page = contentOf(look(JSON.parse(text)) as Container);
  if (page.kind !== kind) throw new Error(`A page of a ${kind} holds a ${page.kind}`);
  return page;
}

/**
 * The whole value as one JSON text, without ever holding all of it as records. Pages that can't be read are left
 * out, as `gather` does.
 */
export async function join(head: string, rows: readonly Row[]): Promise<string> {
  const { kinds, rest } = readHead(head);
  const pause = slices();
  const joinPart = async (name: string, kind: Part['kind']) => {
    const inner: string[] = [];
    for (const { text } of pagesOfPart(name, rows)) {
      await pause();
      const isWhole = attempt(
        () => readPageOf(kind, text).records.length > 0,
        () => false,
      );
      if (isWhole) inner.push(text.trim().slice(1, -1));
    }
    return kind === 'list' ? `[${inner.join(',')}]` : `{${inner.join(',')}}`;
  };
  if (Object.hasOwn(kinds, ALL)) return joinPart(ALL, kinds[ALL]!);
  const fields: string[] = [];
  for (const [name, field] of Object.entries(recordOr(rest))) {
    const kind = Object.hasOwn(kinds, name) ? kinds[name] : undefined;
    fields.push(`${JSON.stringify(name)}:${kind ? await joinPart(name, kind) : JSON.stringify(field)}`);
  }
  return `{${fields.join(',')}}`;
}

export type Gathered = { value: unknown; layout: Layout; unreadable: string[] };

/**
 * Reads a value back from its head and the rows below it, in slices. A page that can't be read is named and left
 * out, the others stay. Throws when the head itself can't be read. `readPage` looks through each page of a value
 * that is paged as a whole.
 */
export async function gather(
  head: string,
  rows: readonly Row[],
  readPage: (page: unknown) => unknown = (page) => page,
): Promise<Gathered> {
  if (!isPaged(head)) return { value: JSON.parse(head), layout: { head, parts: new Map() }, unreadable: [] };
  const { kinds, rest } = readHead(head);
  const pause = slices();
  const parts = new Map<string, Part>();
  const unreadable: string[] = [];
  let value: unknown = rest;
  for (const [name, kind] of Object.entries(kinds)) {
    const names: string[] = [];
    const records: unknown[] = [];
    const pages: Page[] = [];
    for (const { row, text, place } of pagesOfPart(name, rows)) {
      await pause();
      const from = records.length;
      try {
        const page = readPageOf(kind, text, name === ALL ? readPage : undefined);
        for (const record of page.records) records.push(record);
        for (const key of page.names ?? []) names.push(key);
        pages.push({ place, from, count: records.length - from, size: text.length });
      } catch (error) {
        noteFailure(error);
        unreadable.push(row);
      }
    }
    parts.set(name, { kind, names: kind === 'map' ? names : null, records, pages });
    const whole = kind === 'list' ? records : Object.fromEntries(names.map((key, at) => [key, records[at]]));
    if (name === ALL) value = whole;
    else (value as Record<string, unknown>)[name] = whole;
  }
  return { value, layout: { head, parts }, unreadable };
}
