/*
 * Matches each sentence of a person's notes against word lists, drops it if it denies the matter
 * or speaks of others, and gives the rest a length in days. ordersOf then walks back over the
 * recent days, keeps what is the writer's own and hasn't run out, and adds what barsDriving finds.
 * A note that driving is allowed again takes back a driving order met earlier in that walk.
 */
import { addDays, type DayKey, lastDays } from '#/core/days';
import { rememberFor } from '#/core/remember';
import { anyWord, plain } from '#/core/text';
import { finds } from '#/data/health/pattern';
import { NUMBER_WORDS } from '#/data/therapy/words';
import { textsOf, type Written, writtenOn } from '#/rules/mood/journal';
import { barsDriving, LONGEST_BAR } from './driving';
import type { ToldOfHealth } from './health';
import { withSalud } from './notedInSalud';
import { whoseIs } from './whose';

// What a doctor has forbidden in so many words, for as long as the note says: "a week without driving".

export type Order = 'drive' | 'bend' | 'knead';

const DOCTOR =
  '(?:medic[oa]|doctor\\w*|dra?|cirujan[oa]|oculista|oftalmolog[oa]|neurolog[oa]|surgeon|consultant|gp|hospital|nurse|enfermera|optician)';
/**
 * Its groups must stay non-capturing: COUNTED wraps it in a group of its own, and daysSaid reads
 * count and unit by position.
 */
const TIME = '(?:dias?|semanas?|mes(?:es)?|days?|weeks?|months?)';
const [CONDUCIR, DRIVING] = ['(?:conducir|manejar|coger el coche)', 'driv(?:e|ing)'];
const [AGACHARME, BENDING] = [
  '(?:agachar(?:me|se)?|(?:coger|cargar|levantar) (?:peso|pesos|cosas pesadas)|hacer esfuerzos?)',
  '(?:bend(?:ing)?(?: (?:down|over))?|(?:heavy )?lift(?:ing)?|lift anything)',
];

/** Whose car has broken down, or who never learnt to drive, can't drive either: a doctor or a time has to be named. */
const forbidden = (es: string, en: string): readonly string[] => [
  `${DOCTOR} .*\\b(no|sin|nada|prohib\\w+)( \\w+){0,3} ${es}|${DOCTOR} .*\\b(cant|cannot|not|no|stop|mustnt|shouldnt)( \\w+){0,2} ${en}`,
  `(prohibid[oa]|no me dejan|no me deja) ((volver a|el) )?${es}|(not allowed|not supposed|forbidden) to ${en}|(not|no) ${en} allowed`,
  `(no (puedo|debo)|sin( poder)?|nada de) ${es}( .*)? ${TIME}|${TIME} (sin|no)( poder)? ${es}`,
  `(cant|cannot|mustnt|no|without) ${en}( .*)? ${TIME}|${TIME} (of no|without|no) ${en}`,
];

/**
 * `days` holds when the sentence names no length. It has to stay within LONGEST, or the walk in
 * ordersOf would end before the order does.
 */
const ORDERS: Readonly<Record<Order, { words: RegExp; days: number }>> = {
  drive: {
    words: anyWord(
      ...forbidden(CONDUCIR, DRIVING),
      '(took|taken|lost) (away )?my (driving |drivers )?licen[cs]e|(quitado|quitaron|retirado|retiraron) el (carnet|carne|permiso|registro)( de (conducir|manejar))?',
    ),
    days: 21,
  },
  bend: { words: anyWord(...forbidden(AGACHARME, BENDING)), days: 14 },
  // A clot dissolves within some months.
  knead: {
    words: anyWord(
      'dvt|tvp|(deep vein|deep venous) thrombosis|trombosis venosa|flebitis',
      '(clots?|thrombosis|coagulos?|trombos?|trombosis) .*(legs?|calf|calves|thigh|knee|piernas?|pantorrilla|gemelo|muslo)',
      '(legs?|calf|thigh|pierna|pantorrilla|gemelo|muslo) .*(clots?|thrombosis|coagulos?|trombos?|trombosis)',
    ),
    days: 90,
  },
};
const KINDS = Object.keys(ORDERS) as Order[];
/**
 * Both the cap in daysSaid and the number of days ordersOf walks through, so no order can outlast
 * the notes that are read.
 */
const LONGEST = 180;

