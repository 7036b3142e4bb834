import { useIsFocused } from '@react-navigation/core';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { facts } from '#/core/text';
import { STAGES } from '#/data/companion/stages';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { isStreakOpen } from '#/rules/companion/message';
import { navigate } from '#/services/navigation';
import { useLoaded } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { Bar } from '#/ui/charts/Progress';
import { Vazu } from '#/ui/people/Vazu';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';
import { useNow } from '#/ui/useNow';
import { Evolved } from './Evolved';
import { noteGrowth, useCompanion, useLine } from './useCompanion';

/** The companion Vazu on the home screen, with its mood, a message and its progress. A new stage is celebrated here. */
export function CompanionCard() {
  const isRead = useLoaded('activityLog', 'doneDays', 'agenda', 'mood');
  const isFocused = useIsFocused();
  const { isDark } = useTheme();
  const vazu = useCompanion();
  const { stageIndex, xp, mood, share, streak, isQuiet } = vazu;
  const line = useLine(vazu);
  const now = useNow();
  const [evolved, setEvolved] = useState<number | null>(null);
  // Nobody celebrates in the week of a funeral: the new stage waits.
  const mayCelebrate = isRead && isFocused && !isQuiet;
  useEffect(() => {
    if (mayCelebrate) void noteGrowth({ stageIndex, xp }).then((isNew) => isNew && setEvolved(stageIndex));
  }, [mayCelebrate, stageIndex, xp]);
  const stage = pickText(STAGES[stageIndex]!.name);
  // One of its stages has its own name.
  const name = stage === 'Vazu' ? stage : facts('Vazu', stage);
  return (
    <>
      <Panel onPress={() => navigate('Companion')}>
        <Inset style={styles.card}>
          <Vazu stage={stageIndex} mood={mood} size={64} portrait shadow={false} dark={isDark} />
          <View style={styles.words}>
            <View style={styles.head}>
              <Words as="h4">{name}</Words>
              {streak > 1 && !isStreakOpen(vazu, now) && (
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
