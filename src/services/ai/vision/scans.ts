import { type DayKey, isDayKey } from '#/core/days';
import { oneOf, readAmount, readList, readNumber, readText, round, textList } from '#/core/read';
import { pick } from '#/i18n/pick';
import { jsonPrompt } from '../jsonPrompt';
import { lookAt, type Photo } from './look';

// ---------- any document ----------

export type DocumentScan = {
  type: string | null;
  vendor: string | null;
  total: number | null;
  dueDateISO: DayKey | null;
  accountNo: string | null;
  notes: string | null;
};

export const DOC_PROMPT = () =>
  jsonPrompt({
    task: pick(
      'Lees documentos de casa: facturas, recibos, cartas, multas, contratos. Saca de la foto lo que su dueño necesita para archivarlo y pagarlo a tiempo.',
      'You read household documents: bills, receipts, letters, fines, contracts. From the photo, extract what its owner needs to file it and pay it in time.',
    ),
    answer: {
      type: pick(
        'qué es, en 1 a 3 palabras ("factura de luz")',
        'what it is, in 1 to 3 words ("power bill")',
      ),
      vendor: pick('quién lo emite, o null', 'who issued it, or null'),
      total: pick('número: el importe a pagar, o null', 'number: the amount to pay, or null'),
      dueDateISO: pick(
        '"YYYY-MM-DD": la fecha límite impresa, o null',
        '"YYYY-MM-DD": the printed due date, or null',
      ),
      accountNo: pick(
        'el número de cuenta, contrato o cliente, o null',
        'the account, contract or customer number, or null',
      ),
      notes: pick(
        'lo más importante que diga, en una frase, o null',
        'the main point, in one sentence, or null',
      ),
    },
    rules: [pick('No deduzcas lo que no se lee.', 'Don’t infer what can’t be read.')],
  });

/** Reads any bill or letter. */
export const scanAnyDocument = (photo: Photo): Promise<DocumentScan | null> =>
  lookAt(photo, {
    prompt: DOC_PROMPT(),
    maxTokens: 600,
    read: (answer) => {
      const due = readText(answer.dueDateISO);
      const scan = {
        type: readText(answer.type),
        vendor: readText(answer.vendor),
        total: readNumber(answer.total, { thousands: true }),
        dueDateISO: isDayKey(due) ? due : null,
        accountNo: readText(answer.accountNo),
        notes: readText(answer.notes),
      };
      return scan.type || scan.vendor || scan.total !== null ? scan : null;
    },
  });

// ---------- a nutrition label ----------

const PER_SERVING = ['calories', 'protein_g', 'carbs_g', 'fat_g', 'sugar_g', 'sodium_mg'] as const;
const PER_100 = [
  'per100_calories',
  'per100_protein_g',
  'per100_carbs_g',
  'per100_fat_g',
  'per100_sugar_g',
  'per100_sodium_mg',
] as const;

export type NutritionLabelScan = {
  name: string | null;
  servingSize: string | null;
  servingGrams: number | null;
  /** What the values per 100 refer to. */
  basis: 'g' | 'ml' | null;
} & Record<(typeof PER_SERVING)[number] | (typeof PER_100)[number], number | null>;

/** What a nutrition label is copied into. */
export const labelAnswer = () => ({
  name: pick('el producto, o null', 'the product, or null'),
  servingSize: pick(
    'la ración como está impresa ("30 g", "1 taza (240 ml)"), o null',
    'the serving as printed ("30 g", "1 cup (240 ml)"), or null',
  ),
  servingGrams: pick(
    'número: gramos o ml de una ración, o null',
    'number: grams or ml of one serving, or null',
  ),
  basis: pick(
    '"g" o "ml": la unidad de los valores por 100, o null',
    '"g" or "ml": the unit of the values per 100, or null',
  ),
  ...Object.fromEntries(
    PER_SERVING.map((field) => [field, pick('número por ración, o null', 'number per serving, or null')]),
  ),
  ...Object.fromEntries(
    PER_100.map((field) => [field, pick('número por 100 g o ml, o null', 'number per 100 g or ml, or null')]),
  ),
});

export const NUTRITION_PROMPT = () =>
  jsonPrompt({
    task: pick(
      'Copias la tabla nutricional de un envase. Lee cada valor de su columna: por ración o por 100 g o ml.',
      'You copy the nutrition table of a package. Read every value from its column: per serving or per 100 g or ml.',
    ),
    answer: labelAnswer(),
    rules: [
      pick(
        'Copia solo lo impreso; no calcules una columna a partir de la otra.',
        'Copy only what is printed; don’t work out one column from the other.',
      ),
      pick(
        'La energía, en kcal (si solo hay kJ, divide entre 4,184). El sodio, en mg (si pone sal, sodio = sal × 400 por gramo).',
        'Energy in kcal (when there are only kJ, divide by 4.184). Sodium in mg (when it says salt, sodium = 400 per gram of salt).',
      ),
    ],
  });

