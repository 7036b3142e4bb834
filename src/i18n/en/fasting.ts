export const fasting = {
  protocol: {
    p1212: {
      name: '12 hours',
      short: '12:12',
      desc: 'An early dinner and an unhurried breakfast. The best start.',
    },
    p1410: { name: '14 hours', short: '14:10', desc: 'A slightly later breakfast, with ten hours to eat.' },
    p168: {
      name: '16 hours',
      short: '16:8',
      desc: 'Two or three meals within eight hours. The most followed.',
    },
    p186: { name: '18 hours', short: '18:6', desc: 'Two meals within six hours, once you are used to it.' },
    p204: { name: '20 hours', short: '20:4', desc: 'Four hours to eat. It takes careful planning.' },
    omad: { name: 'One meal a day', short: 'OMAD', desc: 'A single complete meal. Only now and then.' },
    p24: { name: 'A whole day', short: '24 h', desc: 'From one dinner to the next. At most once a week.' },
    p36: {
      name: 'A day and a half',
      short: '36 h',
      desc: 'A long fast, only with experience and your doctor’s consent.',
    },
    custom: {
      name: 'Your own way',
      short: 'Own',
      desc: 'You choose when your eating window opens and closes.',
    },
  },
  route: {
    /** What each phase does for you, by its id. */
    benefits: {
      digesting: ['Hands out the energy of what you ate', 'Refills the liver’s reserves'],
      settling: ['Insulin gets a rest', 'That heavy feeling fades'],
      reserves: ['Blood sugar stays steady', 'You learn to tell hunger from habit'],
      fatBurning: ['Your body uses more fat', 'Your energy depends less on the last meal'],
      ketosis: ['Hunger usually eases', 'Many people feel clearer'],
      renewal: ['Cells reuse their worn parts', 'Digestion rests for a whole day'],
      deep: ['Nearly all energy comes from fat', 'Only with medical supervision'],
    },
  },
};
