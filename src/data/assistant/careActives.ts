/*
 * Holds a bilingual reference of skin and hair care actives, with a second table that says how
 * pairs of them go together. Two small builder functions turn compact rows into objects when the
 * module loads, so the tables are plain constant data with no later step to call. The active ids
 * tie everything together: the mixing rules and the pregnancy list refer to actives by id alone.
 * Texts come as Spanish first, English second throughout, and the builders turn that order into es
 * and en keys. Because the builders and the shared advice texts are const values, they have to
 * stand above the tables that use them, or loading the module would throw.
 */
import type { Pair, TextPair } from '#/i18n/pick';

/** When an active goes on: in the morning, at night or both. */
type When = 'AM' | 'PM' | 'AM/PM';

/** An active ingredient of care products. */
export type ActiveIngredient = {
  /**
   * Key that COMPAT and NEVER_IN_PREGNANCY use to point at this active. It is a plain string, so
   * the compiler won't notice a misspelt or renamed id in those lists: change it in all of them
   * together. It is language-neutral and differs from the shown name, as with benzoylPeroxide.
   */
  id: string;
  /**
   * Display name in both languages. It isn't always repeated among the synonyms: urea has only
   * "carbamida" and "carbamide" there, so matching what a person typed has to look at the name as
   * well.
   */
  name: TextPair;
  /** What else people and labels call it, in either language. */
  syn: readonly string[];
  /**
   * Usual time for the active on its own. Advice for a pair can narrow or override it: bha is
   * AM/PM, yet beside retinol it belongs to the morning, and adapalene (PM) may be used together
   * with benzoylPeroxide (AM).
   */
  when: When;
  /**
   * Short advice for the active alone. Pregnancy is mentioned here only as prose, so adding or
   * removing "Never in pregnancy" means changing NEVER_IN_PREGNANCY by hand too. Azelaic acid
   * speaks of pregnancy but allows it if the doctor agrees, and so isn't in that list; most other
   * descriptions don't mention pregnancy at all, which is not a statement either way.
   */
  desc: Pair;
};

/** The actives whose description says that they are never right in a pregnancy. */
export const NEVER_IN_PREGNANCY: readonly string[] = [
  'retinol',
  'tretinoin',
  'adapalene',
  'hydroquinone',
  'minoxidil',
];

/** "avoid": not on the same day or only with a doctor; "separate": apart, in the morning and at night; "ok": a good pair. */
export type MixingLevel = 'avoid' | 'separate' | 'ok';

/**
 * Verdict on two actives, where a and b are ids from ACTIVES. The level is the coarse answer and
 * the advice carries the details, so show them together: copperPeptides and aha are both PM
 * actives marked "separate", and only the text says that this means different nights. The order of
 * a and b has no fixed meaning, so a lookup must try both ways round.
 */
export type MixingRule = { a: string; b: string; level: MixingLevel; advice: Pair };

/**
 * Builds one entry from a compact row. The pairs are typed as tuples, so a row with a missing
 * translation doesn't compile, but swapped languages would go unnoticed. Synonyms arrive as one
 * string cut at each bar: 'carbamida|carbamide' becomes two items, and 'babchi' a list of one.
 * Nothing is trimmed, so a space beside a bar would become part of the synonym, and an empty
 * string would give one empty synonym rather than none.
 */
const active = (
  id: string,
  [es, en]: readonly [string, string],
  when: When,
  [descEs, descEn]: readonly [string, string],
  syn: string,
): ActiveIngredient => ({
  id,
  name: { es, en },
  when,
  desc: { es: descEs, en: descEn },
  syn: syn.split('|'),
});

/**
 * Synonyms are written in lower case, with accents kept and both languages mixed, and no synonym
 * stands under two actives; keep it so, or one word would point to two entries. Some entries stand
 * for a whole family: glycolic, lactic and mandelic acid all lead to aha, so a rule about aha
 * covers the three. The general word "retinoid" leads to retinol, while tretinoin and adapalene
 * have entries of their own.
 */
