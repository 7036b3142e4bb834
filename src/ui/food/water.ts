/** The colour of water on every screen. */
export const WATER = '#1391C9';
