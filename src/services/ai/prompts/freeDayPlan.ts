/*
 * Turns one idea for a day off into a timed plan, asking the AI and falling back to a plan made on
 * the device. The candidates are trimmed first, and that same trimmed list is shown in the prompt
 * and later used to check the answer, so a pick can only match something the model was shown. A
 * usable answer is normalized, has its book and podcast checked, and goes through the cache. The
 * fallback is made outside the cache, so a later call can still get a plan from the AI. The result
 * is never null.
 */
import { instead } from '#/core/failure';
import { djb2 } from '#/core/ids';
import { isRecord, listOr, readAmount, readText, round, textOr } from '#/core/read';
import { facts, fold } from '#/core/text';
import { freeDayPlanFallback, type KnownPlace } from '#/rules/freeday/fallback';
import { type FreeDayPlan, normalizeFreeDayPlan } from '#/rules/freeday/plan';
import { asData, GEMINI_PRESET, promptCall } from '../ask';
import { cachedFreePlan, freePlanSlot } from '../caches';
import { inAppLanguage, jsonPrompt, type Say, sayIn } from '../jsonPrompt';
import { heedLimits, limitsFact } from '../person';
import { countDays, type FreeDaysInput, forWeather, tastesSig } from './freeDay';

/** A book, podcast or show that exists. */
export type PickCandidate = {
  /**
   * Nothing here is taken on faith. The title must be text for a candidate to be listed at all,
   * while the other fields are read one by one when the line is written and left out when
   * unreadable.
   */
  title?: unknown;
  by?: unknown;
  url?: unknown;
  year?: unknown;
  rating?: unknown;
  genre?: unknown;
};

export type FreeDayPlanInput = FreeDaysInput & {
  idea?: string;
  places?: readonly KnownPlace[];
  /** What can be spent a day. */
  perDay?: number | null;
  /**
   * The prompt takes USD when this is missing, while the device's plan receives it just as it
   * came.
   */
  currency?: string;
  podcastCandidates?: readonly PickCandidate[];
  bookCandidates?: readonly PickCandidate[];
  /** The user's tastes in a sentence. */
  interestsLine?: unknown;
};

/**
 * The shape asked for here has to stay in step with what normalizeFreeDayPlan reads. Titles and
 * reasons are requested in both languages, the remaining texts in one.
 */
const SYS_FREEPLAN = (say: Say) => {
  const why = {
    whyEs: say('por qué, en español', 'why, in Spanish'),
    whyEn: say('por qué, en inglés', 'why, in English'),
    url: say('el enlace de la lista, o null', 'the link from the list, or null'),
  };
  const title = say('el título, tal cual está en la lista', 'the title, exactly as in the list');
  return jsonPrompt(
    {
      task: say(
        'Conviertes la idea de un día libre en un plan completo, con sus horas, que apetece y se puede hacer.',
        'You turn the idea for a day off into a full plan with its times, one that tempts and can be done.',
      ),
      answer: {
        titleEs: say('título corto, en español', 'short title, in Spanish'),
        titleEn: say('título corto, en inglés', 'short title, in English'),
        summary: say('el día en 1 o 2 frases', 'the day in 1 or 2 sentences'),
        steps: [
          {
            time: 'HH:MM',
            text: say('qué se hace, en una frase; de 4 a 8 pasos', 'what to do, in a sentence; 4 to 8 steps'),
          },
        ],
        costMin: say('número: lo menos que cuesta el día', 'number: the least the day costs'),
        costMax: say('número: lo más que cuesta', 'number: the most it costs'),
        checklist: [
          say('algo que llevar o preparar; 6 como mucho', 'something to take or prepare; 6 at most'),
        ],
        book: { title, author: say('el autor de la lista', 'the author from the list'), ...why },
        listen: {
          kind: say('"podcast" o "playlist"', '"podcast" or "playlist"'),
          title,
          by: say('de quién, según la lista', 'by whom, as in the list'),
          ...why,
        },
        placeNames: [
          say('los sitios del plan, con su nombre exacto', 'the places of the plan, by their exact names'),
        ],
      },
      rules: [
        say(
          'Los sitios, libros y programas salen de las listas que recibes, copiados tal cual. Sin lista de sitios, ninguno por su nombre; sin lista de libros o programas, solo obras conocidas que existen de verdad, sin enlace, o null.',
          'Places, books and shows come from the lists you are given, copied exactly. Without a list of places, none by name; without a list of books or shows, only well-known works that really exist, without a link, or null.',
        ),
        say(
          'El plan cabe en el dinero y el tiempo que se dicen.',
          'The plan fits the money and the weather that are given.',
        ),
        heedLimits(say),
        inAppLanguage(say),
      ],
    },
    say,
  );
};

