import { dayInWords } from '#/rules/home/dayInWords';
import { filterChecklistByInterest } from '#/rules/profile/interests';
import { useAppLater } from '#/state/app';
import { Remark } from '#/ui/text/Remark';

/** What comes next today, or what is left of it, in a sentence; and where to begin on a day with nothing in it. */
export function DayLine() {
  const { todayItems, profile } = useAppLater();
  return <Remark icon="flag-outline">{dayInWords(filterChecklistByInterest(todayItems, profile))}</Remark>;
}
