import { hmac } from '@noble/hashes/hmac.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { nextAt, readDate } from '#/core/days';
import { instead } from '#/core/failure';
import { createQueue } from '#/core/queue';
import { slices } from '#/core/slices';
import { getLang } from '#/i18n/language';
import { tx } from '#/i18n/t';
import { pushToken } from '#/platform/notifications';
import { ensureSession, getClient, getCommunityUserId } from '#/services/backend';
import { APP_VERSION_CODE, APP_VERSION_NAME } from '#/services/device';
import { endFormerSessions } from '#/services/formerSessions';
import { createStored } from '#/storage/stored';

// A phone that sleeps too deeply for its own alarms is woken by the hosted backend. It learns when, and what kind of
// thing it is, never what the user wrote. All of this helps where it can: a failure answers false and disturbs nobody.

const REMOTE_KINDS: Record<string, string> = {
  med: 'med',
  fasting: 'fasting',
  'fasting-goal': 'fasting',
  'fasting-start': 'fasting',
  'fasting-phase': 'fasting',
  'fasting-milestone': 'fasting',
  'fasting-progress': 'fasting',
  'fasting-window': 'fasting',
  'fasting-sol': 'fasting',
  agenda: 'agenda',
  'agenda-reminder': 'agenda',
  registro: 'registro',
  'budget-log': 'budgetlog',
  pet: 'pet',
  'pet-med': 'pet',
  petMed: 'pet',
  reminder: 'reminder',
  plan: 'plan',
  selfcare: 'selfcare',
  water: 'water',
  coach: 'reflection',
  reflection: 'reflection',
  'wellness-nudge': 'selfcare',
  'wellness-progress': 'reminder',
};

/** What a notice is called at the backend: its kind and general words for it. Null for kinds that stay on the device. */
export function remoteTexts(kind: string): { kind: string; title: string; body: string } | null {
  const remote = Object.hasOwn(REMOTE_KINDS, kind) ? REMOTE_KINDS[kind]! : null;
  if (!remote) return null;
  const text = (part: string) => tx(`remotePush.text.${remote}.${part}`);
  return { kind: remote, title: text('title'), body: text('body') };
}

type Row = {
  fire_at: string;
  title: string;
  body: string;
  kind: string;
  repeat_daily: boolean;
  /** Written again, a push is due again. */
  sent_at: null;
};

const TABLE = 'scheduled_pushes';
/** As many names as fit into one address. */
const AT_ONCE = 100;

/** Goes wherever the session goes: a new phone finds the pushes of the old one by it. */
export const PUSH_SECRET = '@gavro:pushSecret';
const secret = createStored({ key: PUSH_SECRET, initial: '', bare: true, read: String });

/**
 * How the backend knows the notices with these ids. An id ends in a short hash of the user's words, from which a
 * medicine or a habit can be guessed: of it only the beginning stays as it is ("nat:med:"), the rest is locked.
 */
async function namesOf(ids: Iterable<string>): Promise<Map<string, string>> {
  const names = new Map<string, string>();
  const lock = hmac.create(sha256, utf8ToBytes(secret.peek()));
  const pause = slices();
  for (const id of ids) {
    const [beginning = ''] = /^nat:[^:]*:/.exec(id) ?? [];
    names.set(id, beginning + bytesToHex(lock.clone().update(utf8ToBytes(id)).digest()).slice(0, 32));
    await pause();
  }
  return names;
}

type Table = { table: ReturnType<NonNullable<ReturnType<typeof getClient>>['from']>; userId: string };

/** What was written before there was a secret lies under names that tell too much. */
async function needSecret({ table, userId }: Table): Promise<boolean> {
  if (await secret.get()) return true;
  if ((await table.delete().eq('user_id', userId)).error) return false;
  const made = bytesToHex(crypto.getRandomValues(new Uint8Array(32)));
  await secret.set((known) => known || made);
  return true;
}

let hasFormerSessions = true;

/** The user's own rows; null without a backend. Whoever was never signed in has none, and needs none to delete. */
async function openTable({ toWrite = false } = {}): Promise<Table | null> {
  const backend = getClient();
  if (backend && hasFormerSessions) hasFormerSessions = !(await endFormerSessions());
  const userId = backend && (await (toWrite ? ensureSession() : getCommunityUserId()));
  if (!backend || !userId) return null;
  await registerPushToken();
  const mine = { table: backend.from(TABLE), userId };
  return (await needSecret(mine)) ? mine : null;
}

async function remove({ table, userId }: Table, names: string[]): Promise<boolean> {
  for (let at = 0; at < names.length; at += AT_ONCE) {
    const some = names.slice(at, at + AT_ONCE);
    const { error } = await table.delete().eq('user_id', userId).in('dedupe_key', some);
    if (error) return false;
  }
  return true;
}

/** Counts who has lived on this phone since the app started. */
let lives = 0;

