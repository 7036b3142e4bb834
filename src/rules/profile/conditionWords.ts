import { rememberText } from '#/core/remember';
import { anyWord, fold } from '#/core/text';
import { CONDITIONS, type Meaning } from '#/data/health/conditions';
import type { Pattern } from '#/data/health/pattern';
import { speller } from '#/data/health/spelling';
import { SPELT } from '#/data/health/spelt';

const spelt = speller(() => SPELT.trim().split(/\s+/));

/** What may stand between a "no" and what it denies. */
const LITTLE =
  '(?:tengo|hay|he tenido|tuve|tener|padezco|sufro|soy|estoy|have|has|had|having|got|getting|am|is|be|being|of|for|from|about|an?|any|the|un|una|el|la|los|las|de|del|al?|por|contra|signs?|signos|known|history|historial|antecedentes|diagnos\\w+|problemas?|problems?|enfermedad(?:es)?|disease|issues?|more|mas|other|otras?|me|i|te|evidence|sintomas|symptoms|developing|desarrollar|sufrir)';
/** "High-risk pregnancy" is one: only the risk *of* something hasn't come yet. */
const DENIED =
  "(?:no|not|sin|without|never|nunca|ni|nor|neither|ningun\\w*|don'?t|doesn'?t|didn'?t|isn'?t|haven'?t|free|miedo|temor|panico|fobia|fear|afraid|scared|terrified|phobia|riesgo de|risk (?:of|for)|preven\\w+|evitar|avoid\\w*|screening|cribado|descart\\w+|excluded?|vacun\\w+|vaccin\\w*|ruled? out)";
const IS_DENIED = new RegExp(`(?:^|[^a-z])${DENIED} `);
/** "No tengo diabetes", "fear of a heart attack" … */
const BEFORE = new RegExp(`(?:^|[^a-z])${DENIED}(?:,? ${LITTLE})* $`);
/** … and further ones in the same breath: "no diabetes or epilepsy", but not "no puedo correr o me duele el pecho". */
const LISTED = new RegExp(
  `(?:^|[^a-z])${DENIED}(?! (?:puedo|puede|debo|me|como|camino|corro|hago|bebo|can|eat|drink|do) )(?: [a-z]+){1,4}? (?:or|nor|ni|o)(?: ${LITTLE})* $`,
);
/** "Epilepsia descartada", "HIV negative", "diabetes: no", but not "cáncer triple negativo" */
const AFTER =
  /^[a-z]*(?:(?: (?!con |with |y |and )[a-z]+){0,2}? (?:descartad|ruled out|excluded)|:?(?: (?:test|result|resultado|is|es|was|salio|came back))* negativ|:? (?:no|not me|none)$)/;

const isTakenBack = (text: string, from: number, to: number): boolean => {
  const before = text.slice(0, from);
  return (
    (IS_DENIED.test(before) && (BEFORE.test(before) || LISTED.test(before))) || AFTER.test(text.slice(to))
  );
};

const isSaid = (text: string, names: Pattern): boolean => {
  for (const found of names.all(text))
    if (!isTakenBack(text, found.index, found.index + found[0].length)) return true;
  return false;
};

/** Whoever had one of these doesn't have it for good. */
const PASSING: ReadonlySet<Meaning> = new Set<Meaning>([
  'underweight',
  'diabetes',
  'mustEat',
  'fastDoubted',
  'infection',
  'shortIllness',
  'healing',
  'operation',
  'brokenBone',
  'sprain',
  'noStrain',
  'chestPain',
  'dizziness',
  'fainted',
  'seizures',
  'cancerNow',
  'hypertension',
  'bleeds',
]);
const OVER = anyWord(
  'antes (tenia|tuve|sufria|padecia)|used to (have|get|suffer)',
  'ya no\\b(?! (puedo|como|corro|hago|bebo|salgo|trabajo))|no longer (have|got|an issue|a problem)',
  'not any ?more|curad[oa]s?|cured|superad[oa]s?|resolved|resuelt[oa]s?|healed|went away|gone now',
  'se me (quito|paso|fue|curo)|de (nin[oa]|pequen[oa]|chic[oa]|joven|adolescente)|en la infancia',
  'as a (child|kid|baby|teen\\w*)|in (my )?childhood|childhood (epilepsy|asthma)',
);
const AGAIN =
  /\b(ahora|now(?! ok| fine| gone)|todavia|aun|still|otra vez|again|de nuevo|volvio|vuelto|came back)\b/;
/** An illness of many years began then; an operation or a flu was over soon after. */
const LONG_AGO =
  /\b(hace (\d+|un|muchos|varios|unos|much[oa]) ?(anos?|tiempo)|(\d+|a|many|some|few|several) (years?|yrs?) ago|long ago|decades ago)\b/;
const SHORT: ReadonlySet<Meaning> = new Set<Meaning>([
  'infection',
  'shortIllness',
  'healing',
  'operation',
  'brokenBone',
  'sprain',
  'fainted',
  'birth',
  'postpartum',
  'lostPregnancy',
  'cancerNow',
]);

function means(text: string, meaning: Meaning): boolean {
  const { names, unless, always, only } = CONDITIONS[meaning];
  if (PASSING.has(meaning) && OVER.test(text) && !AGAIN.test(text)) return false;
  if (SHORT.has(meaning) && LONG_AGO.test(text)) return false;
  if (only && !only.test(text)) return false;
  return (isSaid(text, names) && !unless?.test(text)) || Boolean(always && isSaid(text, always));
}

export const MEANINGS = Object.keys(CONDITIONS) as Meaning[];

/** All that a condition means, as somebody has noted it by hand. */
export const meaningsOf = rememberText((words: string): ReadonlySet<Meaning> => {
  const text = fold(words).replaceAll('’', "'");
  // "Embarzo", "hypertention"
  const corrected = text.replace(/[a-z]{5,}/g, (word) => spelt(word) ?? word);
  return new Set(
    MEANINGS.filter((meaning) => means(text, meaning) || (corrected !== text && means(corrected, meaning))),
  );
});
