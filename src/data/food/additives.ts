/*
 * Builds two lookup tables for food additives, both keyed by codes such as e330, from compact
 * lists that are easier to maintain by hand. NAMES groups the codes by risk and is flattened into
 * ADDITIVES, which gives the risk and names of one code. REASONS groups codes that share an
 * explanation and is spread out into ADDITIVE_DETAIL. Both tables are computed once, when the
 * module loads. Not each additive has a detail, and RISK_GENERIC holds a general sentence for each
 * risk level that needs no code.
 */
import type { TextPair } from '#/i18n/pick';

/**
 * Listed from the mildest to the most serious. A new level also needs a group in NAMES and a text
 * in RISK_GENERIC, because both are Records over this type and fail to compile without it.
 */
export type AdditiveRisk = 'green' | 'yellow' | 'orange' | 'red';
/**
 * The name is the Spanish one, or the only one where both languages share it. In that second case
 * en is absent, so a reader who wants English has to fall back to name: e300 has "Vitamin C" in
 * en, while e420 has just the name "Sorbitol".
 */
export type Additive = { risk: AdditiveRisk; name: string; en?: string };

/**
 * Maps a code to its joined names. Codes are in lower case with the leading e and any letter
 * suffix, as in e150a. The suffix matters: e150a is yellow, but e150c and e150d are orange.
 */
type Names = Record<string, string>;

