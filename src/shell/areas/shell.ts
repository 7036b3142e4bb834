/*
 * Maps the names of the app's general screens, such as backup and licences, to functions that
 * import them. A screen's module is fetched only when its function is called, so listing it here
 * costs little.
 */
import type { Area } from './area';

export const shell = {
  screens: {
    CustomizeFan: () => import('../CustomizeFanScreen').then((m) => m.CustomizeFanScreen),
    Licenses: () => import('#/features/support/LicensesScreen').then((m) => m.LicensesScreen),
    Suggestions: () => import('#/features/support/SuggestionsScreen').then((m) => m.SuggestionsScreen),
    TicketChat: () => import('#/features/support/TicketChatScreen').then((m) => m.TicketChatScreen),
    Backup: () => import('#/features/backup/BackupScreen').then((m) => m.BackupScreen),
    NotificationSettings: () =>
      import('#/features/notifications/NotificationSettingsScreen').then((m) => m.NotificationSettingsScreen),
  },
} satisfies Area;
