import { useEffect, useState } from 'react';
import { noteFailure } from '#/core/failure';
import { whenIdle } from '#/platform/idle';
import { dayInWords } from '#/rules/home/dayInWords';
import { filterChecklistByInterest } from '#/rules/profile/interests';
import { navigate } from '#/services/navigation';
import { useAppLater, useLoaded } from '#/state/app';
import { Remark } from '#/ui/text/Remark';
import { useToday } from '#/ui/useToday';

/** What the coach has to say today; until it has, what the day itself says. It leads to the coach. */
export function CoachLine() {
  const app = useAppLater();
  const { todayItems, profile } = app;
  const today = useToday();
  const isRead = useLoaded('mood', 'goals', 'user');
  const [message, setMessage] = useState<{ of: string; text: string } | null>(null);

  // biome-ignore lint/correctness/useExhaustiveDependencies: there is one message a day
  useEffect(() => {
    if (!isRead) return;
    let isHere = true;
    const stop = whenIdle(() => {
      import('#/state/actions/coachHome')
        .then(({ messageOfToday }) => messageOfToday(app))
        .then((text) => isHere && text && setMessage({ of: today, text }), noteFailure);
    });
    return () => {
      isHere = false;
      stop();
    };
  }, [today, isRead]);

  return (
    <Remark lines={3} onPress={() => navigate('DailyCoach')}>
      {message?.of === today ? message.text : dayInWords(filterChecklistByInterest(todayItems, profile))}
    </Remark>
  );
}
