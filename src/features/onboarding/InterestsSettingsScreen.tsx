import { StyleSheet, View } from 'react-native';
import { AREA_CATALOG } from '#/data/profile/areas';
import { pick } from '#/i18n/pick';
import { AREA_KEYS, areaLabel, areasOfIntents } from '#/rules/profile/interests';
import type { UserProfile } from '#/rules/profile/record';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { ChipGrid, ChoiceChip } from '#/ui/choices/choices';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';

function shown(count: number, isOwn: boolean): string {
  if (!count) {
    return pick('Sin selección — tu Inicio muestra todo', 'Nothing selected — your Home shows everything');
  }
  // Areas that follow from the first answers hide nothing.
  if (!isOwn) {
    return pick(
      'Según lo que respondiste. Por ahora tu Inicio muestra todo',
      'From your answers. For now your Home shows everything',
    );
  }
  return count === 1
    ? pick('Mostrando 1 área en tu Inicio', 'Showing 1 area on your Home')
    : pick(`Mostrando ${count} áreas en tu Inicio`, `Showing ${count} areas on your Home`);
}

/** What was picked here, else what follows from the first answers. */
const chosenIn = (profile: UserProfile | null): readonly string[] =>
  profile?.interests?.areas?.filter((key) => AREA_KEYS.includes(key)) ?? areasOfIntents(profile);

/** The parts of life that show on the home. They are kept in the order in which they were picked. */
export function InterestsSettingsScreen() {
  const app = useApp();
  const { profile, setProfile } = app;
  const isOwn = Array.isArray(profile?.interests?.areas);
  const chosen = chosenIn(profile);

  const change = (next: (areas: readonly string[]) => readonly string[]) =>
    setProfile((known) => ({
      ...known,
      interests: { version: 1, ...known?.interests, areas: [...next(chosenIn(known))] },
    }));
  const toggle = (key: string) =>
    change((areas) => (areas.includes(key) ? areas.filter((other) => other !== key) : [...areas, key]));
  const replace = (areas: readonly string[]) =>
    withUndo(app, shown(areas.length, true), () => change(() => areas));

  return (
    <Screen
      title={pick('Tus intereses', 'Your interests')}
      subtitle={pick('Elige qué se ve en tu Inicio', 'Choose what shows on your Home')}
    >
      <Remark icon="options-outline">
        {pick(
          'Lo que marques va primero en tu Inicio: sus atajos, sus bloques y lo que cuenta en tu día. Lo demás sale de ahí, pero no se borra nada: sigue en el buscador.',
          'What you pick comes first on your Home: its shortcuts, its blocks and what counts in your day. The rest leaves it, but nothing is deleted: search still finds it.',
        )}
      </Remark>
      <InColumn>
        <View style={styles.status}>
          <Words as="h4" aria-live="polite" style={styles.count}>
            {shown(chosen.length, isOwn)}
          </Words>
          <View style={styles.buttons}>
            <PillButton
              title={pick('Todo', 'All')}
              label={pick('Todo', 'Select all')}
              onPress={() => replace(AREA_KEYS)}
            />
            <PillButton
              title={pick('Ninguno', 'None')}
              label={pick('Ninguno', 'Clear selection')}
              onPress={() => replace([])}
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
            'Tu agenda, tus medicinas, el coach y tus planes siguen siempre en el Inicio, elijas lo que elijas.',
            'Your agenda, medicines, coach and plans always stay on Home, whatever you pick.',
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
