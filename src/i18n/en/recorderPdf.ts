export const recorderPdf = {
  kicker: 'Recording',
  speaker: 'Voice {{n}}',
  duration: 'Length',
  generatedOn: 'Made on {{date}}',
  footer: 'Written down from a recording. It may contain mistakes.',
};
