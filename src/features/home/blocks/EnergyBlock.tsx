import { StyleSheet, View } from 'react-native';
import { figure } from '#/i18n/figure';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { readingOf } from '#/rules/health/lastNight';
import { type CheckinDeviation, checkinDeviation } from '#/rules/health/readinessCheckin';
import { factorsInWords, type ReadinessBand, readinessPresent } from '#/rules/health/readinessShown';
import { bodyToday, sleepText } from '#/rules/home/body';
import { homeReadiness } from '#/rules/home/readiness';
import { homeSectionById } from '#/rules/home/sections';
import { FIRST_DAYS, recentMoods } from '#/rules/mood/day';
import { isTimeToTrain, openWorkout } from '#/rules/plan/progress';
import { open } from '#/services/navigation';
import { useLived } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { useExertion } from '#/ui/body/useExertion';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { useFrame } from '#/ui/screen/frame';
import { SoftLand } from '#/ui/surfaces/SoftLand';
import { BigNumber } from '#/ui/text/BigNumber';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { useCanOpen } from '../places';
import { useBoard } from '../useBoard';
import { Block, type BlockProps } from './Block';
import { CheckIn } from './CheckIn';
import { EnergySun } from './EnergySun';
import { MoodCard } from './MoodCard';

/** What is no praise next to the question why one of these is worse than usual. The last one also speaks of rest. */
const FACTORS_OF: Record<CheckinDeviation['signal'], readonly string[]> = {
  sleepMin: ['sleep', 'hrv'],
  restHR: ['restHR', 'hrv'],
  hrv: ['hrv'],
};
const BANDS = { green: 'recovered', amber: 'balanced', red: 'low' } as const;
const labelOf = (band: Exclude<ReadinessBand, 'gray'>) => t(`home.energy.${BANDS[band]}`);

/** How rested the user is, drawn as a rising sun. If that isn't known, it asks for the mood instead. */
export function EnergyBlock({ visit }: BlockProps) {
  const today = useToday();
  const { healthDaily, healthLive, sleep, mood, cycle, fasting, profile, exercise, limits, dayNow } =
    useLived(today);
  const { mayPush } = useExertion();
  const canOpen = useCanOpen();
  const { inSight } = useBoard();
  const body = { healthDaily, healthLive, sleep, mood, cycle, fasting, profile, limits };
  const readiness = homeReadiness(body, visit);
  const { score, band, top3, action, estimated } = readinessPresent(readiness);
  // The widget asks for the mood as well.
  const isMoodAsked = inSight.includes('mood');
  if (score === null || band === 'gray') {
    // Who has to rest would be promised that their nights tell how they wake up.
    return isMoodAsked || limits.mustRest ? null : (
      <Block id="morningEnergy" bare>
        <MoodCard />
      </Block>
    );
  }

  // The card below asks why this is worse than usual, so it isn't praised here.
  const unusual = checkinDeviation(healthDaily, readingOf(healthLive, today), today)?.signal;
  const told = top3.filter(
    ({ key, dir }) =>
      dir === 'bad' || (!dayNow.wasUpAllNight && (!unusual || !FACTORS_OF[unusual].includes(key))),
  );
  // A night that its sleeper calls bad isn't praised, whatever the watch says, nor is a hard day a balanced one.
  const isPlain =
    band !== 'red' && (readiness?.isDoubted || dayNow.isNightBad || (dayNow.isHard && band === 'amber'));
  const word = isPlain ? '' : band === 'green' && dayNow.isHard ? t('home.energy.rested') : labelOf(band);
  // If the user is well rested, this suggests today's workout instead of rest.
  const offer =
    band !== 'green'
      ? { title: pickText(action.cta), route: action.route, icon: 'leaf' }
      : isTimeToTrain(visit) &&
        mayPush &&
        openWorkout(exercise, today) && {
          title: t('home.energy.workout'),
          route: 'Exercise' as const,
          icon: 'barbell-outline',
        };
  const { asleep, steps, restHR } = bodyToday({ healthLive, healthDaily, sleep }, today);
  // A widget on the board shows the same number, with more to it.
  const readings = [
    ...(asleep && !inSight.includes('Sleep')
      ? [{ label: t('home.energy.sleep'), value: sleepText(asleep) }]
      : []),
    ...(steps && !inSight.includes('Health')
      ? [{ label: t('home.energy.steps'), value: figure(steps) }]
      : []),
    ...(restHR ? [{ label: t('home.energy.rest'), value: figure(restHR), unit: t('home.energy.bpm') }] : []),
  ];
  const source = estimated ? 'sourceSaid' : restHR ? 'source' : 'sourceSleep';
  return (
    <Block id="morningEnergy" bare>
      <View style={styles.sky}>
        <SoftLand section="bienestar" behind={<EnergySun score={score} />}>
          <View style={styles.words}>
            <Words as="h3" role="heading" aria-level={2}>
              {pickText(homeSectionById('morningEnergy')!)}
            </Words>
            <Score score={score} label={word} note={estimated ? t('home.energy.estimate') : ''} />
            <Words>{factorsInWords(told)}</Words>
          </View>
          {offer && canOpen(offer.route) && (
            <View style={styles.words}>
              <PrimaryButton
                variant="secondary"
                leadingIcon={offer.icon}
                title={offer.title}
                onPress={() => open(offer.route)}
                style={styles.button}
              />
            </View>
          )}
          {readings.length > 0 && <Measured readings={readings} />}
          <CheckIn key={today} />
          <Words as="caption" tone="secondary" style={styles.words}>
            {t(`home.energy.${source}`)}
          </Words>
        </SoftLand>
      </View>
      {!isMoodAsked && recentMoods(mood).count < FIRST_DAYS && <MoodCard />}
    </Block>
  );
}

function Score({ score, label, note }: { score: number; label: string; note: string }) {
  const { ink } = useAccentColours();
  return (
    <View style={styles.score}>
      <BigNumber size="numericHuge">{score}</BigNumber>
      {label ? (
        <Words as="h3" color={ink}>
          {label}
        </Words>
      ) : null}
      {note ? (
        <Words as="caption" tone="secondary">
          {note}
        </Words>
      ) : null}
    </View>
  );
}

/** Values side by side, separated by lines. */
function Measured({ readings }: { readings: readonly { label: string; value: string; unit?: string }[] }) {
  const { rim } = useAccentColours();
  const { width, gutter } = useFrame();
  const room = (width - 2 * gutter) / 3 - spacing.lg;
  return (
    <View style={[styles.words, styles.readings]}>
      {readings.map(({ label, value, unit }, at) => (
        <View key={label} style={[styles.reading, at > 0 && [styles.wall, { borderColor: rim }]]}>
          <BigNumber size="numeric" unit={unit} room={room}>
            {value}
          </BigNumber>
          <Words as="caption" tone="secondary" room={room}>
            {label}
          </Words>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  /** Room for the sun above the hill. */
  sky: { marginTop: 40 },
  words: { paddingHorizontal: spacing.cardPad, gap: 2 },
  score: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.sm },
  button: { alignSelf: 'flex-start' },
  readings: { flexDirection: 'row' },
  reading: { flexGrow: 1, flexBasis: 0 },
  wall: { borderLeftWidth: 1, paddingLeft: spacing.lg },
});
