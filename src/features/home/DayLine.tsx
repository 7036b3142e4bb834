import { dayInWords } from '#/rules/home/dayInWords';
import { filterChecklistByInterest } from '#/rules/profile/interests';
import { useAppLater } from '#/state/app';
import { Remark } from '#/ui/text/Remark';

/** One sentence about what to do next today, or how to start if nothing is planned. */
export function DayLine() {
  const { todayItems, profile } = useAppLater();
  return <Remark icon="flag-outline">{dayInWords(filterChecklistByInterest(todayItems, profile))}</Remark>;
}
