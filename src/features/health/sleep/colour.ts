import { useTheme } from '#/ui/theme';

/** A deep blue. The colour of this area in the list of modules is so pale that the hill would look grey. */
export const useNightColour = (): string => (useTheme().isDark ? '#4E88CC' : '#34608F');
