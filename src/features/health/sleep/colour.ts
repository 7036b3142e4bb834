import { useTheme } from '#/ui/theme';

/** The night is a deep blue; the pale one of the list of modules would make a grey hill. */
export const useNightColour = (): string => (useTheme().isDark ? '#4E88CC' : '#34608F');
