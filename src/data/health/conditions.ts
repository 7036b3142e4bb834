// Conditions as people note them by hand in Salud, in either language. All is matched with folded text: lower case, without
// accents.

/** What a condition can mean for the rest of the app. */
export type Meaning =
  | 'pregnant'
  | 'breastfeeding'
  | 'postpartum'
  | 'eatingDisorder'
  | 'underweight'
  | 'insulin'
  | 'diabetes'
  | 'weakHeart'
  | 'illHeart'
  | 'illLungs'
  | 'infection'
  | 'chestPain'
  | 'dizziness'
  | 'hypertension'
  | 'illKidneys'
  | 'thinBones'
  | 'newHip'
  | 'newKnee'
  | 'newShoulder'
  | 'cancer'
  | 'immunocompromised'
  | 'dementia';

type Words = {
  names: RegExp;
  /** The same words, but of something else: "pérdida del embarazo", "cálculos renales". */
  unless?: RegExp;
};

const PREGNANCY = /embaraz|pregnan|gestacion|gestational|gestante|amenaza de aborto|threatened miscarriage/;

const artificial = (es: string, en: string): Words => ({
  names: new RegExp(
    `(protesis|artroplastia|reemplazo) (\\w+ ){0,3}${es}|${es} artificial|${en} (replacement|arthroplasty)|(artificial|replaced) ${en}`,
  ),
});

