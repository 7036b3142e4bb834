import { MINUTE } from '#/core/days';
import { instead } from '#/core/failure';
import { readText } from '#/core/read';
import { t } from '#/i18n/t';
import { OPENS_SETTINGS, openOwnSettings } from '#/platform/notificationSettings';
import {
  askForPosition,
  canLocate,
  currentPosition,
  isLocationOn,
  lastPosition,
  type PlaceName,
  type Position,
  placeNameAt,
  positionPermission,
} from '#/platform/position';
import { chooseOption } from './optionSheet';

// Where the user is. It is read at the moment they ask for something that needs it, and kept nowhere.

export type { Position };

export type CoordsLookup =
  | { coords: Position; reason: null }
  | {
      coords: null;
      /** Not allowed, switched off in the phone's settings, or not found in time. */
      reason: 'denied' | 'disabled' | 'timeout';
    };

export type CityRegion = {
  city: string | null;
  region: string | null;
  country: string | null;
  countryCode: string | null;
};

type Asking = {
  /** With `false` the user isn't asked: the position is read only where that was allowed before. */
  ask?: boolean;
  /** How old a position may be, in milliseconds, to be as good as a new one. */
  recent?: number;
};

const OLDEST = 5 * MINUTE;
const LONGEST_WAIT = 12_000;

export const isLocationAvailable = canLocate;

const noPermission = { isGranted: false, canAskAgain: true };

/** What the position is used for, said before the system asks. A closed sheet is a "no". */
async function confirmLocationDisclosure(): Promise<boolean> {
  const goesOn = await chooseOption({
    title: t('permissions.location.title'),
    message: t('permissions.location.message'),
    icon: 'location-outline',
    options: [{ label: t('permissions.location.allow'), tone: 'primary', value: true }],
  });
  return goesOn === true;
}

/** The system won't ask again, so only the settings can change that. */
async function showWayToSettings(): Promise<void> {
  const goes = await chooseOption({
    title: t('permissions.location.blockedTitle'),
    message: t(OPENS_SETTINGS ? 'permissions.location.blocked' : 'permissions.location.blockedInBrowser'),
    icon: 'location-outline',
    options: OPENS_SETTINGS
      ? [{ label: t('permissions.location.openSettings'), tone: 'primary', value: true }]
      : [],
  });
  if (goes) await openOwnSettings();
}

/** Whether the position may be read. Asks whoever has not allowed it yet, so call it on a tap. */
export async function requestLocationPermission(): Promise<boolean> {
  if (!canLocate()) return false;
  try {
    const { isGranted, canAskAgain } = await positionPermission().catch(instead(noPermission));
    if (isGranted) return true;
    if (!canAskAgain) {
      await showWayToSettings();
      return false;
    }
    return (await confirmLocationDisclosure()) && (await askForPosition()).isGranted;
  } catch (error) {
    console.warn('The location could not be asked for', error);
    return false;
  }
}

const isAllowed = async (): Promise<boolean> =>
  canLocate() && (await positionPermission().catch(instead(noPermission))).isGranted;

const usable = (found: Position | null): Position | null =>
  found && Number.isFinite(found.lat) && Number.isFinite(found.lon) ? found : null;

/** What was found in time; null when it took too long or failed. */
async function inTime(search: Promise<Position | null>): Promise<Position | null> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const tooLate = new Promise<null>((resolve) => {
    timer = setTimeout(resolve, LONGEST_WAIT, null);
  });
  const found = await Promise.race([search.catch(instead(null)), tooLate]);
  clearTimeout(timer);
  return usable(found);
}

/** Where the user is, or why that can't be said. */
export async function getCoordsDetailed({ ask = true, recent = 0 }: Asking = {}): Promise<CoordsLookup> {
  const may = ask ? await requestLocationPermission() : await isAllowed();
  if (!may) return { coords: null, reason: 'denied' };
  if (!(await isLocationOn().catch(instead(true)))) return { coords: null, reason: 'disabled' };
  const last = usable(await lastPosition(recent || OLDEST).catch(instead(null)));
  const coords = (recent ? last : null) ?? (await inTime(currentPosition())) ?? last;
  return coords ? { coords, reason: null } : { coords: null, reason: 'timeout' };
}

/** Where the user is, or null. */
export const getCoords = async (asking?: Asking): Promise<Position | null> =>
  (await getCoordsDetailed(asking)).coords;

const first = (...names: (string | null)[]) => readText(names.find(Boolean));

const readPlace = (found: PlaceName): CityRegion => ({
  city: first(found.city, found.subregion, found.district),
  region: first(found.region, found.subregion),
  country: first(found.country),
  countryCode: first(found.isoCountryCode)?.toUpperCase() ?? null,
});

/** The user's city and country, for prices. Null where the device knows no names for its position, as in a browser. */
export async function getCityRegion(asking?: Asking): Promise<CityRegion | null> {
  const coords = await getCoords(asking);
  const found = coords && (await placeNameAt(coords).catch(instead(null)));
  const place = found && readPlace(found);
  return place && (place.city || place.region || place.country) ? place : null;
}
