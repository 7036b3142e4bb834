import { plain } from '#/core/text';
import { isMedicine } from '#/data/health/medicines';
import { getLang } from '#/i18n/language';
import { searchCapabilities } from '#/rules/assistant/capabilities';
import { tellsHardNews, tellsPanic } from '#/rules/mood/hardNews';
import { isGrave, moduleForText } from './moduleFor';

// What the coach answers where no AI does.

/** "Hi", "¿Qué me cuentas?", "What can you do?" */
const OF_COACH =
  /^(hola|buenas|buen(os|as) (dias|tardes|noches)|hi|hello|hey|good (morning|afternoon|evening))\b[^,]{0,8}$|\b(quien eres|que eres|te llamas|que (me )?cuentas|que tal estas|que (puedes|sabes) hacer|un chiste|(who|what) are you|how are you|your name|what can you do|a joke)\b/;

const THANKS =
  /^(ok,? |vale,? |muchas |mil )?(gracias|thanks|thank you|thx|adios|hasta (luego|manana)|bye|good ?night)\b[^?]{0,20}$/;

/** A question, or something that is to be done: it isn't enough to note it down. "Qué día" and "what a week" ask nothing. */
const ASKS =
  /[?¿]|^(que(?! (dia|noche|semana|lunes|mal|pereza|rabia|asco|pena|horror|triste|dur[oa]|vaci[oa]|silencio)\b)|cual|cuant[oa]s?|cuando|donde|como|how|what(?! an?\b)|when|where|which|whats|whens|did i|do i|should i|can i|am i|(can|could|would) (yo)?u|me puedes|puedes|podrias)\b|^(por favor,? |please,? )?((apunta|anota|anade|agrega|pon|registra|borra|quita|cancela|haz|da)(me|lo|la)?|recuerdame|avisame|ayudame|muestrame|ensename|abre|quiero|necesito|gaste|he gastado|add|log|note|put|remind|delete|remove|cancel|make|give me|help me|show|open|i want|i need|i spent)\b/;

const REMINDER = /\b(recordatorios?|recuerdame|avisame|remind(er|ers)?)\b/;

/** A broken bone, a dose taken twice, a blood sugar of 300: a doctor has to know, though it calls for no ambulance. */
const FOR_DOCTOR =
  /\b(me (he )?(roto|rompi|parti|partido|fracture|fracturado|dislocado)|(broke|broken|fractured|dislocated) my|(necesito|need) (puntos|stitches))\b(?! (el )?(corazon|heart|movil|telefono|phone|laptop|streak|racha|promise|diet|dieta))|\b(azucar|glucosa|glucemia|sugar|glucose)\b.* [3-9]\d\d\b/;
const TWICE = /\b(dos veces|(el )?doble|twice|double)\b/;

/** Of who only tells something, these help with what they tell. */
const HELPFUL: readonly string[] = ['Breathing', 'Sleep', 'Therapy'];

/** Whoever speaks of a meeting or an alarm only needs these for what is still to come. */
const FOR_PLANS: readonly string[] = ['Agenda', 'Reminders', 'Work'];
const AHEAD =
  /\b(manana|tomorrow|tengo|tenemos|i have|ive got|we have|(el|este|on|next|this) (lunes|martes|miercoles|jueves|viernes|sabado|domingo|(mon|tues|wednes|thurs|fri|satur|sun)day))\b/;

/** Only an AI answers there, or a question about a husband seldom means it. */
const UNFIT: readonly string[] = [
  'AIAssistant',
  'AIWizard',
  'CoupleFinance',
  'Counter',
  'SmartCapture',
  'Species',
  'VehicleDiagnosis',
];

/** What the search finds below this is a guess. */
const SURE = 0.35;

type Alone = {
  says: 'grave' | 'hello' | 'thanks' | 'doctor' | 'place' | 'near' | 'low' | 'noted';
  /** The screen to offer with it. */
  route: string | null;
};

/** Hard news in words that no list has: told plainly, or perhaps hinted at. */
export type Heard = 'plainly' | 'perhaps' | null;

/**
 * What to say to these words, or to a face alone. Hard news come before any screen. Where they are only guessed at, the answer
 * also suits a broken printer: it thanks for the words, and is sorry for nothing.
 */
export function answerAlone(
  said: string,
  { isLow = false, heard = null }: { isLow?: boolean; heard?: Heard },
  isThere: (route: string) => boolean,
): Alone {
  const text = plain(said);
  if (tellsHardNews(said)) return { says: 'grave', route: 'Journal' };
  if (FOR_DOCTOR.test(text) || (TWICE.test(text) && isMedicine(said)))
    return { says: 'doctor', route: 'Nearby' };
  if (heard === 'plainly') return { says: 'grave', route: 'Journal' };
  if (tellsPanic(said)) return { says: 'low', route: 'Breathing' };
  // "The scan was clear", "Dani cried at the cartoon": such words alone are no reason to be sorry.
  if (heard === 'perhaps' || isGrave(said)) return { says: 'noted', route: 'Journal' };
  if (THANKS.test(text)) return { says: 'thanks', route: null };
  if (OF_COACH.test(text)) return { says: 'hello', route: 'ModulosTab' };
  // Nothing is ticked by telling it here.
  if (isMedicine(said)) return { says: 'place', route: 'Meds' };
  if (REMINDER.test(text)) return { says: 'place', route: 'Reminders' };
  const mayOpen = (route: string) => !UNFIT.includes(route) && isThere(route);
  const [best] = searchCapabilities(said, getLang(), mayOpen);
  const found = best && best._score >= SURE ? best : null;
  const near = moduleForText(said, mayOpen);
  if (ASKS.test(text)) {
    const asked = found ?? near;
    return asked ? { says: 'place', route: asked.route } : { says: 'hello', route: 'ModulosTab' };
  }
  // Whoever feels bad and says why wants to be heard. A minute of breathing is for a face alone, or for nerves.
  if (isLow)
    return text && found?.route !== 'Breathing'
      ? { says: 'noted', route: 'Journal' }
      : { says: 'low', route: 'Breathing' };
  if (found && HELPFUL.includes(found.route)) return { says: 'place', route: found.route };
  return near && (!FOR_PLANS.includes(near.route) || AHEAD.test(text))
    ? { says: 'near', route: near.route }
    : { says: 'noted', route: 'Journal' };
}
