/*
 * Asks the model what a symptom of a vehicle may mean and reads the answer into causes, urgency,
 * actions and a cost range. The question is put together from what is known of the vehicle, with
 * gaps left out or named as unknown. The reader replaces unusable fields by cautious middle
 * values, but needs at least one cause or action. The currency of the question is handed on to the
 * reader, which uses it when the answer names none.
 */
import { isRecord, oneOf, readList, readText, recordOr, round, textList, textOr } from '#/core/read';
import { fold } from '#/core/text';
import { pick } from '#/i18n/pick';
import { readPositive } from '#/rules/money/amount';
import type { Vehicle } from '#/rules/vehicles/record';
import { GEMINI_PRESET, promptCall } from '../ask';
import { askAbout, fact } from '../facts';
import { inAppLanguage, jsonPrompt, oneOfKeys } from '../jsonPrompt';

// Keys that stay as they are in every language.
const LIKELIHOODS = ['alta', 'media', 'baja'] as const;
/**
 * From light to serious; an answer outside the list is read as "moderada".
 */
const SEVERITIES = ['leve', 'moderada', 'grave'] as const;
export const URGENCIES = ['now', 'soon', 'watch'] as const;
export type Urgency = (typeof URGENCIES)[number];

export type VehicleDiagnosis = {
  causes: {
    name: string;
    likelihood: (typeof LIKELIHOODS)[number];
    severity: (typeof SEVERITIES)[number];
  }[];
  urgency: Urgency;
  /** What to check or do. */
  actions: string[];
  /**
   * Whole amounts with low never above high; both are 0 when the answer gave no usable amount.
   */
  costRange: { low: number; high: number; currency: string };
  diy: boolean;
  disclaimer: string;
};

/**
 * The keys with their meaning beside them. The explanation is needed because the keys stay English
 * even when the rest of the prompt is Spanish.
 */
export const urgencyKeys = (): string =>
  `${oneOfKeys(URGENCIES)} ${pick(
    '(now: no puede esperar; soon: en estos días; watch: vigilar)',
    '(now: can’t wait; soon: within days; watch: keep an eye on it)',
  )}`;

const SYS_VEHICLE_DIAGNOSIS = () =>
  jsonPrompt({
    task: pick(
      'Orientas a quien nota algo raro en su vehículo, como un mecánico de confianza: lo probable primero, sin alarmar y sin vender reparaciones.',
      'You give orientation to someone who notices something odd about their vehicle, like a mechanic they trust: the likely first, without alarm and without selling repairs.',
    ),
    answer: {
      causes: [
        {
          name: pick('la causa, en pocas palabras', 'the cause, in a few words'),
          likelihood: oneOfKeys(LIKELIHOODS),
          severity: oneOfKeys(SEVERITIES),
        },
      ],
      urgency: urgencyKeys(),
      actions: [pick('qué revisar o hacer, en orden', 'what to check or do, in order')],
      costRange: {
        low: pick('número', 'a number'),
        high: pick('número', 'a number'),
        currency: pick('la moneda pedida', 'the currency asked for'),
      },
      diy: pick(
        'true si puede arreglarlo sin taller, si no false',
        'true when it can be fixed without a garage, else false',
      ),
      disclaimer: pick(
        'una frase: es una orientación, no un diagnóstico profesional',
        'one sentence: this is orientation, not a professional diagnosis',
      ),
    },
    rules: [
      inAppLanguage(),
      pick('4 causas y 5 acciones como mucho.', 'At most 4 causes and 5 actions.'),
      pick(
        'Frenos, dirección, humo, olor a combustible, temperatura en rojo o presión de aceite: la urgencia es "now" y la primera acción, parar en lugar seguro y no seguir.',
        'Brakes, steering, smoke, a smell of fuel, temperature in the red or oil pressure: the urgency is "now" and the first action is to stop in a safe place and drive no further.',
      ),
    ],
  });

/**
 * Used when the answer brings no disclaimer, so a diagnosis is never shown without one. It is a
 * function so that the language is picked at the time of reading.
 */
const _defaultDiagDisclaimer = () =>
  pick(
    'Esto es una estimación orientativa generada por IA, no un diagnóstico profesional. Acude a un mecánico de confianza para una revisión real antes de tomar decisiones.',
    'This is a rough estimate by an AI, not a professional diagnosis. See a trusted mechanic for a real inspection before making decisions.',
  );

