import type { ReactNode } from 'react';
import { t } from '#/i18n/t';
import { isLowForLong } from '#/rules/mood/day';
import { crisisSlot } from '#/services/crisisHelp';
import { useApp } from '#/state/app';
import { Remark } from '../text/Remark';
import { useToday } from '../useToday';

/** A sentence that opens the list of helplines. */
export const HelpLines = ({ children }: { children: ReactNode }) => (
  <Remark icon="heart-circle-outline" onPress={() => void crisisSlot.ask({ level: 'mild', isGuess: true })}>
    {children}
  </Remark>
);

/** After two weeks of bad days it says that a doctor should know. It stands above the figures that tell of them. */
export function LowForLong() {
  const { mood, limits } = useApp();
  const isLow = isLowForLong(mood, useToday());
  if (!isLow) return null;
  const knowsMidwife = limits.isPregnant || limits.isBreastfeeding;
  return <HelpLines>{t(knowsMidwife ? 'mood.lowForLongMidwife' : 'mood.lowForLong')}</HelpLines>;
}
