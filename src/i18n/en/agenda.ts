export const agenda = {
  cat: {
    medical: 'Medical',
    school: 'School',
    meeting: 'Meeting',
    tutor: 'Tutoring',
    activity: 'Activity',
    other: 'Other',
  },
  field: { category: 'Kind', dateTime: 'Date and time', forWhom: 'For whom', location: 'Place' },
  event: { untitled: 'Event' },
  gap: {
    freeDay: 'free day',
    lunch: 'Lunch break',
    deepWork: 'Focus on something important',
    task: 'Knock out a pending task',
    habit: 'A quick habit',
    rest: 'Take a breather',
  },
  task: {
    exercise: 'Workout',
    chore: 'Household chore',
    shopping: 'Shopping run',
    mealprep: 'Meal prep',
    habit: 'Habit',
    meds: 'Medication',
    reminder: 'Reminder',
  },
};
