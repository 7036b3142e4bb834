/** What the backend may say: the kind of thing, and nothing of what the user wrote. */
export const remotePush = {
  text: {
    med: { title: 'Time for your dose', body: 'Open {{brand}} and check it off when you take it.' },
    fasting: { title: 'Your fast', body: 'There’s news. Open it to see how you’re doing.' },
    agenda: { title: 'On your agenda', body: 'Something you had planned starts now.' },
    registro: { title: 'Your log', body: 'A good time to write it down.' },
    budgetlog: { title: 'Today’s money', body: 'Spent or earned anything? Log it in a moment.' },
    pet: { title: 'Your pet needs you', body: 'Time for its medicine or care.' },
    reminder: { title: 'Reminder', body: 'Something is waiting for you.' },
    plan: { title: 'Your plan', body: 'One more step today.' },
    selfcare: { title: 'A moment for you', body: 'Your routine is waiting.' },
    water: { title: 'A glass of water', body: 'Drink it and log it.' },
    reflection: { title: 'Your reflection', body: 'It’s ready to listen to.' },
  },
};