export const scanNutritionLabel = (photo: Photo): Promise<NutritionLabelScan | null> =>
  lookAt<NutritionLabelScan>(photo, {
    prompt: NUTRITION_PROMPT(),
    maxTokens: 900,
    json: true,
    read: (answer) => {
      const figures = Object.fromEntries(
        [...PER_SERVING, ...PER_100].map((field) => [field, readAmount(answer[field])]),
      ) as Record<(typeof PER_SERVING)[number] | (typeof PER_100)[number], number | null>;
      const main = [...PER_SERVING.slice(0, 4), ...PER_100.slice(0, 4)];
      if (main.every((field) => figures[field] === null)) return null;
      return {
        name: readText(answer.name),
        servingSize: readText(answer.servingSize),
        servingGrams: readAmount(answer.servingGrams),
        basis: oneOf(readText(answer.basis)?.toLowerCase(), ['g', 'ml'] as const, null),
        ...figures,
      };
    },
  });

// ---------- a medication ----------

export type MedicationLabelScan = Record<
  'drug' | 'dose' | 'schedule' | 'quantity' | 'warnings',
  string | null
>;

export const MED_PROMPT = () =>
  jsonPrompt({
    task: pick(
      'Copias la etiqueta de una medicina o una receta para que su dueño la apunte. No aconsejas ni corriges la dosis.',
      'You copy the label of a medication or a prescription so that its owner can note it down. You neither advise nor correct the dose.',
    ),
    answer: {
      drug: pick('el nombre, o null', 'the name, or null'),
      dose: pick('la dosis impresa ("500 mg"), o null', 'the printed dose ("500 mg"), or null'),
      schedule: pick(
        'cuándo tomarla, como está escrito, o null',
        'when to take it, as it is written, or null',
      ),
      quantity: pick('cuánto trae el envase, o null', 'how much the package holds, or null'),
      warnings: pick(
        'las advertencias impresas, en un texto, o null',
        'the printed warnings, in one text, or null',
      ),
    },
    rules: [
      pick(
        'Una cifra que no se lee con claridad va a null: aquí una dosis mal leída hace daño.',
        'A figure that can’t be read clearly is null: a misread dose does harm here.',
      ),
    ],
  });

export const scanMedicationLabel = (photo: Photo): Promise<MedicationLabelScan | null> =>
  lookAt(photo, {
    prompt: MED_PROMPT(),
    maxTokens: 400,
    read: (answer) =>
      readText(answer.drug)
        ? {
            drug: readText(answer.drug),
            dose: readText(answer.dose),
            schedule: readText(answer.schedule),
            quantity: readText(answer.quantity),
            warnings: readText(answer.warnings) ?? (textList(answer.warnings).join('. ') || null),
          }
        : null,
  });

// ---------- a pet's product ----------

export type PetProductScan = {
  product: string | null;
  species: string | null;
  ingredients: string[];
  concerns: string[];
  note: string | null;
};

export const PET_PROMPT = () =>
  jsonPrompt({
    task: pick(
      'Eres nutricionista veterinario. Lee la etiqueta de este producto para mascotas y di qué lleva y qué conviene vigilar.',
      'You are a veterinary nutritionist. Read the label of this pet product and say what is in it and what to watch for.',
    ),
    answer: {
      product: pick('el producto, o null', 'the product, or null'),
      species: pick('para qué animal es, o null', 'which animal it is for, or null'),
      ingredients: [pick('cada ingrediente impreso, en su orden', 'each printed ingredient, in its order')],
      concerns: [
        pick(
          'cada ingrediente de esa lista que puede dar problemas y por qué, en una frase',
          'each ingredient of that list that may cause trouble and why, in one sentence',
        ),
      ],
      note: pick('un consejo corto, o null', 'one short piece of advice, or null'),
    },
    rules: [pick('No añadas ingredientes que no estén impresos.', 'Add no ingredients that aren’t printed.')],
  });

export const scanPetProduct = (photo: Photo): Promise<PetProductScan | null> =>
  lookAt(photo, {
    prompt: PET_PROMPT(),
    maxTokens: 600,
    read: (answer) => {
      const product = readText(answer.product);
      const ingredients = textList(answer.ingredients);
      if (!product && !ingredients.length) return null;
      const { species, concerns, note } = answer;
      return {
        product,
        species: readText(species),
        ingredients,
        concerns: textList(concerns),
        note: readText(note),
      };
    },
  });

// ---------- a written list ----------

