import { anyWord, fold, plain } from '#/core/text';
import { isExercise } from '#/data/habits/kinds';
import { BODY_GROUPS } from '#/data/mood/bodyGroups';
import { BODY_SORTS, BODY_WEIGHTS } from '#/data/mood/bodyWeights';
import { COOKED_AHEAD, HEAD_IS_FULL } from '#/data/mood/hardNews';
import { LOST_JOB, MAY_BE_OF_JOB } from '#/data/mood/whatIsGone';
import { HAS_WIFE, IS_FATHER, OF_OWN_BELLY } from '#/data/profile/childbirth';
import { tellsPause } from '#/rules/fasting/fastDay';
import { tellsRelapse } from '#/rules/habits/lapse';
import { tellsHeadBlow } from '#/rules/health/medicationCaution';
import { withoutStopped } from '#/rules/health/medicationStopped';
import { meaningsOf } from '#/rules/profile/conditionWords';
import { UNWELL } from '#/rules/profile/ownBody';
import { type KnownByName, toldOfWriter, whoseIs } from '#/rules/profile/whose';
import { tellsEndOfLove } from '#/rules/today/endOfLove';
import { tellsGone, tellsHurt } from '#/rules/today/fate';
import { withoutHeat } from '#/rules/today/heat';
import { judge, SURE, scorer, sentencesOf, withSurest } from './cries';
import { tells, tellsDeath } from './hardNews';
import { withoutOver } from './illnessOver';
import { soundsAshamed } from './leftOut';
import type { Heard } from './toldNews';

/** "Shingles" beside a mood says it all. */
const FEWEST = 1;
const score = withSurest(scorer(BODY_GROUPS, BODY_WEIGHTS, FEWEST, true));
const [sounds, soundsSure] = [judge(score, SURE.body), judge(score, SURE.trainedBody)];
const SORTS = (['days', 'weeks', 'legs', 'carries', 'eats', 'fasts', 'fastsNext'] as const).map((what) => ({
  what,
  score: scorer(BODY_GROUPS, BODY_SORTS[what], FEWEST, true),
}));

function hear(text: string): Heard | null {
  if (!(isExercise(text) ? soundsSure : sounds)(text)) return null;
  const [likeliest] = SORTS.map(({ what, score }) => ({ what, score: score(text) })).sort(
    (a, b) => b.score - a.score,
  );
  return likeliest?.what ?? null;
}

/** "New tablets, felt drugged all morning" */
const PILLS = anyWord(
  'tablets?|pills?|meds|medication|dose|put me on|prescribed|pastillas?|medicacion|recetad[oa]s?|recetaron',
);
const DROWSY = anyWord(
  'drugged|zombies?|groggy|drowsy|spaced out|woozy|zombi|grogui|atontad[oa]|adormilad[oa]|dopad[oa]',
);
const tellsDrowsy = (said: string) => PILLS.test(said) && DROWSY.test(said) && meaningsOf(said).size === 0;

/** "Test says I'm not pregnant", "no estoy embarazada": what else a note says may still tell of a treatment, or of nursing. */
const NOT_PREGNANT =
  /\b(?:(?:i|we)(?:['’]?m|['’]?re| am| are| was| were) (?:still )?)?not (?:actually |yet )?pregnant\b(?! any)|(?<!\bya )\b(?:no|tampoco) (?:estoy|estaba) embarazada\b/gi;

/** "Me han sacado sangre", "had my blood taken": a test, and nothing that was taken out. */
const BLOOD_TEST =
  /(?:\b(?:ya|me|han|had|my|i) )*\b(?:saca(?:do|ron|rme)|sacan|extra[ií]do|tomado) (?:la |una muestra de )?sangre\b|\bblood (?:taken|drawn|tests?)\b/gi;

/** "Me he dado en la cabeza con el lavabo, un chichón como un huevo": who is sick or dizzy after it says so, too. */
const BUMP =
  /\b(?:y )?(?:me (?:he dado|di|he golpeado|golpe[eé])|(?:i )?(?:hit|banged|bumped)) (?:un (?:golpe|porrazo|coscorr[oó]n) )?(?:(?:en )?la cabeza|my head)(?: (?:con|contra|on|against) (?:el|la|un|una|the|a|an) [\p{L}]+)?|\b(?:tengo )?(?:un )?chich[oó]n(?: como un \p{L}+)?|\b(?:a )?big bump\b(?: on (?:my|the) (?:head|forehead))?/giu;

/** What is cooked for later is left out by nobody. */
const COOKED = new RegExp(`\\b(?:${COOKED_AHEAD})\\b`, 'gi');

