import { rememberText } from '#/core/remember';

// Illnesses and medicines are hard to spell, and are dictated, typed in a hurry, or copied from a doctor's hand.

/** How a word sounds, in both languages: "diavetis" as "diabetis", "insuficiensia" as "insuficiencia". */
const sound = (word: string): string =>
  word
    .replace(/ph/g, 'f')
    .replace(/[csx]ion|tion/g, 'sion')
    .replace(/(?<!c)h/g, '')
    .replace(/v/g, 'b')
    .replace(/ae|oe/g, 'e')
    .replace(/z|c(?=[eiy])/g, 's')
    .replace(/qu(?=[ei])|k|c(?!h)/g, 'k')
    .replace(/ll|y/g, 'i')
    .replace(/(.)\1+/g, '$1');

/** Shorter names are too close to everyday words. */
const SHORTEST = 6;

/**
 * How many letters are wrong, missing, too many or swapped with their neighbour. `isBeginning`: the word may go on after
 * the name, as "gliclazida" does after "gliclazid".
 */
function mistakes(name: string, word: string, isBeginning: boolean): number {
  // In a short word another letter makes another word: "canker" is no "cancer".
  const another = name.length > SHORTEST ? 1 : 2;
  let before: number[] = [];
  let last = Array.from({ length: word.length + 1 }, (_, at) => at);
  for (let i = 1; i <= name.length; i++) {
    const row = [i];
    for (let j = 1; j <= word.length; j++) {
      const isSame = name[i - 1] === word[j - 1];
      let least = Math.min(last[j]! + 1, row[j - 1]! + 1, last[j - 1]! + (isSame ? 0 : another));
      if (i > 1 && j > 1 && name[i - 1] === word[j - 2] && name[i - 2] === word[j - 1])
        least = Math.min(least, before[j - 2]! + 1);
      row.push(least);
    }
    [before, last] = [last, row];
  }
  return isBeginning ? Math.min(...last) : last[word.length]!;
}

/** So many letters may be wrong in a name that is this long. */
const allowed = (letters: number): number => (letters >= 11 ? 2 : letters >= SHORTEST ? 1 : 0);
/** What may follow the beginning of a name: "gliclazid|a". */
const ENDING = 2;

/**
 * Finds the one that was meant among names that are hard to spell; null if the word is something else. The names are only
 * looked at when the first word is.
 */
export function speller(names: () => Iterable<string>, { isBeginning = false } = {}) {
  let known: Map<string, [sound: string, name: string][]> | null = null;
  const start = (heard: string) => heard.slice(0, 2);
  const byStart = () => {
    if (known) return known;
    known = new Map();
    for (const name of names()) {
      const heard = sound(name);
      const same = known.get(start(heard));
      if (same) same.push([heard, name]);
      else known.set(start(heard), [[heard, name]]);
    }
    return known;
  };
  return rememberText((word: string): string | null => {
    if (word.length < SHORTEST - 1) return null;
    const heard = sound(word);
    let best: { name: string; wrong: number } | null = null;
    for (const [like, name] of byStart().get(start(heard)) ?? []) {
      const most = allowed(Math.min(name.length, word.length + 1));
      const more = heard.length - like.length;
      if (-more > most || more > most + (isBeginning ? ENDING : 0)) continue;
      const wrong = mistakes(like, heard, isBeginning);
      if (wrong <= most && wrong < (best?.wrong ?? Number.POSITIVE_INFINITY)) best = { name, wrong };
    }
    return best?.name ?? null;
  });
}
