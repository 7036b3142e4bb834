import { type DayKey, dayOf, lastDays } from '#/core/days';
import { uidTime } from '#/core/ids';
import { rememberFor, rememberNamed } from '#/core/remember';
import { anyWord, fold } from '#/core/text';
import {
  ANTI_INFLAMMATORIES,
  ANTIPLATELETS,
  ASPIRINS,
  BLOOD_THINNERS,
  isAnyOf,
  kindsNamedIn,
  mayName,
} from '#/data/health/medicines';
import { textsOf, type Written } from '#/rules/mood/journal';
import { toldOn } from '#/rules/mood/talks';
import { whoseIs } from '#/rules/profile/whose';
import { whoseMedicine } from '#/rules/profile/whoseMedicine';
import { isFinished } from './medication';
import { isAspirin, letsBleed } from './medicationCaution';
import { type MedsAndNotes, withoutStopped } from './medicationStopped';
import type { Medication } from './record';

// Ibuprofen beside warfarin: each may have been prescribed by a doctor who doesn't know of the other.

const isAntiInflammatory = isAnyOf(ANTI_INFLAMMATORIES);
const isAnticoagulant = isAnyOf(BLOOD_THINNERS);

const mayNameThinner = mayName(BLOOD_THINNERS, ANTIPLATELETS);

/** What is taken for good isn't written of each week. */
const TOLD_DAYS = 90;
/** "He has started me on warfarin", "me ha mandado Sintrom": the list doesn't have it yet. */
export const TAKES = anyWord(
  '(started|starting|put|putting|got) me on|(im|i am|now|been|going|go|went|start\\w*|back) (\\w+ )?on|prescribed|(given|gave) me|i (now |have to |must |also )?(take|inject)|(im|i am|start\\w*|began) (taking|injecting)|(started|new|first) (\\w+ ){0,3}(today|yesterday|tonight|tablets?|pills?|dose)',
  'me (h?an? )?(puesto|recetado|mandado|dado|prescrito|puso|receto|mando|dio|pusieron|recetaron|mandaron|dieron|pincho|inyecto)|tom(o|ando|ar)|empie(zo|za)|empe(ce|zado|zar)|estoy con|ahora con|desde hoy',
);
export const NOT_SO = anyWord(
  'no|nunca|si|quiza\\w*|igual|puede que|en (vez|lugar) de|antes',
  'not|never|dont|didnt|wont|if|may|might|maybe|instead|used to',
);

type Thinner = 'anticoagulant' | 'antiplatelet';

const thinnerIn = (sentence: string): Thinner | null => {
  const kinds = kindsNamedIn(sentence);
  return kinds.has(BLOOD_THINNERS) ? 'anticoagulant' : kinds.has(ANTIPLATELETS) ? 'antiplatelet' : null;
};

