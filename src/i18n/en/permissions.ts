export const permissions = {
  notifications: {
    title: 'Shall I remind you?',
    message: '{{reason}} Your phone will now ask whether I may.',
    default_reason: 'That way nothing important slips by.',
    allow: 'Yes, remind me',
    not_now: 'Not now',
    blockedTitle: 'Notifications are blocked',
    blockedMessage: 'To get them, allow them in the settings of {{brand}}.',
    blockedInBrowser: 'To get them, allow them in the settings of this page, next to the address.',
    openSettings: 'Open settings',
  },
};