export const ACTIVES: readonly ActiveIngredient[] = [
  active(
    'spf',
    ['protector solar', 'sunscreen'],
    'AM',
    [
      'Último paso de cada mañana, SPF 30 o más. Sin él, los ácidos y los retinoides hacen más mal que bien.',
      'Last step every morning, SPF 30 or more. Without it acids and retinoids do more harm than good.',
    ],
    'spf|spf30|spf50|fps|fps50|protección solar|crema solar|fotoprotector|sunblock|sun cream',
  ),
  active(
    'retinol',
    ['retinol', 'retinol'],
    'PM',
    [
      'Arrugas, textura y granitos. Dos noches por semana al empezar. Nunca en el embarazo.',
      'Wrinkles, texture and breakouts. Two nights a week at first. Never in pregnancy.',
    ],
    'retinal|retinaldehído|retinaldehyde|retinoide|retinoid|palmitato de retinilo|retinyl palmitate',
  ),
  active(
    'tretinoin',
    ['tretinoína', 'tretinoin'],
    'PM',
    [
      'Retinoide con receta, el más fuerte. Como diga el médico. Nunca en el embarazo.',
      'Prescription retinoid, the strongest. As the doctor says. Never in pregnancy.',
    ],
    'ácido retinoico|retinoic acid|retin-a',
  ),
  active(
    'adapalene',
    ['adapaleno', 'adapalene'],
    'PM',
    [
      'Retinoide para el acné. Poca cantidad, en toda la zona. Nunca en el embarazo.',
      'Retinoid for acne. A little, over the whole area. Never in pregnancy.',
    ],
    'differin',
  ),
  active(
    'bakuchiol',
    ['bakuchiol', 'bakuchiol'],
    'AM/PM',
    [
      'Alternativa suave al retinol, con menos pruebas a su favor.',
      'A gentle alternative to retinol, with less evidence behind it.',
    ],
    'babchi',
  ),
  active(
    'vitaminC',
    ['vitamina C', 'vitamin C'],
    'AM',
    [
      'Luz y manchas; ayuda al protector solar. Sobre la piel seca.',
      'Glow and dark spots; helps the sunscreen. On dry skin.',
    ],
    'vit c|ácido ascórbico|ascorbic acid|l-ascórbico|l-ascorbic|ascorbil|ascorbyl',
  ),
  active(
    'vitaminE',
    ['vitamina E', 'vitamin E'],
    'AM/PM',
    ['Antioxidante que protege las grasas de la piel.', 'Antioxidant that protects the skin’s lipids.'],
    'vit e|tocoferol|tocopherol',
  ),
  active(
    'niacinamide',
    ['niacinamida', 'niacinamide'],
    'AM/PM',
    [
      'Poros, grasa, rojeces y manchas. Casi todos la toleran.',
      'Pores, oil, redness and dark spots. Nearly everyone tolerates it.',
    ],
    'nicotinamida|nicotinamide|vitamina b3|vitamin b3',
  ),
  active(
    'aha',
    ['ácidos AHA', 'AHA acids'],
    'PM',
    [
      'Exfolian la superficie: textura y falta de luz. Una a tres noches por semana.',
      'Exfoliate the surface: texture and dullness. One to three nights a week.',
    ],
    'aha|ahas|ácido glicólico|glycolic|glicólico|ácido láctico|lactic acid|láctico|ácido mandélico|mandelic|mandélico|alfahidroxiácido|alpha hydroxy',
  ),
  active(
    'bha',
    ['ácido salicílico (BHA)', 'salicylic acid (BHA)'],
    'AM/PM',
    [
      'Limpia el poro por dentro: granitos y puntos negros. No con alergia a la aspirina.',
      'Clears the pore from inside: breakouts and blackheads. Not with an aspirin allergy.',
    ],
    'bha|salicílico|salicylic|betahidroxiácido|beta hydroxy',
  ),
  active(
    'pha',
    ['ácidos PHA', 'PHA acids'],
    'PM',
    ['La exfoliación más suave, para piel sensible.', 'The gentlest exfoliation, for sensitive skin.'],
    'pha|phas|gluconolactona|gluconolactone|ácido lactobiónico|lactobionic',
  ),
  active(
    'azelaic',
    ['ácido azelaico', 'azelaic acid'],
    'AM/PM',
    [
      'Granitos, rojeces y manchas. También en el embarazo, si el médico está de acuerdo.',
      'Breakouts, redness and dark spots. Also in pregnancy, if the doctor agrees.',
    ],
    'azelaico|azelaic',
  ),
  active(
    'benzoylPeroxide',
    ['peróxido de benzoilo', 'benzoyl peroxide'],
    'AM',
    [
      'Contra las bacterias del acné. Reseca, y destiñe toallas y ropa.',
      'Against the bacteria of acne. It dries the skin and bleaches towels and clothes.',
    ],
    'benzoilo|benzoyl|bpo',
  ),
  active(
    'hydroquinone',
    ['hidroquinona', 'hydroquinone'],
    'PM',
    [
      'Manchas marcadas, con receta y unos meses como mucho. Nunca en el embarazo.',
      'Marked dark spots, on prescription and for a few months at most. Never in pregnancy.',
    ],
    'hidroquinona|hydroquinone',
  ),
  active(
    'tranexamic',
    ['ácido tranexámico', 'tranexamic acid'],
    'AM/PM',
    ['Manchas y melasma, con suavidad.', 'Dark spots and melasma, gently.'],
    'tranexámico|tranexamic',
  ),
  active(
    'copperPeptides',
    ['péptidos de cobre', 'copper peptides'],
    'PM',
    ['Firmeza y reparación.', 'Firmness and repair.'],
    'péptido de cobre|copper peptide|ghk-cu|tripéptido de cobre|copper tripeptide',
  ),
  active(
    'hyaluronic',
    ['ácido hialurónico', 'hyaluronic acid'],
    'AM/PM',
    [
      'Retiene agua. Sobre la piel húmeda y con crema encima.',
      'Holds water. On damp skin, with cream on top.',
    ],
    'hialurónico|hyaluronic|hialuronato|hyaluronate',
  ),
  active(
    'ceramides',
    ['ceramidas', 'ceramides'],
    'AM/PM',
    ['Reparan la barrera de la piel.', 'Repair the skin’s barrier.'],
    'ceramida|ceramide',
  ),
  active(
    'urea',
    ['urea', 'urea'],
    'AM/PM',
    [
      'Hasta el 10 % hidrata; desde el 20 % alisa durezas. Escuece en heridas.',
      'Up to 10% it hydrates; from 20% it smooths rough skin. It stings on broken skin.',
    ],
    'carbamida|carbamide',
  ),
  active(
    'ketoconazole',
    ['ketoconazol', 'ketoconazole'],
    'AM/PM',
    [
      'Champú contra la caspa: tres a cinco minutos, dos veces por semana.',
      'Dandruff shampoo: three to five minutes, twice a week.',
    ],
    'nizoral',
  ),
  active(
    'minoxidil',
    ['minoxidil', 'minoxidil'],
    'AM/PM',
    [
      'Caída del cabello, sobre el cuero cabelludo seco y sano. Pregunta antes al médico si tienes un problema de corazón. Nunca en el embarazo.',
      'Hair loss, on a dry, healthy scalp. Ask a doctor first with any heart condition. Never in pregnancy.',
    ],
    'rogaine|regaine',
  ),
];