const COUNTED = new RegExp(
  `\\b(an?|una?|one|${Object.keys(NUMBER_WORDS).join('|')}|\\d{1,2}) (?:\\w+ )?(${TIME})\\b`,
);
/** How long something lasts by a sentence: "two weeks without driving" */
export const daysSaid = (said: string): number | null => {
  const [, count = '', unit = ''] = COUNTED.exec(said) ?? [];
  if (!unit) return null;
  const each = /^(d|dias)/.test(unit) ? 1 : /^(w|s)/.test(unit) ? 7 : 30;
  // "6 weeks" gives 6 * 7 = 42, and "12 months" gives 360, cut to 180. An article such as "a" is
  // no number and counts as 1.
  return Math.min(LONGEST, (NUMBER_WORDS[count] ?? (Number(count) || 1)) * each);
};

/** "He's not allowed to drive", "no clot in the leg", "the doctor says I can drive again" */
const OF_OTHERS = anyWord('he|hes|she|shes|they|his|her|him|le|les|su|ell?a|el medico le');
const OF_MINE = anyWord('i|im|ive|my|me|mi|yo|tengo|puedo|debo|estoy');
/**
 * One match drops the whole sentence for every kind. Without the last line, "semana sin coger
 * peso" would read as a new order to lift nothing for 7 days.
 */
const NOT_SO = anyWord(
  '(no|not|sin|without|ningun|descart\\w+|ruled out|isnt|wasnt|in case of|prevent\\w*|evitar|prevenir|miedo|fear of) (an? |un |una |signs? of |hay |es |any |deep vein )*(dvt|tvp|clots?|thrombosis|coagulos?|trombos?|trombosis)',
  '(dvt|tvp|clots?|coagulo|trombo) (ruled out|descartad[oa]|negative|negativ[oa]|is gone|has gone)|(hace|since) (\\w+ )?(anos|years)|(years|anos) ago',
  // "Llevo una semana sin coger peso en el gimnasio"
  'llev(o|aba|amos)|havent|(gone|went|been) .*without',
);

const MAY_AGAIN = anyWord(
  '(can|may|allowed to|cleared to|back to) (drive|driving)( again)?( now)?$|(can|may) drive again|got my licen[cs]e back|driving again',
  'ya (puedo|me dejan) (volver a )?(conducir|manejar)|vuelvo a (conducir|manejar)|me han devuelto el (carnet|carne|permiso)',
);
const mayDriveAgain = rememberFor((written: Written) =>
  textsOf(written).some((text) => {
    const said = plain(text).replace(/[.!]+$/, '');
    // Any of these words anywhere in the text keeps the bar: "can't drive again until June"
    // contains a permission, too.
    return MAY_AGAIN.test(said) && !/\b(not|no|cant|when|cuando|until|hasta)\b/.test(said);
  }),
);

const ordersIn = rememberFor((written: Written) =>
  textsOf(written).flatMap((text) =>
    (text.match(/[^.!?\n]+/g) ?? []).flatMap((sentence) => {
      const said = plain(sentence);
      const kinds = KINDS.filter((kind) => finds(ORDERS[kind].words, said));
      // "Hes not allowed to drive" has only a word for others and goes. With "my" or "me" beside
      // it the sentence stays, and whoseIs decides later in ordersOf.
      if (!kinds.length || NOT_SO.test(said) || (OF_OTHERS.test(said) && !OF_MINE.test(said))) return [];
      // A length named beside a clot is passed over, so `knead` keeps its 90 days. "Doctor says no
      // driving or lifting for 6 weeks" gives both `drive` and `bend`, at 42 days each.
      return kinds.map((kind) => ({
        kind,
        sentence,
        days: (kind !== 'knead' && daysSaid(said)) || ORDERS[kind].days,
      }));
    }),
  ),
);

/** What this person must not do yet, by what they have noted of it. */
export const ordersOf = (known: ToldOfHealth, today: DayKey): ReadonlySet<Order> => {
  const journal = withSalud(known.journal, known.healthEvents);
  const orders = new Set<Order>();
  const lately = addDays(today, -LONGEST_BAR);
  // The days need to come oldest first, because a permission deletes only what was added before
  // it.
  for (const day of lastDays(today, LONGEST)) {
    if (day > lately && barsDriving({ ...known, journal }, day, today)) orders.add('drive');
    for (const written of writtenOn(journal, known.mood ?? [], day)) {
      // Lifting comes before adding, so a note that both allows and forbids driving ends up
      // forbidding it. An order noted on 1 May for 2 weeks holds through 14 May and is gone on the
      // 15th.
      if (mayDriveAgain(written)) orders.delete('drive');
      for (const { kind, sentence, days } of ordersIn(written))
        if (addDays(day, days) > today && whoseIs(sentence, known) === 'mine') orders.add(kind);
    }
  }
  return orders;
};
