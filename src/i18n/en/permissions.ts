export const permissions = {
  location: {
    title: 'Use your location',
    message:
      '{{brand}} uses it only in this moment, to show you the weather and what is nearby. It isn’t stored on its servers, isn’t read while you are not using the app and never goes to the AI. To estimate prices, the AI is told only the name of your city.',
    allow: 'Continue',
    blockedTitle: 'Your location is off limits',
    blocked: 'Allow it in the settings of {{brand}}, and I can tell you the weather and what is nearby.',
    blockedInBrowser:
      'Allow it in the settings of this page, next to the address, and I can tell you the weather and what is nearby.',
    openSettings: 'Open settings',
  },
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
