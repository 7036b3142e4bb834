import { useState } from 'react';
import { addDays, dayKey } from '#/core/days';
import { t } from '#/i18n/t';
import { fmtTime, writeDate } from '#/i18n/time';
import { mustNotFast } from '#/rules/profile/safety';
import { endFast, type FastEndResult, mayStartFast, startFast } from '#/state/actions/fasting';
import { useApp } from '#/state/app';
import { running } from '#/state/running';

/** "ayer 20:10", "10 may 20:00" */
export function momentInWords(date: Date): string {
  const [day, today, time] = [dayKey(date), dayKey(), fmtTime(date)];
  if (day === today) return t('fasting.day.today', { time });
  if (day === addDays(today, -1)) return t('fasting.day.yesterday', { time });
  if (day === addDays(today, 1)) return t('fasting.day.tomorrow', { time });
  return `${writeDate(date, { day: 'numeric', month: 'short' })} ${time}`;
}

/** Starts and ends a fast, for the screen and the widget. Somebody for whom fasting is unsafe is warned first. */
export function useFast() {
  const { profile, miplanIntake } = useApp();
  const isUnsafe = mustNotFast(profile, miplanIntake);
  const [ended, setEnded] = useState<FastEndResult | null>(null);

  async function start(): Promise<boolean> {
    const agreed = await mayStartFast(running.state);
    if (agreed) startFast(running.state);
    return agreed;
  }

  /** Ends the fast. There is no celebration if fasting is unsafe for the user. */
  function end(): FastEndResult | null {
    const result = endFast(running.state);
    if (!result?.celebrate || isUnsafe) return null;
    setEnded(result);
    return result;
  }

  return { isUnsafe, start, end, ended, forget: () => setEnded(null) };
}

/** "⭐ Tu ayuno #3 histórico", if the fast is among the five longest. */
export const rankInWords = (rank: number | null): string | null =>
  rank === 1
    ? t('fasting.celebrate.best')
    : rank && rank <= 5
      ? t('fasting.celebrate.rank', { number: rank })
      : null;
