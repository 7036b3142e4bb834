import { StyleSheet } from 'react-native';
import { MoodDays } from '#/features/mood/day/MoodDays';
import { t } from '#/i18n/t';
import { bestMoods, moodOn } from '#/rules/mood/day';
import { wellbeingCorrelations } from '#/rules/mood/drivers';
import { navigate } from '#/services/navigation';
import { setMood } from '#/state/actions/mood';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { MoodFaces } from '#/ui/people/MoodFaces';
import { InColumn } from '#/ui/screen/Screen';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';

/** Asks for today's mood. Once it is logged, the pile of stones at the top shows it. */
export function AskMood() {
  const app = useApp();
  const today = useToday();
  if (moodOn(app.mood, today)) return null;
  return (
    <Panel>
      <Inset style={styles.ask}>
        <Words as="h4">{t('wellness.ask')}</Words>
        <MoodFaces label={t('wellness.ask')} onScore={(score) => setMood(app, score, today)} />
      </Inset>
    </Panel>
  );
}

/** The last fourteen moods. A tap opens the mood screen. */
export function MoodStrip() {
  const { mood } = useApp();
  if (!bestMoods(mood).size) return null;
  return (
    <InColumn>
      <MoodDays onDay={() => navigate('Mood', {})} />
    </InColumn>
  );
}

const SIGNS: Readonly<Record<string, string>> = {
  sleepMin: 'moon-outline',
  steps: 'walk-outline',
  activeKcal: 'flame-outline',
  restHR: 'heart-outline',
  waterCups: 'water-outline',
};

/** What is different on the user's better days, one sentence each. */
export function WellbeingLinks() {
  const { healthDaily, mood, water } = useApp();
  const { available, links } = wellbeingCorrelations({ healthDaily, mood, water });
  if (!available) return null;
  return (
    <>
      <Heading note={t('wellness.linksNote')}>{t('wellness.links')}</Heading>
      <Panel plain>
        {links.map(({ driver, outcome, phrase }) => (
          <Thing key={`${driver} ${outcome}`} icon={SIGNS[driver]} title={phrase} />
        ))}
      </Panel>
    </>
  );
}

const styles = StyleSheet.create({
  ask: { gap: spacing.md },
});
