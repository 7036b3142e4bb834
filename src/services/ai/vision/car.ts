/*
 * Reads two things from photos of a car's dashboard: the warning light that is on, and the total
 * distance driven. Each has its own prompt and its own reader, and both go through `lookAt`. The
 * readers don't take the model's word as it comes: a light can be raised to critical by a local
 * rule, and unclear severities and units get a default. An answer without the essential value
 * gives null.
 */
import { oneOf, readNumber, readText, round } from '#/core/read';
import { fold } from '#/core/text';
import { pick } from '#/i18n/pick';
import { isStopLight } from '#/rules/vehicles/danger';
import { inAppLanguage, jsonPrompt } from '../jsonPrompt';
import { lookAt, type Photo } from './look';

/**
 * The result type is derived from this list, and an answer is matched against it. The prompt
 * spells the same words out by hand, so a change here has to be made there too.
 */
const SEVERITIES = ['critical', 'warning', 'info'] as const;

/**
 * `light` and `meaning` are never both null; either may be.
 */
export type DashboardLightScan = {
  light: string | null;
  meaning: string | null;
  severity: (typeof SEVERITIES)[number];
  action: string | null;
};

export const DASH_LIGHT_PROMPT = () =>
  jsonPrompt({
    task: pick(
      'Eres mecánico. Identifica el testigo encendido en este cuadro de mandos y di qué hacer. Si hay varios, el más urgente.',
      'You are a mechanic. Identify the light that is on in this dashboard and say what to do. If there are several, the most urgent one.',
    ),
    answer: {
      light: pick('el nombre del testigo, o null', 'the name of the light, or null'),
      meaning: pick(
        'qué significa, en una o dos frases, o null',
        'what it means, in one or two sentences, or null',
      ),
      severity: pick(
        '"critical" si hay que parar ya, "warning" si hay que revisarlo pronto, "info" si solo informa',
        '"critical" when one must stop now, "warning" when it needs a check soon, "info" when it only informs',
      ),
      action: pick('qué hacer ahora, en una frase, o null', 'what to do now, in one sentence, or null'),
    },
    rules: [inAppLanguage()],
  });

export const scanDashboardLight = (photo: Photo): Promise<DashboardLightScan | null> =>
  lookAt(photo, {
    prompt: DASH_LIGHT_PROMPT(),
    maxTokens: 500,
    read: (answer) => {
      const [light, meaning] = [readText(answer.light), readText(answer.meaning)];
      // A severity or an action alone doesn't say which light is meant, so it isn't a result.
      if (!light && !meaning) return null;
      const action = readText(answer.action);
      // Also reads "Crítico": a light that means "stop" must not be shown as one that can wait.
      const said = fold(answer.severity);
      // Either source is enough: the model's own word, or the local rule applied to the texts. The
      // rule can only raise the severity. A light the model calls "info" becomes critical when
      // `isStopLight` recognises it, but a "critical" is never lowered.
      const isCritical = said.startsWith('critic') || isStopLight(light, meaning, action);
      // A missing or unknown word, such as "urgent", becomes "warning", so a light of unclear
      // weight isn't shown as mere information.
      return {
        light,
        meaning,
        severity: isCritical ? 'critical' : oneOf(said, SEVERITIES, 'warning'),
        action,
      };
    },
  });

export type OdometerReading = { value: number; unit: 'km' | 'mi' };

export const ODOMETER_PROMPT = () =>
  jsonPrompt({
    task: pick(
      'Lee el cuentakilómetros total de este cuadro de mandos, no el parcial del viaje.',
      'Read the total odometer of this dashboard, not the trip meter.',
    ),
    answer: {
      value: pick('número entero, o null si no se lee', 'a whole number, or null when it can’t be read'),
      unit: pick('"km" o "mi"', '"km" or "mi"'),
    },
  });

export const readOdometer = (photo: Photo): Promise<OdometerReading | null> =>
  lookAt<OdometerReading>(photo, {
    prompt: ODOMETER_PROMPT(),
    maxTokens: 200,
    read: (answer) => {
      // In "120.500" the point separates thousands.
      const value = readNumber(answer.value, { thousands: true });
      // Only "mi", in upper or lower case, means miles; a missing unit or any other text counts as
      // kilometres.
      const unit = readText(answer.unit)?.toLowerCase() === 'mi' ? 'mi' : 'km';
      // Compared with null and not tested for truth, so a reading of 0 is kept.
      return value === null ? null : { value: round(value), unit };
    },
  });
