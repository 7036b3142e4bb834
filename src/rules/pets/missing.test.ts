import { expect, test } from 'vitest';
import { backIn, missingIn } from './missing';

const PETS = [{ name: 'Luna', species: 'dog' }] as const;

test.each([
  ['Luna se ha perdido.', 'missing'],
  ['Se perdió la Luna. Anoche se asustó con los truenos, no aparece por ningún lado', 'missing'],
  ['Luna se escapó y no la encontramos.', 'missing'],
  ['Se nos escapó la Luna y no aparece.', 'missing'],
  ['No encuentro a Luna, salió corriendo anoche.', 'missing'],
  ['Sigue sin aparecer Luna. Hemos puesto carteles por todo el barrio.', 'missing'],
  ['Mi perra Luna lleva dos días sin volver a casa.', 'missing'],
  ['Mi perrita Luna está desaparecida desde ayer.', 'missing'],
  ['Luna ran off in the park and we can’t find her.', 'missing'],
  ['Luna got out last night. Still no sign of her.', 'missing'],
  ['Luna is missing.', 'missing'],
  ['Our dog Luna went missing last night.', 'missing'],
  ['Luna has been gone since yesterday. I can’t stop crying.', 'missing'],
  ['Put up posters for Luna, nobody has seen her.', 'missing'],
  ['Se salió la Luna, ya anduvimos toda la colonia gritándole y nada', 'missing'],
  ['Luna got out when the plumber came. Been up and down the road calling her', 'missing'],
  ['Se salió la Luna, la buscamos por todo el barrio y volvió sola', 'back'],
  ['Se salió la Luna y volvió sola', null],
  ['¡Apareció Luna!!! flaquita pero bien', 'back'],
  ['Apareció la Luna!!', 'back'],
  ['¡¡Apareció!!', 'back'],
  ['Luna’s home!', 'back'],
  ['Found her!!', 'back'],
  ['Luna se perdió en el parque. La encontramos a la hora', 'back'],
  ['Luna is missing her sister', null],
  ['Luna escaped from the bath, soap everywhere', null],
  ['Luna se ha perdido el paseo de hoy', null],
  ['No encuentro las llaves. Luna duerme', 'back'],
  ['Paseo con Luna por el río', 'back'],
  ['Está en casa, la trajo un vecino', 'back'],
  ['Got her! Lady three streets over had her in her garage.', 'back'],
  ['¡Ya la tenemos! Estaba en el garaje de un vecino', 'back'],
  ['Got her a new lead', null],
  ['Le di de comer a Luna', 'back'],
  ['Saqué a pasear a Luna', 'back'],
  ['I think somebody took Luna', null],
  ['A lady had her confused with another dog', null],
  ['I miss my walks with Luna', null],
  ['Luna no aparece en la foto', null],
  ['I dreamt that Luna was missing', null],
  ['Si Luna se pierde, me muero', null],
  ['Luna está perdida de barro', null],
])('after “%s” Luna is %s', (written, how) => {
  expect([missingIn(written, PETS), backIn(written, PETS)]).toEqual([
    how === 'missing' ? PETS : [],
    how === 'back' ? PETS : [],
  ]);
});
