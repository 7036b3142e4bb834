/*
 * Asks the AI for up to four ideas for days off and keeps the answer under a name built from the
 * circumstances. A call first settles the language, then reads the person's limits, since these
 * belong both to the name of the kept answer and to the prompt. The prompt is a row of optional
 * sentences, where whatever is unknown yields an empty text and is filtered out. The day count,
 * the weather choice and the signature of tastes are exported because the full-day plan uses the
 * same ones.
 */
import { clamp, oneOf, readNumber, readText, recordOr, round, textList } from '#/core/read';
import { isEN } from '#/i18n/language';
import { hasInterests, type InterestProfile, interestsPromptLine } from '#/rules/freeday/interests';
import { SPEND_TIERS, type SpendTier } from '#/rules/freeday/plan';
import { isBadWeather, type WeatherHint } from '#/rules/freeday/weather';
import { GEMINI_PRESET, promptCall } from '../ask';
import { cachedFreeIdeas, freeIdeasSlot } from '../caches';
import { askAbout } from '../facts';
import { inAppLanguage, jsonPrompt, type Say, sayIn } from '../jsonPrompt';
import { heedLimits, limitsFact } from '../person';

export type FreeDaysInput = {
  days?: unknown;
  startISO?: unknown;
  weatherHint?: Partial<WeatherHint> | null;
  /** How freely money can be spent. */
  tier?: SpendTier | null;
  interests?: InterestProfile;
  isEN?: boolean;
};

/**
 * Missing, unreadable and zero counts all become 1 through the "|| 1", and the clamp holds the
 * rest between 1 and 14: 20 gives 14, and 0.3 rounds to 0 and is lifted to 1.
 */
export const countDays = (days: unknown): number => clamp(round(readNumber(days) || 1), 1, 14);

/** What the tastes add to the name of a kept answer. */
export const tastesSig = (interests?: InterestProfile): string =>
  interests && hasInterests(interests) ? JSON.stringify(interests) : '';

/** What the weather asks for; nothing where it is unknown or of no matter. */
export function forWeather(
  hint: FreeDaysInput['weatherHint'],
  texts: Record<'bad' | 'hot' | 'cold' | 'nice', string>,
): string {
  // Bad weather is tested before the kind, so it wins whatever the kind says. A kind other than
  // the three below gives an empty text, which the callers filter out of their prompts.
  if (isBadWeather(hint)) return texts.bad;
  const kind = hint?.kind;
  return kind === 'hot' || kind === 'cold' || kind === 'nice' ? texts[kind] : '';
}

const SYS_FREEIDEAS = (say: Say) =>
  jsonPrompt(
    {
      task: say(
        'Das ideas para días libres a quien quiere disfrutarlos: concretas, variadas y fáciles de poner en marcha.',
        'You give ideas for days off to people who want to enjoy them: concrete, varied and easy to start.',
      ),
      answer: {
        ideas: [
          say('una idea, en una frase corta; cuatro en total', 'one idea, in a short sentence; four in all'),
        ],
      },
      rules: [
        say(
          'Las ideas sirven para los días, el tiempo y el dinero que se dicen. No inventes locales, eventos ni precios.',
          'The ideas suit the days, the weather and the money that are given. Invent no venues, events or prices.',
        ),
        heedLimits(say),
        inAppLanguage(say),
      ],
    },
    say,
  );

/**
 * 'negative' and 'tight' share one wording. A missing or unknown level reads as an okay budget, so
 * the sentence about money is never left with a gap.
 */
function moneyPhrase(level: unknown, say: Say): string {
  if (level === 'negative' || level === 'tight')
    return say(
      'este mes el dinero va JUSTO (prioriza planes gratis o baratos)',
      'money is TIGHT this month (favor free/cheap plans)',
    );
  return level === 'roomy'
    ? say('este mes hay margen en el presupuesto', 'budget has room this month')
    : say('el presupuesto va bien', 'budget is okay');
}

/**
 * A tier outside SPEND_TIERS, null included, falls to 'none', whose empty text drops out of the
 * prompt. This line is about what can be spent, apart from the month's level in moneyPhrase, and
 * both can appear in one prompt.
 */
