import { type Area, soon } from './area';

export const tools = {
  screens: {
    Calculators: soon,
    Converter: soon,
    Counter: soon,
    QrTools: soon,
    SmartTools: soon,
    Species: soon,
    Timers: soon,
    Tools: soon,
  },
} satisfies Area;
