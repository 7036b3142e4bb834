import { fold, wordsOf } from '#/core/text';
import { NEWS_GROUPS } from '#/data/mood/newsGroups';
import { FIRST_NAMES } from '#/data/profile/firstNames';
import { WORD_NAMES } from '#/data/profile/wordNames';
import { shareOf, slotFinder, slotOf, wordsApart } from '#/rules/mood/cries';
import { isSomebody } from './fate';
import { alsoCalled, isRelative } from './kin';

/** What a note may tell of somebody whom it names, in words that no list has: "Maureen passed on Sunday". */
export type FateHeard = 'died' | 'left';

/** Above this it is believed: nobody is reminded to ring somebody who has died. */
export const SURELY_GONE: Readonly<Record<FateHeard, number>> = { died: 1.2, left: 0.8 };

const [IT, OTHER] = ['xitx', 'xotherx'];
const CAPITAL = /^\p{Lu}\p{Ll}+$/u;

/** Who else is spoken of without a name. Without them the death of a mother-in-law would be a mother's. */
const UNNAMED = new RegExp(
  '^(?:ex)?(?:suegr|cunad|ahijad|sobrin|niet|prim|amig|vecin|companer|padrastr|madrastr|hermanastr|gemel|melliz|beb|nin|perr|gat|conej|caball|loro|canari|hamster)\\w{0,4}$|' +
    '^(?:madrina|padrino|comadre|compadre|nuera|yerno|jef[ea]|profe|aunty|stepdad|stepmum|stepmom|stepfather|stepmother|stepson|stepdaughter|godmother|godfather|cousin|niece|nephew|friend|mate|neighbour|neighbor|colleague|boss|baby|twins?|boy|girl|dog|cat|budgie|rabbit|horse|pony|parrot|guinea)$',
);

export const isUnnamed = (word: string): boolean => UNNAMED.test(fold(word));

const isPerson = (word: string, isFirst: boolean): boolean =>
  isRelative(word) ||
  isUnnamed(word) ||
  (FIRST_NAMES.has(fold(word)) && !WORD_NAMES.has(fold(word))) ||
  (!isFirst && CAPITAL.test(word));

const NO_PERSON = new Set(
  wordsOf(
    'dios god jesus lord christmas xmas easter navidad reyes facebook whatsapp zoom teams uber netflix labrador one two three four five six seven eight nine ten',
  ),
);

const BEGINS = /(?:^|[.!?\n"“«¡¿:(]\s*)$/;

/** Everybody whom a note names, by a name or as a relative. A word that begins a sentence may be any. */
export function whoIsNamed(note: string): string[] {
  const words = [...note.matchAll(/\p{L}{2,}/gu)].filter(({ 0: word, index }) =>
    isPerson(word, BEGINS.test(note.slice(Math.max(0, index - 3), index))),
  );
  return [...new Set(words.map(([word]) => fold(word)))].filter(
    (word) => isSomebody(word) && !NO_PERSON.has(word),
  );
}

/** The words of a note, where `who` counts as "it" and all other people are alike. */
function wordsAbout(note: string, who: string): string[] {
  const names = alsoCalled(who);
  const people = whoIsNamed(note).filter((name) => !names.includes(name));
  const marked = note
    .replace(/[.!?\n]+(?=\s*\S)/g, ' zzstop ')
    .replace(/[,;:()–—]/g, ' zzcomma ')
    .replace(/\p{L}+/gu, (word) =>
      names.includes(fold(word)) ? IT : people.includes(fold(word)) ? OTHER : word,
    );
  return wordsApart(marked);
}

const AROUND = 4;
const slotsIn = slotFinder(NEWS_GROUPS, true);

/** What a note is judged by for one of the people in it. */
export function fateSlots(note: string, who: string): { slots: Int32Array; share: number } {
  const words = wordsAbout(note, who);
  const slots = slotsIn(words);
  const others = words.filter((word) => word === OTHER).length;
  slots.push(slotOf('others', Math.min(2, others)));
  words.forEach((word, at) => {
    if (word !== IT) return;
    for (let far = 1; far <= AROUND; far++) {
      for (const [side, next] of [
        ['before', at - far],
        ['behind', at + far],
      ] as const) {
        const beside = words[next] ?? '-';
        slots.push(slotOf(side, beside), slotOf(side, far, beside), slotOf(side, beside.slice(0, 4)));
      }
    }
    slots.push(
      slotOf('two', words[at + 1] ?? '-', words[at + 2] ?? '-'),
      slotOf('pre', words[at - 2] ?? '-', words[at - 1] ?? '-'),
    );
  });
  return { slots: Int32Array.from(slots), share: shareOf(words) };
}
