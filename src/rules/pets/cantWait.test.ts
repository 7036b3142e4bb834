import { expect, test } from 'vitest';
import { cantWait } from './cantWait';

const NAMES = ['Oreo', 'Luna', 'Lily'];

test.each([
  [
    true,
    [
      'Ha comido pasas esta mañana',
      'Se ha comido media tableta de chocolate',
      'Luna se comió una azucena',
      'Lamió anticongelante',
      'Creo que ha tragado un ibuprofeno',
      'Se ha comido mis pastillas',
      'No sé si ha comido uvas',
      'No orina desde ayer',
      'Intenta hacer pis y no puede orinar',
      'No hace pis',
      'Ha tenido una convulsión',
      'Le cuesta respirar',
      'Tiene la barriga muy hinchada',
      'Lo ha atropellado un coche',
      'Encías muy pálidas',
      'Se ha caído del balcón',
      'He ate grapes',
      'Oreo ate an oreo',
      'She licked a lily',
      'He can’t pee',
      'Hasn’t peed since yesterday',
      'She had a seizure',
      'Trouble breathing',
      'Swollen belly',
      'Was hit by a car',
      'Pale gums',
    ],
  ],
  [
    false,
    [
      'Ha comido su pastilla del corazón',
      'Se ha tragado la pastilla antiparasitaria sin problema',
      'Oreo ha comido bien',
      'Lily ate well',
      'No ha comido nada desde ayer',
      'No come chocolate',
      'I ate chocolate with her on the sofa',
      'He comido uvas con Luna',
      'Ha comido hierba y ha vomitado',
      'Ha comido pollo con arroz',
      'Vacuna de la rabia',
      'Cojea de una pata',
      'Orina mucho',
      'No hace pis en el arenero',
      'Revisión de la epilepsia: sin convulsiones',
      'Tuvo una convulsión hace dos meses',
      'Ya respira bien',
      'Cortar las uñas',
      'Limping a little',
      'She took her heart pill',
      'He ate his breakfast',
      'Doesn’t pee in the box',
      'Seizure check-up',
      'Rabies shot',
    ],
  ],
])('a vet at once: %s', (isUrgent, notes) => {
  expect(notes.filter((note) => cantWait(note, 'cat', NAMES) !== isUrgent)).toEqual([]);
});
