import { type DayKey, dayKey } from '#/core/days';
import { fold } from '#/core/text';
import { categoryMatching } from '#/data/notes/expenseWords';
import { readTypedEvent, type TypedEvent } from '#/rules/agenda/typedEvent';
import { readMoney } from '#/rules/money/amount';

/** A piece of a sentence. What was understood is shown in another colour. */
export type SaidPiece = { text: string; isUnderstood: boolean };

export type SaidExpense = { amount: number; note: string; category: string | null };

export type Said = {
  event: TypedEvent;
  /** The amount that the sentence names; null where it is about something else. */
  expense: SaidExpense | null;
  /** "Ayer 20 € de pan": the day on which the money was spent, if it isn't today. */
  spentOn: DayKey | null;
};

const SIGNS = '€|\\$|£|euros?|dólares|dolares|dollars?|bucks|pavos|eur|usd|pesos';
/** "12,50", "24.90", "1.250,00": only amounts are written with two decimals. */
const WITH_CENTS =
  /(?<!\b(?:las?|at|by|around)\s)(?<![\d.,:/])\d{1,3}(?:[.\s]?\d{3})*[.,]\d{2}(?![\d:/]|[.,]\d)/;
const WITH_SIGN = new RegExp(
  `(?:[€$£]\\s?\\d[\\d.,]*)|(?<![\\d.,:/])\\d[\\d.,]*\\s?(?:${SIGNS})(?![\\p{L}\\d])`,
  'iu',
);

/** The amount of money as it stands in a sentence. */
function amountIn(sentence: string): { written: string; amount: number } | null {
  const written = (WITH_SIGN.exec(sentence) ?? WITH_CENTS.exec(sentence))?.[0];
  const amount = written ? readMoney(written.replace(new RegExp(SIGNS, 'gi'), '').trim()) : 0;
  return written && amount > 0 ? { written, amount } : null;
}

/** "de pan", "for bread", "en el cine": the words that join a thing to its price. */
const JOINS =
  /^(?:de|del|en|por|para|for|on|at|of|in)\s+(?:(?:el|la|los|las|the)\s+)?|\s+(?:por|de|for|en)$/gi;

function readExpense(sentence: string, now: Date): Pick<Said, 'expense' | 'spentOn'> {
  const found = amountIn(sentence);
  const rest = sentence.replace(found?.written ?? '', ' ').trim();
  const { title, date } = readTypedEvent(rest, now);
  const named = date.slice(0, 10);
  const spentOn = named && named < dayKey(now) ? named : null;
  if (!found) return { expense: null, spentOn };
  // A sentence with nothing but the day and the amount has no other title.
  const note = (spentOn ? title.replace(rest, '') : rest)
    .replace(/\s+/g, ' ')
    .replace(/^[\s,;:-]+|[\s,;:-]+$/g, '')
    .replace(JOINS, '')
    .trim();
  return { expense: { amount: found.amount, note, category: categoryMatching(note) }, spentOn };
}

/** What one sentence tells, without an AI: "dentista mañana a las 5", "12,50 de pan". */
export const readSaid = (sentence: string, now: Date = new Date()): Said => ({
  event: readTypedEvent(sentence, now),
  ...readExpense(sentence, now),
});

/** The sentence around the amount that was found in it. */
function aroundAmount(sentence: string): SaidPiece[] {
  const { written = '' } = amountIn(sentence) ?? {};
  const at = sentence.indexOf(written);
  return [
    { text: sentence.slice(0, at), isUnderstood: false },
    { text: written, isUnderstood: true },
    { text: sentence.slice(at + written.length), isUnderstood: false },
  ].filter(({ text }) => text);
}

/** The sentence in pieces, with the words marked that named a day, an hour or an amount. */
export function piecesOfSaid(sentence: string, said: Said, isExpense: boolean): SaidPiece[] {
  if (isExpense) return aroundAmount(sentence);
  const bare = (word: string) => fold(word).replace(/[,.;:]+$/, '');
  const rest = said.event.title.split(' ').map(bare);
  const pieces: SaidPiece[] = [];
  let at = 0;
  for (const text of sentence.match(/\S+\s*/g) ?? []) {
    const isRest = bare(text) === rest[at];
    if (isRest) at++;
    const isUnderstood = said.event.date !== '' && !isRest;
    const last = pieces.at(-1);
    if (last?.isUnderstood === isUnderstood) last.text += text;
    else pieces.push({ text, isUnderstood });
  }
  return pieces;
}
