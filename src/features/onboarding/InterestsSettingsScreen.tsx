/*
 * Lets the user pick which areas of life are shown. The list on display comes from `chosenIn`: the
 * user's own list if there is one, otherwise areas derived from earlier answers. A tap on a chip
 * or a button goes through `change`, which writes a complete list into the profile, so the first
 * change turns the derived areas into an own list. The status line above the chips follows from
 * the same list.
 */
import { StyleSheet, View } from 'react-native';
import { AREA_CATALOG } from '#/data/profile/areas';
import { t } from '#/i18n/t';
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

/**
 * Zero is checked first, so an empty list reads the same whether it was chosen or derived.
 */
function shown(count: number, isOwn: boolean): string {
  if (!count) return t('onboarding.interests.none');
  // Until the user changes something here, nothing is hidden.
  return isOwn ? t('onboarding.interests.shown', { count }) : t('onboarding.interests.answered');
}

/** The areas selected here, or those that follow from the answers to the first questions. */
const chosenIn = (profile: UserProfile | null): readonly string[] =>
  profile?.interests?.areas?.filter((key) => AREA_KEYS.includes(key)) ?? areasOfIntents(profile);

/** The areas of life shown on the home, in the order in which the user has selected them. */
export function InterestsSettingsScreen() {
  const app = useApp();
  const { profile, setProfile } = app;
  // An empty list is an own choice as well: after "clear", `chosenIn` returns [] and doesn't fall
  // back to the answers.
  const isOwn = Array.isArray(profile?.interests?.areas);
  const chosen = chosenIn(profile);

  // Works on the profile as it is when the update is applied, not on the one of this render, so
  // two quick taps add up. The order of the spread matters: a version already stored replaces the
  // 1, and `areas` comes last so that the new list wins. Keys missing from AREA_KEYS are lost with
  // the first save, since `chosenIn` filters them out.
  const change = (next: (areas: readonly string[]) => readonly string[]) =>
    setProfile((known) => ({
      ...known,
      interests: { version: 1, ...known?.interests, areas: [...next(chosenIn(known))] },
    }));
  // A newly selected area goes to the end, which makes the order that of selection. From [a, b,
  // c], tapping a gives [b, c], and tapping it again gives [b, c, a].
  const toggle = (key: string) =>
    change((areas) => (areas.includes(key) ? areas.filter((other) => other !== key) : [...areas, key]));
  // Replaces the whole list at once and with it the order the user had built, hence the undo. The
  // message already describes the new state, so it counts `areas` and not `chosen`.
  const replace = (areas: readonly string[]) =>
    withUndo(app, shown(areas.length, true), () => change(() => areas));

  return (
    <Screen title={t('onboarding.interests.title')} subtitle={t('onboarding.interests.subtitle')}>
      <Remark icon="options-outline">{t('onboarding.interests.why')}</Remark>
      <InColumn>
        <View style={styles.status}>
          <Words as="h4" aria-live="polite" style={styles.count}>
            {shown(chosen.length, isOwn)}
          </Words>
          <View style={styles.buttons}>
            <PillButton title={t('onboarding.interests.all')} onPress={() => replace(AREA_KEYS)} />
            <PillButton title={t('onboarding.interests.clear')} onPress={() => replace([])} />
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
          {t('onboarding.interests.always')}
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
  /** With large text on a narrow phone, the buttons go below. */
  count: { flexGrow: 1, flexShrink: 1, flexBasis: 160 },
});