/** What a note tells of the blood thinners that anybody takes, and whether they no longer do. */
const thinnersIn = rememberFor((written: Written) =>
  textsOf(written)
    .flatMap((text) => text.split(/[.!?;\n]+/))
    .filter((sentence) => mayNameThinner(fold(sentence)))
    .flatMap((sentence): { sentence: string; what: Thinner | null }[] => {
      const what = thinnerIn(sentence);
      if (what && !thinnerIn(withoutStopped(sentence))) return [{ sentence, what: null }];
      const said = fold(sentence).replace(/['’]/g, '');
      return what && TAKES.test(said) && !NOT_SO.test(said) ? [{ sentence, what }] : [];
    }),
);

/** The last day on which notes tell that they take one. */
function thinnerTold({ day, ...notes }: Omit<MedsAndNotes, 'meds'>): { on: DayKey; what: Thinner } | null {
  for (const on of lastDays(day, TOLD_DAYS).reverse()) {
    const told = toldOn(notes, on)
      .flatMap(thinnersIn)
      .findLast(({ sentence }) => whoseIs(sentence, notes) === 'mine');
    if (told) return told.what && { on, what: told.what };
  }
  return null;
}

const NONE: readonly Medication[] = [];

/**
 * The user's own painkillers that can make them bleed, as something thins their blood, until they say that their doctor wants both.
 * An aspirin is often meant to be taken beside clopidogrel. `isThinned`: they have told elsewhere that they take such a thing.
 */
export const bleedsTogether = rememberNamed(
  ({ meds, isThinned, ...notes }: MedsAndNotes & { isThinned?: boolean }): readonly Medication[] => {
    const isOwn = (med: Medication) =>
      !isFinished(med, notes.day) && whoseMedicine(med.name, notes) === 'mine';
    const own = meds.filter(({ name }) => isAntiInflammatory(name) || isAspirin(name)).filter(isOwn);
    if (!own.length) return NONE;
    const listed = meds.filter(({ name }) => letsBleed(name) || isAspirin(name)).filter(isOwn);
    const told = thinnerTold(notes);
    const found = own.filter((med) => {
      const isPainkiller = !isAspirin(med.name);
      const since = [
        ...listed
          .filter(({ name }) => isPainkiller || isAnticoagulant(name))
          .map(({ notedAt, id }) => dayOf(notedAt ?? uidTime(id)) ?? ''),
        ...(told && (isPainkiller || told.what === 'anticoagulant') ? [told.on] : []),
        ...(isThinned && isPainkiller ? [''] : []),
      ];
      return since.length > 0 && !(med.goesOnThinned && since.every((day) => day <= med.goesOnThinned!));
    });
    return found.length ? found : NONE;
  },
);

const mayNamePainkiller = mayName(ANTI_INFLAMMATORIES, ASPIRINS);
const NOT_TAKEN = anyWord(
  'les? (h?e )?(dado|doy|di)|no (me |l[ao]s? )*(h?e |puedo |debo |voy a |quiero |hay que )*tom\\w+|nunca|sin|nada de|evit\\w+|prohib\\w+|en (vez|lugar) de|gel|crema|pomada|parches?',
  '(dont|didnt|cant|cannot|shouldnt|wont|not|never|havent) (\\w+ )?(take|taking|taken|took|have|had|touch|allowed|supposed)|no (more )?(ibuprofen|aspirin|naproxen|nsaids?)|(gave|give|giving) (?!me\\b)\\w+|without|avoid\\w*|instead of|cream|patch(es)?',
);
const PAINKILLER_DAYS = 2;

/** The painkillers of a note: "Llevo dos días con ibuprofeno". */
const painkillersIn = rememberFor((written: Written) =>
  textsOf(written)
    .flatMap((text) => text.split(/[.!?;\n]+/))
    .filter((sentence) => mayNamePainkiller(fold(sentence)))
    .flatMap((sentence) => {
      const said = withoutStopped(sentence);
      if (NOT_TAKEN.test(fold(said).replace(/['’]/g, ''))) return [];
      const names = (said.match(/\p{L}{4,}/gu) ?? []).filter(
        (word) => isAntiInflammatory(word) || isAspirin(word),
      );
      return names.map((name) => ({ sentence, name }));
    }),
);

const NO_NAMES: readonly string[] = [];

/** The same of painkillers that only stand in a note of today or yesterday. Of what is on the list the list asks. */
export const painkillersTold = rememberNamed(
  ({ meds, isThinned, ...notes }: MedsAndNotes & { isThinned?: boolean }): readonly string[] => {
    const told = lastDays(notes.day, PAINKILLER_DAYS)
      .flatMap((on) => toldOn(notes, on).flatMap(painkillersIn))
      .filter(({ sentence }) => whoseIs(sentence, notes) === 'mine');
    if (!told.length) return NO_NAMES;
    const own = meds
      .filter((med) => !isFinished(med, notes.day) && whoseMedicine(med.name, notes) === 'mine')
      .map(({ name }) => name);
    const thinner = thinnerTold(notes)?.what;
    const isAnticoagulated = thinner === 'anticoagulant' || own.some(isAnticoagulant);
    const found = told
      .map(({ name }) => name.toLowerCase())
      .filter((name) =>
        isAspirin(name)
          ? isAnticoagulated && !own.some(isAspirin)
          : (isAnticoagulated || thinner || isThinned || own.some(letsBleed)) &&
            !own.some(isAntiInflammatory),
      );
    return found.length ? [...new Set(found)] : NO_NAMES;
  },
);

/** Whether nobody leaves it out of their own accord: an aspirin a day may keep a stent open. */
export const isKeptThinned = isAspirin;