const pocketLine = (tier: unknown, say: Say): string =>
  ({
    broke: say(
      'Bolsillo real: SIN margen para gastar — SOLO ideas gratis.',
      'Real pocket: NO spending room — ONLY free ideas.',
    ),
    tight: say(
      'Bolsillo real: justo — sobre todo ideas gratis o de bajo coste.',
      'Real pocket: tight — mostly free or low-cost ideas.',
    ),
    comfortable: say(
      'Bolsillo real: con margen — mezcla ideas y permite una más cara.',
      'Real pocket: comfortable — mix the ideas and allow one that costs more.',
    ),
    none: '',
  })[oneOf(tier, SPEND_TIERS, 'none' as const)];

/**
 * Joins the sentences with spaces after dropping the empty ones. With days 3, startISO
 * '2030-05-01' and level 'roomy', the English text begins "The user has 3 days off in a row coming
 * up starting 2030-05-01; budget has room this month."
 */
function ideasPrompt(input: FreeDaysInput & { level?: unknown }, say: Say, inEnglish: boolean): string {
  const days = countDays(input.days);
  const off =
    days === 1
      ? say('UN día libre', 'ONE day off')
      : say(`${days} días libres seguidos`, `${days} days off in a row`);
  const start = readText(input.startISO);
  const from = start ? say(` desde el ${start}`, ` starting ${start}`) : '';
  const money = moneyPhrase(input.level, say);
  // Undefined without interests, which the filter below removes together with the request to
  // tailor the ideas.
  const tastes = input.interests && interestsPromptLine(input.interests, inEnglish);
  return [
    say(
      `El usuario tiene ${off} por delante${from}; ${money}. 4 ideas para disfrutar o aprovechar de verdad ese tiempo.`,
      `The user has ${off} coming up${from}; ${money}. 4 ideas to truly enjoy or use that free time.`,
    ),
    forWeather(input.weatherHint, {
      bad: say(
        'Pronóstico para esos días: mal tiempo (lluvia/tormenta/nieve) — prioriza planes BAJO TECHO.',
        'Forecast for those days: bad weather (rain/storm/snow) — favor INDOOR plans.',
      ),
      hot: say(
        'Pronóstico para esos días: mucho calor — prioriza sombra, agua e hidratación.',
        'Forecast for those days: very hot — favor shade, water and hydration.',
      ),
      cold: say(
        'Pronóstico para esos días: frío — prioriza planes acogedores o bajo techo.',
        'Forecast for those days: cold — favor cozy or indoor plans.',
      ),
      nice: say(
        'Pronóstico para esos días: buen tiempo — lucen los planes al aire libre.',
        'Forecast for those days: nice weather — outdoor plans shine.',
      ),
    }),
    pocketLine(input.tier, say),
    tastes && `${tastes} ${say('Ajusta las ideas a estos gustos.', 'Tailor the ideas to these tastes.')}`,
    say(
      'Incluye siempre al menos UNA opción gratis o de bajo coste (parque, sendero, picnic, mercado local).',
      'Always include at least ONE free or low-cost option (park, trail, picnic, local market).',
    ),
  ]
    .filter(Boolean)
    .join(' ');
}

/** Up to four ideas for days off; null when there are none to be had. */
export async function aiFreeDayIdeas(
  input: FreeDaysInput & { /** The month's money. */ level?: unknown } = {},
  { force = false }: { force?: boolean } = {},
): Promise<string[] | null> {
  // An explicit isEN wins, even when it is false; only null or undefined falls back to the app's
  // language. The same choice then sets the prompt, the slot and the language given to the cache.
  const inEnglish = input.isEN ?? isEN();
  const say = sayIn(inEnglish);
  const lang = say('es', 'en');
  const { days, level, startISO, tier } = input;
  // Needed before the slot is named: changed limits must lead to another name, or ideas made under
  // the old ones could come back.
  const limits = await limitsFact(null, say);
  // Of the weather only the kind goes into the name, so a hint that differs in other details still
  // finds the same ideas.
  const asked = { days, level, startISO, tier, weatherKind: input.weatherHint?.kind };
  return cachedFreeIdeas({
    slot: freeIdeasSlot({ ...asked, interestsSig: tastesSig(input.interests) + (limits ?? '') }, lang),
    lang,
    force,
    ask: () =>
      promptCall({
        ...GEMINI_PRESET,
        system: SYS_FREEIDEAS(say),
        prompt: askAbout([limits], ideasPrompt(input, say, inEnglish)),
        maxTokens: 1600,
        // An answer without a single usable idea becomes null rather than an empty list, so
        // callers have one case to check. A request that fails is not turned into null here: it
        // rejects.
        read: (answer) => {
          const ideas = textList(recordOr(answer).ideas, 4);
          return ideas.length ? ideas : null;
        },
      }),
  });
}
