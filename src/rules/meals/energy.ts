import { fold } from '#/core/text';

/** What a serving of a dish with this word in its name usually has, in kcal. */
const KCAL_BY_WORD: Record<string, number> = {
  desayuno: 350,
  almuerzo: 600,
  cena: 500,
  ensalada: 300,
  sopa: 250,
  arroz: 350,
  pasta: 450,
  pollo: 400,
  pescado: 350,
  carne: 500,
  frutas: 100,
  verduras: 80,
  huevo: 80,
  sandwich: 350,
  arepa: 250,
  avena: 200,
  yogur: 120,
  pan: 80,
  tortilla: 250,
  lasagna: 500,
  pizza: 450,
  taco: 300,
  burrito: 500,
  hamburguesa: 600,
  patatas: 200,
  jugo: 120,
  cafe: 5,
  leche: 120,
  queso: 120,
  fruta: 80,
};

/** The same words in English, so that a dish feeds the same in both languages. "Saladas" are no salad. */
const IN_ENGLISH: Record<string, RegExp> = {
  desayuno: /breakfast/,
  almuerzo: /lunch/,
  cena: /dinner/,
  ensalada: /\bsalads?\b/,
  sopa: /\bsoup/,
  arroz: /\brice\b/,
  pollo: /chicken/,
  pescado: /\bfish/,
  carne: /\bmeat/,
  frutas: /\bfruit/,
  verduras: /vegetable|veggie/,
  huevo: /\beggs?\b/,
  avena: /\boat/,
  pan: /\bbread/,
  hamburguesa: /burger/,
  patatas: /\bpotatoes/,
  jugo: /juice/,
  cafe: /coffee/,
  leche: /milk/,
  queso: /cheese/,
  fruta: /\bfruit/,
};

const UNKNOWN_DISH = 400;
const BIGGEST_DISH = 1200;

/** A guess at the energy of a dish nobody has measured; null without a name. */
export function estimateMealCalories(name: string, ingredients: readonly string[] = []): number | null {
  if (!name.trim()) return null;
  const text = fold([name, ...ingredients].join(' '));
  const known = Object.entries(KCAL_BY_WORD).filter(
    ([word]) => text.includes(word) || IN_ENGLISH[word]?.test(text),
  );
  if (!known.length) return UNKNOWN_DISH;
  return Math.min(
    BIGGEST_DISH,
    known.reduce((total, [, kcal]) => total + kcal, 0),
  );
}
