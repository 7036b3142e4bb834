import { type DayKey, isDayKey } from '#/core/days';
import { readAmount, readList } from '#/core/read';
import { FORMATS, THEMES, TONES, TRADITIONS } from '#/data/coach/reflection';
import { type Rng, seededRng } from '#/rules/home/chance';

export type LengthPlan = { words: string; maxTokens: number; label: 'larga' | 'media' };

/** Longer reflections in the morning and at night, a shorter one in between. */
export function lengthPlan(hour?: number): LengthPlan {
  const known = Number.isFinite(hour) ? hour! : new Date().getHours();
  if (known >= 5 && known < 11) return { words: '550-700', maxTokens: 1400, label: 'larga' };
  if (known >= 11 && known < 19) return { words: '220-320', maxTokens: 700, label: 'media' };
  return { words: '500-650', maxTokens: 1300, label: 'larga' };
}

/** What a day's reflection was made of: places in the tables of themes, traditions, formats and tones. */
export type ReflectionPlanEntry = { day: DayKey; t: number; r: number; f: number; o: number };

type Axis = Exclude<keyof ReflectionPlanEntry, 'day'>;

/** Each table with the days for which none of its entries comes back. Picked in this order. */
const AXES: readonly [axis: Axis, table: readonly string[], rest: number][] = [
  ['t', THEMES, 12],
  ['r', TRADITIONS, 10],
  ['f', FORMATS, 5],
  ['o', TONES, 3],
];
const KEPT_DAYS = 30;

function pickAvoiding(size: number, avoided: readonly number[], rng: Rng): number {
  const fresh = Array.from({ length: size }, (_, at) => at).filter((at) => !avoided.includes(at));
  return fresh[Math.floor(rng() * fresh.length)] ?? avoided.at(-1) ?? 0;
}

/** What today is made of: as noted, or drawn anew, the same on every device that had the same days. */
export function composeDay(history: readonly ReflectionPlanEntry[], day: DayKey): ReflectionPlanEntry {
  const known = history.find((entry) => entry.day === day);
  if (known) return known;
  const rng = seededRng(`refl|${day}`);
  const drawn = AXES.map(([axis, { length }, rest]) => {
    const recent = history.slice(-rest).map((entry) => entry[axis]);
    return [axis, pickAvoiding(length, recent, rng)];
  });
  return { day, ...(Object.fromEntries(drawn) as Record<Axis, number>) };
}

/** The history with this day in it; the same list when it was there already. */
export const withDay = (history: ReflectionPlanEntry[], entry: ReflectionPlanEntry): ReflectionPlanEntry[] =>
  history.some(({ day }) => day === entry.day) ? history : [...history, entry].slice(-KEPT_DAYS);

export const readReflections = (stored: unknown): ReflectionPlanEntry[] =>
  readList(stored, ({ day, ...places }) => {
    const [t, r, f, o] = [places.t, places.r, places.f, places.o].map((place) => readAmount(place) ?? 0);
    return isDayKey(day) ? { day, t: t!, r: r!, f: f!, o: o! } : null;
  });

export type ReflectionPlan = {
  theme: string;
  tradition: string;
  format: string;
  tone: string;
  words: string;
  maxTokens: number;
  avoidTraditions: string[];
};

/** A day's composition in words, as long as the hour allows. */
export function describeDay(
  history: readonly ReflectionPlanEntry[],
  entry: ReflectionPlanEntry,
  now: Date,
): ReflectionPlan {
  const [theme, tradition, format, tone] = AXES.map(([axis, table]) => table[entry[axis]] ?? table[0]!);
  const { words, maxTokens } = lengthPlan(now.getHours());
  const avoidTraditions = history
    .slice(-8)
    .filter(({ r }) => r !== entry.r)
    .map(({ r }) => TRADITIONS[r])
    .filter((text) => text !== undefined)
    .slice(0, 6);
  return {
    theme: theme!,
    tradition: tradition!,
    format: format!,
    tone: tone!,
    words,
    maxTokens,
    avoidTraditions,
  };
}

/** The composition as part of the prompt for the reflection. */
export function reflectionDirective(plan: ReflectionPlan | null | undefined, isEN = false): string {
  if (!plan) return '';
  const say = (es: string, en: string) => (isEN ? en : es);
  const avoided = plan.avoidTraditions.join('; ');
  return [
    '',
    say(
      'COMPOSICIÓN ÚNICA DE HOY [sigue los cuatro ejes: son lo que hace que hoy sea distinto de cualquier otro día]:',
      "TODAY'S UNIQUE COMPOSITION [follow all four axes: they are what makes today different from every other day]:",
    ),
    `${say('TEMA sobre el que hacer reflexionar: ', 'THEME to reflect on: ')}${plan.theme}.`,
    `${say(
      'TRADICIÓN DE SABIDURÍA en la que apoyarte [cítala o parafraséala con fidelidad y entretéjela con naturalidad]: ',
      'WISDOM TRADITION to draw from [quote or paraphrase it faithfully and weave it in naturally]: ',
    )}${plan.tradition}.`,
    `${say('FORMATO: ', 'FORMAT: ')}${plan.format}.`,
    `${say('TONO: ', 'TONE: ')}${plan.tone}.`,
    say(
      `LONGITUD: ${plan.words} palabras, escritas para leerse en voz alta: frases cortas, pausas naturales, un arco claro con un final de verdad, nunca cortado.`,
      `LENGTH: ${plan.words} words, written to be read aloud: short sentences, natural pauses, a clear arc with a real ending, never cut off.`,
    ),
    ...(avoided
      ? [
          say(
            `PROHIBIDO: NO cites ni parafrasees a estos pensadores usados hace poco: ${avoided}. Tampoco recurras a Séneca, salvo que sea la tradición de hoy.`,
            `FORBIDDEN: do NOT cite or paraphrase these recently-used thinkers: ${avoided}. Nor fall back on Seneca, unless he is today's tradition.`,
          ),
        ]
      : []),
    say(
      'Sorpréndele: abre de una forma que no espere.',
      'Surprise them: open in a way they would never expect.',
    ),
  ].join(' ');
}
