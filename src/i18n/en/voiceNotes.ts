export const voiceNotes = {
  savedTitle: 'Length',
  summary: 'Summary',
  keyPoints: 'Key points',
  actionItems: 'Tasks',
  transcript: 'Transcript',
  noTranscript: 'No transcript.',
  actionAddedTitle: 'Added to your agenda',
  actionAddedBody: '{{title}}',
};
