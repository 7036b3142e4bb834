import { MoodDays } from '#/features/mood/day/MoodDays';
import { t } from '#/i18n/t';
import { withWrittenNights } from '#/rules/health/sleepStats';
import { bestMoods } from '#/rules/mood/day';
import { wellbeingCorrelations } from '#/rules/mood/drivers';
import { navigate } from '#/services/navigation';
import { useApp } from '#/state/app';
import { InColumn } from '#/ui/screen/Screen';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';

/** The last fourteen moods. A tap opens that day. */
export function MoodStrip() {
  const { mood } = useApp();
  if (!bestMoods(mood).size) return null;
  return (
    <InColumn>
      <MoodDays onDay={(day) => navigate('Mood', { day })} />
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
  const { healthDaily: watched, sleep, mood, water, limits } = useApp();
  const healthDaily = withWrittenNights(watched, sleep);
  const { available, links } = wellbeingCorrelations({ healthDaily, mood, water, limits });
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
