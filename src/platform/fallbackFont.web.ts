/** Names the typeface to use until the wanted one is loaded: by itself the browser would take one with serifs. */
export const withFallbackFont = (family: string): string => `${family}, System`;
