import { plain } from '#/core/text';
import { ALCOHOL_FREE } from '#/data/habits/lapseWords';
import { LAPSE_GROUPS } from '#/data/mood/lapseGroups';
import { LAPSE_THINGS } from '#/data/mood/lapseThings';
import { plainWords, slotFinder, slotOf } from '#/rules/mood/cries';
import type { LapseSort } from '#/rules/mood/toldNews';

const SORTS = Object.keys(LAPSE_THINGS) as LapseSort[];

/** The words of a note. Where a sentence or a clause ends matters: "No. Three beers" is not "no three beers". */
export const lapseWords = (note: string): string[] =>
  plainWords(
    plain(note)
      .replace(ALCOHOL_FREE, 'water')
      .replace(/[.!?\n]+(?= *\S)/g, ' zzstop ')
      .replace(/[,;:]| - /g, ' zzcomma '),
  );

/** What stands for a word that is about what is given up: its list. Undefined for all others. */
function roleFinder(lists: Readonly<Record<string, string>>): (word: string) => string | undefined {
  const roles = new Map<string, string>();
  for (const [role, words] of Object.entries(lists))
    for (const word of words.trim().split(/\s+/)) if (!roles.has(word)) roles.set(word, role);
  return (word) => {
    if (roles.has(word)) return roles.get(word);
    const lengths = [...word].map((_, at) => word.length - at);
    return lengths.map((length) => roles.get(`${word.slice(0, length)}*`)).find(Boolean);
  };
}

/** So many words around the thing tell most: "my brother had a beer", "no beer", "beer again". */
const AROUND = 3;
const LONG = 12;

/**
 * What a note is judged by for somebody who gives this up. The thing itself counts as "it", whatever it is, so that all that was
 * learned from drinkers also helps smokers: "two pints at Dave's" and "two fags at Dave's" are the same.
 */
export function lapseSlots(sort: LapseSort): (words: readonly string[]) => number[] {
  const { things, doing, after, around } = LAPSE_THINGS[sort];
  const others = SORTS.filter((one) => one !== sort).map((one) => LAPSE_THINGS[one].things);
  const slotsOf = slotFinder({ things, around, doing, after, others: others.join(' '), ...LAPSE_GROUPS });
  const roleOf = roleFinder({ IT: things, DOING: doing, AFTER: after });

  return (words) => {
    const slots = slotsOf(words);
    const roles = words.map(roleOf);
    const said = words.map((word, at) => roles[at] ?? word);
    const all = [...new Set(roles)].filter(Boolean).sort().join('+');
    const length = Math.min(LONG, words.length);
    slots.push(
      slotOf('all', all),
      slotOf('length', length),
      slotOf('length', length, roles.includes('IT') ? 1 : 0),
    );
    slots.push(slotOf('first', said[0]!), slotOf('first', said[0]!, said[1] ?? ''), slotOf('sort', sort));
    for (const word of new Set(words)) slots.push(slotOf('beside', all, word));
    said.forEach((word, at) => {
      slots.push(slotOf('sort', sort, words[at]!), slotOf('sort', sort, words[at]!.slice(0, 4)));
      if (roles[at] || roles[at + 1]) slots.push(slotOf('pair', word, said[at + 1] ?? ''));
      if (!roles[at]) return;
      for (let far = 1; far <= AROUND; far++) {
        if (at >= far) slots.push(slotOf('before', word, said[at - far]!));
        if (at + far < said.length) slots.push(slotOf('behind', word, said[at + far]!));
      }
    });
    return slots;
  };
}
