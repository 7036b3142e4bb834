/*
 * Asks a model for a good order of a day's blocks and takes its answer only after checking it
 * against the blocks that were given. aiPlanMyDay drops blocks without an id, asks through the
 * cache, normalises what comes back and then sets fixed blocks back to their own time. Times are
 * minutes after local midnight and become clock text for the prompt. The normaliser reads both the
 * model's answer and the value the cache returns, so it must accept its own output unchanged.
 */
import { clockText, type DayKey } from '#/core/days';
import { clamp, isRecord, listOr, readList, readNumber, round, textList, textOr } from '#/core/read';
import type { DayPlan, PlanBlock } from '#/rules/agenda/dayPlan';
import type { FreeSlot } from '#/rules/agenda/load';
import { GEMINI_PRESET, promptCall } from '../ask';
import { cachedPlanDay, planDaySlot } from '../caches';
import { jsonPrompt, type Say, sayIn } from '../jsonPrompt';

export type DayPlanOrder = {
  /** In the proposed order; minutes after local midnight. */
  order: { id: string; startMin: number }[];
  summaryEs: string;
  summaryEn: string;
  /**
   * Asked for in the language of the question only, unlike the summaries, and may be empty.
   */
  tips: string[];
};

/**
 * Every field may be missing or null and the list entries may be partial, so the code below reads
 * each value with a fallback instead of relying on its type.
 */
export type PlanMyDayInput = {
  blocks?: readonly Partial<PlanBlock>[] | null;
  unplaced?: readonly Partial<DayPlan['unplaced'][number]>[] | null;
  freeSlots?: readonly Partial<FreeSlot>[] | null;
  /**
   * Only 'low' has a sentence of its own in the prompt. Any other text is passed on as it is, and
   * a missing one reads as "normal".
   */
  energyBand?: string | null;
  dateISO?: DayKey | null;
  isEN?: boolean;
};

/**
 * Keeps a time within one day: 1439 is 23:59, the last minute. An end at midnight, 1440, therefore
 * becomes 1439, and -5 becomes 0.
 */
const inDay = (minutes: number) => clamp(round(minutes), 0, 1439);

/**
 * A value that can't be read as a number counts as 0, so it is shown as midnight rather than
 * failing.
 */
export const planDayHhmm = (minutes: unknown): string => clockText(inDay(readNumber(minutes) ?? 0));

const SYS_PLANDAY = (say: Say) =>
  jsonPrompt(
    {
      task: say(
        'Ordenas el día de una persona para que le cunda sin agotarla: lo exigente cuando hay energía, lo parecido junto, y aire entre bloque y bloque.',
        'You order a person’s day so that it goes far without wearing them out: demanding things while there is energy, like with like, and some air between blocks.',
      ),
      answer: {
        order: [
          {
            id: say('el id de un bloque dado', 'the id of a given block'),
            startMin: say(
              'número: minutos desde la medianoche local',
              'a number: minutes after local midnight',
            ),
          },
        ],
        summaryEs: 'el día en una o dos frases, en español',
        summaryEn: 'the day in one or two sentences, in English',
        tips: [say('2 o 3 consejos cortos en español', '2 or 3 short tips in English')],
      },
      rules: [
        say(
          'Todos los bloques dados, cada uno una vez, en el orden en que se harán; ninguno nuevo.',
          'Every given block once, in the order in which it will be done; no new ones.',
        ),
        say(
          'Los bloques fijos conservan su hora. Los flexibles caben enteros en un hueco libre y no se pisan.',
          'Fixed blocks keep their time. Flexible ones fit wholly inside a free gap and never overlap.',
        ),
        say('Los dos resúmenes son obligatorios.', 'Both summaries are required.'),
      ],
    },
    say,
  );

/**
 * JSON quoting escapes quotes and line breaks, so a title can't break out of its own line in the
 * prompt.
 */
const quoted = (text: unknown) => JSON.stringify(textOr(text, '', 80));

