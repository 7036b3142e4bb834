import type { PlaceName, Position, PositionPermission } from './position';

export type { PlaceName, Position, PositionPermission };

export const canLocate = (): boolean => typeof navigator !== 'undefined' && 'geolocation' in navigator;

/** Where the browser can't say, it counts as not asked yet. */
export async function positionPermission(): Promise<PositionPermission> {
  const { state } = (await navigator.permissions?.query({ name: 'geolocation' })) ?? { state: 'prompt' };
  return { isGranted: state === 'granted', canAskAgain: state !== 'denied' };
}

const locate = (maximumAge: number): Promise<Position> =>
  new Promise((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => resolve({ lat: coords.latitude, lon: coords.longitude }),
      reject,
      { maximumAge },
    ),
  );

const REFUSED = 1;

/** The browser asks when a position is first read. A position that can't be found doesn't mean a refusal. */
export const askForPosition = (): Promise<PositionPermission> =>
  locate(Number.POSITIVE_INFINITY).then(
    () => ({ isGranted: true, canAskAgain: true }),
    ({ code }: GeolocationPositionError) => ({ isGranted: code !== REFUSED, canAskAgain: code !== REFUSED }),
  );

/** A page can't know. */
export const isLocationOn = async (): Promise<boolean> => true;

/** A browser hands over an earlier position only together with the current one. */
export const lastPosition = async (_maxAge: number): Promise<Position | null> => null;

const FEW_MINUTES = 5 * 60_000;

export const currentPosition = (): Promise<Position | null> => locate(FEW_MINUTES);

/** Browsers know no addresses. */
export const placeNameAt = async (_: Position): Promise<PlaceName | null> => null;
