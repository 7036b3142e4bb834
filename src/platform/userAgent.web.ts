/** A browser sends its own name; another one could make it ask the service for permission first. */
export const userAgent = (_name: string): Record<string, string> => ({});
