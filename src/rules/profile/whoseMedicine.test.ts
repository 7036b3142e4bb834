import { expect, test } from 'vitest';
import { whoseMedicine } from './whoseMedicine';

const known = { user: { name: 'Marta Ruiz' }, children: [{ name: 'Leo' }] };

test.each([
  [
    'adult',
    "Alan's donepezil · Alan’s insulin · Maggie's methotrexate · Grace’s pills · Insulina de Paco · Sintrom Manolo · Sintrom 4 mg Manolo · Julián: insulina Lantus · Warfarin for Alan · Lantus (Paco) · insulina de paco · Husband's donepezil",
  ],
  ['child', 'Dalsy Leo'],
  [
    'mine',
    "Yasmin · Pastilla Yasmin · Diane 35 · Hierba de San Juan · Insulina Rápida · Insulina Noche · St John's wort · Vick's VapoRub · Hashimoto's thyroxine · Crohn's tablets · Parkinson’s meds · Women's multivitamin · Monday's methotrexate · Insulina de Marta · Marta's insulin · Insulin Lilly · Omeprazol Kern · Ester-C · Vitamina D · Insulina con Paco · Sertralina (Dr. Pablo) · Pastilla para Dormir · Melatonina",
  ],
])('%s: %s', (whose, names) => {
  expect(names.split(' · ').filter((name) => whoseMedicine(name, known) !== whose)).toEqual([]);
});
