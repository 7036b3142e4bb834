/** What people say when something can't wait, beside the words of the catalogue. */
export const EVERYDAY_WORDS: Readonly<Record<string, string>> = {
  plumber: 'agua gotea inunda inundación desagüe radiador water tap leaking flood',
  electrician: 'luz chispas corriente calambre cortocircuito fusible plomos light sparks power fuse',
  gas: 'huele olor bombona smell smells leak',
  locksmith: 'llaves encerrado cerrado puerta keys locked door',
  boiler: 'calefacción frío radiador heating cold radiator',
  appliances: 'frigorífico secadora dryer refrigerator',
};