/** The additives by their risk, each as "Spanish name|English name" or with one name for both languages. */
const NAMES: Record<AdditiveRisk, Names> = {
  green: {
    e100: 'Curcumina|Curcumin',
    e101: 'Riboflavina|Riboflavin',
    e140: 'Clorofila|Chlorophyll',
    e160a: 'Betacaroteno|Beta-carotene',
    e160c: 'Extracto de pimentón|Paprika extract',
    e160d: 'Licopeno|Lycopene',
    e161b: 'Luteína|Lutein',
    e162: 'Rojo de remolacha|Beetroot red',
    e163: 'Antocianinas|Anthocyanins',
    e170: 'Carbonato de calcio|Calcium carbonate',
    e260: 'Ácido acético|Acetic acid',
    e262: 'Acetatos de sodio|Sodium acetates',
    e270: 'Ácido láctico|Lactic acid',
    e290: 'Dióxido de carbono|Carbon dioxide',
    e296: 'Ácido málico|Malic acid',
    e300: 'Vitamina C|Vitamin C',
    e301: 'Ascorbato de sodio|Sodium ascorbate',
    e302: 'Ascorbato de calcio|Calcium ascorbate',
    e304: 'Palmitato de ascorbilo|Ascorbyl palmitate',
    e306: 'Vitamina E|Vitamin E',
    e307: 'Alfa-tocoferol|Alpha-tocopherol',
    e322: 'Lecitinas|Lecithins',
    e325: 'Lactato de sodio|Sodium lactate',
    e326: 'Lactato de potasio|Potassium lactate',
    e327: 'Lactato de calcio|Calcium lactate',
    e330: 'Ácido cítrico|Citric acid',
    e331: 'Citratos de sodio|Sodium citrates',
    e332: 'Citratos de potasio|Potassium citrates',
    e333: 'Citratos de calcio|Calcium citrates',
    e334: 'Ácido tartárico|Tartaric acid',
    e336: 'Tartratos de potasio|Potassium tartrates',
    e392: 'Extracto de romero|Rosemary extract',
    e400: 'Ácido algínico|Alginic acid',
    e401: 'Alginato de sodio|Sodium alginate',
    e406: 'Agar',
    e410: 'Goma garrofín|Locust bean gum',
    e412: 'Goma guar|Guar gum',
    e414: 'Goma arábiga|Gum arabic',
    e415: 'Goma xantana|Xanthan gum',
    e417: 'Goma tara|Tara gum',
    e418: 'Goma gellan|Gellan gum',
    e422: 'Glicerol|Glycerol',
    e440: 'Pectinas|Pectins',
    e460: 'Celulosa|Cellulose',
    e500: 'Carbonatos de sodio|Sodium carbonates',
    e501: 'Carbonatos de potasio|Potassium carbonates',
    e503: 'Carbonatos de amonio|Ammonium carbonates',
    e504: 'Carbonatos de magnesio|Magnesium carbonates',
    e508: 'Cloruro de potasio|Potassium chloride',
    e509: 'Cloruro de calcio|Calcium chloride',
    e516: 'Sulfato de calcio|Calcium sulphate',
    e575: 'Glucono-delta-lactona|Glucono-delta-lactone',
    e901: 'Cera de abejas|Beeswax',
    e903: 'Cera carnauba|Carnauba wax',
    e938: 'Argón|Argon',
    e941: 'Nitrógeno|Nitrogen',
    e948: 'Oxígeno|Oxygen',
    e960: 'Estevia|Stevia',
    e1404: 'Almidón oxidado|Oxidised starch',
    e1412: 'Fosfato de dialmidón|Distarch phosphate',
    e1414: 'Fosfato de dialmidón acetilado|Acetylated distarch phosphate',
    e1420: 'Almidón acetilado|Acetylated starch',
    e1422: 'Adipato de dialmidón acetilado|Acetylated distarch adipate',
    e1442: 'Fosfato de dialmidón hidroxipropilado|Hydroxypropyl distarch phosphate',
    e1450: 'Octenilsuccinato de almidón|Starch sodium octenyl succinate',
  },
  yellow: {
    e120: 'Carmín|Carmine',
    e131: 'Azul patente V|Patent blue V',
    e132: 'Indigotina|Indigo carmine',
    e133: 'Azul brillante|Brilliant blue',
    e141: 'Clorofilinas de cobre|Copper chlorophyllins',
    e150a: 'Caramelo natural|Plain caramel',
    e153: 'Carbón vegetal|Vegetable carbon',
    e160b: 'Annato|Annatto',
    e172: 'Óxidos de hierro|Iron oxides',
    e200: 'Ácido sórbico|Sorbic acid',
    e202: 'Sorbato de potasio|Potassium sorbate',
    e210: 'Ácido benzoico|Benzoic acid',
    e211: 'Benzoato de sodio|Sodium benzoate',
    e212: 'Benzoato de potasio|Potassium benzoate',
    e213: 'Benzoato de calcio|Calcium benzoate',
    e234: 'Nisina|Nisin',
    e235: 'Natamicina|Natamycin',
    e280: 'Ácido propiónico|Propionic acid',
    e281: 'Propionato de sodio|Sodium propionate',
    e282: 'Propionato de calcio|Calcium propionate',
    e310: 'Galato de propilo|Propyl gallate',
    e407: 'Carragenano|Carrageenan',
    e420: 'Sorbitol',
    e421: 'Manitol|Mannitol',
    e433: 'Polisorbato 80|Polysorbate 80',
    e442: 'Fosfátidos de amonio|Ammonium phosphatides',
    e461: 'Metilcelulosa|Methyl cellulose',
    e464: 'Hidroxipropilmetilcelulosa|Hydroxypropyl methyl cellulose',
    e466: 'Carboximetilcelulosa|Carboxymethyl cellulose',
    e471: 'Mono y diglicéridos|Mono- and diglycerides',
    e472e: 'Ésteres DATEM|DATEM',
    e476: 'Polirricinoleato de poliglicerol|Polyglycerol polyricinoleate',
    e481: 'Estearoil lactilato de sodio|Sodium stearoyl lactylate',
    e492: 'Triestearato de sorbitano|Sorbitan tristearate',
    e551: 'Dióxido de silicio|Silicon dioxide',
    e621: 'Glutamato monosódico|Monosodium glutamate',
    e627: 'Guanilato disódico|Disodium guanylate',
    e631: 'Inosinato disódico|Disodium inosinate',
    e635: 'Ribonucleótidos disódicos|Disodium ribonucleotides',
    e904: 'Goma laca|Shellac',
    e950: 'Acesulfamo K|Acesulfame K',
    e953: 'Isomalt',
    e954: 'Sacarina|Saccharin',
    e955: 'Sucralosa|Sucralose',
    e965: 'Maltitol',
    e966: 'Lactitol',
    e967: 'Xilitol|Xylitol',
    e968: 'Eritritol|Erythritol',
  },
  orange: {
    e102: 'Tartrazina|Tartrazine',
    e104: 'Amarillo de quinoleína|Quinoline yellow',
    e110: 'Amarillo ocaso|Sunset yellow',
    e122: 'Azorrubina|Azorubine',
    e123: 'Amaranto|Amaranth',
    e124: 'Rojo cochinilla A|Ponceau 4R',
    e127: 'Eritrosina|Erythrosine',
    e129: 'Rojo allura|Allura red',
    e150c: 'Caramelo amónico|Ammonia caramel',
    e150d: 'Caramelo de sulfito amónico|Sulphite ammonia caramel',
    e151: 'Negro brillante|Brilliant black',
    e155: 'Marrón HT|Brown HT',
    e220: 'Dióxido de azufre|Sulphur dioxide',
    e221: 'Sulfito de sodio|Sodium sulphite',
    e222: 'Bisulfito de sodio|Sodium bisulphite',
    e223: 'Metabisulfito de sodio|Sodium metabisulphite',
    e224: 'Metabisulfito de potasio|Potassium metabisulphite',
    e226: 'Sulfito de calcio|Calcium sulphite',
    e228: 'Bisulfito de potasio|Potassium bisulphite',
    e251: 'Nitrato de sodio|Sodium nitrate',
    e252: 'Nitrato de potasio|Potassium nitrate',
    e319: 'TBHQ',
    e320: 'BHA',
    e321: 'BHT',
    e338: 'Ácido fosfórico|Phosphoric acid',
    e339: 'Fosfatos de sodio|Sodium phosphates',
    e340: 'Fosfatos de potasio|Potassium phosphates',
    e341: 'Fosfatos de calcio|Calcium phosphates',
    e450: 'Difosfatos|Diphosphates',
    e451: 'Trifosfatos|Triphosphates',
    e452: 'Polifosfatos|Polyphosphates',
    e951: 'Aspartamo|Aspartame',
    e952: 'Ciclamato|Cyclamate',
    e962: 'Sal de aspartamo y acesulfamo|Aspartame-acesulfame salt',
  },
  red: {
    e128: 'Rojo 2G|Red 2G',
    e171: 'Dióxido de titanio|Titanium dioxide',
    e249: 'Nitrito de potasio|Potassium nitrite',
    e250: 'Nitrito de sodio|Sodium nitrite',
    e443: 'Aceite vegetal bromado|Brominated vegetable oil',
    e924: 'Bromato de potasio|Potassium bromate',
    e927a: 'Azodicarbonamida|Azodicarbonamide',
  },
};