/**
 * Takes the two advice texts as separate last arguments, not as a pair, so that a shared text can
 * be spread into them. With ...OTHER_NIGHTS the first string lands in advice.es and the second in
 * advice.en.
 */
const rule = (a: string, b: string, level: MixingLevel, es: string, en: string): MixingRule => ({
  a,
  b,
  level,
  advice: { es, en },
});

/**
 * Shared by the three pairs that retinol, tretinoin and adapalene can form. "as const" keeps this
 * a tuple of exactly two strings; as an ordinary string array it could not be spread into the
 * fixed parameters of rule, and the compiler would refuse it.
 */
const ONE_RETINOID = [
  'Los dos son retinoides: juntos irritan sin hacer más. Quédate con uno.',
  'Both are retinoids: together they irritate without doing more. Keep one.',
] as const;
/**
 * Names neither active, so it reads the same whichever comes first. It goes with "avoid", as the
 * two should not meet on one night.
 */
const OTHER_NIGHTS = [
  'La misma noche irritan: alterna las noches.',
  'On the same night they irritate: take turns, a night each.',
] as const;
/**
 * Fits the usual times in ACTIVES, where vitaminC is AM and the three retinoids are PM.
 */
const C_BY_DAY = [
  'Vitamina C por la mañana, el retinoide por la noche.',
  'Vitamin C in the morning, the retinoid at night.',
] as const;
/**
 * Says just "the acid" so that it serves both aha and bha. For bha, which is otherwise AM/PM, it
 * settles on the night.
 */
