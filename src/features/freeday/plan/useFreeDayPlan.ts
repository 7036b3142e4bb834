import { useCallback, useEffect, useState } from 'react';
import { instead } from '#/core/failure';
import { getLang, isEN } from '#/i18n/language';
import { interestsPromptLine, interestTermsFor, normalizeInterests } from '#/rules/freeday/interests';
import { type BookResult, type PodcastResult, rankBooks, rankPodcasts } from '#/rules/freeday/media';
import { rankPlacesNear } from '#/rules/freeday/nearby';
import { type FreeDayPlan, type SpendTier, stillAhead } from '#/rules/freeday/plan';
import { mediaQueryFor, planQueryFor } from '#/rules/freeday/theme';
import { type WeatherHint, weatherHintFor } from '#/rules/freeday/weather';
import type { PocketToday } from '#/rules/money/thisMonth/pocket';
import { hasAI } from '#/services/ai/hasAI';
import { aiFreeDayPlan } from '#/services/ai/prompts/freeDayPlan';
import { searchBooks, searchPodcasts } from '#/services/freeday/media';
import { getCoords } from '#/services/location';
import { type PlaceResult, searchPlaces } from '#/services/places';
import { isProxyConfigured } from '#/services/proxy';
import { getForecast } from '#/services/weather';
import { useAppNow } from '#/state/app';
import { useNewest } from '#/ui/useNewest';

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

/** Places nearby and the weather there. The location is only used if the user has already allowed it. */
async function lookAround(query: string, startISO: string) {
  const coords = await getCoords({ ask: false });
  if (!coords) return { isLocated: false, places: [], hint: null, sources: [] };
  const point = { lat: coords.lat, lng: coords.lon };
  const [found, { days }] = await Promise.all([
    isProxyConfigured()
      ? searchPlaces({ ...point, query, radiusM: RADIUS_M, max: 12, lang: getLang() }).catch(
          instead<PlaceResult[]>([]),
        )
      : [],
    getForecast({ ...point, days: 10 }).catch(instead({ days: [] })),
  ]);
  return {
    isLocated: true,
    sources: [...found, ...days].map(({ source }) => source),
    places: rankPlacesNear(found, point).slice(0, MOST_PLACES),
    hint: weatherHintFor(days.find(({ dateISO }) => dateISO === startISO)),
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
      const { query, theme } = planQueryFor(idea);
      const terms = interestTermsFor(interests, theme);
      const { primaryGoal } = app.eater ?? {};
      const media = mediaQueryFor(theme, { goal: BODY_GOALS[primaryGoal ?? ''] });
      const around = lookAround(terms?.placeTerm ?? query, startISO).then((near) => {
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