export const CONDITIONS: Readonly<Record<Meaning, Words>> = {
  pregnant: {
    names: new RegExp(
      [
        PREGNANCY.source,
        'pre-?eclampsia|placenta (previa|baja)|low-lying placenta|hiperemesis|hyperemesis|morning sickness',
        '\\bexpecting (a baby|twins|in|again|my|our)\\b|\\bexpecting$|(bebe|baby) (en camino|on the way|due)',
        '(espero|esperando) (un|una|a mi) (bebe|nin)|(espero|esperando) (gemel|melliz)|prenad|encinta|due date|\\bfpp\\b',
        '(first|second|third|1st|2nd|3rd) trimester|(primer|segundo|tercer) trimestre',
        '\\b(voy|vamos) a tener (un |una |mi )?(bebe|nin|hij|gemel|melliz)|^(we re |we are |i m |im |i am )?having (a (baby|boy|girl)|twins)|\\bpregg(o|ers)\\b|dulce espera|^(estoy )?en estado( interesante| de buena esperanza)?$',
        // As midwives write it, and a number of weeks that stands alone.
        '^\\d+ ?\\+ ?[0-6]\\b|^\\d+ (weeks|wks|semanas)$|baby bump|(bebe|baby) (en|para|in|for) (ene|feb|mar|abr|may|jun|jul|ago|sep|oct|nov|dic|jan|apr|aug|dec)',
        '\\b(estoy|voy) (de|por la semana|en la semana) \\d+|\\d+ (weeks|months) (along|gone)',
      ].join('|'),
    ),
    unless: new RegExp(
      [
        // Lost, ended, or in the past.
        `(perdi|(?<!amenaza de )aborto|interrup|\\bloss|\\blost|(?<!threatened )miscarr|termination|despues|tras\\b|after\\b|\\btuve|\\bhad\\b|previ[ao]s? |past ).*(${PREGNANCY.source})`,
        `(embaraz\\w+|gestacional|pregnancy|gestational diabetes) (anterior|previ[ao]|pasad[ao]|perdid[ao]|ectopic|molar|loss|terminat|interrumpid|in 20|en 20)`,
        '(ectopic|molar) pregnancy|post[ -]?(embarazo|pregnancy)',
        // Wished for, feared or ruled out.
        '(quier|busc|intent|plane|dese|miedo|evitar|preven|trying|want|wish|hop(e|ing)|plan|fear|avoid|prevent).*(embaraz|pregnan)',
        '(?<!acabo de )quedar(me|se|nos)? (en )?embaraz|(get|getting|become) pregnant',
        '\\b(no|not|nunca|never|sin) (estoy |soy |am )?(embaraz|pregnan)',
        'prueba de embarazo negativ|negative pregnancy test|(test|prueba).* negativ',
      ].join('|'),
    ),
  },
  breastfeeding: {
    names:
      /lactancia|lactando|amamant|(doy|dar|dando) de mamar|pecho a demanda|(madre|mama|soy) lactante|^(nursing|pumping)$|(doy|dando|dar) (el |la )?(pecho|teta)|feeding my baby|(pump\w*|express\w*) milk|(sacandome|sacarme|me saco) (la )?leche|mastitis|breast ?-?(feed|fed)|\bnursing (my|a|the|twins|mother|mum|mom)/,
    unless: /(fin|final|termin|dej|stopp|end(ed)?|after|tras|despues|no|not) .*(lactancia|pecho|breast)/,
  },
  // Who nurses and who doesn't: nobody is sent to lose weight in the first months.
  postpartum: {
    names:
      /post?-? ?(parto|partum)\b|puerper|cesarea|c-section|caesarean|cesarean|\b(di|dar|dado) a luz|gave birth|new mum|new mom/,
  },
  eatingDisorder: {
    names:
      /anorexi|(problemas?|(mala|dificil) relacion|relacion (mala|dificil|complicada)) con la comida(?! (picante|grasa|frita|del?|china|mexicana|india|basura)\b)|(issues?|problems?|(bad|difficult|unhealthy|troubled) relationship) with (food(?! (poison|colo|allerg|intoler|add))|eating$)|recover\w* from (an |my )?ed\b|\bed recovery|miedo a engordar|(fear|afraid|scared) of (gaining|getting fat)|obses\w+ (with|about|con|por) (\w+ )?(calori|food|comida|weight|peso)|bulimi|\btca\b|(trastornos?|desorden(es)?) (de la conducta |de (la )?alimentacion|por atracon|alimenta|alimentici)|atracones|eating disorder|binge|\barfid\b|ortorexi|orthorexi|vigorexi|\bednos\b|\bosfed\b|purg(ing|as|andome)|vomit\w* (despues|tras|after) (de )?(com|eat)|(provoco|provocar\w*) (el )?vomito|comer compulsiv|compulsive eating|disordered eating/,
  },
  underweight: {
    names:
      /under-?weight|\b(imc|bmi) (de |of )?1[0-8]\b|pes(o|aba) muy poco|infrapeso|\bbajo (de )?peso\b|peso (muy |demasiado )?bajo|(demasiado|muy) (delgad|flac)|too (thin|skinny)|des?nutri(cion|d)|malnutri|malnourish|caquexia|cachexia|sarcopenia/,
    unless: /al nacer|birth|miedo|fear/,
  },
  insulin: {
    names:
      /^insulin[ae]?( \d.*)?$|insulin\w* (\d+|una|dos|tres|cuatro|once|twice|daily|diaria|cada) ?(veces|vez|times|a day|al dia|dia)?|diabet.*\b(me (pincho|inyecto)|i inject|injections|pump)\b|diabet\w* (mellitus )?(de )?((tipo|type)[ -]?)?(1|i|uno|one)\b(?! (ano|mes|dia|year|month))|(type|tipo)[ -]?(1|i|one) diabet|\b(dm ?t?1|t1dm?)\b|diabet.*insulin|insulin\w*[ -]depend|\b(on|take|inject|use|llevo|uso|tomo|pincho|pongo|inyecto) insulin|(insulin pump|bomba de insulin)|(juvenile|juvenil) diabet|diabet\w* juvenil|\blada\b/,
    unless:
      /\b(sin|no|not|without)\b.*insulin|resist|(pincho|inyecto) (el dedo|ozempic|semaglut|trulicity|victoza|mounjaro|saxenda)|inject (ozempic|semaglut|trulicity|victoza|mounjaro|saxenda)/,
  },
  diabetes: {
    names:
      /diabet|\b(dm ?t?2|t2dm?)\b|(azucar|glucosa) (muy |algo )?(alt[ao]|elevad[ao])|azucar en (la )?sangre|high (blood )?(sugar|glucose)|hipergluc|hyperglyc/,
    unless: /pre-?diabet|insipid/,
  },
  // So weak that even much water is too much for it.
  weakHeart: {
    names:
      /(insuf\w*\.?|fallo|debilidad|falla) (cardiac|(del?|de mi) corazon)|corazon (muy )?(debil|flojo|cansado|bombea (poco|mal))|miocardiopati|cardiomiopati|cardiomyopath|(heart|cardiac) (failure|insufficiency)|(ejection fraction|fraccion de eyeccion)|\bhf[mpr]+ef\b|enlarged heart|corazon (grande|agrandado|dilatado)|ventricular dysfunction|disfuncion ventricular|congestive heart|weak heart|\b(icc|chf)\b/,
    unless: /(eyeccion|ejection fraction|ventricular) .*normal|normal ejection/,
  },
  // These may drink freely. Those of the brain's vessels bear no strain, either.
  illHeart: {
    names: new RegExp(
      [
        '\\binfart|heart attack|myocardial infarction|cardiopat|coronar|\\bangina\\b|\\bstents?\\b|marcapaso|pacemaker|desfibrilador|defibrillator',
        '(heart|cardiac|cardiovascular) (disease|condition|problem|trouble|surgery|valve)|valve replacement',
        '(enfermedad|problemas?|operacion|operad[oa]|cirugia|valvula) (cardi|coronari|(del?|de mi) corazon)|enferm[oa] del corazon',
        // Whoever notes their heart or arteries at all has more than a cold.
        '\\bcorazon\\b|\\bcardiac[oa]?\\b|\\bheart(beat)?\\b|\\barter(ias|ies)\\b|latidos|trombosis|thrombosis|\\b(dvt|tvp)\\b',
        'ataque (al corazon|cardiac)|\\biam(cest|sest)?\\b|\\bn?stemi\\b|(parada|paro) (cardi|cardio)|cardiac arrest|(?<!gastric |stomach )\\bby-?pass\\b(?! gastric)|angioplast|muelles? en (el corazon|las? arterias?)',
        '(padezco|sufro|mal|delicad[oa]) del corazon|(bad|ill|sick) heart|heart (issues?|murmur)|soplo (cardiac|en el corazon|al corazon)|taquicardia|tachycardia|\\bsvt\\b|\\bfa (paroxistica|persistente|permanente|cronica)|long qt|qt largo|brugada',
        '\\bmini-? ?(stroke|ictus)|^tia( (in|en) )?( ?\\d+)?$|\\b(a|un|had) tia\\b|isquemic[oa] transitori|transient isch',
        '(mio|peri|endo)carditis|myocarditis|arritmia|arrhythmia|fibrilacion|fibrillation|\\ba-?fib\\b|estenosis aortica|aortic stenosis|valvulopat',
        '\\bictus\\b|derrame cerebral|cerebrovascular|\\bacva?\\b|(?<!heat ?)strokes?\\b|aneurism|aneurysm|diseccion aortica|aortic dissection',
      ].join('|'),
    ),
    unless:
      /^(riesgo|prevenir|prevencion|miedo|sin|no|risk|prevent|fear|without)\b|descartad|ruled out|breaststroke|corazon (roto|partido|san)|(broken|healthy|good) heart|(corazon|heart|cardiac).*normal|normal.*(corazon|heart)|(soplo|murmur).*(inocente|funcional|innocent)|(innocent|functional) (heart )?murmur/,
  },
  illLungs: {
    names:
      /\b(epoc|copd)\b|enfisema|emphysema|fibrosis (pulmonar|quistica)|(pulmonary|cystic) fibrosis|(bronquitis cronica|chronic bronchitis)|(hipertension|enfermedad|embolia|tromboembolismo) pulmonar|pulmonary (hypertension|disease|embolism)|lung disease|insuficiencia respiratoria|respiratory failure/,
  },
  // Over in a few weeks, but until then they weigh on heart and lungs.
  infection: {
    names: /neumonia|pulmonia|pneumonia|\bgripe\b|\bflu\b|influenza|\bcovid/,
    unless: /vacun|vaccin|\b(shot|jab)\b|pasad[oa]|\blast\b|de pequen|as a (child|kid)/,
  },
  chestPain: {
    names:
      /(dolor(es)?|opresion|presion|pinchazos?) (en|de|del) (el )?pecho|dolor toracico|chest (pain|tightness|pressure)|(pain|tightness|pressure) in (my |the )?chest|(duele|aprieta|oprime|pincha) (mucho |a veces )?el pecho|pecho me (duele|aprieta)|chest (hurts|aches|is tight|feels tight)/,
  },
  dizziness: {
    names: /vertigo|\bmareos?\b|dizz|desmay|\bfaint|sincope|syncope|meniere/,
    unless: /coche|barco|avion|viaj|\bcar\b|boat|travel|motion|altura|heights/,
  },
  hypertension: {
    names:
      /hipertens|hypertens|\b(hta|hbp)\b|(tension|presion)( arterial| sanguinea)? (muy |algo )?(alta|elevada)|high (blood pressure|bp)\b|(sube|subidas? de) (mucho )?(la )?(tension|presion)|(tension|presion) por las nubes|(tension|presion|\bbp|blood pressure) (de |of )?1[4-9]\d? ?\//,
    unless: /ocular|pulmon|portal|intracran|^(sin|no)\b/,
  },
  illKidneys: {
    names:
      /\brenal|\brinon|nefro(pat|tic|scler)|nefriti|\bkidney|nephropath|nephriti|nephrotic|dialisis|dialysis|\bdializ|(creatinina|creatinine) (alta|elevada|high)|high creatinine|(filtrado( glomerular)?|e?gfr) (muy )?(bajo|low|\d)|low (e?gfr|filtration)|proteinuri|albuminuri|(proteinas?|albumina) en (la )?orina|protein in (my |the )?urine|\b(erc|irc|ckd|esrd)\b/,
    // These need much water, or leave the kidneys well.
    unless:
      /^(?!.*((enfermedad|insuficiencia|fallo) (renal|del rinon)|(kidney|renal) (disease|failure|insufficiency)|dialisis|dialysis|\b(erc|irc|ckd|esrd)\b)).*(bean|calculo|piedra|litiasis|colico|stone|infecci|infection|pielo|pyelo|trasplant|transplant|quiste|cyst|poliquis|un solo rinon|one kidney|(dolor|pain).*(rinon|kidney)|(rinon|kidney).*(dolor|pain)|suprarrenal|adrenal)/,
  },
  thinBones: {
    names:
      /osteoporo|osteopeni|osteogenesis|descalcific|huesos (muy )?(fragiles|finos|debiles|de cristal|porosos)|(thin|brittle|fragile|weak|porous) bones|romp\w+ (los )?huesos (con facilidad|facil)|(baja|poca) (densidad|masa) osea|(densidad|masa) osea (muy )?baja|perdida (de masa |de densidad )?osea|(low|reduced) bone (density|mass)|bone (loss|thinning)/,
    unless: /dent|diente|muela|encia|gum|jaw|mandibul|(riesgo|prevenir|prevencion|risk|prevent).*osteoporo/,
  },
  newHip: artificial('cadera', 'hip'),
  newKnee: artificial('rodilla', 'knee'),
  newShoulder: artificial('hombro', 'shoulder'),
  cancer: {
    names:
      /\bcancer\b|carcinoma|linfoma|lymphoma|mieloma|myeloma|melanoma|sarcoma|metasta|leucemi|leukemi|tumor malign|malignant tumou?r|quimio|chemo/,
    unless:
      /(miedo|riesgo|cribado|prevencion|sin|no|descart\w*|fear|risk|screening|ruled out) .*cancer|basocelular|basal cell/,
  },
  immunocompromised: {
    names:
      /inmunodep|inmunosup|inmunocompr|immunocompr|immunosup|immunodef|inmunodef|quimio|chemo|trasplant|transplant|leucemi|leukemi/,
    unless: /capilar|pelo|\bhair|cornea/,
  },
  dementia: { names: /demencia|dementia|alzheimer/ },
};
