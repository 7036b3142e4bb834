/*
 * Produces instructions for leaving a subscription, written by a model where one can be used and
 * by fixed translations otherwise. `cancelGuide` prepares the fixed guide first, then asks through
 * a cache keyed by language and service name. `readGuide` checks both fresh answers and kept ones,
 * so the two obey the same rules. A failed request or an unusable answer ends in the fixed guide,
 * so callers have something to show.
 */
import { DAY } from '#/core/days';
import { instead } from '#/core/failure';
import { isRecord, readText, textList } from '#/core/read';
import { isEN } from '#/i18n/language';
import { pick } from '#/i18n/pick';
import { tList, tx } from '#/i18n/t';
import { asData, BRIEFLY, GEMINI_PRESET, promptCall } from '../ask';
import { hasAI } from '../hasAI';
import { inAppLanguage, jsonPrompt } from '../jsonPrompt';
import { createResultCache, slotKey, withEntry } from '../resultCache';

/** How to get out of a subscription. Names of buttons stand between two asterisks. */
export type CancelGuide = {
  /**
   * Never empty in a guide that came through `readGuide`.
   */
  steps: string[];
  /**
   * May be an empty string, as may `script` and `email`: a guide is accepted with some of them
   * missing.
   */
  where: string;
  /** What to say if they insist. */
  script: string;
  /** An e-mail ready to send, without a signature. */
  email: string;
  /**
   * May be empty if at least one of the three texts is filled.
   */
  watchouts: string[];
};

/**
 * A function, so that the language is the one in use when the guide is asked for. The keys under
 * `answer` must match those that `readGuide` reads.
 */
const SYS_CANCEL_GUIDE = () =>
  jsonPrompt({
    task: pick(
      'Explicas cómo cancelar una suscripción: lo corto y práctico que diría alguien que ya lo ha hecho.',
      'You explain how to cancel a subscription: short and practical, as somebody says it who has done it.',
    ),
    answer: {
      steps: [pick('un paso, en una frase', 'one step, in one sentence')],
      where: pick('dónde se cancela: app, web o teléfono', 'where it is cancelled: app, website or phone'),
      script: pick(
        'una o dos frases para decir si insisten',
        'one or two sentences to say if they push back',
      ),
      email: pick('un correo corto listo para enviar, sin firma', 'a short email ready to send, unsigned'),
      watchouts: [pick('algo con lo que tener cuidado', 'something to watch out for')],
    },
    rules: [
      pick(
        'De 3 a 6 pasos; el último, guardar la confirmación. Los nombres de botones y menús, entre **asteriscos**.',
        'Between 3 and 6 steps; the last is keeping the confirmation. Names of buttons and menus between **asterisks**.',
      ),
      pick(
        'Si no conoces el servicio, di lo que suele valer para todos; no inventes menús, direcciones ni teléfonos.',
        'If you don’t know the service, say what usually holds for all; invent no menus, addresses or numbers.',
      ),
      inAppLanguage(),
    ],
  });

/**
 * Turns an unknown value into a guide, or null when it is too thin to show. Steps are required,
 * and so is at least one other part: three steps with nothing else give null, three steps with one
 * warning are accepted.
 */
const readGuide = (answer: unknown): CancelGuide | null => {
  if (!isRecord(answer)) return null;
  // Unreadable texts become empty strings here, which lets the test below use plain truthiness and
  // keeps null out of the result.
  const [where, script, email] = [answer.where, answer.script, answer.email].map(
    (one) => readText(one) ?? '',
  );
  const [steps, watchouts] = [textList(answer.steps), textList(answer.watchouts)];
  return steps.length && (where || script || email || watchouts.length)
    ? { steps, where: where!, script: script!, email: email!, watchouts }
    : null;
};

/**
 * How long a written guide may be reused, on the same scale as `Date.now()`.
 */
const KEPT = 30 * DAY;
const MOST_KEPT = 30;

/**
 * All guides share one stored map, with one slot for each language and service. Each entry holds
 * the guide and the time it was written.
 */
const cached = createResultCache<CancelGuide>({
  storageKey: 'sub_cancel_guide_cache',
  read: (map, slot) => {
    // Stored data may have any shape; a missing or damaged entry becomes an empty record, which
    // the next line turns down.
    const entry = isRecord(map) && isRecord(map[slot]) ? map[slot] : {};
    // A missing `ts` becomes NaN, and no comparison with NaN holds, so an entry without a time
    // counts as expired. The guide is checked again because it may have been stored in another
    // shape.
    return Number(entry.ts) > Date.now() - KEPT ? readGuide(entry.guide) : null;
  },
  write: (map, slot, guide, _, ts) => withEntry(map, slot, { guide, ts }, MOST_KEPT),
});

/** What holds for nearly every service. */
export const usualCancelGuide = (name: string): CancelGuide => {
  const say = (key: string) => tx(`subscriptions.guide.${key}`, { name });
  return {
    steps: tList('subscriptions.guide.steps').map((step) => step.replace('{{name}}', name)),
    where: say('where'),
    script: say('script'),
    email: say('email'),
    watchouts: [say('offers')],
  };
};

/** A guide for this very service, or the usual one where nobody can write it. */
export async function cancelGuide(name: string, signal?: AbortSignal): Promise<CancelGuide> {
  // The language is part of the slot, so switching it does not bring up a guide written in the
  // other one.
  const lang = isEN() ? 'en' : 'es';
  const usual = usualCancelGuide(name);
  if (!hasAI()) return usual;
  // The name is lowered for the slot only, so "Gym" and "gym" share a guide, while the model gets
  // the spelling as given.
  const guide = await cached({
    slot: slotKey('g1', lang, name.toLowerCase()),
    lang,
    ask: () =>
      promptCall({
        ...GEMINI_PRESET,
        system: SYS_CANCEL_GUIDE(),
        prompt: asData({ service: name }),
        maxTokens: 1200,
        ...BRIEFLY,
        signal,
        read: readGuide,
      }),
  }).catch(instead(null));
  // Null stands for a failure as well as for an answer that `readGuide` refused; both end here.
  return guide ?? usual;
}
