import { useEffect, useSyncExternalStore } from 'react';
import { MINUTE } from '#/core/days';
import { noteFailure } from '#/core/failure';
import { whenIdle } from '#/platform/idle';
import type { Outside } from '#/rules/home/state';
import type { EnvContext } from '#/services/weather';

/** The weather at the user's location. `canAsk` is true if the app doesn't know the location yet. */
type LocalWeather = { env: EnvContext | null; canAsk: boolean };

/** Shared by all parts of the home, so that they show the same weather. */
let weather: LocalWeather = { env: null, canAsk: false };
const listeners = new Set<() => void>();

const update = (next: LocalWeather) => {
  if (next.env === weather.env && next.canAsk === weather.canAsk) return;
  weather = next;
  for (const listener of listeners) listener();
};
const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};
const current = () => weather;

/** Loads the weather. Only `ask` may ask for the location. If that fails, the last weather stays. */
async function load(ask: boolean): Promise<void> {
  const [{ getEnvContext }, { getCoordsDetailed, isLocationAvailable }, { isProxyConfigured }] =
    await Promise.all([
      import('#/services/weather'),
      import('#/services/location'),
      import('#/services/proxy'),
    ]);
  if (!isProxyConfigured() || !isLocationAvailable()) return;
  const { coords, reason } = await getCoordsDetailed({ ask, recent: 30 * MINUTE });
  const found = coords && (await getEnvContext({ lat: coords.lat, lng: coords.lon }));
  update({ env: found ?? weather.env, canAsk: reason === 'denied' });
}

const refresh = (ask: boolean) => load(ask).catch(noteFailure);

export const askForWeather = (): void => void refresh(true);

export function useLocalWeather(): LocalWeather {
  useEffect(() => whenIdle(() => void refresh(false)), []);
  return useSyncExternalStore(subscribe, current, current);
}

export const outsideOf = ({ env }: LocalWeather): Outside | null =>
  env?.weather
    ? {
        tempC: env.weather.tempC,
        condition: env.weather.condition,
        pollen: env.pollen?.level ?? null,
      }
    : null;
