import {
  Accuracy,
  getCurrentPositionAsync,
  getForegroundPermissionsAsync,
  getLastKnownPositionAsync,
  hasServicesEnabledAsync,
  type LocationObject,
  type LocationPermissionResponse,
  requestForegroundPermissionsAsync,
  reverseGeocodeAsync,
} from 'expo-location';

/** In decimal degrees. */
export type Position = { lat: number; lon: number };

export type PositionPermission = {
  isGranted: boolean;
  /** Whether the system would still put the question to the user. */
  canAskAgain: boolean;
};

/** What the device knows about an address, as far as it tells where a person is and not where they live. */
export type PlaceName = {
  city: string | null;
  subregion: string | null;
  district: string | null;
  region: string | null;
  country: string | null;
  isoCountryCode: string | null;
};

export const canLocate = (): boolean => true;

const readPermission = ({ granted, canAskAgain }: LocationPermissionResponse): PositionPermission => ({
  isGranted: granted,
  canAskAgain,
});

export const positionPermission = async (): Promise<PositionPermission> =>
  readPermission(await getForegroundPermissionsAsync());

export const askForPosition = async (): Promise<PositionPermission> =>
  readPermission(await requestForegroundPermissionsAsync());

/** Whether the phone's own switch for its location is on. */
export const isLocationOn = (): Promise<boolean> => hasServicesEnabledAsync();

const readPosition = (found: LocationObject | null): Position | null =>
  found && { lat: found.coords.latitude, lon: found.coords.longitude };

/** Where the device was last seen, by any app; null when that is longer ago. */
export const lastPosition = async (maxAge: number): Promise<Position | null> =>
  readPosition(await getLastKnownPositionAsync({ maxAge }));

/** To a street or two: enough for the weather and for what is near. */
export const currentPosition = async (): Promise<Position | null> =>
  readPosition(await getCurrentPositionAsync({ accuracy: Accuracy.Low }));

export const placeNameAt = async ({ lat, lon }: Position): Promise<PlaceName | null> =>
  (await reverseGeocodeAsync({ latitude: lat, longitude: lon }))[0] ?? null;
