export const freeDay = {
  title: {
    spa: 'Spa day',
    water: 'A day by the water',
    nature: 'A day outdoors',
    food: 'A foodie day',
    culture: 'A culture day',
    active: 'An active day',
    shopping: 'A market day',
    music: 'A day with music',
    generic: 'Your free day',
  },
  step: {
    first: 'Start the morning at {{place}}.',
    morning: 'Slow morning: easy breakfast, then kick off the plan.',
    morningIn: 'Slow morning indoors: easy breakfast, then kick off the plan.',
    second: 'Around midday, head to {{place}}.',
    lunchHome: 'Simple homemade lunch to keep the day spending-free.',
    lunchOut: 'For lunch, pick a nearby spot you feel like.',
    afternoon: 'Free afternoon to enjoy the rest of the plan, no clock.',
    afternoonIn: 'Cozy afternoon indoors to wrap up the plan at your own pace.',
    third: 'Close the day at {{place}}.',
  },
  take: {
    water: 'Water and a snack',
    phone: 'Phone charged',
    umbrella: 'Umbrella or raincoat',
    sunscreen: 'Sunscreen and a cap',
    coat: 'An extra warm layer',
    hours: 'Check opening hours before heading out',
  },
  book: {
    nature: {
      title: 'The Little Prince',
      author: 'Antoine de Saint-Exupéry',
      why: 'Short and luminous: perfect for reading outdoors.',
    },
    culture: {
      title: 'Pride and Prejudice',
      author: 'Jane Austen',
      why: 'A classic to dip into between stops.',
    },
  },
  listen: {
    cooking: 'Upbeat cooking session',
    why: 'Upbeat music makes cooking lighter: search it as-is in your music app.',
  },
  summary: {
    free: 'Free version of the day: simple plans and zero spending. Adjust the times to your pace.',
    indoors: 'Bad weather expected, so this plan stays indoors. Adjust the times to your pace.',
    plain: 'A simple plan to make the most of your free day. Adjust the times to your pace.',
  },
};
