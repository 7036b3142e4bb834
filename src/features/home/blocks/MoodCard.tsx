import { StyleSheet, View } from 'react-native';
import { MOOD_NAMES } from '#/data/mood/moods';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { moodOn, recentMoods } from '#/rules/mood/day';
import { setMood } from '#/state/actions/mood';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Tally } from '#/ui/charts/Progress';
import { MoodFace } from '#/ui/people/MoodFace';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';

/** How many days with a mood the app needs to know what is usual for the user. */
const DAYS = 14;

/** Asks for today's mood, and shows how many of the fourteen days are logged. */
export function MoodCard() {
  const app = useApp();
  const today = useToday();
  const { count } = recentMoods(app.mood);
  const chosen = moodOn(app.mood, today)?.score;
  const days = Math.min(DAYS, count);
  return (
    <Panel>
      <Inset style={styles.card}>
        <View>
          <Words as="h3" role="heading" aria-level={2}>
            {t('home.mood.ask')}
          </Words>
          <Words tone="secondary">
            {days === 0
              ? t('home.mood.first')
              : days < DAYS
                ? t('home.mood.next', { count: days })
                : t('home.mood.full')}
          </Words>
        </View>
        <View style={styles.faces} role="radiogroup" aria-label={t('home.mood.ask')}>
          {MOOD_NAMES.map((name, at) => (
            <ScalePressable
              key={name.es}
              role="radio"
              aria-checked={chosen === at + 1}
              accessibilityLabel={pickText(name)}
              haptic={10}
              onPress={() => setMood(app, at + 1)}
              style={[styles.face, chosen !== undefined && chosen !== at + 1 && styles.other]}
            >
              <MoodFace score={at + 1} size={48} />
            </ScalePressable>
          ))}
        </View>
        <Tally done={days} total={DAYS} height={8} label={t('home.mood.days', { count: days })} />
      </Inset>
    </Panel>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.lg, paddingVertical: spacing.lg },
  faces: { flexDirection: 'row', justifyContent: 'space-between' },
  face: { borderRadius: 24 },
  other: { opacity: 0.45 },
});
