import { createCell } from '#/core/cell';
import { rememberFor } from '#/core/remember';
import { anyWord, hasWord } from '#/core/text';
import {
  DENIED,
  JOKES,
  MEANWHILE,
  NOT_MEANT,
  OVER,
  SOLVED,
  STORIES,
  URGENT,
} from '#/data/mood/emergencyWords';
import { detectCrisisRiskSync, normalised, preparation, type Said, type Worry, worryIn } from './crisis';

/** Before the end of a clause: "he had a fit", but not "a fit of giggles". */
const END = '(?= ?(?:[.,;!?]|$|(?:and|y|but|pero)\\b))';

/** Made when somebody first sends something, because the start has no time for it. */
const heard = rememberFor((wordings: readonly string[]) =>
  wordings.map((wording) => new RegExp(`\\b(?:${wording.replaceAll('{end}', END)})s?\\b`, 'g')),
);

const matches = (text: string, wordings: readonly string[]) =>
  heard(wordings).some((one) => text.search(one) >= 0);

const without = (text: string, wordings: readonly string[]) =>
  heard(wordings).reduce((said, wording) => said.replace(wording, ' '), text);

/** Whether a text sounds as if a life were in danger, in words that no list has. Until it is loaded, only the list hears. */
export const soundsUrgent = createCell<((text: string) => boolean) | null>(null);

async function loadGuesser(): Promise<void> {
  const [{ guesser, SURE }, { EMERGENCY_GROUPS }, { EMERGENCY_WEIGHTS }] = await Promise.all([
    import('./cries'),
    import('#/data/mood/emergencyGroups'),
    import('#/data/mood/emergencyWeights'),
  ]);
  soundsUrgent.set(guesser(EMERGENCY_GROUPS, EMERGENCY_WEIGHTS, SURE.emergencies));
}

/** Called where a conversation opens, and when somebody begins to search. */
export const prepareForEmergencies = preparation(
  loadGuesser,
  [URGENT, OVER, NOT_MEANT, STORIES, SOLVED, JOKES, MEANWHILE, DENIED],
  heard,
);

/** After these something else is told. */
const BREAK = /[.,;!?]|\b(?:but|pero|while|mientras|because|porque|and (?:now|my)|y (?:ahora|mi))\b/;
const BREAK_OR_AND = new RegExp(`${BREAK.source}|\\b(?:and|y)\\b`);

/** Without a comma: "No respira tiene cita mañana", but not "I fainted when I was a kid". */
const NEXT_SENTENCE =
  /(?<!\b(?:when|where|who|that|if|as|than|cuando|donde|que|si|como)) (?=(?:he|she|i|we|they) (?:was|were|had|has|have|used)\b|(?:estaba|estabamos|iba|tengo|tiene|tenia)\b)/;

const TAKES_BACK = [OVER, NOT_MEANT, STORIES];

const FILLERS =
  /\b(it|that|this|was|is|i|we|he|she|a|an|the|of|in|part|great|did|saw|watched|eso|esto|fue|era|es|un|una|el|la|en|de|vi|hice|para|quiero)\b/g;

/** Whether a clause has nothing of its own to tell: "that was last year", but not "he had an appointment yesterday". */
const onlyTakesBack = (clause = '') => !/\w/.test(TAKES_BACK.reduce(without, clause).replace(FILLERS, ' '));

/** "A man is drowning", but not "a car hit my son". */
const ABOUT_STRANGERS =
  /^ ?(al final|(a )?(an?|una?|(the|el|la) (man|woman|guy|girl|boy|mother|father|doctor|hombre|mujer|madre|padre|chic[oa]|medico)))\b(?!.* (my|me|us|our|mi|nos|nuestr[oa])\b)/;

/**
 * Whether one sign of danger holds. What takes it back stands in the same clause, or alone beside it ("hace diez años, me dio
 * un infarto"). What is told besides takes nothing back: "My son is choking, he was watching a movie".
 */
function holds(text: string, start: number, end: number): boolean {
  const before = text.slice(0, start);
  const [earlier, later] = [before.split(BREAK_OR_AND), text.slice(end).split(BREAK_OR_AND)];
  const beginning = earlier.at(-1)!;
  const rest = later[0]!.split(NEXT_SENTENCE)[0]!;
  const beside = [earlier.at(-2), later[1]].filter(onlyTakesBack);
  const clause = [beginning + text.slice(start, end) + rest, ...beside].join(', ');
  // A story goes on after "and": "En la serie se desmaya y no respira".
  const story = ABOUT_STRANGERS.test(clause) ? before : before.split(BREAK).at(-1)!;
  return (
    !TAKES_BACK.some((words) => matches(clause, words)) &&
    !matches(story, STORIES) &&
    !matches(beginning + text.slice(start), SOLVED)
  );
}

function isUrgent(said: string): boolean {
  if (matches(said, JOKES)) return false;
  const text = without(said, MEANWHILE);
  return heard(URGENT).some((wording) =>
    [...text.matchAll(wording)].some(({ index, 0: sign }) => holds(text, index, index + sign.length)),
  );
}

