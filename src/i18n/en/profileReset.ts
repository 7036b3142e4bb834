export const profileReset = {
  confirmTitle: 'Delete everything?',
  confirmBody:
    'Your records, photos and reminders will be deleted from this device. This can’t be undone. A backup you made before stays where it is.',
  confirmWithCopy:
    'Your records, photos and reminders will be deleted from this device. This can’t be undone. Your backup stays in the cloud, but this phone will forget how to open it: save this code first, and your PIN.',
  cancel: 'Keep my data',
  confirm: 'Delete everything',
  doneTitle: 'Everything is deleted',
  doneBody: 'The app is as it was on the first day.',
  failedTitle: 'Not everything could be deleted',
  failedBody: 'Still to delete: {{what}}. Please try again.',
  records: 'your records',
  notices: 'the scheduled reminders',
  files: 'the files',
};
