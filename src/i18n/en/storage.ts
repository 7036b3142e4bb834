export const storage = {
  refused: "Your latest changes couldn't be saved. Free some space and keep the app open: I'll keep trying.",
  savedAfterAll: 'Done: your latest changes are saved.',
};
