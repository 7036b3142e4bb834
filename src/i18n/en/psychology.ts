export const psychology = {
  goalGradient: {
    start: 'Start with the easiest one.',
    building: 'You’ve started: the hard part is done.',
    closing: 'You’re doing great, just the last stretch to go.',
    almost: 'One more push and you close the day.',
    complete: 'All done for today — that consistency is your superpower.',
  },
  peakEndClose: {
    win: 'You did it all. Hold on to that.',
    progress: 'You made progress today: {{completed}} of {{total}}.',
    showedUp: 'You showed up today, and that counts too.',
  },
  valueAffirmation: 'Today you looked after {{value}}.',
  valueAffirmationMissed: 'A day like this doesn’t change what matters to you: {{value}}.',
  values: {
    health: 'your health',
    family: 'your family life',
    growth: 'your growth',
    freedom: 'your freedom',
    discipline: 'your consistency',
    peace: 'your peace of mind',
    connection: 'your relationships',
    achievement: 'your achievements',
  },
};
