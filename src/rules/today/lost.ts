import { type DayKey, lastDays } from '#/core/days';
import { rememberFor } from '#/core/remember';
import { anyWord, wordsOf } from '#/core/text';
import { meantAsSaid, tellsLoss } from '#/rules/mood/hardNews';
import { textsOf, type Written, writtenOn } from '#/rules/mood/journal';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import { isToldNews, type ToldNews } from '#/rules/mood/toldNews';

/** What is said of who has died or left, as opposed to a father in hospital, or Marta who doesn't know yet of a job that is lost. */
const GONE = anyWord(
  'muri(o|eron)|muert[oa]s?|falleci\\w*|enterr\\w+|entierro|funeral|perd(i|imos|ido) a|se (nos )?(fue|ha ido)',
  'died|dead|passed away|lost (?!(my|the|our) (job|way|keys))|goodbye|killed|buried',
  'dej(o|ado)|romp(i|io|imos)|ha roto|hemos roto|cort(o|amos|ado)|divorci\\w+|infiel',
  'broke up|broken up|split up|left|dumped|cheated|divorce\\w*|moved out',
  'dormi(mos|r) a|sacrific\\w+|put (\\w+ )?(down|to sleep)',
);

/** What the same people are called: "Papá" in a reminder is "mi padre" in a diary. */
const CALLED: readonly (readonly string[])[] = [
  ['papa', 'padre', 'dad', 'daddy', 'father'],
  ['mama', 'madre', 'mum', 'mom', 'mummy', 'mommy', 'mother'],
  ['abuelo', 'yayo', 'grandpa', 'grandad', 'granddad', 'grandfather'],
  ['abuela', 'yaya', 'grandma', 'granny', 'gran', 'nan', 'grandmother'],
  ['marido', 'esposo', 'husband'],
  ['mujer', 'esposa', 'wife'],
];

/** What else stands in the name of a birthday: "Cumple de mi tía Ana", "Dan’s birthday". */
const NO_NAMES = wordsOf(
  'cumple cumpleaños santo aniversario de del la el los las mi mis tu y a al con birthday anniversary of the my our and s to with',
);

/** The words of each sentence of a note that says of somebody that they have died or left. */
const goneIn = rememberFor((written: Written): { note: string; words: string[] }[] =>
  textsOf(written).flatMap((note) =>
    meantAsSaid(note)
      .split(/[.!?\n]/)
      .flatMap((sentence) => (GONE.test(sentence) ? { note, words: wordsOf(sentence) } : [])),
  ),
);

type Notes = {
  journal?: readonly JournalEntry[];
  mood?: readonly MoodEntry[];
  toldNews?: ToldNews;
};

/** Whether a note of so many days until this one says that somebody has died or left: "Papá", "Cumple de Dan". */
export function isLost(
  name: string,
  { journal = [], mood = [], toldNews = {} }: Notes,
  day: DayKey,
  days = 2,
): boolean {
  const names = wordsOf(name)
    .filter((word) => !NO_NAMES.includes(word))
    .flatMap((word) => CALLED.find((same) => same.includes(word)) ?? word);
  return lastDays(day, days)
    .flatMap((on) => writtenOn(journal, mood, on))
    .flatMap(goneIn)
    .some(
      ({ note, words }) =>
        words.some((word) => names.includes(word)) &&
        (tellsLoss(note) || isToldNews(toldNews, { note }, true)),
    );
}
