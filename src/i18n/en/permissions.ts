export const permissions = {
  location: {
    title: 'Use your location',
    message:
      '{{brand}} uses it while you have the app open, to show you the weather and what’s nearby. It isn’t stored on its servers. To estimate prices or make a plan, the AI is told your city and the names of places nearby.',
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
