import type { PlaceName, Position, PositionPermission } from './position';

export type { PlaceName, Position, PositionPermission };

export const canLocate = (): boolean => typeof navigator !== 'undefined' && 'geolocation' in navigator;

/** A browser that doesn't say what it was allowed is asked by reading the position. */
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

/** The browser asks when a position is first read. One that can't be found was allowed all the same. */
export const askForPosition = (): Promise<PositionPermission> =>
  locate(Number.POSITIVE_INFINITY).then(
    () => ({ isGranted: true, canAskAgain: true }),
    ({ code }: GeolocationPositionError) => ({ isGranted: code !== REFUSED, canAskAgain: code !== REFUSED }),
  );

/** A page isn't told. */
export const isLocationOn = async (): Promise<boolean> => true;

/** A browser hands over an earlier position only together with the current one. */
export const lastPosition = async (_maxAge: number): Promise<Position | null> => null;

const FEW_MINUTES = 5 * 60_000;

export const currentPosition = (): Promise<Position | null> => locate(FEW_MINUTES);

/** Browsers know no addresses. */
export const placeNameAt = async (_: Position): Promise<PlaceName | null> => null;
