import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { listOr } from '#/core/read';
import { AREA_CATALOG } from '#/data/profile/areas';
import { pick } from '#/i18n/pick';
import { AREA_KEYS, areaLabel } from '#/rules/profile/interests';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { ChipGrid, ChoiceChip } from '#/ui/choices/choices';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';

const shown = (count: number) => {
  if (!count)
    return pick('Sin selección — tu Inicio muestra todo', 'Nothing selected — your Home shows everything');
  return count === 1
    ? pick('Mostrando 1 área en tu Inicio', 'Showing 1 area on your Home')
    : pick(`Mostrando ${count} áreas en tu Inicio`, `Showing ${count} areas on your Home`);
};

/** The parts of life that show on the home. They are kept in the order in which they were picked. */
export function InterestsSettingsScreen() {
  const { profile, setProfile } = useApp();
  const [chosen, setChosen] = useState(() =>
    listOr<string>(profile?.interests?.areas).filter((key) => AREA_KEYS.includes(key)),
  );

  const keep = (areas: readonly string[]) => {
    setChosen([...areas]);
    setProfile((known) => ({
      ...known,
      interests: { version: 1, ...known?.interests, areas: [...areas] },
    }));
  };
  const toggle = (key: string) =>
    keep(chosen.includes(key) ? chosen.filter((other) => other !== key) : [...chosen, key]);

  return (
    <Screen
      title={pick('Tus intereses', 'Your interests')}
      subtitle={pick('Elige qué se ve en tu Inicio', 'Choose what shows on your Home')}
    >
      <Remark icon="options-outline">
        {pick(
          'Marca las áreas que te interesan. Lo que no elijas queda oculto en tu Inicio para que se sienta más ligero — no se borra nada, y puedes cambiarlo cuando quieras.',
          'Pick the areas you care about. Anything you leave out stays hidden on your Home so it feels lighter — nothing is deleted, and you can change this anytime.',
        )}
      </Remark>
      <InColumn>
        <View style={styles.status}>
          <Words as="h4" aria-live="polite" style={styles.count}>
            {shown(chosen.length)}
          </Words>
          <View style={styles.buttons}>
            <PillButton
              title={pick('Todo', 'All')}
              label={pick('Todo', 'Select all')}
              onPress={() => keep(AREA_KEYS)}
            />
            <PillButton
              title={pick('Ninguno', 'None')}
              label={pick('Ninguno', 'Clear selection')}
              onPress={() => keep([])}
            />
          </View>
        </View>
      </InColumn>
      <ChipGrid>
        {AREA_CATALOG.map((area) => (
          <ChoiceChip
            key={area.key}
            label={areaLabel(area)}
            icon={area.icon}
            selected={chosen.includes(area.key)}
            onPress={() => toggle(area.key)}
          />
        ))}
      </ChipGrid>
      <InColumn>
        <Words as="bodySmall" tone="secondary">
          {pick(
            'Tu agenda, el coach y tus planes guardados siguen siempre en el Inicio, elijas lo que elijas.',
            'Your agenda, coach and saved plans always stay on Home, whatever you pick.',
          )}
        </Words>
      </InColumn>
    </Screen>
  );
}

const styles = StyleSheet.create({
  status: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: spacing.sm,
    marginBottom: spacing.xs,
  },
  buttons: { flexDirection: 'row', gap: spacing.sm },
  /** With large letters on a narrow phone the buttons go below. */
  count: { flexGrow: 1, flexShrink: 1, flexBasis: 160 },
});
