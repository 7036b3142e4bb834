export const storage = {
  refused: 'Your latest changes couldn’t be saved. Free some space and keep the app open: I’ll keep trying.',
  unreadable:
    'I can’t read your data right now. I haven’t touched it and I’m still trying. If it doesn’t show up, free some space and open the app again.',
  savedAfterAll: 'Done: your latest changes are saved.',
};
