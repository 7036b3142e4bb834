/** The browser would draw what it has not fetched yet with serifs. "System" stands for its host's own typeface. */
export const withStandIn = (family: string): string => `${family}, System`;
