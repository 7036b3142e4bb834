/** Water is blue wherever it is drunk. */
export const WATER = '#1391C9';
