import { isRecord, oneOf, readText, textList, textOr } from '#/core/read';
import { SERVICE_CATALOG, serviceByKey } from '#/data/household/services';
import { pick, pickText } from '#/i18n/pick';
import { asData, BRIEFLY, GEMINI_PRESET, promptCall } from '../ask';
import { askAbout, fact } from '../facts';
import { inAppLanguage, jsonPrompt } from '../jsonPrompt';
import { URGENCIES, type Urgency, urgencyKeys } from './vehicles';

const THINKING = { ...GEMINI_PRESET, thinkingBudget: 512 };

// ---------- whom to call ----------

export type ServiceNeedDiagnosis = {
  categoryKey: string | null;
  categoryLabel: string | null;
  /** What to type into a map to find somebody nearby. */
  query: string | null;
  summary: string;
  urgency: Urgency;
  whatToCheck: string[];
  whatToAsk: string[];
  costNote: string;
  diy: boolean;
  safety: string | null;
  disclaimer: string;
};

const SYS_SERVICE_DIAGNOSIS = () =>
  jsonPrompt({
    task: pick(
      'Ayudas a quien tiene un problema en casa a saber a quién llamar: eliges la categoría de servicio que mejor encaja y le preparas para la llamada.',
      'You help someone with a problem at home know whom to call: you pick the service category that fits best and prepare them for the call.',
    ),
    answer: {
      categoryKey: pick(
        'una de las claves de la lista, tal cual; null si ninguna encaja',
        'one of the keys in the list, as it stands; null when none fits',
      ),
      summary: pick('qué parece ser, en una o dos frases', 'what it likely is, in one or two sentences'),
      urgency: urgencyKeys(),
      whatToCheck: [
        pick(
          'hasta 5 cosas que puede mirar sin riesgo antes de llamar',
          'up to 5 things they can safely check before calling',
        ),
      ],
      whatToAsk: [pick('hasta 5 preguntas para el profesional', 'up to 5 questions for the professional')],
      costNote: pick(
        'de qué depende el precio y, si lo sabes, un margen orientativo',
        'what the price depends on and, where you know it, an orientative range',
      ),
      diy: pick(
        'true si puede arreglarlo sin profesional, si no false',
        'true when no professional is needed, else false',
      ),
    },
    rules: [
      inAppLanguage(),
      pick(
        'Nunca mandes abrir un cuadro eléctrico, una instalación de gas o subir a un tejado.',
        'Never tell them to open a fuse box or a gas installation, or to climb onto a roof.',
      ),
    ],
  });

const _defaultServiceDisclaimer = () =>
  pick(
    'Esto es una orientación generada por IA para ayudarte a saber a quién acudir, no una valoración profesional. Confirma siempre con un profesional cualificado antes de decidir.',
    'This is AI-generated guidance to help you know who to call, not a professional assessment. Always confirm with a qualified professional before deciding.',
  );

const _serviceCatalogPromptList = () =>
  SERVICE_CATALOG.map(
    ({ key, label, desc }) => `- ${key}: ${pickText(label) || key}${desc ? ` (${pickText(desc)})` : ''}`,
  ).join('\n');

function readNeed(answer: unknown): ServiceNeedDiagnosis | null {
  if (!isRecord(answer)) return null;
  // Null for a category that the model has made up.
  const service = serviceByKey(readText(answer.categoryKey));
  const summary = textOr(answer.summary);
  const whatToCheck = textList(answer.whatToCheck, 5);
  if (!service && !summary && !whatToCheck.length) return null;
  const urgency = oneOf(answer.urgency, URGENCIES, 'soon');
  return {
    categoryKey: service?.key ?? null,
    categoryLabel: service && pickText(service.label),
    query: service && pickText(service.query),
    summary,
    urgency: service?.urgent && urgency === 'watch' ? 'soon' : urgency,
    whatToCheck,
    whatToAsk: textList(answer.whatToAsk, 5),
    costNote: textOr(answer.costNote),
    diy: answer.diy === true,
    safety: service?.safety ? pickText(service.safety) : null,
    disclaimer: _defaultServiceDisclaimer(),
  };
}

