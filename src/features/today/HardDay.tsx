import { useState } from 'react';
import { askedNow } from '#/rules/mood/lately';
import { isAnythingSilent } from '#/rules/today/aboutGone';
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

/**
 * On hard days, and while notes keep something silent, the home asks what the user wants to be reminded of. On all other days nothing is
 * loaded for it.
 */
export function HardDay() {
  const read = useLoadedLater(NEEDED);
  return read === NEEDED.length ? <Reminded /> : null;
}

function Reminded() {
  const app = useAppLater();
  const today = useToday();
  const shown = askedNow(app, today, {
    isHard: app.dayNow.isHard,
    isSilenced: isAnythingSilent(app, today),
  });
  // It stays while its sheet closes.
  const [wasShown, setWasShown] = useState(false);
  if (shown !== 'never' && !wasShown) setWasShown(true);
  const Line = useCode(wasShown ? line : null, true);
  return Line ? <Line shown={shown} /> : null;
}