const PAINKILLER =
  '(?:naprox[eé]no?|ibuprof[ei]no?|diclofenaco?|voltar[eé]n|voltarol|paracetamol|acetaminophen|enantyum|(?:an )?anti-?inflammator(?:y|ies)|(?:un )?antiinflamatorios?)';
const ACHES =
  '(?:rodillas?|espalda|cuello|hombros?|codos?|mu[nñ]ecas?|manos?|caderas?|pies?|tobillos?|knees?|back|neck|shoulders?|elbows?|wrists?|hands?|hips?|feet|foot|ankles?)';
/** "The doctor has given me naproxen for my knee, two a day with food": a knee that aches still walks. */
const GIVEN_FOR_ACHES = new RegExp(
  `(?<!\\p{L})(?:(?:the|my|el|la|mi) (?:doctora?|gp|m[eé]dic[oa]) )?(?:(?:has |have )?(?:given|gave|prescribed|put) me(?: on)?|me (?:ha |han )?(?:dado|recetado|mandado|dio|recet[oó]|mand[oó])|new|started) (?:some )?${PAINKILLER} (?:for|para) (?:my|the|el|la|los|las|mi) ${ACHES}(?:,? (?:one|two|three|un[oa]?|dos|tres|\\d) (?:times )?(?:a day|al d[ií]a))?(?:,? (?:with|after|con|despu[eé]s de) (?:food|meals|la comida|comida|las comidas|comer))?(?= *(?:$|[.,;!\\n]))`,
  'giu',
);

/** "I've locked myself in the bathroom", from somebody: whoever is sick there says so, too. */
const HIDES =
  /\b(?:i(?:['’]ve| have|['’]m| am)? )?(?:locked|shut|hiding|hid) (?:myself )?in (?:the|my) (?:bathroom|toilet|loo|bedroom)\b|\b(?:me (?:he )?encerr(?:ado|[eé])|estoy encerrad[oa]|me (?:he )?escond(?:ido|[ií])) en (?:el|la|mi) (?:baño|aseo|cuarto|habitación)\b/gi;

/** "Smashed it today. Even the bathroom": cleaned, too. */
const ALSO_CLEANED =
  /(?<!\p{L})(?:even|hasta|incluso) (?:con )?(?:the|el|los) (?:bathrooms?|loo|toilet|baños?)(?!\p{L})/giu;

/** "Ate my body weight in ribs lol", "so stuffed I can't move" */
const FEASTED =
  /(?<!\p{L})(?:(?:i |we |have |['’]ve |could )*(?:ate|eaten|eating|eat) (?:half |twice |like )?(?:my|our) (?:own )?(?:body[ -]?)?weight (?:in|of)|(?:me |nos )?(?:he |hemos )?com(?:ido|[ií]|imos) (?:mi|nuestro) (?:propio )?peso en) \p{L}+|(?<!\p{L})(?:stuffed|(?:so|too) full),? (?:that )?(?:i )?can(?:['’]?t|not|) (?:even |hardly |barely )?move(?!\p{L})|(?<!\p{L})no (?:me )?puedo (?:ni )?mover(?:me)?(?!\p{L})(?<=(?<!\p{L})(?:com\p{L}+ hasta reventar|estoy (?:tan )?llen[oa]|las botas)(?!\p{L})[^.!?\n]*)/giu;

/** "No me entra nada más en la cabeza, otro café y sigo", on the evening before an exam */
const FULL_HEAD = new RegExp(
  `(?<!\\p{L})(?:${HEAD_IS_FULL}|(?:tengo )?(?:la cabeza|el cerebro) (?:quemad|frit|fundid)[oa](?: de (?:tanto )?estudiar)?|me (?:va a explotar|explota) (?:la cabeza|el cerebro) (?:con|de) (?:tant[oa]s? )?\\p{L}+)(?!\\p{L})`,
  'giu',
);

/** A diagnosis with which a walk does good: type 2 diabetes, high blood pressure. What else such a note tells still counts. */
const WALKS_ON =
  /(?<!\p{L})(?:(?:i (?:have|am)|i['’](?:ve got|m)|(?:have |been |was |just |got |i['’]ve |i )*diagnosed with|tengo|soy|me (?:han |ha )?(?:diagnosticad[oa]|diagnosticaron|detectad[oa]|detectaron|dicho que tengo)) )?(?:(?:type[ -](?:2|two|ii) diabet(?:es|ic)|t2d|diabetes (?:mellitus )?(?:de )?tipo (?:2|dos|ii)|diab[eé]tic[oa] tipo 2|pre-?diabet\w+)|high (?:blood pressure|cholesterol)|hypertension|hipertensi[oó]n|(?:la )?tensi[oó]n alta|(?:el )?colesterol alto|hypothyroid\w*|underactive thyroid|hipotiroidismo)(?!\p{L})/giu;
