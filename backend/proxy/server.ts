/**
 * The proxy of the app on this machine, for one person: it asks an AI, if there is one, and public services for the
 * weather, places, web pages and shares. It only answers what the app asks.
 */
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import config from '../../app.config';
import { type AISettings, connectAI } from './ai';
import { type Answer, langOf, readBody } from './asked';
import { MOST_BYTES } from './files';
import { foodEstimate, foodVision } from './food';
import { market } from './market';
import { type AgentFor, fetchUrl, publicOnly } from './pages';
import { places } from './places';
import { Refusal } from './refusal';
import { chat, prompt } from './talk';
import { allow, mayAsk } from './visitors';
import { weather } from './weather';

export type ProxySettings = AISettings & { MARKET_KEY?: string; FOOD_KEY?: string };

export type LocalProxy = {
  url: string;
  /** What is connected, and what isn't, for the person who starts it. */
  connected: () => Promise<string>;
  close: () => Promise<void>;
};

type Options = {
  port?: number;
  /** The address of the app's page, which alone may ask. */
  app: string;
  /** The address of the hosted backend, from which large files are loaded. */
  backend?: string;
  settings?: ProxySettings;
  agentFor?: AgentFor;
};

/** Without a file, a question is a text. */
const MOST_TEXT = 1024 * 1024;
const WITH_FILES = ['/gemini', '/food-vision'];

/** The whole body is read even if it is too large: a browser hears no answer before it has sent everything. */
async function textOf(incoming: IncomingMessage, most: number): Promise<string> {
  const chunks: Buffer[] = [];
  let size = 0;
  for await (const chunk of incoming) {
    size += chunk.length;
    if (size <= most) chunks.push(chunk);
    else chunks.length = 0;
  }
  if (size > most) throw new Refusal('large');
  return Buffer.concat(chunks).toString();
}

export async function startProxy({
  port = 0,
  app,
  backend = '',
  settings = {},
  agentFor = publicOnly,
}: Options): Promise<LocalProxy> {
  const ai = connectAI(settings);
  const { MARKET_KEY = '', FOOD_KEY = 'DEMO_KEY' } = settings;
  const needsAI: Answer = () => Promise.reject(new Refusal('noAi'));

  const answers: Record<string, Answer> = {
    'POST /chat': ai ? chat(ai) : needsAI,
    'POST /gemini': ai ? prompt(ai, backend) : needsAI,
    'POST /food-vision': foodVision(ai),
    'POST /food-estimate': foodEstimate(ai, FOOD_KEY),
    'POST /fetchurl': fetchUrl(agentFor),
    'POST /weather': weather,
    'POST /places': places,
    'GET /market': market(ai, MARKET_KEY),
    // A provider that is silent now may answer the next question. One that refuses the key won't.
    'GET /flags': async () => ({
      ...config.extra?.flags,
      // There is no address to which people could forward their receipts.
      'server.inbox': false,
      'server.ai': ai !== null && (await ai.state()) !== 'refused',
    }),
  };

  async function answer(incoming: IncomingMessage, signal: AbortSignal): Promise<object> {
    const { pathname, searchParams } = new URL(incoming.url ?? '/', 'http://localhost');
    const answering = answers[`${incoming.method} ${pathname}`];
    const text = await textOf(incoming, WITH_FILES.includes(pathname) ? MOST_BYTES : MOST_TEXT);
    if (!answering) throw new Refusal('unknown');
    const body = readBody(text);
    if (!body) throw new Refusal('unclear');
    if (text.length > MOST_TEXT && !body.imageBase64) throw new Refusal('large');
    const lang = langOf(incoming.headers['accept-language']);
    return answering({ body, query: searchParams, lang, signal });
  }

  async function handle(incoming: IncomingMessage, outgoing: ServerResponse) {
    const send = (status: number, body?: object, headers = allow(app)) => {
      outgoing.writeHead(status, { ...headers, 'content-type': 'application/json' });
      outgoing.end(body && JSON.stringify(body));
    };
    const lang = langOf(incoming.headers['accept-language']);
    const { port: own } = server.address() as AddressInfo;
    if (!mayAsk(incoming.headers, app, `localhost:${own}`)) {
      incoming.resume();
      return send(403, { error: new Refusal('foreign').in(lang) }, {});
    }
    if (incoming.method === 'OPTIONS') return send(204);
    // When the app hangs up, nobody has to pay for the rest of the answer.
    const gone = new AbortController();
    outgoing.on('close', () => gone.abort());
    try {
      send(200, await answer(incoming, gone.signal));
    } catch (error) {
      if (gone.signal.aborted) return;
      const refusal = error instanceof Refusal ? error : null;
      const status = refusal?.status ?? 500;
      // Never the error itself: those of the AI's library contain the question.
      if (status !== 404)
        console.warn(`${incoming.url?.split('?')[0]}: ${status} ${refusal?.why ?? 'failed'}`);
      send(status, { error: (refusal ?? new Refusal('noSource')).in(lang) });
    }
  }

  const server = createServer((incoming, outgoing) => {
    handle(incoming, outgoing).catch(() => outgoing.destroy());
  });
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, 'localhost', resolve);
  });

  return {
    url: `http://localhost:${(server.address() as AddressInfo).port}`,

    async connected() {
      const given = settings.AI_KEY || settings.AI_URL;
      const state = ai && (await ai.state());
      const missing = !given
        ? 'AI (AI_KEY)'
        : !ai && settings.AI_URL
          ? 'AI (AI_URL is no web address)'
          : !ai
            ? 'AI (this key needs AI_URL, the address of its service)'
            : state === 'refused'
              ? 'AI (its service refuses AI_KEY)'
              : state === 'silent'
                ? 'AI (its service doesn’t answer yet)'
                : '';
      const yes = [!missing && 'AI', 'weather, places, web pages', MARKET_KEY && 'shares'];
      const no = [missing, !MARKET_KEY && 'shares (MARKET_KEY)'].filter(Boolean);
      const rest = no.length ? ` Not connected: ${no.join(', ')}; see README.` : '';
      return `Connected: ${yes.filter(Boolean).join(', ')}.${rest}`;
    },

    async close() {
      server.closeAllConnections();
      await new Promise((resolve) => server.close(resolve));
    },
  };
}
