export const psychology = {
  goalGradient: {
    start: 'Start with the easiest one.',
    building: 'You have begun: the hard part is done.',
    closing: 'Going well, only the last stretch is left.',
    almost: 'One more push and the day is closed.',
    complete: 'All done for today — that consistency is your superpower.',
  },
  peakEndClose: {
    win: 'You did it all. Keep that in mind.',
    progress: 'You moved on today: {{completed}} of {{total}}.',
    showedUp: 'You were here today, and that counts, too.',
  },
  valueAffirmation: 'Today you looked after {{value}}.',
  valueAffirmationMissed: 'A day like this doesn’t change what matters to you: {{value}}.',
  values: {
    health: 'your health',
    family: 'your family',
    growth: 'your growth',
    freedom: 'your freedom',
    discipline: 'your steadiness',
    peace: 'your peace of mind',
    connection: 'the people you love',
    achievement: 'your achievements',
  },
};
