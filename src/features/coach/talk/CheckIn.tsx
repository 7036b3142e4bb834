import { StyleSheet, View } from 'react-native';
import { MOOD_NAMES } from '#/data/mood/moods';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { spacing } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { MoodFace } from '#/ui/people/MoodFace';
import { Words } from '#/ui/text/Words';
import { Before, Onward } from './Speech';
import type { Talk } from './useTalk';

/** Five faces for the mood, shown instead of the coach's sentence. */
export function CheckIn({ talk, greeting }: { talk: Talk; greeting: string }) {
  const { score, setScore, checkIn } = talk;
  return (
    <View style={styles.checkIn}>
      <Before>{greeting}</Before>
      <Words as="displayLarge" style={styles.question}>
        {t('coach.ask')}
      </Words>
      <View style={styles.faces} role="radiogroup" aria-label={t('coach.face')}>
        {MOOD_NAMES.map((name, at) => (
          <ScalePressable
            key={name.es}
            role="radio"
            aria-checked={score === at + 1}
            accessibilityLabel={pickText(name)}
            haptic={10}
            onPress={() => setScore(at + 1)}
            style={[styles.face, score !== null && score !== at + 1 && styles.other]}
          >
            <MoodFace score={at + 1} size={56} />
            <Words as="caption" center lines={1} maxFontSizeMultiplier={1.1}>
              {pickText(name)}
            </Words>
          </ScalePressable>
        ))}
      </View>
      <View style={styles.row}>
        <Onward label={t('coach.goOn')} onPress={checkIn} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  checkIn: { gap: spacing.lg },
  question: { lineHeight: 40 },
  faces: { flexDirection: 'row', justifyContent: 'space-between' },
  face: { borderRadius: 28, gap: 6 },
  other: { opacity: 0.5 },
  row: { flexDirection: 'row', justifyContent: 'flex-end' },
});
