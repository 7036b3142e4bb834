/** Part of the day that a saying fits; any without one. */
export type QuoteMoment = 'morning' | 'midday' | 'afternoon' | 'evening';

export type QuoteEntry = { id: number; es: string; en: string; author?: string; moment?: QuoteMoment };

type Line = readonly [es: string, en: string, author?: string];

const ANY: readonly Line[] = [
  ['El secreto de salir adelante es empezar.', 'The secret of getting ahead is getting started.'],
  [
    'Caminante, no hay camino: se hace camino al andar.',
    'Traveler, there is no road: the road is made by walking.',
    'Antonio Machado',
  ],
  ['Hoy es siempre todavía.', 'Today is always still.', 'Antonio Machado'],
  [
    'Un viaje de mil millas empieza bajo tus pies.',
    'A journey of a thousand miles begins beneath your feet.',
    'Lao Tse',
  ],
  ['La gota horada la piedra.', 'Dripping water hollows out the stone.', 'Ovidio'],
  ['Lo bueno, si breve, dos veces bueno.', 'Good things, when short, are twice as good.', 'Baltasar Gracián'],
  ['La paciencia todo lo alcanza.', 'Patience obtains everything.', 'Teresa de Jesús'],
  ['Sin prisa, pero sin pausa.', 'Without haste, but without rest.', 'Goethe'],
  [
    'Las grandes obras no las hace la fuerza, sino la perseverancia.',
    'Great works are performed not by strength but by perseverance.',
    'Samuel Johnson',
  ],
  [
    'Nada grande se ha logrado nunca sin entusiasmo.',
    'Nothing great was ever achieved without enthusiasm.',
    'Ralph Waldo Emerson',
  ],
  [
    'Primero di qué quieres ser; luego haz lo que tengas que hacer.',
    'First say what you would be; then do what you have to do.',
    'Epicteto',
  ],
  ['Hace falta muy poco para vivir feliz.', 'Very little is needed to make a happy life.', 'Marco Aurelio'],
  [
    'El alma se tiñe del color de sus pensamientos.',
    'The soul takes the color of its thoughts.',
    'Marco Aurelio',
  ],
  ['Poco a poco se anda todo.', 'Little by little, one travels far.'],
  ['Hecho está mejor que perfecto.', 'Done is better than perfect.'],
  ['Quien anda despacio también llega.', 'Who walks slowly gets there too.'],
  ['Un solo paso ya es estar en camino.', 'One step is already being on the way.'],
  ['Lo que cuidas, crece.', 'What you tend to, grows.'],
  ['No hace falta todo hoy. Hace falta algo.', 'Not everything is needed today. Something is.'],
  ['Una cosa cada vez, y esa bien.', 'One thing at a time, and that one well.'],
  [
    'Viajar con esperanza es mejor que llegar.',
    'To travel hopefully is better than to arrive.',
    'Robert Louis Stevenson',
  ],
  ['Para siempre se compone de ahoras.', 'Forever is composed of nows.', 'Emily Dickinson'],
  ['Existo tal como soy, y eso basta.', 'I exist as I am, that is enough.', 'Walt Whitman'],
  ['Caer siete veces, levantarse ocho.', 'Fall seven times, stand up eight.', 'Proverbio japonés'],
  [
    'El mejor momento para plantar un árbol fue hace veinte años. El segundo mejor es ahora.',
    'The best time to plant a tree was twenty years ago. The second best is now.',
  ],
];

const MORNING: readonly Line[] = [
  ['Quien ha empezado ya ha hecho la mitad.', 'Who has begun has half done.', 'Horacio'],
  ['Mientras lo aplazamos, la vida pasa.', 'While we put things off, life goes by.', 'Séneca'],
  ['La mañana sabe más que la noche.', 'The morning is wiser than the evening.', 'Proverbio ruso'],
  ['Una hora por la mañana vale por dos de la tarde.', 'An hour in the morning is worth two in the evening.'],
  ['Hoy no ha pasado nada todavía. Es tuyo.', 'Nothing has happened yet today. It is yours.'],
  ['Empieza por lo pequeño: abre la ventana.', 'Begin with something small: open the window.'],
  ['Cada día es una vida entera.', 'Count each day as a life of its own.', 'Séneca'],
  ['La fortuna ayuda a los que se atreven.', 'Fortune favors the bold.', 'Virgilio'],
  ['Lo primero es lo primero; lo segundo puede esperar.', 'First things first; second things can wait.'],
  ['Levántate con una sola intención.', 'Get up with a single intention.'],
];

