import { inDecimals, own } from '#/core/read';
import { NUMBERS_SAID } from '#/data/agenda/dateWords';

const NUMBER = String.raw`(?:\d+\s+)?\d+\/\d+|\d+(?:[.,]\d+)?`;
const TIMES = new RegExp(
  String.raw`(${NUMBER}|\b(?:media|half an|an?|una?)\b)(?:\s*(?:-|–|a|to|o|or)\s*(${NUMBER}))?\s*(min|hora|hour|hrs?\b|h\b)\w*( y media| and a half)?`,
  'gi',
);
const WRITTEN: Record<string, number> = { media: 0.5, 'half an': 0.5, un: 1, una: 1, a: 1, an: 1 };

/** "1,5", "1 1/2", "media": an amount of hours. */
function amountOf(text: string): number {
  const known = WRITTEN[text.toLowerCase()];
  if (known) return known;
  const [, whole, above, below] = /^(?:(\d+)\s+)?(\d+)\/(\d+)$/.exec(text) ?? [];
  return below ? Number(whole ?? 0) + Number(above) / Number(below) : Number(text.replace(',', '.'));
}
/** Longer ones soak or rest overnight: nobody stands in the kitchen for that. */
const MOST = 6 * 60;

/** Other ways to write a time, each with how it is counted. */
const WAYS: readonly (readonly [RegExp, string | ((...found: string[]) => string)])[] = [
  [/(?:tres cuartos de|three[- ]quarters of an) (?:hora|hour)/gi, '45 min'],
  [/(?:(?:un|a) )?(?:cuarto de|quarter of an) (?:hora|hour)/gi, '15 min'],
  [/\bhoras? y cuarto\b/gi, 'h 15 min'],
  [/(?<!\b(?:una|\d+|dos|tres|cuatro) )\bhora y media/gi, '1,5 horas'],
  [/(\d+) ?h ?(\d\d)\b(?! ?min)/gi, '$1 h $2 min'],
  [/\p{L}+(?= (?:min|hora|hour))/giu, (word) => `${own(NUMBERS_SAID, word!.toLowerCase()) ?? word}`],
];

/** How many minutes the steps of a recipe name, all together; null where they name none. */
export function minutesOf(steps: readonly string[]): number | null {
  const text = WAYS.reduce(
    (left, [form, counted]) => left.replace(form, counted as string),
    inDecimals(steps.join('\n')),
  );
  let sum = 0;
  for (const [, least, most, unit, half] of text.matchAll(TIMES)) {
    const amount = amountOf(most ?? least!) + (half ? 0.5 : 0);
    const minutes = Math.round(amount * (unit!.toLowerCase() === 'min' ? 1 : 60));
    if (minutes <= MOST) sum += minutes;
  }
  return sum || null;
}
