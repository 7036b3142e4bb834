import { addDays, type DayKey, dayOf, lastDays } from '#/core/days';
import { rememberFor } from '#/core/remember';
import { anyWord, plain } from '#/core/text';
import type { Meaning } from '#/data/health/conditions';
import { isAnyOf, kindsNamedIn, SEIZURE_MEDICINES } from '#/data/health/medicines';
import { finds } from '#/data/health/pattern';
import { isFinished } from '#/rules/health/medication';
import { textsOf, type Written, writtenOn } from '#/rules/mood/journal';
import { meaningsOf } from './conditionWords';
import { ownConditions, type ToldOfHealth } from './health';
import { ownBodyOn } from './ownBody';
import { whoseMedicine } from './whoseMedicine';

const SEIZURES: readonly Meaning[] = ['seizures'];
/** Who has epilepsy and lost consciousness most likely had one: "next thing I know there's a paramedic". */
const FAINTED: readonly Meaning[] = ['fainted'];
/** For so long after one the next is likeliest. */
const DAYS = 30;

/** "Una crisis de ansiedad" */
const OF_ANOTHER_SORT = '(?! (del?|al|cuando|con|existencial|nervios\\w+|of|when)\\b)';
/** Troubles there are told like this, too. */
const AT_WORK = '(?! en (el|la|mi|nuestr[oa]) (trabajo|curro|laburo|oficina|empresa|pareja|matrimonio)\\b)';
/** So speaks of a seizure only who knows them: "me dio un ataque", but not "un ataque de risa". */
const ATTACK = anyWord(
  `me (h?an? dado|dio|dieron) (un|una|otr[oa]|dos) (ataques?|crisis|episodios?)${OF_ANOTHER_SORT}`,
  `((?<!\\banos )(h?e (tenido|sufrido)|tuve|sufri) (un|una|dos)|(?<!\\b(esta|hay|es|con|de|por) )otra) (crisis|episodios?)${OF_ANOTHER_SORT}${AT_WORK}`,
  `(?<=^|[.,!] |\\b(i|ive|and) )(had (an|another|two)|another) (attack|episode)s?${OF_ANOTHER_SORT}`,
);
const attackIn = rememberFor((written: Written): 'withMedicine' | 'alone' | null => {
  const said = plain(textsOf(written).join('. '));
  if (!finds(ATTACK, said)) return null;
  return kindsNamedIn(said).has(SEIZURE_MEDICINES) ? 'withMedicine' : 'alone';
});

/** Whether somebody has epilepsy, and whether they had a seizure these weeks. */
export function seizuresOf(
  known: ToldOfHealth,
  today: DayKey,
): { hasEpilepsy: boolean; hadSeizure: boolean } {
  const mine = ownConditions(known, today).filter((title) => meaningsOf(title).has('seizures'));
  const isNew = known.healthEvents?.some(
    ({ title, whenISO }) => mine.includes(title) && (dayOf(whenISO) ?? '') > addDays(today, -DAYS),
  );
  const hasEpilepsy = mine.length > 0;
  const isTreated = known.meds?.some(
    (medicine) =>
      isAnyOf(SEIZURE_MEDICINES)(medicine.name) &&
      !isFinished(medicine, today) &&
      whoseMedicine(medicine.name, known) === 'mine',
  );
  const hadAttack = (day: DayKey) =>
    writtenOn(known.journal ?? [], known.mood ?? [], day)
      .map(attackIn)
      .some((told) => told === 'withMedicine' || (told === 'alone' && (hasEpilepsy || isTreated)));
  const some = hasEpilepsy || isTreated ? [...SEIZURES, ...FAINTED] : SEIZURES;
  return {
    hasEpilepsy,
    hadSeizure:
      isNew || lastDays(today, DAYS).some((day) => ownBodyOn(known, day, some).size > 0 || hadAttack(day)),
  };
}
