export const notif = {
  channel: { reminders: 'Reminders' },
  test: { title: 'This is how I’ll remind you', body: 'Just a test: notifications reach your screen.' },
};
