import { dayKey, MINUTE } from '#/core/days';
import { clamp, isRecord, readNumber, readText, recordsOf, round } from '#/core/read';
import { getLang } from '#/i18n/language';
import { createHalfHourCache } from './halfHourCache';
import { getCoords } from './location';
import { isProxyConfigured, proxyPost } from './proxy';

/** In the language of the app, as the service words it. */
export type Weather = { tempC: number | null; condition: string; icon: string | null };

export type EnvContext = {
  /** Who has to be named where this is shown. */
  source: string | null;
  weather: Weather | null;
  air: { aqi: number | null } | null;
  pollen: { level: number | null; topAllergen: string | null } | null;
};

export type ForecastDay = {
  dateISO: string;
  condition: string;
  maxC: number | null;
  /** The chance of rain. */
  rainPct: number | null;
  source: string | null;
};

type Point = { lat: number; lng: number };

const HALF_HOUR = 30 * MINUTE;

const conditions = createHalfHourCache<EnvContext | null>((env) =>
  Boolean(env?.weather || env?.air || env?.pollen),
);
const forecasts = createHalfHourCache<{ days: ForecastDay[] }>(({ days }) => days.length > 0);

export function clearEnvCache(): void {
  conditions.clear();
  forecasts.clear();
}

/** To about a kilometre: that is enough for the weather, and nobody learns in which house somebody is. */
const nearPoint = ({ lat, lng }: Point): Point => ({
  lat: Number(lat.toFixed(2)),
  lng: Number(lng.toFixed(2)),
});

const keyOf = ({ lat, lng }: Point, days = 0) => [lat, lng, days, dayKey(), getLang()].join();

const isPoint = ({ lat, lng }: Point) => Number.isFinite(lat) && Number.isFinite(lng);

const readWeather = ({ tempC, condition, icon }: Record<string, unknown>): Weather => ({
  tempC: readNumber(tempC),
  condition: readText(condition) ?? '',
  icon: readText(icon),
});

async function askConditions(point: Point): Promise<EnvContext | null> {
  const answer = await proxyPost('/weather', { ...point, lang: getLang() });
  if (!answer.ok || !isRecord(answer.data)) return null;
  const { weather, air, pollen } = answer.data;
  return {
    source: readText(answer.data.source),
    weather: isRecord(weather) ? readWeather(weather) : null,
    air: isRecord(air) ? { aqi: readNumber(air.aqi) } : null,
    pollen: isRecord(pollen)
      ? { level: readNumber(pollen.level), topAllergen: readText(pollen.topAllergen) }
      : null,
  };
}

/** Weather, air and pollen at a point, half an hour old at most; null without an answer. */
export async function getEnvContext(place: Point): Promise<EnvContext | null> {
  const point = nearPoint(place);
  if (!isPoint(point) || !isProxyConfigured()) return null;
  return conditions.answerTo(keyOf(point), () => askConditions(point));
}

/** The same where the user is, if they have allowed the app to know: nobody is asked here. */
export async function getCurrentEnv(): Promise<EnvContext | null> {
  if (!isProxyConfigured()) return null;
  const coords = await getCoords({ ask: false, recent: HALF_HOUR });
  return coords && getEnvContext({ lat: coords.lat, lng: coords.lon });
}

const readDay = (day: Record<string, unknown>): ForecastDay => ({
  dateISO: readText(day.dateISO) ?? '',
  condition: readText(day.condition) ?? '',
  maxC: readNumber(day.maxC),
  rainPct: readNumber(day.rainPct),
  source: readText(day.source),
});

const WEEK = 7;
const MOST_DAYS = 10;

/** The days to come, today first; none without an answer. */
export async function getForecast({
  days = WEEK,
  ...place
}: Point & { days?: number }): Promise<{ days: ForecastDay[] }> {
  const point = nearPoint(place);
  if (!isPoint(point) || !isProxyConfigured()) return { days: [] };
  const count = clamp(round(days) || WEEK, 1, MOST_DAYS);
  return forecasts.answerTo(keyOf(point, count), async () => {
    const question = { op: 'forecast', ...point, days: count, lang: getLang() };
    const answer = await proxyPost('/weather', question);
    return { days: answer.ok && isRecord(answer.data) ? recordsOf(answer.data.days).map(readDay) : [] };
  });
}
