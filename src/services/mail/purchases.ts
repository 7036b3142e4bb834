import { djb2 } from '#/core/ids';
import { recordOr, recordsOf, textList, textOr } from '#/core/read';
import { readMoney } from '#/rules/money/amount';
import type { MailFind } from '#/rules/money/mail/routing';
import { aiExtractEmails, EMAILS_AT_ONCE, type EmailMovement } from '#/services/ai/prompts/moneyReading';
import { request } from '#/services/request';
import { NAMESPACE } from '#/storage/device';
import { createStored } from '#/storage/stored';
import { mailAccess, mailAccounts } from './accounts';
import { type PurchaseEmail, purchaseQuery, readEmail } from './email';

const MESSAGES = 'https://gmail.googleapis.com/gmail/v1/users/me/messages';
const DAYS = 30;
/** So many new e-mails of an account are read at a time. */
const MOST_NEW = 25;
const PER_PAGE = 100;
const MOST_MARKS = 3000;

/**
 * E-mails that need no second reading: the user has decided about their purchases, or they hold none. Of one with
 * several purchases each that was decided is marked by itself, until all are.
 */
const marks = createStored<string[]>({
  key: `${NAMESPACE}email_processed_ids`,
  initial: [],
  read: (stored) => textList(stored),
});

const mark = (ids: readonly string[]) =>
  marks.set((known) => [...new Set([...known, ...ids])].slice(-MOST_MARKS));

/** When the mail was last read to its end. */
export const lastMailSync = createStored<string | null>({
  key: `${NAMESPACE}email_last_sync`,
  initial: null,
  read: (stored) => textOr(stored) || null,
});

/** The access was taken back, or reading was never allowed: Google lets people untick that while they sign in. */
class Refused extends Error {}
const isRefused = (status: number | null, body: string) =>
  status === 401 || (status === 403 && /insufficient/i.test(body));

async function ask(path: string, access: string, signal?: AbortSignal): Promise<Record<string, unknown>> {
  const answer = await request(`${MESSAGES}${path}`, {
    headers: { Authorization: `Bearer ${access}` },
    signal,
  });
  if (!answer.ok) throw new (isRefused(answer.status, answer.body) ? Refused : Error)(answer.error);
  return recordOr(answer.data);
}

/** The newest e-mails without a mark, however many marked ones lie before them. */
async function newEmails(access: string, signal?: AbortSignal): Promise<PurchaseEmail[]> {
  const known = new Set(await marks.get());
  const ids: string[] = [];
  let page = '';
  do {
    const query = new URLSearchParams({
      maxResults: String(PER_PAGE),
      q: purchaseQuery(DAYS),
      ...(page && { pageToken: page }),
    });
    const answer = await ask(`?${query}`, access, signal);
    const found = recordsOf<{ id?: unknown }>(answer.messages).map(({ id }) => textOr(id));
    ids.push(...found.filter((id) => id && !known.has(id)));
    page = textOr(answer.nextPageToken);
  } while (page && ids.length < MOST_NEW);

  const emails: PurchaseEmail[] = [];
  for (const id of ids.slice(0, MOST_NEW)) {
    const email = readEmail(await ask(`/${id}?format=full`, access, signal));
    if (email) emails.push(email);
    // Without a subject and words there is nothing to come back to.
    else await mark([id]);
  }
  return emails;
}

export type MailReading = {
  emails: PurchaseEmail[];
  movements: EmailMovement[];
  /** Accounts into which the user has to sign in again. */
  locked: string[];
};

/** The purchases in all connected accounts that nobody has decided about. Fails, and says why, if one can't be read. */
export async function readPurchases(signal?: AbortSignal): Promise<MailReading> {
  const emails: PurchaseEmail[] = [];
  const locked: string[] = [];
  for (const address of await mailAccounts()) {
    const access = await mailAccess(address);
    try {
      if (!access) throw new Refused();
      emails.push(...(await newEmails(access, signal)));
    } catch (error) {
      if (!(error instanceof Refused)) throw error;
      locked.push(address);
    }
  }
  const movements: EmailMovement[] = [];
  for (let from = 0; from < emails.length; from += EMAILS_AT_ONCE) {
    const some = emails.slice(from, from + EMAILS_AT_ONCE);
    const found = await aiExtractEmails(some.map(({ day, ...email }) => ({ ...email, dateISO: day })));
    // Without an amount there is nothing to decide about.
    const told = found.movements.filter(({ amount }) => readMoney(amount));
    movements.push(...told);
    const holding = new Set(told.map(({ messageId }) => textOr(messageId)));
    await mark(some.flatMap(({ id }) => (found.read.includes(id) && !holding.has(id) ? id : [])));
  }
  if (!locked.length) await lastMailSync.set(new Date().toISOString());
  return { emails, movements, locked };
}

const markOf = ({ messageId, importId, amount, description }: MailFind) =>
  `${messageId}#${importId || djb2(`${amount} ${description}`)}`;

/** Those that the user hasn't decided about when the same e-mail was read before. */
export async function undecided(finds: readonly MailFind[]): Promise<MailFind[]> {
  const known = new Set(await marks.get());
  return finds.filter((find) => !known.has(markOf(find)));
}

/** The user has added or discarded these. An e-mail is done when nothing of it is `left`. Answers the marks it got. */
export function decided(finds: readonly MailFind[], left: readonly MailFind[]): string[] {
  const made = finds.map((find) =>
    left.some(({ messageId }) => messageId === find.messageId) ? markOf(find) : find.messageId,
  );
  void mark(made);
  return made;
}

/** The user has taken that back. */
export const reopen = (made: readonly string[]) =>
  marks.set((known) => known.filter((one) => !made.includes(one)));
