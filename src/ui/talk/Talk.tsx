import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Breathe, FadeInUp } from '#/ui/motion';
import { Icon, type IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';

/** A message of the user. */
export function Bubble({ children }: { children: string }) {
  const { fill } = useAccentColours();
  return (
    <FadeInUp distance={8} style={[styles.bubble, { backgroundColor: fill }]}>
      <Words as="bodyLarge" color="#FFFFFF">
        {children}
      </Words>
    </FadeInUp>
  );
}

export type Source = { name: string; icon: IconName | (string & {}); color?: string };

/** An answer, with the icons of the data that it is based on. */
export function Answer({ sources, children }: { sources?: readonly Source[]; children?: ReactNode }) {
  return (
    <FadeInUp distance={8} style={styles.answer}>
      {sources?.length ? (
        <View style={styles.sources}>
          {sources.map((source) => (
            <SourceChip key={source.name} {...source} />
          ))}
        </View>
      ) : null}
      {typeof children === 'string' ? <Words as="bodyLarge">{children}</Words> : children}
    </FadeInUp>
  );
}

function SourceChip({ name, icon, color }: Source) {
  const { soft, ink } = useAccentColours(color);
  return (
    <View style={[styles.source, { backgroundColor: soft }]}>
      <Icon name={icon} size={16} color={ink} />
      <Words as="pill" color={ink}>
        {name}
      </Words>
    </View>
  );
}

/** A line shown while an answer is being loaded, which says what is being read ("Miro tu agenda…"). */
export function Thinking({ children }: { children: string }) {
  const { accent } = useAccentColours();
  return (
    <View accessible aria-live="polite" aria-busy aria-label={children} style={styles.thinking}>
      <Breathe scaleTo={1.5} from={0.5} to={1} duration={700}>
        <View style={[styles.dot, { backgroundColor: accent }]} />
      </Breathe>
      <Words tone="secondary">{children}</Words>
    </View>
  );
}

const styles = StyleSheet.create({
  bubble: {
    alignSelf: 'flex-end',
    maxWidth: '84%',
    paddingVertical: 10,
    paddingHorizontal: spacing.cardPad,
    borderRadius: radius.xl,
    borderBottomRightRadius: 6,
  },
  answer: { alignSelf: 'stretch', gap: spacing.sm, paddingHorizontal: spacing.cardPad, paddingVertical: 4 },
  sources: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  source: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 26,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: radius.pill,
  },
  thinking: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 32,
    paddingHorizontal: spacing.cardPad,
  },
  dot: { width: 8, height: 8, borderRadius: 4 },
});
