import { beforeEach, expect, test, vi } from 'vitest';
import { buildContextPack } from '#/rules/assistant/chatContext';
import { questions, scriptProxy } from '../ai/proxy.fixture';
import type { ToolEntry } from './planner';
import { answerChat, type ChatRequest } from './request';

const tool = (id: string, params: ToolEntry['params'] = {}, read?: true): ToolEntry => ({
  id,
  module: id.split('.')[0]!,
  label: id,
  params,
  read,
});

const TOOLS = [
  tool('sleep.getLast', {}, true),
  tool('agenda.getUpcoming', { days: 'number' }, true),
  tool('water.logGlass', { count: 'number' }),
  tool('shopping.addItem', { name: 'string' }),
];

const request = (more: Partial<ChatRequest> = {}): ChatRequest => ({
  intent: 'Apunta dos vasos de agua',
  known: {
    context: buildContextPack(),
    subgraph: { nodes: [], edges: [] },
    memory: '',
    turns: [],
    limits: '',
  },
  history: [{ role: 'user', content: 'Apunta dos vasos de agua' }],
  tools: TOOLS,
  read: async (toolId) => (toolId === 'sleep.getLast' ? { ok: true, data: { hours: 5 } } : { ok: false }),
  canOpen: () => true,
  ...more,
});

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-05-12T09:41:00'), toFake: ['Date'] });
});

test('the answer uses the figures that were looked up, and proposes only offered tools with valid parameters', async () => {
  const looked = vi.fn();
  const sent = scriptProxy(
    {
      neurons: ['sleep'],
      reads: [
        { toolId: 'sleep.getLast' },
        { toolId: 'sleep.getLast' },
        { toolId: 'agenda.getUpcoming', params: { days: 2 } },
        { toolId: 'water.logGlass', params: { count: 9 } },
      ],
    },
    {
      neurons: ['water', ' water ', 7, 'shopping'],
      summary: ' Apunto el agua y la leche. ',
      actions: [
        { toolId: 'water.logGlass', params: { count: '2' } },
        { toolId: 'water.logGlass', params: { count: 'dos' } },
        { toolId: 'water.logGlass', params: { count: null } },
        { toolId: 'money.giveAway', params: { amount: 100 } },
        { toolId: 'sleep.getLast' },
        { toolId: 'shopping.addItem', params: { name: 'Leche' } },
      ],
    },
  );
  expect(await answerChat(request({ onLook: looked }))).toEqual({
    text: 'Apunto el agua y la leche.',
    areas: ['water', 'shopping'],
    actions: [
      { toolId: 'water.logGlass', params: { count: '2' } },
      { toolId: 'water.logGlass', params: {} },
      { toolId: 'shopping.addItem', params: { name: 'Leche' } },
    ],
    chips: [],
    dropped: 3,
  });
  expect(looked).toHaveBeenCalledWith(['sleep', 'agenda']);
  const [plan, act] = questions(sent);
  expect(plan).toContain('2026-05-12 (martes), 09:41');
  expect(plan).not.toContain('water.logGlass');
  expect(act).toContain('{"toolId":"sleep.getLast","params":{},"data":{"hours":5}}');
  expect(act).not.toContain('"toolId":"agenda.getUpcoming"');
});

test('a request without a tool gets buttons to built screens, never to the assistant itself', async () => {
  scriptProxy(
    { reads: [] },
    { neurons: ['budget'], summary: '', actions: [] },
    {
      reply: 'Lo tienes en tu presupuesto.',
      actions: [
        { label: 'Ver mi presupuesto', route: 'budget' },
        { label: 'Abrir asistente', route: 'AIAssistant' },
        { label: 'Viajes', route: 'Travel' },
        { label: 'Nada', route: 'Nowhere' },
      ],
    },
  );
  const answer = await answerChat(request({ canOpen: (route) => route !== 'Travel' }));
  expect(answer).toMatchObject({ text: 'Lo tienes en tu presupuesto.', actions: [] });
  expect(answer.chips.map(({ label, route }) => [label, route])).toEqual([['Ver mi presupuesto', 'Budget']]);
});

test('each of the four prompts says to call for help in an emergency', async () => {
  const sent = scriptProxy({ reads: [] }, { summary: '', actions: [] }, { reply: '' }, 'Llama ya al 112.');
  const answer = await answerChat(request({ intent: 'Me duele el pecho y el brazo izquierdo' }));
  expect(answer.text).toBe('Llama ya al 112.');
  const prompts = sent.map(({ body }) => String(body.system ?? body.prompt));
  expect(prompts.filter((prompt) => prompt.startsWith('LA SEGURIDAD PRIMERO'))).toHaveLength(4);
});

test('without a connection only one request is made, and its error is thrown', async () => {
  const sent = scriptProxy();
  const fetching = vi.fn(async () => {
    throw new TypeError('Failed to fetch');
  });
  vi.stubGlobal('fetch', fetching);
  await expect(answerChat(request())).rejects.toThrow('Sin conexión con el servidor.');
  expect(fetching).toHaveBeenCalledTimes(1);
  expect(sent).toEqual([]);
});

test('after a refusal the other endpoint is tried, then the reason of the first is thrown', async () => {
  const refusal = { status: 429, body: { error: 'Espera un poco' } };
  const sent = scriptProxy(refusal, refusal);
  await expect(answerChat(request())).rejects.toThrow('Espera un poco');
  expect(sent.map(({ path }) => path)).toEqual(['/chat', '/gemini']);
});
