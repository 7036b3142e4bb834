import { rank, sum } from '#/core/stats';
import { capitalise } from '#/core/text';
import {
  type Activity,
  AT_YOUR_PACE,
  DAILY_LINES,
  type DayPart,
  JUST_BORN,
  type LifePart,
  REASONS,
} from '#/data/companion/words';
import { figure } from '#/i18n/figure';
import { listed } from '#/i18n/listed';
import { type Pair, pick, pickText } from '#/i18n/pick';
import type { EventLike } from '#/rules/agenda/calendar';
import { dayPhase, type EveningRecap, isUpTonight, wasUpAllNight } from '#/rules/today/day';
import { isThingDone } from '#/rules/today/feed';
import type { LifeScore } from '#/rules/today/lifeScore';
import type { ReasonsThatHold } from './truth';

const sentence = (words: Pair) => `${capitalise(pickText(words))}.`;

function partOf(now: Date, agenda: readonly EventLike[]): DayPart {
  const { key } = dayPhase(now, agenda);
  return (key === 'evening' || key === 'night') && isUpTonight(agenda, now) ? 'outAndAbout' : key;
}

const activityOf = (count: number): Activity => (count <= 2 ? 'start' : count <= 5 ? 'good' : 'shine');

/** How much of a day Vazu may praise: as many things as the recap counts. */
export const deedsOf = ({ modules }: Pick<EveningRecap, 'modules'>): number =>
  sum(modules.filter(isThingDone).map(({ count }) => count));

type Day = { todayActions: number; streak: number };

/** Whether Vazu speaks of the streak: it would end tonight. Nothing beside it then needs to say how long it is. */
export const isStreakOpen = ({ todayActions, streak }: Day, now: Date): boolean =>
  todayActions <= 0 && streak >= 2 && now.getHours() >= 12;

/** What Vazu says now. Late in a day without anything done it thinks of the streak first. */
export function vazuDailyMessage({
  todayActions,
  deeds = todayActions,
  streak,
  isHard = false,
  isNightBad = false,
  isOftenAwake = false,
  mayBeSaved = false,
  agenda = [],
  now = new Date(),
  hasWorkedAllNight = wasUpAllNight(agenda, now),
}: Day & {
  /** Those of today's entries that may be praised: see `deedsOf`. */
  deeds?: number;
  /** They feel bad, have a funeral or a treatment, or a loss is some days old. */
  isHard?: boolean;
  /** They slept too little, or badly. */
  isNightBad?: boolean;
  /** A baby or bad sleep keeps them up: "Nights are for resting" only hurts at four. */
  isOftenAwake?: boolean;
  /** Yesterday was missed, and a tick today still bridges it: no new streak has to be lit. */
  mayBeSaved?: boolean;
  /** Tells who gets up at four, or works at night, from who can't sleep. */
  agenda?: readonly EventLike[];
  now?: Date;
  /** A diary may tell it, too. */
  hasWorkedAllNight?: boolean;
}): string {
  if (isHard) {
    // A dose or a child's doctor does need something.
    return pick(
      'Hoy, solo lo que no puede esperar. Estoy contigo.',
      'Today, only what can’t wait. I’m with you.',
    );
  }
  if (hasWorkedAllNight) {
    return pick('Qué noche más larga. Descansa cuando puedas.', 'What a long night. Rest when you can.');
  }
  if (isStreakOpen({ todayActions, streak }, now)) {
    return pick(
      `Tu racha de ${streak} días sigue viva con una sola cosa hoy.`,
      `Your ${streak}-day streak stays alive with just one thing today.`,
    );
  }
  const part = partOf(now, agenda);
  if (todayActions <= 0 && (mayBeSaved || streak > 0) && part === 'evening')
    return pick('Aún hay tiempo para una cosa hoy.', 'Still time for one thing today.');
  if (todayActions <= 0)
    return pickText(DAILY_LINES[part === 'night' && isOftenAwake ? 'outAndAbout' : part].none);
  // Nobody glows after four hours of sleep.
  if (isNightBad && ['morning', 'midday', 'afternoon'].includes(part)) return sentence(REASONS.sleep.care);
  return pickText(DAILY_LINES[part][activityOf(deeds)]).replace('{n}', figure(deeds, 0));
}

const MOST_REASONS = 2;

/**
 * Why Vazu feels as it does: what went well in one sentence, and what wants care in its own. It gives only the reasons that
 * hold; without any, a day on which something was done is praised for its pace.
 */
export function reasonsInWords(
  { available, parts }: LifeScore,
  holds: ReasonsThatHold,
  { isNew = false, mayShine = false } = {},
): string {
  if (!available && isNew) return sentence(JUST_BORN);
  const known = parts.map(({ key, value }) => ({ key: key as LifePart, value }));
  const good = rank(
    known.filter(({ key, value }) => value >= 0.65 && holds[key].good),
    ({ value }) => value,
    { most: MOST_REASONS },
  );
  const [weakest] = rank(
    known.filter(({ key, value }) => value < 0.4 && holds[key].care),
    ({ value }) => -value,
  );
  const said = [
    ...(good.length ? [`${capitalise(listed(good.map(({ key }) => pickText(REASONS[key].good))))}.`] : []),
    ...(weakest && good.length < MOST_REASONS ? [sentence(REASONS[weakest.key].care)] : []),
  ];
  return said.join(' ') || (mayShine ? sentence(AT_YOUR_PACE) : '');
}
