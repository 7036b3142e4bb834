import { lossesLately } from '#/rules/mood/lately';
import { useAppLater, useLoadedLater } from '#/state/app';
import type { CollectionName } from '#/state/collections';
import { createCode, useCode } from '#/ui/code';
import { useToday } from '#/ui/useToday';

const card = createCode(() => import('./ToSettleCard').then((m) => m.ToSettleCard));

const NEEDED: CollectionName[][] = [
  ['journal', 'mood', 'toldNews', 'pets'],
  ['agenda', 'reminders', 'habits', 'goals', 'savedPlans', 'trips', 'children', 'healthEvents'],
];

/** After a loss the home asks what the user still wants to be reminded of. On all other days nothing is loaded for it. */
export function ToSettle() {
  const read = useLoadedLater(NEEDED);
  return read === NEEDED.length ? <Asked /> : null;
}

function Asked() {
  const { journal, mood, toldNews, pets } = useAppLater();
  const today = useToday();
  const losses = lossesLately({ journal, mood, toldNews, pets }, today);
  const Card = useCode(losses.length ? card : null, true);
  // Another loss, or another day, begins a new card.
  return losses.length && Card ? <Card key={[today, ...losses.map(({ note }) => note)].join('\n')} /> : null;
}
