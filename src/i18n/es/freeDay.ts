export const freeDay = {
  title: {
    spa: 'Día de spa',
    water: 'Día junto al agua',
    nature: 'Día al aire libre',
    food: 'Día de buena mesa',
    culture: 'Día cultural',
    active: 'Día activo',
    shopping: 'Día de mercado',
    music: 'Día con música',
    generic: 'Tu día libre',
  },
  step: {
    first: 'Empieza la mañana en {{place}}.',
    morning: 'Mañana tranquila: desayuna sin prisa y arranca el plan.',
    morningIn: 'Mañana tranquila bajo techo: desayuna sin prisa y arranca el plan.',
    second: 'Al mediodía, pasa por {{place}}.',
    lunchHome: 'Comida sencilla hecha en casa para mantener el día sin gastos.',
    lunchOut: 'Para comer, elige un sitio cercano que te apetezca.',
    afternoon: 'Tarde libre para disfrutar el resto del plan sin reloj.',
    afternoonIn: 'Tarde bajo techo para rematar el plan a tu ritmo.',
    third: 'Cierra el día en {{place}}.',
  },
  take: {
    water: 'Agua y algo de picar',
    phone: 'Teléfono con batería',
    umbrella: 'Paraguas o impermeable',
    sunscreen: 'Protector solar y gorra',
    coat: 'Un abrigo extra',
    hours: 'Revisa horarios antes de salir',
  },
  book: {
    nature: {
      title: 'El principito',
      author: 'Antoine de Saint-Exupéry',
      why: 'Corto y luminoso: perfecto para leer al aire libre.',
    },
    culture: {
      title: 'Orgullo y prejuicio',
      author: 'Jane Austen',
      why: 'Un clásico para hojear con calma entre parada y parada.',
    },
  },
  listen: {
    cooking: 'Sesión animada para cocinar',
    why: 'Música con ritmo hace la cocina más ligera: búscala tal cual en tu app de música.',
  },
  summary: {
    free: 'Versión gratis del día: planes sencillos y cero gastos. Ajusta los horarios a tu ritmo.',
    indoors: 'Se espera mal tiempo, así que el plan va bajo techo. Ajusta los horarios a tu ritmo.',
    plain: 'Un plan sencillo para aprovechar tu día libre. Ajusta los horarios a tu ritmo.',
  },
};
