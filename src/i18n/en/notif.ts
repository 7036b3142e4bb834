export const notif = {
  channel: { reminders: 'Reminders', alarms: 'Alarms' },
  test: { title: 'This is how I’ll remind you', body: 'Just a test: notifications reach your screen.' },
  fasting: {
    progress: {
      title: 'Halfway there',
      body: 'About {{hours}} of {{goal}} hours done. You’re doing great.',
    },
    goal: { title: 'You did it', body: '{{goal}} hours fasted. Break it gently, whenever you like.' },
    window: {
      title: '⏳ Your eating window is closing',
      body: 'It closes at {{time}}. A light last meal and we start the fast?',
    },
  },
  reflectionReady: { title: 'Your reflection is ready', body: 'Open it when you have a moment to yourself.' },
};
