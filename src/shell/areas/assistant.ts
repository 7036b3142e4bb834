import type { Area } from './area';

export const assistant = {
  screens: {
    AIAssistant: () => import('#/features/assistant/chat/AssistantScreen').then((m) => m.AssistantScreen),
    AIWizard: () => import('#/features/assistant/guides/GuideScreen').then((m) => m.GuideScreen),
    Processes: () => import('#/features/assistant/processes/ProcessesScreen').then((m) => m.ProcessesScreen),
  },
  reminders: () => import('#/features/assistant/reminders').then((m) => m.reminders),
} satisfies Area;
