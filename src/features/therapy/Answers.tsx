import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { FEELINGS, type Feeling } from '#/rules/therapy/record';
import { withAlpha } from '#/theme/colour';
import { radius } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

/** The three possible answers to the daily question about pain. */
export function Answers({ of, onAnswer }: { of: string; onAnswer: (answer: Feeling) => void }) {
  const { soft, ink, track } = useAccentColours();
  const { isDark } = useColors();
  return (
    <View
      role="group"
      aria-label={`${t('therapy.start.recheck')} ${of}`}
      style={[styles.track, { backgroundColor: isDark ? soft : track }]}
    >
      {FEELINGS.map((feeling, at) => (
        <Fragment key={feeling}>
          {at ? <View style={[styles.wall, { backgroundColor: withAlpha(ink, 0.28) }]} /> : null}
          <ScalePressable
            accessibilityLabel={`${of}: ${t(`therapy.answer.${feeling}`)}`}
            haptic={10}
            onPress={() => onAnswer(feeling)}
            style={styles.answer}
          >
            <Words as="h4" color={ink} center>
              {t(`therapy.answer.${feeling}`)}
            </Words>
          </ScalePressable>
        </Fragment>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  track: { flexDirection: 'row', alignItems: 'center', minHeight: 46, borderRadius: radius.pill },
  wall: { width: 1, height: 22 },
  answer: { flex: 1, minHeight: 46, justifyContent: 'center' },
});
