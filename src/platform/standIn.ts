/** On a phone a text names one family, and where that is missing the system's own stands in by itself. */
export const withStandIn = (family: string): string => family;
