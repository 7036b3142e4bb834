import { useColors } from '#/ui/theme';

/** The module's own pale colour would make a grey hill. */
export const useCycleColour = (): string => (useColors().isDark ? '#D0629A' : '#B0477A');
