/*
 * Gathers the tools' screens, widgets, reminders and timer watching behind functions that import
 * their code on demand. Most loaders hand back a component or the reminders for the caller to use,
 * whereas watchTimers also runs what it imports.
 */
import type { Area } from './area';

/** Vibrates when a timer or one of its phases ends while the app is open. */
const watchTimers = () => import('#/features/tools/timers/watchTimers').then((m) => m.watchTimers());

/**
 * The same function is listed under atStart and inFront. Repeated calls reuse the imported module
 * but run its watchTimers again each time.
 */
export const tools = {
  screens: {
    Calculators: () =>
      import('#/features/tools/calculators/CalculatorsScreen').then((m) => m.CalculatorsScreen),
    Converter: () => import('#/features/tools/converter/ConverterScreen').then((m) => m.ConverterScreen),
    Counter: () => import('#/features/tools/scans/CounterScreen').then((m) => m.CounterScreen),
    QrTools: () => import('#/features/tools/qr/QrToolsScreen').then((m) => m.QrToolsScreen),
    SmartTools: () => import('#/features/tools/hub/SmartToolsScreen').then((m) => m.SmartToolsScreen),
    Species: () => import('#/features/tools/scans/SpeciesScreen').then((m) => m.SpeciesScreen),
    Timers: () => import('#/features/tools/timers/TimersScreen').then((m) => m.TimersScreen),
    Tools: () => import('#/features/tools/hub/ToolsScreen').then((m) => m.ToolsScreen),
  },
  widgets: {
    Calculators: () =>
      import('#/features/tools/calculators/CalculatorsWidget').then((m) => m.CalculatorsWidget),
    Converter: () => import('#/features/tools/converter/ConverterWidget').then((m) => m.ConverterWidget),
    // Shares a module with the Species widget, so loading either one brings in the code of both.
    Counter: () => import('#/features/tools/scans/ScanWidgets').then((m) => m.CounterWidget),
    Species: () => import('#/features/tools/scans/ScanWidgets').then((m) => m.SpeciesWidget),
    Timers: () => import('#/features/tools/timers/TimersWidget').then((m) => m.TimersWidget),
    Tools: () => import('#/features/tools/hub/ToolsWidget').then((m) => m.ToolsWidget),
  },
  atStart: [watchTimers],
  inFront: [watchTimers],
  // Resolves to the reminders object itself; nothing is registered by this call.
  reminders: () => import('#/features/tools/reminders').then((m) => m.reminders),
} satisfies Area;
