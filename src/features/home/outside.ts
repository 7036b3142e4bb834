import { useEffect, useSyncExternalStore } from 'react';
import { whenIdle } from '#/platform/idle';
import type { Outside } from '#/rules/home/state';
import type { EnvContext } from '#/services/weather';

/** What is known of the weather here; the whole home looks at the same sky. */
let env: EnvContext | null = null;
const watchers = new Set<() => void>();

export function setEnv(next: EnvContext | null): void {
  if (!next || next === env) return;
  env = next;
  for (const tell of watchers) tell();
}

const watch = (tell: () => void) => {
  watchers.add(tell);
  return () => void watchers.delete(tell);
};
const current = () => env;

/** Where the user has allowed it, the weather is looked up once there is time. Nobody is asked for anything. */
const look = async () => setEnv(await (await import('#/services/weather')).getCurrentEnv());

export function useEnv(): EnvContext | null {
  useEffect(() => whenIdle(() => void look().catch(() => {})), []);
  return useSyncExternalStore(watch, current, current);
}

export const outsideOf = (known: EnvContext | null): Outside | null =>
  known?.weather
    ? {
        tempC: known.weather.tempC,
        condition: known.weather.condition,
        pollen: known.pollen?.level ?? null,
      }
    : null;
