/*
 * Builds a bilingual deck of conversation questions, grouped by mood, once when the module loads.
 * Each category passes its questions to a small helper as Spanish and English pairs, and the
 * helper turns them into objects with one field per language, in the order written. The result is
 * shared by everyone who imports it and holds no record of which cards have been drawn, so
 * shuffling or remembering has to happen on a copy or elsewhere. There are six categories of
 * twenty cards, but no type enforces either number, so readers should go by the length of the
 * arrays.
 */
import type { Pair } from '#/i18n/pick';

/**
 * Required removes any optional mark from the fields of Pair, and the intersection insists that
 * English is a string, so a card can be shown in either language without a fallback. A card has no
 * key of its own: it can be pointed at only by its text or by its category and position.
 * Inserting, removing or moving a question therefore shifts the positions after it. If a third of
 * twenty cards is removed, for example, what stood at index 3 is now at index 2, and anything that
 * kept the old index finds another question.
 */
export type DeckCard = Required<Pair> & { en: string };
/**
 * The category carries no title in either language, so a heading has to be found from the key by
 * whoever shows it; renaming a key such as whatIf breaks that link without a compile error,
 * because key is a plain string. Keys must stay unique for a lookup to find the right category,
 * and the type doesn't check this. The icon is a plain string too, so a misspelt name compiles.
 * The readonly array stops callers from sorting or pushing in place at compile time, but nothing
 * is frozen at run time.
 */
export type DeckCategory = { key: string; icon: string; cards: readonly DeckCard[] };

/**
 * Lets the deck be written as bare pairs instead of repeating es and en on every card: ['¿Qué te
 * da esperanza?', 'What gives you hope?'] becomes an object with the first text under es and the
 * second under en. Position alone decides the language, and both halves are strings, so a swapped
 * pair compiles and shows the wrong language. A pair with a missing half doesn't compile. Called
 * with no pairs it returns an empty array. It fills only these two fields, so another field added
 * to Pair would have to be supplied here as well.
 */
const cards = (...pairs: readonly (readonly [es: string, en: string])[]): DeckCard[] =>
  pairs.map(([es, en]) => ({ es, en }));

