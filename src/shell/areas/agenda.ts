import type { Area } from './area';

export const agenda = {
  screens: {
    Agenda: () => import('#/features/agenda/AgendaTabScreen').then((m) => m.AgendaTabScreen),
    Reminders: () => import('#/features/agenda/reminders/RemindersScreen').then((m) => m.RemindersScreen),
    AgendaTab: () => import('#/features/agenda/AgendaTabScreen').then((m) => m.AgendaTabScreen),
  },
  widgets: {
    Agenda: () => import('#/features/agenda/TodayWidget').then((m) => m.TodayWidget),
    Reminders: () => import('#/features/agenda/reminders/RemindersWidget').then((m) => m.RemindersWidget),
  },
  reminders: () => import('#/features/agenda/reminders').then((m) => m.reminders),
} satisfies Area;
