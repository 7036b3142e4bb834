import { useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { type BreathingPattern, INTENTS, type IntentKey } from '#/data/breathing/library';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { holdsLong, patternsByIntent, roundsOf, totalCycle } from '#/rules/breathing/breathing';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { ChoicePill } from '#/ui/choices/PillChoice';
import { useFrame } from '#/ui/screen/frame';
import { playTime } from '#/ui/sound/playTime';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { BreathSign } from './line';

const SIGN = 80;
/** How much of the previous option stays visible. */
const ASIDE = 80;

function PatternRow({
  pattern,
  rounds,
  chosen,
  isUnsuited,
  onPress,
}: {
  pattern: BreathingPattern;
  rounds: number;
  chosen: boolean;
  /** Whether the user shouldn't hold their breath as long as this pattern asks. */
  isUnsuited: boolean;
  onPress: () => void;
}) {
  const { ink, soft } = useAccentColours();
  const name = pickText(pattern.name);
  return (
    <Tappable
      role="radio"
      aria-checked={chosen}
      haptic={8}
      onPress={onPress}
      style={[styles.pattern, chosen && { backgroundColor: soft }]}
    >
      <View style={styles.head}>
        <BreathSign phases={pattern.phases} width={SIGN} named />
        <View style={styles.grow}>
          <Words as="h4">{name}</Words>
          <Words as="bodySmall" tone="secondary">
            {`${t('breathing.cycleLen', { time: playTime(1000 * totalCycle(pattern)) })} · ${t('breathing.rounds', { count: rounds })}`}
          </Words>
        </View>
        {chosen ? <Icon name="checkmark-circle" size={24} color={ink} /> : null}
      </View>
      <Words as="bodySmall" tone="secondary" lines={3}>
        {pickText(pattern.desc)}
      </Words>
      {isUnsuited ? (
        <View style={styles.notice}>
          <Icon name="warning-outline" size={20} />
          <Words as="bodySmall" style={styles.grow}>
            {t('breathing.noHold')}
          </Words>
        </View>
      ) : null}
    </Tappable>
  );
}

/** The purposes, and the breathing patterns for the selected one. */
export function Choices({
  chosen,
  isGentle,
  minutes,
  onChoose,
}: {
  chosen: BreathingPattern;
  /** Whether patterns without a long hold come first. */
  isGentle: boolean;
  minutes?: number;
  onChoose: (pattern: BreathingPattern) => void;
}) {
  const { gutter } = useFrame();
  const row = useRef<ScrollView>(null);
  const opened = useRef(chosen.intent).current;
  const first = (intent: IntentKey) => patternsByIntent(intent, isGentle)[0]!;
  const intent = INTENTS.find(({ key }) => key === chosen.intent)!;
  return (
    <>
      <Heading>{t('breathing.secIntent')}</Heading>
      <ScrollView
        ref={row}
        horizontal
        showsHorizontalScrollIndicator={false}
        style={{ marginHorizontal: -gutter }}
        contentContainerStyle={[styles.intents, { paddingHorizontal: gutter + spacing.cardPad }]}
      >
        {INTENTS.map(({ key, icon, label }) => (
          <View
            key={key}
            onLayout={({ nativeEvent }) => {
              // The option selected by a link may be outside the visible part of the row.
              if (key === opened) row.current?.scrollTo({ x: nativeEvent.layout.x - ASIDE, animated: false });
            }}
          >
            <ChoicePill
              role="radio"
              icon={icon}
              label={pickText(label)}
              chosen={key === intent.key}
              onPress={() => key !== intent.key && onChoose(first(key))}
            />
          </View>
        ))}
      </ScrollView>
      <Words tone="secondary" style={styles.tagline}>
        {pickText(intent.tagline)}
      </Words>
      <Panel>
        {patternsByIntent(intent.key, isGentle).map((pattern) => (
          <PatternRow
            key={pattern.id}
            pattern={pattern}
            rounds={roundsOf(pattern, minutes)}
            chosen={pattern.id === chosen.id}
            isUnsuited={isGentle && holdsLong(pattern)}
            onPress={() => onChoose(pattern)}
          />
        ))}
      </Panel>
      <Panel plain>
        <Inset style={styles.tip}>
          <Words as="h4">{t('breathing.tipTitle')}</Words>
          <Words as="bodySmall" tone="secondary">
            {t('breathing.tipBody')}
          </Words>
        </Inset>
      </Panel>
    </>
  );
}

const styles = StyleSheet.create({
  intents: { gap: spacing.sm },
  tagline: { paddingHorizontal: spacing.cardPad },
  pattern: { gap: spacing.sm, paddingHorizontal: spacing.cardPad, paddingVertical: 14 },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.lg },
  grow: { flex: 1, gap: 2 },
  notice: { flexDirection: 'row', gap: spacing.sm },
  tip: { gap: 4 },
});