export const LIST_PROMPT = () =>
  jsonPrompt({
    task: pick(
      'Copias una lista escrita a mano o impresa, una entrada por cada cosa.',
      'You copy a handwritten or printed list, one entry for each thing.',
    ),
    answer: { items: [pick('la cosa, limpia, sin viñeta', 'the thing, clean, without its bullet')] },
    rules: [pick('Deja fuera lo tachado.', 'Leave out what is crossed out.')],
  });

export const listPhotoToItems = (photo: Photo): Promise<{ items: string[] } | null> =>
  lookAt(photo, {
    prompt: LIST_PROMPT(),
    maxTokens: 700,
    read: (answer) => {
      const items = textList(answer.items);
      return items.length ? { items } : null;
    },
  });

// ---------- a car ----------

const SEVERITIES = ['critical', 'warning', 'info'] as const;

export type DashboardLightScan = {
  light: string | null;
  meaning: string | null;
  severity: (typeof SEVERITIES)[number];
  action: string | null;
};

export const DASH_LIGHT_PROMPT = () =>
  jsonPrompt({
    task: pick(
      'Eres mecánico. Identifica el testigo encendido en este cuadro de mandos y di qué hacer. Si hay varios, el más urgente.',
      'You are a mechanic. Identify the light that is on in this dashboard and say what to do. If there are several, the most urgent one.',
    ),
    answer: {
      light: pick('el nombre del testigo, o null', 'the name of the light, or null'),
      meaning: pick(
        'qué significa, en una o dos frases, o null',
        'what it means, in one or two sentences, or null',
      ),
      severity: pick(
        '"critical" si hay que parar ya, "warning" si hay que revisarlo pronto, "info" si solo informa',
        '"critical" when one must stop now, "warning" when it needs a check soon, "info" when it only informs',
      ),
      action: pick('qué hacer ahora, en una frase, o null', 'what to do now, in one sentence, or null'),
    },
  });

export const scanDashboardLight = (photo: Photo): Promise<DashboardLightScan | null> =>
  lookAt(photo, {
    prompt: DASH_LIGHT_PROMPT(),
    maxTokens: 500,
    read: (answer) => {
      const [light, meaning] = [readText(answer.light), readText(answer.meaning)];
      if (!light && !meaning) return null;
      const severity = oneOf(readText(answer.severity), SEVERITIES, 'warning');
      return { light, meaning, severity, action: readText(answer.action) };
    },
  });

export type OdometerReading = { value: number; unit: 'km' | 'mi' };

export const ODOMETER_PROMPT = () =>
  jsonPrompt({
    task: pick(
      'Lee el cuentakilómetros total de este cuadro de mandos, no el parcial del viaje.',
      'Read the total odometer of this dashboard, not the trip meter.',
    ),
    answer: {
      value: pick('número entero, o null si no se lee', 'a whole number, or null when it can’t be read'),
      unit: pick('"km" o "mi"', '"km" or "mi"'),
    },
  });

export const readOdometer = (photo: Photo): Promise<OdometerReading | null> =>
  lookAt<OdometerReading>(photo, {
    prompt: ODOMETER_PROMPT(),
    maxTokens: 200,
    read: (answer) => {
      // Nobody drives a fraction of a thousand: the mark in "120.500" separates thousands.
      const value = readNumber(answer.value, { thousands: true });
      const unit = readText(answer.unit)?.toLowerCase() === 'mi' ? 'mi' : 'km';
      return value === null ? null : { value: round(value), unit };
    },
  });

// ---------- a number of things ----------

export type ObjectCount = {
  total: number;
  label: string | null;
  items: { label: string; count: number }[];
  note: string | null;
};

const MOST_KINDS = 40;

export const COUNT_PROMPT = (target?: string | null) =>
  jsonPrompt({
    task: `${pick(
      'Eres experto en contar objetos en una foto: inventario, piezas, productos, fruta, monedas, cajas, personas.',
      'You are an expert at counting objects in a photo: inventory, parts, products, fruit, coins, boxes, people.',
    )} ${
      target
        ? pick(
            `La persona quiere contar ${JSON.stringify(target)}: cuenta solo eso y olvida lo demás.`,
            `The person wants to count ${JSON.stringify(target)}: count only that and ignore the rest.`,
          )
        : pick(
            'No se ha dicho qué contar: identifica el objeto que más se repite y cuéntalo.',
            'Nobody said what to count: identify the object that repeats most and count it.',
          )
    }`,
    answer: {
      total: pick('entero: todo lo contado, o null', 'integer: everything counted, or null'),
      label: pick('qué has contado, en español, o null', 'what you counted, in English, or null'),
      items: [{ label: pick('tipo de objeto', 'kind of object'), count: pick('entero', 'integer') }],
      note: pick(
        'una frase corta si la cuenta es aproximada o hay objetos tapados, o null',
        'one short sentence when the count is approximate or objects are hidden, or null',
      ),
    },
    rules: [
      pick(
        '`total` es la cuenta completa, un entero desde 0. Con varios tipos distintos, desglósalos en `items` y `total` es su suma; con uno solo, `items` puede quedar vacío.',
        '`total` is the whole count, an integer from 0. With several distinct kinds, break them down in `items` and make `total` their sum; with one kind, `items` may be empty.',
      ),
      pick(
        'Si hay objetos superpuestos, borrosos o cortados por el borde, estima y explícalo en la nota.',
        'Where objects overlap, are blurred or cut off by the edge, estimate and explain it in the note.',
      ),
      pick('Si no hay nada que contar, `total` es null.', 'When nothing can be counted, `total` is null.'),
    ],
  });

