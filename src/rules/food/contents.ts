import { fold } from '#/core/text';
import { DISHES } from '#/data/food/dishes';
import { BESIDE, CONTENTS, type Content, FOODS, GROUPS } from '#/data/food/foods';
import { RESTRICTION_DEFS } from '#/data/food/restrictions';

/**
 * What a text says of the things that somebody may have to avoid. Its words are looked up in one register of all names
 * of foods, so it takes no longer the more of them are known.
 */

/** Several contents in one number, a bit for each. */
type Contents = number;

const bit = (content: Content): Contents => 1 << CONTENTS.indexOf(content);
/** What has milk has lactose. */
const all = (contents: readonly Content[]): Contents =>
  contents.reduce((sum, content) => sum | bit(content) | (content === 'milk' ? bit('lactose') : 0), 0);

export const includes = (contents: Contents, content: Content): boolean => (contents & bit(content)) !== 0;

/** What one name says. */
type Meaning = {
  /** It has them: "queso". */
  has: Contents;
  /** The same where a name begins: "dorada" is a fish in "filete de dorada", not in "cebolla dorada". */
  starts: Contents;
  /** It has none of them, though it sounds like it: "queso de anacardo" has no milk. */
  free: Contents;
  /** It takes them from what stands beside it: "vegano". */
  spares: Contents;
  /** It is their own name: who says "sin leche" says it of the whole, who says "sin queso" doesn't. */
  names: Contents;
};

/** The beginning of a longer name. */
const BEGUN: Meaning = { has: 0, starts: 0, free: 0, spares: 0, names: 0 };

const both = (one: Meaning, other: Meaning): Meaning => ({
  has: one.has | other.has,
  starts: one.starts | other.starts,
  free: one.free | other.free,
  spares: one.spares | other.spares,
  names: one.names | other.names,
});

// ---------- the register ----------

/** "huevo (duro/frito)" is "huevo duro" and "huevo frito". */
function spellOut(name: string, into: string[]): void {
  const open = name.indexOf('(');
  if (open < 0) {
    into.push(name);
    return;
  }
  const close = name.indexOf(')', open);
  const [before, after] = [name.slice(0, open), name.slice(close + 1)];
  for (const choice of name.slice(open + 1, close).split('/')) spellOut(before + choice.trim() + after, into);
}

/** The names in a list of the tables. A long one may go on in the next line. */
export function namesIn(list: string): string[] {
  const names: string[] = [];
  for (const name of list.replace(/\s+/g, ' ').split(',')) spellOut(name.trim(), names);
  return names;
}

/** All names that were needed until now, and the beginnings of those that have several words. */
const register = new Map<string, Meaning>();
/** The groups that a word belongs to: "coco" is a PLANTA. */
const groups = new Map<string, string[]>();
const learnt = new Set<Content>();
const learntDishes = new Set<(typeof DISHES)[number]>();

function add(list: string, asked: keyof Meaning, contents: Contents): void {
  // A list says the same of all its names, so they share what it says.
  const asAsked = { ...BEGUN, [asked]: contents };
  const asStart = { ...BEGUN, starts: contents };
  for (const written of namesIn(list)) {
    const isStart = written.startsWith('^');
    const name = isStart ? written.slice(1) : written;
    const meaning = isStart ? asStart : asAsked;
    const known = register.get(name);
    register.set(name, known && known !== BEGUN ? both(known, meaning) : meaning);
    if (known) continue;
    for (let end = name.lastIndexOf(' '); end > 0; end = name.lastIndexOf(' ', end - 1)) {
      const start = name.slice(0, end);
      if (register.has(start)) break;
      register.set(start, BEGUN);
    }
  }
}

