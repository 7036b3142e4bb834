import { useIsFocused } from '@react-navigation/core';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { facts } from '#/core/text';
import { STAGES } from '#/data/companion/stages';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { vazuDailyMessage } from '#/rules/companion/message';
import { navigate } from '#/services/navigation';
import { useLivedLater, useLoaded } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { Bar } from '#/ui/charts/Progress';
import { Vazu } from '#/ui/people/Vazu';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';
import { useNow } from '#/ui/useNow';
import { useToday } from '#/ui/useToday';
import { Evolved } from './Evolved';
import { noteGrowth, useCompanion } from './useCompanion';

/** The companion Vazu on the home screen, with its mood, a message and its progress. A new stage is celebrated here. */
export function CompanionCard() {
  const isRead = useLoaded('activityLog', 'doneDays', 'agenda', 'mood');
  const isFocused = useIsFocused();
  const { isDark } = useTheme();
  const { stageIndex, xp, mood, share, streak, todayActions } = useCompanion();
  const { agenda, dayNow } = useLivedLater(useToday());
  const now = useNow();
  const [evolved, setEvolved] = useState<number | null>(null);
  // Nobody celebrates on the day of a funeral: the new stage waits.
  const mayCelebrate = isRead && isFocused && !dayNow.isHard;
  useEffect(() => {
    if (mayCelebrate) void noteGrowth({ stageIndex, xp }).then((isNew) => isNew && setEvolved(stageIndex));
  }, [mayCelebrate, stageIndex, xp]);
  const stage = pickText(STAGES[stageIndex]!.name);
  // One of its stages has its own name.
  const name = stage === 'Vazu' ? stage : facts('Vazu', stage);
  const line = vazuDailyMessage({ todayActions, streak, isHard: dayNow.isHard, agenda, now });
  return (
    <>
      <Panel onPress={() => navigate('Companion')}>
        <Inset style={styles.card}>
          <Vazu stage={stageIndex} mood={mood} size={64} portrait shadow={false} dark={isDark} />
          <View style={styles.words}>
            <View style={styles.head}>
              <Words as="h4">{name}</Words>
              {streak > 1 && (
                <Words as="bodySmall" tone="secondary">
                  {t('companion.streak', { count: streak })}
                </Words>
              )}
            </View>
            <Words as="bodySmall" tone="secondary">
              {line}
            </Words>
            <Bar share={share} />
          </View>
        </Inset>
      </Panel>
      <Evolved stage={evolved} onClose={() => setEvolved(null)} onSee={() => navigate('Companion')} />
    </>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  words: { flex: 1, gap: 4 },
  head: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: spacing.sm },
});