const MIDDAY: readonly Line[] = [
  ['Quien bien come y bien digiere, de nada se muere.', 'Who eats well and rests well lives well.'],
  ['A medio camino, mira también lo andado.', 'Halfway, look back at the road as well.'],
  ['Una pausa no es tiempo perdido.', 'A pause is not lost time.'],
  [
    'Despacito y buena letra: hacer las cosas bien importa más que hacerlas.',
    'Slowly, and in a good hand: doing things well matters more than doing them.',
    'Antonio Machado',
  ],
  ['El arco que siempre está tenso se rompe.', 'A bow that is always bent will break.', 'Fedro'],
  ['La mejor salsa del mundo es el hambre.', 'Hunger is the best sauce.', 'Miguel de Cervantes'],
  ['Respira. La lista no se va a ninguna parte.', 'Breathe. The list isn’t going anywhere.'],
  ['Comer en compañía alimenta dos veces.', 'Eating in company feeds you twice.'],
];

const AFTERNOON: readonly Line[] = [
  ['Lo que queda de la tarde también cuenta.', 'What is left of the afternoon counts too.'],
  ['Se resuelve andando.', 'It is solved by walking.', 'Diógenes'],
  ['Nunca es tarde si la dicha es buena.', 'Better late than never.'],
  [
    'Con tiempo y paciencia, la hoja de morera se vuelve seda.',
    'With time and patience the mulberry leaf becomes silk.',
    'Proverbio chino',
  ],
  ['Más vale paso que dure que trote que canse.', 'Better a pace that lasts than a trot that tires.'],
  [
    'Qué pobres son los que no tienen paciencia.',
    'How poor are they that have not patience!',
    'William Shakespeare',
  ],
  ['Un paseo corto arregla medio día.', 'A short walk mends half a day.'],
  [
    'Termina una cosa. Es más ligera que tres a medias.',
    'Finish one thing. It weighs less than three half done.',
  ],
];

const EVENING: readonly Line[] = [
  ['Termina cada día y despídete de él.', 'Finish each day and be done with it.', 'Ralph Waldo Emerson'],
  ['Mañana será otro día.', 'Tomorrow is another day.'],
  ['La noche trae consejo.', 'The night brings counsel.'],
  ['Hoy también hiciste más de lo que recuerdas.', 'Today, too, you did more than you remember.'],
  ['El sueño es la mejor cura.', 'Sleep is the best cure.'],
  ['Lo que no cupo hoy cabe mañana.', 'What didn’t fit today will fit tomorrow.'],
  ['Descansar también es hacer algo.', 'Resting is doing something, too.'],
  ['Bien está lo que bien acaba.', 'All’s well that ends well.', 'William Shakespeare'],
  [
    'Bendito el que inventó el sueño, capa que cubre todos los pensamientos.',
    'Blessed be he who invented sleep, a cloak that covers all thoughts.',
    'Miguel de Cervantes',
  ],
  ['Guarda una cosa buena de hoy. Con una basta.', 'Keep one good thing of today. One is enough.'],
];

const entries = (lines: readonly Line[], first: number, moment?: QuoteMoment): QuoteEntry[] =>
  lines.map(([es, en, author], at) => ({
    id: first + at,
    es,
    en,
    ...(author && { author }),
    ...(moment && { moment }),
  }));

/** What was shown is remembered by its number: a new saying goes to the end of its list, and none is taken out. */
export const DAILY_QUOTES: readonly QuoteEntry[] = [
  ...entries(ANY, 0),
  ...entries(MORNING, 1000, 'morning'),
  ...entries(MIDDAY, 2000, 'midday'),
  ...entries(AFTERNOON, 3000, 'afternoon'),
  ...entries(EVENING, 4000, 'evening'),
];
