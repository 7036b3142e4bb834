/*
 * Shows one breathing pattern for each intent and opens the breathing screen with it. The user's
 * conditions decide whether gentle patterns are asked for, and the phases set both the shape and
 * the width of the small hill. A tap passes the pattern's id and the current time, and that time
 * makes a second tap on the same pattern a new request.
 */
import { StyleSheet, View } from 'react-native';
import { sum } from '#/core/stats';
import { type BreathingPhase, INTENTS } from '#/data/breathing/library';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { mustNotHold, patternRhythm, patternsByIntent } from '#/rules/breathing/breathing';
import { navigate } from '#/services/navigation';
import { spacing } from '#/theme/tokens';
import { useConditions } from '#/ui/body/useConditions';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { BreathSign } from './line';

/** The width of one second, so that shorter patterns look shorter. */
const SECOND = 3.1;

/**
 * Phases of 4, 7 and 8 seconds give 19 × 3.1 = 58.9.
 */
const widthOf = (phases: readonly BreathingPhase[]) => SECOND * sum(phases.map(({ seconds }) => seconds));

/** A breathing pattern for each situation, drawn as a hill. A tap starts it. */
export function BreatheCard() {
  const isGentle = mustNotHold(useConditions());
  return (
    <View style={styles.card}>
      <Heading>{t('breathing.card')}</Heading>
      <View style={styles.row}>
        {INTENTS.map(({ key, label, short }) => {
          // The first pattern of the list stands for the intent. The `!` checks nothing at run
          // time, so each intent needs at least one pattern, gentle or not.
          const pattern = patternsByIntent(key, isGentle)[0]!;
          return (
            <Tappable
              key={key}
              accessibilityLabel={`${pickText(label)}, ${pickText(pattern.name)}`}
              haptic={12}
              onPress={() => navigate('Breathing', { protocol: pattern.id, ts: Date.now() })}
              style={styles.breath}
            >
              <BreathSign phases={pattern.phases} width={widthOf(pattern.phases)} height={26} />
              <Words as="h4" lines={1} maxFontSizeMultiplier={1.1}>
                {short ?? pickText(label)}
              </Words>
              <Words as="caption" tone="secondary" lines={1} maxFontSizeMultiplier={1.1}>
                {patternRhythm(pattern)}
              </Words>
            </Tappable>
          );
        })}
      </View>
    </View>
  );
}

/**
 * `minWidth` keeps room for the tap: 16 seconds draw only 49.6, but the column stays 52 wide.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.sm },
  row: { flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: spacing.cardPad - 4 },
  breath: { alignItems: 'center', minWidth: 52, paddingVertical: 4 },
});
