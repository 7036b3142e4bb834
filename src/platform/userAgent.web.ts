/** A browser names itself, and some would ask the service's leave for any other name. */
export const userAgent = (_name: string): Record<string, string> => ({});
