import { StyleSheet, View } from 'react-native';
import { COACHES } from '#/data/coach/coaches';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import type { WeeklyCheckin } from '#/rules/plan/path';
import { spacing } from '#/theme/tokens';
import { CoachFace } from '#/ui/people/CoachFace';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Strong, Words } from '#/ui/text/Words';

/** The remarks of the four coaches about the week. Undefined for an area without a plan. */
const seenBy = ({ meals, exercise, fasting, habits }: WeeklyCheckin): (string | undefined)[] => [
  meals && t('miplan.checkin.meals', meals),
  exercise && t(exercise.done ? 'miplan.checkin.exercise' : 'miplan.checkin.noExercise', exercise),
  fasting &&
    (fasting.days
      ? t('miplan.checkin.fasting', { count: fasting.days, best: figure(fasting.best) })
      : t('miplan.checkin.noFasting')),
  habits && t('miplan.checkin.habits', habits),
];

/** A review of the week by the coaches, with one suggestion for the next. */
export function CheckinCard({ checkin }: { checkin: WeeklyCheckin }) {
  const lines = seenBy(checkin);
  const { focus } = checkin;
  return (
    <Panel>
      <Inset style={styles.card}>
        <Words as="h4" role="heading" aria-level={2}>
          {t('miplan.checkin.title')}
        </Words>
        {COACHES.map((coach, at) =>
          lines[at] ? (
            <View key={coach.key} style={styles.line}>
              <CoachFace coach={coach} size={34} />
              <Words style={styles.words}>{lines[at]}</Words>
            </View>
          ) : null,
        )}
        {focus && (
          <Words tone="secondary">
            <Strong>{t('miplan.checkin.next')}</Strong> {t(`miplan.checkin.focus.${focus}`)}
          </Words>
        )}
      </Inset>
    </Panel>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.md, paddingTop: spacing.cardPad },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  words: { flex: 1 },
});