const wholeAmount = (value: unknown) => round(readPositive(value));

/**
 * Cleans the answer, or gives null when it is no record or holds neither causes nor actions. An
 * urgency or a price alone isn't enough.
 */
function readDiagnosis(answer: unknown, currency: string): VehicleDiagnosis | null {
  if (!isRecord(answer)) return null;
  const causes = readList(
    answer.causes,
    ({ name, likelihood, severity }) => {
      // A cause needs a name. Without a usable likelihood or severity it still counts and takes
      // the middle value of each list.
      const cause = readText(name);
      return cause
        ? {
            name: cause,
            likelihood: oneOf(likelihood, LIKELIHOODS, 'media'),
            severity: oneOf(severity, SEVERITIES, 'moderada'),
          }
        : null;
    },
    4,
  );
  // The prompt asks for at most 5 actions and 4 causes; the same limits are applied here in case
  // the model gives more.
  const actions = textList(answer.actions, 5);
  if (!causes.length && !actions.length) return null;
  const range = recordOr(answer.costRange);
  // Sorted by Math.min and Math.max below, as the model may swap them: low 300 and high 120 become
  // 120 to 300. A missing bound counts as 0, so a lone high of 200 gives 0 to 200.
  const bounds = [wholeAmount(range.low), wholeAmount(range.high)];
  // The urgency goes through fold before it is compared, and anything unknown becomes "soon",
  // neither alarm nor all-clear. For diy only a real true counts; the text "true" gives false, so
  // nobody is sent to do a repair on a doubtful answer.
  return {
    causes,
    urgency: oneOf(fold(answer.urgency), URGENCIES, 'soon'),
    actions,
    costRange: {
      low: Math.min(...bounds),
      high: Math.max(...bounds),
      currency: textOr(range.currency, currency),
    },
    diy: answer.diy === true,
    disclaimer: textOr(answer.disclaimer, _defaultDiagDisclaimer()),
  };
}

/** What a symptom of a vehicle may mean. Null without a symptom or a useful answer; never fails. */
export async function aiVehicleDiagnosis(asked: {
  vehicle?: Partial<Vehicle> | null;
  symptom?: unknown;
  /** How prices are written. */
  currency?: unknown;
  /** City, region and country. */
  region?: unknown;
  lang?: string;
}): Promise<VehicleDiagnosis | null> {
  // The symptom is the one thing that must be given; without it no request is made. The vehicle
  // may be missing altogether.
  const symptom = readText(asked.symptom);
  if (!symptom) return null;
  const { year, make, model, fuelType, odometer } = recordOr(asked.vehicle) as Partial<Vehicle>;
  // Joins what there is of year, make and model, so a vehicle with only a make is still named by
  // it. With none of the three the model is told that the vehicle is unknown.
  const known = textList([textOr(year), make, model]).join(' ') || pick('desconocido', 'unknown');
  const { value, unit } = recordOr(odometer);
  // Kept apart from the unit so that a missing reading leaves the fact empty instead of sending a
  // bare "km". A reading of 120000 without a unit is sent as "120000 km".
  const reading = readText(value);
  const currency = textOr(asked.currency, '$');
  const region = readText(asked.region);
  // Stays empty without a region, so the sentence about the currency reads on without it.
  const near = region ? pick(` y básate en precios de ${region}`, ` and base it on prices in ${region}`) : '';
  return promptCall({
    ...GEMINI_PRESET,
    system: SYS_VEHICLE_DIAGNOSIS(),
    prompt: askAbout(
      [
        fact(pick('Vehículo', 'Vehicle'), known),
        fact(pick('Odómetro', 'Odometer'), reading && `${reading} ${textOr(unit, 'km')}`),
        fact(pick('Tipo de combustible', 'Fuel type'), fuelType),
        fact(pick('Síntoma / lo que noto', 'Symptom / what I notice'), symptom),
      ],
      pick(
        `Usa ${currency} como moneda para el rango de coste${near}. Dame las causas probables, la urgencia, qué revisar, un rango de coste orientativo, si es para hacerlo uno mismo, y el descargo.`,
        `Use ${currency} as the currency for the cost range${near}. Give me likely causes, urgency, what to check, an orientative cost range, whether it is DIY, and the disclaimer.`,
      ),
    ),
    maxTokens: 900,
    // Wrapped in a function because the reader needs the currency as well as the answer.
    read: (answer) => readDiagnosis(answer, currency),
  });
}
