import { expect, test } from 'vitest';
import { deathsIn, tellsDeathOf } from './farewell';

test.each([
  ['Hemos tenido que dormir a Luna', true],
  ['Día horrible. Tuvimos que sacrificar a Luna esta mañana, y los niños aún no lo saben', true],
  ['We had to put Luna down this morning', true],
  ['Luna died in my arms', true],
  ['Anoche murió Luna.', true],
  ['Hemos tenido que dormir a Luna para la radiografía', false],
  ['We had to put Luna down for a nap', false],
  ['Luna casi se muere del susto', false],
  ['I dreamt that Luna died', false],
  ['El padre de Luna ha muerto', false],
  ['La dueña de Luna murió', false],
  ['Ha muerto la abuela. Luna no come', false],
  ['We had to put Rex down', false],
  // The same words, and what stands beside them
  ['hoy dormimos a Luna. le tuve la patita hasta el final', true],
  ['dormimos a Luna en su cama nueva', false],
  ['dormimos a Luna y nos fuimos a cenar', false],
  ['said goodbye to Luna today, 15 years', true],
  ['said goodbye to Luna at the kennel, back on Sunday. 15 years and she still sulks', false],
  ['Lost Luna last night', true],
  ['Lost Luna today. Found her by the car', false],
  ["Luna's gone. The vet said it was her spleen", true],
  ['Luna is gone to the groomer, the house is quiet', false],
  ['Lost our old girl today, 14 years', true],
  ['Luna está muerta de sueño', false],
  ['Finished the series. Cried my eyes out when the old dog died', false],
  ['luna ya no está. la pusimos a dormir', true],
  ['Luna ya no está en el jardín', false],
  ['We let Luna go today', true],
  ['Se nos fue la Luna hoy', true],
  ['We let Luna go off the lead today', false],
  ['Esta tarde el veterinario durmió a Luna en casa', true],
  ['The vet put Luna to sleep at home', true],
  ['El veterinario durmió a Luna en casa para limpiarle los dientes', false],
  ['Mi hijo durmió a Luna en casa', false],
  // Beside a neighbour
  ['El vecino encontró a Luna muerta en la cuneta', true],
  ['Found Luna dead in the neighbour’s garden', true],
  ['The neighbour’s dog killed Luna', true],
  ['The neighbour found Luna asleep in her shed', false],
  ['The neighbour’s cat Luna died', false],
  // In the next sentence
  ["Luna got hit by a car. She didn't make it", true],
  ['Luna estaba muy malita. Se ha muerto esta noche', true],
  ['Luna is at the vet. We let her go in first', false],
  ['Walked Luna by the river. Grandad was very ill. He died last night', false],
  ['Took Luna to dad’s. He died last night', false],
  ['Luna got run over. Neighbour knocked with her in a towel. She was dead already', true],
  ['A Luna la atropellaron. La vecina la trajo en una toalla. Ya estaba muerta', true],
  ['Luna got run over. My neighbour told my dad. He died last year', false],
  // Without its name
  ['Volvimos del veterinario solo con la correa. Catorce años', true],
  ['ya no va a ladrar cuando llegue del trabajo. guarde su plato y la correa en una caja', true],
  ['Vet came to the house at 4. Luna had her head on my lap', true],
  ['Vet came to the house for her booster. Luna sat on my lap', false],
  ['Salimos sin prisa, con la correa nueva', false],
  ['Le dimos su última hamburguesa. Se durmió en mis brazos', true],
  ['Gave her the last burger and went to sleep', false],
  ['Dad died. I came home with just his lead from the shed', false],
  // Not yet
  ['Should we let Luna go? She is 15 years old', false],
  ['Mañana sacrificamos a Luna', false],
])('“%s” tells that Luna has died: %s', (written, isGone) => {
  expect(tellsDeathOf(written, [{ name: 'Luna' }])).toBe(isGone);
});

test.each([
  ['Se murió la gata', ['Luna']],
  ['My dog died', []],
  ['Rex no entiende nada. Hoy sacrificaron a Luna', ['Luna']],
  ['Hoy lo sacrificaron', []],
  ['Kira got run over. Bloody road. Rex saw it. She was dead already', ['Kira']],
  ['Se nos murió nuestra perrita Kira anoche. Rex la anda buscando', ['Kira']],
  ['Se murió mi Kirita', ['Kira']],
  ['Our dog died. Kira was 14', ['Kira']],
  ['Ha muerto mi perro Tobi, Kira lo busca', []],
])('of “%s” it is known who has died: %j', (written, gone) => {
  const pets = [
    { name: 'Luna', species: 'cat' },
    { name: 'Rex', species: 'dog' },
    { name: 'Kira', species: 'dog' },
  ] as const;
  expect(deathsIn(written, pets).map(({ name }) => name)).toEqual(gone);
  expect(tellsDeathOf(written, pets)).toBe(true);
});
