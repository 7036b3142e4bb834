import { type Area, soon } from './area';

export const tools = {
  screens: {
    Calculators: () =>
      import('#/features/tools/calculators/CalculatorsScreen').then((m) => m.CalculatorsScreen),
    Converter: () => import('#/features/tools/converter/ConverterScreen').then((m) => m.ConverterScreen),
    Counter: soon,
    QrTools: soon,
    SmartTools: soon,
    Species: soon,
    Timers: () => import('#/features/tools/timers/TimersScreen').then((m) => m.TimersScreen),
    Tools: soon,
  },
  widgets: {
    Calculators: () =>
      import('#/features/tools/calculators/CalculatorsWidget').then((m) => m.CalculatorsWidget),
    Converter: () => import('#/features/tools/converter/ConverterWidget').then((m) => m.ConverterWidget),
    Timers: () => import('#/features/tools/timers/TimersWidget').then((m) => m.TimersWidget),
  },
  reminders: () => import('#/features/tools/reminders').then((m) => m.reminders),
} satisfies Area;
