import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { parseDay } from '#/core/days';
import { round } from '#/core/read';
import { mean } from '#/core/stats';
import { capitalise } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { isEN } from '#/i18n/language';
import { t } from '#/i18n/t';
import { longDate } from '#/i18n/time';
import { readingOf } from '#/rules/health/lastNight';
import { clampHours, clampQuality, hoursFigure, qualityOfHours, readinessSign } from '#/rules/health/night';
import { readinessToday } from '#/rules/health/readiness';
import type { SleepNight } from '#/rules/health/record';
import { lastNightScore } from '#/rules/health/sleepScore';
import { SLEEP_TIP_KEY, sleepStats } from '#/rules/health/sleepStats';
import { navigate } from '#/services/navigation';
import { saveNight } from '#/state/actions/health';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { AccentOverride } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { type NightDraft, NightSheet, newNight } from '#/ui/health/NightSheet';
import { type KnownNight, useNights } from '#/ui/health/useNights';
import { DayListScreen } from '#/ui/lists/DayListScreen';
import { useBackHandler } from '#/ui/screen/backHandler';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Hill } from '#/ui/surfaces/Hill';
import { Lying } from '#/ui/surfaces/Panel';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { Strong, Words } from '#/ui/text/Words';
import { useNightColour } from './sleep/colour';
import { MonthOfNights, NightFigures } from './sleep/NightFigures';
import { NightRow } from './sleep/NightRow';
import { WeekOfNights } from './sleep/WeekOfNights';
import { tipFor } from './sleep/words';

const IDEAL_NIGHT = 480;
const LATEST = 4;

/** What last night means for today: whether to take it easy or not. */
function useMorning() {
  const { healthDaily, healthLive, sleep, profile } = useApp();
  const { nights, today } = useNights();
  const readiness = readinessToday({
    healthDaily,
    sleep,
    profile,
    isEN: isEN(),
    healthLive: readingOf(healthLive, today),
  });
  // Only last night counts, not the night before.
  return readinessSign(readiness?.label, nights[0]?.dateISO === today ? nights : []);
}

function NightHill({ embedded, onEdit }: { embedded: boolean; onEdit: (night: NightDraft) => void }) {
  const app = useApp();
  const { today, week, offered, debt } = useNights();
  const { avg7h, avg30h } = sleepStats({ healthDaily: app.healthDaily, sleep: app.sleep });
  const sign = useMorning();
  const { once } = useOnce();
  const lastNight = week.at(-1)?.hours ?? null;
  const edit = ({ day, hours, quality }: KnownNight) => {
    const isWritten = app.sleep.some(({ dateISO }) => dateISO === day);
    onEdit(hours === null ? newNight(day) : { wasOn: isWritten ? day : null, dateISO: day, hours, quality });
  };
  const keep = () => saveNight(app, { dateISO: today, hours: offered!, quality: qualityOfHours(offered!) });

  const [before, after] = t('sleep.weekShort', { hours: '|' }).split('|');
  const told =
    offered !== null
      ? { hours: clampHours(offered), unit: t('sleep.fromPhone') }
      : lastNight !== null
        ? { hours: lastNight, unit: t('sleep.lastNight') }
        : { hours: avg7h || avg30h, unit: t('sleep.usualNight') };
  return (
    <Hill embedded={embedded}>
      {told.hours > 0 ? <BigNumber unit={told.unit}>{hoursFigure(told.hours)}</BigNumber> : null}
      <Words>{t(`sleep.modulation.${sign ?? 'empty'}`)}</Words>
      <WeekOfNights nights={week} today={today} onPress={edit} embedded={embedded} />
      <Words>
        {debt ? (
          <>
            {before}
            <Strong>{t('sleep.hours', { hours: debt })}</Strong>
            {after}
          </>
        ) : (
          t('sleep.weekFull')
        )}
      </Words>
      {offered !== null ? (
        <PrimaryButton tone="white" title={t('sleep.keep')} onPress={() => once(keep)} />
      ) : lastNight === null ? (
        <PrimaryButton tone="white" title={t('sleep.empty.action')} onPress={() => onEdit(newNight(today))} />
      ) : null}
    </Hill>
  );
}