/** Most people avoid few things, and the app starts without looking at any food: so each is learnt when it is needed. */
function learn(content: Content): void {
  if (learnt.has(content)) return;
  for (const dishes of DISHES) {
    const [has, list] = dishes;
    if (!includes(all(has), content) || learntDishes.has(dishes)) continue;
    learntDishes.add(dishes);
    add(list, 'has', all(has));
  }
  if (!learnt.size) {
    for (const [spares, list] of BESIDE) add(list, 'spares', all(spares));
    for (const [group, members] of Object.entries(GROUPS))
      for (const word of namesIn(members)) groups.set(word, [...(groups.get(word) ?? []), group]);
  }
  learnt.add(content);
  // What has milk has lactose, and who says "sin leche" says that there is none.
  const source = content === 'lactose' ? 'milk' : content;
  add(FOODS[source].has, 'has', bit(content));
  add(FOODS[source].free, 'free', bit(content));
  for (const key of new Set([content, source]))
    if (key !== 'alcohol') {
      add(RESTRICTION_DEFS[key].called, 'names', bit(content));
      add(RESTRICTION_DEFS[key].called, 'has', bit(content));
    }
}

// ---------- the words of a text ----------

/** Stands where a sentence, or one thing in a list, ends. */
const END = '|';
/** What follows these is another thing: in "pizza vegana con queso" the cheese isn't vegan. */
const JOINTS = new Set([END, 'con', 'y', 'e', 'and', 'with', 'o', 'or', 'ni', 'plus', 'mas']);
/** After these, a name begins. */
const BEFORE_NAMES = new Set([...JOINTS, ...'de del a al un una el la los las g kg mini'.split(' ')]);
const DENIALS = new Set([
  ...['sin', 'no', 'non', 'without', 'zero', 'cero', '0', 'libre de', 'free of', 'free from', 'contains no'],
  ...['no contiene', 'no contienen', 'no lleva', 'not contain'],
]);

/** As menus and shopping lists write: "pan s/ gluten", "burger w/o cheese". */
const SHORT: Record<string, string> = {
  's/': 'sin ',
  'c/': 'con ',
  'p/': 'para ',
  'w/': 'with ',
  'w/o': 'without ',
};
/** They may stand within a name: "leche entera de coco" is a "leche de coco". */
const WITHIN_NAMES = new Set([
  ...'entera desnatada semidesnatada light ligera ligero fresca fresco fresh integral pura puro suave smooth'.split(
    ' ',
  ),
  ...'ecologica ecologico organica organico organic bio casera casero homemade artesana artesano artesanal'.split(
    ' ',
  ),
  ...'vegana vegano vegan cremosa cremoso creamy crujiente crunchy'.split(' '),
]);

function wordsOf(text: string): string[] {
  const plain = fold(text)
    .replace(/œ/g, 'oe')
    .replace(/['’´`]n['’´`]/g, ' n ')
    .replace(/\b(w\/o|[scpw]\/)(?= ?[a-z])/g, (short) => SHORT[short]!)
    .replace(/\b(l|d|all|dell)['’]/g, '$1 ')
    .replace(/['’´`]/g, '')
    .replace(/[&+]/g, ' and ')
    // "Harina P.A.N.", "B.L.T.": the letters are one word.
    .replace(/\b(?:[a-z]\.){2,}/g, (letters) => letters.replace(/\./g, ''))
    // Additives: "E-220", "INS 220", in Spanish also "SIN 220".
    .replace(/\b(?:e|ins|sin)[ -]?(\d{3,4}[a-z]?)\b/g, 'e$1')
    .replace(/[;:()[\]{}•·*|/]|[,.](?!\d)/g, ` ${END} `)
    .replace(/[^a-z0-9|]+/g, ' ')
    .trim();
  return plain ? plain.split(' ') : [];
}

/** "Gambitas" are small "gambas", a "camaroncito" is a small "camaron", a "cervecita" a small "cerveza". */
const SMALL = /^(.{3,}?)(c?)it[oa]s?$/;

/** A word as it stands, what it may be several or a small one of, and the groups that it belongs to. */
function formsOf(word: string): string[] {
  const forms = [word];
  if (word.length > 3 && word.endsWith('s')) {
    forms.push(word.slice(0, -1));
    if (word.endsWith('es')) forms.push(word.slice(0, -2));
    if (word.endsWith('ces')) forms.push(`${word.slice(0, -3)}z`);
    if (word.endsWith('ies')) forms.push(`${word.slice(0, -3)}y`);
  }
  const [, small, c] = SMALL.exec(word) ?? [];
  if (small) forms.push(small, `${small}o`, `${small}a`, `${small}e`);
  if (c) forms.push(`${small}z`, `${small}zo`, `${small}za`);
  const group = forms.map((form) => groups.get(form)).find(Boolean);
  return group ? [...forms, ...group] : forms;
}

