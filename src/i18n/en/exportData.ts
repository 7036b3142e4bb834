export const exportData = {
  dialogTitle: 'Save or share your data',
  errorSharingUnavailable: "This device can't share files.",
  errorEmpty: 'The file is empty.',
  errorInvalidJson: "The file is damaged or incomplete and can't be read.",
  errorUnrecognizedFormat: "The file doesn't look like a copy of your data.",
  errorNotBackup: 'This file is not a copy from {{app}}.',
  errorUnknownVersion: "The file doesn't say which version made it.",
  errorNewerVersion: 'The file comes from a newer version. Update the app and try again.',
  errorNoData: 'The file holds no data that can be restored.',
};
