import { capitalise } from '#/core/text';
import { type Activity, DAILY_LINES, type DayPart, REASONS } from '#/data/companion/words';
import { figure } from '#/i18n/figure';
import { listed } from '#/i18n/listed';
import { type Pair, pick, pickText } from '#/i18n/pick';
import type { EventLike } from '#/rules/agenda/calendar';
import { dayPhase, isUpTonight, wasUpAllNight } from '#/rules/today/day';

function partOf(now: Date, agenda: readonly EventLike[]): DayPart {
  const { key } = dayPhase(now, agenda);
  if (key === 'evening' || key === 'night') return isUpTonight(agenda, now) ? 'outAndAbout' : key;
  return key === 'midday' ? 'afternoon' : key;
}

const activityOf = (count: number): Activity =>
  count <= 0 ? 'none' : count <= 2 ? 'start' : count <= 5 ? 'good' : 'shine';

/** What Vazu says now. Late in a day without anything done it thinks of the streak first. */
export function vazuDailyMessage({
  todayActions,
  streak,
  isHard = false,
  agenda = [],
  now = new Date(),
}: {
  todayActions: number;
  streak: number;
  /** They feel bad, or have a funeral or a treatment. */
  isHard?: boolean;
  /** Tells who gets up at four, or works at night, from who can't sleep. */
  agenda?: readonly EventLike[];
  now?: Date;
}): string {
  if (isHard) {
    // A dose or a child's doctor does need something.
    return pick(
      'Hoy, solo lo que no puede esperar. Estoy contigo.',
      'Today, only what can’t wait. I’m with you.',
    );
  }
  if (wasUpAllNight(agenda, now)) {
    return pick('Qué noche más larga. Descansa cuando puedas.', 'What a long night. Rest when you can.');
  }
  const activity = activityOf(todayActions);
  if (activity === 'none' && streak >= 2 && now.getHours() >= 12) {
    return pick(
      `Llevas ${streak} días seguidos. Hoy aún no has apuntado nada.`,
      `${streak} days in a row. Nothing noted yet today.`,
    );
  }
  return pickText(DAILY_LINES[partOf(now, agenda)][activity]).replace('{n}', figure(todayActions, 0));
}

const GOOD: readonly Pair[] = Object.values(REASONS).map(({ good }) => good);

/** What went well in one sentence, and what wants care in its own. A night that was too short isn't called a good rest. */
export function reasonsInWords(all: readonly Pair[], isNightDoubted = false): string {
  const reasons = all.filter((reason) => !isNightDoubted || reason !== REASONS.sleep.good);
  const good = reasons.filter((reason) => GOOD.includes(reason)).map(pickText);
  const others = reasons.filter((reason) => !GOOD.includes(reason)).map(pickText);
  return [listed(good), ...others]
    .filter(Boolean)
    .map((sentence) => `${capitalise(sentence)}.`)
    .join(' ');
}
