import { lossesLately } from '#/rules/mood/lately';
import { useAppLater, useLoadedLater } from '#/state/app';
import type { CollectionName } from '#/state/collections';
import { createCode, useCode } from '#/ui/code';
import { useToday } from '#/ui/useToday';

const card = createCode(() => import('./ToSettleCard').then((m) => m.ToSettleCard));

const NEEDED: CollectionName[][] = [
  ['journal', 'mood', 'toldNews', 'pets'],
  ['agenda', 'reminders', 'habits', 'goals', 'savedPlans', 'trips', 'children'],
];

/** After a loss the home asks what the user still wants to be reminded of. On all other days nothing is loaded for it. */
export function ToSettle() {
  const read = useLoadedLater(NEEDED);
  return read === NEEDED.length ? <Asked /> : null;
}

function Asked() {
  const { journal, mood, toldNews, pets } = useAppLater();
  const hasLoss = lossesLately({ journal, mood, toldNews, pets }, useToday()).length > 0;
  const Card = useCode(hasLoss ? card : null, true);
  return hasLoss && Card ? <Card /> : null;
}
