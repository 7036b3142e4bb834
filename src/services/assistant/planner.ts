import { clockText, dayKey, minuteOfDay } from '#/core/days';
import { isGiven, isRecord, readList, readMeasure, recordOr, recordsOf, textList, textOr } from '#/core/read';
import { pick } from '#/i18n/pick';
import type { ContextPack } from '#/rules/assistant/chatContext';
import type { ToolAction } from '#/rules/assistant/record';
import { asData, promptCall } from '../ai/ask';
import { todayInWords } from '../ai/facts';
import { jsonPrompt } from '../ai/jsonPrompt';
import { heedLimits } from '../ai/person';
import { _withSafety } from '../ai/prompts/voice';

// Turns what the user says into an answer with proposed actions, in two steps: first the AI names the figures that it
// needs, then it answers with them at hand. Nothing is carried out here.

/** A tool as the AI is told of it. */
export type ToolEntry = {
  id: string;
  module: string;
  label: string;
  params: Record<string, string>;
  read?: boolean;
};

/** What both steps know of the person and of the talk. */
export type Known = {
  context: ContextPack;
  subgraph: { nodes: readonly object[]; edges: readonly object[] };
  /** What the assistant has learned of this person's answers. */
  memory: string;
  /** The last lines of the talk, the newest last. */
  turns: readonly object[];
  /** What they can't eat and what their health asks for; empty where there is nothing to heed. */
  limits: string;
  /** From when the days in the message count, if it was typed on another day. */
  saidAt?: Date;
};

export type PlannedRead = { toolId: string; params: Record<string, unknown> };
export type ReadPlan = { neurons: string[]; reads: PlannedRead[] };
export type ReadResult = PlannedRead & { data: unknown };
export type OrchestrationReply = {
  neurons: string[];
  summary: string;
  actions: ToolAction[];
  /** How many deeds it spoke of that nobody can do. */
  dropped: number;
};

/** The prompts call the areas of a life "neurons", and the AI answers with that name. */
const MOST_NEURONS = 8;
const MOST_READS = 6;
const MOST_ACTIONS = 6;
const LONGEST_MEMORY = 1200;

// ---------- what the AI is told ----------

const intentLine = (intent: string) =>
  `${pick('INTENCIÓN del usuario', 'User INTENT')}: ${JSON.stringify(intent)}.`;

export const nowLine = () =>
  `${pick('AHORA', 'NOW')}: ${todayInWords()}, ${clockText(minuteOfDay(new Date()))}.`;

function knownLines({ context, subgraph, memory, turns, limits, saidAt }: Known): string[] {
  const line = (name: string, material: unknown) => `${name}: ${asData(material)}`;
  return [
    nowLine(),
    saidAt && dayKey(saidAt) !== dayKey()
      ? pick(
          `Lo que pide lo escribió el ${todayInWords(saidAt)}: su "mañana" se cuenta desde ese día.`,
          `What they ask for was written on ${todayInWords(saidAt)}: its "tomorrow" counts from that day.`,
        )
      : '',
    turns.length
      ? line(
          pick('LO ÚLTIMO QUE SE HA DICHO (lo más nuevo, al final)', 'WHAT WAS LAST SAID (newest last)'),
          turns,
        )
      : '',
    line(
      pick(
        'CONTEXTO (agregado, respétalo, no inventes datos fuera de aquí)',
        'CONTEXT (aggregate, respect it, do not invent data beyond this)',
      ),
      context,
    ),
    limits ? line(pick('LÍMITES de esta persona', 'LIMITS of this person'), limits) : '',
    subgraph.nodes.length
      ? line(
          pick(
            'SUBGRAFO de neuronas cableadas (nodos/edges relevantes)',
            'SUBGRAPH of wired neurons (relevant nodes/edges)',
          ),
          subgraph,
        )
      : '',
    memory
      ? line(
          pick(
            'MEMORIA (lo que has aprendido de esta persona — respeta sus preferencias y reglas; NO vuelvas a sugerir lo que suele descartar)',
            "MEMORY (what you've learned about this person — honor their preferences and rules; do NOT re-suggest things they usually dismiss)",
          ),
          memory.slice(0, LONGEST_MEMORY),
        )
      : '',
  ].filter(Boolean);
}

const toolsLine = (name: string, tools: readonly ToolEntry[]) =>
  `${name}: ${JSON.stringify(tools.map(({ id, module, label, params }) => ({ id, module, label, params })))}`;

const neuronsRule = () =>
  pick(
    'En "neurons", las áreas de la vida que toca lo que pide, ocho como mucho, con los nombres que las herramientas llevan en "module".',
    'In "neurons", the areas of life that the request touches, eight at most, by the names that the tools carry in "module".',
  );