const ACID_APART = [
  'Juntos pueden escocer: vitamina C por la mañana, el ácido por la noche.',
  'Together they may sting: vitamin C in the morning, the acid at night.',
] as const;
/**
 * "It" is the first active of the rule and the retinoid is the second, so use this only in rows
 * whose b is a retinoid.
 */
const CALMS = [
  'Calma la sequedad y la irritación que trae el retinoide.',
  'It soothes the dryness and irritation that the retinoid brings.',
] as const;
/**
 * Here "it" is the second active, not the sunscreen: in the row for spf and aha, the acid is what
 * makes skin sensitive.
 */
const WITH_SPF = [
  'Hace más sensible al sol: protector cada mañana, también si está nublado.',
  'It makes skin more sensitive to the sun: sunscreen every morning, clouds or not.',
] as const;

/**
 * Rows are grouped by level: "avoid", then "separate", then "ok". Each pair appears once, in one
 * order only, so check both orders before adding a row. A pair with no row has no verdict, which
 * is not the same as "ok"; pha and bakuchiol appear in none. Advice looks at two actives alone and
 * can't simply be added up for three: bha goes to the night beside vitaminC but to the morning
 * beside retinol.
 */
export const COMPAT: readonly MixingRule[] = [
  rule('retinol', 'tretinoin', 'avoid', ...ONE_RETINOID),
  rule('retinol', 'adapalene', 'avoid', ...ONE_RETINOID),
  rule('tretinoin', 'adapalene', 'avoid', ...ONE_RETINOID),
  rule('retinol', 'aha', 'avoid', ...OTHER_NIGHTS),
  rule('tretinoin', 'aha', 'avoid', ...OTHER_NIGHTS),
  rule('adapalene', 'aha', 'avoid', ...OTHER_NIGHTS),
  rule('tretinoin', 'bha', 'avoid', ...OTHER_NIGHTS),
  rule(
    'aha',
    'bha',
    'avoid',
    'Dos exfoliantes el mismo día son demasiado, salvo que vengan juntos en un producto: alterna los días.',
    'Two exfoliants on one day are too much, unless they come in one product: take turns, a day each.',
  ),
  rule(
    'hydroquinone',
    'benzoylPeroxide',
    'avoid',
    'Juntos pueden manchar la piel por un tiempo: no los uses en la misma zona.',
    'Together they can stain the skin for a while: don’t use them on the same area.',
  ),
  rule(
    'hydroquinone',
    'tretinoin',
    'avoid',
    'Juntos, solo si te los ha recetado así un dermatólogo.',
    'Together only when a dermatologist has prescribed them that way.',
  ),
  rule(
    'minoxidil',
    'tretinoin',
    'avoid',
    'La tretinoína hace que pase más minoxidil al cuerpo: juntos, solo con un médico.',
    'Tretinoin lets more minoxidil into the body: together only with a doctor.',
  ),
  rule(
    'retinol',
    'bha',
    'separate',
    'Ácido salicílico por la mañana, retinol por la noche; si la piel tira, en días distintos.',
    'Salicylic acid in the morning, retinol at night; on different days if the skin feels tight.',
  ),
  rule(
    'adapalene',
    'bha',
    'separate',
    'Ácido salicílico por la mañana, adapaleno por la noche; si la piel tira, en días distintos.',
    'Salicylic acid in the morning, adapalene at night; on different days if the skin feels tight.',
  ),
  rule(
    'retinol',
    'benzoylPeroxide',
    'separate',
    'Peróxido de benzoilo por la mañana, retinol por la noche: juntos se restan fuerza e irritan.',
    'Benzoyl peroxide in the morning, retinol at night: together they weaken each other and irritate.',
  ),
  rule(
    'tretinoin',
    'benzoylPeroxide',
    'separate',
    'Peróxido de benzoilo por la mañana, tretinoína por la noche: la puede estropear.',
    'Benzoyl peroxide in the morning, tretinoin at night: it can break it down.',
  ),
  rule('vitaminC', 'retinol', 'separate', ...C_BY_DAY),
  rule('vitaminC', 'tretinoin', 'separate', ...C_BY_DAY),
  rule('vitaminC', 'adapalene', 'separate', ...C_BY_DAY),
  rule('vitaminC', 'aha', 'separate', ...ACID_APART),
  rule('vitaminC', 'bha', 'separate', ...ACID_APART),
  rule(
    'vitaminC',
    'benzoylPeroxide',
    'separate',
    'El peróxido estropea la vitamina C: uno por la mañana y otro por la noche.',
    'The peroxide spoils vitamin C: one in the morning, the other at night.',
  ),
  rule(
    'vitaminC',
    'copperPeptides',
    'separate',
    'El cobre estropea la vitamina C: vitamina C por la mañana, péptidos por la noche.',
    'Copper spoils vitamin C: vitamin C in the morning, peptides at night.',
  ),
  rule(
    'copperPeptides',
    'aha',
    'separate',
    'El ácido les quita efecto: en noches distintas.',
    'The acid takes their effect away: on different nights.',
  ),
  rule(
    'benzoylPeroxide',
    'bha',
    'separate',
    'Los dos resecan: uno por la mañana y otro por la noche, con crema después.',
    'Both dry the skin: one in the morning, the other at night, with cream after.',
  ),
  rule(
    'benzoylPeroxide',
    'aha',
    'separate',
    'Los dos irritan: peróxido por la mañana, el ácido alguna noche.',
    'Both irritate: the peroxide in the morning, the acid on some nights.',
  ),
  rule(
    'azelaic',
    'aha',
    'separate',
    'Azelaico por la mañana, el otro ácido alguna noche.',
    'Azelaic acid in the morning, the other acid on some nights.',
  ),
  rule(
    'azelaic',
    'retinol',
    'separate',
    'Al principio, azelaico por la mañana y retinol por la noche.',
    'At first, azelaic acid in the morning and retinol at night.',
  ),
  rule(
    'urea',
    'aha',
    'separate',
    'Con urea al 20 % o más, en días distintos; por debajo van bien juntos.',
    'With urea at 20% or more, on different days; below that they go well together.',
  ),
  rule(
    'minoxidil',
    'bha',
    'separate',
    'Aclara bien el champú con salicílico y espera a que el cuero cabelludo esté seco.',
    'Rinse a salicylic shampoo well and wait until the scalp is dry.',
  ),
  rule(
    'adapalene',
    'benzoylPeroxide',
    'ok',
    'Se usan juntos contra el acné. Empieza en noches alternas: al principio resecan.',
    'They are used together against acne. Begin every other night: at first they dry the skin.',
  ),
  rule('niacinamide', 'retinol', 'ok', ...CALMS),
  rule('niacinamide', 'tretinoin', 'ok', ...CALMS),
  rule('ceramides', 'retinol', 'ok', ...CALMS),
  rule('ceramides', 'tretinoin', 'ok', ...CALMS),
  rule('ceramides', 'adapalene', 'ok', ...CALMS),
  rule('hyaluronic', 'retinol', 'ok', ...CALMS),
  rule(
    'vitaminC',
    'vitaminE',
    'ok',
    'Se refuerzan y protegen mejor del sol, siempre con protector encima.',
    'They strengthen each other and protect better from the sun, always with sunscreen on top.',
  ),
  rule(
    'vitaminC',
    'niacinamide',
    'ok',
    'Van bien juntas. Si te enrojeces, deja pasar unos minutos entre una y otra.',
    'They go well together. If you flush, leave a few minutes between them.',
  ),
  rule(
    'niacinamide',
    'bha',
    'ok',
    'Poros y granitos: primero el ácido, después la niacinamida.',
    'Pores and breakouts: first the acid, then the niacinamide.',
  ),
  rule(
    'niacinamide',
    'tranexamic',
    'ok',
    'Dos caminos suaves contra la misma mancha.',
    'Two gentle ways against the same spot.',
  ),
  rule(
    'urea',
    'ceramides',
    'ok',
    'Una trae agua y la otra la guarda.',
    'One brings water, the other keeps it in.',
  ),
  rule(
    'ketoconazole',
    'minoxidil',
    'ok',
    'Lava, seca del todo y aplica después el minoxidil.',
    'Wash, dry completely, then apply the minoxidil.',
  ),
  rule('spf', 'retinol', 'ok', ...WITH_SPF),
  rule('spf', 'tretinoin', 'ok', ...WITH_SPF),
  rule('spf', 'adapalene', 'ok', ...WITH_SPF),
  rule('spf', 'aha', 'ok', ...WITH_SPF),
  rule(
    'spf',
    'hydroquinone',
    'ok',
    'Sin protector cada mañana la mancha vuelve.',
    'Without sunscreen every morning the spot comes back.',
  ),
];