/** "1. "Walden" · Thoreau · 1854 · ★4.6 · url: https://…" */
export function candLine(candidate: PickCandidate, index: number): string {
  // A year or rating that is missing or 0 leaves no trace in the line. The candidate { title:
  // 'P5', rating: 4.5 } at index 5 gives: 6. "P5" · ★4.5
  const [year, rating] = [readAmount(candidate.year), readAmount(candidate.rating)];
  const url = readText(candidate.url, 200);
  return facts(
    `${index + 1}. "${textOr(candidate.title, '', 90)}"`,
    readText(candidate.by, 60),
    year ? String(round(year)) : null,
    rating ? `★${rating}` : null,
    readText(candidate.genre, 40),
    url && `url: ${url}`,
  );
}

/**
 * Applies to podcasts and books separately, and bounds both the prompt and the titles an answer
 * may name.
 */
const MOST_CANDIDATES = 6;

/**
 * Filtering comes before the cut, so an entry without a title does not take one of the six places.
 * Anything past the sixth is also unknown to onlyKnown, which keeps the model from being credited
 * with a title it never saw.
 */
const candidatesOf = (value: unknown): PickCandidate[] =>
  listOr<PickCandidate>(value)
    .filter(
      (candidate) => isRecord(candidate) && typeof candidate.title === 'string' && candidate.title.trim(),
    )
    .slice(0, MOST_CANDIDATES);

type Known = { places: readonly KnownPlace[]; podcasts: PickCandidate[]; books: PickCandidate[] };

/** Without its address: where the user is stays on the phone. */
function placeLine({ name, rating, priceLevel }: KnownPlace, say: Say): string {
  // Testing the type rather than the value lets a 0 through; the false of a missing number is
  // skipped by facts. A place 'Prado' with rating 4.5 and priceLevel 2 becomes "- Prado · rating
  // 4.5 · price 2/4" in English.
  const more = facts(
    typeof rating === 'number' && `${say('valoración', 'rating')} ${rating}`,
    typeof priceLevel === 'number' && `${say('precio', 'price')} ${priceLevel}/4`,
  );
  return `- ${facts(textOr(name, '', 80), more)}`;
}

function planPrompt(
  input: FreeDayPlanInput,
  { places, podcasts, books }: Known,
  limits: string | null,
  say: Say,
): string {
  const days = countDays(input.days);
  const { currency = 'USD', perDay } = input;
  const [start, tier, tastes] = [
    readText(input.startISO),
    readText(input.tier),
    readText(input.interestsLine, 300),
  ];
  // An empty list yields no lines at all, so that its header and its rule disappear with it once
  // spread. Otherwise the prompt would forbid everything outside a list that is not there.
  const list = (header: string, lines: readonly string[], rule = '') =>
    lines.length ? [header, asData(lines.join('\n')), rule] : [];
  // A perDay of 0 is a real amount and is printed; null and undefined give nothing. The amount is
  // attached to the budget tier, so it does not appear when there is no tier.
  const amount =
    typeof perDay === 'number'
      ? say(
          ` (unos ${round(perDay)} ${currency} disponibles al día)`,
          ` (about ${round(perDay)} ${currency} available per day)`,
        )
      : '';
  // One fact a line, with the empty ones filtered out at the end. Places are limited to the first
  // eight, and having none is said outright, so that the model does not name venues of its own.
  return [
    `${say('Idea para el día libre', 'Free day idea')}: "${textOr(input.idea, '', 120)}".`,
    start && `${say('Fecha', 'Date')}: ${start}.`,
    days > 1 && say(`Son ${days} días seguidos.`, `It spans ${days} days in a row.`),
    ...(places.length
      ? list(
          say(
            'Sitios REALES disponibles (usa SOLO estos, tal cual):',
            'REAL places available (use ONLY these, verbatim):',
          ),
          places.slice(0, 8).map((place) => placeLine(place, say)),
        )
      : [
          say(
            'No hay sitios concretos disponibles: planifica el día sin locales específicos.',
            'No concrete places available: plan the day without specific venues.',
          ),
        ]),
    forWeather(input.weatherHint, {
      bad: say(
        'Tiempo ese día: malo (lluvia/tormenta/nieve) — el plan ENTERO, bajo techo.',
        'Weather that day: bad (rain/storm/snow) — the WHOLE plan indoors.',
      ),
      hot: say(
        'Tiempo ese día: mucho calor — sombra, agua y pausas para hidratarse.',
        'Weather that day: very hot — shade, water and hydration breaks.',
      ),
      cold: say(
        'Tiempo ese día: frío — plan acogedor o bajo techo.',
        'Weather that day: cold — cozy or indoor plan.',
      ),
      nice: say(
        'Tiempo ese día: bueno — bienvenido el aire libre.',
        'Weather that day: nice — outdoors welcome.',
      ),
    }),
    tier && `${say('Nivel de gasto', 'Budget tier')}: ${tier}${amount}.`,
    limits,
    ...list(
      say(
        'Candidatos REALES para "listen" (podcasts o programas), ya ordenados:',
        'REAL "listen" candidates (podcasts or shows), already ranked:',
      ),
      podcasts.map(candLine),
      say(
        '"listen" sale de esta lista: copia su título y su autor tal cual, y su url en "url". Prohibido recomendar otra cosa; si ninguno encaja, "listen" es null.',
        'The "listen" pick comes from this list: copy its title and its by exactly, and its url into "url". Recommending anything else is forbidden; when none fits, "listen" is null.',
      ),
    ),
    ...list(
      say('Candidatos REALES para "book", ya ordenados:', 'REAL "book" candidates, already ranked:'),
      books.map(candLine),
      say(
        '"book" sale de esta lista: copia su título tal cual, su autor en "author" y su url en "url". Prohibido recomendar otra cosa; si ninguno encaja, "book" es null.',
        'The "book" pick comes from this list: copy its title exactly, its by as "author", and its url into "url". Recommending anything else is forbidden; when none fits, "book" is null.',
      ),
    ),
    tastes &&
      `${tastes} — ${say('"book" y "listen" respetan estos gustos.', 'the "book" and "listen" picks respect these tastes.')}`,
    say(
      `Costes en ${currency}. Arma el plan completo del día.`,
      `Costs in ${currency}. Build the full day plan.`,
    ),
  ]
    .filter(Boolean)
    .join('\n');
}

