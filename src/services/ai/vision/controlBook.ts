import { isRecord, readText, textList } from '#/core/read';
import { pick } from '#/i18n/pick';
import { asData } from '../ask';
import { inAppLanguage, jsonPrompt } from '../jsonPrompt';
import { askRecord } from './look';

export type RegistroAnalysis = {
  headline: string | null;
  observations: string[];
  recommendations: string[];
};

export const REGISTRO_ANALYSIS_PROMPT = (aggregates: Record<string, unknown>) =>
  `${jsonPrompt({
    task: pick(
      `Eres un asesor administrativo y financiero, claro y práctico. Recibes los totales ya calculados del libro de control ${JSON.stringify(readText(aggregates.name) ?? '')}: son fieles, no inventes ningún número. Analízalo como quien ayuda a llevar el negocio: ingresos, saldo, categorías y tendencia mensual; si es un registro, asistencia y constancia.`,
      `You are a clear, practical administrative and financial advisor. You receive the already computed totals of the control book ${JSON.stringify(readText(aggregates.name) ?? '')}: they are faithful, invent no number. Analyse it as someone who helps to run things: income, balance, categories and monthly trend; for a log, attendance and consistency.`,
    ),
    answer: {
      headline: pick('una frase: cómo va en conjunto', 'one sentence: how it is going overall'),
      observations: [
        pick(
          '3 a 5 observaciones concretas: la tendencia, las categorías que más pesan, la salud del saldo, los meses fuertes y flojos',
          '3 to 5 concrete observations: the trend, the heaviest categories, the health of the balance, strong and weak months',
        ),
      ],
      recommendations: [
        pick(
          '2 a 4 recomendaciones de gestión o de finanzas que se puedan aplicar',
          '2 to 4 actionable management or finance recommendations',
        ),
      ],
    },
    rules: [
      inAppLanguage(),
      pick(
        'Usa la moneda de los datos. Tono cercano y profesional.',
        'Use the currency of the data. Warm but professional.',
      ),
    ],
  })}\n\n${pick('Datos:', 'Data:')} ${asData(aggregates, Number.POSITIVE_INFINITY)}`;

/** Reads the figures of a control book for whoever runs it. */
export async function aiRegistroAnalysis(
  aggregates: unknown,
  { signal }: { signal?: AbortSignal } = {},
): Promise<RegistroAnalysis | null> {
  if (!isRecord(aggregates)) return null;
  return askRecord({
    prompt: REGISTRO_ANALYSIS_PROMPT(aggregates),
    maxTokens: 1800,
    signal,
    read: (answer) => {
      const headline = readText(answer.headline);
      const observations = textList(answer.observations, 6);
      const recommendations = textList(answer.recommendations, 5);
      return headline || observations.length || recommendations.length
        ? { headline, observations, recommendations }
        : null;
    },
  });
}
