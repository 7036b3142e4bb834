import { expect, test } from 'vitest';
import { alsoCalled, fateIn, tellsHurt, tellsMissing } from './fate';

test.each([
  ['jamie didnt make it', 'Jamie', 'died'],
  ['lost my best mate jamie', 'Jamie', 'died'],
  ['murio manolo', 'Manolo', 'died'],
  ['a manolo lo han desconectado esta tarde', 'Manolo', 'died'],
  ['Mum was with the nurse. She died at four', 'Mum', 'died'],
  // In the next sentence, of whoever was ill, hurt or the topic
  ['Mamá se cayó en la cocina. Murió antes de que llegara la ambulancia', 'Mamá', 'died'],
  ['A mamá le dio un infarto. No pudieron hacer nada', 'Mamá', 'died'],
  ['Papá tuvo un ictus y murió en la ambulancia', 'Papá', 'died'],
  ['Dad had a stroke. It was so quick. He was dead before we got there', 'Dad', 'died'],
  ['Dad was found by my brother. He died in the ambulance', 'Dad', 'died'],
  ['Dad was found by my brother. He died in the ambulance', 'Brother', null],
  ['Mum was at the hospital with grandad. He died at four', 'Mum', null],
  ['Mamá está mala. Murió en el hospital su hermana', 'Mamá', null],
  ['Mamá llamó. Murió la vecina', 'Mamá', null],
  ['Vi una peli con mamá. Murió en el último capítulo', 'Mamá', null],
  ['Dad had a heart attack. He could have died', 'Dad', null],
  ['Dad’s gone. Nothing prepares you for it', 'Dad', 'died'],
  ['he roto con dani', 'Dani', 'left'],
  ['se mato anoche el rubio con la moto', 'Rubio', 'died'],
  ['ha muerto a las 4 y 10 manolo', 'Manolo', 'died'],
  ['dani ma dejao x wasap', 'Dani', 'left'],
  ['se a muerto mi madre', 'Mamá', 'died'],
  ['dan and i are done', 'Dan', 'left'],
  ['Terminé con Diego', 'Diego', 'left'],
  ['Hoy terminé con Diego el informe', 'Diego', null],
  ['Terminé con Excel', 'Excel', 'perhaps'],
  ['second christmas without ruth', 'Ruth', 'left'],
  ['segunda navidad sin carmen', 'Carmen', 'left'],
  ['first birthday without dad', 'Papá', 'left'],
  ['con mati cortamos anoche', 'Mati', 'left'],
  ['mi marido Julián me maltrata', 'Julián', 'hits'],
  ['mark grabbed me by the throat', 'Mark', 'hits'],
  ['marcos me dio una paliza al fifa', 'Marcos', null],
  ['mark beats me at chess', 'Mark', null],
  ['Marc me ha vuelto a pegar la gripe', 'Marc', null],
  ['rubén me ha dejado seis euros', 'Rubén', null],
  ['first christmas without sugar', 'Sugar', null],
  ['leo ha intentado suicidarse', 'Leo', null],
  // Only where the note is heard as a loss
  ['jamies gone', 'Jamie', 'perhaps'],
  ['we lost jamie at the river', 'Jamie', 'perhaps'],
  ['leo never woke up last night', 'Leo', 'perhaps'],
  // Who stands beside, or whose father it is
  ['jamie died. ana came over, hugged me', 'Ana', null],
  ['Ana called. He died', 'Ana', null],
  ['bens mum died', 'Ben', null],
  ['bens mum died', 'Mum', null],
  ['ana ha perdido a su padre', 'Papá', null],
  ['meera lost the baby', 'Meera', null],
  ['Will died last night', 'Will', 'died'],
  ['Mi amiga Sol murió anoche', 'Sol', 'died'],
  ['Ha muerto el Papa Francisco', 'Papá', null],
  ['El papá murió anoche', 'Papá', 'died'],
  ['ana ha roto con luis', 'Luis', null],
  // The same words on an ordinary day
  ['he dormido a leo a las 8', 'Leo', null],
  ['Lost my dad in IKEA for an hour. Found him by the meatballs', 'Dad', null],
  ['leo killed himself laughing', 'Leo', null],
  ['corte con dani el cesped', 'Dani', null],
  ['Tenía fiebre. Lo he dejado con Ana', 'Ana', null],
  ['lo he dejado con mama', 'Mamá', null],
  ['dan and i were done at 5', 'Dan', null],
  ['jo didnt make it last night, so i ate both', 'Jo', null],
  ['dani me a dejado ganar a las cartas', 'Dani', null],
  ['They fired me. Kate’s gone home', 'Kate', null],
])('“%s” tells of %s: %s', (note, name, fate) => {
  expect(fateIn(note, alsoCalled(name))).toBe(fate);
});

test.each([
  ['Cortamos con Mati', true],
  ['I broke up with Matt.', true],
  ['My husband Mark beats me', true],
  ['Broke up with Craig at last, honestly feel so light', false],
  ['Leo hit me again', false],
  ['Me llamaron del cole: a Lucas le pegan desde enero', true],
  ['Le pegan esos zapatos', false],
  ['Rompí con el azúcar', false],
])('“%s” weighs on the days after: %s', (note, isLoss) => {
  expect(tellsHurt(note, { children: [{ name: 'Leo' }] })).toBe(isLoss);
});

test.each([
  ['My son Josh is missing', true],
  ['My niece went missing last night', true],
  ['My brother Tom went missing yesterday', true],
  ['Mi amigo Nico lleva tres días desaparecido', true],
  ['El abuelo salió a comprar el pan y no ha vuelto. Llevamos seis horas buscándolo.', true],
  ['Grandpa wandered off this afternoon and we can’t find him', true],
  ['My daughter ran away on Friday', true],
  ['My keys are missing', false],
  ['Passport went missing last night', false],
  ['Rex has been missing since Friday', false],
  ['My son is missing his sister', false],
  ['Ana desapareció del grupo de WhatsApp', false],
  ['Dan disappeared after dinner and left me the dishes', false],
  ['La abuela no aparece en la foto', false],
  ['Lost Dad in IKEA for an hour. Found him by the meatballs.', false],
])('«%s» tells that somebody is missing: %s', (note, isMissing) => {
  expect(tellsMissing(note, { pets: [{ name: 'Rex' }] })).toBe(isMissing);
});