/** Who can help with a problem at home. Null without a problem or a useful answer; never fails. */
export async function aiDiagnoseServiceNeed(asked: {
  problem?: unknown;
  region?: unknown;
}): Promise<ServiceNeedDiagnosis | null> {
  const [problem, region] = [readText(asked.problem), readText(asked.region)];
  if (!problem) return null;
  return promptCall({
    ...THINKING,
    system: SYS_SERVICE_DIAGNOSIS(),
    prompt: [
      pick(
        'Categorías de servicio disponibles (elige la clave que mejor encaje):',
        'Available service categories (pick the best-matching key):',
      ),
      _serviceCatalogPromptList(),
      `${pick('La persona dice', 'The person says')}:\n${asData(problem)}`,
      region &&
        pick(
          `Está en ${region} (úsalo para la nota de coste si es relevante).`,
          `They are in ${region} (use it for the cost note if relevant).`,
        ),
      pick(
        'Dime la mejor categoría, qué parece ser, la urgencia, qué revisar primero, qué preguntar al profesional, una nota de coste orientativa, y si es para hacerlo uno mismo.',
        'Tell me the best category, what it likely is, the urgency, what to check first, what to ask the professional, an orientative cost note, and whether it is DIY.',
      ),
    ]
      .filter(Boolean)
      .join('\n'),
    maxTokens: 1600,
    read: readNeed,
  });
}

// ---------- what to write to them ----------

export type ServiceRequestDraft = { subject: string; message: string };

const SYS_SERVICE_REQUEST = () =>
  jsonPrompt({
    task: pick(
      'Escribes el mensaje con el que una persona pide ayuda a un profesional del hogar: claro, amable y listo para enviar.',
      'You write the message with which a person asks a home professional for help: clear, kind and ready to send.',
    ),
    answer: {
      subject: pick('80 caracteres como mucho', 'at most 80 characters'),
      message: pick(
        'de 3 a 6 frases: qué pasa, desde cuándo si se dice, qué necesita, y que pregunta disponibilidad y presupuesto',
        '3 to 6 sentences: what is wrong, since when where it is said, what they need, asking for availability and a quote',
      ),
    },
    rules: [
      inAppLanguage(),
      pick(
        'En primera persona. Sin huecos por rellenar ni datos que no te han dado.',
        'In the first person. No blanks to fill in, nothing you were not given.',
      ),
    ],
  });

/** A message to send to a professional. Null with nothing to ask for or no answer; never fails. */
export async function aiDraftServiceRequest(asked: {
  problem?: unknown;
  categoryLabel?: unknown;
  details?: unknown;
  region?: unknown;
}): Promise<ServiceRequestDraft | null> {
  const { problem, categoryLabel, details, region } = asked;
  if (!readText(problem) && !readText(details)) return null;
  return promptCall({
    ...THINKING,
    ...BRIEFLY,
    system: SYS_SERVICE_REQUEST(),
    prompt: askAbout(
      [
        fact(pick('Servicio que necesito', 'Service needed'), categoryLabel),
        fact(pick('Problema', 'Problem'), problem),
        fact(pick('Detalles extra míos', 'Extra details from me'), details),
        fact(pick('Mi zona', 'My area'), region),
      ],
      pick(
        'Redacta el mensaje de contacto que puedo enviar a un profesional.',
        'Draft the contact message I can send to a professional.',
      ),
    ),
    maxTokens: 900,
    read: (answer) => {
      const said = isRecord(answer) ? answer : {};
      const message = readText(said.message);
      const topic = textOr(categoryLabel, pick('Solicitud de servicio', 'Service request'));
      return message ? { subject: textOr(said.subject, topic, 80), message } : null;
    },
    otherwise: () => null,
  });
}
