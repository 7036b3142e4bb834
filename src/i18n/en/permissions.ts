export const permissions = {
  location: {
    title: 'Use your location',
    message:
      '{{brand}} uses it only in this moment, to show you the weather and what’s nearby. It isn’t stored on its servers, isn’t read while you’re not using the app and never goes to the AI. To estimate prices, the AI is told only the name of your city.',
    allow: 'Continue',
    blockedTitle: 'Your location is blocked',
    blocked: 'Allow it in {{brand}}’s settings, and I can tell you the weather and what’s nearby.',
    blockedInBrowser:
      'Allow it in this page’s settings, next to the address, and I can tell you the weather and what’s nearby.',
    openSettings: 'Open settings',
  },
  notifications: {
    title: 'Want me to remind you?',
    message: '{{reason}} The system will ask you next.',
    default_reason: 'That way nothing important slips by.',
    allow: 'Yes, remind me',
    not_now: 'Not now',
    blockedTitle: 'Without notifications I can’t remind you',
    blockedMessage: 'Whenever you like, allow them in {{brand}}’s settings.',
    blockedInBrowser: 'Whenever you like, allow them in this page’s settings, next to the address.',
    openSettings: 'Open settings',
  },
};
