/*
 * Has the model reword the reasons behind a health plan that is already computed, with the plan's
 * own texts standing by as the fallback. One JSON string of the facts and those texts runs through
 * it all: it goes into the cache slot, is sent as the prompt and supplies the numbers an answer
 * may use. A fresh answer is checked text by text against those numbers before it is returned.
 */
import { isRecord, readText, recordOr } from '#/core/read';
import { getLang } from '#/i18n/language';
import { pick } from '#/i18n/pick';
import type { PlanWhys, Why } from '#/rules/plan/explain';
import { GEMINI_PRESET, promptCall } from '../ask';
import { inAppLanguage, jsonPrompt } from '../jsonPrompt';
import { createResultCache, slotKey, withEntry } from '../resultCache';

const SYSTEM = () => {
  const why = {
    short: pick('una frase, 100 caracteres como mucho', 'one sentence, at most 100 characters'),
    long: pick('hasta 400 caracteres', 'up to 400 characters'),
  };
  return jsonPrompt({
    task: pick(
      'Explicas a una persona el porqué de su plan de salud, que ya está calculado.',
      'You explain to somebody why their health plan is as it is. It has been worked out already.',
    ),
    answer: { strategy: pick('una línea', 'one line'), nutrition: why, training: why, fasting: why },
    rules: [
      pick(
        'No inventes ni cambies ningún número: usa solo los que recibes.',
        'Never invent or change a number: use only those you are given.',
      ),
      pick(
        'Une sus datos, el cálculo y la recomendación, en palabras sencillas. Sin kilos ni estaturas.',
        'Connect their facts, the sums and the recommendation, in plain words. No weights or heights.',
      ),
      pick(
        'Si el ayuno está descartado, explícalo con empatía y remite a un profesional.',
        'Where fasting is ruled out, explain it with empathy and refer them to a professional.',
      ),
      inAppLanguage(),
    ],
  });
};

/**
 * Drops a separator that stands before a group of three digits, so '1,850' and '1.850' both give
 * '1850' and match whichever way they were written. A decimal falls apart instead: '2.5' gives '2'
 * and '5', each looked up on its own.
 */
const numbersIn = (text: string): string[] => text.replace(/(\d)[.,](?=\d{3}\b)/g, '$1').match(/\d+/g) ?? [];

/** A text with a number that isn't in the plan is dropped: the model has made it up. */
const readWhy = (value: unknown, known: ReadonlySet<string>, otherwise: Why): Why => {
  const { short, long } = recordOr(value);
  // Short and long are judged apart, so a made-up number costs one text, not both. With 1850
  // known, '1,850 kcal' stays and '1,900 kcal' gives way to the plan's own text. A text without
  // digits passes.
  const honest = (text: unknown, own: string) => {
    const said = readText(text);
    return said && numbersIn(said).every((number) => known.has(number)) ? said : own;
  };
  return { short: honest(short, otherwise.short), long: honest(long, otherwise.long) };
};

function readWhys(answer: unknown, facts: string, otherwise: PlanWhys): PlanWhys | null {
  if (!isRecord(answer)) return null;
  const known = new Set(numbersIn(facts));
  // The strategy line stays the plan's own. Where the plan has no training or fasting reason, the
  // && hands back its empty value, so the model can't add a section the plan lacks.
  return {
    strategy: otherwise.strategy,
    nutrition: readWhy(answer.nutrition, known, otherwise.nutrition),
    training: otherwise.training && readWhy(answer.training, known, otherwise.training),
    fasting: otherwise.fasting && readWhy(answer.fasting, known, otherwise.fasting),
  };
}

const MOST_KEPT = 6;

const keep = createResultCache<PlanWhys>({
  storageKey: 'expert_plan',
  read: (map, slot) => {
    const entry = recordOr(recordOr(map)[slot]).whys;
    return isRecord(entry) ? (entry as PlanWhys) : null;
  },
  write: (map, slot, whys, _, ts) => withEntry(map, slot, { whys, ts }, MOST_KEPT),
});

/**
 * The reasons of a plan in the AI's words, once for each plan and language. Null where nobody answers: the plan's own
 * words then go on.
 */
export function aiPlanWhys(facts: unknown, otherwise: PlanWhys): Promise<PlanWhys | null> {
  // The plan's own texts are part of the string, so numbers that appear just in them are allowed
  // too, and rewording them changes what the slot is made from.
  const told = JSON.stringify([facts, otherwise]);
  const lang = getLang();
  return keep({
    slot: slotKey('1', lang, told),
    lang,
    ask: () =>
      promptCall({
        ...GEMINI_PRESET,
        system: SYSTEM(),
        prompt: told,
        maxTokens: 900,
        read: (answer) => readWhys(answer, told, otherwise),
        // Turns a failed call into null, so the caller goes on with the plan's own words instead
        // of handling an error.
        otherwise: () => null,
      }),
  });
}
