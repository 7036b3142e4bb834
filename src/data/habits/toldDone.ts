import { anyWord } from '#/core/text';

// How a diary tells that a habit was done today, in folded text without apostrophes. Nothing is ticked by it, only offered.

export const CLAUSES = /[.!?\n,;:()]| (?:and|but|then|so|y|pero|luego|asi que) /;

/** When, where and how much: no word by which a deed is known. */
export const NO_DEED =
  /^(?:con|del|los|las|una|por|mas|min|dia|mis|the|and|for|out|day|one|any|get|more|cada|todos?|todas?|dias?|antes|despues|media|hora|horas|minutos?|para|with|after|before|every|daily|half|hour|hours|minutes?|morning|manana|noche|night|tarde|evening|some|algo|hacer|silla|practi\w+)$/;

/** "He corregido exámenes" is no run. */
export const ANOTHER_DEED = /^(?:corre[go]|corrien|corral|corrup|correa)/;

export const DONE = anyWord(
  'killed it|smashed|nailed|won|lost at|beat|did|done|finished|went|been|back from|home from|played|ran|walked|swam|cycled|cooked|cleaned|read|trained|practi[sc]ed|managed|called|rang|spoke|wrote|long|great|good|brilliant|lovely|tough|first',
  '(?:he|hemos) (?:\\w+[ai]do|hecho|visto|escrito)|buen[ao]?s?|gran|tremend[oa]|dur[oa]|hice|hicimos|hech[oa]|fui|fuimos|sali|salimos|vengo de|vuelvo de|despues del?|termine|terminamos|acabo de|llame|hable|escribi|regue|saque|larg[oa]|jugue|jugamos|gane|ganamos|entrene|entrenamos|corri|corrimos|nade|camine|caminamos|pasee|lei|cocine|limpie|estudie|medite|bordamos',
);

/** Not done, still to come, of another day or only watched */
export const NOT_DONE_TODAY = anyWord(
  'no|not|nunca|never|sin|without|casi|almost|nearly|didnt|cant|couldnt|wont|dont|havent|skip\\w*|miss\\w*|cancel\\w*|suspend\\w*|salte|saltado|if|ojala|wish',
  'tomorrow|manana|tonight|esta noche|later|mas tarde|next|proxim[oa]|will|ill|going to|gonna|need|have to|should|must|want\\w*|quiero|quisiera|voy a|vamos a|tengo que|toca|hay que|debo|luck|suerte|plan(?:s|es|ned|ning|eo)?',
  'yesterday|ayer|anoche|last|pasad[oa]|watch\\w*|(?:en|on) (?:la )?(?:tele|tv)|kids?|son|daughter|hij[oa]s?|husband|wife|marido|mujer|he(?! (?:\\w+[ai]do|hecho|visto|escrito)\\b)|she|they|su',
);
