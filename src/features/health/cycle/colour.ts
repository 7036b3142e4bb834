import { useColors } from '#/ui/theme';

/** The colour of this area in the list of modules is so pale that the hill would look grey. */
export const useCycleColour = (): string => (useColors().isDark ? '#D0629A' : '#B0477A');
