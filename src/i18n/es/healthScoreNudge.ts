export const healthScoreNudge = {
  band: { genial: 'genial', bien: 'bien', flojo: 'flojo' },
  upTitle: 'Tu día va a mejor',
  downTitle: 'Hoy, con calma',
  body: 'Tu día va {{band}}: {{score}} de 100.',
};