const paramsRule = () =>
  pick(
    'En "params", solo los parámetros de esa herramienta. "date" es "YYYY-MM-DD", con hora "YYYY-MM-DDTHH:MM", contada desde AHORA ("mañana", "el viernes"); con "enum:a|b" solo valen esos valores, sin traducir; un id sale de los datos, nunca lo inventas: si no lo tienes, va el nombre que ha dicho la persona.',
    'In "params", only the parameters of that tool. "date" is "YYYY-MM-DD", with a time "YYYY-MM-DDTHH:MM", counted from NOW ("tomorrow", "on Friday"); with "enum:a|b" only those values count, untranslated; an id comes from the data, you never make one up: where you have none, put the name that the person said.',
  );

const turnsRule = () =>
  pick(
    'Lo que se ha dicho antes cuenta: "mejor el viernes" cambia lo último que propusiste, y lo que ya está hecho no se propone otra vez.',
    'What was said before counts: "Friday is better" changes what you last proposed, and what is done is not proposed again.',
  );

const SYS_PLAN = () =>
  jsonPrompt({
    task: pick(
      'Eres quien prepara las respuestas del asistente de "TOLVEX", una app con la que una persona ordena su vida. Lees lo que pide y dices qué datos hay que mirar antes de contestar.',
      'You prepare the answers of the assistant of "TOLVEX", an app with which a person keeps their life in order. You read what they ask for and say which figures to look at before answering.',
    ),
    answer: {
      neurons: [pick('área', 'area')],
      reads: [{ toolId: pick('el id de una lectura', 'the id of a read'), params: {} }],
    },
    rules: [
      neuronsRule(),
      pick(
        'En "reads", las lecturas que hacen falta, seis como mucho y solo de las ofrecidas. Apuntar algo que ya está dicho entero no necesita ninguna: entonces, [].',
        'In "reads", the reads that are needed, six at most and only of those offered. Noting something that was said in full needs none: then, [].',
      ),
      pick(
        'Ante una urgencia o un peligro, "reads" queda en []: hay que contestar ya.',
        'In an emergency or danger, "reads" stays []: the answer can’t wait.',
      ),
      paramsRule(),
      turnsRule(),
    ],
  });

/** `basis` says whether figures were looked up, which the answer must then rest on. */
const actPrompt = (basis: string) =>
  jsonPrompt({
    task: pick(
      `Eres el asistente de "TOLVEX", una app con la que una persona ordena su vida. Contestas a lo que pide y propones lo que harías por ella. ${basis}`,
      `You are the assistant of "TOLVEX", an app with which a person keeps their life in order. You answer what they ask and propose what you would do for them. ${basis}`,
    ),
    answer: {
      neurons: [pick('área', 'area')],
      summary: pick(
        'de una a tres frases cortas, de tú: la respuesta, con sus cifras, o lo que harías y por qué',
        'one to three short sentences to the person: the answer with its figures, or what you would do and why',
      ),
      actions: [{ toolId: pick('el id de una acción', 'the id of an action'), params: {} }],
    },
    rules: [
      neuronsRule(),
      pick(
        'En "actions", lo que ha pedido y como mucho lo que de verdad lo completa: seis como máximo, solo de las ofrecidas, una por cada cosa; lo que cabe en la lista de una acción va junto en ella. Una pregunta no necesita ninguna: entonces, [].',
        'In "actions", what they asked for and at most what truly completes it: six at most, only of those offered, one for each thing; what fits in the list of one action goes together in it. A question needs none: then, [].',
      ),
      pick(
        'Nada está hecho hasta que la persona lo confirma: no digas "he apuntado", di "apunto" o "lo muevo".',
        'Nothing is done until the person confirms it: never say "I have added", say "I’ll add" or "I’d move".',
      ),
      pick(
        'Si lo que pide no se puede hacer con las acciones ofrecidas, dilo en "summary" y no propongas otra cosa en su lugar.',
        'When what they ask for can’t be done with the actions offered, say so in "summary" and propose nothing else instead.',
      ),
      paramsRule(),
      turnsRule(),
      pick(
        'Ante una urgencia o un peligro, "summary" solo dice qué hacer ahora mismo y a quién llamar, y "actions" queda en [].',
        'In an emergency or danger, "summary" only says what to do right now and whom to call, and "actions" stays [].',
      ),
      heedLimits(),
      pick(
        'No diagnosticas ni cambias dosis o tratamientos, y ningún entreno contradice los límites de la persona.',
        'You neither diagnose nor change doses or treatments, and no workout goes against the person’s limits.',
      ),
      pick('"summary", en español.', '"summary", in English.'),
    ],
  });

const SYS_ACT = () =>
  actPrompt(
    pick(
      'Tienes datos recién consultados: apóyate en ellos.',
      'You have figures just looked up: stand on them.',
    ),
  );

