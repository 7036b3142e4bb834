export const healthScoreNudge = {
  band: { genial: 'great', bien: 'well', flojo: 'slowly' },
  upTitle: 'Your day is looking up',
  downTitle: 'Take it easy today',
  body: 'Your day is going {{band}}: {{score}} of 100.',
};
