import type { Transaction } from '@electric-sql/pglite';
import { type Caller, type Database, quoteName, quoteValue } from './database';
import { Refusal } from './refusal';

/** Query parameters that aren't filters. */
const WORDS = new Set(['select', 'order', 'limit', 'offset', 'columns', 'on_conflict']);

const COMPARISONS: Record<string, string> = {
  eq: '=',
  neq: '<>',
  gt: '>',
  gte: '>=',
  lt: '<',
  lte: '<=',
  like: 'like',
  ilike: 'ilike',
};

const names = (list: string | null) => (list ?? '').split(',').filter(Boolean);
const nameList = (list: readonly string[]) =>
  list.map((name) => quoteName(name.replaceAll('"', ''))).join(', ');

/** Splits a list such as `(a,"b,c",d)`. */
function listOf(text: string): string[] {
  const items = text.slice(1, -1).match(/"(?:[^"\\]|\\.)*"|[^,]+/g) ?? [];
  return items.map((item) => (item.startsWith('"') ? item.slice(1, -1).replace(/\\(.)/g, '$1') : item));
}

function condition(column: string, filter: string): string {
  const [operator = '', ...rest] = filter.split('.');
  const value = rest.join('.');
  const name = quoteName(column);
  if (operator === 'not') return `not (${condition(column, value)})`;
  if (operator === 'is') return `${name} is ${/^(null|true|false)$/.test(value) ? value : 'null'}`;
  if (operator === 'in') {
    const values = listOf(value).map(quoteValue);
    return values.length ? `${name} in (${values.join(', ')})` : 'false';
  }
  const comparison = COMPARISONS[operator];
  if (!comparison) throw new Refusal(400, { code: 'PGRST100', message: `Unknown filter: ${filter}` });
  const isPattern = comparison.endsWith('like');
  return `${name} ${comparison} ${quoteValue(isPattern ? value.replaceAll('*', '%') : value)}`;
}

function where(query: URLSearchParams): string {
  const filters = [...query]
    .filter(([name]) => !WORDS.has(name))
    .map(([name, filter]) => condition(name, filter));
  return filters.length ? `where ${filters.join(' and ')}` : '';
}

function order(query: URLSearchParams): string {
  const columns = names(query.get('order')).map((column) => {
    const [name = '', ...how] = column.split('.');
    return `${quoteName(name)} ${how.includes('desc') ? 'desc' : 'asc'}`;
  });
  return columns.length ? `order by ${columns.join(', ')}` : '';
}

/** A hosted project returns at most this many rows, without saying that there are more. */
const MOST_ROWS = 1000;

const limit = (query: URLSearchParams) =>
  `limit ${Math.min(MOST_ROWS, Number.parseInt(query.get('limit') ?? '', 10) || MOST_ROWS)}
   offset ${Number.parseInt(query.get('offset') ?? '', 10) || 0}`;

function insertion(table: string, query: URLSearchParams, prefer: string, body: unknown): string {
  const rows = Array.isArray(body) ? body : [body];
  const columns = names(query.get('columns')).map((name) => name.replaceAll('"', ''));
  const given = columns.length ? columns : [...new Set(rows.flatMap((row) => Object.keys(row as object)))];
  const target = names(query.get('on_conflict'));
  const changes = given.map((name) => `${quoteName(name)} = excluded.${quoteName(name)}`).join(', ');
  const conflict = prefer.includes('resolution=ignore-duplicates')
    ? `on conflict ${target.length ? `(${nameList(target)})` : ''} do nothing`
    : prefer.includes('resolution=merge-duplicates')
      ? `on conflict (${nameList(target)}) do update set ${changes}`
      : '';
  return `insert into ${table} (${nameList(given)})
    select ${nameList(given)} from json_populate_recordset(null::${table}, ${quoteValue(rows)}) ${conflict}`;
}

function change(table: string, query: URLSearchParams, body: unknown): string {
  const columns = nameList(Object.keys(body as object));
  return `update ${table}
    set (${columns}) = (select ${columns} from json_populate_record(null::${table}, ${quoteValue(body)}))
    ${where(query)}`;
}

const STATUS: Record<string, number> = {
  '23505': 409,
  '23503': 409,
  '42501': 403,
  '42P01': 404,
  '42883': 404,
};

function refusalOf(error: unknown): Refusal {
  if (error instanceof Refusal) return error;
  const { code = 'XX000', message, detail, hint } = error as Record<string, string | undefined>;
  return new Refusal(STATUS[code] ?? 400, { code, message, details: detail ?? null, hint: hint ?? null });
}

export function tableService(db: Database) {
  async function call(step: Transaction, name: string, body: unknown) {
    const args = Object.entries(body as object).map(
      ([arg, value]) => `${quoteName(arg)} => ${quoteValue(value)}`,
    );
    const { rows } = await step.query<{ answer: unknown }>(
      `select public.${quoteName(name)}(${args.join(', ')}) as answer`,
    );
    return Response.json(rows[0]?.answer === '' ? null : (rows[0]?.answer ?? null));
  }

  async function perform(step: Transaction, request: Request, name: string) {
    const query = new URL(request.url).searchParams;
    const prefer = request.headers.get('prefer') ?? '';
    const table = `public.${quoteName(name)}`;
    const selected = query.get('select');
    const columns = !selected || selected === '*' ? '*' : nameList(selected.split(','));
    const wantsRows = request.method === 'GET' || prefer.includes('return=representation');

    const statement = {
      GET: () => `select ${columns} from ${table} ${where(query)} ${order(query)} ${limit(query)}`,
      POST: async () => insertion(table, query, prefer, await request.json()),
      PATCH: async () => change(table, query, await request.json()),
      DELETE: () => `delete from ${table} ${where(query)}`,
    }[request.method];
    if (!statement) throw new Refusal(405, { message: `${request.method} is not for tables` });

    const sql = await statement();
    if (!wantsRows) {
      await step.exec(sql);
      return new Response(null, { status: request.method === 'POST' ? 201 : 204 });
    }
    const returning = request.method === 'GET' ? '' : 'returning *';
    const { rows } = await step.query<{ row: unknown }>(
      `with changed as (${sql} ${returning}), shown as (select ${columns} from changed) select to_json(shown) as row from shown`,
    );
    const found = rows.map(({ row }) => row);
    if (!request.headers.get('accept')?.includes('vnd.pgrst.object')) return Response.json(found);
    if (found.length === 1) return Response.json(found[0]);
    throw new Refusal(406, {
      code: 'PGRST116',
      message: 'Cannot coerce the result to a single JSON object',
      details: `The result contains ${found.length} rows`,
      hint: null,
    });
  }

  return async (request: Request, path: string, caller: Caller): Promise<Response> => {
    const [first = '', second = ''] = path.split('/');
    try {
      return await db.as(caller, async (step) =>
        first === 'rpc' ? call(step, second, await request.json()) : perform(step, request, first),
      );
    } catch (error) {
      throw refusalOf(error);
    }
  };
}
