export const errorBoundary = {
  title: 'Something went wrong',
  body: 'This screen couldn’t be shown. Your data is safe on your phone.',
  reported: 'We’ve been notified.',
  retry: 'Try again',
  update: 'Look for a new version',
};
