/**
 * Words of illnesses as they are spelt, so that "embarzo" and "hypertention" are understood. Beside them stand those that
 * look like one and mean something else: "hipotensión" is no misspelt "hipertensión".
 */
export const SPELT = `
  embarazo embarazada embarazos gestacion gestante lactancia amamantando amamanto pregnant pregnancy breastfeeding
  gestational trimester trimestre preeclampsia placenta postpartum posparto
  anorexia anorexica anorexic bulimia bulimica bulimic atracones trastorno alimentario alimenticio ortorexia orthorexia
  disorder desnutricion desnutrida desnutrido underweight malnutrition malnourished delgadez
  diabetes diabetico diabetica diabetic insulina insulin hipoglucemia hypoglycemia hiperglucemia hyperglycemia
  cetoacidosis ketoacidosis prediabetes prediabetic prediabetico
  insuficiencia cardiaca cardiaco cardiac cardiopatia cardiologist cardiologo corazon infarto coronary coronaria
  miocardiopatia cardiomyopathy arritmia arritmias arrhythmia fibrilacion fibrillation taquicardia tachycardia
  bradicardia bradycardia marcapasos pacemaker desfibrilador defibrillator angioplastia angioplasty valvula estenosis
  stenosis regurgitation aneurisma aneurysm trombosis thrombosis embolia embolism isquemico ischemic cerebrovascular
  miocarditis myocarditis pericarditis endocarditis
  pressure presion failure disease colesterol cholesterol
  hipertension hypertension hipertenso hypertensive hipotension hypotension vertigo vertigos dizziness fainting sincope
  syncope desmayo desmayos mareo mareos
  nefropatia nephropathy nefritis nephritis dialisis dialysis hemodialisis hemodialysis creatinina creatinine kidney kidneys cancer stroke
  osteoporosis osteopenia osteogenesis osteoarthritis osteoartritis osteomyelitis
  epilepsia epilepsy epileptico epileptica epileptic seizures convulsiones convulsion
  cirrosis cirrhosis hepatitis hepatica hepatico higado pancreatitis colecistitis
  quimioterapia chemotherapy radioterapia radiotherapy leucemia leukemia linfoma lymphoma melanoma carcinoma metastasis
  mieloma myeloma
  trasplante trasplantado trasplantada transplant transplanted inmunodeprimido inmunodeprimida inmunosuprimido
  immunocompromised immunosuppressed
  enfisema emphysema neumonia pneumonia bronquitis bronchitis influenza tuberculosis
  gastroenteritis diarrea diarrhea diarrhoea vomitos vomiting bariatrica bariatric gastrico gastrica gastric
  alzheimer demencia dementia anticoagulantes anticoagulante hemofilia hemophilia haemophilia
  operacion surgery cesarea caesarean cesarean
  embarrassed dermatitis arthritis artritis artrosis tendinitis bursitis sinusitis rinitis rhinitis gastritis colitis
  cystitis cistitis prostatitis conjuntivitis conjunctivitis hipotiroidismo hipertiroidismo hypothyroidism hyperthyroidism
  hypothyroid hyperthyroid hipotiroideo hipertiroideo psoriasis rosacea escoliosis scoliosis endometriosis fibromialgia
  fibromyalgia analisis analysis cardio cardiovascular psoriatic diabolical displasia dysplasia dyslexia dislexia
  dispepsia dyspepsia neuropatia neuropathy miopatia myopathy hyperopia hipermetropia lactosa celiaca sarcoidosis
  infertility infertilidad insomnio insomnia anosmia alopecia claustrofobia trastornado transporte transport
  inulin inulina insulting embarrassing embarrassment cleaned canse cansa casher cansancio cansado diary diaria diarias cardo marco conclusiones conversion anticongelante bonitos mareas marcos khorasan corralon diaria translated amaranto
  hiperextension hyperextension alimentacion trastorno trastornos operadora gastronomico corazones cordon
  radiografia radiography gastronomia hypertrophy hipertrofia operator operador disordered
`;

/**
 * The beginnings of those medicines that many people take, and misspell. The rarer ones only count as they are written: their
 * brands are too close to everyday words.
 */
export const SPELT_MEDICINES = `
  insulin glargin novorapid humalog humulin abasaglar toujeo tresiba levemir
  glibenclamid gliclazid glimepirid glipizid glyburid repaglinid diamicron metformin sitagliptin vildagliptin linagliptin
  januvia janumet jardiance forxiga farxiga empagliflozin dapagliflozin canagliflozin ozempic semaglutid liraglutid
  dulaglutid trulicity wegovy mounjaro tirzepatid saxenda rybelsus zepbound victoza
  warfarin coumadin acenocumarol sintrom eliquis apixaban xarelto rivaroxaban pradaxa dabigatran lixiana edoxaban clexane
  enoxaparin heparin lovenox clopidogrel brilique ticagrelor
  enalapril lisinopril ramipril perindopril captopril losartan valsartan candesartan irbesartan olmesartan telmisartan
  amlodipin nifedipin lercanidipin diltiazem verapamil hidroclorotiazid hydrochlorothiazid indapamid clortalidon
  espironolacton spironolacton doxazosin bisoprolol metoprolol atenolol propranolol carvedilol nebivolol labetalol
  furosemid torasemid bumetanid entresto sacubitril amiodaron flecainid digoxin nitroglycerin nitroglicerin isosorbid
  prednison prednisolon methylprednisolon metilprednisolon dexamethason dexametason deflazacort cortison hydrocortison hidrocortison
  alendron ibandron risedron denosumab teriparatid
  methotrexat metotrexat azathioprin azatioprin mycophenol micofenol tacrolimus cyclosporin ciclosporin adalimumab
  tamoxifen letrozol anastrozol capecitabin
  levetiracetam valproat carbamazepin lamotrigin phenytoin fenitoin allopurinol alopurinol colchicin febuxostat
  lithium donepezil memantin rivastigmin
  atorvastatin simvastatin rosuvastatin pravastatin levothyroxin levotiroxin omeprazol pantoprazol esomeprazol lansoprazol
  paracetamol ibuprofen naproxen diclofenac amoxicillin amoxicilin azithromycin azitromicin ciprofloxacin metronidazol
  loratadin cetirizin salbutamol sertralin fluoxetin escitalopram citalopram paroxetin venlafaxin duloxetin mirtazapin
  trazodon amitriptylin amitriptilin alprazolam lorazepam diazepam clonazepam zolpidem gabapentin pregabalin tramadol
  quetiapin olanzapin risperidon aripiprazol melatonin montelukast budesonid prostata caroten cortisol sintoma sintomas cleaner cleaned almendra almendron inulin inulina
`;
