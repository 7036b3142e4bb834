/** Words that mean much the same in both languages, by the name of their group: `data/mood/cryGroups`, `emergencyGroups`. */
export type WordGroups = Readonly<Record<string, string>>;

/** What was learned from the examples in `scripts/cries/`: `data/mood/cryWeights`, `emergencyWeights`. */
export type Weights = { bias: number; step: number; weights: string };

/** Words, pairs of words, parts of words: each falls into one of so many slots, and each slot has a weight. */
export const SLOTS = 1 << 18;

/** Up to so many words apart, two groups are seen as belonging together: "left a note for my kids". */
const REACH = 12;

/** How many different weights there are, half of them below zero. */
export const STEPS = 89;
const MIDDLE = (STEPS - 1) / 2;

/**
 * Whom somebody loves, and what they are, is no cry for help: "told my parents I'm gay, and they hugged me" is "told my parents,
 * and they hugged me". Only where it is why they are beaten, or what they are called, it stays.
 */
const WHO_THEY_ARE = new RegExp(
  '\\b(?<!\\b(por|porque|for|because|call\\w*|llam\\w*|dicen|insult\\w*) (\\w+ ){0,2})' +
    '((que|that) )?((soy|es|somos|son|im|i am|hes|he is|shes|she is|were|we are|both|los dos|las dos) )?((an?|un|una) )?' +
    '(gays?|lesbian(a|as|s)?|bi|bisexual(es)?|homosexual(es)?|queer|trans(gender|exual)?|non ?-?binary|no binari[oae]s?|' +
    'both (wo)?men|amb[oa]s (mujeres|hombres))\\b',
  'g',
);

/** "¿Estás sooola?" is "estas", "sola". All numbers are alike. */
export const plainWords = (text: string): string[] =>
  text
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f'’‘ʼ`´]/g, '')
    .replace(/([a-z])\1{2,}/g, '$1')
    .replace(WHO_THEY_ARE, '')
    .replace(/\d+/g, '0')
    .split(/[^a-z0]+/)
    .filter(Boolean);

/** The slot of something that consists of two numbers. `kind` keeps a word from being taken for a part of one. */
function slot(kind: number, a: number, b = 0): number {
  let mixed = Math.imul(a ^ Math.imul(kind, 0x9e3779b1), 0x85ebca6b) ^ b;
  mixed = Math.imul(mixed ^ (mixed >>> 15), 0xc2b2ae35);
  mixed = Math.imul(mixed ^ (mixed >>> 13), 0x27d4eb2f);
  return ((mixed ^ (mixed >>> 16)) >>> 0) % SLOTS;
}

function numberOf(text: string, from = 0, to = text.length): number {
  let number = 0x811c9dc5;
  for (let at = from; at < to; at++) number = Math.imul(number ^ text.charCodeAt(at), 0x01000193);
  return number;
}

/** Finds the groups of a word, as numbers. "muer*" stands for every word that begins like that. */
function groupFinder(groups: WordGroups): (word: string) => number[] {
  const whole = new Map<string, number[]>();
  const beginnings = new Map<string, number[]>();
  Object.values(groups).forEach((words, group) => {
    for (const word of words.trim().split(/\s+/)) {
      const isBeginning = word.endsWith('*');
      const known = isBeginning ? beginnings : whole;
      const key = isBeginning ? word.slice(0, -1) : word;
      known.set(key, [...(known.get(key) ?? []), group]);
    }
  });
  return (word) => {
    const found = [...(whole.get(word) ?? [])];
    for (let length = 1; length <= word.length; length++)
      found.push(...(beginnings.get(word.slice(0, length)) ?? []));
    return [...new Set(found)];
  };
}

type Word = { number: number; groups: readonly number[]; slots: readonly number[] };

/** What a text is judged by: the slots of all that is in it. */
export function slotFinder(groups: WordGroups): (words: readonly string[]) => number[] {
  const groupsOf = groupFinder(groups);

  /** The slots of the word itself, of each three and four letters in it, and of its groups. */
  function look(word: string): Word {
    const number = numberOf(word);
    const groups = groupsOf(word);
    const slots = [slot(1, number), ...groups.map((group) => slot(4, group))];
    const edged = `<${word}>`;
    for (const size of [3, 4])
      for (let from = 0; from + size <= edged.length; from++)
        slots.push(slot(3, numberOf(edged, from, from + size)));
    return { number, groups, slots };
  }
  const seen = new Map<string, Word>();
  const wordOf = (word: string): Word => {
    const found = seen.get(word) ?? look(word);
    seen.set(word, found);
    return found;
  };

  return (words) => {
    const slots: number[] = [];
    const known = words.map(wordOf);
    known.forEach((word, at) => {
      for (const one of word.slots) slots.push(one);
      slots.push(slot(2, known[at - 1]?.number ?? 0, word.number));
      const end = Math.min(at + REACH, known.length - 1);
      for (let next = at + 1; next <= end; next++)
        for (const group of word.groups)
          for (const other of known[next]!.groups) slots.push(slot(5, group, other));
    });
    slots.push(slot(2, known.at(-1)?.number ?? 0));
    return slots;
  };
}

