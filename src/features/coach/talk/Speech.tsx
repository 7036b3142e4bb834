import { Pressable, StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { isPage, withoutMarks } from '#/rules/coach/sentences';
import { dailyCoach } from '#/services/coach/dailyCoach';
import { open } from '#/services/navigation';
import { useStored } from '#/storage/stored';
import { quietInSky } from '#/theme/ground';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { UndoButton } from '#/ui/buttons/UndoButton';
import { FadeInUp } from '#/ui/motion';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { canTakeBack } from './undos';
import type { Spoken } from './useSpoken';
import type { Line, Talk } from './useTalk';

/** The round button that shows the next sentence. */
export function Onward({ label, onPress }: { label: string; onPress: () => void }) {
  const { surface } = useColors();
  const { ink } = useAccentColours();
  return (
    <ScalePressable
      accessibilityLabel={label}
      haptic={10}
      onPress={onPress}
      style={[styles.onward, { backgroundColor: surface }]}
    >
      <Icon name="chevron-forward" size={24} color={ink} />
    </ScalePressable>
  );
}

/** The previous message, as small text in the sky. */
export function Before({ children }: { children: string }) {
  const colors = useColors();
  return (
    <Words as="bodyLarge" color={quietInSky(colors)}>
      {children}
    </Words>
  );
}

function Dots({ count, at }: { count: number; at: number }) {
  const { text } = useColors();
  return (
    <View style={styles.dots} accessible role="img" aria-label={t('coach.sentence', { at: at + 1, count })}>
      {Array.from({ length: count }, (_, dot) => (
        <View
          key={dot}
          style={[
            styles.dot,
            { borderColor: text },
            dot <= at && { backgroundColor: text },
            dot === at && styles.here,
          ]}
        />
      ))}
    </View>
  );
}

/** Takes back what the coach has done, as long as that is possible. */
export function Undo({ line, talk }: { line: Line; talk: Talk }) {
  // It may be taken back in the journal, too.
  useStored(dailyCoach);
  return canTakeBack(line.entry) ? <UndoButton onPress={() => talk.takeBack(line)} /> : null;
}

/** The actions that the coach offers with its message. */
function Offers({ line, talk }: { line: Line; talk: Talk }) {
  const { leadsTo } = line;
  return (
    <View style={styles.offers}>
      <Undo line={line} talk={talk} />
      {leadsTo && (
        <PrimaryButton
          size="sm"
          variant="secondary"
          leadingIcon={leadsTo.icon}
          title={t('coach.session.open', { name: leadsTo.name })}
          onPress={() => open(leadsTo.route, leadsTo.params)}
        />
      )}
      {!talk.hasSaid && !talk.isClosed && (
        <PrimaryButton
          size="sm"
          variant="secondary"
          leadingIcon="happy-outline"
          title={t('coach.tellHow')}
          onPress={talk.askFace}
        />
      )}
    </View>
  );
}

/** The coach's message, one sentence at a time. A long text is shown as a page. */
export function Speech({
  line,
  before,
  spoken,
  talk,
}: {
  line: Line;
  before?: Line;
  spoken: Spoken;
  talk: Talk;
}) {
  const { sentences, at, next } = spoken;
  if (isPage(line.text)) {
    return (
      <FadeInUp key={line.text} distance={8} style={styles.page}>
        <Words as="bodyLarge">{withoutMarks(line.text)}</Words>
        <Offers line={line} talk={talk} />
      </FadeInUp>
    );
  }
  const last = at > 0 ? sentences[at - 1] : before?.text;
  return (
    <Pressable onPress={next} accessible={false} tabIndex={-1} style={styles.speech}>
      {last ? <Before>{last}</Before> : null}
      <FadeInUp key={`${line.text} ${at}`} distance={8}>
        <Words as="displayLarge" aria-live="polite" style={styles.sentence}>
          {sentences[at]}
        </Words>
      </FadeInUp>
      {sentences.length > 1 && (
        <View style={styles.row}>
          <Dots count={sentences.length} at={at} />
          {next && <Onward label={t('coach.next')} onPress={next} />}
        </View>
      )}
      {!next && <Offers line={line} talk={talk} />}
    </Pressable>
  );
}

const ARROW = 56;

const styles = StyleSheet.create({
  speech: { gap: spacing.lg, flexGrow: 1 },
  page: { gap: spacing.lg },
  sentence: { lineHeight: 40 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: ARROW },
  dots: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 8, height: 8, borderRadius: 4, borderWidth: 1.5 },
  here: { width: 28 },
  offers: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  onward: {
    width: ARROW,
    height: ARROW,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
