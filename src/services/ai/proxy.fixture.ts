import { vi } from 'vitest';
import { settings } from '#/platform/settings';

export type Sent = { path: string; body: Record<string, unknown> };

/** What a model says, word by word or as JSON; a status refuses, "silence" never answers. */
type Reply = string | object | { status: number; body?: unknown } | 'silence';

const isRefusal = (reply: object): reply is { status: number; body?: unknown } => 'status' in reply;

/**
 * Scripts the answers of the AI proxy, in this order; after the last one it fails. Answers the list of what it was
 * asked.
 */
export function scriptProxy(...replies: Reply[]): Sent[] {
  settings.proxyUrl = 'https://proxy.test';
  const sent: Sent[] = [];
  vi.stubGlobal('fetch', async (url: string, { body }: { body: string }) => {
    sent.push({ path: new URL(url).pathname, body: JSON.parse(body) });
    const reply = replies.shift() ?? { status: 500 };
    if (reply === 'silence') return new Promise(() => {});
    if (typeof reply === 'object' && isRefusal(reply)) {
      const said = reply.body ?? '';
      return new Response(typeof said === 'string' ? said : JSON.stringify(said), { status: reply.status });
    }
    return Response.json({ text: typeof reply === 'string' ? reply : JSON.stringify(reply) });
  });
  return sent;
}

/** The prompts that the proxy was sent, through either of its two endpoints. */
export const questions = (sent: readonly Sent[]): string[] =>
  sent.map(({ body }) => String(body.prompt ?? (body.messages as { content: string }[])[0]?.content));
