import { recordId } from '#/core/ids';
import { oneOf, recordOr } from '#/core/read';
import type { Suggestion } from '#/rules/profile/record';
import { useApp } from '#/state/app';
import { createFlag, createStored } from '#/storage/stored';
import {
  CATEGORIES,
  feedbackRequest,
  openFeedbackMail,
  postFeedback,
  submitTicket,
  type Ticket,
  type TicketResult,
} from './send';

/** How a message was delivered: to the server, by an e-mail that was opened, not at all yet, or never. */
export type Delivery = 'sent' | 'mailed' | 'kept' | 'nobody';

/** Whether the last attempt has shown that nobody receives messages. They can only be shared then, also after a restart. */
export const nobodyReads = createFlag('@gavro:support_nobody');

const ANSWER_BREAK = ' — ';

/**
 * Screenshots of tickets that weren't sent yet. They are stored separately, so that the list of messages stays small.
 */
const screenshots = createStored<Record<string, string>>({
  key: '@velmora:ticket_screenshots',
  initial: {},
  read: (stored) =>
    Object.fromEntries(
      Object.entries(recordOr(stored)).filter(
        (kept): kept is [string, string] => typeof kept[1] === 'string',
      ),
    ),
});

/** The user's messages to support. Each is stored before it is sent, and can be sent again until it was delivered. */
export function useSupport() {
  const { addSuggestion, changeSuggestion } = useApp();

  const keep = (message: Omit<Suggestion, 'id'>): Suggestion & { id: string } => {
    const kept = { ...message, id: recordId('sug'), unsent: true };
    addSuggestion(kept);
    return kept;
  };
  const arrived = (id: string | undefined, more: Partial<Suggestion> = {}) => {
    if (id) changeSuggestion(id, { unsent: false, ...more });
  };

  async function openTicket(id: string | undefined, ticket: Ticket): Promise<TicketResult> {
    const kept = id ? (await screenshots.get())[id] : undefined;
    const result = await submitTicket({ ...ticket, imageBase64: ticket.imageBase64 ?? kept });
    void nobodyReads.set(!result.ok && result.hasNobody);
    if (!result.ok) return result;
    arrived(id, { ticketNo: result.ticketNo });
    if (kept) await screenshots.set(({ [id ?? '']: _, ...others }) => others);
    return result;
  }

  async function send({ id, text, category, transcript }: Suggestion): Promise<Delivery> {
    const kind = oneOf(category, CATEGORIES, 'idea');
    if (transcript) {
      const result = await openTicket(id, { category: kind, transcript });
      return result.ok ? 'sent' : result.hasNobody ? 'nobody' : 'kept';
    }
    const request = await feedbackRequest(text, kind);
    const became = await postFeedback(request);
    void nobodyReads.set(became === 'nobody');
    if (became === 'sent') arrived(id);
    if (became !== 'failed') return became;
    return (await openFeedbackMail(request)) ? 'mailed' : 'kept';
  }

  return {
    send,
    suggest: (text: string, category: string) => send(keep({ text, category })),
    /** Stores a ticket before it is sent. `openTicket` then sends it, and can be called again after an error. */
    keepTicket: ({ category, transcript = [], imageBase64 }: Ticket): string => {
      const answers = transcript.map(({ a }) => a).filter(Boolean);
      const { id } = keep({ text: answers.join(ANSWER_BREAK), category, transcript });
      if (imageBase64) void screenshots.set((kept) => ({ ...kept, [id]: imageBase64 }));
      return id;
    },
    openTicket,
  };
}
