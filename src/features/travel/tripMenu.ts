import { Platform } from 'react-native';
import { getLang } from '#/i18n/language';
import { currencySymbol } from '#/i18n/money';
import { t } from '#/i18n/t';
import { settings } from '#/platform/settings';
import { shareText } from '#/platform/shareText';
import { tripHtml } from '#/rules/travel/printed';
import type { Trip } from '#/rules/travel/record';
import { shareLink } from '#/rules/travel/share';
import { goBack, navigationRef } from '#/services/navigation';
import { chooseOption } from '#/services/optionSheet';
import { printHtml } from '#/services/print';
import { showToast } from '#/services/toast';
import { removeTrip } from '#/state/actions/travel';
import type { AppState } from '#/state/running';
import { withUndo } from '#/state/undo';
import { costOfTrip } from './cost/costOfTrip';
import { nameOf } from './words';

/**
 * The address of the page that shows shared trips: on the app's website, or, in the browser, on the same server as the
 * app.
 */
const site = (): string =>
  settings.updatePageUrl || (Platform.OS === 'web' ? globalThis.location.origin : '');

export const canShare = (): boolean => site() !== '';

/** Browsers only share shortly after a tap. If the costs aren't known by then, the page does without them. */
const PATIENCE_MS = 2500;

/** A packing list tells more than where somebody goes: "Sertralina 50 mg". Null when they think better of it. */
async function asShared(trip: Trip): Promise<Trip | null> {
  if (!trip.packing.length) return trip;
  const isWhole = await chooseOption({
    title: t('travel.share.packing'),
    message: t('travel.share.packingWhy'),
    options: [
      { value: false, label: t('travel.share.without'), tone: 'primary' },
      { value: true, label: t('travel.share.with') },
    ],
  });
  return isWhole === null ? null : isWhole ? trip : { ...trip, packing: [] };
}

async function share({ budget }: AppState, whole: Trip): Promise<void> {
  const trip = await asShared(whole);
  if (!trip) return;
  const late = new Promise<null>((resolve) => setTimeout(() => resolve(null), PATIENCE_MS));
  const cost = await Promise.race([costOfTrip(trip, budget.currency), late]);
  const estimate = cost?.estimate ?? null;
  const link = shareLink(site(), trip, {
    lang: getLang(),
    estimate,
    symbol: currencySymbol(estimate?.currency),
  });
  const brand = t('brand.name');
  const line = trip.dest
    ? t('travel.share.message', { dest: trip.dest, brand })
    : t('travel.share.myTrip', { brand });
  const how = await shareText(`${line}\n${link}`).catch(() => 'failed' as const);
  if (how === 'copied') showToast({ tone: 'success', message: t('travel.share.copied') });
  if (how === 'failed') showToast({ tone: 'error', message: t('travel.share.failed') });
}

/** Deletes a trip and offers an undo. Its own screens are closed: below its costs lies the trip itself. */
export function removeWithUndo(app: AppState, id: string): void {
  const open = () => navigationRef.getCurrentRoute();
  const isOfTrip = () => (open()?.params as { tripId?: string } | undefined)?.tripId === id;
  withUndo(app, t('travel.removed'), () => removeTrip(app, id));
  // Going back may lead nowhere: the same page is then still open.
  for (let key: string | undefined; isOfTrip() && open()?.key !== key; ) {
    key = open()?.key;
    goBack();
  }
}

/** The menu of a trip. */
export async function showTripMenu(
  app: AppState,
  id: string,
  own: { onEdit?: () => void; onPreferences?: () => void } = {},
): Promise<void> {
  const trip = app.trips.find((one) => one.id === id);
  if (!trip) return;
  const chosen = await chooseOption<'edit' | 'preferences' | 'share' | 'print' | 'remove'>({
    title: nameOf(trip),
    message: t('travel.menu.title'),
    icon: 'airplane',
    options: [
      ...(own.onEdit
        ? [{ label: t('travel.menu.edit'), icon: 'create-outline', value: 'edit' as const }]
        : []),
      ...(own.onPreferences
        ? [{ label: t('travel.menu.preferences'), icon: 'options-outline', value: 'preferences' as const }]
        : []),
      ...(canShare()
        ? [{ label: t('travel.menu.share'), icon: 'share-social-outline', value: 'share' as const }]
        : []),
      { label: t('travel.menu.print'), icon: 'print-outline', value: 'print' },
      { label: t('travel.menu.remove'), icon: 'trash-outline', tone: 'destructive', value: 'remove' },
    ],
  });
  if (chosen === 'edit') own.onEdit?.();
  if (chosen === 'preferences') own.onPreferences?.();
  if (chosen === 'share') await share(app, trip);
  if (chosen === 'print') {
    const { ok } = await printHtml(tripHtml(trip, app.budget.currency), { fileName: nameOf(trip) });
    if (!ok) showToast({ tone: 'error', message: t('travel.share.failed') });
  }
  if (chosen === 'remove') removeWithUndo(app, id);
}