/** Questions to talk about together. None can be answered with yes or no, and none asks for an opinion on the others. */
export const DECK_CATEGORIES: readonly DeckCategory[] = [
  {
    key: 'light',
    icon: 'sunny-outline',
    cards: cards(
      ['¿Qué te ha hecho sonreír esta semana?', 'What made you smile this week?'],
      ['¿Qué pedirías en tu última cena?', 'What would you order for your last dinner?'],
      ['¿A qué huele tu casa ideal?', 'What does your ideal home smell like?'],
      [
        '¿Qué cosa pequeña haces mejor que casi nadie?',
        'What small thing do you do better than almost anyone?',
      ],
      ['¿Qué canción pones cuando nadie te oye?', 'Which song do you put on when nobody is listening?'],
      [
        'Si mañana fuera fiesta solo para ti, ¿cómo empezaría el día?',
        'If tomorrow were a holiday just for you, how would it begin?',
      ],
      ['¿Qué olor te lleva a otro sitio?', 'Which smell takes you somewhere else?'],
      ['¿Qué manía tuya defenderías ante un juez?', 'Which quirk of yours would you defend in court?'],
      [
        '¿Qué película has visto más veces, y por qué esa?',
        'Which film have you seen most often, and why that one?',
      ],
      ['¿Qué compra tonta no has lamentado nunca?', 'Which silly purchase have you never regretted?'],
      [
        '¿Con qué personaje de ficción te irías de viaje?',
        'Which fictional character would you go travelling with?',
      ],
      [
        '¿Qué plato te sale tan bien que deberías cobrarlo?',
        'Which dish do you make so well that you should charge for it?',
      ],
      ['¿Qué te da pereza y al final siempre te gusta?', 'What do you dread and then always enjoy?'],
      [
        '¿Qué palabra usas demasiado y cuál te gustaría usar más?',
        'Which word do you overuse, and which would you like to use more?',
      ],
      ['Si tu semana tuviera título, ¿cuál sería?', 'If your week had a title, what would it be?'],
      ['¿Qué cosa de tu infancia debería volver?', 'Which thing from your childhood should come back?'],
      [
        '¿Qué harías con una hora más cada día, sin poder trabajar en ella?',
        'What would you do with one more hour a day, if you weren’t allowed to work in it?',
      ],
      ['¿Qué consejo tonto te ha servido de verdad?', 'Which silly piece of advice has really helped you?'],
      ['¿Cuál es tu rincón favorito de la ciudad?', 'Which is your favourite corner of town?'],
      ['¿Qué objeto de tu casa cuenta mejor quién eres?', 'Which thing in your home says best who you are?'],
    ),
  },
  {
    key: 'memories',
    icon: 'images-outline',
    cards: cards(
      ['¿Cuál es tu primer recuerdo?', 'What is your earliest memory?'],
      ['¿Qué verano volverías a vivir tal como fue?', 'Which summer would you live again exactly as it was?'],
      ['¿Quién te enseñó algo que haces todavía?', 'Who taught you something that you still do?'],
      ['¿Qué comida te recuerda a alguien, y a quién?', 'Which food reminds you of somebody, and of whom?'],
      ['¿Qué travesura no llegó a saberse en casa?', 'What mischief did they never find out about at home?'],
      [
        '¿Qué profesor o profesora recuerdas, y por qué frase?',
        'Which teacher do you remember, and for which words?',
      ],
      ['¿Dónde te escondías de pequeño?', 'Where did you hide as a child?'],
      [
        '¿Qué foto salvarías si solo pudieras quedarte con una?',
        'Which photo would you save if you could keep only one?',
      ],
      ['¿Qué trabajo raro has tenido?', 'What odd job have you had?'],
      ['¿Cuándo te reíste donde no debías?', 'When did you laugh where you shouldn’t have?'],
      [
        '¿Qué viaje salió mal y hoy es tu mejor historia?',
        'Which trip went wrong and is your best story today?',
      ],
      ['¿Qué te regalaron que todavía conservas?', 'Which present do you still keep?'],
      ['¿Cómo conociste a tu amigo o amiga más antigua?', 'How did you meet your oldest friend?'],
      [
        '¿Qué se decía en tu casa que no has oído en ninguna otra?',
        'What did they say in your home that you have heard nowhere else?',
      ],
      [
        '¿Qué día normal recuerdas sin saber por qué?',
        'Which ordinary day do you remember without knowing why?',
      ],
      ['¿Qué querías ser de mayor a los ocho años?', 'What did you want to be when you were eight?'],
      ['¿Qué casa de otra persona sentiste como tuya?', 'Whose home once felt like yours?'],
      [
        '¿Qué última vez te habría gustado saber que era la última?',
        'Which last time do you wish you had known was the last?',
      ],
      ['¿Qué te daba miedo y ya no?', 'What used to scare you and no longer does?'],
      [
        '¿Qué le contarías hoy a quien eras hace diez años?',
        'What would you tell the person you were ten years ago?',
      ],
    ),
  },
  {
    key: 'dreams',
    icon: 'rocket-outline',
    cards: cards(
      [
        '¿Qué te gustaría saber hacer dentro de un año?',
        'What would you like to be able to do a year from now?',
      ],
      [
        'Si el dinero no contara, ¿a qué dedicarías los lunes?',
        'If money didn’t matter, what would you do on Mondays?',
      ],
      ['¿Dónde vivirías un año entero, solo por probar?', 'Where would you live for a year, just to try?'],
      [
        '¿Qué proyecto llevas años aplazando, y cuál sería su primer paso?',
        'Which project have you been putting off for years, and what would be its first step?',
      ],
      [
        '¿Qué te gustaría que se dijera de ti dentro de treinta años?',
        'What would you like people to say of you in thirty years?',
      ],
      [
        '¿Qué aprenderías si supieras que no se te va a dar mal?',
        'What would you learn if you knew you wouldn’t be bad at it?',
      ],
      ['¿Qué cambiarías de tu barrio mañana mismo?', 'What would you change in your neighbourhood tomorrow?'],
      [
        '¿A quién, vivo o no, invitarías a cenar, y qué le preguntarías?',
        'Whom, alive or not, would you invite to dinner, and what would you ask?',
      ],
      ['¿Qué sueño has dejado ir, y cómo te sienta?', 'Which dream have you let go, and how does that feel?'],
      [
        '¿Cómo es un día perfecto de tu vida dentro de cinco años?',
        'What does a perfect day of your life look like in five years?',
      ],
      [
        '¿Qué negocio abrirías aunque solo diera para vivir?',
        'Which business would you open even if it only paid the bills?',
      ],
      ['¿Qué te falta por hacer por primera vez?', 'What have you still to do for the first time?'],
      ['¿Qué te gustaría enseñar a alguien?', 'What would you like to teach somebody?'],
      [
        'Si pudieras repetir unos estudios, ¿cuáles elegirías?',
        'If you could study again, what would you choose?',
      ],
      [
        '¿Qué harías distinto si nadie fuera a enterarse?',
        'What would you do differently if nobody were to know?',
      ],
      [
        '¿Qué viaje haríamos juntos si saliéramos mañana?',
        'Which trip would we take together if we left tomorrow?',
      ],
      ['¿Qué tradición te gustaría empezar?', 'Which tradition would you like to begin?'],
      [
        '¿Qué cosa difícil te alegrarás de haber hecho?',
        'Which difficult thing will you be glad to have done?',
      ],
      ['¿Qué te gustaría construir con tus manos?', 'What would you like to build with your own hands?'],
      ['¿Qué le pedirías a un año sabático?', 'What would you ask of a year off?'],
    ),
  },
  {
    key: 'deep',
    icon: 'compass-outline',
    cards: cards(
      [
        '¿Qué has cambiado de opinión en los últimos años?',
        'What have you changed your mind about in recent years?',
      ],
      ['¿Qué te cuesta pedir?', 'What do you find hard to ask for?'],
      ['¿Cuándo te sientes más tú?', 'When do you feel most like yourself?'],
      ['¿Qué crítica te dolió y resultó ser útil?', 'Which criticism hurt and turned out to be useful?'],
      ['¿Qué significa para ti una vida tranquila?', 'What does a quiet life mean to you?'],
      [
        '¿Qué te quita el sueño, y qué te lo devuelve?',
        'What keeps you awake, and what lets you sleep again?',
      ],
      [
        '¿En qué te pareces a tus padres, te guste o no?',
        'In what are you like your parents, whether you like it or not?',
      ],
      ['¿Qué decisión pequeña te cambió la vida?', 'Which small decision changed your life?'],
      ['¿Qué es para ti tener suficiente?', 'What does having enough mean to you?'],
      ['¿Qué te gustaría perdonarte?', 'What would you like to forgive yourself?'],
      [
        '¿Qué valoras ahora que a los veinte te daba igual?',
        'What do you value now that you didn’t care about at twenty?',
      ],
      ['¿Qué haces cuando no puedes más?', 'What do you do when you can’t go on?'],
      ['¿Qué fracaso te da orgullo?', 'Which failure are you proud of?'],
      [
        '¿Qué pregunta te gustaría que te hicieran más?',
        'Which question do you wish people asked you more often?',
      ],
      [
        '¿Qué parte de tu vida va mejor de lo que cuentas?',
        'Which part of your life is going better than you let on?',
      ],
      ['¿Qué no harías por ningún dinero?', 'What wouldn’t you do for any money?'],
      [
        '¿Cuándo fue la última vez que hiciste algo con miedo?',
        'When did you last do something although you were afraid?',
      ],
      [
        '¿Qué costumbre tuya viene de alguien que ya no está?',
        'Which habit of yours comes from somebody who is no longer here?',
      ],
      [
        '¿Qué te gustaría que entendieran mejor de ti?',
        'What do you wish others understood better about you?',
      ],
      ['¿Qué te da esperanza?', 'What gives you hope?'],
    ),
  },
  {
    key: 'us',
    icon: 'heart-outline',
    cards: cards(
      ['¿Qué momento juntos repetirías mañana?', 'Which moment together would you repeat tomorrow?'],
      ['¿Qué has aprendido de alguien que está aquí?', 'What have you learned from somebody who is here?'],
      [
        '¿Cuál fue tu primera impresión de quien tienes al lado?',
        'What was your first impression of the person beside you?',
      ],
      ['¿Qué hacemos bien juntos sin darnos cuenta?', 'What do we do well together without noticing?'],
      ['¿Cuándo te has sentido cuidado por este grupo?', 'When have you felt looked after by this group?'],
      [
        '¿Qué plan tenemos pendiente desde hace demasiado?',
        'Which plan of ours has been waiting for too long?',
      ],
      ['¿Qué broma nuestra no entendería nadie más?', 'Which joke of ours would nobody else understand?'],
      ['¿Qué te gustaría que hiciéramos más a menudo?', 'What would you like us to do more often?'],
      [
        '¿En qué momento reciente te habría gustado tenernos cerca?',
        'At which recent moment would you have liked to have us near?',
      ],
      [
        '¿Qué pequeña costumbre nuestra no querrías perder?',
        'Which small habit of ours would you not want to lose?',
      ],
      [
        'Si hiciéramos una película sobre nosotros, ¿de qué género sería?',
        'If we made a film about us, what kind would it be?',
      ],
      [
        '¿Qué detalle de alguien de aquí te alegró un mal día?',
        'Whose small gesture here brightened a bad day for you?',
      ],
      [
        '¿Qué nos ha hecho discutir y hoy nos hace reír?',
        'What once made us argue and makes us laugh today?',
      ],
      [
        '¿Cómo prefieres que te acompañen cuando estás triste?',
        'How do you like to be kept company when you are sad?',
      ],
      ['¿Qué foto nuestra colgarías en la pared?', 'Which photo of us would you hang on the wall?'],
      ['¿Qué podríamos celebrar que no celebra nadie?', 'What could we celebrate that nobody else does?'],
      [
        '¿Qué te cuesta contarnos, y qué lo haría más fácil?',
        'What do you find hard to tell us, and what would make it easier?',
      ],
      [
        '¿Qué cocinaríamos si cada uno pusiera un ingrediente?',
        'What would we cook if each of us brought one ingredient?',
      ],
      ['¿Cómo seremos juntos dentro de veinte años?', 'What will we be like together in twenty years?'],
      ['¿Qué quieres agradecer hoy a alguien de aquí?', 'What do you want to thank somebody here for today?'],
    ),
  },
  {
    key: 'whatIf',
    icon: 'shuffle-outline',
    cards: cards(
      [
        'Si pudieras hablar con los animales, ¿con cuál empezarías?',
        'If you could talk to animals, which one would you begin with?',
      ],
      [
        'Te tocan cien mil euros, pero debes gastarlos en otros. ¿En quién y en qué?',
        'You win a hundred thousand, but must spend it on others. On whom, and on what?',
      ],
      [
        'Si tuvieras que vivir en otra época, ¿cuál, y de qué trabajarías?',
        'If you had to live in another age, which one, and what would your job be?',
      ],
      [
        'Un día sin móviles en todo el mundo: ¿qué harías?',
        'A day without phones all over the world: what would you do?',
      ],
      [
        'Si pudieras borrar una tarea de la casa para siempre, ¿cuál?',
        'If you could abolish one household chore for ever, which one?',
      ],
      [
        'Te dan un minuto en todas las televisiones. ¿Qué dices?',
        'You get a minute on every television. What do you say?',
      ],
      [
        'Si cambiaras de vida con alguien durante una semana, ¿con quién?',
        'If you swapped lives with somebody for a week, with whom?',
      ],
      [
        'Solo puedes conservar tres libros, discos o películas. ¿Cuáles?',
        'You can keep only three books, records or films. Which ones?',
      ],
      [
        'Si tu vida tuviera un botón de «repetir el día», ¿cuándo lo habrías pulsado?',
        'If your life had a “repeat this day” button, when would you have pressed it?',
      ],
      [
        'Si supieras una sola cosa del futuro, ¿cuál querrías que fuera?',
        'If you could know one thing about the future, what should it be?',
      ],
      [
        'Abres un restaurante con un solo plato. ¿Cuál es, y cómo se llama el sitio?',
        'You open a restaurant with a single dish. Which one, and what is the place called?',
      ],
      [
        'Si cada año tuvieras que cambiar de ciudad, ¿qué llevarías siempre contigo?',
        'If you had to change cities every year, what would you always take along?',
      ],
      [
        'Si pudieras hacer una pregunta y recibir la verdad, ¿cuál sería?',
        'If you could ask one question and get the truth, what would it be?',
      ],
      [
        'Tienes que dar una clase mañana, sin prepararla. ¿De qué?',
        'You have to give a lesson tomorrow, unprepared. On what?',
      ],
      [
        'Si las casas hablaran, ¿qué diría la tuya de ti?',
        'If houses could talk, what would yours say about you?',
      ],
      [
        'Si hoy fuera el último día de vacaciones, ¿qué haríais esta tarde?',
        'If today were the last day of the holidays, what would you all do this afternoon?',
      ],
      [
        'Si pudieras escuchar una conversación del pasado, ¿cuál?',
        'If you could listen to one conversation from the past, which one?',
      ],
      [
        'Si tuvieras un talento nuevo al despertar, ¿cuál sería?',
        'If you woke up with a new talent, what would it be?',
      ],
      [
        'Una isla, un año, una persona de este grupo. ¿Qué discutís el primer día?',
        'One island, one year, one person of this group. What do you argue about on the first day?',
      ],
      [
        'Si pusieran tu nombre a una calle, ¿cómo querrías que fuera?',
        'If a street were named after you, what should it be like?',
      ],
    ),
  },
];
