import { memo, type ReactNode, useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { noteFailure } from '#/core/failure';
import { fold } from '#/core/text';
import {
  isAboutAnimal,
  needsAmbulance,
  prepareForEmergencies,
  soundsUrgent,
  whoIsInDanger,
} from '#/rules/mood/emergency';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { Emergency } from '../CrisisCheck';
import { useCell } from '../useCell';
import { VetNow } from '../VetNow';

type Props = {
  /** What the person has said last: `newest` of `useMessage`. */
  newest: string;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
};

/**
 * The container of a conversation. It must exist before the first answer, because screen readers only read what is
 * added later. Where somebody's life is in danger, the emergency number stands at its end until something else is said: an
 * answer may take a while, or never come.
 */
export const TalkLog = ({ newest, children, style }: Props) => (
  <View role="log" aria-live="polite" style={[styles.log, style]}>
    {children}
    <EmergencyFor words={newest} />
  </View>
);

/** Typing the next message doesn't judge the last one again. */
const EmergencyFor = memo(function EmergencyFor({ words }: { words: string }) {
  useEffect(() => void prepareForEmergencies(), []);
  useCell(soundsUrgent);
  const isAnimals = useAnimalInDanger(words);
  if (!isAnimals && !needsAmbulance(words)) return null;
  return <View style={styles.emergency}>{isAnimals ? <VetNow /> : <Emergency />}</View>;
});

/** Whether words are about an animal that needs a vet at once. */
function useAnimalInDanger(words: string): boolean {
  const { pets, children } = useApp();
  const [cantWait, setCantWait] = useState<typeof import('#/rules/pets/cantWait').cantWait>();
  const names = pets
    .map(({ name }) => name)
    .filter((name) => !children.some((child) => fold(child.name) === fold(name)));
  const isAnimals = isAboutAnimal(words, names);
  useEffect(() => {
    // What animals may eat is a long list, and most people never write of one.
    if (isAnimals)
      import('#/rules/pets/cantWait').then((rule) => setCantWait(() => rule.cantWait)).catch(noteFailure);
  }, [isAnimals]);
  if (!isAnimals) return false;
  const species = pets.length === 1 ? pets[0]!.species : undefined;
  return whoIsInDanger(words) !== null || Boolean(cantWait?.(words, species, names));
}

const styles = StyleSheet.create({
  log: { gap: spacing.md },
  /** The hill below the coach covers a little of the page's end. */
  emergency: { marginBottom: spacing.lg },
});