/** One request after the other: a push that is cancelled right after it was made must not be written last. */
const queue = createQueue();
const inTurn = (task: (isCurrent: () => boolean) => Promise<boolean>): Promise<boolean> => {
  const life = lives;
  const isCurrent = () => life === lives;
  return queue(async () => isCurrent() && task(isCurrent)).catch(instead(false));
};

/**
 * Runs the step after which somebody else's session lies on this phone, or none. What was waiting to be sent is the
 * former one's, and never goes out under the name of the next; what they have left at the backend is deleted.
 */
export async function handOver<T>(step: () => Promise<T>): Promise<T> {
  const begin = () => {
    lives++;
    open = null;
    hasFormerSessions = true;
  };
  begin();
  try {
    return await step();
  } finally {
    begin();
    void inTurn(async () => Boolean(await openTable()));
  }
}

/** What is asked for while a request is under way goes out together with the next; a row of null is to be deleted. */
type Batch = { rows: Map<string, Row | null>; sent: Promise<boolean> };
let open: Batch | null = null;

async function send(changes: ReadonlyMap<string, Row | null>, isCurrent: () => boolean): Promise<boolean> {
  const isWriting = [...changes.values()].some((row) => row !== null);
  const mine = await openTable({ toWrite: isWriting });
  if (!mine || !isCurrent()) return false;
  const names = await namesOf(changes.keys());
  const rows = [...changes].flatMap(([id, row]) =>
    row ? [{ ...row, dedupe_key: names.get(id), user_id: mine.userId }] : [],
  );
  const gone = [...changes].flatMap(([id, row]) => (row ? [] : (names.get(id) ?? [])));
  const written =
    !rows.length || !(await mine.table.upsert(rows, { onConflict: 'user_id,dedupe_key' })).error;
  return (await remove(mine, gone)) && written;
}

function change(id: string, row: Row | null): Promise<boolean> {
  if (!open) {
    const rows: Batch['rows'] = new Map();
    const sent = inTurn((isCurrent) => {
      if (open?.rows === rows) open = null;
      return send(rows, isCurrent);
    });
    open = { rows, sent };
  }
  open.rows.set(id, row);
  return open.sent;
}

type Push = { key: string; title: string; body?: string; kind?: string };

const rowOf = ({ title, body = '', kind = 'reminder' }: Push, fireAt: Date, daily: boolean): Row => ({
  fire_at: fireAt.toISOString(),
  title,
  body,
  kind,
  repeat_daily: daily,
  sent_at: null,
});

/** What is due this soon has come before the backend could send it. */
const SOON = 30_000;

export async function scheduleRemoteAt(push: Push & { fireAt: unknown }): Promise<boolean> {
  const fireAt = readDate(push.fireAt);
  if (!push.key || !push.title || !fireAt || fireAt.getTime() <= Date.now() + SOON) return false;
  return change(push.key, rowOf(push, fireAt, false));
}

export async function scheduleRemoteDaily(push: Push & { hour: number; minute: number }): Promise<boolean> {
  if (!push.key || !push.title) return false;
  return change(push.key, rowOf(push, nextAt(push.hour || 0, push.minute || 0), true));
}

export const cancelRemote = async (key: string): Promise<boolean> => Boolean(key) && change(key, null);

/** Deletes the pushes of notices whose id begins like this ("nat:med"), apart from those to keep. */
export async function sweepRemoteOrphans(prefix: string, keep: Iterable<string> = []): Promise<boolean> {
  if (!prefix) return false;
  const kept = [...keep];
  // What is scheduled from now on is written after the sweep.
  open = null;
  return inTurn(async () => {
    const mine = await openTable();
    if (!mine) return false;
    const pattern = `${prefix.replace(/[\\%_]/g, '\\$&')}%`;
    const { data, error } = await mine.table
      .select('dedupe_key')
      .eq('user_id', mine.userId)
      .like('dedupe_key', pattern);
    if (error || !Array.isArray(data)) return false;
    const names = new Set((await namesOf(kept)).values());
    const there = data.map(({ dedupe_key }) => dedupe_key as string);
    return remove(
      mine,
      there.filter((name) => name && !names.has(name)),
    );
  });
}

/** Whose life it was when the backend was last told. */
let registered: number | null = null;

/** Tells the backend where to reach whoever lives on this device, once a run. */
export async function registerPushToken(): Promise<boolean> {
  const life = lives;
  if (registered === life) return true;
  try {
    const backend = getClient();
    const userId = backend && (await getCommunityUserId());
    const token = userId ? await pushToken() : '';
    if (!backend || !token) return false;
    const { error } = await backend.from('community_push_tokens').upsert(
      {
        user_id: userId,
        token,
        platform: 'android',
        app_code: APP_VERSION_CODE,
        app_version: APP_VERSION_NAME,
        lang: getLang(),
        updated_at: new Date().toISOString(),
      },
      { onConflict: 'user_id' },
    );
    if (!error) registered = life;
    return !error;
  } catch {
    return false;
  }
}
