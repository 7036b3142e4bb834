/** Names the typeface to use until the wanted one is loaded: by itself the browser would take one with serifs. */
export const withStandIn = (family: string): string => `${family}, System`;
