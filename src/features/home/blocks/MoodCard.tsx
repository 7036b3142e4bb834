import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { knownNights } from '#/rules/health/lastNight';
import { FIRST_DAYS, moodOn, recentMoods } from '#/rules/mood/day';
import { setMood } from '#/state/actions/mood';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { Tally } from '#/ui/charts/Progress';
import { MoodFaces } from '#/ui/people/MoodFaces';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';

/**
 * Asks for today's mood. With `isCounted` it also shows how many of the first fourteen days have one. Otherwise the hill
 * shows that.
 */
export function MoodCard({ isCounted = true }: { isCounted?: boolean }) {
  const app = useApp();
  const today = useToday();
  const { count } = recentMoods(app.mood);
  const days = Math.min(FIRST_DAYS, count);
  const known = knownNights(app, today);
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
              : days >= FIRST_DAYS
                ? known !== 'last' && t(known === 'some' ? 'home.mood.lastNight' : 'home.mood.full')
                : isCounted
                  ? t('home.mood.next', { count: days })
                  : t('home.mood.another')}
          </Words>
        </View>
        <MoodFaces
          label={t('home.mood.ask')}
          score={moodOn(app.mood, today)?.score}
          onScore={(score) => setMood(app, score)}
        />
        {isCounted && (
          <Tally done={days} total={FIRST_DAYS} height={8} label={t('home.mood.days', { count: days })} />
        )}
      </Inset>
    </Panel>
  );
}

const styles = StyleSheet.create({ card: { gap: spacing.lg, paddingVertical: spacing.lg } });
