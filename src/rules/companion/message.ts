import { capitalise } from '#/core/text';
import { type Activity, DAILY_LINES, type DayPart, REASONS } from '#/data/companion/words';
import { figure } from '#/i18n/figure';
import { listed } from '#/i18n/listed';
import { type Pair, pick, pickText } from '#/i18n/pick';

const partOf = (hour: number): DayPart =>
  hour < 5 ? 'night' : hour < 12 ? 'morning' : hour < 19 ? 'afternoon' : 'evening';

const activityOf = (count: number): Activity =>
  count <= 0 ? 'none' : count <= 2 ? 'start' : count <= 5 ? 'good' : 'shine';

/** What Vazu says now. Late in a day without anything done it thinks of the streak first. */
export function vazuDailyMessage({
  todayActions,
  streak,
  now = new Date(),
}: {
  todayActions: number;
  streak: number;
  now?: Date;
}): string {
  const part = partOf(now.getHours());
  const activity = activityOf(todayActions);
  if (activity === 'none' && streak >= 2 && (part === 'afternoon' || part === 'evening')) {
    return pick(
      `Tu racha de ${streak} días sigue viva con una sola cosa hoy.`,
      `Your ${streak}-day streak stays alive with just one thing today.`,
    );
  }
  return pickText(DAILY_LINES[part][activity]).replace('{n}', figure(todayActions, 0));
}

const GOOD: readonly Pair[] = Object.values(REASONS).map(({ good }) => good);

/** What went well in one sentence, and what wants care in its own. */
export function reasonsInWords(reasons: readonly Pair[]): string {
  const good = reasons.filter((reason) => GOOD.includes(reason)).map(pickText);
  const others = reasons.filter((reason) => !GOOD.includes(reason)).map(pickText);
  return [listed(good), ...others]
    .filter(Boolean)
    .map((sentence) => `${capitalise(sentence)}.`)
    .join(' ');
}
