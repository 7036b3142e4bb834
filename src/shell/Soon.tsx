import { View } from 'react-native';
import { moduleOf } from '#/data/modules';
import type { ScreenProps } from '#/data/routes';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { canGoBack, goBack } from '#/services/navigation';
import { spacing } from '#/theme/tokens';
import { Icon } from '#/ui/Icon';
import { PrimaryButton } from '#/ui/PrimaryButton';
import { useColors } from '#/ui/theme';
import { Words } from '#/ui/Words';

/** Stands in the route table for every screen that isn't built yet. */
export function Soon({ route }: ScreenProps) {
  const { primary } = useColors();
  const place = moduleOf(route.name);
  return (
    <View
      style={{
        flex: 1,
        alignItems: 'center',
        justifyContent: 'center',
        padding: spacing.xl,
        gap: spacing.md,
      }}
    >
      <Icon name={place?.icon ?? 'sunny'} size={40} color={primary} />
      <Words as="h2" center>
        {place ? pickText(place) : (route.name ?? '')}
      </Words>
      <Words tone="secondary" center>
        {t('nav.soon')}
      </Words>
      {canGoBack() && <PrimaryButton variant="secondary" title={t('nav.back')} onPress={goBack} />}
    </View>
  );
}
