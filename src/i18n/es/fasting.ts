export const fasting = {
  protocol: {
    p1212: {
      name: '12 horas',
      short: '12:12',
      desc: 'Cenas temprano y desayunas sin prisa. El mejor comienzo.',
    },
    p1410: {
      name: '14 horas',
      short: '14:10',
      desc: 'Un desayuno algo más tarde, con diez horas para comer.',
    },
    p168: { name: '16 horas', short: '16:8', desc: 'Dos o tres comidas en ocho horas. El más seguido.' },
    p186: {
      name: '18 horas',
      short: '18:6',
      desc: 'Dos comidas en seis horas, para quien ya tiene costumbre.',
    },
    p204: {
      name: '20 horas',
      short: '20:4',
      desc: 'Cuatro horas para comer. Exige planear bien lo que comes.',
    },
    omad: {
      name: 'Una comida al día',
      short: 'OMAD',
      desc: 'Una sola comida completa. Solo de vez en cuando.',
    },
    p24: {
      name: 'Un día entero',
      short: '24 h',
      desc: 'De una cena a la siguiente. No más de una vez por semana.',
    },
    p36: {
      name: 'Día y medio',
      short: '36 h',
      desc: 'Un ayuno largo, solo con experiencia y el visto bueno de tu médico.',
    },
    custom: {
      name: 'A tu manera',
      short: 'Propio',
      desc: 'Tú eliges a qué hora abres y cierras la ventana de comida.',
    },
  },
  route: {
    /** What each phase does for you, by its id. */
    benefits: {
      digesting: ['Reparte la energía de lo que comiste', 'Repone las reservas del hígado'],
      settling: ['La insulina descansa', 'Baja la sensación de pesadez'],
      reserves: ['El azúcar en sangre se mantiene estable', 'Aprendes a distinguir hambre de costumbre'],
      fatBurning: ['Tu cuerpo usa más grasa', 'La energía depende menos de la última comida'],
      ketosis: ['El hambre suele aflojar', 'Muchas personas se notan más despejadas'],
      renewal: ['Las células aprovechan piezas gastadas', 'La digestión descansa un día entero'],
      deep: ['Casi toda la energía viene de la grasa', 'Solo con seguimiento médico'],
    },
  },
};
