import { Linking } from 'react-native';
import { isRecord, listOr } from '#/core/read';
import { t, tx } from '#/i18n/t';
import { settings } from '#/platform/settings';
import { proxyPost, type Sender, sender } from '#/services/proxy';

export const CATEGORIES = ['idea', 'bug', 'module', 'other'] as const;
export type Category = (typeof CATEGORIES)[number];

/** A question and the user's answer. */
export type Answered = { q: string; a: string };

export type FeedbackRequest = {
  text: string;
  category: Category;
  deviceId: string;
  appVersion: string;
  lang: string;
  createdAt: string;
};

/** The content of a suggestion, for sending it to the server or by e-mail. */
export async function feedbackRequest(text: string, category: Category): Promise<FeedbackRequest> {
  const { deviceId, appVersion, lang } = await sender();
  return { text, category, deviceId, appVersion, lang, createdAt: new Date().toISOString() };
}

type Answer = Awaited<ReturnType<typeof proxyPost>>;

/** Whether this app has no support at all: its server doesn't take messages, and there is no address for mails. */
const hasNobody = (answer: Answer): boolean =>
  !settings.supportEmail &&
  !answer.ok &&
  (answer.reason === 'unconfigured' || (answer.reason === 'http' && answer.status === 404));

/** Sends a suggestion to the server. */
export async function postFeedback(body: FeedbackRequest): Promise<'sent' | 'failed' | 'nobody'> {
  const answer = await proxyPost('/feedback', body);
  if (answer.ok || answer.reason === 'unreadable') return 'sent';
  return hasNobody(answer) ? 'nobody' : 'failed';
}

/** Opens an e-mail with the suggestion, which the user still has to send. Returns false if that isn't possible. */
export async function openFeedbackMail({
  text,
  category,
  appVersion,
  deviceId,
}: FeedbackRequest): Promise<boolean> {
  if (!settings.supportEmail) return false;
  const label = tx(`suggestions.categories.${category}`);
  const subject = encodeURIComponent(t('suggestions.mailto.subject', { category: label }));
  const body = encodeURIComponent(t('suggestions.mailto.body', { text, version: appVersion, deviceId }));
  return Linking.openURL(`mailto:${settings.supportEmail}?subject=${subject}&body=${body}`).then(
    () => true,
    () => false,
  );
}

export type Ticket = { category: Category; transcript?: Answered[]; imageBase64?: string | null };

export type TicketResult =
  { ok: true; ticketNo: number | string | null } | { ok: false; error: string; hasNobody: boolean };

const ticketBody = (
  { category, transcript, imageBase64 }: Ticket,
  { deviceId, appVersion, lang }: Sender,
) => ({
  category,
  transcript: listOr<Answered>(transcript),
  imageBase64: imageBase64 ?? null,
  deviceId,
  appVersion,
  lang,
  platform: 'android',
});

const ERRORS: Record<string, string> = { unconfigured: 'proxy_unconfigured', timeout: 'timeout' };

/** Long enough for uploading a picture with a slow connection. */
const TICKET_TIMEOUT_MS = 60_000;

/** Sends a ticket to the app's support. */
export async function submitTicket(ticket: Ticket): Promise<TicketResult> {
  const answer = await proxyPost('/ticket', (from) => ticketBody(ticket, from), {
    timeoutMs: TICKET_TIMEOUT_MS,
  });
  if (answer.ok || answer.reason === 'unreadable') {
    const ticketNo = answer.ok && isRecord(answer.data) ? answer.data.ticketNo : null;
    return { ok: true, ticketNo: (ticketNo ?? null) as number | string | null };
  }
  if (answer.reason === 'http')
    return { ok: false, error: `http_${answer.status ?? 'none'}`, hasNobody: hasNobody(answer) };
  return { ok: false, error: ERRORS[answer.reason] ?? 'network', hasNobody: hasNobody(answer) };
}