/**
 * Turns the groups inside out: each code under a risk becomes a pair of code and additive, flatMap
 * joins the pairs of all groups into one list, and fromEntries makes the object. The cast is
 * needed because Object.keys is typed as plain strings. If a code stood in two groups, the later
 * one would win without an error, so listing it under yellow and red would make it red. A code
 * that is in no group gives undefined, whatever the Record type suggests.
 */
export const ADDITIVES: Record<string, Additive> = Object.fromEntries(
  (Object.keys(NAMES) as AdditiveRisk[]).flatMap((risk) =>
    Object.entries(NAMES[risk]).map(([code, names]): [string, Additive] => {
      // Splits "Curcumina|Curcumin" into name "Curcumina" and en "Curcumin". "Agar" has no bar, so
      // name is "Agar" and en stays undefined. The bar is therefore reserved as the separator and
      // can't be part of a name. The code as default keeps name a string for the type checker;
      // split itself returns at least one part.
      const [name = code, en] = names.split('|');
      // Spreading undefined adds nothing, so the en key is missing altogether instead of being
      // present with the value undefined. For e406 the result is risk "green" and name "Agar",
      // with no third key.
      return [code, { risk, name, ...(en && { en }) }];
    }),
  ),
);

/**
 * The claim in why is kept apart from the source in evidence, so that the two can be shown
 * separately.
 */
type Reason = { why: string; evidence: string };
/**
 * Both languages are required, evidence included, since the names of the regulations are
 * translated as well.
 */
export type AdditiveDetail = { es: Reason; en: Reason };

