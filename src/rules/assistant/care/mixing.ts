import { wordsOf } from '#/core/text';
import {
  ACTIVES,
  type ActiveIngredient,
  COMPAT,
  type MixingLevel,
  type MixingRule,
  NEVER_IN_PREGNANCY,
} from '#/data/assistant/careActives';
import { pick, pickText } from '#/i18n/pick';

// Which care products go together. It is worked out here, so that a warning doesn't depend on what an AI remembers.

export type MixingConflict = Pick<MixingRule, 'level' | 'advice'> & {
  a: ActiveIngredient;
  b: ActiveIngredient;
};

const LEVELS: readonly MixingLevel[] = ['avoid', 'separate', 'ok'];

const norm = (text: string): string => wordsOf(text).join(' ');
const pairKey = (a: string, b: string): string => [a, b].sort().join('+');

const byId = new Map(ACTIVES.map((active) => [active.id, active]));
const rules = new Map(COMPAT.map((rule) => [pairKey(rule.a, rule.b), rule]));
const forms = new Map(
  ACTIVES.map(({ id, syn, name }) => [
    id,
    [...syn, name.es, name.en].map(norm).filter((form) => form.length > 2),
  ]),
);

/**
 * Where a text names something. A long name is found inside a word ("ceramidas"); a short one stands by itself, else
 * "vitamina con zinc" would be vitamin C and "alpha" a PHA.
 */
function placeOf(text: string, form: string): number {
  const isShort = /(?:^| )\w{1,4}$/.test(form);
  return isShort ? ` ${text} `.indexOf(` ${form} `) : text.indexOf(form);
}

/** The actives in what somebody says of their products, in the order in which they are named. */
export function detectActives(said: string): ActiveIngredient[] {
  const text = norm(said);
  return ACTIVES.flatMap((active) => {
    const places = forms.get(active.id)!.map((form) => placeOf(text, form));
    const found = places.filter((place) => place >= 0);
    return found.length ? [{ active, at: Math.min(...found) }] : [];
  })
    .sort((one, other) => one.at - other.at)
    .map(({ active }) => active);
}

/** How these products go together, what matters most first. */
export function conflictsAmong(said: string): MixingConflict[] {
  const found = detectActives(said);
  return found
    .flatMap((a, at) =>
      found.slice(at + 1).flatMap((b) => {
        const rule = rules.get(pairKey(a.id, b.id));
        return rule ? [{ level: rule.level, advice: rule.advice, a, b }] : [];
      }),
    )
    .sort((one, other) => LEVELS.indexOf(one.level) - LEVELS.indexOf(other.level));
}

const levelName = (level: MixingLevel): string =>
  ({
    avoid: pick('NO MEZCLAR', 'DO NOT MIX'),
    separate: pick('SEPARAR AM/PM', 'SEPARATE AM/PM'),
    ok: pick('BUEN DÚO', 'GOOD PAIR'),
  })[level];

const pairName = ({ a, b }: Pick<MixingConflict, 'a' | 'b'>) => `${pickText(a.name)} + ${pickText(b.name)}`;

const inWords = (conflict: MixingConflict) =>
  `- ${pairName(conflict)} → ${levelName(conflict.level)}: ${pickText(conflict.advice)}`;

/** All that is known of actives and their pairs, for the model that writes the routine. */
export const catalogPromptContext = (): string =>
  [
    pick('ACTIVOS (referencia):', 'ACTIVES (reference):'),
    ...ACTIVES.map(({ name, when, desc }) => `- ${pickText(name)} (${when}): ${pickText(desc)}`),
    '',
    pick('REGLAS DE MEZCLA (respétalas):', 'MIXING RULES (must respect):'),
    ...COMPAT.map(({ a, b, ...rule }) => inWords({ ...rule, a: byId.get(a)!, b: byId.get(b)! })),
  ].join('\n');

/** What the model has to deal with in the products that somebody uses already. */
export function detectedConflictsBlock(said: string): string {
  const found = conflictsAmong(said);
  if (!found.length)
    return pick(
      'Conflictos detectados en sus productos actuales: ninguno evidente.',
      'Detected conflicts in their current products: none obvious.',
    );
  return [
    pick(
      'Conflictos detectados en sus productos actuales (atiéndelos):',
      'Detected conflicts in their current products (address these):',
    ),
    ...found.map(inWords),
  ].join('\n');
}

/**
 * The same for the user, under a heading of its own; null when nothing needs care. In a pregnancy it also names what must
 * not be used at all, be it among the products or in the new routine.
 */
export function mixingCheck(
  said: string,
  { isPregnant = false, routine = '' } = {},
): { heading: string; items: string[] } | null {
  const found = conflictsAmong(said).filter(({ level }) => level !== 'ok');
  const forbidden = isPregnant
    ? detectActives(`${said}, ${routine}`).filter(({ id }) => NEVER_IN_PREGNANCY.includes(id))
    : [];
  if (!found.length && !forbidden.length) return null;
  return {
    heading: pick('Revisión de mezclas (de tus productos)', 'Mixing check (from your products)'),
    items: [
      ...forbidden.map(
        ({ name }) =>
          `${pickText(name)}: ${pick('nunca en el embarazo. Pregunta a tu médico qué usar en su lugar.', 'never in pregnancy. Ask your doctor what to use instead.')}`,
      ),
      ...found.map((conflict) => `${pairName(conflict)}: ${pickText(conflict.advice)}`),
    ],
  };
}