const SYS_ORCHESTRATE = () =>
  actPrompt(
    pick(
      'No hay datos recién consultados: usa solo lo que dice la persona y el contexto.',
      'No figures were looked up: use only what the person says and the context.',
    ),
  );

// ---------- what it answers ----------

const readNeurons = (value: unknown): string[] => [...new Set(textList(value))].slice(0, MOST_NEURONS);

/** A model writes null for what it doesn't know. */
const givenParams = (value: unknown): Record<string, unknown> =>
  Object.fromEntries(Object.entries(recordOr(value)).filter(([, param]) => isGiven(param)));

/** A rough check; the executor checks everything. Many tools need no parameters: "start my fast". */
const looksValid = ({ params: kinds }: ToolEntry, params: Record<string, unknown>) =>
  Object.entries(params).every(([name, value]) => kinds[name] !== 'number' || readMeasure(value) !== null);

/** The entries of a list that name one of these tools. */
const calls = (value: unknown, tools: readonly ToolEntry[]) =>
  readList(value, ({ toolId, params }) => {
    const tool = tools.find(({ id }) => id === textOr(toolId));
    return tool ? { tool, call: { toolId: tool.id, params: givenParams(params) } } : null;
  });

/** The figures that the AI wants to see before it answers. A failure of the connection is thrown. */
export async function planReads(
  intent: string,
  tools: readonly ToolEntry[],
  known: Known,
  signal?: AbortSignal,
): Promise<ReadPlan | null> {
  const reads = tools.filter(({ read }) => read);
  if (!reads.length) return intent ? { neurons: [], reads: [] } : null;
  return promptCall({
    signal,
    system: _withSafety(SYS_PLAN()),
    prompt: [
      intentLine(intent),
      ...knownLines(known),
      toolsLine(
        pick(
          'LECTURAS disponibles (usa SOLO estos "id" como toolId)',
          'Available READS (use ONLY these "id" values as toolId)',
        ),
        reads,
      ),
      pick(
        'Decide qué neuronas encender y qué lecturas conviene ejecutar ahora, siguiendo las reglas.',
        'Decide which neurons to turn on and which reads to run now, following the rules.',
      ),
    ].join('\n'),
    maxTokens: 1000,
    read: (answer) => {
      if (!isRecord(answer)) return null;
      const planned = calls(answer.reads, reads).map(({ call }) => call);
      const once = new Map(planned.reverse().map((call) => [call.toolId, call]));
      return {
        neurons: readNeurons(answer.neurons),
        reads: [...once.values()].reverse().slice(0, MOST_READS),
      };
    },
  });
}

/** The answer and what it would do. Null where nothing can be used; a failure of the connection is thrown. */
export async function aiOrchestrate(
  intent: string,
  tools: readonly ToolEntry[],
  known: Known,
  results: readonly ReadResult[] = [],
  signal?: AbortSignal,
): Promise<OrchestrationReply | null> {
  const writes = tools.filter(({ read }) => !read);
  if (!intent && !writes.length) return null;
  const hasLooked = results.length > 0;
  return promptCall({
    signal,
    system: _withSafety(hasLooked ? SYS_ACT() : SYS_ORCHESTRATE()),
    prompt: [
      intentLine(intent),
      ...knownLines(known),
      hasLooked &&
        `${pick(
          'RESULTADOS DE LECTURA (datos frescos que se acaban de consultar — ancla aquí tus params)',
          'READ RESULTS (fresh data just queried — anchor your params here)',
        )}: ${asData(results)}`,
      toolsLine(
        pick(
          'ACCIONES de escritura disponibles (usa SOLO estos "id" como toolId)',
          'Available write ACTIONS (use ONLY these "id" values as toolId)',
        ),
        writes,
      ),
      hasLooked
        ? pick(
            'Con esos datos reales, decide qué neuronas activar y propón el plan + las acciones, siguiendo las reglas.',
            'With that real data, decide which neurons to activate and propose the plan + the actions, following the rules.',
          )
        : pick(
            'Decide qué neuronas activar y propón el plan + las acciones, siguiendo las reglas.',
            'Decide which neurons to activate and propose the plan + the actions, following the rules.',
          ),
    ]
      .filter(Boolean)
      .join('\n'),
    maxTokens: 1200,
    read: (answer) => {
      if (!isRecord(answer)) return null;
      const neurons = readNeurons(answer.neurons);
      const summary = textOr(answer.summary);
      const actions = calls(answer.actions, writes)
        .filter(({ tool, call }) => looksValid(tool, call.params))
        .map(({ call }) => call)
        .slice(0, MOST_ACTIONS);
      const dropped = recordsOf(answer.actions).length - actions.length;
      return neurons.length || summary || actions.length ? { neurons, summary, actions, dropped } : null;
    },
  });
}
