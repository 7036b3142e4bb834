/** Roughly how much of a currency a dollar is, where that isn't about one: 20 pesos are too few for a day out. */
export const PER_DOLLAR: Readonly<Record<string, number>> = {
  MXN: 20,
  DOP: 60,
  COP: 4000,
  ARS: 1000,
  BRL: 5,
  JPY: 150,
  INR: 80,
};
