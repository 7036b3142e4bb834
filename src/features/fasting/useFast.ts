import { useState } from 'react';
import { addDays, dayKey } from '#/core/days';
import { t } from '#/i18n/t';
import { fmtTime, writeDate } from '#/i18n/time';
import { type EmptyStomach, emptyStomachText } from '#/rules/agenda/emptyStomach';
import { fastingHarms } from '#/rules/profile/cautions';
import type { ToastRequest } from '#/services/toast';
import {
  endFastWithWayBack,
  type FastEndResult,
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

/** What stands in place of a plan's hours: why nothing is eaten now, or that one may eat. */
export const quietText = (
  emptyStomach: EmptyStomach | null,
  mayEat: 'fasting.unsafe.eat' | 'fasting.unsafe.idle',
): string => (emptyStomach ? emptyStomachText(emptyStomach) : t(mayEat));

type Ended = { ended: FastEndResult; takeBack: () => void };

/** Starts and ends a fast, for the screen and the widget. Somebody for whom fasting is unsafe is warned first. */
export function useFast() {
  const app = useAppNow();
  const { limits, dayNow, fasting } = useApp();
  const isUnsafe = fastingHarms(limits);
  // Nobody is held to a fast then: no hours that are missing, no phase to reach, no plan to try. On a day of their faith, and
  // before a colonoscopy, other hours hold than those of the plan.
  const isQuiet = isUnsafe || dayNow.isHard || (dayNow.isFastDay && !fasting.startedAt);
  const [celebrated, setCelebrated] = useState<Ended | null>(null);

  async function start(): Promise<boolean> {
    const agreed = await mayStartFast(app);
    if (agreed) startFast(app);
    return agreed;
  }

  /**
   * Ends the fast. There is no celebration if fasting is unsafe for the user, nor on a hard day. With `praise` the result is shown as a
   * message. Otherwise it has a page of its own, and the message appears when that is closed.
   */
  function end(praise?: (ended: FastEndResult) => ToastRequest): void {
    const { ended, takeBack } = endFastWithWayBack(app);
    if (!ended) return;
    if (ended.isNone) tellEnded(takeBack, { message: t('fasting.tooShort') });
    else if (!ended.celebrate || isUnsafe || app.dayNow.isHard) tellEnded(takeBack);
    else if (praise) tellEnded(takeBack, praise(ended));
    else setCelebrated({ ended, takeBack });
  }

  function forget(): void {
    setCelebrated(null);
    if (celebrated) tellEnded(celebrated.takeBack);
  }

  return {
    isUnsafe,
    isQuiet,
    isOffered: !limits.isIll,
    start,
    end,
    ended: celebrated?.ended ?? null,
    forget,
  };
}

/** "⭐ Tu ayuno #3 histórico", if the fast is among the five longest. */
export const rankInWords = (rank: number | null): string | null =>
  rank === 1
    ? t('fasting.celebrate.best')
    : rank && rank <= 5
      ? t('fasting.celebrate.rank', { number: rank })
      : null;