/** One reason for all additives of a kind. */
const REASONS: { codes: string; es: [why: string, evidence: string]; en: [why: string, evidence: string] }[] =
  [
    {
      codes: 'e171',
      es: [
        'No se puede descartar que dañe el ADN. En la UE ya no se permite en alimentos.',
        'EFSA 2021; Reglamento (UE) 2022/63.',
      ],
      en: [
        'It may damage DNA, which could not be ruled out. The EU no longer allows it in food.',
        'EFSA 2021; Regulation (EU) 2022/63.',
      ],
    },
    {
      codes: 'e249 e250 e251 e252',
      es: [
        'En la carne curada pueden formar nitrosaminas, ligadas al cáncer de colon.',
        'EFSA 2017 y 2023; IARC: carne procesada, grupo 1.',
      ],
      en: [
        'In cured meat they can form nitrosamines, which are linked to bowel cancer.',
        'EFSA 2017 and 2023; IARC: processed meat, group 1.',
      ],
    },
    {
      codes: 'e102 e104 e110 e122 e124 e129',
      es: [
        'Puede afectar a la actividad y la atención de los niños. En la UE la etiqueta debe avisarlo.',
        'Reglamento (CE) 1333/2008, anexo V.',
      ],
      en: [
        'It may affect children’s activity and attention. In the EU the label has to say so.',
        'Regulation (EC) 1333/2008, annex V.',
      ],
    },
    {
      codes: 'e150c e150d',
      es: ['Puede contener 4-MEI, un posible carcinógeno.', 'IARC: 4-metilimidazol, grupo 2B.'],
      en: ['It can contain 4-MEI, a possible carcinogen.', 'IARC: 4-methylimidazole, group 2B.'],
    },
    {
      codes: 'e220 e221 e222 e223 e224 e226 e228',
      es: [
        'Puede provocar reacciones en personas asmáticas o sensibles a los sulfitos.',
        'EFSA 2022: posible riesgo para quien los toma en cantidad.',
      ],
      en: [
        'It can set off reactions in people with asthma or a sensitivity to sulfites.',
        'EFSA 2022: a possible risk for those who eat a lot of them.',
      ],
    },
    {
      codes: 'e338 e339 e340 e341 e450 e451 e452',
      es: [
        'Mucho fosfato es una carga para los riñones, y se suma el de muchos alimentos.',
        'EFSA 2019: hasta 40 mg de fósforo por kg de peso al día.',
      ],
      en: [
        'A lot of phosphate strains the kidneys, and many foods add to it.',
        'EFSA 2019: up to 40 mg of phosphorus per kg of body weight a day.',
      ],
    },
    {
      codes: 'e951 e962',
      es: [
        'Posible carcinógeno con pruebas limitadas. Quien tiene fenilcetonuria debe evitarlo.',
        'IARC 2023: grupo 2B; JECFA 2023: hasta 40 mg por kg de peso al día.',
      ],
      en: [
        'A possible carcinogen on limited evidence. People with phenylketonuria must avoid it.',
        'IARC 2023: group 2B; JECFA 2023: up to 40 mg per kg of body weight a day.',
      ],
    },
    {
      codes: 'e320',
      es: ['Posible carcinógeno, según estudios en animales.', 'IARC: grupo 2B.'],
      en: ['A possible carcinogen, from studies in animals.', 'IARC: group 2B.'],
    },
    {
      codes: 'e924',
      es: ['Posible carcinógeno. No se permite en la UE.', 'IARC: grupo 2B.'],
      en: ['A possible carcinogen. The EU does not allow it.', 'IARC: group 2B.'],
    },
    {
      codes: 'e407',
      es: ['Puede irritar un intestino delicado.', 'EFSA 2018: hasta 75 mg por kg de peso al día.'],
      en: ['It can irritate a sensitive gut.', 'EFSA 2018: up to 75 mg per kg of body weight a day.'],
    },
    {
      codes: 'e621',
      es: [
        'Realza el sabor e invita a comer más. En cantidad puede dar dolor de cabeza.',
        'EFSA 2017: hasta 30 mg por kg de peso al día.',
      ],
      en: [
        'It deepens the taste and invites to eat more. A lot of it can cause headaches.',
        'EFSA 2017: up to 30 mg per kg of body weight a day.',
      ],
    },
    {
      codes: 'e210 e211 e212 e213',
      es: [
        'Conservante que en personas sensibles puede dar reacciones.',
        'EFSA 2016: hasta 5 mg por kg de peso al día.',
      ],
      en: [
        'A preservative that can cause reactions in sensitive people.',
        'EFSA 2016: up to 5 mg per kg of body weight a day.',
      ],
    },
    {
      codes: 'e420 e421 e953 e965 e966 e967 e968',
      es: ['En cantidad tiene efecto laxante.', 'Reglamento (UE) 1169/2011, anexo III.'],
      en: ['A lot of it has a laxative effect.', 'Regulation (EU) 1169/2011, annex III.'],
    },
  ];

/**
 * Gives each code listed in REASONS its own entry, so a lookup needs no search through the rows.
 * The grouping is independent of the risk: e250 is red and e251 is orange, yet both get the same
 * reason. Codes without a row, such as e128 or e330, are not in the result and give undefined. If
 * a code stood in two rows, the later row would replace the earlier one.
 */
export const ADDITIVE_DETAIL: Record<string, AdditiveDetail> = Object.fromEntries(
  REASONS.flatMap(({ codes, es, en }) => {
    // Gives names to the positions of the tuples, where the first is the claim and the second its
    // source. The object is made once per row and shared by all of its codes, so changing the
    // detail of e220 in place would change that of e221 too.
    const detail = { es: { why: es[0], evidence: es[1] }, en: { why: en[0], evidence: en[1] } };
    // Exactly one space has to stand between codes, because a double space would produce an extra
    // entry with an empty key. The row "e150c e150d" becomes two pairs, one for each code, with
    // the same detail.
    return codes.split(' ').map((code) => [code, detail]);
  }),
);

/**
 * Speaks of the level as a whole, so it can also serve an additive that has no entry in
 * ADDITIVE_DETAIL: e128 has none, but its risk red leads to a text here.
 */
export const RISK_GENERIC: Record<AdditiveRisk, TextPair> = {
  green: { es: 'No se le conocen riesgos en alimentos.', en: 'It has no known risk in food.' },
  yellow: {
    es: 'Se considera seguro en las cantidades habituales.',
    en: 'It is considered safe in the usual amounts.',
  },
  orange: {
    es: 'Hay dudas sobre él: mejor no tomarlo cada día.',
    en: 'There are doubts about it: better not every day.',
  },
  red: { es: 'Mejor evitarlo.', en: 'Better avoided.' },
};
