import { useMemo } from 'react';
import { View } from 'react-native';
import { parseDay } from '#/core/days';
import { textOr } from '#/core/read';
import { t } from '#/i18n/t';
import { greeting, longDate } from '#/i18n/time';
import { dayInWords } from '#/rules/home/dayInWords';
import { getTodayItems } from '#/rules/today/checklist';
import { useApp, useLoaded } from '#/state/app';
import { Hill } from '#/ui/Hill';
import { Tally } from '#/ui/Progress';
import { useHour } from '#/ui/useHour';
import { useToday } from '#/ui/useToday';
import { Words } from '#/ui/Words';

const capital = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

/** Who is greeted, which day it is, and what it still asks for. */
export function DayHill() {
  const { user } = useApp();
  const today = useToday();
  // The greeting follows the sky: both change when the home is opened.
  useHour();
  const name = textOr(user.name).trim().split(' ')[0];
  const date = longDate(parseDay(today)!);

  return (
    <Hill>
      <View>
        <Words as="h1" role="heading" aria-level={1}>
          {[greeting(), name].filter(Boolean).join(', ')}
        </Words>
        <Words as="bodySmall" tone="secondary">
          {capital(date)}
        </Words>
      </View>
      <DayInWords />
    </Hill>
  );
}

const READ = ['meals', 'habits', 'meds', 'water', 'selfcare', 'agenda', 'savedPlans'] as const;

function DayInWords() {
  const { meals, habits, meds, water, selfcare, agenda, savedPlans } = useApp();
  const isLoaded = useLoaded(...READ);
  const today = useToday();
  const hour = useHour();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the day and its hour are what "today" stands on
  const items = useMemo(
    () => isLoaded && getTodayItems({ meals, habits, meds, water, selfcare, agenda, savedPlans }),
    [isLoaded, meals, habits, meds, water, selfcare, agenda, savedPlans, today, hour],
  );
  if (!items) return null;
  const { done, total } = items.totals;
  return (
    <>
      <Words as="bodyLarge">{dayInWords(items)}</Words>
      {total > 1 && (
        <View style={{ gap: 6 }}>
          <Tally done={done} total={total} height={8} />
          <Words as="bodySmall">{t('today.progress.label', { done, total })}</Words>
        </View>
      )}
    </>
  );
}
