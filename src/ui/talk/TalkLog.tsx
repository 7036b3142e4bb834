import { memo, type ReactNode, useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { needsAmbulance, prepareForEmergencies } from '#/rules/mood/emergency';
import { spacing } from '#/theme/tokens';
import { Emergency } from '../CrisisCheck';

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
  const [, setReady] = useState(false);
  useEffect(() => void prepareForEmergencies().then(() => setReady(true)), []);
  return needsAmbulance(words) ? (
    <View style={styles.emergency}>
      <Emergency />
    </View>
  ) : null;
});

const styles = StyleSheet.create({
  log: { gap: spacing.md },
  /** The hill below the coach covers a little of the page's end. */
  emergency: { marginBottom: spacing.lg },
});