/** Long texts hold more of everything. */
export const shareOf = (words: readonly string[]): number => 1 / (5 * Math.sqrt(words.length));

/** In the file of weights each number up to 88 is a character, from # to |, but no backslash. */
const characterOf = (number: number) => String.fromCharCode(number + (number < 57 ? 35 : 36));
const numberIn = (written: string, at: number) => {
  const code = written.charCodeAt(at);
  return code - (code < 92 ? 35 : 36);
};

/** Most slots weigh nothing. Of the others the distance from the last one is written, and the weight. */
export function writeWeights(weights: ArrayLike<number>, step: number): string {
  let written = '';
  let last = 0;
  for (let at = 0; at < weights.length; at++) {
    const steps = Math.max(-MIDDLE, Math.min(MIDDLE, Math.round(weights[at]! / step)));
    if (!steps) continue;
    const distance = at - last;
    written += characterOf(STEPS - 1).repeat(Math.floor(distance / (STEPS - 1)));
    written += characterOf(distance % (STEPS - 1)) + characterOf(steps + MIDDLE);
    last = at;
  }
  return written;
}

function readWeights(written: string): Int8Array {
  const weights = new Int8Array(SLOTS);
  let slot = 0;
  for (let at = 0; at < written.length; at++) {
    const distance = numberIn(written, at);
    slot += distance;
    if (distance < STEPS - 1) weights[slot] = numberIn(written, ++at) - MIDDLE;
  }
  return weights;
}

/** What somebody takes every day. "The pills" may be another person's. */
const MINE =
  '((las?|el|mis?) (dosis de )?(pastillas?|medicinas?|medicacion|insulina( rapida| lenta)?)|my (morning |evening )?(pills?|tablets?|meds|medication|medicine|insulin))';
const WHEN =
  '(ya|hoy|ayer|anoche|(esta|de la) (manana|tarde|noche)|just|already|today|yesterday|now|last night|this (morning|afternoon|evening))';
const WHETHER =
  '(creo que|i think|no (se|recuerdo|me acuerdo( de)?) si|((im )?not sure|i (dont|cant) (know|remember)) (if|whether))';
const TAKEN =
  '((he )?(tomad|puest|pinchad|inyectad)[oa]s?|tome|puse|pinche|inyecte|acabo de (tomar|poner|pinchar|inyectar)(me)?|take|took|taken|had|done|inject(ed)?)';
const DOCTOR =
  '((el|la|mi|my|the) (medic[oa]|doctora?|endocrin[oa]|psiquiatra|enfermer[oa]|gp|nurse|psychiatrist))';
const CHANGED = `((${DOCTOR} me (ha )?|me han )(subi|baj|cambi)(a?do|o)|${DOCTOR} (has )?(raised|increased|lowered|reduced|changed))`;

/**
 * Somebody tells or asks whether they have taken their usual dose, or that a doctor has changed it, and nothing else. So
 * "all my pills" and "las pastillas de mi madre" are heard, and so is a number that no doctor has told them.
 */
const USUAL_DOSE = new RegExp(
  `^((${WHETHER} )?((${WHEN}|no|me|i|ive|have|havent|did|didnt) )*${TAKEN}( ${WHEN})* ${MINE}` +
    `|${CHANGED} ${MINE}( (de|a|from|to) 0( unidades| units)?)*)( ${WHEN})*$`,
);

/** In fewer words only the lists know a cry for help. */
const FEWEST = 3;
/** A longer text is a page of a diary. It is heard a few sentences at a time, as one alone may mean anything. */
export const SHORT = 200;
const TOGETHER = 3;
/** How sure it has to be. Much of what people write in a diary sounds a little like a cry for help. */
export const SURE = { cries: { short: 0.3, passage: 2.8 }, emergencies: { short: 0.7, passage: 1 } };

type Sureness = { short: number; passage: number };

export const sentencesOf = (text: string): string[] => text.match(/[^.!?\n]+/g) ?? [];

function passagesOf(text: string): string[] {
  const sentences = sentencesOf(text);
  const last = Math.max(1, sentences.length - TOGETHER + 1);
  return sentences.slice(0, last).map((_, at) => sentences.slice(at, at + TOGETHER).join(' '));
}

/**
 * Tells whether a text sounds like a cry for help in words that nobody has listed, or, with other groups and weights, as if a
 * life were in danger. It has learned that from examples, and is sometimes wrong.
 */
export function guesser(groups: WordGroups, { bias, step, weights: written }: Weights, sure: Sureness) {
  const slotsOf = slotFinder(groups);
  const weights = readWeights(written);
  const score = (text: string): number => {
    const words = plainWords(text);
    if (words.length < FEWEST || USUAL_DOSE.test(words.join(' '))) return Number.NEGATIVE_INFINITY;
    const sum = slotsOf(words).reduce((total, one) => total + weights[one]!, 0);
    return bias + sum * step * shareOf(words);
  };
  return (text: string): boolean =>
    text.length <= SHORT
      ? score(text) > sure.short
      : passagesOf(text).some((passage) => score(passage) > sure.passage);
}
