export const permissions = {
  notifications: {
    title: 'Want me to remind you?',
    message: '{{reason}} The system will ask you next.',
    default_reason: 'That way nothing important slips by.',
    allow: 'Yes, remind me',
    not_now: 'Not now',
    blockedTitle: 'Without notifications I can’t remind you',
    blockedMessage: 'Whenever you like, allow them in the settings of {{brand}}.',
    blockedInBrowser: 'Whenever you like, allow them in the settings of this page, next to the address.',
    openSettings: 'Open settings',
  },
};
