import { recordsOf } from '#/core/read';
import { type ChatLine, readTalk } from '#/rules/assistant/chat';
import { keyOf } from '#/storage/storage';
import { createStored } from '#/storage/stored';

/** The talk with the assistant. It is stored, so that it is still there after following one of its buttons. */
export const assistantTalk = createStored<ChatLine[]>({
  key: keyOf('assistant_talk'),
  initial: [],
  read: (stored) => readTalk(stored),
});

export const REPORT_REASONS = ['offensive', 'incorrect', 'other'] as const;

/** An answer that somebody found bad. It stays on this phone. */
export type AiReport = {
  /** Who gave it: "assistant", "coach". */
  source: string;
  reason: (typeof REPORT_REASONS)[number];
  snippet: string;
  at: string;
};

const MOST_REPORTS = 50;
const LONGEST_SNIPPET = 300;

const reports = createStored<AiReport[]>({
  key: keyOf('ai_reports'),
  initial: [],
  read: recordsOf<AiReport>,
});

export const getAIReports = (): Promise<AiReport[]> => reports.get();

export async function reportAIContent({
  source = 'ai',
  reason = 'other',
  snippet = '',
}: Partial<Omit<AiReport, 'at'>>): Promise<void> {
  const report = { source, reason, snippet: snippet.slice(0, LONGEST_SNIPPET), at: new Date().toISOString() };
  await reports.set((known) => [report, ...known].slice(0, MOST_REPORTS));
}
