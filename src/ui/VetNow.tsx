/*
 * Shows a panel in danger colours with a reason and a button that opens the `PetVets` route. The
 * caller can replace the reason and pass `onLeave`. As an assertive live region, it is meant to be
 * read out at once.
 */
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { navigate } from '#/services/navigation';
import { radius, spacing } from '#/theme/tokens';
import { PrimaryButton } from './buttons/PrimaryButton';
import { HillContext } from './surfaces/hillContext';
import { Words } from './text/Words';
import { useColors } from './theme';

/** The way to an emergency vet, for an animal whose life may be in danger. */
export function VetNow({
  why = t('pets.symptoms.criticalWhy'),
  onLeave,
}: {
  why?: string;
  onLeave?: () => void;
}) {
  const { dangerLight, dangerInk } = useColors();
  const find = () => {
    // Runs before the route changes, so the caller can first close what it has open.
    onLeave?.();
    navigate('PetVets');
  };
  return (
    <HillContext.Provider value={false}>
      <View aria-live="assertive" style={[styles.panel, { backgroundColor: dangerLight }]}>
        <Words as="h4" color={dangerInk}>
          {why}
        </Words>
        <PrimaryButton size="sm" leadingIcon="call" title={t('petFood.findVet')} onPress={find} />
      </View>
    </HillContext.Provider>
  );
}

const styles = StyleSheet.create({
  panel: { gap: spacing.sm, alignItems: 'flex-start', padding: spacing.md, borderRadius: radius.lg },
});
