import { anyWord, fold } from '#/core/text';

// What tells a race that somebody runs by what its event is called. Matched with folded text.

export const RACES = anyWord(
  '(media |medio |half[ -]?|ultra ?)?marath?on',
  '(half[ -]?)?(triatlon|triathlon|duatlon|duathlon|ironman)',
  'ultra ?trail',
  'carrera (popular|solidaria|nocturna|benefica|de la mujer|de montana|san silvestre)',
  'san silvestre',
  '(carrera|race)( de)? \\d+ ?km?',
  '(10|15|20|21|42|50|100) ?km? race|great (north|south|scottish|manchester) run|race for life|fun run',
);

/** A marathon of series, or what is done for a race before its day. */
export const NO_RACE = anyWord(
  'netflix|hbo|disney|series?|pelis?|peliculas?|cine|movies?|films?|tv|harry potter|star wars|juegos|gaming',
  'compras|shopping|limpieza|cleaning|lectura|reading|estudio|study|examenes|reuniones|meetings?|baile|dance',
  'entren\\w+|training|inscri\\w+|regist\\w+|sign up|dorsal(es)?|bibs?|medallas?|cena|dinner|fiesta|party|expo|feria|plan|charla|talk',
  'ver|watch|animar|cheer\\w*|voluntari\\w+|volunteer\\w*|book|comprar|buy',
);

/** "Lake District 10k", "Bristol Half" or "Parkrun" are called by where they are, or by nothing else. */
const RUN_OF_A_PLACE =
  /^(?:[\p{L}’']+ )+(?:(?:5|10|15|21|42) ?km?|half)(?: \d{4})?$|^(?:[\p{L}]+ )*park ?run\b/u;
/** A run of one's own, ten thousand steps or pounds, and half of something else. */
const NO_PLACE = anyWord(
  'run(ning)?|correr|trotar|jog|walk|caminar|andar|rodaje|salir|easy|suave|long|tempo|bike|bici|swim|nadar|steps|pasos',
  'pay|pagar|save|ahorrar|owe|deber|transfer\\w*|deposit|loan|prestamo|for|para|with|con|to|a|at',
  '(first|second|other|better|my|your|an?|and) half',
);

/** Whatever else stands in its name: "Carrera 10k Chapultepec". */
export const isRaceNamed = (title: string): boolean => {
  const name = fold(title);
  const isCalledRace = RACES.test(name) || (RUN_OF_A_PLACE.test(name) && !NO_PLACE.test(name));
  return isCalledRace && !NO_RACE.test(name);
};
