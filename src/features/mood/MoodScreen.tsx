import { useEffect, useState } from 'react';
import { type DayKey, lastDays } from '#/core/days';
import { round } from '#/core/read';
import { mean } from '#/core/stats';
import type { ScreenProps } from '#/data/routes';
import { dayName } from '#/i18n/dayName';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { computeStreak } from '#/rules/habits/streak';
import { bestMoods, moodDays, scoresOn, wholeMood } from '#/rules/mood/day';
import { noteAfter } from '#/rules/mood/journal';
import { navigate } from '#/services/navigation';
import { writeMood } from '#/state/actions/mood';
import { useAppLater, useAppNow, useLoaded } from '#/state/app';
import { useWayBack } from '#/ui/buttons/BackButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Readings } from '#/ui/charts/Readings';
import { useLeftUnsaved } from '#/ui/forms/useLeftUnsaved';
import { LowForLong } from '#/ui/health/HelpLines';
import { DayListScreen } from '#/ui/lists/DayListScreen';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { useToday } from '#/ui/useToday';
import { ModuleHistory } from '#/ui/widgets/ModuleHistory';
import { Drivers } from './day/Drivers';
import { type MoodDraft, MoodPaper } from './day/MoodPaper';
import { MoodReflection } from './day/MoodReflection';
import { MoodReminder } from './day/MoodReminder';
import { MoodRow } from './day/MoodRow';

const DAYS = 14;

/** The average mood, the current streak and the number of days in the last fourteen. */
function Figures() {
  const { mood } = useAppLater();
  const today = useToday();
  const scores = scoresOn(mood, lastDays(today, DAYS));
  const streak = computeStreak([...bestMoods(mood).keys()]).current;
  const average = mean(scores);
  return (
    <Readings
      plain
      items={[
        {
          label: t('mood.figures.average'),
          value: average === null ? null : figure(round(average, 1), 1),
          unit: t('mood.figures.of5'),
          step: t('mood.figures.first'),
        },
        { label: t('mood.figures.told'), value: scores.length, unit: t('mood.figures.of14') },
        { label: t('mood.figures.streak'), value: streak, unit: t('mood.figures.days', { count: streak }) },
      ]}
    />
  );
}

/** The mood of each day, and what goes with good and bad days. */
export function MoodScreen({ route, embedded = false }: ScreenProps<'Mood'>) {
  const today = useToday();
  const isRead = useLoaded('mood');
  const leave = useWayBack();
  const [chosen, setChosen] = useState<DayKey | null>(route?.params?.day ?? null);
  const [todaysPage, setTodaysPage] = useState(today);
  const day = chosen ?? todaysPage;
  const [showsAll, setShowsAll] = useState(false);
  const app = useAppNow();
  const { mood } = useAppLater();
  const days = moodDays(mood);
  const open = (next: DayKey) => {
    setShowsAll(false);
    setChosen(next === today ? null : next);
    setTodaysPage(today);
  };
  const asked = route?.params?.day;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each visit asks anew, also for the same day
  useEffect(() => {
    if (asked) open(asked);
  }, [route?.params]);
  useLeftUnsaved<MoodDraft>('mood:', { day: todaysPage, isRead }, (typed, of) => {
    const { note: known, tags } = wholeMood(app.mood, of);
    const note = typed.note === undefined ? known : noteAfter(known, typed.note, typed.before ?? '');
    writeMood(app, { note, tags: typed.tags ?? tags }, of);
    return known;
  });
  if (showsAll)
    return (
      <DayListScreen
        title={t('mood.all')}
        onBack={() => setShowsAll(false)}
        items={days}
        dayOf={(one) => one}
        keyOf={(one) => one}
        renderRow={(one) => <MoodRow day={one} onPress={open} />}
      />
    );
  return (
    <Screen embedded={embedded} title={t('mood.title')} subtitle={dayName(day, today)}>
      {isRead && (
        <MoodPaper
          key={day}
          day={day}
          isBelow={embedded}
          todaysPage={todaysPage}
          onDay={open}
          onNewDay={() => setTodaysPage(today)}
          onDone={embedded ? undefined : leave}
        />
      )}
      {isRead && (
        <>
          <LowForLong />
          <Figures />
          <MoodReflection day={day} />
        </>
      )}
      {isRead && days.length > 0 ? (
        <InColumn>
          <PrimaryButton
            variant="ghost"
            size="sm"
            title={t('mood.showAll', { count: days.length })}
            onPress={() => (embedded ? navigate('Mood') : setShowsAll(true))}
          />
        </InColumn>
      ) : null}
      <Drivers />
      <MoodReminder />
      <ModuleHistory module="mood" title={t('mood.history')} />
    </Screen>
  );
}