// ---------- what they say ----------

type Found = Omit<Meaning, 'starts'> & { from: number; to: number; denied: Contents };

/** Every name that a text holds, also those within a longer one. */
function namesFound(words: readonly string[]): Found[] {
  const forms = words.map(formsOf);
  const found: Found[] = [];
  for (let from = 0; from < words.length; from++) {
    let begun = [''];
    for (let to = from; begun.length && to < words.length; to++) {
      const longer = to > from && WITHIN_NAMES.has(words[to]!) ? [...begun] : [];
      for (const start of begun)
        for (const form of forms[to]!) {
          const name = start + form;
          const meaning = register.get(name);
          if (!meaning) continue;
          longer.push(`${name} `);
          if (meaning === BEGUN) continue;
          const { free, spares, names } = meaning;
          const has = startsName(words[from - 1]) ? meaning.has | meaning.starts : meaning.has;
          found.push({ from, to: to + 1, has, free, spares, names, denied: 0 });
        }
      begun = longer;
    }
  }
  return found;
}

const startsName = (before: string | undefined): boolean =>
  before === undefined || BEFORE_NAMES.has(before) || /^\d/.test(before);

/** Notes at each name what the text denies of it: "sin leche ni huevo", "milk-free", "sin harina de trigo". */
function noteDenials(words: readonly string[], names: readonly Found[]): void {
  for (const name of names) {
    const [earlier, before] = [words[name.from - 2], words[name.from - 1]];
    const has = name.has | name.names;
    if (!has) continue;
    const isDenied =
      DENIALS.has(before ?? '') ||
      DENIALS.has(`${earlier} ${before}`) ||
      (words[name.to] === 'free' && words[name.to + 1] !== 'range');
    if (isDenied) name.denied = has;
    else if (before === 'de' || before === 'ni' || before === 'or' || before === 'o')
      for (const { to, denied } of names)
        if (denied && to === name.from - 1) name.denied |= before === 'de' ? has & denied : has;
  }
}

const length = ({ from, to }: Found) => to - from;
const overlap = (one: Found, other: Found) => one.from < other.to && other.from < one.to;
/** Whether a name is only a part of the other one. */
const isPart = (part: Found, whole: Found) =>
  part.from >= whole.from && part.to <= whole.to && length(part) < length(whole);

export type Said = {
  has: Contents;
  /** What it says that the whole is free of: "sin gluten". */
  lacks: Contents;
};

/** What a text says of those `asked` for. */
export function whatIsSaid(text: string, asked: readonly Content[]): Said {
  asked.forEach(learn);
  const words = wordsOf(text);
  const names = namesFound(words);
  noteDenials(words, names);
  /** Which of the things that the text names each word belongs to. */
  let thing = 0;
  const things = words.map((word) => (JOINTS.has(word) ? ++thing : thing));
  const isBeside = (one: Found, other: Found) =>
    things[one.from]! <= things[other.to - 1]! && things[other.from]! <= things[one.to - 1]!;

  const said: Said = { has: 0, lacks: 0 };
  for (const name of names) {
    said.lacks |= name.denied & name.names;
    let left = name.has & ~name.denied;
    for (const other of names) {
      if (!left) break;
      // "Toaster" is a thing, and "toaster strudel" isn't.
      if (other.spares && isBeside(name, other) && !isPart(other, name)) left &= ~other.spares;
      // The longer name decides: "leche de coco" over "leche", "torta del casar" over "torta".
      if (other.free && overlap(name, other) && !isPart(other, name)) left &= ~other.free;
      if (other.has && isPart(name, other)) left &= ~other.has;
    }
    said.has |= left;
  }
  return said;
}
