export const mealsVoice = {
  btn: {
    tellMe: 'Tell me what to change',
    adjustPlan: 'Change my week',
    adjusting: 'Changing your week…',
  },
  planTitle: 'A week to your taste',
  modal: {
    title: 'Tell me what to change',
    lead: 'Say it as you would to whoever cooks. The new week takes the place of this one; one tap brings it back.',
  },
  field: { label: 'What you want', placeholder: 'More fish, nothing fried and light dinners' },
  notes: { title: 'A tip' },
  empty: { title: 'You haven’t said anything yet', body: 'Write or dictate what you would like to eat.' },
};