/** The user's sleep: last night, the week, statistics and tips. */
export function SleepScreen({ route, embedded = false }: ScreenProps<'Sleep'>) {
  const { healthDaily, sleep, profile } = useApp();
  const { today, nights, week, offered } = useNights();
  const own = useNightColour();
  const accent = route?.params?.accent ?? own;
  const [edited, setEdited] = useState<NightDraft | null>(null);
  const [showsAll, setShowsAll] = useState(false);
  useBackHandler(showsAll ? () => setShowsAll(false) : undefined);

  const edit = useCallback(
    ({ dateISO, hours, quality }: SleepNight) =>
      setEdited({ wasOn: dateISO, dateISO, hours: clampHours(hours), quality: clampQuality(quality) }),
    [],
  );
  const add = () => setEdited(newNight(today));
  const plus = <RoundButton icon="add" label={t('sleep.a11y.addNight')} onPress={add} />;
  const sheet = (
    <AccentOverride section="bienestar" accent={accent}>
      <NightSheet night={edited} onClose={() => setEdited(null)} />
    </AccentOverride>
  );

  if (showsAll) {
    return (
      <>
        <DayListScreen
          accent={accent}
          title={t('sleep.allTitle')}
          onBack={() => setShowsAll(false)}
          right={plus}
          above={
            <InColumn>
              <Words>
                {t('sleep.allSum', {
                  count: nights.length,
                  hours: round(mean(nights.map(({ hours }) => hours)) ?? 0, 1),
                })}
              </Words>
            </InColumn>
          }
          items={nights}
          dayOf={({ dateISO }) => dateISO}
          keyOf={({ dateISO }) => dateISO}
          renderRow={(night) => <NightRow night={night} onPress={edit} />}
        />
        {sheet}
      </>
    );
  }

  const isEmpty = !nights.length && offered === null && week.every(({ hours }) => hours === null);
  const stats = sleepStats({ healthDaily, sleep, idealMin: IDEAL_NIGHT });
  const scored = lastNightScore(healthDaily, profile?.age, today);
  return (
    <Screen
      embedded={embedded}
      accent={accent}
      title={t('sleep.title')}
      subtitle={capitalise(longDate(parseDay(today)!))}
      right={plus}
    >
      {isEmpty ? (
        <EmptyState
          icon="moon"
          title={t('sleep.empty.title')}
          message={t('sleep.empty.message')}
          action={{ label: t('sleep.empty.action'), onPress: add }}
        />
      ) : (
        <>
          <NightHill embedded={embedded} onEdit={setEdited} />
          {embedded ? (
            <PrimaryButton
              variant="secondary"
              leadingIcon="add"
              title={t('sleep.a11y.addNight')}
              onPress={add}
            />
          ) : null}
          <NightFigures stats={stats} scored={scored} />
          <Remark icon="moon-outline">
            {scored ? tipFor(scored) : t(`sleep.stats.${SLEEP_TIP_KEY[stats.label]}`)}
          </Remark>
          {nights.length ? (
            <View style={styles.group}>
              <Heading
                right={nights.length > LATEST ? t('sleep.all') : undefined}
                onPress={
                  nights.length > LATEST
                    ? () => (embedded ? navigate('Sleep') : setShowsAll(true))
                    : undefined
                }
              >
                {t('sleep.nights')}
              </Heading>
              <Lying>
                {nights.slice(0, LATEST).map((night) => (
                  <NightRow key={night.dateISO} night={night} onPress={edit} />
                ))}
              </Lying>
            </View>
          ) : null}
          <MonthOfNights stats={stats} scored={scored} />
          <Words as="bodySmall" tone="secondary" style={styles.note}>
            {t('sleep.stats.note')}
          </Words>
        </>
      )}
      {sheet}
    </Screen>
  );
}

const styles = StyleSheet.create({
  group: { gap: spacing.md },
  note: { paddingHorizontal: spacing.cardPad },
});
