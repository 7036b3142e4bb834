import { randomUUID } from 'node:crypto';
import { mkdir, readFile, rm, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { Transaction } from '@electric-sql/pglite';
import type { Caller, Database } from './database';
import { Refusal } from './refusal';
import { makeToken, readToken } from './token';

type Entry = { id: string; mime: string | null };

const missing = () =>
  new Refusal(400, { statusCode: '404', error: 'not_found', message: 'Object not found' });

async function contentOf(request: Request): Promise<{ bytes: Uint8Array; mime: string }> {
  const type = request.headers.get('content-type') ?? 'application/octet-stream';
  if (!type.startsWith('multipart/form-data')) {
    return { bytes: new Uint8Array(await request.arrayBuffer()), mime: type };
  }
  // The client library sends the file with an empty field name.
  const form = (await request.formData()) as unknown as { get(name: string): Blob | null };
  const file = form.get('');
  if (!file) throw new Refusal(400, { statusCode: '400', error: 'invalid', message: 'No file was sent' });
  return { bytes: new Uint8Array(await file.arrayBuffer()), mime: file.type || 'application/octet-stream' };
}

/**
 * File buckets. The access rules of `storage.objects` apply; the content is stored beside the database, named by the id
 * of its row.
 */
export function fileService(db: Database, folder: string, secret: string) {
  const pathOf = (id: string) => join(folder, id);

  async function send({ id, mime }: Entry): Promise<Response> {
    return new Response(new Uint8Array(await readFile(pathOf(id))), {
      headers: { 'content-type': mime ?? 'application/octet-stream' },
    });
  }

  /** Checks size and type. A bucket may allow "audio/*", which means every audio type. */
  async function checkFits(bucket: string, bytes: Uint8Array, mime: string) {
    const { rows } = await db.asOwner((step) =>
      step.query<{ most: number | null; kinds: string[] | null }>(
        'select file_size_limit::int as most, allowed_mime_types as kinds from storage.buckets where id = $1',
        [bucket],
      ),
    );
    const { most, kinds } = rows[0] ?? { most: null, kinds: null };
    const refuse = (statusCode: string, error: string, message: string) =>
      new Refusal(400, { statusCode, error, message });
    if (most && bytes.length > most)
      throw refuse('413', 'Payload too large', 'The object exceeded the maximum allowed size');
    const [type = ''] = mime.split(';');
    const isTaken = (kind: string) => kind === type || kind === type.replace(/\/.*/, '/*');
    if (kinds && !kinds.some(isTaken))
      throw refuse('415', 'invalid_mime_type', `mime type ${type} is not supported`);
  }

  async function upload(request: Request, caller: Caller, bucket: string, name: string) {
    const { bytes, mime } = await contentOf(request);
    await checkFits(bucket, bytes, mime);
    const id = randomUUID();
    const replaces = request.headers.get('x-upsert') === 'true' || request.method === 'PUT';
    const owner = caller.role === 'authenticated' ? caller.sub : null;
    const stored = await db
      .as(caller, (step) =>
        step.query<Entry>(
          `insert into storage.objects (id, bucket_id, name, owner_id, mime) values ($1, $2, $3, $4, $5)
           ${replaces ? 'on conflict (bucket_id, name) do update set mime = excluded.mime' : ''} returning id`,
          [id, bucket, name, owner, mime],
        ),
      )
      .catch((error: { code?: string; message: string }) => {
        const isThere = error.code === '23505';
        throw new Refusal(400, {
          statusCode: isThere ? '409' : '403',
          error: isThere ? 'Duplicate' : 'Unauthorized',
          message: isThere ? 'The resource already exists' : error.message,
        });
      });
    await mkdir(folder, { recursive: true });
    await writeFile(pathOf(stored.rows[0]!.id), bytes);
    return Response.json({ Id: stored.rows[0]!.id, Key: `${bucket}/${name}` });
  }

  async function remove(caller: Caller, bucket: string, names: string[]) {
    const { rows } = await db.as(caller, (step) =>
      step.query<Entry & { name: string }>(
        'delete from storage.objects where bucket_id = $1 and name = any($2) returning id, name',
        [bucket, names],
      ),
    );
    await Promise.all(rows.map(({ id }) => rm(pathOf(id), { force: true })));
    return Response.json(rows);
  }

  async function find(caller: Caller | null, bucket: string, name: string, isPublic = false) {
    const sql = `select o.id, o.mime from storage.objects o join storage.buckets b on b.id = o.bucket_id
      where o.bucket_id = $1 and o.name = $2 ${isPublic ? 'and b.public' : ''}`;
    const look = (step: Transaction) => step.query<Entry>(sql, [bucket, name]);
    const { rows } = await (caller ? db.as(caller, look) : db.asOwner(look));
    if (!rows[0]) throw missing();
    return rows[0];
  }

  return async (request: Request, path: string, caller: Caller): Promise<Response> => {
    const [, kind = '', ...rest] = decodeURIComponent(path).split('/');
    const query = new URL(request.url).searchParams;
    if (kind === 'public') return send(await find(null, rest[0] ?? '', rest.slice(1).join('/'), true));
    if (kind === 'sign') {
      const [bucket = '', ...folders] = rest;
      const name = folders.join('/');
      if (request.method === 'GET') {
        const claims = readToken(secret, query.get('token') ?? '');
        if (claims?.url !== `${bucket}/${name}`) throw missing();
        return send(await find(null, bucket, name));
      }
      await find(caller, bucket, name);
      const { expiresIn } = (await request.json()) as { expiresIn: number };
      const token = makeToken(secret, { url: `${bucket}/${name}` }, expiresIn);
      return Response.json({ signedURL: `/object/sign/${bucket}/${name}?token=${token}` });
    }
    if (request.method === 'DELETE') {
      return remove(caller, kind, ((await request.json()) as { prefixes: string[] }).prefixes);
    }
    return upload(request, caller, kind, rest.join('/'));
  };
}
