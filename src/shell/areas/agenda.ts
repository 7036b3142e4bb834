import { type Area, soon } from './area';

export const agenda = {
  screens: {
    Agenda: soon,
    Reminders: soon,
    AgendaTab: soon,
  },
  widgets: {
    Agenda: () => import('#/features/agenda/TodayWidget').then((m) => m.TodayWidget),
  },
  reminders: () => import('#/features/agenda/reminders').then((m) => m.reminders),
} satisfies Area;
