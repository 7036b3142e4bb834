import { StyleSheet, View } from 'react-native';
import { MEDITATION_PROGRAMS } from '#/data/meditation/programs';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { navigate } from '#/services/navigation';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ChoicePill } from '#/ui/choices/PillChoice';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useWeek } from './useWeek';

/** This week's meditations, and a link to each program. */
export function MeditationWellnessCard() {
  const { ink } = useAccentColours();
  const { streak, week } = useWeek();
  return (
    <Panel>
      <Inset style={styles.card}>
        <View style={styles.row}>
          <Icon name="flower" size={22} color={ink} />
          <Words as="h4" role="heading" aria-level={2} style={styles.grow}>
            {t('meditation.title')}
          </Words>
          {streak ? (
            <View
              style={styles.streak}
              accessible
              role="img"
              aria-label={t('meditation.streak', { count: streak })}
            >
              <Icon name="flame" size={16} color="#F59E0B" />
              <Words as="h4">{t('meditation.card.days', { count: streak })}</Words>
            </View>
          ) : null}
        </View>
        <Words as="bodySmall" tone="secondary">
          {week ? t('meditation.card.week', { count: week }) : t('meditation.card.none')}
        </Words>
        <View style={styles.programs}>
          {MEDITATION_PROGRAMS.map(({ id, icon, name }) => (
            <ChoicePill
              key={id}
              role="button"
              icon={icon}
              label={pickText(name)}
              onPress={() => navigate('Meditation', { programId: id })}
            />
          ))}
        </View>
        <PrimaryButton
          leadingIcon="play"
          title={t('meditation.card.button')}
          onPress={() => navigate('Meditation')}
        />
      </Inset>
    </Panel>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.md },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  grow: { flex: 1 },
  streak: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  programs: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
