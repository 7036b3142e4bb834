/**
 * Words that say how a food is made or how much of it there is, and those of a question ("¿puede comer pollo cocido?").
 * They aren't food, so nothing has to be known about them.
 */
export const PLAIN_WORDS: ReadonlySet<string> = new Set(
  `
  a al con de del e el en es la las lo los mi ni o para por que se si sin su sus un una unas unos y
  pueden le les tomar vaso loncha lata rodaja cucharada perros gatos perrito gatito
  puede puedo comer come comido dar darle doy perro perra gato gata mascota cachorro poco poca trozo trozos
  fresco fresca frescos frescas seco seca secos secas natural naturales cocido cocida cocidos cocidas hervido hervida
  asado asada plancha deshidratado deshidratada deshidratados deshidratadas desecado desecada molido molida picado picada
  hidrolizado hidrolizada entero entera enteros integral harina harinas polvo extracto proteina proteinas muslo
  deshuesado deshuesada coccion diversos varios
  minimo min max total origen vegetal ingredientes composicion contiene calidad graso bajo alto rico libre
  an and at can eat eats eaten from give has her his i in is it made my of on or some the to with without
  dogs cats pets are have ok safe for they slice spoonful glass
  dog cat pet puppy kitten piece pieces bit little
  fresh dried dry cooked boiled roasted grilled dehydrated hydrolysed hydrolyzed ground minced whole meal flour powder
  deboned various
  extract protein proteins breast thigh natural minimum ingredients composition contains quality free low high rich
  `
    .trim()
    .split(/\s+/),
);

/** Things that can be left out of a food without being one, as in "sin piel". "Sin cocinar" leaves out nothing. */
export const LEFT_OUT_WORDS: ReadonlySet<string> = new Set(
  `
  piel pieles cascara semillas pepitas corazon grasa hueso huesos espina espinas corteza especias condimentos condimentar
  sazonar conservantes colorantes aditivos lactosa gluten nada
  skin peel shell seeds pips core fat bone bones stone crust spices seasoning preservatives additives lactose
  `
    .trim()
    .split(/\s+/),
);
