import { useEffect, useSyncExternalStore } from 'react';
import { HOUR, MINUTE } from '#/core/days';
import { instead, noteFailure } from '#/core/failure';
import { whenIdle } from '#/platform/idle';
import type { Outside } from '#/rules/home/state';
import type { EnvContext } from '#/services/weather';

type LocalWeather = {
  env: EnvContext | null;
  /** The location isn't known, so a tap may ask for the permission. */
  canAsk: boolean;
  /** The user has tapped, but there was no connection or no location. */
  hasFailed: boolean;
};

const UNKNOWN: LocalWeather = { env: null, canAsk: false, hasFailed: false };
/** Older weather data is no longer shown. */
const STILL_TRUE = 3 * HOUR;

/** Shared by all parts of the home, so that they show the same weather. */
let weather = UNKNOWN;
let loadedAt = 0;
const listeners = new Set<() => void>();

const update = (next: LocalWeather) => {
  weather = next;
  for (const listener of listeners) listener();
};
const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};
const current = () => weather;

/**
 * Loads the weather. Only with `ask` may it ask for the location. If it fails, the last weather is kept until it is too
 * old.
 */
async function load(ask: boolean): Promise<void> {
  const [{ getEnvContext }, { getCoordsDetailed, isLocationAvailable }, { isProxyConfigured }] =
    await Promise.all([
      import('#/services/weather'),
      import('#/services/location'),
      import('#/services/proxy'),
    ]);
  if (!isProxyConfigured() || !isLocationAvailable()) return;
  const { coords, reason } = await getCoordsDetailed({ ask, recent: 30 * MINUTE });
  const found = coords && (await getEnvContext({ lat: coords.lat, lng: coords.lon }).catch(instead(null)));
  if (found) loadedAt = Date.now();
  const env = found ?? (Date.now() - loadedAt < STILL_TRUE ? weather.env : null);
  update({ env, canAsk: reason === 'denied', hasFailed: !found && (ask || weather.hasFailed) });
}

const refresh = (ask: boolean) => load(ask).catch(noteFailure);

export const askForWeather = (): void => void refresh(true);

/** The latest weather data. It is loaded again with each visit. */
export function useLocalWeather(visit: Date): LocalWeather {
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs once a visit
  useEffect(() => whenIdle(() => void refresh(false)), [visit]);
  const known = useSyncExternalStore(subscribe, current, current);
  return known.env && visit.getTime() - loadedAt >= STILL_TRUE ? { ...known, env: null } : known;
}

export const outsideOf = ({ env }: Pick<LocalWeather, 'env'>): Outside | null =>
  env?.weather
    ? {
        tempC: env.weather.tempC,
        condition: env.weather.condition,
        pollen: env.pollen?.level ?? null,
        aqi: env.air?.aqi ?? null,
      }
    : null;
