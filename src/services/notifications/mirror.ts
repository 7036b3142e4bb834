import { nextAt, readDate } from '#/core/days';
import { createQueue } from '#/core/queue';
import { getLang } from '#/i18n/language';
import { tx } from '#/i18n/t';
import { pushToken } from '#/platform/notifications';
import { ensureSession, getClient, getCommunityUserId } from '#/services/backend';
import { APP_VERSION_CODE, APP_VERSION_NAME } from '#/services/device';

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
  dedupe_key: string;
  fire_at: string;
  title: string;
  body: string;
  kind: string;
  repeat_daily: boolean;
  /** Written again, a push is due again. */
  sent_at: null;
};

const TABLE = 'scheduled_pushes';
/** As many ids as fit into one address. */
const AT_ONCE = 100;

/** The user's own rows; null without a backend. Whoever was never signed in has none, and needs none to delete. */
async function openTable({ toWrite = false } = {}) {
  const backend = getClient();
  const userId = backend && (await (toWrite ? ensureSession() : getCommunityUserId()));
  if (!backend || !userId) return null;
  await registerPushToken();
  return { table: backend.from(TABLE), userId };
}

type Table = NonNullable<Awaited<ReturnType<typeof openTable>>>;

async function remove({ table, userId }: Table, keys: string[]): Promise<boolean> {
  for (let at = 0; at < keys.length; at += AT_ONCE) {
    const some = keys.slice(at, at + AT_ONCE);
    const { error } = await table.delete().eq('user_id', userId).in('dedupe_key', some);
    if (error) return false;
  }
  return true;
}

/** One request after the other: a push that is cancelled right after it was made must not be written last. */
const queue = createQueue();
const inTurn = (task: () => Promise<boolean>): Promise<boolean> => queue(task).catch(() => false);

/** What is asked for while a request is under way goes out together with the next; a row of null is to be deleted. */
type Batch = { rows: Map<string, Row | null>; sent: Promise<boolean> };
let open: Batch | null = null;

async function send(changes: ReadonlyMap<string, Row | null>): Promise<boolean> {
  const rows = [...changes.values()].filter((row) => row !== null);
  const mine = await openTable({ toWrite: rows.length > 0 });
  if (!mine) return false;
  const gone = [...changes].filter(([, row]) => !row).map(([key]) => key);
  const owned = rows.map((row) => ({ ...row, user_id: mine.userId }));
  const written =
    !owned.length || !(await mine.table.upsert(owned, { onConflict: 'user_id,dedupe_key' })).error;
  return (await remove(mine, gone)) && written;
}

function change(key: string, row: Row | null): Promise<boolean> {
  if (!open) {
    const rows: Batch['rows'] = new Map();
    const sent = inTurn(() => {
      if (open?.rows === rows) open = null;
      return send(rows);
    });
    open = { rows, sent };
  }
  open.rows.set(key, row);
  return open.sent;
}

type Push = { key: string; title: string; body?: string; kind?: string };

const rowOf = ({ key, title, body = '', kind = 'reminder' }: Push, fireAt: Date, daily: boolean): Row => ({
  dedupe_key: key,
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

/** Deletes the pushes whose id begins like this, apart from those to keep. */
export async function sweepRemoteOrphans(prefix: string, keep: Iterable<string> = []): Promise<boolean> {
  if (!prefix) return false;
  const kept = new Set(keep);
  // What is scheduled from now on is written after the sweep.
  open = null;
  return inTurn(async () => {
    const mine = await openTable();
    if (!mine) return false;
    const { table, userId } = mine;
    const pattern = `${prefix.replace(/[\\%_]/g, '\\$&')}%`;
    const { data, error } = await table
      .select('dedupe_key')
      .eq('user_id', userId)
      .like('dedupe_key', pattern);
    if (error || !Array.isArray(data)) return false;
    const keys = data.map(({ dedupe_key }) => dedupe_key as string);
    return remove(
      mine,
      keys.filter((key) => key && !kept.has(key)),
    );
  });
}

let isRegistered = false;

/** Tells the backend where to reach this device, once a run. */
export async function registerPushToken(): Promise<boolean> {
  if (isRegistered) return true;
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
    isRegistered = !error;
    return isRegistered;
  } catch {
    return false;
  }
}
