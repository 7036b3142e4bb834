import { useState } from 'react';
import { isAskedAfterLoss } from '#/rules/mood/lately';
import { useAppLater, useLoadedLater } from '#/state/app';
import type { CollectionName } from '#/state/collections';
import { createCode, useCode } from '#/ui/code';
import { useToday } from '#/ui/useToday';

const line = createCode(() => import('#/ui/settings/Reminded').then((m) => m.RemindedLine));

const NEEDED: CollectionName[][] = [
  ['journal', 'mood', 'toldNews'],
  [
    'agenda',
    'reminders',
    'habits',
    'savedPlans',
    'trips',
    'meds',
    'user',
    'pets',
    'children',
    'healthEvents',
  ],
];

/** After a loss the home asks what the user still wants to be reminded of. On all other days nothing is loaded for it. */
export function AfterLoss() {
  const read = useLoadedLater(NEEDED);
  return read === NEEDED.length ? <Asked /> : null;
}

function Asked() {
  const { journal, mood, toldNews } = useAppLater();
  const isAsked = isAskedAfterLoss({ journal, mood, toldNews }, useToday());
  // It stays while its sheet closes.
  const [wasAsked, setWasAsked] = useState(isAsked);
  if (isAsked && !wasAsked) setWasAsked(true);
  const Line = useCode(wasAsked ? line : null, true);
  return Line ? <Line isAsked={isAsked} /> : null;
}