function planDayPrompt(input: PlanMyDayInput, blocks: Partial<PlanBlock>[], say: Say): string {
  const { energyBand, dateISO } = input;
  const span = (from: unknown, to: unknown) => `${planDayHhmm(from)}-${planDayHhmm(to)}`;
  // A heading is left out together with its list when there are no lines, so the model never reads
  // a title with nothing below it.
  const listed = (heading: string, lines: string[]) => (lines.length ? [heading, ...lines] : []);
  const line = (...parts: string[]) => `- ${parts.join(' · ')}`;
  // The id is written as quoted text, even when it is a number, because the answer is compared
  // with ids turned into strings: 7 is shown as "7".
  const named = ({ id, title }: Partial<PlanBlock>) => [`id ${JSON.stringify(String(id))}`, quoted(title)];
  const gaps = listOr(input.freeSlots)
    .filter(isRecord)
    .map(({ startMin, endMin, start, end, lengthMin }: Partial<FreeSlot>) => {
      // A bound may come under either of two names, and as minutes or as text. Minutes are
      // formatted, so 540 is shown as nine o'clock; text is kept, and a missing bound becomes "?".
      const bounds = [startMin ?? start, endMin ?? end].map((bound) =>
        typeof bound === 'number' ? planDayHhmm(bound) : textOr(bound, '?'),
      );
      // A length that is missing, unreadable or 0 leaves out the remark in brackets, so no gap is
      // said to have 0 minutes free.
      const minutes = round(readNumber(lengthMin) ?? 0);
      return `- ${bounds.join('-')}${minutes ? say(` (${minutes} min libres)`, ` (${minutes} min free)`) : ''}`;
    });
  const isLow = energyBand === 'low';
  return [
    ...(dateISO ? [`${say('Fecha', 'Date')}: ${dateISO}.`] : []),
    isLow
      ? say('Energía hoy: BAJA — mantén el día ligero.', 'Energy today: LOW — keep the day light.')
      : `${say('Energía hoy', 'Energy today')}: ${textOr(energyBand, 'normal')}.`,
    ...listed(
      say(
        'Bloques FIJOS (mantenlos EXACTAMENTE a su hora):',
        'FIXED blocks (keep them EXACTLY at their time):',
      ),
      blocks
        .filter(({ fixed }) => fixed === true)
        .map((block) => line(...named(block), `${say('a las', 'at')} ${span(block.startMin, block.endMin)}`)),
    ),
    ...listed(
      say('Bloques FLEXIBLES para reordenar/afinar:', 'FLEXIBLE blocks to reorder/refine:'),
      blocks
        .filter(({ fixed }) => fixed !== true)
        .map((block) =>
          line(
            ...named(block),
            `${round(readNumber(block.durationMin) ?? 0)} min`,
            `${say('ahora', 'currently')} ${planDayHhmm(block.startMin)}`,
          ),
        ),
    ),
    ...(gaps.length
      ? [
          say(
            'Huecos libres disponibles (coloca SOLO dentro de estos):',
            'Available free gaps (schedule ONLY inside these):',
          ),
          ...gaps,
        ]
      : [
          say(
            'No se dieron huecos libres explícitos: mantén cada bloque dentro de un día de vigilia normal y jamás encima de los fijos.',
            'No explicit free gaps given: keep every block within a normal waking day and never overlap the fixed ones.',
          ),
        ]),
    ...listed(
      say(
        'Esto NO cupo hoy (puedes mencionarlo en un tip, pero NO lo agendes):',
        'These did NOT fit today (you may mention them in a tip, but do NOT schedule them):',
      ),
      listOr(input.unplaced)
        .filter(isRecord)
        .map(({ title }) => `- ${quoted(title)}`),
    ),
    say(
      'Devuelve el orden (id → startMin) de los bloques, más un resumen bilingüe y 2-3 tips.',
      'Return the order (id → startMin) for the blocks, plus a bilingual summary and 2-3 tips.',
    ),
  ].join('\n');
}

