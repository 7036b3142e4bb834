import type { DayKey } from '#/core/days';
import { instead } from '#/core/failure';
import { type WeatherHint, weatherHintFor } from '#/rules/freeday/weather';
import { getCoords } from '#/services/location';
import { type ForecastDay, getForecast } from '#/services/weather';

export type Here = {
  point: { lat: number; lng: number };
  forecast: readonly ForecastDay[];
  /** What the weather of the day means for a plan. */
  hint: WeatherHint | null;
};

/** Where the user is, and the weather there on a day. Only if they have already allowed the location; nobody is asked. */
export async function forecastHere(day: DayKey): Promise<Here | null> {
  const coords = await getCoords({ ask: false });
  if (!coords) return null;
  const point = { lat: coords.lat, lng: coords.lon };
  const { days } = await getForecast({ ...point, days: 10 }).catch(instead({ days: [] as ForecastDay[] }));
  return { point, forecast: days, hint: weatherHintFor(days.find(({ dateISO }) => dateISO === day)) };
}
