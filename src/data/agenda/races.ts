import { anyWord } from '#/core/text';

// What tells a race that somebody runs by what its event is called. Matched with folded text.

export const RACES = anyWord(
  '(media |medio |half[ -]?|ultra ?)?marath?on',
  '(half[ -]?)?(triatlon|triathlon|duatlon|duathlon|ironman)',
  'ultra ?trail',
  'carrera (popular|solidaria|nocturna|benefica|de la mujer|de montana|san silvestre)',
  'san silvestre',
  '(carrera|race)( de)? \\d+ ?km?',
  '(10|15|20|21|42|50|100) ?km? race',
);

/** A marathon of series, or what is done for a race before its day. */
export const NO_RACE = anyWord(
  'netflix|hbo|disney|series?|pelis?|peliculas?|cine|movies?|films?|tv|harry potter|star wars|juegos|gaming',
  'compras|shopping|limpieza|cleaning|lectura|reading|estudio|study|examenes|reuniones|meetings?|baile|dance',
  'entren\\w+|training|inscri\\w+|regist\\w+|sign up|dorsal|bib|expo|feria|plan|charla|talk',
  'ver|watch|animar|cheer\\w*|voluntari\\w+|volunteer\\w*|book|comprar|buy',
);
