/** On a phone a text names one typeface, and the system's own replaces a missing one by itself. */
export const withFallbackFont = (family: string): string => family;
