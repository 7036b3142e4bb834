import { useEffect, useSyncExternalStore } from 'react';
import { MINUTE } from '#/core/days';
import { noteFailure } from '#/core/failure';
import { whenIdle } from '#/platform/idle';
import type { Outside } from '#/rules/home/state';
import type { EnvContext } from '#/services/weather';

/** What is known of the weather here. `canAsk`: nobody has told the app yet where it is. */
type Sight = { env: EnvContext | null; canAsk: boolean };

/** The whole home looks at the same sky. */
let sight: Sight = { env: null, canAsk: false };
const watchers = new Set<() => void>();

const see = (next: Sight) => {
  if (next.env === sight.env && next.canAsk === sight.canAsk) return;
  sight = next;
  for (const tell of watchers) tell();
};
const watch = (tell: () => void) => {
  watchers.add(tell);
  return () => void watchers.delete(tell);
};
const current = () => sight;

/** Only whoever taps the weather is asked where they are. Without an answer the sky of before stays. */
async function look(ask: boolean): Promise<void> {
  const [{ getEnvContext }, { getCoordsDetailed, isLocationAvailable }, { isProxyConfigured }] =
    await Promise.all([
      import('#/services/weather'),
      import('#/services/location'),
      import('#/services/proxy'),
    ]);
  if (!isProxyConfigured() || !isLocationAvailable()) return;
  const { coords, reason } = await getCoordsDetailed({ ask, recent: 30 * MINUTE });
  const found = coords && (await getEnvContext({ lat: coords.lat, lng: coords.lon }));
  see({ env: found ?? sight.env, canAsk: reason === 'denied' });
}

const lookIfItCan = (ask: boolean) => look(ask).catch(noteFailure);

export const askForWeather = (): void => void lookIfItCan(true);

export function useSight(): Sight {
  useEffect(() => whenIdle(() => void lookIfItCan(false)), []);
  return useSyncExternalStore(watch, current, current);
}

export const outsideOf = ({ env }: Sight): Outside | null =>
  env?.weather
    ? {
        tempC: env.weather.tempC,
        condition: env.weather.condition,
        pollen: env.pollen?.level ?? null,
      }
    : null;
