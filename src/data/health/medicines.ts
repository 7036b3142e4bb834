import { wordsOf } from '#/core/text';

// Medicines that limit what somebody may do. Each word is the beginning of a name, as doctors and boxes write it in either
// language: "glimepirid" finds "Glimepirida 2 mg" and "Glimepiride". Names of two words stand here as one.

const names = (...words: readonly string[]) => new RegExp(`^(${words.join('|')})`);

/** Whether a medicine has one of these names, also where it is written in two words: "Novo Rapid". */
export const isAnyOf = (names: RegExp) => (medicine: unknown) =>
  wordsOf(medicine).some((_, at, words) => names.test(words.slice(at).join('')));

/** These lower the blood sugar whatever is eaten: who takes one and fasts may faint. */
export const INSULINS = names(
  'insulin',
  'glargin',
  'detemir',
  'degludec',
  // Not magnesium aspartate, nor aspartame.
  'aspart(?!a)',
  'lispro',
  'glulisin',
  'abasaglar',
  'actrapid',
  'admelog',
  'apidra',
  'awiqli',
  'basaglar',
  'fiasp',
  'humalog',
  'humulin',
  'insulatard',
  'insuman',
  'lantus',
  'levemir',
  'lyumjev',
  'mixtard',
  'novolin',
  'novolog',
  'novomix',
  'novorapid',
  'rezvoglar',
  'ryzodeg',
  'semglee',
  'soliqua',
  'suliqua',
  'toujeo',
  'tresiba',
  'xultophy',
);

/** So do these pills: sulfonylureas and glinides. */
export const SUGAR_PILLS = names(
  'sulfonylurea',
  'sulfonilurea',
  'glibenclamid',
  'glyburid',
  'gliburid',
  'gliclazid',
  'glimepirid',
  'glipizid',
  'glisentid',
  'amaryl',
  'daonil',
  'diabeta',
  'diamicron',
  'duetact',
  'euglucon',
  'glucotrol',
  'glucovance',
  'glynase',
  'micronase',
  'minodiab',
  'norglicem',
  'roname',
  'tandemact',
  'repaglinid',
  'nateglinid',
  'enyglid',
  'novonorm',
  'prandin',
  'prandimet',
  'starlix',
  'staglid',
);

/** They work on the sugar of one meal. Taken hours after it, they lower it too far. */
export const WITH_A_MEAL = names(
  'aspart(?!a)',
  'lispro',
  'glulisin',
  'actrapid',
  'admelog',
  'apidra',
  'fiasp',
  'humalog(?!mix)',
  'lyumjev',
  'novolog(?!mix)',
  'novorapid',
  'repaglinid',
  'nateglinid',
  'enyglid',
  'novonorm',
  'prandin',
  'starlix',
  'staglid',
);

/**
 * For a body that keeps too much water, mostly because of a weak heart or ill kidneys: how much to drink, the doctor
 * says.
 */
export const WATER_PILLS = names(
  'furosemid',
  'frusemid',
  'torasemid',
  'torsemid',
  'bumetanid',
  'lasix',
  'seguril',
  'salidur',
  'sutril',
  'dutor',
  'isodiur',
  'tadegan',
  'demadex',
  'soaanz',
  'bumex',
  'burinex',
  'fordiuran',
  'sacubitril',
  'entresto',
);

/** Against osteoporosis: with these bones every kilo less costs more of them. */
export const BONE_MEDICINES = names(
  'alendron',
  'risedron',
  'ibandron',
  'zoledron',
  'denosumab',
  'raloxifen',
  'teriparatid',
  'romosozumab',
  'aclasta',
  'actonel',
  'boniva',
  'bonviva',
  'evenity',
  'evista',
  'forsteo',
  'forteo',
  'fosamax',
  'fosavance',
  'prolia',
  'reclast',
);
