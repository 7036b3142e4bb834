import type { TextPair } from '#/i18n/pick';

/** Principles of psychology with the reason why they work. Each day has one, the same for everybody. */
export const LENSES: readonly TextPair[] = [
  {
    es: 'Intenciones de implementación: decidir de antemano "cuando pase X, haré Y" deja la decisión hecha, y el momento la dispara sin gastar voluntad.',
    en: 'Implementation intentions: deciding beforehand "when X happens, I’ll do Y" leaves the choice made, so that the moment triggers it without spending willpower.',
  },
  {
    es: 'Autocompasión: tratarse como a un buen amigo baja la alarma del cuerpo, y sin amenaza es más fácil reconocer un fallo y corregirlo.',
    en: 'Self-compassion: treating yourself like a good friend quiets the body’s alarm, and without threat it is easier to admit a mistake and mend it.',
  },
  {
    es: 'Activación conductual: la acción suele llegar antes que las ganas; un gesto pequeño cambia lo que sientes, y eso trae el siguiente.',
    en: 'Behavioral activation: action often comes before motivation; a small gesture changes how you feel, and that brings the next one.',
  },
  {
    es: 'Efecto Zeigarnik: lo que queda a medias sigue ocupando la mente; apuntar cuál será el próximo paso la deja descansar.',
    en: 'The Zeigarnik effect: unfinished things keep occupying the mind; writing down the next step lets it rest.',
  },
  {
    es: 'Adaptación hedónica: nos acostumbramos a lo bueno hasta dejar de verlo; imaginar un rato que falta le devuelve el brillo.',
    en: 'Hedonic adaptation: we get used to good things until we stop seeing them; imagining for a moment that they are gone brings back their shine.',
  },
  {
    es: 'Etiquetar la emoción: ponerle nombre a lo que se siente le quita intensidad, porque pasa de arrastrarnos a ser algo que miramos.',
    en: 'Affect labeling: naming what you feel takes the edge off it, because it turns from something that drags you into something you look at.',
  },
  {
    es: 'Reevaluación cognitiva: no sentimos solo lo que ocurre, sino lo que creemos que significa; otra lectura igual de cierta cambia la emoción.',
    en: 'Cognitive reappraisal: we feel not just what happens but what we think it means; another reading, just as true, changes the emotion.',
  },
  {
    es: 'Residuo de atención: al saltar de una tarea a otra, parte de la mente se queda en la anterior; cerrar una antes de abrir la siguiente la devuelve entera.',
    en: 'Attention residue: when we jump between tasks, part of the mind stays with the last one; closing one before opening the next gives it back whole.',
  },
  {
    es: 'Mentalidad de crecimiento: quien ve la habilidad como algo que se entrena lee un tropiezo como información, y por eso sigue practicando.',
    en: 'Growth mindset: those who see ability as something trained read a stumble as information, and so they keep practicing.',
  },
  {
    es: 'Sesgo de negatividad: el cerebro da más peso a lo malo porque antes protegía; detenerse unos segundos en lo bueno equilibra la cuenta.',
    en: 'Negativity bias: the brain gives bad things more weight because that once protected us; staying a few seconds with a good one balances the account.',
  },
  {
    es: 'Teoría de la autodeterminación: la motivación dura cuando hay elección, sensación de avance y alguien con quien compartirlo.',
    en: 'Self-determination theory: motivation lasts where there is choice, a sense of progress and someone to share it with.',
  },
  {
    es: 'Diseño del entorno: hacemos lo que queda a mano; acercar lo que queremos y alejar lo que no pesa más que la disciplina.',
    en: 'Environment design: we do what is at hand; moving the wanted closer and the unwanted further away outweighs discipline.',
  },
  {
    es: 'Estado de flujo: cuando el reto está justo por encima de lo que sabemos hacer, la atención se llena y el tiempo desaparece.',
    en: 'Flow: when a challenge lies just above what we can do, attention fills up and time disappears.',
  },
  {
    es: 'Aceptación: luchar contra un pensamiento lo alimenta; dejarlo estar, como un ruido de fondo, libera las manos para lo que importa.',
    en: 'Acceptance: fighting a thought feeds it; letting it be, like background noise, frees your hands for what matters.',
  },
  {
    es: 'Identidad y hábito: cada repetición es un voto por la persona que queremos ser, y actuamos según quien creemos que somos.',
    en: 'Identity and habit: each repetition is a vote for the person we want to be, and we act according to who we think we are.',
  },
  {
    es: 'Respiración lenta: alargar la espiración le dice al sistema nervioso que no hay peligro, y el pulso y los pensamientos lo siguen.',
    en: 'Slow breathing: a longer exhale tells the nervous system that there is no danger, and pulse and thoughts follow.',
  },
  {
    es: 'Principio del progreso: de todo lo que anima un día, avanzar un poco en algo con sentido es lo que más pesa; verlo escrito lo multiplica.',
    en: 'The progress principle: of all that lifts a day, moving a little on something meaningful weighs most; seeing it written down multiplies it.',
  },
  {
    es: 'Falacia de la planificación: calculamos el tiempo imaginando que todo sale bien; mirar cuánto tardó la última vez nos hace más justos.',
    en: 'The planning fallacy: we estimate time by picturing everything going well; looking at how long it took last time makes us fairer.',
  },
  {
    es: 'Comparación social: medimos nuestro interior con el escaparate de otros; compararnos con quien éramos devuelve una medida real.',
    en: 'Social comparison: we measure our inside against the shop window of others; comparing with who we were gives back a true measure.',
  },
  {
    es: 'Distancia con uno mismo: hablarnos en tercera persona da la distancia con la que aconsejamos bien a un amigo.',
    en: 'Self-distancing: talking to ourselves in the third person gives the distance from which we advise a friend well.',
  },
  {
    es: 'Fatiga de decisión: cada elección cansa un poco; dejar resueltas las pequeñas guarda claridad para las que cuentan.',
    en: 'Decision fatigue: every choice tires a little; settling the small ones beforehand keeps clarity for those that count.',
  },
  {
    es: 'Capitalización: contar algo bueno a quien se alegra con nosotros prolonga la alegría y estrecha el vínculo.',
    en: 'Capitalization: telling good news to someone who is glad with us prolongs the joy and strengthens the bond.',
  },
  {
    es: 'Evitación: esquivar lo que tememos alivia hoy y lo agranda mañana; acercarse un poco enseña al cuerpo que se puede.',
    en: 'Avoidance: dodging what we fear relieves today and enlarges it tomorrow; coming a little closer teaches the body that it can.',
  },
  {
    es: 'Regla del pico y el final: recordamos una experiencia por su momento más intenso y por cómo acaba; cuidar el cierre cambia el recuerdo del día.',
    en: 'The peak-end rule: we remember an experience by its most intense moment and by how it ends; caring for the close changes how the day is remembered.',
  },
  {
    es: 'Ayudar a otros: un favor pequeño saca la atención de uno mismo y recuerda que se es útil, y por eso anima también a quien lo hace.',
    en: 'Helping others: a small favor takes attention off ourselves and reminds us that we are useful, which is why it lifts the giver too.',
  },
  {
    es: 'Efecto del nuevo comienzo: un lunes, un mes o una mañana separan al yo de antes del de ahora, y esa línea facilita volver a intentarlo.',
    en: 'The fresh-start effect: a Monday, a month or a morning separates the former self from the present one, and that line makes it easier to try again.',
  },
  {
    es: 'Rumiación: dar vueltas parece pensar, pero no decide nada; cambiar el "por qué" por un "qué hago ahora" rompe el círculo.',
    en: 'Rumination: going round in circles feels like thinking but decides nothing; trading "why" for "what do I do now" breaks the loop.',
  },
  {
    es: 'Lugar de control: distinguir lo que depende de uno de lo que no ahorra la fuerza que se iba en empujar una pared.',
    en: 'Locus of control: telling what depends on us from what doesn’t saves the strength that went into pushing a wall.',
  },
  {
    es: 'Asombro: ante algo inmenso o muy bello, las preocupaciones propias se encogen y el tiempo parece ensancharse.',
    en: 'Awe: before something vast or very beautiful, our own worries shrink and time seems to widen.',
  },
  {
    es: 'Descanso y memoria: al dormir o parar, el cerebro ordena lo vivido; descansar no interrumpe el aprendizaje, lo termina.',
    en: 'Rest and memory: while we sleep or pause, the brain puts in order what we lived; rest doesn’t interrupt learning, it completes it.',
  },
  {
    es: 'Perfeccionismo: exigir que salga perfecto aplaza el empezar; permitirse una primera versión mala la hace posible y mejorable.',
    en: 'Perfectionism: demanding perfection postpones the start; allowing a bad first version makes it possible, and then better.',
  },
];
