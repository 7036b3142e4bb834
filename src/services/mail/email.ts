import { fromBase64 } from '#/core/base64';
import { type DayKey, dayOf } from '#/core/days';
import { isRecord, recordOr, recordsOf, textOr } from '#/core/read';
import { textOfBytes } from '#/core/textOfBytes';
import { SENDERS, SUBJECTS } from '#/data/money/mail';
import { htmlToText } from '#/services/ai/vision/htmlText';

/** An e-mail that may tell of a purchase. It is read and not kept. */
export type PurchaseEmail = { id: string; from: string; subject: string; day: DayKey | ''; body: string };

/** What is asked of the mail service: e-mails of these days that sound like purchases. */
export function purchaseQuery(days: number): string {
  const quoted = (term: string) => (term.includes(' ') ? `"${term}"` : term);
  return `newer_than:${days}d -in:spam (from:(${SENDERS.join(' OR ')}) OR subject:(${SUBJECTS.map(quoted).join(' OR ')}))`;
}

/** All texts of one kind within a message, which holds messages of its own. */
function partsOf(part: unknown, kind: 'text/plain' | 'text/html'): string {
  if (!isRecord(part)) return '';
  const { data } = recordOr(part.body);
  const own =
    textOr(part.mimeType).toLowerCase() === kind && typeof data === 'string'
      ? textOfBytes(fromBase64(data.replace(/-/g, '+').replace(/_/g, '/')))
      : '';
  return [own, ...recordsOf(part.parts).map((inner) => partsOf(inner, kind))].filter(Boolean).join('\n');
}

/** Amounts stand near the top; what follows is small print. */
const LONGEST = 4000;

/** A message as the mail service describes it; null without a subject or words. */
export function readEmail(message: unknown): PurchaseEmail | null {
  const { id, snippet, payload } = recordOr(message);
  const headers = recordsOf<{ name?: unknown; value?: unknown }>(recordOr(payload).headers);
  const header = (wanted: string) =>
    textOr(headers.find(({ name }) => textOr(name).toLowerCase() === wanted)?.value);
  const plain = partsOf(payload, 'text/plain').trim();
  const body = plain || htmlToText(partsOf(payload, 'text/html')) || textOr(snippet);
  const subject = header('subject');
  const date = Date.parse(header('date'));
  return textOr(id) && (subject || body)
    ? {
        id: textOr(id),
        from: header('from'),
        subject,
        day: Number.isNaN(date) ? '' : (dayOf(date) ?? ''),
        body: body.slice(0, LONGEST),
      }
    : null;
}
