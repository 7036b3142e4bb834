import { anyWord } from '#/core/text';

/** What people write on the day on which it happens. Matched with folded text, without apostrophes. */
export const HARD_NEWS = anyWord(
  // A death
  '(ha|han) muerto',
  'muri(o|eron)',
  '(ha |han )?falleci(o|do|da|dos|eron)',
  'se nos (ha ido|fue)',
  '(h?e|she|they|\\w+) (just )?died',
  'passed away',
  '(se (ha )?suicid|se quit(o|aron) la vida|se ha quitado la vida|suicid(e|io) de)\\w*',
  '(took (his|her|their) own life|killed (him|her)self|died by suicide)',
  'had to put (him|her|\\w+) (down|to sleep)',
  // A child that won't be born
  'perd(i|imos|ido) (al|el|a (mi|nuestr[oa])) (bebe|embarazo|hij[oa])',
  'aborto',
  'legrado',
  'no (hay|habia|tiene|tenia) latido',
  '(lost|losing) (the|our|my) (baby|pregnancy)',
  'miscarr\\w+',
  'no heartbeat',
  'stillborn',
  // A job
  'me (han )?(despedido|despidieron|echado|echaron)(?! (de menos|una|la|un)\\b)',
  'perd(i|ido) (el|mi) (trabajo|empleo)',
  'me (he quedado|quede) sin (trabajo|empleo)',
  '(got|was|been|am|im) (fired|laid off|made redundant)',
  '(they|he|she) (fired me|laid me off|let me go(?! (to|home|early)\\b))',
  'lost my job',
  // An exam
  '(he suspendido|suspendi|reprobe)',
  'i (have )?failed (my|the) (\\w+ )?(exam|test|final)',
  // Love
  'me (ha dejado|dejo) (mi (novi|marid|muj|espos|parej)\\w*|por otr[oa])',
  '(mi (novi|marid|muj|espos|parej)\\w*) me (ha dejado|dejo)(?! (el|la|las|los|un|una|en|su|sus|con)\\b)',
  'rompimos',
  'hemos roto',
  '(ha roto|rompio) conmigo',
  'infiel',
  '(quiere|pedido|pidio) el divorcio',
  '(dumped|cheated on|broke up with) me',
  '(got|was|been) dumped',
  'we broke up',
  '(he|she|husband|wife|boyfriend|girlfriend) left me',
  '(wants|asked for|filed for) (a )?divorce',
  // An abstinence that has ended
  '(he )?recai(do)?',
  'relapsed',
  // An illness
  '(tengo|tiene|es) (un )?(cancer|tumor)',
  'es maligno',
  '(have|has|got|its|is) cancer',
  'malignant',
  // Violence
  'me (han )?(atracado|atracaron|robado|robaron|violado|violo|violaron)',
  'me (han? )?(pegado|pego)(?! (el|un)\\b)',
  'i (was|got) (robbed|mugged|raped|attacked|assaulted)',
  '(he|she) hit me',
  // Nobody there
  'nadie (\\w+ ){0,3}(llam|felicit|acord)\\w*',
  '(nobody|no one) (called|came|remembered|cares)',
);

const THINGS =
  'lavadora|caldera|coche|portatil|bateria|movil|machine|car|battery|phone|laptop|computer|ordenador';

/** It was long ago, or in a story. */
export const NOT_NEWS = anyWord(
  'hace (\\w+ ){0,3}(anos?|meses|siglos)',
  '(en|in) (19|20)\\d\\d',
  '(years?|months|ages) ago',
  '(casi|almost|nearly|i) (me muero|died)',
  'peli(cula)?',
  'serie',
  'novela',
  'libro',
  'personaje',
  'partida',
  'movie',
  'film',
  'novel',
  'book',
  'episode',
  'game',
  `(${THINGS})( \\w+){0,2} (died|muri(o|eron)|muerto)`,
  `(muri(o|eron)|muerto) (el|la|mi) (${THINGS})`,
);
