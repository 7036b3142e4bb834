import { useCallback, useEffect, useState } from 'react';
import { instead } from '#/core/failure';
import { getLang, isEN } from '#/i18n/language';
import { interestsPromptLine, interestTermsFor, normalizeInterests } from '#/rules/freeday/interests';
import { type BookResult, type PodcastResult, rankBooks, rankPodcasts } from '#/rules/freeday/media';
import { rankPlacesNear } from '#/rules/freeday/nearby';
import { type FreeDayPlan, type SpendTier, stillAhead } from '#/rules/freeday/plan';
import { isOutdoors, mediaQueryFor, planQueryFor } from '#/rules/freeday/theme';
import { isBadWeather, type WeatherHint } from '#/rules/freeday/weather';
import type { PocketToday } from '#/rules/money/thisMonth/pocket';
import { hasAI } from '#/services/ai/hasAI';
import { aiFreeDayPlan } from '#/services/ai/prompts/freeDayPlan';
import { searchBooks, searchPodcasts } from '#/services/freeday/media';
import { type PlaceResult, searchPlaces } from '#/services/places';
import { isProxyConfigured } from '#/services/proxy';
import { useAppNow } from '#/state/app';
import { useNewest } from '#/ui/useNewest';
import { forecastHere } from './forecastHere';

export type NearPlace = PlaceResult & { distanceKm: number | null };

export type FreeDayAsked = {
  idea: string;
  startISO: string;
  days: number;
  tier: SpendTier | null;
  pocket: PocketToday;
  currency: string;
};

export type PlanStage = 'places' | 'ai' | 'ready' | 'error';

type Found = {
  stage: PlanStage;
  /** Whether the phone's location is known. */
  isLocated: boolean;
  places: NearPlace[];
  hint: WeatherHint | null;
  /** Who has to be named for the places and the weather. */
  sources: (string | null | undefined)[];
  podcasts: PodcastResult[];
  books: BookResult[];
  plan: FreeDayPlan | null;
};

const NOTHING: Found = {
  stage: 'places',
  isLocated: false,
  places: [],
  hint: null,
  sources: [],
  podcasts: [],
  books: [],
  plan: null,
};

/** The user's goals that influence which books and podcasts are suggested. */
const BODY_GOALS: Readonly<Record<string, string>> = { loseFat: 'lose', gainMuscle: 'muscle' };

const RADIUS_M = 6000;
const MOST_PLACES = 5;
const MOST_PICKS = 6;

/** The weather, and places nearby that suit it: in the rain, none in the open. `wish` is what the user likes. */
async function lookAround(idea: string, wish: string | null | undefined, startISO: string) {
  const here = await forecastHere(startISO);
  if (!here) return { isLocated: false, places: [], hint: null, sources: [] };
  const { point, forecast, hint } = here;
  const isBad = isBadWeather(hint);
  const query = (!isBad && wish) || planQueryFor(idea, hint).query;
  const found =
    query && isProxyConfigured()
      ? await searchPlaces({ ...point, query, radiusM: RADIUS_M, max: 12, lang: getLang() }).catch(
          instead<PlaceResult[]>([]),
        )
      : [];
  const fitting = found.filter(({ name }) => !(isBad && name && isOutdoors(name)));
  return {
    isLocated: true,
    sources: [...found, ...forecast].map(({ source }) => source),
    places: rankPlacesNear(fitting, point).slice(0, MOST_PLACES),
    hint,
  };
}

/** Makes a plan for a whole day from an idea. Places and weather are shown first, the plan follows. */
export function useFreeDayPlan(asked: FreeDayAsked | null) {
  const app = useAppNow();
  const { ask, stop } = useNewest();
  const [found, setFound] = useState<Found>(NOTHING);
  const of = asked ? `${asked.idea}|${asked.startISO}` : '';

  const load = useCallback(async () => {
    if (!asked) return;
    const { idea, startISO, days, tier, pocket, currency } = asked;
    const allowAI = hasAI();
    setFound(NOTHING);
    const told = await ask(async (signal) => {
      const interests = normalizeInterests(app.personalization.freeInterests);
      const { theme } = planQueryFor(idea);
      const terms = interestTermsFor(interests, theme);
      const { primaryGoal } = app.safeProfile ?? {};
      const media = mediaQueryFor(theme, { goal: BODY_GOALS[primaryGoal ?? ''] });
      const around = lookAround(idea, terms?.placeTerm, startISO).then((near) => {
        if (!signal.aborted) setFound((known) => ({ ...known, ...near }));
        return near;
      });
      // The AI chooses books and podcasts; without it there are none.
      const [near, heard, read] = await Promise.all([
        around,
        allowAI ? searchPodcasts(terms?.podcastTerm ?? media.podcastTerm) : [],
        allowAI ? searchBooks(terms?.bookTerm ?? media.bookTerm) : [],
      ]);
      const podcasts = rankPodcasts(heard).slice(0, MOST_PICKS);
      const books = rankBooks(read).slice(0, MOST_PICKS);
      if (!signal.aborted) setFound((known) => ({ ...known, podcasts, books, stage: 'ai' }));
      return aiFreeDayPlan(
        {
          idea,
          startISO,
          days,
          tier,
          currency,
          interests,
          places: near.places,
          weatherHint: near.hint,
          perDay: pocket.hasData ? pocket.perDay : null,
          isEN: isEN(),
          podcastCandidates: podcasts,
          bookCandidates: books,
          interestsLine: interestsPromptLine(interests),
        },
        { allowAI },
      );
    });
    if (!told) return;
    if (told.problem) console.warn('No plan for the free day', told.problem);
    const plan = told.answer?.steps.length ? stillAhead(told.answer, startISO) : null;
    setFound((known) => ({ ...known, plan, stage: plan ? 'ready' : 'error' }));
  }, [app, ask, asked]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a plan is made for its idea and its day, not for each drawing
  useEffect(() => {
    if (of) void load();
    else stop();
  }, [of, stop]);
  return { ...found, load };
}
