import { moduleOf } from '#/data/modules';
import type { ScreenProps } from '#/data/routes';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { navigate } from '#/services/navigation';
import { useWayBack } from '#/ui/buttons/BackButton';
import { Screen } from '#/ui/screen/Screen';
import { EmptyState } from '#/ui/surfaces/EmptyState';

/** Stands in the route table for every screen that isn't built yet. */
export function Soon({ route }: ScreenProps) {
  const wayBack = useWayBack();
  const place = moduleOf(route.name);
  const action = wayBack
    ? { label: t('nav.back'), onPress: wayBack }
    : { label: t('nav.settings'), icon: 'options', onPress: () => navigate('Profile') };
  return (
    <Screen title={place ? pickText(place) : route.name}>
      <EmptyState icon={place?.icon} description={t('nav.soon')} secondaryAction={action} />
    </Screen>
  );
}
