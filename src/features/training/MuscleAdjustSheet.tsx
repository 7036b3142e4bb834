/*
 * Lets the user pick places to train and muscles, and hands both back in one go. The picks live in
 * local state as a draft: they are filled from initial on opening, changed by tapping, and reach
 * the caller only through the footer button. Closing the sheet in another way leaves the plan
 * alone, and the next opening starts from initial again.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { type EngineEquipment, equipmentIn, normEquip } from '#/rules/training/engine';
import { spacing } from '#/theme/tokens';
import { BodyMuscleSelector } from '#/ui/body/BodyMuscleSelector';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { PillChoice } from '#/ui/choices/PillChoice';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { useOnOpen } from '#/ui/sheets/useOpenings';
import { Heading } from '#/ui/text/Heading';

/**
 * The keys are passed on as EngineEquipment by a cast further down, which the compiler doesn't
 * check against this list, so a new place needs a key that the engine knows.
 */
const PLACES = [
  { key: 'home', text: { es: 'Casa (sin equipo)', en: 'Home (no equipment)' }, icon: 'home-outline' },
  { key: 'gym', text: { es: 'Gimnasio', en: 'Gym' }, icon: 'barbell-outline' },
  { key: 'band', text: { es: 'Bandas elásticas', en: 'Resistance bands' }, icon: 'pulse-outline' },
] as const;

/** A newly selected item is added at the end, because the plan trains the muscles in this order. */
const toggled = <T,>(list: readonly T[], one: T): T[] =>
  list.includes(one) ? list.filter((other) => other !== one) : [...list, one];

/**
 * The order of targetMuscles carries meaning, so don't sort it. With chest and back selected,
 * tapping chest twice leaves back first and chest last.
 */
type Adjusted = { targetMuscles: string[]; equipment: string[] };

/** No place is chosen until somebody has told one: who then taps their home would train in a gym as well. */
const placesOf = ({ equipment }: Adjusted): EngineEquipment[] =>
  equipment.length ? normEquip(equipment) : [];

/** Changes the muscles and equipment of the plan without repeating all questions. */
export function MuscleAdjustSheet({
  visible,
  initial,
  onApply,
  onClose,
}: {
  visible: boolean;
  initial: Adjusted;
  onApply: (choice: Adjusted) => void;
  onClose: () => void;
}) {
  // useState reads initial on the first render only. Later changes to it come in through useOnOpen
  // below.
  const [muscles, setMuscles] = useState<readonly string[]>(initial.targetMuscles);
  const [places, setPlaces] = useState<readonly EngineEquipment[]>(() => placesOf(initial));
  // Tied to the opening and not to initial, because ExerciseWidget builds a new initial object on
  // each render. Resetting whenever that object changed would wipe out taps while the sheet is
  // open.
  useOnOpen(visible, () => {
    setMuscles(initial.targetMuscles);
    setPlaces(placesOf(initial));
  });
  const apply = () => {
    // The muscles are copied because the state is readonly and the caller expects an array it may
    // change. equipmentIn gets the earlier equipment along with the chosen places.
    onApply({ targetMuscles: [...muscles], equipment: equipmentIn(places, initial.equipment) });
    // onApply returns nothing to wait for, so the sheet is told to close at once, even if the
    // caller still has a question to ask.
    onClose();
  };
  // The button needs at least one muscle and shows how many are selected. Having no place selected
  // doesn't block it.
  return (
    <PageSheet
      visible={visible}
      onClose={onClose}
      title={t('exercise.muscleSheet.title')}
      subtitle={t('exercise.muscleSheet.subtitle')}
      footer={
        <PrimaryButton
          size="lg"
          fullWidth
          disabled={!muscles.length}
          title={
            muscles.length
              ? t('exercise.muscleSheet.apply', { number: muscles.length })
              : t('exercise.muscleSheet.none')
          }
          onPress={apply}
        />
      }
    >
      <Heading>{t('exercise.muscleSheet.equipment')}</Heading>
      <View style={styles.column}>
        <PillChoice
          label={t('exercise.muscleSheet.equipment')}
          value={places}
          onChange={(place) => setPlaces((list) => toggled(list, place))}
          options={PLACES.map(({ key, text, icon }) => ({
            key: key as EngineEquipment,
            label: pickText(text),
            icon,
          }))}
        />
      </View>
      <Heading>{t('exercise.muscleSheet.muscles')}</Heading>
      <BodyMuscleSelector
        selected={muscles}
        onToggle={(group) => setMuscles((list) => toggled(list, group))}
      />
    </PageSheet>
  );
}

const styles = StyleSheet.create({ column: { paddingHorizontal: spacing.cardPad } });