/** An order of known blocks, each once, with both summaries; null where any of it is missing. */
export function normalizePlanMyDay(
  answer: unknown,
  known: ReadonlySet<string> = new Set(),
): DayPlanOrder | null {
  if (!isRecord(answer)) return null;
  // Ids already accepted. The first mention of a block wins and later ones are dropped.
  const placed = new Set<string>();
  const order = readList(answer.order, ({ id: given, startMin }) => {
    const id = String(given ?? '');
    const minutes = readNumber(startMin);
    // An empty set of known ids turns the membership check off. Minutes are compared with null
    // because 0, midnight, is a valid start. With a and b known, the answer a at 540, a at 600, c
    // at 700 leaves only a at 540.
    if (!id || minutes === null || placed.has(id) || (known.size && !known.has(id))) return null;
    placed.add(id);
    return { id, startMin: inDay(minutes) };
  });
  const [summaryEs, summaryEn] = [textOr(answer.summaryEs), textOr(answer.summaryEn)];
  // Both summaries are needed whatever language was asked in, since the result carries the two
  // side by side. One valid step is enough for an order.
  if (!order.length || !summaryEs || !summaryEn) return null;
  return { order, summaryEs, summaryEn, tips: textList(answer.tips, 3).map((tip) => textOr(tip, '', 200)) };
}

/** The day can be shown without the AI's order, so nobody waits long for it. */
const ORDER_TIMEOUT_MS = 12_000;

/**
 * An order for the blocks of a day. Null where there is nothing to order, or no answer: the day then keeps its own
 * order. The same blocks on the same day are asked about once.
 */
export async function aiPlanMyDay(
  input: PlanMyDayInput,
  { force = false, allowAI = true }: { force?: boolean; allowAI?: boolean } = {},
): Promise<DayPlanOrder | null> {
  // The language comes from the input and not from the app's setting. The same chooser yields the
  // language code, so prompt and cache slot can't disagree.
  const say = sayIn(input.isEN === true);
  const lang = say('es', 'en');
  // The answer refers to blocks by id alone, so one without an id could never be matched again.
  // The loose comparison drops null and undefined but keeps an id of 0.
  const blocks = listOr<Partial<PlanBlock>>(input.blocks).filter(
    (block) => isRecord(block) && block.id != null,
  );
  // Returns before the cache is touched, so with allowAI off not even an earlier order is given.
  if (!blocks.length || !allowAI) return null;
  const known = new Set(blocks.map(({ id }) => String(id)));
  // The slot is made from the filtered blocks, the same ones that the prompt lists.
  const order = await cachedPlanDay({
    slot: planDaySlot({ ...input, blocks }, lang),
    lang,
    force,
    ask: () =>
      promptCall({
        ...GEMINI_PRESET,
        system: SYS_PLANDAY(say),
        prompt: planDayPrompt(input, blocks, say),
        maxTokens: 3000,
        timeoutMs: ORDER_TIMEOUT_MS,
        read: (answer) => normalizePlanMyDay(answer, known),
        // Null here means no order, which the caller takes as leaving the day as it is.
        otherwise: () => null,
      }),
  });
  // Checked once more because the value may come from the cache and not from the reader above.
  // Null passes through as null.
  const plan = normalizePlanMyDay(order, known);
  // The fixed start is spread last so that it overrides the model's. Only the time is replaced; a
  // step keeps its place in the list.
  return plan && { ...plan, order: plan.order.map((step) => ({ ...step, ...fixedStart(blocks, step.id) })) };
}

/** Fixed blocks keep their time, whatever the model says. */
function fixedStart(blocks: readonly Partial<PlanBlock>[], id: string): { startMin?: number } {
  // Ids in the order are strings by now, so the block's own id is converted before comparing.
  const block = blocks.find((one) => String(one.id) === id);
  // An empty object changes nothing when spread, which leaves the proposed time to flexible
  // blocks. A fixed block at 540 that the model put at 600 returns to 540, and a fixed start of 0
  // counts too.
  return block?.fixed && typeof block.startMin === 'number' ? { startMin: inDay(block.startMin) } : {};
}
