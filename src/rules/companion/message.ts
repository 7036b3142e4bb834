import { capitalise } from '#/core/text';
import { type Activity, DAILY_LINES, type DayPart, REASONS } from '#/data/companion/words';
import { figure } from '#/i18n/figure';
import { listed } from '#/i18n/listed';
import { type Pair, pick, pickText } from '#/i18n/pick';
import type { EventLike } from '#/rules/agenda/calendar';
import { isUpEarly } from '#/rules/today/day';

/** A mood of 1 or 2: nothing is asked of them. */
const LOW_MOOD = 2;

const partOf = (hour: number): DayPart =>
  hour < 5 ? 'night' : hour < 12 ? 'morning' : hour < 19 ? 'afternoon' : 'evening';

const activityOf = (count: number): Activity =>
  count <= 0 ? 'none' : count <= 2 ? 'start' : count <= 5 ? 'good' : 'shine';

/** What Vazu says now. Late in a day without anything done it thinks of the streak first. */
export function vazuDailyMessage({
  todayActions,
  streak,
  mood = null,
  agenda = [],
  now = new Date(),
}: {
  todayActions: number;
  streak: number;
  /** Today's, from 1 to 5. */
  mood?: number | null;
  /** Tells who gets up at four from who can't sleep. */
  agenda?: readonly EventLike[];
  now?: Date;
}): string {
  if (mood !== null && mood <= LOW_MOOD) {
    return pick('Hoy no hace falta nada más. Estoy contigo.', 'Nothing more is needed today. I’m with you.');
  }
  const part = isUpEarly(agenda, now) ? 'morning' : partOf(now.getHours());
  const activity = activityOf(todayActions);
  if (activity === 'none' && streak >= 2 && (part === 'afternoon' || part === 'evening')) {
    return pick(
      `Llevas ${streak} días seguidos. Hoy aún no has apuntado nada.`,
      `${streak} days in a row. Nothing noted yet today.`,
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
