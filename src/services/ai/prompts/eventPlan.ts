/*
 * Proposes the budget items of an event, from the cache or a model where possible and otherwise
 * from the usual list for its kind. The question is first brought to a standard form, which serves
 * both as the cache slot and as the core of the prompt. No failure of the cache or the model
 * reaches the caller: each becomes null, and null leads to the usual items.
 */
import { instead } from '#/core/failure';
import { fold } from '#/core/text';
import { isEN } from '#/i18n/language';
import { pick } from '#/i18n/pick';
import type { ProposedItem } from '#/rules/money/withOthers/eventBudget';
import {
  type EventQuestion,
  guestsOf,
  readEventPlan,
  usualEventPlan,
} from '#/rules/money/withOthers/eventPlan';
import { asData, BRIEFLY, GEMINI_PRESET, promptCall } from '../ask';
import { cachedEventPlan, eventPlanSlot } from '../caches';
import { jsonPrompt } from '../jsonPrompt';

export type EventPlanInput = EventQuestion & { title?: string; dateISO?: string; currency: string };

const SYS_EVENT_PLAN = () =>
  jsonPrompt({
    task: pick(
      'Armas el presupuesto de un evento: las partidas que suele tener y lo que cuesta cada una.',
      'You draw up the budget of an event: the line items it usually has and what each costs.',
    ),
    answer: {
      items: [
        {
          key: pick('identificador corto en inglés, sin espacios', 'short English identifier without spaces'),
          label_es: pick('la partida en español', 'the item in Spanish'),
          label_en: pick('la partida en inglés', 'the item in English'),
          amount: pick(
            'número entero, en la moneda del evento',
            'whole number, in the currency of the event',
          ),
        },
      ],
    },
    rules: [
      pick(
        'De 4 a 9 partidas, sin repetir. Precios realistas para la moneda y el número de invitados.',
        'Between 4 and 9 items, none twice. Realistic prices for the currency and the number of guests.',
      ),
      pick(
        'Si hay un presupuesto objetivo, la suma no lo pasa.',
        'Where a target budget is given, the sum stays within it.',
      ),
    ],
  });

/**
 * The items an event of this kind needs, with what they cost. Without an AI they are the usual ones. The same event in
 * another currency has other prices.
 */
export async function aiEventPlan(input: EventPlanInput): Promise<ProposedItem[]> {
  const { type, title, guests, targetBudget, dateISO, currency } = input;
  const lang = isEN() ? 'en' : 'es';
  // A target budget of 0 or none becomes undefined, so both mean "no target" and lead to the same
  // slot. Title and date join only in the prompt; the title enters the slot for custom events
  // alone.
  const asked = { type, guests: guestsOf(guests), targetBudget: targetBudget || undefined, currency };
  const plan = await cachedEventPlan({
    // Of an event of no usual kind only the title says what it is.
    slot: eventPlanSlot(type === 'custom' ? { ...asked, type: `custom ${fold(title ?? '')}` } : asked, lang),
    lang,
    ask: () =>
      promptCall({
        ...GEMINI_PRESET,
        ...BRIEFLY,
        system: SYS_EVENT_PLAN(),
        prompt: asData({ ...asked, title, dateISO }),
        maxTokens: 1800,
        // The items are wrapped in an object again because the value is read a second time on its
        // way out of the cache, and that reader expects the shape of an answer.
        read: (answer) => {
          const items = readEventPlan(answer);
          return items && { items };
        },
        otherwise: () => null,
      }),
  }).catch(instead(null));
  // Reached with null after a failure or an unusable answer. The usual plan is then worked out
  // from the original input, not from the standard form.
  return readEventPlan(plan) ?? usualEventPlan(input);
}