const STARTED_ON =
  /(?<!\p{L})(?:(?:(?:the |my )?doctor|gp|they|he|she) )?(?:has |have |been |i )?(?:started|put|starting)(?: me)? on \p{L}+(?: (?:from )?(?:today|tomorrow))?|(?<!\p{L})(?:empiezo con|me (?:han |ha )?(?:mandado|recetado|puesto|dado|mandaron|recet[oó])) \p{L}+|hba1c(?: (?:is|was|of|de|en|es))? [\d.,]+ ?%?/giu;
const withoutWalkable = (note: string): string => {
  const left = note.replace(WALKS_ON, '');
  return left === note ? note : left.replace(STARTED_ON, '');
};

const isIll = (part: string) => UNWELL.test(fold(part)) || meaningsOf(part).size > 0 || hear(part) !== null;

const JOB_IS_LOST = anyWord(...LOST_JOB);
const tellsLostJob = (note: string): boolean => MAY_BE_OF_JOB.test(plain(note)) && tells(note, JOB_IS_LOST);

/**
 * Beside a death a hospice, a nurse or a drug is that of somebody else, beside the end of a love "no idea how" is no broken leg, and
 * "my last day" is that at work: only a sentence that says it by itself is believed.
 */
const tellsEnd = (note: string): boolean =>
  tellsDeath(note) ||
  tellsGone(note) ||
  IS_DEAD.test(note) ||
  tellsEndOfLove(note, true) ||
  tellsLostJob(note);
/** "Danny’s dead", but not "the battery’s dead" */
const IS_DEAD = /\p{Lu}\p{Ll}+(?:['’]s| is) dead(?= ?(?:$|[.,;:!\n]))/u;
const OF_CHILD_TO_COME = anyWord(
  'bab(?:y|ies)|pregnan\\w+|weeks|bump|trimester',
  'bebe|embaraz\\w+|semanas|guagua|barriga|panza|trimestre',
);
/** "Soy papá", "my wife had our baby last night" */
function isFathers(note: string): boolean {
  const said = plain(note);
  return IS_FATHER.test(said) || (HAS_WIFE.test(said) && !OF_OWN_BELLY.test(said));
}
const hearApart = (own: string): Heard | null => {
  const heard = sentencesOf(own).map(hear);
  return heard.find(Boolean) ?? null;
};

/** Who makes up for a feast, hides it or is sick on purpose says more than that they ate a lot: then all of it counts. */
const withoutFeast = (note: string): string => {
  const left = note.replace(FEASTED, '');
  return left !== note && !hear(left) && !soundsAshamed(left) ? left : note;
};

/**
 * Whether a note sounds as if its writer's own body needed sparing, in words that no list has: "home with two stents", "ya van
 * dos sesiones". What this needs is large: import it when there is something to read.
 */
export function hearsBody(written: string, known: KnownByName = {}): Heard | null {
  const note = withoutFeast(
    [NOT_PREGNANT, BLOOD_TEST, BUMP, COOKED, GIVEN_FOR_ACHES, HIDES, ALSO_CLEANED, FULL_HEAD].reduce(
      (text, harmless) => text.replace(harmless, ''),
      withoutWalkable(withoutHeat(withoutStopped(withoutOver(written)))),
    ),
  );
  // The child that is named beside nursing is one's own.
  const isMothers = ['mine', 'child'].includes(whoseIs(note, known)) && hear(note) === 'carries';
  const own = toldOfWriter(note, known, isIll);
  // What is left beside a father's stroke may sound like one's own: "Awful day. Staying here with my sister".
  const isBesideOthers = own.length < note.length;
  const heard =
    tellsEnd(note) || (isBesideOthers && !isMothers) ? hearApart(own) : isMothers ? 'carries' : hear(own);
  // "Estoy con la regla, hoy no ayuno": who keeps no fast leaves out no food either.
  if (['eats', 'fasts', 'fastsNext'].includes(heard ?? '') && tellsPause(note)) return null;
  // "Hit my head. Big bump": no belly, and nobody has brought up their dinner.
  if (['eats', 'carries'].includes(heard ?? '') && tellsHeadBlow(note)) return 'days';
  if (heard === 'carries' && isFathers(note)) return null;
  // "Mark hit me. I've locked myself in the bathroom" tells of no morning sickness.
  if (heard === 'carries' && !OF_CHILD_TO_COME.test(fold(note)) && tellsHurt(note, known)) return null;
  // The months since the last drink are no pregnancy, and new pills make drowsy for some days.
  const hasRelapsed = tellsRelapse(note);
  const isBrief = hasRelapsed || tellsDrowsy(fold(note));
  return (isBrief && ['carries', 'weeks'].includes(heard ?? '')) || (hasRelapsed && !heard) ? 'days' : heard;
}
