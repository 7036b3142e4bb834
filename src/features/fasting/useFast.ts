import { useState } from 'react';
import { addDays, dayKey } from '#/core/days';
import { t } from '#/i18n/t';
import { fmtTime, writeDate } from '#/i18n/time';
import {
  endFastWithWayBack,
  type FastEndResult,
  howItWent,
  mayStartFast,
  startFast,
  tellEnded,
} from '#/state/actions/fasting';
import { useApp, useAppNow } from '#/state/app';

/** "ayer 20:10", "10 may 20:00" */
export function momentInWords(date: Date): string {
  const [day, today, time] = [dayKey(date), dayKey(), fmtTime(date)];
  if (day === today) return t('fasting.day.today', { time });
  if (day === addDays(today, -1)) return t('fasting.day.yesterday', { time });
  if (day === addDays(today, 1)) return t('fasting.day.tomorrow', { time });
  return `${writeDate(date, { day: 'numeric', month: 'short' })} ${time}`;
}

type Ended = { ended: FastEndResult; takeBack: () => void };

/** Starts and ends a fast, for its screens. Somebody for whom fasting is unsafe is warned first. */
export function useFast() {
  const app = useAppNow();
  const isUnsafe = useApp().limits.mustNotFast;
  const [celebrated, setCelebrated] = useState<Ended | null>(null);

  async function start(): Promise<boolean> {
    const agreed = await mayStartFast(app);
    if (agreed) startFast(app);
    return agreed;
  }

  /** Ends the fast. One worth celebrating has a page of its own, and the message appears when that is closed. */
  function end(): void {
    const { ended, takeBack } = endFastWithWayBack(app);
    if (ended?.celebrate && !isUnsafe) setCelebrated({ ended, takeBack });
    else if (ended) tellEnded(takeBack, howItWent(ended, app.limits));
  }

  function forget(): void {
    setCelebrated(null);
    if (celebrated) tellEnded(celebrated.takeBack);
  }

  return { isUnsafe, start, end, ended: celebrated?.ended ?? null, forget };
}

/** "⭐ Tu ayuno #3 histórico", if the fast is among the five longest. */
export const rankInWords = (rank: number | null): string | null =>
  rank === 1
    ? t('fasting.celebrate.best')
    : rank && rank <= 5
      ? t('fasting.celebrate.rank', { number: rank })
      : null;
