import { t } from '#/i18n/t';
import { navigate } from '#/services/navigation';
import { useLoaded } from '#/state/app';
import { Screen } from '#/ui/screen/Screen';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { useTravelAccent } from './words';

/** In the place of a trip that was deleted meanwhile, or that an address only invents. */
export function TripGone() {
  const isRead = useLoaded('trips');
  return (
    <Screen title={t('travel.title')} accent={useTravelAccent()}>
      {isRead ? (
        <EmptyState
          icon="airplane"
          title={t('travel.gone')}
          action={{ label: t('travel.title'), onPress: () => navigate('Travel') }}
        />
      ) : null}
    </Screen>
  );
}
