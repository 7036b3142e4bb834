import { fold } from '#/core/text';
import type { CapabilityEntry } from '#/data/assistant/capabilities';
import { isMedicine } from '#/data/health/medicines';
import { getLang } from '#/i18n/language';
import { searchCapabilities } from '#/rules/assistant/capabilities';
import { isGrave, moduleForText } from './moduleFor';

// What the coach answers where no AI does.

/** "Hi", "¿Qué me cuentas?", "What can you do?" */
const OF_COACH =
  /^(hola|buenas|buen(os|as) (dias|tardes|noches)|hi|hello|hey|good (morning|afternoon|evening))\b[^,]{0,8}$|\b(quien eres|que eres|te llamas|que (me )?cuentas|que tal estas|que (puedes|sabes) hacer|un chiste|(who|what) are you|how are you|your name|what can you do|a joke)\b/;

const THANKS =
  /^(ok,? |vale,? |muchas |mil )?(gracias|thanks|thank you|thx|adios|hasta (luego|manana)|bye|good ?night)\b[^?]{0,20}$/;

/** A question, or something that is to be done: it isn't enough to note it down. */
const ASKS =
  /[?¿]|^(que|cual|cuant[oa]s?|cuando|donde|como|how|what|when|where|which|whats|whens|did i|do i|should i|can i|am i|(can|could|would) (yo)?u|me puedes|puedes|podrias)\b|^(por favor,? |please,? )?((apunta|anota|anade|agrega|pon|registra|borra|quita|cancela|haz|da)(me|lo|la)?|recuerdame|avisame|ayudame|muestrame|ensename|abre|quiero|necesito|gaste|he gastado|add|log|note|put|remind|delete|remove|cancel|make|give me|help me|show|open|i want|i need|i spent)\b/;

const REMINDER = /\b(recordatorios?|recuerdame|avisame|remind(er|ers)?)\b/;

/** A broken bone, a dose taken twice, a blood sugar of 300: a doctor has to know, though it calls for no ambulance. */
const FOR_DOCTOR =
  /\b(me (he )?(roto|rompi|parti|partido|fracture|fracturado|dislocado)|(broke|broken|fractured|dislocated) my|(necesito|need) (puntos|stitches))\b(?! (el )?(corazon|heart|movil|telefono|phone|laptop|streak|racha|promise|diet|dieta))|\b(azucar|glucosa|glucemia|sugar|glucose)\b.* [3-9]\d\d\b/;
const TWICE = /\b(dos veces|(el )?doble|twice|double)\b/;

/** Of who only tells something, these help with what they tell. */
const HELPFUL: readonly string[] = ['Breathing', 'Sleep', 'Therapy'];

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
  /** The function of that screen which is meant. */
  entry?: CapabilityEntry;
};

/** What to say to these words, or to a face alone. */
export function answerAlone(said: string, isLow: boolean, isThere: (route: string) => boolean): Alone {
  const text = fold(said).replace(/['’]/g, '');
  if (isGrave(said)) return { says: 'grave', route: 'Journal' };
  if (THANKS.test(text)) return { says: 'thanks', route: null };
  if (OF_COACH.test(text)) return { says: 'hello', route: 'ModulosTab' };
  if (FOR_DOCTOR.test(text) || (TWICE.test(text) && isMedicine(said)))
    return { says: 'doctor', route: 'Nearby' };
  // Nothing is ticked by telling it here.
  if (isMedicine(said)) return { says: 'place', route: 'Meds' };
  if (REMINDER.test(text)) return { says: 'place', route: 'Reminders' };
  const mayOpen = (route: string) => !UNFIT.includes(route) && isThere(route);
  const [found] = searchCapabilities(said, getLang(), mayOpen);
  const near = moduleForText(said, mayOpen);
  if (ASKS.test(text)) {
    const asked = found && found._score >= SURE ? found : near;
    return asked
      ? { says: 'place', route: asked.route, entry: asked }
      : { says: 'hello', route: 'ModulosTab' };
  }
  if (found && !isLow && HELPFUL.includes(found.route))
    return { says: 'place', route: found.route, entry: found };
  if (isLow) return { says: 'low', route: 'Breathing' };
  return near ? { says: 'near', route: near.route, entry: near } : { says: 'noted', route: 'Journal' };
}
