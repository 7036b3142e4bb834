import { isRecord, readList, recordOr, textOr } from '#/core/read';
import { addressFor, type InboxItem, isOfUse, readInboxItem } from '#/rules/money/mail/inbox';
import { proxyGet } from '#/services/proxy';
import { createStored } from '#/storage/stored';

type InboxConfig = { enabled: boolean; base: string };

const readConfig = (value: unknown): InboxConfig => {
  const { enabled, base } = recordOr(value);
  return { enabled: enabled === true, base: textOr(base) };
};

/** As the server last gave it: the address is there without a connection too. */
const configKept = createStored<InboxConfig>({
  key: '@gavro:expense_inbox_config',
  initial: { enabled: false, base: '' },
  read: readConfig,
});

const token = createStored<string | null>({
  key: '@gavro:expense_inbox_token',
  initial: null,
  bare: true,
  read: (text) => (/^[a-z0-9]{16,48}$/.test(String(text)) ? String(text) : undefined),
});

/**
 * What has arrived and was neither added nor thrown away. The server forgets an e-mail once it is handed over, so
 * it is kept here.
 */
export const inboxItems = createStored<InboxItem[]>({
  key: '@gavro:expense_inbox_items',
  initial: [],
  read: (value) => readList(value, readInboxItem).filter(isOfUse),
});

const DIGITS = '0123456789abcdefghijklmnopqrstuvwxyz';

/** The token gives access to the inbox, so it must be impossible to guess. */
function newToken(): string {
  // 252 is the last multiple of 36 in a byte: what lies above it would make the first digits likelier.
  const fair = [...crypto.getRandomValues(new Uint8Array(128))].filter((byte) => byte < 252);
  return fair
    .slice(0, 26)
    .map((byte) => DIGITS[byte % 36])
    .join('');
}

async function getOrCreateInboxToken(): Promise<string> {
  const known = await token.get();
  if (known) return known;
  const made = newToken();
  await token.set((now) => now ?? made);
  return token.peek() ?? made;
}

async function fetchInboxConfig(): Promise<InboxConfig> {
  const answer = await proxyGet('/inbox', { config: 1 });
  if (answer.ok && isRecord(answer.data)) await configKept.set(readConfig(answer.data));
  return configKept.get();
}

/** The user's own address for forwarded e-mails; "" where the server offers none. */
export async function inboxAddress(): Promise<string> {
  const [{ enabled, base }, own] = await Promise.all([fetchInboxConfig(), getOrCreateInboxToken()]);
  return enabled ? addressFor(base, own) : '';
}

/** Fetches what has arrived, and answers how many e-mails that were; null without a connection. */
export async function pullInbox(): Promise<number | null> {
  const answer = await proxyGet('/inbox', { token: await getOrCreateInboxToken() });
  if (!answer.ok) return null;
  const arrived = readList(recordOr(answer.data).items, readInboxItem).filter(isOfUse);
  if (arrived.length) await inboxItems.set((items) => [...arrived, ...items]);
  return arrived.length;
}
