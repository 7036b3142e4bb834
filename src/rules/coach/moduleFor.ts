import { wordsOf } from '#/core/text';
import { CAPABILITIES, type CapabilityEntry } from '#/data/assistant/capabilities';

/** People speak of these without wishing to open anything. */
const EMPTY = new Set(
  wordsOf(`
    algo hoy todo ver cambiar apuntar mejor ayuda semana mes familia hijos ninos trabajo feliz triste
    today everything see change add better help week month family kids children job work happy sad
  `),
);

/** A text as whole words, to look for names in it. */
const spaced = (text: string): string => ` ${wordsOf(text).join(' ')} `;

const NAMES = CAPABILITIES.flatMap((entry) =>
  [entry.es.label, entry.en.label, ...entry.syn]
    .map(spaced)
    .filter((name) => !EMPTY.has(name.trim()))
    .map((name) => ({ entry, name })),
).sort((a, b) => b.name.length - a.name.length);

/**
 * The screen that somebody names in a talk, by one of the names under which it is looked for; of several the longest.
 * The search guesses at what was typed; here a wrong guess would answer "I'm afraid" with a screen about meals.
 */
export function moduleForText(said: string, isThere: (route: string) => boolean): CapabilityEntry | null {
  const text = spaced(said);
  return NAMES.find(({ entry, name }) => text.includes(name) && isThere(entry.route))?.entry ?? null;
}