const readCount = (value: unknown) => {
  const count = readAmount(value);
  return count === null ? null : round(count);
};

/** Counts what the user names, or whatever there is most of. */
export const countObjects = ({
  hint,
  ...photo
}: Photo & { hint?: string | null }): Promise<ObjectCount | null> =>
  lookAt(photo, {
    prompt: COUNT_PROMPT(readText(hint, 120)),
    maxTokens: 600,
    read: (answer) => {
      const items = readList(
        answer.items,
        (item) => {
          const [label, count] = [readText(item.label), readCount(item.count)];
          return label && count !== null ? { label, count } : null;
        },
        MOST_KINDS,
      );
      const total = readCount(answer.total) ?? items.reduce((all, { count }) => all + count, 0);
      if (readCount(answer.total) === null && !items.length) return null;
      return { total, label: readText(answer.label), items, note: readText(answer.note) };
    },
  });

// ---------- a plant or an animal ----------

const SPECIES_KINDS = ['plant', 'animal', 'other'] as const;
const CONFIDENCES = ['alta', 'media', 'baja'] as const;

export type SpeciesIdentification = {
  kind: (typeof SPECIES_KINDS)[number];
  commonName: string | null;
  scientificName: string | null;
  confidence: (typeof CONFIDENCES)[number];
  facts: string[];
  care: string[];
  safety: string[];
  note: string;
};

export const _defaultSpeciesNote = () =>
  pick(
    'Una foto puede engañar: no comas, toques ni trates nada fiándote solo de ella.',
    'A photo can mislead: don’t eat, touch or treat anything because of it alone.',
  );

export const SPECIES_PROMPT = () =>
  jsonPrompt({
    task: pick(
      'Eres biólogo de campo. Identifica la planta o el animal principal de la foto.',
      'You are a field biologist. Identify the main plant or animal in the photo.',
    ),
    answer: {
      kind: pick(
        '"plant", "animal" u "other" (hongos, líquenes…)',
        '"plant", "animal" or "other" (fungi, lichens…)',
      ),
      commonName: pick('nombre común en español, o null', 'common name in English, or null'),
      scientificName: pick('nombre científico, o null', 'scientific name, or null'),
      confidence: pick(
        '"alta", "media" o "baja": cuánto se ve de lo que distingue a la especie',
        '"alta" (high), "media" (medium) or "baja" (low): how much can be seen of what sets the species apart',
      ),
      facts: [pick('2 a 4 datos interesantes y ciertos', '2 to 4 interesting, true facts')],
      care: [pick('si es una planta, 2 a 4 cuidados', 'for a plant, 2 to 4 care tips')],
      safety: [
        pick(
          'si es un animal, qué hacer y qué no cerca de él; si es tóxico, venenoso o protegido, dilo',
          'for an animal, what to do and not to do near it; say so when it is toxic, venomous or protected',
        ),
      ],
      note: pick('una advertencia corta si hace falta, o null', 'a short warning when needed, or null'),
    },
    rules: [
      pick('Nunca digas que algo silvestre se puede comer.', 'Never say that something wild can be eaten.'),
      pick(
        'Si dudas entre especies parecidas, nombra el género y baja la confianza.',
        'When in doubt between similar species, name the genus and lower the confidence.',
      ),
    ],
  });

export const identifySpecies = (photo: Photo): Promise<SpeciesIdentification | null> =>
  lookAt(photo, {
    prompt: SPECIES_PROMPT(),
    maxTokens: 700,
    read: (answer) => {
      const word = (value: unknown) => readText(value)?.toLowerCase();
      const found = {
        kind: oneOf(word(answer.kind), SPECIES_KINDS, 'other'),
        commonName: readText(answer.commonName),
        scientificName: readText(answer.scientificName),
        confidence: oneOf(word(answer.confidence), CONFIDENCES, 'media'),
        facts: textList(answer.facts),
        care: textList(answer.care),
        safety: textList(answer.safety),
        note: readText(answer.note) ?? _defaultSpeciesNote(),
      };
      return found.commonName || found.scientificName || found.facts.length ? found : null;
    },
  });