/** The recommended title, if it is one of the candidates, with their link: models make up titles and links. */
function onlyKnown<T extends { title: string; url: string | null }>(
  pick: T | null,
  candidates: readonly PickCandidate[],
): T | null {
  // With no candidates there is nothing to compare with: the pick stays, but loses its link, which
  // could be made up. No pick stays null.
  if (!pick || !candidates.length) return pick && { ...pick, url: null };
  // Both titles are cut at 90 and folded alike. candLine shows the model no more than 90
  // characters, so comparing against the full title would reject a faithful copy of a long one.
  const named = fold(readText(pick.title, 90));
  const known = candidates.find(({ title }) => fold(readText(title, 90)) === named);
  return known ? { ...pick, url: pick.url && readText(known.url) } : null;
}

/**
 * A whole plan for one idea, made of places, books and podcasts that exist. There always is one: without an AI,
 * the plan that the device makes.
 */
export async function aiFreeDayPlan(
  input: FreeDayPlanInput = {},
  { force = false, allowAI = true }: { force?: boolean; allowAI?: boolean } = {},
): Promise<FreeDayPlan> {
  // Unlike the ideas, a plan does not look at the app's language: leaving isEN out means Spanish.
  const inEnglish = input.isEN === true;
  const say = sayIn(inEnglish);
  const lang = say('es', 'en');
  const { idea, startISO, days, tier, currency, weatherHint: hint } = input;
  const known: Known = {
    places: input.places ?? [],
    podcasts: candidatesOf(input.podcastCandidates),
    books: candidatesOf(input.bookCandidates),
  };
  const offline = () =>
    freeDayPlanFallback({ idea, places: known.places, hint, tier, currency, isEN: inEnglish });
  // Leaves before the limits, the cache or the network are touched, so a caller that forbids the
  // AI does not get a kept AI plan either.
  if (!allowAI) return offline();

  // Other candidates need another plan, so their titles are hashed into the slot's name. Order
  // counts too: the same titles ranked differently give a different hash. Without candidates the
  // signature is empty.
  const titles = [
    ...known.podcasts.map(({ title }) => title),
    ...known.books.map(({ title }) => title),
    ...known.places.map(({ name }) => name),
  ].join('|');
  const limits = await limitsFact(null, say);
  const slot = freePlanSlot(
    {
      idea,
      startISO,
      days,
      tier,
      weatherKind: hint?.kind,
      candidatesSig: titles && djb2(titles),
      interestsSig: tastesSig(input.interests) + (limits ?? ''),
    },
    lang,
  );
  // Normalizing comes first because onlyKnown needs picks of a known shape. An answer that cannot
  // be normalized, such as one with no steps, stays null and counts as no plan.
  const read = (answer: unknown) => {
    const plan = normalizeFreeDayPlan(answer);
    return (
      plan && {
        ...plan,
        book: onlyKnown(plan.book, known.books),
        listen: onlyKnown(plan.listen, known.podcasts),
      }
    );
  };
  const ask = () =>
    promptCall({
      ...GEMINI_PRESET,
      feature: 'freeday-plan',
      system: SYS_FREEPLAN(say),
      prompt: planPrompt(input, known, limits, say),
      maxTokens: 3000,
      read,
      // Null rather than the device's plan: returned from here, that plan would pass through the
      // cache like an answer from the AI.
      otherwise: () => null,
    });
  // A rejection, from the cache or the request, also ends as null, so the caller gets a plan
  // instead of an error.
  const plan = await cachedFreePlan({ slot, lang, force, ask }).catch(instead(null));
  // Normalized once more because a kept plan comes from storage and may not have the expected
  // shape. This means normalizeFreeDayPlan has to accept its own output; if it did not, every AI
  // plan would end up as the device's.
  return normalizeFreeDayPlan(plan) ?? offline();
}