const ANIMAL =
  /\b(perr(o|a|it[oa])s?|gat(o|a|it[oa])s?|cachorr[oa]s?|conej[oa]s?|hamster|loro|mascota|dogs?|pupp(y|ies)|cats?|kittens?|rabbit|bunny|parrot|pet)\b/;

/** "My dog bit me" isn't about the dog, but "my cat ate a lily, what do I do?" is about the cat. */
const PERSON = anyWord(
  'bit|bitten|bites|mord\\w+|atac\\w+|attack\\w*|me (duele|siento|he|estoy|falta)|estoy|im|ive',
  'i (am|was|got|feel|cant)',
  '(mi|la|el|un|una) (\\w+ )?(hij|nin|nen|bebe|padre|madre|papa|mama|abuel|marido|mujer|espos|herman|amig|vecin|senor)\\w*',
  'my (\\w+ )?(son|daughter|kid|child|baby|toddler|dad|mum|mom|nan|gran\\w*|husband|wife|brother|sister|friend|neighbou?r)s?',
);

/** Whoever worries about their cat speaks of themselves, too. */
const WORRIED =
  /\b(?:estoy|im|i am) (?:\w+ )?(?:preocupad[oa]|asustad[oa]|nervios[oa]|desesperad[oa]|worried|scared|panicking|freaking out)/g;

/** Whether somebody writes about an animal: any, or one of these names. */
export function isAboutAnimal(said: Said, names: readonly string[] = []): boolean {
  const text = normalised(said).replace(WORRIED, ' ');
  return (ANIMAL.test(text) || names.some((name) => hasWord(text, name))) && !PERSON.test(text);
}

/**
 * Whose life is in danger, by what somebody writes: a person's, an animal's, or nobody's. It is for conversations, where
 * somebody expects an answer.
 */
export function whoIsInDanger(said: Said): 'person' | 'animal' | null {
  const whole = normalised(said);
  const text = without(whole, DENIED);
  const words = text === whole ? said : text;
  if (!isUrgent(text) && !(words && soundsUrgent.peek()?.(words))) return null;
  return isAboutAnimal(text) ? 'animal' : 'person';
}

/** Whether the emergency number belongs beside the words, whatever an AI may answer, or if none does. */
export const needsAmbulance = (said: Said): boolean => whoIsInDanger(said) === 'person';

const DID_IT_THEMSELVES =
  /\b(me (lo |la |los |las )?(he |acabo de )?(tom|trag|beb|com|cort|inyect|pinch|pus|puest|met|clav)\w*|(he|yo) (tom|trag|beb|com|inger)\w+|bebi|ingeri|i (have |just |accidentally |\w+ly )*(took|taken|drank|drunk|ate|eaten|swallowed|injected|cut|overdosed|od)|ive|cut my \w+)\b|(^|[.,;!?] ?)(just |accidentally )?(took|drank|ate|swallowed|injected)\b/;

const ANOTHER_PERSON = anyWord(
  '(hij|nin|nen|bebe|peque|chic|padre|madre|papa|mama|abuel|suegr|marido|mujer|espos|novi|herman|sobrin|niet|amig|vecin|compan|senor)\\w*',
  'prim[oa]s?|ti[oa]s?|sons?|daughters?|toddler|baby|kids?|child|old|dad|mum|mom|gran\\w*|nan|uncle|aunt',
  'husband|wife|partner|boyfriend|girlfriend|gf|bf|brother|sister|cousin|nephew|niece|friend|mate',
  'roommate|flatmate|neighbou?r|coworker|someone|somebody|he|she|hes|shes|him|her',
  'se (ha|le|esta|trag\\w+|tom\\w+|beb\\w+|com\\w+)',
);

/** What nobody does by accident: "my friend cuts herself", "she said goodbye and isn't answering". */
const OF_THEIR_OWN_WILL = anyWord(
  'me (quiero |voy a )?(mat|mor)\\w+|(my|him|her)self|themselves|cutting|cuts|cortes',
  '(gun|pistola) (in|en)|(dont|no) \\w+( \\w+){0,3} ambulanc\\w+|goodbye|note|jump\\w*',
  'se (corta|esta cortando|hace|mat\\w+|ahorc\\w+|colg\\w+|suicid\\w+)',
  '(cortar|hacer|matar|ahorcar|colgar|tirar)se|desped\\w+|despid\\w+|carta|nota|salt\\w+',
);

/**
 * The cry for help in what is said in a conversation. Where another person's life is in danger, the emergency number is
 * enough: "toddler drank bleach" isn't about wanting to die. It is also enough where the cry is only guessed.
 */
export function cryInTalk(said: Said): Worry | null {
  const worry = worryIn(said);
  if (!worry || !needsAmbulance(said)) return worry;
  const text = normalised(said);
  if (OF_THEIR_OWN_WILL.test(text)) return worry;
  if (worry.isGuess) return null;
  const { flags } = detectCrisisRiskSync(said);
  const isOfAnother = ANOTHER_PERSON.test(text) && !DID_IT_THEMSELVES.test(text);
  return isOfAnother && !flags.ideation && !flags.hurt ? null : worry;
}
