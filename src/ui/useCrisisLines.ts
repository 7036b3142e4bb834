import { type CrisisLines, crisisLines } from '#/data/mood/crisisLines';
import { useApp } from '#/state/app';

/** The help lines and the emergency number of the user's country. */
export function useCrisisLines(worry?: Parameters<typeof crisisLines>[1]): CrisisLines {
  const { profile } = useApp();
  return crisisLines(profile?.region || profile?.country, worry);
}
